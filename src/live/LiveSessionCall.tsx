import '../platform/media-room';
import { StyleSheet, View } from 'react-native';
import { Button, EmptyState } from '../ui';
import { useTheme } from '../ui/theme';

type LiveSessionCallProps = {
  liveSessionId: string;
  minimized: boolean;
  onClose: () => void;
  onMinimize: () => void;
  onMaximize: () => void;
};

export function LiveSessionCall({ onClose }: LiveSessionCallProps) {
  const { c } = useTheme();
  return (
    <View style={[styles.cover, { backgroundColor: c.bg }]}>
      <EmptyState title="Tu będzie lekcja na żywo." action={<Button label="Zamknij" onPress={onClose} />} />
    </View>
  );
}

const styles = StyleSheet.create({ cover: { ...StyleSheet.absoluteFill, justifyContent: 'center' } });
