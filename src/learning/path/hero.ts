// What a student reads at the top of the learn tab.

import type { Instant } from '#/ui/dates';
import { classDateLabel } from '../dates';
import { questionsLabel } from '../plurals';
import type { PracticeOverview } from '../practice/types';
import { canPracticeLesson, isTest, isToLearn, nodesOf } from './build';
import { findNode } from './next';
import { todoLabel } from './todo';
import type { LearningPath, MainAction } from './types';

/** Questions in one practice session of a lesson. */
export const LESSON_SESSION_SIZE = 10;

type HeroCopy = { title: string; subtitle: string };
export type HeroContext = {
  now?: Instant;
  /** The student's next planned class of the course. */
  nextClassAt?: string | null;
  /** The latest class on the current lesson. */
  lastClassAt?: string | null;
};

type Overview = PracticeOverview | null | undefined;
type ActionOf<Kind extends MainAction['kind']> = Extract<MainAction, { kind: Kind }>;

/** What a number of questions takes, in minutes. */
export const reviewMinutes = (questions: number) => Math.max(2, Math.round(questions / 3));

export const sessionLabel = (questionCount: number) => {
  const n = Math.min(questionCount, LESSON_SESSION_SIZE);
  return `${questionsLabel(n)} · ok. ${reviewMinutes(n)} min`;
};

export const isFresh = (overview: PracticeOverview) =>
  overview.streak.days === 0 && overview.lessons.every(({ mastery }) => mastery <= 0);

function allMastered(path: LearningPath): boolean {
  const practised = nodesOf(path).filter(canPracticeLesson);
  return practised.length > 0 && !practised.some(isToLearn);
}

function waitingForLessons(path: LearningPath): boolean {
  const lessons = nodesOf(path).filter((node) => !isTest(node));
  return lessons.length > 0 && lessons.every((node) => node.state === 'locked');
}

function isFinished(path: LearningPath): boolean {
  const nodes = nodesOf(path);
  return (
    path.selfPaced &&
    path.currentLessonId === null &&
    nodes.length > 0 &&
    nodes.every((node) => node.classState === 'done')
  );
}

function stepCopy({ lessonId, title, step }: ActionOf<'STEP'>, path: LearningPath): HeroCopy {
  const completion = findNode(path, lessonId)?.completion ?? null;
  switch (step) {
    case 'note': {
      const todo = todoLabel(completion);
      return { title: `Następna: ${title}.`, subtitle: `Przeczytaj notatkę.${todo ? ` ${todo}.` : ''}` };
    }
    case 'quiz': {
      const { bestPct = null, passPercent = 80 } = completion?.quiz ?? {};
      const best = bestPct === null ? '' : `najlepszy wynik ${bestPct}%, `;
      return { title: 'Quiz czeka.', subtitle: `${title}: ${best}potrzebujesz ${passPercent}%.` };
    }
    case 'assignments': {
      const { done = 0, total = 0 } = completion?.assignments ?? {};
      return {
        title: 'Zostały zadania.',
        subtitle: `${title}: oddane ${done} z ${total}. Po oddaniu odblokujesz następną lekcję.`,
      };
    }
    case 'test':
      return { title: 'Czas na sprawdzian.', subtitle: `${title}: zalicz go, żeby odblokować następną lekcję.` };
    case 'finish':
      return {
        title: 'Wszystko zrobione.',
        subtitle: `${title}: stuknij „Zakończ lekcję”, żeby odblokować następną.`,
      };
  }
}

function classCopy(
  { title, mode }: ActionOf<'CLASS'>,
  { now = new Date(), nextClassAt, lastClassAt }: HeroContext,
): HeroCopy {
  const next = nextClassAt && classDateLabel(nextClassAt, now, true);
  if (mode === 'before')
    return {
      title: `Następna: ${title}.`,
      subtitle: `${next ? `Zajęcia ${next}. ` : ''}Przeczytaj notatkę przed zajęciami.`,
    };
  const last = lastClassAt ? classDateLabel(lastClassAt, now) : 'na zajęciach';
  return {
    title: `${title} w toku.`,
    subtitle: `Zaczęliście ją ${last}${next ? `, dokończycie ${next}` : ''}. Przejrzyj notatkę.`,
  };
}

function lessonCopy({ lessonId }: ActionOf<'LESSON'>, overview: PracticeOverview, path: LearningPath): HeroCopy {
  if (isFresh(overview)) return { title: 'Pierwszy krok.', subtitle: 'Zacznij od pierwszej lekcji — to kilka minut.' };
  const node = findNode(path, lessonId);
  if (node && node.mastery > 0)
    return {
      title: 'Dokończ lekcję.',
      subtitle: `Opanowanie ${Math.round(node.mastery)}% — jeszcze kilka sesji.`,
    };
  return { title: 'Czas na nowe.', subtitle: sessionLabel(node?.questionCount ?? LESSON_SESSION_SIZE) };
}

function reviewCopy({ count }: ActionOf<'REVIEW'>, overview: PracticeOverview): HeroCopy {
  const lessons = overview.lessons.filter(({ due }) => due > 0).length;
  const spread = lessons > 1 ? ` z ${lessons} lekcji` : '';
  return {
    title: 'Powtórka czeka.',
    subtitle: `${questionsLabel(count)}${spread} · ok. ${reviewMinutes(count)} min`,
  };
}

function extraCopy(path: LearningPath): HeroCopy {
  if (!allMastered(path))
    return { title: 'Na dziś czysto.', subtitle: 'Nic zaległego — możesz powtórzyć dla utrwalenia.' };
  const unlocks = path.selfPaced ? 'po zaliczeniu poprzednich' : 'po zajęciach';
  return {
    title: 'Wszystko opanowane.',
    subtitle: nodesOf(path).some((node) => node.state === 'locked')
      ? `Kolejne lekcje odblokują się ${unlocks}. Powtórka utrwali to, co już umiesz.`
      : 'Powtórka utrwali to na dłużej.',
  };
}

/** Null where a course has lessons, and nothing to practise in them. */
export function heroCopy(
  overview: Overview,
  path: LearningPath,
  main: MainAction,
  context: HeroContext = {},
): HeroCopy | null {
  if (main.kind === 'STEP') return stepCopy(main, path);
  if (isFinished(path))
    return { title: 'Kurs ukończony.', subtitle: 'Wszystkie lekcje zaliczone. Powtórka utrwali to na dłużej.' };
  if (main.kind === 'CLASS') return classCopy(main, context);
  if (overview && main.kind === 'NONE' && waitingForLessons(path))
    return { title: 'Wszystko przed Tobą.', subtitle: 'Pierwsze quizy odblokują się po zajęciach.' };
  if (!overview || main.kind === 'NONE')
    return path.modules.some(({ nodes }) => nodes.length > 0)
      ? null
      : { title: 'Jeszcze nic tu nie ma.', subtitle: 'Nauczyciel nie dodał jeszcze pytań do Twojego kursu.' };
  switch (main.kind) {
    case 'REVIEW':
      return reviewCopy(main, overview);
    case 'LESSON':
      return lessonCopy(main, overview, path);
    case 'MISTAKES':
      return { title: 'Popraw błędy.', subtitle: 'Pytania, które ostatnio poszły źle. Teraz pójdą lepiej.' };
    case 'REVIEW_EXTRA':
      return extraCopy(path);
  }
}
