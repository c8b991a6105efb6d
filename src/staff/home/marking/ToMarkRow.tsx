import { StyleSheet, View } from 'react-native';
import { Button, Checkbox, Pressable, Text } from '../../../ui';
import { space, useTheme } from '../../../ui/theme';
import type { ScheduledLesson } from '../../../scheduling/lessons/types';
import { whenAndWhat } from './rules';

type Props = {
  lesson: ScheduledLesson;
  /** Whom the lesson was with. */
  label: string;
  isFirst: boolean;
  isSelected: boolean;
  onToggle: () => void;
  onOpen: () => void;
  /** For a lesson whose outcome is told for each student. */
  onAttendance?: () => void;
};

export function ToMarkRow({ lesson, label, isFirst, isSelected, onToggle, onOpen, onAttendance }: Props) {
  const { c } = useTheme();
  return (
    <View style={[styles.row, !isFirst && { borderTopWidth: 1, borderTopColor: c.line }]}>
      {onAttendance ? (
        <View style={styles.noBox} />
      ) : (
        <Checkbox checked={isSelected} label={`Zaznacz: ${label}`} onPress={onToggle} />
      )}
      <Pressable role="button" onPress={onOpen} style={({ pressed }) => [styles.texts, pressed && { opacity: 0.7 }]}>
        <Text variant="row" numberOfLines={2}>
          {label}
        </Text>
        <Text variant="caption" tone="muted" numberOfLines={1}>
          {whenAndWhat(lesson)}
        </Text>
      </Pressable>
      {onAttendance && <Button label="Obecność" size="sm" onPress={onAttendance} style={styles.button} />}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingLeft: 1, paddingRight: space.md },
  noBox: { width: 44 },
  button: { alignSelf: 'center', marginLeft: space.sm },
  texts: { flex: 1, minWidth: 0, minHeight: 56, justifyContent: 'center', paddingVertical: space.sm },
});
