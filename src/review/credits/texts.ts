import { fmtDate, fmtDateYear, type Instant } from '#/ui/dates';
import { fmtDecimal } from '#/ui/numbers';
import type { ColorKey } from '#/ui/theme';
import type { CreditCharge, CreditLot } from './types';

/** 12 345 kr */
export const kr = (credits: number) => `${fmtDecimal(Math.round(credits), 0)}\u00a0kr`;

/** 5 marca, and the year when it is another. */
export function dayLabel(at: Instant | null | undefined, now = new Date()): string {
  if (!at) return '—';
  return new Date(at).getFullYear() === now.getFullYear() ? fmtDate(at) : fmtDateYear(at);
}

const SOURCES = {
  PLAN: { name: 'Pula planu', color: 'lime' },
  AI_PLAN: { name: 'Plan AI', color: 'lesBd' },
  WELCOME: { name: 'Kredyty na start', color: 'bandFg' },
  PACKAGE: { name: 'Pakiety', color: 'infoFg' },
  OTHER: { name: 'Zwroty i korekty', color: 'muted3' },
} satisfies Record<string, { name: string; color: ColorKey }>;

type Source = keyof typeof SOURCES;

/** What is left of one kind of credits. */
export type BalancePart = {
  source: Source;
  name: string;
  color: ColorKey;
  remaining: number;
  /** Only the plan's pool is a part of something. */
  granted: number | null;
  /** When the first of them run out. */
  expiresAt: string | null;
};

const sourceOf = ({ source }: CreditLot): Source => (Object.hasOwn(SOURCES, source) ? (source as Source) : 'OTHER');

const sum = (values: number[]) => values.reduce((total, value) => total + value, 0);

export function balanceParts(lots: readonly CreditLot[], now = Date.now()): BalancePart[] {
  const usable = lots.filter(
    ({ remaining, expiresAt }) => remaining > 0 && (!expiresAt || Date.parse(expiresAt) > now),
  );
  return (Object.keys(SOURCES) as Source[]).flatMap((source) => {
    const own = usable.filter((lot) => sourceOf(lot) === source);
    if (own.length === 0) return [];
    const [expiresAt = null] = own.flatMap((lot) => lot.expiresAt ?? []).sort();
    return {
      source,
      ...SOURCES[source],
      remaining: sum(own.map(({ remaining }) => remaining)),
      granted: source === 'PLAN' ? sum(own.map(({ granted }) => granted)) : null,
      expiresAt,
    };
  });
}

/** How long a part lasts. */
export function partCaption({ source, remaining, granted, expiresAt }: BalancePart, now: Date): string {
  if (source !== 'PLAN') return expiresAt ? `ważne do ${dayLabel(expiresAt, now)}` : 'bez terminu';
  const used = granted ? `${kr(remaining)} z ${kr(granted)} · ` : '';
  return `${used}odnowi się ${expiresAt ? dayLabel(expiresAt, now) : 'co miesiąc'}`;
}

const ACTIONS = new Map([
  ['LESSON_AI', 'Lekcja z AI'],
  ['STUDENT_NOTES', 'Notatki dla kursanta'],
  ['LESSON_QUESTIONS', 'Pytania do lekcji'],
  ['COURSE_MATERIAL', 'Materiał lekcji z AI'],
  ['COURSE_PLAN', 'Plan kursu'],
  ['WHITEBOARD_ITEM', 'Element tablicy'],
  ['STUDENT_DIGEST', 'Krótkie podsumowanie dla kursanta'],
  ['STUDENT_OUTLINE', 'Konspekt dla kursanta'],
  ['DAILY_BRIEF', 'Odprawa dnia'],
]);

function detailOf({ action, quantity }: CreditCharge): string {
  if (action === 'LESSON_AI') return `${quantity} min`;
  if (action === 'STUDENT_NOTES') return 'dla kursanta';
  return quantity > 1 ? `× ${quantity}` : '';
}

function amountOf({ status, credits, creditsCharged }: CreditCharge): string {
  if (status === 'INSUFFICIENT') return 'nie pobrano — brak kredytów';
  return status === 'PARTIAL' ? `${kr(creditsCharged)} z ${kr(credits)}` : kr(creditsCharged);
}

/** One charge in words. */
export const chargeLine = (charge: CreditCharge) => ({
  title: ACTIONS.get(charge.action) ?? 'Inna akcja AI',
  detail: detailOf(charge),
  amount: amountOf(charge) + (charge.refunded > 0 ? ` · zwrot ${kr(charge.refunded)}` : ''),
});
