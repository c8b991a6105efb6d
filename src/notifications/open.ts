import { useRouter, type Href } from 'expo-router';
import { pushOptions } from './rules';

const TAB_PAGE = /^\/(?:learn|lessons|messages|work|notifications|profile)?(?:$|[?#])/;

/**
 * Opens what a notification or a link leads to. A detail comes on top of whatever is there; a tab's own page is gone
 * down to, and what would be lost on the way asks first.
 */
export function useOpenScreen() {
  const router = useRouter();
  return (href: string) =>
    TAB_PAGE.test(href) ? router.dismissTo(href as Href) : router.navigate(href as Href, pushOptions(href));
}
