// Starts the app as Android would: its own bundle, with stand-ins for what is native.

import { createHash } from 'node:crypto';
import { globSync, readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { join } from 'node:path';
import { build } from 'vite';
import { createCalls } from './calls.ts';
import { startEngine } from './engine.ts';
import { nativeNames } from './native-names.ts';
import { createNetwork } from './network.ts';
import type { Actions } from './stand-ins/index.ts';
import type { PhoneSettings } from './stand-ins/settings.ts';

const root = join(import.meta.dirname, '../..');

export function findBundle(folder: string): string {
  const [file] = globSync(join(root, folder, '_expo/static/js/android/*.js'));
  if (!file) throw new Error(`There is no Android bundle in ${folder}: \`npm run phone\` builds it`);
  return file;
}

async function standIns(): Promise<string> {
  const lib = { entry: join(import.meta.dirname, 'stand-ins/index.ts'), formats: ['iife' as const], name: 'phone' };
  const [bundle] = (await build({
    configFile: false,
    logLevel: 'error',
    build: { write: false, minify: false, lib },
  })) as any;
  return bundle.output[0].code;
}

/** What the build puts into the package for expo-constants. */
function appConfig(): object {
  const { getConfig } = createRequire(join(root, 'package.json'))('expo/config');
  return getConfig(root, { isPublicConfig: true, skipSDKVersionRequirement: true }).exp;
}

/** The same at every start. */
let parts: Promise<{ config: string; natives: PhoneSettings['natives']; standIns: string }> | undefined;
const readParts = async () => ({
  config: JSON.stringify(appConfig()),
  natives: nativeNames(),
  standIns: await standIns(),
});

const bundles = new Map<string, string>();
function readBundle(path: string): string {
  const code = bundles.get(path) ?? readFileSync(path, 'utf8');
  bundles.set(path, code);
  return code;
}

export type Start = {
  /** The file of the app's JavaScript. */
  bundle: string;
  /** What an earlier start left on the phone. */
  memory: Record<string, string>;
  /** The address that the app is opened with. */
  link: string | null;
  /** How far the phone's clock is ahead of the real one. */
  aheadMs: number;
  /** Is told of warnings, errors and crashes. */
  onProblem: (text: string) => void;
  /** Is given the address that the app opens in the browser. */
  onPage: (url: string) => void;
};

export async function startApp({ bundle, memory, link, aheadMs, onProblem, onPage }: Start) {
  const { config, natives, standIns: code } = await (parts ??= readParts());
  let crash: string | undefined;
  let isOn = true;
  const timers = new Map<number, NodeJS.Timeout>();
  const give = (topic: string, body: object) => isOn && send(JSON.stringify({ topic, ...body }));
  const answer = (id: number, work: Promise<unknown>) =>
    work.then(
      (value) => give('reply', { id, value: value ?? null }),
      (error: Error) => give('reply', { id, error: error.message }),
    );
  const network = createNetwork(give);
  const calls = createCalls((event, body) => give('event', { event, body }));
  const acting = new Map<number, PromiseWithResolvers<any>>();

  const topics: Record<string, (message: any) => unknown> = {
    done: ({ id, value, error }) => {
      if (error === undefined) acting.get(id)!.resolve(value);
      else acting.get(id)!.reject(new Error(error));
      acting.delete(id);
    },
    timer: ({ id, ms, again }) =>
      timers.set(
        id,
        (again ? setInterval : setTimeout)(() => give('timer', { id }), ms),
      ),
    'stop-timer': ({ id }) => clearTimeout(timers.get(id)),
    log: ({ level, text }) => level > 1 && onProblem(text),
    exception: ({ message, extraData, isFatal }) => {
      onProblem(extraData?.rawStack ?? message);
      if (isFatal) crash ??= message.split('\n')[0];
    },
    digest: ({ id, algorithm, text, encoding }) =>
      answer(id, (async () => createHash(algorithm.replace('-', '')).update(text).digest(encoding))()),
    browser: ({ url }) => onPage(url),
    ...network.topics(answer),
    ...calls.topics(answer),
  };

  const settings: PhoneSettings = { config, natives, memory, link, aheadMs };
  const send = startEngine(
    [
      { name: 'settings.js', code: `globalThis.phoneSettings = ${JSON.stringify(settings)}` },
      { name: 'stand-ins.js', code },
      { name: 'app.js', code: readBundle(bundle) },
    ],
    (line) => {
      const message = JSON.parse(line);
      return topics[message.topic]!(message);
    },
  );

  let lastAction = 0;
  return {
    /** Does one of the things that a person or the system can do to the app. */
    act: async <Name extends keyof Actions>(
      name: Name,
      ...args: Parameters<Actions[Name]>
    ): Promise<Awaited<ReturnType<Actions[Name]>>> => {
      if (crash) throw new Error(`The app has crashed: ${crash}`);
      const action = Promise.withResolvers<any>();
      acting.set(++lastAction, action);
      give('do', { id: lastAction, name, args });
      return action.promise;
    },
    connect: network.connect,
    stop: () => {
      isOn = false;
      timers.forEach((timer) => clearTimeout(timer));
      network.connect(false);
      calls.close();
    },
  };
}
