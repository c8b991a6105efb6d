import type { GlyphName } from '#/ui';

/** In the order of the panel. */
export const EMOJI_GROUPS: { g: number; name: string; icon: GlyphName }[] = [
  { g: 0, name: 'Uśmiechy i emocje', icon: 'smile' },
  { g: 1, name: 'Ludzie i gesty', icon: 'user' },
  { g: 3, name: 'Zwierzęta i przyroda', icon: 'leaf' },
  { g: 4, name: 'Jedzenie i picie', icon: 'coffee' },
  { g: 5, name: 'Podróże i miejsca', icon: 'plane' },
  { g: 6, name: 'Aktywności', icon: 'ball' },
  { g: 7, name: 'Przedmioty', icon: 'bulb' },
  { g: 8, name: 'Symbole', icon: 'hash' },
  { g: 9, name: 'Flagi', icon: 'flag' },
];

export const PEOPLE = 1;
export const FLAGS = 9;
