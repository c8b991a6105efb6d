// Links that wait: for a signed-in person, or for the answer whether to change the school.
import { createStore } from '#/api/store';
import type { IncomingLink } from './rules';

export const {
  get: getPendingLink,
  set: setPendingLink,
  subscribe: subscribePendingLink,
} = createStore<IncomingLink | null>(null);

let learnWebUrl: string | null = null;

/** Staff have no learn screens: they are offered the page on the web that the link came from. */
export function rememberLearnWebUrl({ href }: IncomingLink, url: string): void {
  if (/^\/learn(?:$|[?/])/.test(href)) learnWebUrl = url.trim();
}
export const getLearnWebUrl = () => learnWebUrl;
export const forgetLearnWebUrl = () => {
  learnWebUrl = null;
};
