// What is said of one lesson: under its circle on the path, to screen readers, and on its page.

import type { ChipTone } from '#/ui';
import type { Instant } from '#/ui/dates';
import { classDateLabel, dayLabel } from '../dates';
import { questionsLabel } from '../plurals';
import type { LessonPractice } from '../practice/types';
import { isTest } from './build';
import { todoLabel } from './todo';
import type { PathNode } from './types';

const LOCKED_TEXT = 'Odblokuje się po zajęciach.';
const LOCKED_TEXT_SELF = 'Odblokuje się po zaliczeniu poprzedniej.';

const masteryOf = (node: PathNode) => `${Math.round(node.mastery)}%`;

function stateMeta(node: PathNode): string {
  switch (node.state) {
    case 'test':
      return 'Sprawdzian';
    case 'locked':
      return 'Po zajęciach';
    case 'empty':
      return node.materials > 0 ? 'Notatki, bez pytań' : 'Bez pytań';
    case 'new':
      return questionsLabel(node.questionCount);
    case 'learning':
      return `${masteryOf(node)} opanowane`;
    case 'mastered':
      return 'Opanowana';
  }
}

export function nodeMeta(node: PathNode, selfPaced = false): string {
  if (!selfPaced || isTest(node)) return stateMeta(node);
  if (node.classState === 'done') return 'Zaliczona';
  if (node.state === 'locked') return 'Po zaliczeniu poprzedniej';
  return todoLabel(node.completion) ?? stateMeta(node);
}

export function currentNodeMeta(node: PathNode, byClasses: boolean): string {
  if (!byClasses || isTest(node)) return nodeMeta(node);
  return `${node.classState === 'current' ? 'w toku' : 'następna'} na zajęciach · ${nodeMeta(node)}`;
}

function stateParts(node: PathNode): string[] {
  switch (node.state) {
    case 'test':
      return ['sprawdzian'];
    case 'locked':
      return ['zablokowana'];
    case 'empty':
      return [node.materials > 0 ? 'notatki, bez pytań' : 'bez pytań'];
    case 'new':
    case 'learning':
    case 'mastered':
      return [`opanowanie ${masteryOf(node)}`, ...(node.due > 0 ? [`${node.due} do powtórki`] : [])];
  }
}

function classPart(node: PathNode, isCurrent: boolean): string[] {
  if (node.classState === 'done') return ['zaliczona na zajęciach'];
  if (node.classState === 'current') return ['w toku na zajęciach'];
  return isCurrent ? ['następna na zajęciach'] : [];
}

export function nodeA11yLabel(node: PathNode, isCurrent = false, byClasses = false, selfPaced = false): string {
  const label = [
    node.title,
    ...stateParts(node),
    ...(byClasses && !isTest(node) ? classPart(node, isCurrent) : []),
    ...(selfPaced && node.classState === 'done' ? ['zaliczona'] : []),
    ...(isCurrent ? ['tu jesteś'] : []),
  ].join(', ');
  return node.state === 'locked' ? `${label}. ${selfPaced ? LOCKED_TEXT_SELF : LOCKED_TEXT}` : label;
}

export type NodeStatus = { label: string; tone: ChipTone; hint: string | null };
type ClassDates = { now?: Instant; lastClassAt?: string | null; nextClassAt?: string | null };

const chip = (label: string, tone: ChipTone, hint: string | null = null): NodeStatus => ({ label, tone, hint });

function selfPacedStatus(node: PathNode, isCurrent: boolean): NodeStatus {
  if (node.classState === 'done') return chip('zaliczona', 'muted');
  if (!node.unlocked) return chip('zablokowana', 'neutral', LOCKED_TEXT_SELF);
  return chip(isCurrent ? 'tu jesteś' : 'do zaliczenia', 'info');
}

/** The chip of the lesson page, with a line on its classes where their dates are known. */
export function lessonStatus(
  node: PathNode,
  isCurrent: boolean,
  byClasses: boolean,
  { now = new Date(), lastClassAt, nextClassAt }: ClassDates = {},
  selfPaced = false,
): NodeStatus | null {
  if (selfPaced) return selfPacedStatus(node, isCurrent);
  if (isTest(node)) return chip('sprawdzian', 'warn');
  const locked = chip('zablokowana', 'neutral');
  if (!byClasses) return node.unlocked ? null : locked;
  const next = (verb: string) => (nextClassAt ? `${verb} ${classDateLabel(nextClassAt, now, true)}` : null);
  if (node.classState === 'done')
    return chip('zaliczona', 'muted', lastClassAt ? `Na zajęciach ${classDateLabel(lastClassAt, now)}` : null);
  if (node.classState === 'current') return chip('w toku na zajęciach', 'lime', next('Dokończycie'));
  if (!node.unlocked) return locked;
  return isCurrent ? chip('następna na zajęciach', 'info', next('Zajęcia')) : chip('przed Tobą', 'neutral');
}

export const lastResultLabel = (last: LessonPractice['last'] | undefined, now: Instant = new Date()) =>
  last ? `Ostatnio ${dayLabel(last.at, now)} · ${last.correct}/${last.total}` : 'Quiz jeszcze nierozwiązany';

/** How many questions the lesson has, and how the last try went. */
export function practiceLines(node: PathNode | null, practice?: LessonPractice, now: Instant = new Date()): string[] {
  if (!node || node.questionCount === 0) return [];
  const due = node.due > 0 ? ` · ${node.due} do powtórki` : '';
  return [questionsLabel(node.questionCount) + due, lastResultLabel(practice?.last, now)];
}
