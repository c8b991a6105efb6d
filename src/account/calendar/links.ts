import { env } from '#/session/env';

/** The page of a web calendar that subscribes to the feed. */
export const googleCalendarUrl = (feed: string) =>
  `${env.webCalendar}/calendar/render?cid=${encodeURIComponent(feed.replace(/^https?:/, 'webcal:'))}`;
