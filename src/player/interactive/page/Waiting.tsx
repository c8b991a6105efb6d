import { StyleSheet, View } from 'react-native';
import { Text } from '#/ui';

export const Waiting = ({ children }: { children: string }) => (
  <View style={styles.box}>
    <Text tone="muted" align="center" aria-live="polite">
      {children}
    </Text>
  </View>
);

const styles = StyleSheet.create({ box: { flex: 1, justifyContent: 'center' } });
