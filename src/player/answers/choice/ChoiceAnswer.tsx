import { StyleSheet, View } from 'react-native';
import { looksLikeCode } from '#/content/code/looks';
import type { AnswerWidgetProps } from '#/player/questions/types';
import { useAnswer } from '../answer';
import { tileState } from '../tile/state';
import { Option } from './Option';
import { toggleOption } from './toggle';

/** One option of several, or any number of them. */
export function ChoiceAnswer({ item, response, onChange, result, frozen }: AnswerWidgetProps) {
  const answer = useAnswer({ response, onChange });
  const { options = [] } = item.view;
  const { optionId, optionIds } = response;
  const isMulti = item.type === 'MULTI';
  const right = result?.correct?.optionIds;
  // One question never mixes two faces.
  const isCode = options.some(({ text }) => looksLikeCode(text));
  const pickOne = (id: string) => onChange({ optionId: id });
  const toggle = (id: string) => answer.set({ optionIds: toggleOption(answer.now().optionIds, id) });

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

const styles = StyleSheet.create({ list: { gap: 10 } });
