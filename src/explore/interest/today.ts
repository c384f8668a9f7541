/*
 * Draws a row of interests and, once one is chosen, the events and listings that fit it in place
 * of the usual body of the sheet. A tap on a chip stores the choice, moves the leading section and
 * opens the sheet again, which then draws from what was stored. The listings are split into those
 * in the visitor's area and the rest, and "See all" carries that area on to the category page
 * through the shared V341.
 */
import './interest.css';
import { EVENTS } from '../../places/events';
import type { FeedEntry } from '../../places/types';
import type { EventRecord } from '../../server/types';
import { v350Log } from '../../server/usage/wanted';
import { townDay } from '../../shell/calendar/dates';
import { hookPoint } from '../../shell/hooks';
import { ki } from '../../shell/icons/icons';
import { type Html, html, label } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { v341H } from '../../shell/parts/section-head';
import { closeSheet } from '../../shell/sheets/sheets';
import { joined } from '../../shell/text/text';
import { mixedText, wholeText } from '../../shell/text/words';
import { goOn } from '../../shell/views/go-on';
import { v349When } from '../../town/conditions/moment';
import { v341List } from '../category/entries-of';
import { v341Area } from '../category/entry-facts';
import { v341Rank } from '../category/order';
import { v341Row } from '../category/parts';
import { V341 } from '../category/state';
import { v45Set } from '../home/home';
import { k24Area, TOWN } from './area';
import { type Interest, K24_I, k24Events } from './interests';
import { type InterestKey, interest, leadingSection, setInterest } from './state';

/** The Today sheet asks what somebody feels like, and shows what of it the day holds. */

const chip = ([key, { name, icon }]: [string, Interest], chosen: string): Html =>
  html`<button aria-pressed="${String(key === chosen)}" ${tap('k24Pick', key as InterestKey)}>${ki(icon)}${label(name)}</button>`;

/** What somebody can feel like; others put their own below it. */
export const interestRow = hookPoint(
  'interestRow',
  (chosen: string): Html =>
    html`<h3>What are you after?</h3><div class="chip-row hscroll" role="group" aria-label="What are you after?">${Object.entries(
      K24_I,
    ).map(one => chip(one, chosen))}</div>`,
  ['days ahead'],
);

const MOST_EVENTS = 6;
const MOST = 8;

/**
 * The tap opens the events as a whole, since no id is passed on. An event without a venue shows
 * the town's name there.
 */
const eventRow = ({ title, venue, time }: EventRecord): Html =>
  html`<button class="x-row" ${tap(call('closeSheet'), call('openEvents'))}><span class="x-row-t"><b>${title}</b><small>${joined(
    wholeText(venue || TOWN),
    mixedText(time),
  )}</small></span><span class="x-row-go" aria-hidden="true">›</span></button>`;

/**
 * Without entries this is false, so no heading stands over an empty row. An empty `area` makes
 * "See all" mean the whole town.
 */
const row = (title: Html, entries: FeedEntry[], category: string, name: string, area = ''): Html | false =>
  entries.length > 0 &&
  html`${v341H(title, html`<button class="link" ${tap('allOfInterest', area)}>See all</button>`)}${v341Row(entries.slice(0, MOST), category, name)}`;

function listings({ name, category }: Interest, all: FeedEntry[]): Html | false {
  if (!category) return false;
  const area = k24Area();
  // For somebody elsewhere the area is the town itself; nothing counts as near then, and all
  // listings stand in one row under the town's name.
  const isNear = (entry: FeedEntry): boolean =>
    area !== TOWN && v341Area(entry).toLowerCase() === area.toLowerCase();
  const near = all.filter(isNear);
  const others = all.filter(entry => !isNear(entry));
  return html`${row(html`${label(name)} in ${area}`, near, category, 'k24near', area)}${row(
    near.length ? html`Elsewhere in Zandrel` : html`${label(name)} in ${TOWN}`,
    others,
    category,
    'k24',
  )}`;
}

/** What fits the chosen interest. */
export const k24IntBody = hookPoint(
  'k24IntBody',
  (key: InterestKey): Html => {
    const chosen = K24_I[key];
    // Boats and shopping have no `fits`, so their whole category counts; food and things to do
    // share one category and are told apart by it.
    const { category, fits = () => true, events: words, none, below } = chosen;
    const events = k24Events(EVENTS.all, townDay(0, v349When()), words);
    // Counted before the rows are cut: with 30 listings the text says 30, though a row shows 8 at
    // most.
    const all = category ? v341Rank(v341List(category, true).filter(fits), category) : [];
    return html`<div class="k24ib">${
      events.length
        ? html`<h3>Happening today</h3><div class="x-card">${events.slice(0, MOST_EVENTS).map(eventRow)}</div>`
        : html`<p class="mut">${none()} ${all.length > 0 && below?.(all.length)}</p>`
    }${listings(chosen, all)}${
      !events.length &&
      !all.length &&
      html`<button class="btn" ${tap(call('closeSheet'), call('openEvents'))}>See what is coming up</button>`
    }</div>`;
  },
  ['ready-made plans'],
);

/** Puts the question over the day, and the answer in its place. */
export function withInterest(body: Html, tab: string): Html | undefined {
  if (tab !== 'today') return;
  const chosen = interest();
  return html`${interestRow(chosen)}${chosen ? k24IntBody(chosen) : body}`;
}

/** Chooses what somebody feels like today; on the sheet itself the same again takes it back. */
export function k24Pick(key: InterestKey, from: 'sheet' | 'search' = 'sheet'): void {
  // Tapping the chosen chip clears the choice, while choosing it again from the search keeps it.
  setInterest(from === 'sheet' && key === interest() ? '' : key);
  if (interest()) v350Log('want', `today:${key}`);
  // Must come after setInterest, because leadingSection reads the stored choice; once that is
  // cleared, it gives the boats.
  v45Set(leadingSection());
  void goOn(call('v349Today', 'today'));
}

/** Everything of the chosen interest, in one area if that is given. */
export function allOfInterest(area: string): void {
  // The choice can lapse at midnight while the sheet is still open; the link then leads to things
  // to do. `category` is there for the links drawn above, as an interest without one gets no
  // listings.
  const { category, group } = K24_I[interest() || 'exp'];
  closeSheet();
  Object.assign(V341, { k: category, area });
  void goOn(call('v341Home', category!, group));
}
