/*
 * Builds the trip section of the Me tab and places it among the page's blocks. Drawing it also
 * starts a request for the town's next event, once the visit is over; the section is first shown
 * without it and drawn again in place when an event comes. `next` holds the answer for later
 * drawings.
 */
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import type { EventRecord } from '../../server/types';
import { dayIn, nice, townDay } from '../../shell/calendar/dates';
import type { Block } from '../../shell/explore/explore-sheet';
import { type Html, html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { xRow } from '../../shell/parts/rows';
import { money0 } from '../../shell/text/money';
import { wholeText } from '../../shell/text/words';
import { guestTrip, stayOf } from '../stay';
import { datesSaid } from './dates';
import { k32Saved } from './sharing-saves';

/** The visit on the Me tab, and what may come after it. */

/** What the town celebrates next, once it was asked; it invites whoever has been here. */
let next: Pick<EventRecord, 'title' | 'starts'> | null | undefined;

function dates(): Html {
  const trip = guestTrip.get();
  if (!trip) return html`Dates, stay, boats and what is on`;
  const { arrive, leave } = stayOf() ? datesSaid(trip) : trip;
  return html`${dayIn(arrive, 'brief')} – ${dayIn(leave, 'brief')}`;
}

/**
 * Without a trip today is compared with itself, so nothing is over. The day of leaving still
 * belongs to the visit.
 */
const isOver = (): boolean => (guestTrip.get()?.leave ?? townDay()) < townDay();

function markup(): Html {
  const { total } = k32Saved();
  return html`<section id="k32me" class="x-group"><div class="x-card">${xRow(
    '⏱',
    'I’m free now',
    call('k35Free'),
    'What fits the next two hours near you',
  )}${xRow('🗓', 'Plan my trip', call('k32Trip'), dates())}${xRow(
    '⛵',
    'Trips people are planning',
    call('k33Plans'),
    'Far voyages, and who would share a boat',
  )}</div>${
    total > 0 &&
    html`<p class="mut">Marhalo Zandrel saved you ${html`<b>${money0(total)}</b>`} this trip, by sharing.</p>`
  }${
    next &&
    isOver() &&
    html`<p class="mut">Come back for ${html`<b>${wholeText(next.title)}</b>`} · ${nice(next.starts)}</p>`
  }</section>`;
}

/** Stands at the end of the page, above its version. */
export function withTrip(blocks: Block[]): Block[] {
  void readNext();
  // Without an `about` block the section goes last; the given array stays as it was.
  const at = blocks.findIndex(({ name }) => name === 'about');
  return blocks.toSpliced(at < 0 ? blocks.length : at, 0, { name: 'trip', markup: markup() });
}

async function readNext(): Promise<void> {
  if (next !== undefined || !isOver() || !SV.on) return;
  // Set before the wait, so that another drawing meanwhile does not ask a second time.
  next = null;
  const answer = await api<{ event: EventRecord | null }>('GET', 'events-annual').catch(() => undefined);
  // A failed request puts `next` back to undefined, and the next drawing asks again; an answer
  // without an event leaves null, which ends the asking.
  next = answer && (answer.event ?? null);
  if (next) redraw($('k32me'), markup());
}
