// A lesson's past in words, as the reader would tell it.

import { fmtClock, fmtDayMonth } from '#/ui/dates';
import type { ViewerSide } from '../proposals/types';
import type { LessonHistoryEvent } from './types';

/**
 * Day names in the case that "z" needs, and below in the one that "na" needs. Both are indexed by
 * `getDay()`, so Sunday must stay first.
 */
const FROM_DAY = ['niedzieli', 'poniedziałku', 'wtorku', 'środy', 'czwartku', 'piątku', 'soboty'];
const TO_DAY = ['niedzielę', 'poniedziałek', 'wtorek', 'środę', 'czwartek', 'piątek', 'sobotę'];

const BY_SYSTEM = 'automatycznie';

/**
 * Names who acted, as a phrase to put into a sentence, or gives an empty string for a missing or
 * unknown role. To a student, whatever a student did reads as their own, even without ids.
 */
function actorLabel({ byUserId, byRole }: LessonHistoryEvent, viewer: ViewerSide, uid?: string): string {
  // Comes before the roles, so that a teacher reads their own change as "przez Ciebie". The check
  // on `uid` keeps a missing id from matching an event that has no `byUserId`.
  if (uid && byUserId === uid) return 'przez Ciebie';
  switch (byRole) {
    case 'STUDENT':
      return viewer === 'student' ? 'przez Ciebie' : 'przez ucznia';
    case 'TEACHER':
      return 'przez nauczyciela';
    case 'TENANT_ADMIN':
    case 'TENANT_OWNER':
      return 'przez szkołę';
    case 'SYSTEM':
      return BY_SYSTEM;
    case null:
    case undefined:
    default:
      return '';
  }
}

const dayAndTime = (at: string) => `${fmtDayMonth(at)}, ${fmtClock(at)}`;

/** z poniedziałku 03.03, 9:00 na środę 05.03, 17:30 */
function moveSpan({ fromStartsAt: from, toStartsAt: to }: LessonHistoryEvent): string {
  // Without a target there is no span at all, even if the old start is known.
  if (!to) return '';
  const target = `na ${TO_DAY[new Date(to).getDay()]} ${dayAndTime(to)}`;
  return from ? `z ${FROM_DAY[new Date(from).getDay()]} ${dayAndTime(from)} ${target}` : target;
}

/**
 * Drops empty parts before joining, so a missing actor or span leaves no double space.
 */
const sentence = (...parts: string[]) => parts.filter(Boolean).join(' ');

export function historyText(event: LessonHistoryEvent, viewer: ViewerSide, uid?: string): string {
  const { type, reason, byRole, toStatus, fromStatus } = event;
  const actor = actorLabel(event, viewer, uid);
  // The actor only if it is a person, for sentences in which "automatycznie" would not be said.
  const person = actor === BY_SYSTEM ? '' : actor;
  switch (type) {
    case 'CREATED':
      if (reason === 'REPLACEMENT') return sentence('Umówiona', actor, 'w zamian za odwołaną lekcję');
      if (reason === 'BOOKING') return 'Umówiona z prośby o termin';
      if (reason === 'SERIES') return 'Zaplanowana w cyklu';
      // A migrated lesson names no actor, even if the event has one.
      return reason === 'MIGRATION' ? 'Zaplanowana' : sentence('Zaplanowana', actor);
    case 'MOVED':
      // A move that came with a series change names the change in place of the actor.
      return reason === 'SERIES_CHANGED'
        ? sentence('Przeniesiona przy zmianie cyklu', moveSpan(event))
        : sentence('Przeniesiona', actor, moveSpan(event));
    case 'PROPOSAL_ACCEPTED':
      return sentence('Przeniesiona po przyjęciu propozycji', person, moveSpan(event));
    case 'CANCELLED':
      if (reason === 'REPLACED') return sentence('Odwołana', actor, '— w zamian umówiona nowa lekcja');
      if (reason === 'SERIES_STOPPED') return 'Odwołana — zakończenie cyklu';
      if (reason === 'SERIES_CHANGED') return 'Odwołana — zmiana cyklu';
      if (reason === 'SERIES_ENDED') return 'Odwołana — koniec cyklu';
      if (reason === 'INSTRUCTOR_UNAVAILABLE') return 'Odwołana — nieobecność nauczyciela';
      // Reached by cancellations with no reason or one not listed above, which name just the
      // actor.
      return sentence('Odwołana', actor);
    case 'MARKED':
      // Only `NO_SHOW` reads as an absence; any other target status reads as completed. A person
      // who marked the lesson is not named, only the system.
      return sentence(
        toStatus === 'NO_SHOW' ? 'Oznaczona jako nieobecność' : 'Oznaczona jako zaliczona',
        byRole === 'SYSTEM' ? BY_SYSTEM : '',
      );
    case 'REINSTATED':
      return 'Przywrócona';
    case 'MARK_REVERTED':
      // Undoing a cancellation brings the lesson back and may read "automatycznie"; undoing
      // another mark names a person or nobody.
      return fromStatus === 'CANCELLED' ? sentence('Przywrócona', actor) : sentence('Cofnięto oznaczenie', person);
    default:
      return 'Zmiana lekcji';
  }
}

/** 03.03, 9:05 */
export const historyWhen = ({ at }: Pick<LessonHistoryEvent, 'at'>) =>
  Number.isNaN(Date.parse(at)) ? '' : dayAndTime(at);
