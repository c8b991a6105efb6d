import { createStore } from '#/api/store';

/** By tone, from 0, which is the emoji's own yellow. */
export const SKIN_TONE_NAMES = ['domyślny', 'jasny', 'średnio jasny', 'średni', 'średnio ciemny', 'ciemny'];
export const SKIN_TONE_COLORS = ['#ffd08a', '#f3c58a', '#d9a066', '#b47a45', '#8a5a2b', '#5c3a1e'];

/** The tone in which all emoji that take one are offered, until the app ends. */
export const skinTonePref = createStore(0);
