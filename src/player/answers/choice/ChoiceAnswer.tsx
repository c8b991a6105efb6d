import { StyleSheet, View } from 'react-native';
import { looksLikeCode } from '../../../content/code/looks';
import { plainText } from '../../../content/inline/simple';
import type { AnswerWidgetProps } from '../../questions/types';
import { Marker } from '../tile/Marker';
import { Tile } from '../tile/Tile';
import { TileText } from '../tile/TileText';
import { tileState, type AnswerTileState } from '../tile/state';
import { toggleOption } from './toggle';

const VERDICTS: Partial<Record<AnswerTileState, string>> = { correct: ', poprawna', wrong: ', błędna' };

/** One option of several, or any number of them. */
export function ChoiceAnswer({ item, response, onChange, result, frozen }: AnswerWidgetProps) {
  const isMulti = item.type === 'MULTI';
  const options = item.view.options ?? [];
  const chosen = isMulti ? (response.optionIds ?? []) : [response.optionId];
  const right = result?.correct?.optionIds;
  // One question never mixes two faces.
  const isCode = options.some(({ text }) => looksLikeCode(text));
  const pick = (id: string) =>
    onChange(isMulti ? { optionIds: toggleOption(response.optionIds, id) } : { optionId: id });

  return (
    <View role={isMulti ? undefined : 'radiogroup'} style={styles.list}>
      {options.map(({ id, text }, place) => {
        const isChosen = chosen.includes(id);
        const state = tileState(isChosen, result !== null, right?.includes(id));
        return (
          <Tile
            key={id}
            state={state}
            role={isMulti ? 'checkbox' : 'radio'}
            checked={isChosen}
            label={plainText(text) + (VERDICTS[state] ?? '')}
            hint={`Opcja ${place + 1} z ${options.length}`}
            disabled={frozen || result !== null}
            onPress={() => pick(id)}
          >
            <Marker kind={isMulti ? 'check' : 'radio'} on={isChosen} state={state} />
            <TileText text={text} state={state} mono={isCode} style={isCode && styles.code} />
          </Tile>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({ list: { gap: 10 }, code: { fontSize: 14, lineHeight: 20 } });
