import { knownRecord } from '../../places/catalogue/item-record';
import { CANCEL_RULES, givesBack, isFree, USUAL_RULE } from '../../places/orders/gives-back';
import { byWhen, untilWhen } from '../../shell/calendar/deadline';
import { now } from '../../shell/clock';
import { dotted, type Html, html } from '../../shell/markup';
import { k29T, quotedText, serverText } from '../../shell/text/words';
import { V5 } from './state';

/** A listing, or a business by itself. */
interface Sold {
  /** The rule that was read when it was booked. */
  rule?: string;
  srvId?: number;
  shop?: { slug: string };
}

/** What a listing says itself comes before the rule of its business. */
const ownRule = (sold: Sold): string => String(knownRecord(sold).attrs?.pol_cancel ?? '');
export const ruleKey = (sold: Sold): string =>
  sold.rule || ownRule(sold) || (V5.cancel?.shops[sold.shop?.slug ?? ''] ?? USUAL_RULE);

/** The last moment at which money still comes back; 0 where the rule names none. */
const backUntil = (sold: Sold, day = ''): number => givesBack(ruleKey(sold), day)?.until ?? 0;

const tooLate = (sold: Sold, day?: string): boolean => {
  const last = backUntil(sold, day);
  return last > 0 && last < now();
};

/** What guests get back when they cancel, for a booked day when one is given; empty while nobody knows. */
export function ruleOf(sold: Sold, day?: string): string {
  const own = sold.rule || ownRule(sold);
  const known = V5.cancel?.texts[ruleKey(sold)] ?? CANCEL_RULES[own];
  const rule = known ? serverText(known) : quotedText(own);
  return rule && tooLate(sold, day) ? k29T('No money back if you cancel: the day is too near') : rule;
}

/** Whether a booking can be cancelled without paying, at least until some days before. */
export const cancelsFree = (sold: Sold, day?: string): boolean =>
  ruleOf(sold, day) !== '' && !tooLate(sold, day) && isFree(ruleKey(sold));

/** What stands beside a button that pays: the rule as it is for that day, with the last moment at which money comes back. */
function backLine(sold: Sold, day: string): Html | false {
  const last = backUntil(sold, day);
  const line = ruleLine(sold, day);
  return line && dotted(line, last >= now() && untilWhen(last));
}

/** Beside what is paid for good: a place on a trip with others, and a runner. */
export const noneBack = (): Html => html`<p class="mut x-text">↩ No money back if you cancel</p>`;

/** One line for several bookings that are paid together. `among` more things than these it names those that it speaks of. */
export function backTogether(
  bookings: { sold: Sold & { name: string }; day: string }[],
  among = bookings.length,
): Html | false {
  const ruled = bookings.filter(({ sold, day }) => ruleLine(sold, day));
  const lines = ruled.map(({ sold, day }) => backLine(sold, day));
  if (new Set(lines.map(String)).size < 2) {
    const names = new Set(ruled.map(({ sold }) => sold.name));
    return lines[0] ? dotted(ruled.length < among && [...names].join(', '), lines[0]) : false;
  }
  const isWorded = ({ sold, day }: (typeof ruled)[0]): boolean => !givesBack(ruleKey(sold), day);
  // Nobody knows the last day of a rule in a business's own words: they stand there as they are.
  const worded = ruled.filter(isWorded).map(({ sold, day }) => `${sold.name}: ${ruleOf(sold, day)}`);
  const last = ruled
    .filter(one => !isWorded(one))
    .map(({ sold, day }) => [backUntil(sold, day), sold.name] as const);
  if (!last.length) return html`↩ ${worded.join(' · ')}`;
  const never = [...new Set(last.filter(([until]) => until < now()).map(([, name]) => name))];
  const first = Math.min(...last.map(([until]) => until));
  return dotted(
    never.length
      ? html`↩ No money back if you cancel: ${never.join(', ')}`
      : html`↩ Cancel until ${byWhen(first)} to get money back for each booking`,
    ...worded,
  );
}

/** The same as a line: "↩ Free cancellation until 2 days before". */
export const ruleLine = (sold: Sold, day?: string): Html | false => {
  const rule = ruleOf(sold, day);
  return rule !== '' && html`↩ ${rule}`;
};
