import { StyleSheet, View } from 'react-native';
import { CONTENT_MAX, Text } from '#/ui';
import { radius, space, useTheme } from '#/ui/theme';

/** A word on what has just happened to the lesson. */
export function NoticeLine({ children }: { children: string }) {
  const { c } = useTheme();
  return (
    <View role="alert" style={[styles.line, { backgroundColor: c.infoBg, borderColor: c.infoBd }]}>
      <Text variant="caption" weight={600} tone="info" align="center">
        {children}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  line: {
    alignSelf: 'center',
    maxWidth: CONTENT_MAX,
    marginHorizontal: space.lg,
    marginBottom: space.sm,
    paddingVertical: space.sm,
    paddingHorizontal: space.md,
    borderWidth: 1,
    borderRadius: radius.panel,
  },
});
