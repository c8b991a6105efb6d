import { useEffect } from 'react';
import { View } from 'react-native';
import { storageBannerText } from '#/files/failures';
import { openAppSettings } from '#/platform/links';
import { announce } from '#/platform/reading/announce';
import { useAuth } from '#/session/auth';
import { Banner } from '#/ui';
import { useReadOut } from '#/ui/controls/FormError';
import { space } from '#/ui/theme';
import { draftNotice, storageBlocked } from '../drafts/rules';
import { attachmentStore, useComposerNotice, useDrafts, useOutbox } from '../drafts/store';

const openSettings = openAppSettings && { label: 'Otwórz ustawienia', onPress: openAppSettings };

/** What stands in the way of a message or its files. */
export function Notices({ conversationId, attachments }: { conversationId: string; attachments: boolean }) {
  const isAdmin = useAuth().user?.isAdmin ?? false;
  const drafts = useDrafts(conversationId);
  const isFull = storageBlocked(drafts, useOutbox(conversationId)) && attachments;
  const notice = useComposerNotice(conversationId);
  // This one disappears with the refused file.
  const text = notice?.text ?? (attachments ? draftNotice(drafts) : null);
  const storageText = isFull ? storageBannerText(isAdmin) : null;
  useReadOut(storageText);
  useReadOut(notice ? null : text);
  // Each is heard, also one in the same words as before: another press has failed.
  useEffect(() => {
    if (notice) announce(notice.text);
  }, [notice]);

  if (!storageText && !text) return null;
  return (
    <View style={{ gap: space.sm, paddingHorizontal: space.md }}>
      {storageText && (
        <Banner tone="warn" icon="database">
          {storageText}
        </Banner>
      )}
      {text && (
        <Banner
          tone="danger"
          action={notice?.action === 'settings' ? openSettings : null}
          onDismiss={notice ? () => attachmentStore.setNotice(conversationId, null) : undefined}
          dismissLabel="Zamknij komunikat"
        >
          {text}
        </Banner>
      )}
    </View>
  );
}
