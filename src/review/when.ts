import { fmtDayMonth, fmtTime, type Instant } from '#/ui/dates';

/** 05.03, 08:07 */
export const whenLabel = (at: Instant) => `${fmtDayMonth(at)}, ${fmtTime(at)}`;
