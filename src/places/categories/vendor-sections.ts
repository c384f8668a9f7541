import { providerOf } from '../catalogue/providers';
import type { FeedEntry } from '../types';
import { entryWords } from './entry-words';

/** What a business says about itself that puts it into a section. */
const WORDS: Record<string, RegExp> = {
  boats: /boat|dhow|sail|captain|fishing|charter|marine/,
  stay: /guest ?house|villa|hotel|lodge|stay|rooms?\b|resort|banda/,
  svc: /servic|spa|massage|laundr|porter|guide|chef|cook|henna|clean|salon|photograph|tailor/,
  exp: /restaurant|caf[eé]|food|kitchen|grill|bar\b|tour|yoga/,
};

const SHOP = /shop|craft|carv|basket|kikapu|jewel|gallery|market|curio|tailor|pharmac|chemist|store|duka/i;

/** Whether a business or an area belongs to a section; one may belong to several. */
export function vendorIs(entry: FeedEntry, section: string): boolean {
  if (entry.t === 'place') return section === 'exp';
  if (section !== 'shop') return WORDS[section]?.test(entryWords(entry)) ?? false;
  const shop = providerOf(entry.id);
  return shop?.category === 'shop' || SHOP.test(`${shop?.kind ?? ''} ${shop?.subcategory ?? ''}`);
}
