import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SessionItem } from '#/learning/sessions/types';
import { useFocusHere } from '#/platform/focus/focus';
import { AiLabel, Pressable, Text } from '#/ui';
import { practiceItemAiLabel } from '#/ui/marks/ai-label';
import { height, useTheme, type ColorKey } from '#/ui/theme';
import { FlagGlyph, Repeat } from '../parts/glyphs';
import { isKnownQuestionType } from './rules';
import { INSTRUCTION } from './texts';

type QuestionHeaderProps = {
  item: SessionItem;
  /** The lesson that the question comes from. An empty title keeps its place: it may come late. */
  lessonTitle: string | null;
  flagged: boolean;
  onFlag: () => void;
};

export function QuestionHeader({ item, lessonTitle, flagged, onFlag }: QuestionHeaderProps) {
  const { c } = useTheme();
  const title = useFocusHere();
  const isAgain = typeof item.requeueOf === 'number';
  return (
    <View style={styles.header}>
      <View style={styles.row}>
        <Text id={title} variant="label" upper tone="accent" role="heading" style={styles.instruction}>
          {isKnownQuestionType(item.type) ? INSTRUCTION[item.type] : 'Zaktualizuj aplikację'}
        </Text>
        <FlagButton flagged={flagged} onPress={onFlag} />
      </View>
      {(isAgain || item.fromStudentLesson || lessonTitle !== null) && (
        <View style={styles.tags}>
          {isAgain && (
            <Tag
              label="Wraca po pomyłce"
              bg="moveBg"
              fg="warnFg"
              icon={<Repeat size={12} strokeWidth={2.4} color={c.warnFg} />}
            />
          )}
          {item.fromStudentLesson && <Tag label="Z Twojej lekcji" bg="infoBg" fg="infoFg" />}
          {lessonTitle !== null && (
            // On a line of its own: so it takes the same place before its title is there.
            <View style={styles.line}>
              <Tag label={lessonTitle} bg="fill" fg="muted" />
            </View>
          )}
        </View>
      )}
      <AiLabel label={practiceItemAiLabel(item)} />
    </View>
  );
}

/** Reports a fault in the question, once. */
function FlagButton({ flagged, onPress }: { flagged: boolean; onPress: () => void }) {
  const { c } = useTheme();
  return (
    <Pressable
      role="button"
      aria-label={flagged ? 'Pytanie zgłoszone' : 'Zgłoś błąd w pytaniu'}
      disabled={flagged}
      hitSlop={6}
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && { backgroundColor: c.hover }]}
    >
      <FlagGlyph size={17} color={flagged ? c.warnFg : c.muted3} filled={flagged} />
    </Pressable>
  );
}

const FLAG_SIZE = 38;

type TagProps = { label: string; bg: ColorKey; fg: ColorKey; icon?: ReactNode };

/** Where a question comes from. */
function Tag({ label, bg, fg, icon }: TagProps) {
  const { c } = useTheme();
  return (
    <View aria-hidden={!label} style={[styles.tag, { backgroundColor: c[bg] }, !label && styles.toCome]}>
      {icon}
      <Text
        variant="caption"
        weight={600}
        tone="inherit"
        numberOfLines={1}
        // With a limit it stays one line, however large the type is.
        maxFontSizeMultiplier={1.4}
        style={[styles.label, { color: c[fg] }]}
      >
        {label || '…'}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { gap: 10 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  instruction: { flex: 1 },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  line: { flexDirection: 'row', width: '100%' },
  button: {
    width: FLAG_SIZE,
    height: FLAG_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: FLAG_SIZE / 2,
    // The flag, not its invisible button, lines up with what stands around it.
    marginVertical: -FLAG_SIZE / 4,
    marginRight: -FLAG_SIZE / 4,
  },
  tag: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    minHeight: height.chip,
    maxWidth: '100%',
    paddingHorizontal: 9,
    borderRadius: height.chip / 2,
  },
  toCome: { opacity: 0 },
  label: { flexShrink: 1 },
});
