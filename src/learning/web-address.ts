// Staff have no learn screens: they are offered the page on the web that their link came from.

let address: string | null = null;

export function rememberLearnWebUrl(href: string, url: string): void {
  if (/^\/learn(?:$|[?/])/.test(href)) address = url.trim();
}
export const getLearnWebUrl = () => address;
export const forgetLearnWebUrl = () => {
  address = null;
};
