import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useStore } from '#/api/store';
import { Button, Sheet } from '#/ui';
import { space } from '#/ui/theme';
import { AudioModeField } from '../lobby/AudioModeField';
import type { MediaRoom } from '../media/room';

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
        <AudioModeField value={audioMode} onChange={devices.applyAudioMode} />
        {children}
      </View>
    </Sheet>
  );
}
