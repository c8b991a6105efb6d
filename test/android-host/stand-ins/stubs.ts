// What nobody wrote a stand-in for: it does nothing, and what was asked for is kept to be looked at.
export const unanswered = new Set<string>();

/** An object that has every name: those given as they are, the others as functions that answer nothing. */
export function inert(
  name: string,
  known: object = {},
  otherwise: (member: string) => unknown = () => () => undefined,
): any {
  const made = new Map<PropertyKey, unknown>();
  return new Proxy(known, {
    get: (target, member, receiver) => {
      if (member in target || typeof member !== 'string' || member === 'then' || member === 'toJSON')
        return Reflect.get(target, member, receiver);
      if (!made.has(member)) {
        made.set(member, otherwise(member));
        unanswered.add(`${name}.${member}${made.get(member) === undefined ? ', which Android lacks' : ''}`);
      }
      return made.get(member);
    },
  });
}
