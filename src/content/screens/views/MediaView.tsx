import { StyleSheet, View } from 'react-native';
import { Text } from '#/ui';
import { radius, useTheme } from '#/ui/theme';
import type { MediaScreen } from '../types';

/** The words of its author stand for a picture or a film. */
export function MediaView({ screen: { alt, caption } }: { screen: MediaScreen }) {
  const { c } = useTheme();
  return (
    <View role={alt ? 'group' : undefined} aria-label={alt} style={[styles.panel, { backgroundColor: c.fill }]}>
      <Text weight={600}>{alt || 'Materiał'}</Text>
      {caption && (
        <Text variant="caption" tone="muted3">
          {caption}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ panel: { gap: 6, padding: 14, borderRadius: radius.panel } });
