import { StyleSheet, View } from 'react-native';
import type { SessionItem } from '#/learning/sessions/types';
import { useFocusHere } from '#/platform/focus/focus';
import { AiLabel, Text } from '#/ui';
import { practiceItemAiLabel } from '#/ui/marks/ai-label';
import { useTheme } from '#/ui/theme';
import { Repeat } from '../figures/glyphs';
import { isKnownQuestionType } from '../questions/rules';
import { INSTRUCTION } from '../questions/texts';
import { FlagButton } from './FlagButton';
import { Tag } from './Tag';

type QuestionHeaderProps = {
  item: SessionItem;
  /** The lesson that the question comes from. */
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
      {(isAgain || item.fromStudentLesson || lessonTitle) && (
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
          {lessonTitle && <Tag label={lessonTitle} bg="fill" fg="muted" />}
        </View>
      )}
      <AiLabel label={practiceItemAiLabel(item)} />
    </View>
  );
}

const styles = StyleSheet.create({
  header: { gap: 10 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  instruction: { flex: 1 },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
});
