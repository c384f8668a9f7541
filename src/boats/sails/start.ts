/*
 * Builds the form for a shared or private sail from the kind and day that K23 holds, and opens it
 * in a second sheet. needName can stop this before anything is drawn. The form suggests a leaving
 * time worked out from the clock, and submitting it hands the mode and the form to k23Make.
 */
import type { SailMode } from './types';
import './sails.css';
import { needName } from '../../server/account/need-account';
import { fieldTime } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { type Html, html, label } from '../../shell/markup';
import { call, on, self } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { wholeText } from '../../shell/text/words';
import { seatsText } from '../taxi/ride-words';
import { k23Nice } from './days';
import { K23_J, K23_K, SAIL_SOONEST } from './kinds';
import { kindInside } from './list';
import { K23 } from './state';

/** The form that starts a sail of the chosen kind on the chosen day. */

const MOST = 4;

/**
 * Only a private start shows this choice; in a shared one the form has no seats field.
 */
const seatChoice = (): Html =>
  html`<label class="field">Seats for me<select name="seats">${Array.from(
    { length: MOST },
    (_, i) => html`<option value="${i + 1}">${seatsText(i + 1)}</option>`,
  )}</select></label>`;

const QUARTER = 15 * 60_000;

/** When such a sail leaves as a rule, or as soon as it can. */
function leavesAt(): string {
  const usual = `${K23.day}T${K23_K[K23.kind].at}`;
  // Rounds up to a full quarter of an hour, never down, as that would be too soon: 16:07 becomes
  // 16:15.
  const soonest = fieldTime(Math.ceil((now() + SAIL_SOONEST) / QUARTER) * QUARTER);
  // Both texts begin with the day, so comparing them as text also compares the times. With 16:15
  // as the soonest, a usual 16:00 gives way and a usual 17:00 stays. A soonest time on another day
  // is passed over, because the form offers a time for K23.day alone. The cut at 11 drops the day
  // and the T, so a day must have been chosen.
  return (soonest > usual && soonest.startsWith(K23.day) ? soonest : usual).slice(11);
}

export function k23Start(mode: SailMode): void {
  if (!needName(call('k23Sail', K23.kind, K23.day, mode))) return;
  const kind = kindInside(K23.kind);
  const shared = mode === 'shared';
  openSheet(
    html`${sheetHead(shared ? html`Start a shared ${kind}` : html`Start a private ${kind}`, {
      sub: shared
        ? html`Start it, then book your own seat like everyone else. Others who see it can book too, and a registered captain takes it once enough seats are paid.`
        : html`The boat is yours. Send the link to the people you want on board.`,
    })}<form ${on('submit', 'k23Make', mode, self)}><p class="st-day"><span>Day</span><b>${k23Nice(
      K23.day,
    )}</b></p><label class="field">Leaving at<input type="time" name="at" value="${leavesAt()}" required></label><label class="field">${label('From|place')}<select name="jetty">${K23_J.map(
      jetty => html`<option value="${jetty}">${wholeText(jetty)}</option>`,
    )}</select></label>${!shared && seatChoice()}<button class="btn gold wide">Start it</button></form>`,
    'sheet2',
  );
}
