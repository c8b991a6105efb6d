import { useRouter, type Href } from 'expo-router';
import { leaveWindows } from '#/platform/window/ModalWindow';
import { mayLeave, type FormPlace } from '#/platform/window/unsaved';
import { pushOptions } from './rules';

const TAB_PAGE = /^\/(learn|lessons|messages|work|notifications|profile)?(?:$|\?|#)/;

/**
 * Whether a form goes when the app goes down to a tab's own page: one that covers what is to be seen, one on a screen
 * above the tabs or in that tab, and one on the page itself that the address has show something else. The form at the
 * end of a lesson stands outside all screens.
 */
export const isLeftFor =
  (href: string) =>
  ({ path, isOnTop }: FormPlace): boolean => {
    const [group, tab, page = 'index'] = path;
    if (isOnTop) return true;
    if (group !== '(tabs)') return group !== undefined;
    return tab === (TAB_PAGE.exec(href)?.[1] ?? 'index') && (page !== 'index' || href.includes('?'));
  };

/**
 * Opens what a notification or a link leads to. A detail comes on top of whatever is there; a tab's own page is gone
 * down to, and what would be lost on the way asks first. Gives whether it has opened.
 */
export function useOpenScreen() {
  const router = useRouter();
  return async (href: string): Promise<boolean> => {
    // The router takes what follows two slashes for another site.
    if (!/^\/(?!\/)/.test(href)) return false;
    leaveWindows();
    if (!TAB_PAGE.test(href)) router.navigate(href as Href, pushOptions(href));
    else if (await mayLeave(isLeftFor(href))) router.dismissTo(href as Href);
    else return false;
    return true;
  };
}
