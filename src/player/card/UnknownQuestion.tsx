import { StyleSheet, View } from 'react-native';
import { Text } from '#/ui';
import { radius, space, useTheme } from '#/ui/theme';
import { UNKNOWN_TYPE_TEXT } from '../questions/texts';

/** Stands where a question of a type that this app doesn't know would have its answer. */
export function UnknownQuestion() {
  const { c } = useTheme();
  return (
    <View role="alert" style={[styles.box, { backgroundColor: c.moveBg, borderColor: c.warnBd }]}>
      <Text tone="warn">{UNKNOWN_TYPE_TEXT}</Text>
    </View>
  );
}

const styles = StyleSheet.create({ box: { padding: space.lg, borderWidth: 1, borderRadius: radius.tileLg } });
