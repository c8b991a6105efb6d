import { useRouter, type Href } from 'expo-router';
import { leaveWindows } from '#/platform/window/ModalWindow';
import { mayLeave } from '#/platform/window/unsaved';
import { pushOptions } from './rules';

const TAB_PAGE = /^\/(?:learn|lessons|messages|work|notifications|profile)?(?:$|[?#])/;

/**
 * Opens what a notification or a link leads to. A detail comes on top of whatever is there; a tab's own page is gone
 * down to, and what would be lost on the way asks first. Gives whether it has opened.
 */
export function useOpenScreen() {
  const router = useRouter();
  return async (href: string): Promise<boolean> => {
    leaveWindows();
    if (!TAB_PAGE.test(href)) router.navigate(href as Href, pushOptions(href));
    else if (await mayLeave()) router.dismissTo(href as Href);
    else return false;
    return true;
  };
}
