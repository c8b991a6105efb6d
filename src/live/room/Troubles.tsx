import { useState } from 'react';
import { View } from 'react-native';
import { useStore } from '#/api/store';
import { openAppSettings } from '#/platform/links';
import { Banner } from '#/ui';
import { space } from '#/ui/theme';
import type { MediaRoom, RoomState } from '../media/room';

const SETTINGS = openAppSettings && { label: 'Ustawienia', onPress: openAppSettings };

/** What keeps the person from being seen or heard. */
export function Troubles({ media, link }: { media: MediaRoom; link: RoomState['link'] }) {
  const { problems } = useStore(media.devices.state);
  const [dismissed, setDismissed] = useState<string[]>([]);
  const texts = Object.values(problems).filter((text) => text && !dismissed.includes(text));
  if (texts.length === 0 && link !== 'reconnecting') return null;
  return (
    <View style={{ gap: space.sm }}>
      {link === 'reconnecting' && (
        <Banner tone="warn" icon="bolt" live="polite">
          Słabe połączenie. Łączymy ponownie…
        </Banner>
      )}
      {texts.map((text) => (
        <Banner
          key={text}
          tone="warn"
          live="alert"
          action={SETTINGS}
          onDismiss={() => setDismissed((now) => [...now, text])}
        >
          {text}
        </Banner>
      ))}
    </View>
  );
}
