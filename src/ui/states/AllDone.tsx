import { StyleSheet, View } from 'react-native';
import { Icon } from '../icons/Icon';
import { Rise } from '../motion';
import { Text } from '../text/Text';
import { space, useTheme } from '../theme';

/** Takes the place of a list that somebody has worked off. */
export function AllDone({ children }: { children: string }) {
  const { c } = useTheme();
  return (
    <Rise style={styles.row}>
      <View style={[styles.mark, { backgroundColor: c.lime }]}>
        <Icon name="check" size={18} strokeWidth={2.4} color={c.limeInk} />
      </View>
      <Text variant="row" style={styles.text}>
        {children}
      </Text>
    </Rise>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: space.md, padding: space.lg },
  mark: { width: 36, height: 36, alignItems: 'center', justifyContent: 'center', borderRadius: 18 },
  text: { flexShrink: 1 },
});
