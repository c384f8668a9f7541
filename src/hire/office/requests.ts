/*
 * Draws the Requests tab, a card for each request with the choice of who goes and the buttons for
 * its next steps. The state of a request decides both: OPEN says whether a person can still be
 * picked, and STEPS which states can follow. The buttons call hireTeamSet, which reads the chosen
 * person from the card itself.
 */
import { words } from '../../places/orders/took-place-shown';
import { nice } from '../../shell/calendar/dates';
import { dotted, emblem, type Html, html, label } from '../../shell/markup';
import { call, self, tap } from '../../shell/operations-table';
import { dial, empty, tag } from '../../shell/parts/parts';
import { money } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import type { HireStatus, OfficeHireRequest, OfficeWorker } from '../types';
import type { OfficeHire } from './state';

/** What guests have asked for, and whom the office sends. */

export const requests = ({ hires, workers }: OfficeHire): Html =>
  hires.length
    ? html`<ul class="of-l">${hires.map(hire => card(hire, workers))}</ul>`
    : empty(html`No requests.`, false);

/**
 * Done and cancelled have no entry, so their tags get no colour of their own.
 */
const LOOK: Partial<Record<HireStatus, 'good' | 'gold' | 'bad'>> = {
  new: 'gold',
  matched: 'gold',
  confirmed: 'good',
};

const when = ({ date_from, days, hours, place }: OfficeHireRequest): Html =>
  dotted(nice(date_from), html`${days} [day|days]`, hours, place);

/**
 * Without a rate the whole line is left out, the estimate included.
 */
const price = ({ rate, est_kes }: OfficeHireRequest): Html | false =>
  rate != null &&
  html`<p class="mut">${dotted(
    serverText(rate.task),
    html`${money(rate.price)} ${serverText(rate.unit)}`,
    est_kes && html`est. ${money(est_kes)}`,
  )}</p>`;

const card = (hire: OfficeHireRequest, workers: OfficeWorker[]): Html => {
  const { code, emoji, service_name, status, client, note, took } = hire;
  // hireTeamSet climbs from the tapped button to this li and takes the first select in it, so the
  // choice of a person has to stay inside and no other select may come before it.
  return html`<li class="x-box" data-code="${code}"><div class="of-h"><b>${emblem(emoji)} ${serverText(service_name)}</b>${tag(
    serverText(status),
    LOOK[status],
  )}</div><small class="mut">${code}</small><p>${when(hire)}</p><p>👤 ${dotted(
    client.name,
    client.phone && dial(client.phone),
  )}</p>${note && html`<p class="of-q">“${note}”</p>`}${price(hire)}${personChoice(hire, workers)}${buttons(hire)}${words({ code, took, about: 'help', side: 'seller', again: call('hireTeam', 'hires') })}</li>`;
};

/**
 * A live worker whose main service is cook and who also does tutor is offered for both. Paused,
 * waiting, removed and demo workers are not offered for open requests.
 */
const canDo = ({ service, also, status, demo }: OfficeWorker, wanted: string): boolean =>
  status === 'live' && !demo && (service === wanted || also.includes(wanted));

const OPEN: HireStatus[] = ['new', 'matched'];

/** Once it is settled who goes, that stays, also when the person rests from new work. */
function personChoice({ service, worker, status }: OfficeHireRequest, workers: OfficeWorker[]): Html {
  const open = OPEN.includes(status);
  const offered = workers.filter(one => (open ? canDo(one, service) : one.id === worker?.id));
  // A disabled select still has a readable value, so the settled worker's id goes along when the
  // request is marked done or cancelled.
  return html`<label class="field">Who goes<select ${!open && 'disabled'}><option value="">— pick a person —</option>${offered.map(
    ({ id, name, hq_no }) =>
      html`<option value="${id}" ${id === worker?.id && 'selected'}>${name} (${hq_no})</option>`,
  )}</select></label>`;
}

/** What can be done with a request in each state. */
const STEPS = {
  new: ['confirmed', 'cancelled'],
  matched: ['confirmed', 'cancelled'],
  confirmed: ['done', 'cancelled'],
  done: [],
  cancelled: [],
} satisfies Record<HireStatus, HireStatus[]>;

/**
 * No step leads to new or matched, so they need no words here.
 */
const NAMES = (): Partial<Record<HireStatus, Html>> => ({
  confirmed: html`Confirm & SMS both`,
  done: html`Done`,
  cancelled: label('Cancel|booking'),
});

function buttons({ code, status }: OfficeHireRequest): Html | false {
  // A newer server may have a state that has no steps here.
  const steps: HireStatus[] = STEPS[status] ?? [];
  // Done and cancelled have no steps and get no button row. The order in STEPS is the order on the
  // card, with the cancelling button last and without gold.
  return (
    steps.length > 0 &&
    html`<div class="x-buttons">${steps.map(
      to =>
        html`<button class="btn ${to !== 'cancelled' && 'gold'}" ${tap('hireTeamSet', code, to, self)}>${NAMES()[to]}</button>`,
    )}</div>`
  );
}
