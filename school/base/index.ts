// All that an endpoint needs, under one name.
export { at, iso, minutesAgo, now } from './clock.ts';
export { receiveFile, sendFile, storageOf, type FileRules } from './files.ts';
export { idOf, newId } from './ids.ts';
export { later } from './later.ts';
export { emit } from './live.ts';
export { page } from './paging.ts';
export { found, Problem } from './problem.ts';
export { bodyOf, queryOf, routes } from './request.ts';
export { onReset, perSchool } from './state.ts';
