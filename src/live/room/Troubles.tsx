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
      {isCancelled && (
        <Banner tone="warn" live="polite">
          {`${CANCELLED_TITLE}.`}
        </Banner>
      )}
      {link === 'reconnecting' && (
        <Banner tone="warn" icon="bolt" live="polite">
          Słabe połączenie. Łączymy ponownie…
        </Banner>
      )}
      {microphone && <Problem text={microphone} onDismiss={() => devices.dismissProblem('microphone')} />}
      {camera && <Problem text={camera} onDismiss={() => devices.dismissProblem('camera')} />}
    </View>
  );
}

const Problem = ({ text, onDismiss }: { text: string; onDismiss: () => void }) => (
  <Banner tone="warn" live="alert" action={SETTINGS} onDismiss={onDismiss}>
    {text}
  </Banner>
);
