import { idOf } from '../base/ids.ts';

export type Tenant = { id: string; subdomain: string; name: string };

export const sowa: Tenant = { id: idOf('sowa'), subdomain: 'sowa', name: 'Akademia Sowa' };
export const pogaduchy: Tenant = { id: idOf('pogaduchy'), subdomain: 'pogaduchy', name: 'Szkoła Pogaduchy' };

export const schools = [sowa, pogaduchy];
