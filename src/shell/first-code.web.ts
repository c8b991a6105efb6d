// Every page needs these. Here they come in one file with the app's entry, and not in eighty small ones after it. The
// layouts of the tabs are among them: no message can stand in for one that did not arrive, as it can for a screen.
import '#/routes/_layout';
import '#/routes/(tabs)/_layout';
import '#/routes/(tabs)/lessons/_layout';
import '#/routes/(tabs)/messages/_layout';
import '#/routes/(tabs)/work/_layout';
// Browsers block a window that opens only after some work: the way to the sign-in page is ready before anybody presses.
import '#/session/provider/sign-in';
