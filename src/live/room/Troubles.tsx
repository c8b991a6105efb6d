import type { ComponentProps } from 'react';
import { View } from 'react-native';
import { useStore } from '#/api/store';
import { openAppSettings } from '#/platform/links';
import { Banner } from '#/ui';
import { space } from '#/ui/theme';
import type { MediaRoom, RoomState } from '../media/room';
import { CANCELLED_TITLE } from '../rules';

const SETTINGS = openAppSettings && { label: 'Ustawienia', onPress: openAppSettings };

type Props = { media: MediaRoom; link: RoomState['link']; isCancelled: boolean };

/** What keeps the person from being seen or heard, and that the lesson is off. */
export function Troubles({ media: { devices }, link, isCancelled }: Props) {
  const { microphone, camera } = useStore(devices.state).problems;
  if (!microphone && !camera && !isCancelled && link !== 'reconnecting') return null;
  return (
    <View style={{ gap: space.sm }}>
      {isCancelled && <Trouble text={`${CANCELLED_TITLE}.`} live="polite" />}
      {link === 'reconnecting' && <Trouble text="Słabe połączenie. Łączymy ponownie…" icon="bolt" live="polite" />}
      {microphone && <NoDevice text={microphone} onDismiss={() => devices.dismissProblem('microphone')} />}
      {camera && <NoDevice text={camera} onDismiss={() => devices.dismissProblem('camera')} />}
    </View>
  );
}

const Trouble = ({ text, ...banner }: { text: string } & ComponentProps<typeof Banner>) => (
  <Banner tone="warn" {...banner}>
    {text}
  </Banner>
);

const NoDevice = (problem: { text: string; onDismiss: () => void }) => (
  <Trouble live="alert" action={SETTINGS} {...problem} />
);
