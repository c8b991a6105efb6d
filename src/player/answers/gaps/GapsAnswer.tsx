import { useRef, useState, type ComponentRef } from 'react';
import { StyleSheet, View, type TextInput } from 'react-native';
import { announce } from '#/platform/reading/announce';
import { haptic } from '#/platform/touch/haptics';
import type { AnswerWidgetProps } from '#/player/question/types';
import { useLatest } from '#/ui/latest';
import { isLeft } from '../rules';
import { BankGap } from './BankGap';
import { GapText } from './GapText';
import { InputGap } from './InputGap';
import { clearGap, fillGap, gapName, gapState, gapText, gapValues, rightValue, typeIntoGap } from './rules';
import { WordBank } from './WordBank';

/** A text with gaps, to be typed into or filled from a bank of words. */
export function GapsAnswer({ item, response, onChange, result, onSubmit, frozen }: AnswerWidgetProps) {
  const { text = '', gapCount = 0, bank, code: isCode = false } = item.view;
  const [target, setTarget] = useState<number | null>(null);
  const inputs = useRef(new Map<number, ComponentRef<typeof TextInput>>());
  const values = gapValues(response.values, gapCount);
  const isLocked = frozen || result !== null;
  const draft = useLatest(response, onChange);
  const now = () => gapValues(draft.now().values, gapCount);

  /** Has a press heard by the name of the gap that it changed. */
  const change = (next: string[]) => {
    const before = now();
    const gap = next.findIndex((value, index) => value !== before[index]);
    draft.set({ values: next });
    if (gap >= 0) announce(gapName(gap, gapText(next[gap]!, isCode)));
  };
  const place = (word: string) => {
    if (isLeft(bank ?? [], now(), word)) change(fillGap(now(), word, target));
    setTarget(null);
  };
  const tapGap = (gap: number) => {
    haptic.select();
    if (now()[gap]) change(clearGap(now(), gap));
    setTarget(!values[gap] && gap === target ? null : gap);
  };

  const drawGap = (gap: number) => {
    const value = values[gap] ?? '';
    const state = gapState(gap, value, gap === target, result);
    const shared = {
      gap,
      value,
      state,
      isCode,
      fix: state === 'bad' ? rightValue(result?.correct, gap) : null,
      disabled: isLocked,
    };
    if (bank) return <BankGap {...shared} onPress={() => tapGap(gap)} />;
    const isLast = gap >= gapCount - 1;
    return (
      <InputGap
        {...shared}
        count={gapCount}
        isLast={isLast}
        ref={(input) => {
          if (input) inputs.current.set(gap, input);
          else inputs.current.delete(gap);
        }}
        onChange={(next) => draft.set({ values: typeIntoGap(now(), gap, next) })}
        onDone={() => (isLast ? onSubmit?.() : inputs.current.get(gap + 1)?.focus())}
      />
    );
  };

  return (
    <View style={styles.whole}>
      <GapText
        text={text}
        isCode={isCode}
        drawGap={drawGap}
        heardAt={(gap) => gapText(values[gap] ?? '', isCode) || `luka ${gap + 1}`}
      />
      {bank && (
        <WordBank
          words={bank}
          values={values}
          target={target}
          isCode={isCode}
          graded={result !== null}
          disabled={isLocked}
          onPick={place}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ whole: { gap: 16 } });
