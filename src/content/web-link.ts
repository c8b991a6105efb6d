import { openLink, openWebPage } from '#/platform/links';

export const isWebUrl = (value: unknown): value is string =>
  typeof value === 'string' && /^https?:\/\/\S+$/i.test(value.trim());

/** Opens a web page, inside the app if possible, and returns whether it did. No other addresses are opened. */
export async function openWebLink(value: unknown): Promise<boolean> {
  if (!isWebUrl(value)) return false;
  const url = value.trim();
  return (await openWebPage(url)) || openLink(url);
}
