import { type Html, html } from '../../shell/markup';
import { serverText } from '../../shell/text/words';
import { V5 } from './state';

/** What most businesses have chosen. */
const USUAL = 'free48';

const ruleKey = (slug = ''): string => V5.cancel?.shops[slug] ?? USUAL;

/** What guests get back when they cancel at a business; empty while nobody knows. */
export const ruleOf = (slug?: string): string => serverText(V5.cancel?.texts[ruleKey(slug)]);

/** Whether a booking can be cancelled without paying, at least until some days before. */
export const cancelsFree = (slug?: string): boolean =>
  ruleOf(slug) !== '' && ruleKey(slug).startsWith('free');

/** The same as a line: "↩ Free cancellation until 2 days before". */
export const ruleLine = (slug?: string): Html | false => {
  const rule = ruleOf(slug);
  return rule !== '' && html`↩ ${rule}`;
};
