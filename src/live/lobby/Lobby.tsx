import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { errorMessage } from '#/api/error-text';
import { hasFailed, isWaiting } from '#/api/read';
import { useFocusHere } from '#/platform/focus/focus';
import { useBackButton } from '#/platform/window/back';
import { Button, useWindowInsets } from '#/ui';
import { nav, space, useTheme } from '#/ui/theme';
import { CallNotice } from '../CallNotice';
import type { useLiveSession } from '../queries';
import { CANCELLED_TITLE } from '../rules';
import { PreJoin, type PreJoinProps } from './PreJoin';

type LobbyProps = Omit<PreJoinProps, 'teacherInRoom' | 'pending'> & {
  live: ReturnType<typeof useLiveSession>;
  /** The room is being opened. */
  isEntering: boolean;
  minimized: boolean;
  onMaximize: () => void;
};

/** Where people wait before the call. */
export function Lobby({ live, isEntering, minimized, onMaximize, ...choosing }: LobbyProps) {
  const { c } = useTheme();
  const insets = useWindowInsets();
  const { onCancel } = choosing;
  useBackButton(onCancel, !minimized);
  // Each new attempt clears the error of the last one, which should stay on the screen.
  const [failure, setFailure] = useState(live.error);
  if (live.error && live.error !== failure) setFailure(live.error);

  if (minimized) return <SmallLobby onMaximize={onMaximize} onCancel={onCancel} />;
  if (choosing.lesson?.status === 'CANCELLED') return <CallNotice title={CANCELLED_TITLE} onClose={onCancel} />;
  if (!live.data && (failure || hasFailed(live))) {
    return <CallNotice title={errorMessage(failure, 'Nie udało się otworzyć pokoju.')} isError onClose={onCancel} />;
  }
  return (
    <View
      style={[
        StyleSheet.absoluteFill,
        {
          paddingTop: insets.top,
          paddingRight: insets.right,
          paddingBottom: insets.bottom,
          paddingLeft: insets.left,
          backgroundColor: c.bg,
        },
      ]}
    >
      <PreJoin {...choosing} teacherInRoom={live.data?.status === 'STARTED'} pending={isWaiting(live) || isEntering} />
    </View>
  );
}

/** Leads back to the lobby, for those who went on using the app while they wait. */
export function SmallLobby({ onMaximize, onCancel }: Pick<LobbyProps, 'onMaximize' | 'onCancel'>) {
  const insets = useWindowInsets();
  return (
    <View style={[styles.corner, { right: insets.right + space.md, bottom: insets.bottom + nav.bottomBar + space.md }]}>
      <Button id={useFocusHere()} label="Wróć do dołączania" size="sm" onPress={onMaximize} />
      <Button label="✕" accessibilityLabel="Zrezygnuj z dołączania" variant="ghost" size="sm" onPress={onCancel} />
    </View>
  );
}

const styles = StyleSheet.create({
  corner: { position: 'absolute', flexDirection: 'row', alignItems: 'center', gap: space.sm },
});
