// Chooses what a widget shows.

import type { JSX } from 'react';
import { loadWidgetSnapshot } from '../data/load';
import type { WidgetSnapshot } from '../data/types';
import { CountersWidget } from './CountersWidget';
import { DayPlanWidget } from './DayPlanWidget';
import { EmptyWidget } from './EmptyWidget';
import { NextLessonWidget } from './NextLessonWidget';

export const WIDGET_NAMES = ['NextLesson', 'DayPlan', 'Counters'] as const;

/** Calls the widget as a function, so that a failure in it comes out here and not when Android draws. */
export function renderSnapshot(name: string, snapshot: WidgetSnapshot, now = Date.now()): JSX.Element {
  switch (snapshot.kind) {
    case 'signedOut':
      return EmptyWidget({ reason: 'Zaloguj się w aplikacji, aby zobaczyć lekcje.' });
    case 'expired':
      return EmptyWidget({ reason: 'Sesja wygasła. Zaloguj się ponownie w aplikacji.' });
    case 'error':
      return EmptyWidget({ reason: snapshot.message });
    case 'data': {
      const { data } = snapshot;
      if (name === 'DayPlan') return DayPlanWidget({ data, now });
      return name === 'Counters' ? CountersWidget({ data, now }) : NextLessonWidget({ data, now });
    }
  }
}

const messageIn = (failure: unknown) => (failure instanceof Error ? failure.message : '');

/** Never fails. */
export async function renderWidgetFor(name: string, options?: { force?: boolean }): Promise<JSX.Element> {
  try {
    return renderSnapshot(name, await loadWidgetSnapshot(options));
  } catch (failure) {
    return EmptyWidget({ reason: `Nie udało się pobrać danych: ${messageIn(failure) || 'błąd'}` });
  }
}
