import { useRouter } from 'expo-router';
import { useState } from 'react';
import { openPractice } from '../links';
import type { HomeworkItem } from './types';

/** Lets a screen open the tasks of its course. It draws one `<HomeworkSheet {...homework.sheet} />`. */
export function useOpenHomework(items: readonly HomeworkItem[]) {
  const router = useRouter();
  const [opened, open] = useState<string | null>(null);
  const close = () => open(null);
  return {
    open,
    sheet: {
      item: items.find(({ assignment }) => assignment.id === opened) ?? null,
      onClose: close,
      onPractice: ({ assignment: { id, courseId } }: HomeworkItem) => {
        close();
        openPractice(router, { courseId, kind: 'REVIEW', assignmentId: id });
      },
    },
  };
}
