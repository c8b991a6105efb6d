// Keeps the widgets up to date while the app runs.

import { currentStay } from '#/api/stay';
import { isAnyPlaced, redrawWidgets } from '#/platform/system/home-widgets';
import { loadWidgetSnapshot } from './data/load';
import { removeStoredData } from './data/stored';
import type { WidgetSnapshot } from './data/types';
import { renderSnapshot, WIDGET_NAMES } from './drawing/snapshot';
import { nextBoundaryAt } from './plans/time';

/** A lesson has surely begun by then, whatever the school's clock says. */
const BOUNDARY_MARGIN_MS = 15_000;
const LONGEST_TIMER_MS = 6 * 3_600_000;

let running: { stay: AbortSignal; done: Promise<void> } | null = null;
let owed = false;
let timer: ReturnType<typeof setTimeout> | undefined;

function wakeAtBoundary(snapshot: WidgetSnapshot) {
  clearTimeout(timer);
  const boundary = snapshot.kind === 'data' ? nextBoundaryAt(snapshot.data.lessons, Date.now()) : null;
  if (boundary === null) return;
  const delay = boundary - Date.now() + BOUNDARY_MARGIN_MS;
  if (delay <= LONGEST_TIMER_MS) timer = setTimeout(() => void refreshWidgets(), delay);
}

async function redrawAll(force: boolean) {
  const snapshot = await loadWidgetSnapshot({ force });
  for (const name of WIDGET_NAMES) await redrawWidgets(name, () => renderSnapshot(name, snapshot)).catch(() => {});
  wakeAtBoundary(snapshot);
}

async function run(force: boolean) {
  try {
    if (await isAnyPlaced(WIDGET_NAMES)) await redrawAll(force);
    // One that is added later asks for itself. What an earlier one has left may be the plan of somebody who is gone.
    else await removeStoredData();
  } catch {
    // Android itself has them drawn anew every half hour.
  }
  running = null;
}

/**
 * Draws all widgets anew. Never fails, and callers need not wait. `force` asks the school even if it was just asked.
 */
export async function refreshWidgets({ force = false }: { force?: boolean } = {}): Promise<void> {
  const current = running;
  if (!current) {
    const done = run(force);
    running = { stay: currentStay(), done };
    return done;
  }
  // A run that began before the change, or for another person, must not have the last word.
  owed ||= force || current.stay !== currentStay();
  await current.done;
  if (running || !owed) return;
  owed = false;
  return refreshWidgets({ force: true });
}
