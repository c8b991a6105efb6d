// The buttons under the hero: the one next thing to do, and up to three others.

import type { GlyphName, TileTone } from '#/ui';
import { questionsLabel } from '../plurals';
import type { PracticeOverview } from '../practice/types';
import type { PracticeStart } from '../sessions/types';
import { isToLearn, nodesOf } from './build';
import { LESSON_SESSION_SIZE, reviewMinutes, sessionLabel } from './hero';
import { findNode } from './next';
import type { LearningPath, LessonStep, MainAction, PathNode } from './types';

type ActionLabel = { label: string; icon: GlyphName; a11y: string };
type MainTarget = { kind: 'lesson'; lessonId: string } | { kind: 'practice'; start: PracticeStart };
type SecondaryAction =
  | { kind: 'REVIEW'; count: number }
  | { kind: 'LESSON'; lessonId: string; title: string; questions: number }
  | { kind: 'MISTAKES'; count: number };
type SecondaryCard = { title: string; subtitle: string; icon: GlyphName; tone: TileTone };

const STEP_LABELS: Record<LessonStep, [verb: string, icon: GlyphName]> = {
  note: ['Zacznij lekcję', 'book'],
  quiz: ['Rozwiąż quiz', 'bolt'],
  assignments: ['Oddaj zadania', 'pencil'],
  test: ['Sprawdzian', 'clipboard'],
  finish: ['Zakończ lekcję', 'check'],
};

const labelled = (label: string, icon: GlyphName, a11y = label): ActionLabel => ({ label, icon, a11y });

export function mainActionView(main: MainAction): ActionLabel | null {
  switch (main.kind) {
    case 'CLASS':
      return main.mode === 'after'
        ? labelled(`Przejrzyj po zajęciach: ${main.title}`, 'book')
        : labelled(`Przygotuj się: ${main.title}`, 'book', `Przygotuj się na zajęcia: ${main.title}`);
    case 'STEP': {
      const [verb, icon] = STEP_LABELS[main.step];
      return labelled(`${verb}: ${main.title}`, icon);
    }
    case 'REVIEW': {
      const questions = questionsLabel(main.count);
      return labelled(`Powtórka dnia · ${questions}`, 'repeat', `Powtórka dnia, ${questions}`);
    }
    case 'LESSON':
      return labelled(`Ucz się: ${main.title}`, 'bolt');
    case 'MISTAKES':
      return labelled(`Popraw błędy · ${main.count}`, 'target', `Popraw błędy, ${questionsLabel(main.count)}`);
    case 'REVIEW_EXTRA':
      return labelled('Powtórz dla utrwalenia', 'repeat');
    case 'NONE':
      return null;
  }
}

function mainActionStart(main: MainAction, courseId: string): PracticeStart | null {
  switch (main.kind) {
    case 'STEP':
      return main.step === 'quiz' ? { courseId, kind: 'LESSON', lessonId: main.lessonId } : null;
    case 'LESSON':
      return { courseId, kind: 'LESSON', lessonId: main.lessonId };
    case 'REVIEW':
    case 'REVIEW_EXTRA':
      return { courseId, kind: 'REVIEW' };
    case 'MISTAKES':
      return { courseId, kind: 'MISTAKES' };
    case 'CLASS':
    case 'NONE':
      return null;
  }
}

export function mainActionTarget(main: MainAction, courseId: string): MainTarget | null {
  const start = mainActionStart(main, courseId);
  if (start) return { kind: 'practice', start };
  return main.kind === 'CLASS' || main.kind === 'STEP' ? { kind: 'lesson', lessonId: main.lessonId } : null;
}

/** The lesson worth practising beside a class: what the class has just begun, or what it covered last. */
function classPracticeNode(path: LearningPath, { lessonId, mode }: Extract<MainAction, { kind: 'CLASS' }>) {
  const nodes = nodesOf(path);
  const at = nodes.findIndex((node) => node.lessonId === lessonId);
  const beside =
    mode === 'after'
      ? nodes.slice(at, at + 1)
      : nodes.slice(0, Math.max(0, at)).filter((node) => node.classState === 'done');
  return beside.findLast(isToLearn) ?? findNode(path, path.practiceLessonId);
}

const offerLesson = (node: PathNode | null): SecondaryAction[] =>
  node ? [{ kind: 'LESSON', lessonId: node.lessonId, title: node.title, questions: node.questionCount }] : [];

export function secondaryActions(
  overview: PracticeOverview | null | undefined,
  path: LearningPath,
  main: MainAction,
): SecondaryAction[] {
  if (!overview || main.kind === 'NONE' || path.classic) return [];
  const { reviewDue, mistakes } = overview;
  const offers: SecondaryAction[] = [];
  if (reviewDue > 0 && (main.kind === 'CLASS' || main.kind === 'STEP'))
    offers.push({ kind: 'REVIEW', count: reviewDue });
  if (main.kind === 'CLASS') offers.push(...offerLesson(classPracticeNode(path, main)));
  if (main.kind === 'REVIEW') offers.push(...offerLesson(findNode(path, path.practiceLessonId)));
  if (mistakes > 0 && main.kind !== 'MISTAKES') offers.push({ kind: 'MISTAKES', count: mistakes });
  return offers.slice(0, 3);
}

export function secondaryView(offer: SecondaryAction, main: MainAction): SecondaryCard {
  switch (offer.kind) {
    case 'REVIEW':
      return {
        title: `Powtórka dnia · ${questionsLabel(offer.count)}`,
        subtitle: `Pytania z wcześniejszych lekcji · ok. ${reviewMinutes(offer.count)} min`,
        icon: 'repeat',
        tone: 'warn',
      };
    case 'LESSON':
      return {
        title: `${main.kind === 'REVIEW' ? 'Ucz się dalej' : 'Quiz'}: ${offer.title}`,
        subtitle: sessionLabel(offer.questions || LESSON_SESSION_SIZE),
        icon: 'bolt',
        tone: 'info',
      };
    case 'MISTAKES':
      return {
        title: `Popraw błędy · ${offer.count}`,
        subtitle: 'Pytania, które ostatnio poszły źle',
        icon: 'target',
        tone: 'warn',
      };
  }
}

export const secondaryStart = (offer: SecondaryAction, courseId: string): PracticeStart =>
  offer.kind === 'LESSON' ? { courseId, kind: 'LESSON', lessonId: offer.lessonId } : { courseId, kind: offer.kind };

/** Whether the student home has anything to say about learning. */
export const learnCardVisible = (main: MainAction, openHomework: number) => main.kind !== 'NONE' || openHomework > 0;
