import { StyleSheet, View } from 'react-native';
import { Button, Text } from '#/ui';
import { space } from '#/ui/theme';
import { NO_FREE_SLOTS_TEXT } from '../cancellation';

type Props = { onCancelInstead: () => void; onRequestInstead: () => void };

export function NoFreeTerms({ onCancelInstead, onRequestInstead }: Props) {
  return (
    <View style={styles.ways}>
      <Text>{NO_FREE_SLOTS_TEXT}</Text>
      <Button block variant="danger" label="Odwołaj lekcję" onPress={onCancelInstead} />
      <Button block label="Poproś o nowy termin" onPress={onRequestInstead} />
    </View>
  );
}

const styles = StyleSheet.create({ ways: { gap: space.md } });
