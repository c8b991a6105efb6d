import { useState } from 'react';
import { StyleSheet, View, type TextInputProps, type TextStyle } from 'react-native';
import type { AnswerVerdict } from '#/learning/sessions/types';
import { haptic } from '#/platform/touch/haptics';
import { Input, MONO, Pressable, Text, useReveal, WithEnd } from '#/ui';
import { useLatest } from '#/ui/latest';
import { font, radius, useTheme, type Palette } from '#/ui/theme';
import { MAX_TEXT } from '../question/rules';
import type { AnswerWidgetProps } from '../question/types';

/** A typed response has no right element to mark, so the field itself takes the colours of the verdict. */
function fieldColors(c: Palette, verdict: AnswerVerdict | null, text: string): TextStyle {
  switch (verdict) {
    case 'CORRECT':
      return { borderColor: c.okBd, backgroundColor: c.okBg, color: c.okFg };
    case 'NEAR':
      return { borderColor: c.warnBd, backgroundColor: c.moveBg, color: c.warnFg };
    case 'WRONG':
      return { borderColor: c.dangerBd, backgroundColor: c.dangerBg, color: c.dangerFg };
    case 'KNOWN':
    case 'UNKNOWN':
    case 'RECORDED':
    case null:
    default:
      return { borderColor: verdict || text ? c.lesBd : c.border2, backgroundColor: c.surface, color: c.text };
  }
}

/** Nothing helps with the response, or changes what was typed. */
export const UNAIDED: TextInputProps = {
  autoCapitalize: 'none',
  autoComplete: 'off',
  autoCorrect: false,
  importantForAutofill: 'no',
  spellCheck: false,
  maxLength: MAX_TEXT,
};

function captionOf(isNumber: boolean, hasCode: boolean): string {
  if (isNumber) return 'Liczba — ułamek też przejdzie, np. 5/6';
  return hasCode ? 'Dokładnie to, co pojawi się w konsoli' : 'Twoja odpowiedź';
}

/** What a number needs. */
const FIELD = 120;

/** A word, a line of output, or a number. */
export function TextAnswer({ item, response, onChange, result, onSubmit, frozen }: AnswerWidgetProps) {
  const { c } = useTheme();
  const { type, code, view } = item;
  const { text = '' } = response;
  const isNumber = type === 'NUMBER';
  const isLocked = frozen || result !== null;
  const unit = isNumber && view.unit;
  const draft = useLatest(response, onChange);
  const [isTyping, setTyping] = useState(false);
  // The soft keyboard comes up after the first look, and leaves a low window.
  const typed = useReveal(isNumber && isTyping && `typed: ${text}`);
  return (
    <View ref={typed} style={styles.column}>
      <Text variant="caption" tone="muted3">
        {captionOf(isNumber, Boolean(code))}
      </Text>
      <WithEnd
        textWidth={FIELD}
        end={
          unit && (
            <Text variant="section" tone="muted" style={styles.unit}>
              {unit}
            </Text>
          )
        }
      >
        <Input
          {...UNAIDED}
          value={text}
          onChangeText={(next) => draft.set({ text: next })}
          onFocus={() => setTyping(true)}
          onBlur={() => setTyping(false)}
          onSubmitEditing={() => !isLocked && onSubmit?.()}
          editable={!isLocked}
          keyboardType={isNumber ? 'numeric' : 'default'}
          returnKeyType="done"
          placeholder={isNumber ? 'np. 12' : 'Wpisz odpowiedź'}
          accessibilityLabel={isNumber ? `Liczba${unit ? ` w ${unit}` : ''}` : 'Odpowiedź'}
          style={[styles.field, { fontFamily: code ? MONO : font(500) }, fieldColors(c, result && result.result, text)]}
        />
      </WithEnd>
      {isNumber && !isLocked && <QuickKeys onPress={(change) => draft.set({ text: change(draft.now().text ?? '') })} />}
    </View>
  );
}

const KEYS = [
  { sign: ',', label: 'Przecinek', press: (text: string) => `${text},` },
  { sign: '−', label: 'Minus', press: (text: string) => (text.startsWith('-') ? text.slice(1) : `-${text}`) },
  { sign: '/', label: 'Ukośnik — ułamek', press: (text: string) => `${text}/` },
];

/** Signs of numbers that many a numeric keyboard lacks. */
function QuickKeys({ onPress }: { onPress: (change: (text: string) => string) => void }) {
  const { c } = useTheme();
  return (
    <View role="group" aria-label="Szybkie znaki" style={styles.keys}>
      {KEYS.map(({ sign, label, press }) => (
        <Pressable
          key={sign}
          role="button"
          aria-label={label}
          onPress={() => {
            haptic.select();
            onPress(press);
          }}
          style={({ pressed }) => [styles.key, { borderColor: c.border, backgroundColor: pressed ? c.hover : c.fill }]}
        >
          <Text weight={700} maxFontSizeMultiplier={1.4} style={styles.sign}>
            {sign}
          </Text>
        </Pressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: 8 },
  unit: { flexShrink: 1 },
  field: { minHeight: 58, borderRadius: radius.card - 2, borderWidth: 2, fontSize: 18 },
  keys: { flexDirection: 'row', gap: 8 },
  key: {
    minWidth: 56,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: radius.panel,
  },
  sign: { fontSize: 20, lineHeight: 24 },
});
