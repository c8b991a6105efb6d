import { StyleSheet, View } from 'react-native';
import { haptic } from '#/platform/touch/haptics';
import type { Course } from '#/session/people/directory';
import { OptionRow, Sheet } from '#/ui';
import { space } from '#/ui/theme';
import { chooseCourse } from './chosen';
import { courseMeta } from './rules';

type CourseSheetProps = {
  open: boolean;
  onClose: () => void;
  courses: readonly Course[];
  courseId: string | null;
  /** Open tasks by course. */
  openHomework: ReadonlyMap<string, number>;
};

/** Changes the course that the learn screens show. */
export function CourseSheet({ open, onClose, courses, courseId, openHomework }: CourseSheetProps) {
  return (
    <Sheet
      open={open}
      onClose={onClose}
      wide="dialog"
      title="Twoje kursy"
      subtitle="Ścieżka, zadania i sprawdziany są osobne w każdym kursie"
    >
      <View role="radiogroup" aria-label="Twoje kursy" style={styles.courses}>
        {courses.map((course) => (
          <OptionRow
            key={course.id}
            title={course.title}
            meta={courseMeta(course, openHomework.get(course.id))}
            selected={course.id === courseId}
            onPress={() => {
              haptic.select();
              chooseCourse(course.id);
              onClose();
            }}
          />
        ))}
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({ courses: { gap: space.sm } });
