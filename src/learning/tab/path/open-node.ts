import { useRouter } from 'expo-router';
import { openLesson } from '#/learning/links';
import type { PathNode } from '#/learning/path/types';
import type { TestItem } from '#/learning/tests/queries';
import type { useTestStart } from '#/learning/tests/start';
import { testScore } from '#/learning/tests/state';
import { showNotice } from '#/ui/notices';

/** Why a test that can't be begun now can't: how it went, or what stands in the way. */
function tellOf(title: string, { my, retry }: TestItem) {
  if (!my) {
    retry();
    return showNotice({ title, body: 'Nie udało się pobrać stanu sprawdzianu. Spróbuj za chwilę.', tone: 'error' });
  }
  const score = testScore(my);
  if (score) return showNotice({ title, body: `Twój wynik: ${score.line}${score.passed ? ' — zaliczony.' : '.'}` });
  return showNotice({ title, body: my.reason ?? 'Sprawdzian jest teraz niedostępny.', tone: 'error' });
}

/** What a tap on the path does: a lesson opens, a test begins or says why it doesn't. */
export function useOpenNode(
  courseId: string,
  testOf: (lessonId: string) => TestItem | undefined,
  { start, resume }: ReturnType<typeof useTestStart>,
) {
  const router = useRouter();
  return ({ lessonId, state, title }: PathNode) => {
    if (state !== 'test') return openLesson(router, lessonId, courseId);
    const item = testOf(lessonId);
    if (!item)
      return showNotice({
        title: 'Sprawdzian jeszcze niedostępny',
        body: 'Pojawi się, gdy nauczyciel go opublikuje.',
        tone: 'error',
      });
    const { my, failed } = item;
    if (!my && !failed) return;
    if (my?.inProgressSessionId) resume(my.inProgressSessionId);
    else if (my?.canStart) start(item, title);
    else tellOf(title, item);
  };
}
