import { readAhead } from '#/platform/tab-code';
import { currentUserOf } from '#/session/auth';
import { loadCachedMe } from '#/session/user';
import { viewsOf } from './role-views';

// Every page needs these, and most starts the first of the tabs. Here they come in one file with the app's entry, and
// not in eighty small ones after it. The layouts of the tabs are among them: no message can stand in for one that did
// not arrive, as it can for a screen.
import '#/routes/_layout';
import '#/routes/(tabs)/_layout';
import '#/routes/(tabs)/index';
import '#/routes/(tabs)/lessons/_layout';
import '#/routes/(tabs)/messages/_layout';
import '#/routes/(tabs)/work/_layout';
// Browsers block a window that opens only after some work: the way to the sign-in page is ready before anybody presses.
import '#/session/provider/sign-in';

/** Has the home's code come while the session is still being read. */
async function readHomeAhead() {
  const me = await loadCachedMe();
  const home = me && viewsOf(currentUserOf(me))[0];
  if (home) readAhead(home);
}
void readHomeAhead();
