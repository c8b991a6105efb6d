import { useRouter } from 'expo-router';
import { useState } from 'react';
import { openPractice, resumePractice } from '../links';
import type { TestItem } from './queries';

/**
 * Lets a screen start tests. It draws one `<TestStartSheet {...tests.sheet} />`, which tells what is ahead and asks
 * before a test begins.
 */
export function useTestStart() {
  const router = useRouter();
  const [asked, ask] = useState<{ item: TestItem; title: string } | null>(null);
  const close = () => ask(null);
  return {
    start: (item: TestItem, title: string) => ask({ item, title }),
    resume: (sessionId: string) => resumePractice(router, sessionId),
    sheet: {
      item: asked?.item ?? null,
      title: asked?.title,
      onClose: close,
      onConfirm: ({ test }: TestItem) => {
        close();
        openPractice(router, { courseId: test.courseId, kind: 'TEST', testId: test.id, lessonId: test.lessonId });
      },
    },
  };
}
