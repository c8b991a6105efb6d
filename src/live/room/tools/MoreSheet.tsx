import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useStore } from '../../../api/store';
import { Button, Segmented, Sheet } from '../../../ui';
import { space } from '../../../ui/theme';
import { AUDIO_MODE_ITEMS } from '../../lobby/choices';
import type { MediaRoom } from '../../media/room';

type MoreSheetProps = {
  open: boolean;
  media: MediaRoom;
  isCameraOn: boolean;
  onClose: () => void;
  children?: ReactNode;
};

export function MoreSheet({ open, media: { devices }, isCameraOn, onClose, children }: MoreSheetProps) {
  const { audioMode } = useStore(devices.state);
  return (
    <Sheet open={open} onClose={onClose} title="Więcej" wide="dialog">
      <View style={{ gap: space.md }}>
        <Button
          label="Obróć kamerę"
          icon="flip"
          block
          disabled={!isCameraOn}
          onPress={() => void devices.flipCamera()}
        />
        <Segmented
          accessibilityLabel="Tryb dźwięku"
          items={AUDIO_MODE_ITEMS}
          value={audioMode}
          onChange={devices.setAudioMode}
        />
        {children}
      </View>
    </Sheet>
  );
}
