// What runs the app's scripts: Node's own engine, with only the words that the phone's has.

import vm from 'node:vm';

export type Script = { name: string; code: string };

// What Node has beyond Hermes, and an app could come to use.
const TYPED = 'Object.getPrototypeOf(Int8Array).prototype';
const HERMES_LACKS = `Array.fromAsync Array.prototype.toSorted ArrayBuffer.prototype.resize
  ArrayBuffer.prototype.transfer Atomics DisposableStack Float16Array Intl.DateTimeFormat.prototype.formatRange
  Intl.DateTimeFormat.prototype.formatRangeToParts Intl.DisplayNames Intl.DurationFormat Intl.ListFormat Intl.Locale
  Intl.NumberFormat.prototype.formatRange Intl.PluralRules Intl.RelativeTimeFormat Intl.Segmenter
  Intl.supportedValuesOf JSON.rawJSON Math.f16round RegExp.escape SharedArrayBuffer Symbol.dispose WebAssembly console
  ${TYPED}.toSorted ${TYPED}.toReversed ${TYPED}.with`.split(/\s+/);

// Patterns and dates that Node reads, and Hermes doesn't. A pattern that stands in the code is checked by its compiler.
const READS_LESS = `{
  const { construct } = Reflect;
  const RealDate = Date;
  const RealRegExp = RegExp;
  const wrap = (Real, check) =>
    new Proxy(Real, {
      construct: (_, given, made) => construct(Real, check(given), made),
      apply: (_, self, given) => (Real === RealDate ? Real() : construct(Real, check(given), Real)),
    });
  const isForeign = (pattern, flags) =>
    /v/.test(flags) || /\\(\\?[ims]*-?[ims]+:/.test(pattern) || /\\(\\?<(\\w+)>.*\\(\\?<\\1>/s.test(pattern);
  globalThis.RegExp = RealRegExp.prototype.constructor = wrap(RealRegExp, (given) => {
    const [pattern, flags] = given;
    if (typeof pattern === 'string' && isForeign(pattern, flags ?? ''))
      throw new SyntaxError('Invalid RegExp: ' + pattern);
    return given;
  });
  const { parse } = RealDate;
  const isUnread = (text) => /^\\d+\\/|^[A-Z][a-z]+ \\d+,|^[\\d-]+t|\\dz$/.test(text);
  RealDate.parse = (text) => (isUnread(text) ? NaN : parse(text));
  globalThis.Date = RealDate.prototype.constructor = wrap(RealDate, (given) =>
    given.length === 1 && typeof given[0] === 'string' && isUnread(given[0]) ? [NaN] : given,
  );
}`;

/** A world with globals of its own, such as each thread of the phone has. */
function createWorld(given: object) {
  const HermesInternal = { hasPromise: () => true, enqueueJob: queueMicrotask };
  const context = vm.createContext({ ...given, TextDecoder, TextEncoder, atob, btoa, HermesInternal });
  const run = ({ name, code }: Script) => vm.runInContext(code, context, { filename: name });
  const lacks = HERMES_LACKS.map((word) => `delete ${word};`).join('');
  // Bytes of another world are no `Uint8Array` in this one.
  const bytes = `const { encode } = TextEncoder.prototype;
    TextEncoder.prototype.encode = function (text) { return new Uint8Array(encode.call(this, text)); };`;
  run({ name: 'words.js', code: `{ ${lacks} ${bytes} } ${READS_LESS} globalThis` });
  return { run, world: run({ name: 'world.js', code: 'globalThis' }) };
}

/** Runs them one after the other. Lines of text are all that goes in and out. */
export function startEngine(scripts: Script[], receive: (line: string) => unknown): (line: string) => void {
  const { run, world } = createWorld({
    toOutside: receive,
    createWorld: (globals: object) => createWorld(globals).world,
  });
  scripts.forEach(run);
  return (line) => world.fromOutside(line);
}
