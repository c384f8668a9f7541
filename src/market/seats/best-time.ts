/*
 * Adds a block of good days and times to the page of a boat trip. `bestTime` runs when the page's
 * blocks are put together: it uses an answer younger than ten minutes, or else shows a waiting
 * text and starts `v321Best`, which later fills or removes that same section. Pressing a
 * suggestion opens the booking with its day and time.
 */
import type { BestHours } from './types';
import './seats.css';
import { v30Item } from '../../places/catalogue/find';
import type { CatalogueItem } from '../../places/types';
import { SV } from '../../server/state';
import { nice } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import type { Block } from '../../shell/explore/explore-sheet';
import { XS } from '../../shell/explore/explore-state';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { serverText } from '../../shell/text/words';
import { v42Book } from '../booking/booking';
import { goOutOn } from '../booking/day-out';
import { readQuietly } from './sea-trip';

/** On the place of a boat trip: the days of this week that wind, tide and sunset are good for. */

const AFLOAT = /sail|dhow|boat|fishing|snorkel|island|jahazi|charter|kayak/i;

/** Forecasts change slowly, ms. */
const FRESH = 600_000;

/**
 * By server id. An empty `best` is kept too, so a trip without a good day is not asked about again
 * while the answer is fresh.
 */
const known = new Map<number, { at: number; best: BestHours['best'] }>();

export function bestTime(blocks: Block[]): Block[] | undefined {
  const item = XS.place?.kind === 'item' ? v30Item(XS.place.id) : undefined;
  if (!item?.srvId || !SV.on || !AFLOAT.test(`${item.name} ${item.sub ?? ''} ${item.cat}`)) return undefined;
  const last = known.get(item.srvId);
  const fresh = last && now() - last.at < FRESH;
  if (!fresh) void v321Best(item);
  // Known to have no good day, so there is no block at all.
  if (fresh && !last.best.length) return undefined;
  const inside = fresh ? suggestions(item, last.best) : waiting();
  // The block goes just before `nearby`, or to the end when that is not there.
  const at = blocks.findIndex(({ name }) => name === 'nearby');
  const block = { name: 'best time', markup: html`<section id="v321b">${inside}</section>` };
  return blocks.toSpliced(at < 0 ? blocks.length : at, 0, block);
}

const waiting = (): Html =>
  html`<h3>Best time this week</h3><p class="mut">Looking at the wind, the tide and the sunset…</p>`;

const suggestions = ({ id }: CatalogueItem, best: BestHours['best']): Html =>
  html`<h3>Best time this week</h3><div class="st-best">${best.map(
    ({ date, time, why }) =>
      html`<button ${tap('v321BestBook', id, date, time)}><b>${nice(date)} · ${time}</b><small>${serverText(why)}</small></button>`,
  )}</div><p class="mut">From the forecast — the captain makes the final call on the day.</p>`;

/** Fills the box of the open place; without a good day it goes. */
async function v321Best(item: CatalogueItem): Promise<void> {
  const answer = await readQuietly<BestHours>(`items/${item.srvId}/best-hour`);
  // An answer that is not about a boat counts as having no good days. A failed read gives an empty
  // list as well, but is not remembered, so the next drawing asks again.
  const best = answer?.boat ? answer.best : [];
  if (answer) known.set(item.srvId!, { at: now(), best });
  // The guest may have moved on to another place during the read; its box must not get these days.
  const box = XS.place?.id === item.id ? $('v321b') : null;
  if (best.length) draw(box, suggestions(item, best));
  else box?.remove();
}

/** Opens the booking of a trip at a day and time that suit it. */
export async function v321BestBook(id: string, date: string, time: string): Promise<void> {
  goOutOn(date);
  await v42Book(id, date, time);
}
