import { StyleSheet, View } from 'react-native';
import { useNow } from '#/platform/clock';
import { haptic } from '#/platform/touch/haptics';
import { AiLabel, Chip, Icon, Pressable, Text, WithEnd } from '#/ui';
import { assignmentAiLabel } from '#/ui/marks/ai-label';
import { sentences } from '#/ui/text/sentences';
import { radius, space, useTheme, type ColorKey } from '#/ui/theme';
import { isOpenHomework } from './rules';
import { homeworkStatusChip, homeworkIcon, homeworkMeta } from './texts';
import type { HomeworkItem, HomeworkState } from './types';

const TILE: Record<HomeworkState, [bg: ColorKey, fg: ColorKey]> = {
  returned: ['dangerBg', 'dangerFg'],
  overdue: ['moveBg', 'warnFg'],
  todo: ['infoBg', 'infoFg'],
  graded: ['okBg', 'okFg'],
  submitted: ['fill', 'muted2'],
  closed: ['fill', 'muted2'],
};

type Props = { item: HomeworkItem; last?: boolean; onOpen: (item: HomeworkItem) => void };

export function HomeworkRow({ item, last, onOpen }: Props) {
  const { c } = useTheme();
  const { assignment, state } = item;
  const chip = homeworkStatusChip(item);
  const meta = homeworkMeta(item, useNow());
  const isOpen = isOpenHomework(item);
  const [bg, fg] = TILE[state];
  return (
    <Pressable
      role="button"
      aria-label={sentences(`Zadanie: ${assignment.title}`, chip?.label, meta)}
      onPress={() => {
        haptic.select();
        onOpen(item);
      }}
      style={({ pressed }) => [
        styles.row,
        { borderBottomWidth: last ? 0 : 1, borderBottomColor: c.line },
        pressed && { backgroundColor: c.hover },
      ]}
    >
      <View style={[styles.tile, { backgroundColor: c[bg] }]}>
        <Icon name={homeworkIcon(item)} strokeWidth={2} color={c[fg]} />
      </View>
      <WithEnd end={chip && <Chip {...chip} />} textWidth={120} style={styles.texts}>
        <View style={styles.title}>
          <Text
            variant="row"
            tone={isOpen ? 'hi' : 'text2'}
            weight={isOpen ? 600 : 500}
            numberOfLines={2}
            style={{ flexShrink: 1 }}
          >
            {assignment.title}
          </Text>
          <AiLabel label={assignmentAiLabel(assignment)} variant="icon" interactive={false} />
        </View>
        <Text variant="caption" tone="muted3" numberOfLines={2}>
          {meta}
        </Text>
      </WithEnd>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md, minHeight: 60, paddingVertical: space.sm },
  tile: { width: 36, height: 36, alignItems: 'center', justifyContent: 'center', borderRadius: radius.panel },
  texts: { flex: 1 },
  title: { flexDirection: 'row', alignItems: 'center', gap: space.xs },
});
