import { k29T, quotedText, wholeText } from '../../shell/text/words';
import type { Word } from '../../words';
import type { ItemRecord } from './item-record';

/** What a guest should know of a listing. */

const text = (value: unknown): string => (typeof value === 'string' ? value.trim() : '');
const list = (value: unknown): string[] => (Array.isArray(value) ? value : [value]).map(text);

/** At most ten lines that a guest should know. Whoever pays in the app pays all of it, so no deposit is told there. */
export function k31Know({ attrs = {}, made_to_order }: ItemRecord, paidHere = true): string[] {
  const { checkin, checkout, min_nights, pol_deposit, wind, pol_notes } = attrs;
  // "Returns within 7 days" names itself.
  const named = (name: Word, key: string): string => {
    const said = quotedText(text(attrs[key]));
    return said && !said.startsWith(k29T(name)) ? `${k29T(name)}: ${said}` : said;
  };
  const lines = [
    (checkin || checkout) &&
      k29T('Check-in from {1}, check-out by {2}', text(checkin) || '—', text(checkout) || '—'),
    Number(min_nights) > 1 && k29T('At least {1} nights', Number(min_nights)),
    named('Cancellation', 'pol_cancel'),
    !paidHere && Number(pol_deposit) > 0 && k29T('A {1}% deposit when booking', Number(pol_deposit)),
    named('Children', 'pol_children'),
    ...list(attrs.pol_rules).map(quotedText),
    text(attrs.jetty) && k29T('Leaves from {1}', wholeText(text(attrs.jetty))),
    wind && k29T('Times depend on the wind and the tide'),
    named('Returns', 'pol_returns'),
    ...list(attrs.pol_return_rules).map(quotedText),
    named('Warranty', 'pol_warranty'),
    named('Call-out', 'pol_callout'),
    named('Materials', 'pol_materials'),
    named('Guarantee', 'pol_guarantee'),
    made_to_order && k29T('Made to order, so it takes a few days'),
    quotedText(text(pol_notes).slice(0, 240)),
  ];
  return [...new Set(lines.filter((line): line is string => Boolean(line)))].slice(0, 10);
}

/** Where and when is told, and nothing that has to be agreed to. */
const PLAIN = ['checkin', 'checkout', 'jetty', 'wind'];

export function hasRules({ attrs = {}, made_to_order }: ItemRecord): boolean {
  const rules = Object.entries(attrs).filter(([key]) => !PLAIN.includes(key));
  return k31Know({ attrs: Object.fromEntries(rules), made_to_order }).length > 0;
}
