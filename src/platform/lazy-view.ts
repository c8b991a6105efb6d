import { lazy, type ComponentType } from 'react';

/** A promise of code. The bundler adds the code itself when it is at hand already. */
type Loading<Code> = Promise<Code> & { _result?: Code | Promise<Code> };

/**
 * A view whose code a browser fetches when the view first shows, or earlier by `load`. On Android all code is in the
 * package, so nothing waits there; it is only read later.
 */
export function lazyView<Name extends string, Props>(
  load: () => Promise<Record<Name, ComponentType<Props>>>,
  name: Name,
) {
  const view = lazy(() => {
    const loading: Loading<Record<Name, ComponentType<Props>>> = load();
    const { _result: code = loading } = loading;
    return 'then' in code ? code.then((late) => ({ default: late[name] })) : atOnce({ default: code[name] });
  });
  return Object.assign(view, { load });
}

// oxlint-disable-next-line unicorn/no-thenable -- a real promise answers later, and React would first draw a fallback
const atOnce = <T>(value: T) => ({ then: (done: (value: T) => void) => done(value) }) as Promise<T>;
