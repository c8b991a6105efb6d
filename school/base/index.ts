// All that an endpoint needs, under one name.
export { at, iso, minutesAgo, now } from './clock.ts';
export { emit } from './events.ts';
export { receiveFile, sendFile, storageOf, type FileRules } from './files.ts';
export { idOf, newId } from './ids.ts';
export { found, Problem } from './problem.ts';
export { bodyOf, page, queryOf, routes } from './request.ts';
export { later, onReset, perSchool } from './state.ts';
