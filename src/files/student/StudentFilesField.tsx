import { useState } from 'react';
import { View } from 'react-native';
import { canRecord } from '#/platform/media/recorder';
import { Button, type GlyphName, Pressable, Text, useReadOut, useReveal } from '#/ui';
import { FormContext, useHeld, useIsSending } from '#/ui/form';
import { space } from '#/ui/theme';
import { FileRow } from '../FileRow';
import type { PickSource } from '../pick';
import { PermissionNotice } from '../record/PermissionNotice';
import { VoiceRecorder } from '../record/VoiceRecorder';
import { fileMeta } from './texts';
import type { StudentFiles } from './use-student-files';

type Source = PickSource | 'voice';

type Props = {
  controller: StudentFiles;
  /** All are offered unless set to false. */
  sources?: Partial<Record<Source, boolean>>;
};

const PICKS: { source: PickSource; label: string; icon: GlyphName }[] = [
  { source: 'camera', label: 'Aparat', icon: 'camera' },
  { source: 'library', label: 'Galeria', icon: 'image' },
  { source: 'document', label: 'Plik', icon: 'paperclip' },
];

/** Lets a student add files to a form, and shows the progress of each. */
export function StudentFilesField({ controller, sources = {} }: Props) {
  const { items, notice, picking, policy, remaining } = controller;
  const [isRecording, setRecording] = useState(false);
  const isSending = useIsSending();
  useHeld('files', controller.isAny);
  useReadOut(notice?.action ? null : notice?.text, true);
  const closed = isSending || remaining < 1;
  // The buttons are usually at the bottom of the screen, so whatever they add would be out of view.
  const recorder = useReveal(isRecording);
  const reason = useReveal(notice?.text);
  const lastFile = useReveal(items.at(-1)?.localId);

  return (
    <View style={{ gap: space.md }}>
      <View style={styles.sources}>
        {/* One that is busy sends nothing. */}
        <FormContext value={null}>
          {PICKS.filter(({ source }) => sources[source] ?? true).map(({ source, ...look }) => (
            <Button
              key={source}
              {...look}
              style={styles.source}
              // The phone opens one picker at a time.
              disabled={closed || picking.length > 0}
              loading={picking.includes(source)}
              onPress={() => void controller.pick(source)}
            />
          ))}
        </FormContext>
        {canRecord && (sources.voice ?? true) && (
          <Button
            label="Nagranie"
            icon="mic"
            style={styles.source}
            disabled={closed || isRecording}
            onPress={() => setRecording(true)}
          />
        )}
      </View>

      {isRecording && !isSending && (
        <View ref={recorder}>
          {/* Its buttons send nothing. */}
          <FormContext value={null}>
            <VoiceRecorder
              policy={policy}
              onHold={controller.holdForVoice}
              onCancel={() => setRecording(false)}
              onDone={async (recording) => {
                const isTaken = await controller.addVoice(recording);
                if (isTaken) setRecording(false);
                return isTaken;
              }}
            />
          </FormContext>
        </View>
      )}

      {notice && (
        <View ref={reason}>
          {notice.action === 'settings' ? (
            <PermissionNotice text={notice.text} />
          ) : (
            <Pressable
              role="alert"
              aria-label={`${notice.text} Stuknij, by zamknąć.`}
              onPress={() => controller.setNotice(null)}
            >
              <Text variant="caption" tone="danger">
                {notice.text}
              </Text>
            </Pressable>
          )}
        </View>
      )}

      {items.length > 0 && (
        <>
          <View role="list" aria-label="Wybrane pliki" style={{ gap: space.sm }}>
            {items.map((item) => (
              <FileRow
                key={item.localId}
                item={item}
                meta={fileMeta(item)}
                onRemove={() => controller.remove(item.localId)}
                onRetry={() => void controller.retry(item.localId)}
              />
            ))}
          </View>
          <View ref={lastFile}>
            <Text variant="caption" tone="muted">
              {`${items.length} z ${policy.maxFiles} plików`}
            </Text>
          </View>
        </>
      )}
    </View>
  );
}

const styles = {
  sources: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  // Two per row on a phone, all in one row on wider screens.
  source: { flexGrow: 1, flexBasis: 136 },
} as const;
