import { openLink, openWebPage } from '#/platform/links';

export const isWebUrl = (value: unknown): value is string =>
  typeof value === 'string' && /^https?:\/\/\S+$/i.test(value.trim());

/** Shows a web page from a lesson, in the app if it can. Gives whether it did; addresses of another kind stay closed. */
export async function openWebLink(value: unknown): Promise<boolean> {
  if (!isWebUrl(value)) return false;
  const url = value.trim();
  return (await openWebPage(url)) || openLink(url);
}
