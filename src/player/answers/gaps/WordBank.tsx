import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { MONO, Text } from '#/ui';
import { Ghost, IN_ROW, useArrival, WORD } from '../pool';
import { usedFlags } from '../rules';
import { Tile } from '../Tile';
import { gapText } from './rules';

type WordBankProps = {
  words: readonly string[];
  values: readonly string[];
  target: number | null;
  isCode: boolean;
  graded: boolean;
  disabled: boolean;
  onPick: (word: string) => void;
};

/** A word that stands in a gap leaves an empty place, so that the others stay where they are. */
export function WordBank({ words, values, target, isCode, graded, disabled, onPick }: WordBankProps) {
  const { zoom } = useArrival();
  const used = usedFlags(words, values);
  return (
    <View style={styles.bank}>
      {!graded && (
        <Text variant="caption" tone="muted3" aria-live="polite">
          {target === null
            ? 'Stuknij słowo — trafi do luki. Stuknij lukę, żeby je zdjąć.'
            : `Wybierz słowo do luki ${target + 1}.`}
        </Text>
      )}
      <View style={styles.words}>
        {words.map((word, index) => {
          const text = gapText(word, isCode);
          const shown = <Text style={[WORD, styles.word, isCode && { fontFamily: MONO }]}>{text}</Text>;
          return used[index] ? (
            <Ghost key={index}>{shown}</Ghost>
          ) : (
            <Animated.View key={index} entering={zoom} style={IN_ROW}>
              <Tile
                state="idle"
                label={text}
                hint="Wstaw do luki"
                disabled={disabled}
                onPress={() => onPick(word)}
                minHeight={48}
              >
                {shown}
              </Tile>
            </Animated.View>
          );
        })}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  bank: { gap: 8 },
  word: { flexShrink: 1 },
  words: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});
