// What nobody wrote a stand-in for does nothing.

/** What the app has asked in vain, the latest last. */
const unanswered = new Set<string>();
export const askedInVain = () => [...unanswered];

/** Nothing, as the answer to what is called so. */
export function noAnswer(name: string): null {
  unanswered.delete(name);
  unanswered.add(name);
  return null;
}

/** An object that has every name: those given as they are, the others as functions that do nothing. */
export function inert(known: object = {}, otherwise: (member: string) => unknown = () => () => undefined): any {
  const made = new Map<PropertyKey, unknown>();
  return new Proxy(known, {
    get: (target, member, receiver) => {
      if (member in target || typeof member !== 'string' || member === 'then' || member === 'toJSON')
        return Reflect.get(target, member, receiver);
      if (!made.has(member)) made.set(member, otherwise(member));
      return made.get(member);
    },
  });
}
