import { StyleSheet, View } from 'react-native';
import { looksLikeCode } from '#/content/code/text';
import { plainText } from '#/content/inline/short-markup';
import { Icon, tileColors } from '#/ui';
import { useLatest } from '#/ui/latest';
import { useTheme } from '#/ui/theme';
import type { AnswerWidgetProps } from '../question/types';
import { tileState, toggleOption, type AnswerTileState } from './rules';
import { Tile, TileText } from './Tile';

/** One option of several, or any number of them. */
export function ChoiceAnswer({ item, response, onChange, result, frozen }: AnswerWidgetProps) {
  const draft = useLatest(response, onChange);
  const { options = [] } = item.view;
  const { optionId, optionIds } = response;
  const isMulti = item.type === 'MULTI';
  const right = result?.correct?.optionIds;
  // One question never mixes two faces.
  const isCode = options.some(({ text }) => looksLikeCode(text));
  const pickOne = (id: string) => onChange({ optionId: id });
  const toggle = (id: string) => draft.set({ optionIds: toggleOption(draft.now().optionIds, id) });

  return (
    <View role={isMulti ? undefined : 'radiogroup'} style={styles.list}>
      {options.map(({ id, text }, index) => {
        const isChosen = isMulti ? (optionIds ?? []).includes(id) : id === optionId;
        return (
          <Option
            key={id}
            id={id}
            text={text}
            isCode={isCode}
            isMulti={isMulti}
            isChosen={isChosen}
            state={tileState(isChosen, result !== null, right?.includes(id))}
            hint={`Opcja ${index + 1} z ${options.length}`}
            disabled={frozen || result !== null}
            onPick={isMulti ? toggle : pickOne}
          />
        );
      })}
    </View>
  );
}

type OptionProps = {
  id: string;
  text: string;
  isCode: boolean;
  /** Any number of the options may be right. */
  isMulti: boolean;
  isChosen: boolean;
  state: AnswerTileState;
  /** "Opcja 2 z 4" */
  hint: string;
  disabled: boolean;
  onPick: (id: string) => void;
};

const VERDICTS: Partial<Record<AnswerTileState, string>> = { correct: ', poprawna', wrong: ', błędna' };

function Option({ id, text, isCode, isMulti, isChosen, state, hint, disabled, onPick }: OptionProps) {
  return (
    <Tile
      state={state}
      role={isMulti ? 'checkbox' : 'radio'}
      checked={isChosen}
      label={plainText(text, isCode) + (VERDICTS[state] ?? '')}
      hint={hint}
      disabled={disabled}
      onPress={() => onPick(id)}
    >
      <Marker kind={isMulti ? 'check' : 'radio'} on={isChosen} state={state} />
      <TileText text={text} state={state} mono={isCode} style={isCode && CODE} />
    </Tile>
  );
}

const CODE = { fontSize: 14, lineHeight: 20 };

type MarkerProps = { kind: 'radio' | 'check'; on: boolean; state: AnswerTileState };

/** The circle or box before an option. A right option has its tick also if nobody chose it. */
function Marker({ kind, on, state }: MarkerProps) {
  const { c } = useTheme();
  const isMarked = state === 'correct' || state === 'wrong';
  const isFilled = on || isMarked;
  const { border: ground, fg: ink } = tileColors(c, isMarked || state === 'near' ? state : 'selected');
  const edge = isFilled ? ground : state === 'dim' ? c.line : c.border2;
  const icon = state === 'wrong' ? 'x' : kind === 'check' || state === 'correct' ? 'check' : null;
  return (
    <View
      style={[
        styles.shape,
        kind === 'check' && styles.box,
        { borderColor: edge, backgroundColor: isFilled ? ground : 'transparent' },
      ]}
    >
      {isFilled && (icon ? <Icon name={icon} size={14} color={ink} /> : <Dot color={tileColors(c, state).fg} />)}
    </View>
  );
}

const Dot = ({ color }: { color: string }) => <View style={[styles.dot, { backgroundColor: color }]} />;

const styles = StyleSheet.create({
  list: { gap: 10 },
  shape: { width: 26, height: 26, alignItems: 'center', justifyContent: 'center', borderWidth: 2, borderRadius: 13 },
  box: { borderRadius: 7 },
  dot: { width: 10, height: 10, borderRadius: 5 },
});
