/*
 * Fills the place that the boats page keeps for today's sails with a row of cards. Drawing never
 * waits: the row is made from the sails at hand, while a reading starts beside it if they are not
 * fresh. When that reading succeeds, the page is refreshed.
 */
import { clockTime } from '../../shell/calendar/clock-time';
import { sampleMark } from '../../shell/parts/parts';
import type { Sail } from '../sails/types';
import './sails-around.css';
import type { PageBlock } from '../../explore/category/page-block';
import { SV } from '../../server/state';
import { type Html, html, label, nothing } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { v341H } from '../../shell/parts/section-head';
import { wholeText } from '../../shell/text/words';
import { k23M } from '../sails/days';
import { isKind, K23_K } from '../sails/kinds';
import { k23State } from '../sails/sail-card';
import { areFresh, readToday, todaysSails } from './today';

/** The sails that leave today, on the page of the boats. */

const MOST = 8;

/**
 * A kind that the table does not know falls back to the sail's own title.
 */
export const kindOrTitle = ({ kind, title }: Sail): Html =>
  isKind(kind) ? html`${label(K23_K[kind].name)}` : html`${wholeText(title)}`;

const card = (sail: Sail): Html =>
  html`<button class="sl-td" ${tap('openTodaysSail', sail.token)}><b>${kindOrTitle(sail)} ${sampleMark(
    sail.sample,
  )}</b><span>${clockTime(sail.at, sail.day)} · ${wholeText(sail.jetty)}</span><small class="${(sail.mine > 0 || sail.goes) && 'good'}">${
    sail.mine > 0 ? html`You hold ${sail.mine}` : k23State(sail)
  }</small><i>${k23M(sail.seat_price)}</i></button>`;

/**
 * A private sail is shown only to its host and to those who hold a seat on it.
 */
const isTheirs = ({ mode, host, mine }: Sail): boolean => mode === 'shared' || host || mine > 0;

function k23TodayRow(): Html {
  // Filtered before cutting, so that private sails of others do not use up the eight places.
  // Before the first reading there is no list, and the row stays away along with its heading.
  const sails = (todaysSails() ?? []).filter(isTheirs).slice(0, MOST);
  if (!sails.length) return nothing;
  return html`${v341H('Sailing today', html`<button ${tap('k23Today')}>See all</button>`)}<div class="hscroll sl-ts">${sails.map(
    card,
  )}</div>`;
}

let reading = false;

/** Reads what is missing, and has the page drawn again with it. */
async function readOn(): Promise<void> {
  // Without these checks each refresh could start another reading, and that one another refresh. A
  // failed reading asks for no refresh, so it is tried again only when the page is next drawn.
  if (reading || !SV.on || areFresh()) return;
  reading = true;
  try {
    await readToday();
    void run(call('v341Refresh'));
  } catch {
    // The page does without them.
  } finally {
    reading = false;
  }
}

/** Puts the row into the place that the page keeps for it. */
export function withSailingToday(blocks: PageBlock[], category: string): PageBlock[] | undefined {
  if (category !== 'boats') return undefined;
  void readOn();
  return SV.on
    ? blocks.map(block => (block.name === 'sailing today' ? { ...block, markup: k23TodayRow() } : block))
    : undefined;
}
