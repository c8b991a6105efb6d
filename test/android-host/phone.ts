// A phone with the app on it, as the one who holds it uses it. Things are called by their label or text, in which "…"
// stands for any text.

import { findBundle, startApp, type Start } from './app.ts';
import { inSources } from './sources.ts';
import type { Actions } from './stand-ins/index.ts';

const PATIENCE_MS = 20_000;
/** The call SDK listens to a track twice; only the phone's package speaks of it. */
const HARMLESS = /^'An event listener wasn.*added already/;
const soon = () => new Promise((next) => setTimeout(next, 20));

export type Settings = {
  /** The folder that the app was built into. */
  build: string;
  now: Date;
  memory?: Start['memory'];
  link?: string;
};

export async function startPhone({ build, now, memory: first = {}, link: opened }: Settings) {
  const bundle = findBundle(build);
  let aheadMs = now.getTime() - Date.now();
  const problems = new Set<string>();
  const excused = [HARMLESS];
  const pages: string[] = [];
  const start = async (memory: Start['memory'], link: string | null = null) => {
    const app = await startApp({
      bundle,
      memory,
      link,
      aheadMs,
      onProblem: (text) => {
        if (!excused.some((known) => known.test(text))) problems.add(text);
      },
      onPage: (url) => pages.push(url),
    });
    await app.act('start');
    return app;
  };
  let app = await start(first, opened);

  async function waitFor(what: string, isSo: () => boolean | Promise<boolean>) {
    for (const end = Date.now() + PATIENCE_MS; Date.now() < end; await soon()) if (await isSo()) return;
    const hint = `Asked last of what has no stand-in: ${(await app.act('askedInVain')).slice(-8).join(', ')}`;
    throw new Error([what, await app.act('screen'), hint].join('\n\n'));
  }
  const sees = (name: string) => waitFor(`“${name}” is not on the screen:`, () => app.act('has', name));
  const canTouch = (name: string) => waitFor(`“${name}” can't be touched:`, () => app.act('isReady', name));

  /** A person waits for what they want to touch. */
  const touch =
    <Name extends 'press' | 'pressByKey' | 'drag' | 'type' | 'scroll'>(action: Name) =>
    async (...args: Parameters<Actions[Name]>) => {
      await canTouch(args[0]);
      await app.act(action, ...args);
    };
  const act =
    <Name extends keyof Actions>(action: Name) =>
    (...args: Parameters<Actions[Name]>) =>
      app.act(action, ...args);
  /** Nobody gets there before the app has drawn what was touched last. */
  const fromOutside =
    <Name extends 'openLink' | 'tapNotification'>(action: Name) =>
    async (...args: Parameters<Actions[Name]>) => {
      await app.act('settle');
      await app.act(action, ...args);
    };
  const picking =
    <Name extends 'choose' | 'photographTooLate'>(action: Name) =>
    async (...args: Parameters<Actions[Name]>) => {
      await waitFor('Nothing is open to choose files in:', () => app.act('isChoosing'));
      await app.act(action, ...args);
    };

  return {
    sees,
    seesNoMore: (name: string) =>
      waitFor(`“${name}” is still on the screen:`, async () => !(await app.act('has', name))),
    /** Waits until what has just come is drawn. */
    settle: act('settle'),
    /** How many things are called so, also beneath what shows. */
    countAll: act('countAll'),
    /** The screen as text, to look at while writing a run. */
    screen: act('screen'),

    press: touch('press'),
    /** With the Enter key, or a screen reader's double tap. */
    pressByKey: touch('pressByKey'),
    /** A finger that moves by so much from there. */
    drag: touch('drag'),
    type: touch('type'),
    scroll: touch('scroll'),
    /** Picks a moment in the system's calendar or clock that is open. */
    pick: act('pick'),
    /** Picks files in the system's gallery, camera or files that are open; none means going back. */
    choose: picking('choose'),
    photographTooLate: picking('photographTooLate'),
    goBack: act('goBack'),
    resize: act('resize'),
    /** Brings the soft keyboard up, so many dp high, or with 0 takes it away. */
    keyboard: act('keyboard'),
    /** How clock and battery are drawn: "light-content" is for a dark ground. */
    statusBar: act('statusBar'),

    /** Sets what the person lets the app do. */
    permit: act('permit'),
    /** Lets another app take the microphone while this one records. */
    silence: act('silence'),
    /** Connects headphones. */
    plugIn: act('plugIn'),
    /** What the app has asked of the phone's devices, in order. */
    diary: act('diary'),
    /** What the app has had a screen reader say, in order. */
    heard: act('heard'),
    /** What the app itself shows above others. */
    notifications: act('notifications'),

    /** A notification from outside comes while nobody looks. */
    notify: act('notify'),
    /** What lies on the phone: the names of what is stored, of files and of notifications in the tray. */
    holds: async () =>
      Object.keys(await app.act('memory'))
        .filter((name) => /^(plain|secret|file|tray) /.test(name))
        .toSorted(),

    openLink: fromOutside('openLink'),
    tapNotification: fromOutside('tapNotification'),
    /** The next start, and each one after it, begins with that tap. */
    tapWhileClosed: act('tapWhileClosed'),
    /** The address that the app opens in the browser. */
    opensPage: async () => {
      await waitFor('No page was opened:', () => pages.length > 0);
      return pages.shift()!;
    },
    /** Brings the app into sight, or another one over it. */
    show: act('show'),
    /** False once Back has left the app, too. */
    isInSight: act('isInSight'),
    connect: async (on: boolean) => {
      app.connect(on);
      await app.act('connect', on);
    },
    /** Closes the app and opens it again so much later, by a link if one is given. */
    restart: async (link?: string, laterMs = 0) => {
      aheadMs += laterMs;
      // Phones end what is out of sight.
      await app.act('show', false);
      const memory = await app.act('memory');
      app.stop();
      app = await start(memory, link);
    },

    /** Puts a widget on the home screen. */
    addWidget: act('addWidget'),
    /** Android asks for its widgets every half hour. */
    redrawWidget: act('redrawWidget'),
    /** Waits until a widget's texts, one a line, are these. */
    seesOnWidget: (name: string, texts: string) =>
      waitFor(`The widget “${name}” doesn't say “${texts}”:`, async () =>
        (await app.act('widget', name)).includes(texts),
      ),
    close: () => app.stop(),
    /** From now on, warnings like this belong to the trouble that the run itself makes. */
    excuse: (known: RegExp) => void excused.push(known),
    /** Warnings, errors and crashes of the app. */
    problems: () => [...problems].map((text) => inSources(text, bundle)),
  };
}
export type Phone = Awaited<ReturnType<typeof startPhone>>;
