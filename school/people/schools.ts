import { idOf } from '../base/ids.ts';

export type School = { id: string; subdomain: string; name: string };

export const sowa: School = { id: idOf('sowa'), subdomain: 'sowa', name: 'Akademia Sowa' };
export const pogaduchy: School = { id: idOf('pogaduchy'), subdomain: 'pogaduchy', name: 'Szkoła Pogaduchy' };

export const schools = [sowa, pogaduchy];
