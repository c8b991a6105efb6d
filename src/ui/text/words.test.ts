import { expect, test } from 'vitest';
import { keepWords } from './words';

const plain = (text: string) => text.replaceAll('_', ' ').replaceAll('=', '-').replaceAll('^', '');
const marked = (text: string, widest?: number) =>
  keepWords(text, widest).replaceAll('\u00a0', '_').replaceAll('\u2011', '=').replaceAll('\ufeff', '^');

test.each([
  'Lekcja w_szkole i_w_domu',
  'W_piątek (o_ósmej)',
  'Mów do mnie, Ola i_Ala',
  'za 5_min, 3_dni, 12_zł, 40_% i_5_MB',
  '149_600_000_km, 1_249,00_zł i_10_000, ale 2027 150_osób',
  '9_lekcji oznaczonych, 1_podsumowanie, 3_h 30_min',
  'wt_5_sty_· ~_Ułamki, 17:00 Zofia, w_pt_8_sty, 60+_min',
  'Piątek, 31_grudnia 2027',
  '6_pytań_· ok._2_min',
  'Matematyka, klasa_8',
  'Matematyka bez łez_– klasa_8_· trudne',
  'dokończycie w_śr_6.01 o_13:10',
  'Przez E=mail lub e=mailem',
  'pt_8_sty, 17:00–^18:00_· Fizyka_– klasa_7',
])('%s', (text) => expect(marked(plain(text))).toBe(text));

test.each(['Jeszcze 1 podsumowanie', 'Gustaw Pająk może o_17:00 zamiast 19:30', '18:00–^19:00_· Piątek, 15_stycznia'])(
  'in the largest type: %s',
  (text) => expect(marked(plain(text), 11)).toBe(text),
);
