import type { ComponentRef, Ref } from 'react';
import { StyleSheet, View, type TextInput } from 'react-native';
import { Input, useFontScale } from '#/ui';
import { fontScaleCap, useTheme } from '#/ui/theme';
import { UNAIDED } from '../TextAnswer';
import { CorrectChip, gapStyles, TYPED_COLORS, valueStyle, type GapProps } from './look';

type InputGapProps = GapProps & {
  ref: Ref<ComponentRef<typeof TextInput>>;
  /** How many gaps the text has. */
  count: number;
  isLast: boolean;
  onChange: (value: string) => void;
  /** The last key of the keyboard was pressed. */
  onDone: () => void;
};

/** As wide as what is typed. */
function widthOf(value: string, isCode: boolean): number {
  const [letter, least] = isCode ? [9, 64] : [10, 76];
  return Math.max(least, Math.min(260, 24 + letter * value.length));
}

export function InputGap(props: InputGapProps) {
  const { ref, gap, count, isLast, value, state, isCode, fix, disabled, onChange, onDone } = props;
  const { c } = useTheme();
  const fontScale = useFontScale();
  const [bg, border, color] = TYPED_COLORS[state];
  const width = widthOf(value, isCode) * Math.min(fontScale, fontScaleCap.body);
  return (
    <View style={gapStyles.row}>
      <Input
        {...UNAIDED}
        ref={ref}
        value={value}
        onChangeText={onChange}
        editable={!disabled}
        returnKeyType={isLast ? 'done' : 'next'}
        submitBehavior={isLast ? 'blurAndSubmit' : 'submit'}
        onSubmitEditing={() => !disabled && onDone()}
        placeholder={`${gap + 1}`}
        accessibilityLabel={`Luka ${gap + 1} z ${count}`}
        style={[
          styles.field,
          isCode && styles.code,
          valueStyle(isCode),
          // Without a value its number shows.
          state === 'bad' && value !== '' && gapStyles.struck,
          { width, color: c[color], borderColor: c[border], backgroundColor: c[bg] },
        ]}
      />
      <CorrectChip value={fix} isCode={isCode} />
    </View>
  );
}

const styles = StyleSheet.create({
  field: { minHeight: 42, maxWidth: '100%', borderWidth: 2, textAlign: 'center' },
  code: { minHeight: 36, maxWidth: undefined },
});
