import { DB } from '../catalogue/db';
import { PV } from '../catalogue/providers';
import type { CatalogueItem, Provider } from '../types';
import { plain } from './letters';

/** Shorter names are words of everybody. */
const LONG = 6;

/** The listing or the business whose whole name a text holds. */
export function named(text: string): { item?: CatalogueItem; shop?: Provider } {
  const asked = ` ${plain(text)} `;
  const has = ({ name }: { name: string }): boolean => {
    const whole = plain(name);
    return whole.length >= LONG && asked.includes(` ${whole} `);
  };
  const item = DB.items.find(has);
  return item ? { item } : { shop: PV.list?.find(has) };
}
