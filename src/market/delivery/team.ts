/*
 * Shows the delivery team its rounds in one sheet, with a heading for a round and its parcels as
 * rows beneath. The sheet opens before the request is sent, and whatever comes of the request is
 * drawn into the same box.
 */
import type { TeamRound } from './types';
import './packing.css';
import { api } from '../../server/requests/api';
import { moment } from '../../shell/calendar/dates';
import { dotted, type Html, html, label } from '../../shell/markup';
import { $, draw } from '../../shell/page';
import { dial, empty, sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';

import { BY, loading, packed, rows, WHERE } from './packing';

/** What leaves on which round, for the team. */

const parcel = (one: TeamRound['list'][number]): Html =>
  html`<li data-code="${one.code}"><div><b>${one.code}</b><small>${dotted(
    html`to ${one.to}`,
    label(BY[one.carrier]),
    one.taken ? html`has a carrier` : html`no carrier yet`,
    packed(one.packed, one.of),
    one.cash && html`cash to the carrier`,
  )}</small>${one.shops?.map(
    ({ name, phone }) => html`<small>${name}${phone && html` · ${dial(`+${phone}`)}`}</small>`,
  )}</div><span>${label(WHERE[one.status])}</span></li>`;

/**
 * Weight is rounded for display, so 12.6 reads as 13 kg. The packed count here is for the whole
 * round; a parcel's row has its own.
 */
const round = ({ at, parcels, kg, packed: done, stops, list }: TeamRound): Html =>
  html`<h3>${moment(at)} <small class="mut">${dotted(
    html`${parcels} [parcel|parcels]`,
    `${Math.round(kg)} kg`,
    packed(done, stops),
  )}</small></h3>${rows(list.map(parcel))}`;

/** The team's list of delivery rounds. */
export async function v343Rounds(): Promise<void> {
  openSheet(html`${sheetHead(html`Delivery rounds`)}<div id="v343r">${loading()}</div>`);
  const list = await api<TeamRound[]>('GET', 'team/rounds-full').then(
    all => (all.length ? html`${all.map(round)}` : empty(html`No parcels are booked on a round yet.`, false)),
    (error: Error) => empty(error.message, false),
  );
  // A list, an empty answer and a failure have all become markup by now, so the loading sign is
  // replaced in each case.
  draw($('v343r'), list);
}
