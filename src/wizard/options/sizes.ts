/*
 * Holds size charts as pairs of a name and its sizes, which run from small to large; even runs of
 * numbers are computed, the others are written out.
 */
import type { Word } from '../../words';

/**
 * Both ends count, hence the + 1: from 6 to 20 by 2 gives 14 / 2 + 1 = 8 strings, '6' to '20'.
 */
const numbers = (from: number, to: number, step = 1): string[] =>
  Array.from({ length: (to - from) / step + 1 }, (_, i) => String(from + i * step));

/** Ready size charts. */
export const QZW_SIZES: [name: Word, sizes: readonly string[]][] = [
  ['Clothes XS–XXL', ['XS', 'S', 'M', 'L', 'XL', 'XXL']],
  ['Clothes 6–20 (UK)', numbers(6, 20, 2)],
  ['Shoes EU 36–46', numbers(36, 46)],
  ['Children by age', ['0–6 m', '6–12 m', '1–2 y', '3–4 y', '5–6 y', '7–8 y', '9–10 y', '11–12 y']],
  ['Perfume ml', ['3 ml', '6 ml', '12 ml', '30 ml', '50 ml', '100 ml']],
  ['Bottle ml', ['50 ml', '100 ml', '250 ml', '500 ml', '1 litre']],
  ['Length cm', ['40 cm', '45 cm', '50 cm', '60 cm', '80 cm']],
  ['Table length', ['120 cm', '150 cm', '180 cm', '200 cm', '240 cm']],
  ['Small / Medium / Large', ['Small', 'Medium', 'Large']],
];
