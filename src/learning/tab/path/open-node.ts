import { useRouter } from 'expo-router';
import { openLesson } from '#/learning/links';
import type { PathNode } from '#/learning/path/types';
import { testScore } from '#/learning/tests/rules';
import type { useTestStart } from '#/learning/tests/start';
import type { MyTestState } from '#/learning/tests/types';
import { showNotice } from '#/ui/notices';
import type { LearnCourse } from '../queries';

/** Why a test that can't be begun now can't: how it went, or what stands in the way. */
function tellOf(title: string, my: MyTestState) {
  const score = testScore(my);
  if (score) return showNotice({ title, body: `Twój wynik: ${score.line}${score.passed ? ' — zaliczony.' : '.'}` });
  return showNotice({ title, body: my.reason ?? 'Sprawdzian jest teraz niedostępny.', tone: 'error' });
}

/** What a tap on the path does: a lesson opens, a test begins or says why it doesn't. */
export function useOpenNode(
  courseId: string,
  { tests, testOf }: Pick<LearnCourse, 'tests' | 'testOf'>,
  { start, resume }: ReturnType<typeof useTestStart>,
) {
  const router = useRouter();
  return ({ lessonId, state, title }: PathNode) => {
    if (state !== 'test') return openLesson(router, lessonId, courseId);
    const item = testOf(lessonId);
    const my = item?.my;
    if (my?.inProgressSessionId) return resume(my.inProgressSessionId);
    if (item && my?.canStart) return start(item, title);
    if (my) return tellOf(title, my);
    if (item ? item.failed : tests.isError) {
      tests.retry();
      return showNotice({ title, body: 'Nie udało się pobrać stanu sprawdzianu. Spróbuj za chwilę.', tone: 'error' });
    }
    if (item || tests.isLoading) return showNotice({ title, body: 'Sprawdzian jeszcze się wczytuje.' });
    return showNotice({
      title: 'Sprawdzian jeszcze niedostępny',
      body: 'Pojawi się, gdy nauczyciel go opublikuje.',
      tone: 'error',
    });
  };
}
