import { v30Item } from '../../places/catalogue/find';
import type { CatalogueItem, FeedEntry, ItemExtra } from '../../places/types';
import { api } from '../../server/requests/api';
import { monthOfYear } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';

/** The months that owners call the best for their listings; the team writes them down. */

const MONTHS = ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'Jul', 'Aug', 'Sep', 'Oct', 'Nov', 'Dec'];

/** By the server ids of the listings; none until they have been read. */
let extra: Record<string, ItemExtra> | undefined;

/** Answers whether they are known. */
export async function k27ExtraLoad(): Promise<boolean> {
  const answer = await api<{ extras?: typeof extra }>('GET', 'item-extras').catch(() => undefined);
  if (answer) extra = answer.extras ?? {};
  return extra !== undefined;
}

export const bestMonths = ({ srvId = 0 }: Pick<CatalogueItem, 'srvId'>): string => extra?.[srvId]?.best ?? '';

export function setBest(srvId: number, best: string): void {
  extra = { ...extra, [srvId]: { best } };
}

/** Months that are written "Nov to Mar" are said in the app's language; other words stay the team's own. */
function said(best: string): Html | string {
  const [from, to, ...more] = best.split(' to ').map(name => MONTHS.indexOf(name) + 1);
  return from && to && !more.length ? html`${monthOfYear(from)} to ${monthOfYear(to)}` : best;
}

/** "Nov to Mar is the best time", for the cards. */
export function k27Season(item: Pick<CatalogueItem, 'srvId'>): Html | false {
  const best = bestMonths(item);
  return best !== '' && html`<span class="k27best"><b>${said(best)}</b> is the best time</span>`;
}

/** What the cards of a list say of it: they are drawn again when that has changed. */
export const seasons = (entries: readonly FeedEntry[]): string[] =>
  entries.flatMap(({ t, id }) => (t === 'item' && bestMonths(v30Item(id) ?? {})) || []);
