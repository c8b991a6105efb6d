import { useRouter } from 'expo-router';
import { useState } from 'react';
import { openPractice } from '../links';
import type { HomeworkItem } from './types';

/** Lets a screen open homework. It draws one `<HomeworkSheet {...homework.sheet} />`, which follows the list. */
export function useHomeworkOpening(items: readonly HomeworkItem[]) {
  const router = useRouter();
  const [openId, setOpenId] = useState<string | null>(null);
  const close = () => setOpenId(null);
  return {
    open: (assignmentId: string) => setOpenId(assignmentId),
    sheet: {
      item: items.find(({ assignment }) => assignment.id === openId) ?? null,
      onClose: close,
      onPractice: ({ assignment: { id, courseId } }: HomeworkItem) => {
        close();
        openPractice(router, { courseId, kind: 'REVIEW', assignmentId: id });
      },
    },
  };
}
