import { appClient, call, idem } from '#/api/client';

export type CalendarFeed = {
  /** A link exists and works. */
  active: boolean;
  url?: string;
  /** When a calendar last read it. */
  lastAccessedAt?: string;
};

const PATH = '/calendar-feed/token';
const once = () => ({ params: { header: idem() } });

export const fetchCalendarFeed = () => call<CalendarFeed>(appClient().GET(PATH));
export const createCalendarFeed = () => call<CalendarFeed>(appClient().POST(PATH, once()));
/** Gives a new link; the old one stops working. */
export const rotateCalendarFeed = () => call<CalendarFeed>(appClient().POST(`${PATH}/rotate`, once()));
export const revokeCalendarFeed = () => call<void>(appClient().DELETE(PATH, once()));
