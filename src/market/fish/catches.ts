import { self, tap } from '../../shell/operations-table';
import type { Catch } from './types';
import './fish.css';
import { api, img } from '../../server/requests/api';
import { dayMonth, townDay, townTime } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { type Html, html } from '../../shell/markup';

/** What both sheets of fish share. */

const MINUTE = 60_000;

/** The catches; no answer is given again after a minute. Without signal it may be older than the fish. */
export async function readCatches(): Promise<Catch[]> {
  const all = await api<Catch[]>('GET', `catches?t=${Math.floor(now() / MINUTE)}`);
  return all.filter(({ ready_at }) => ready_at.slice(0, 10) >= townDay(-1));
}

/** The hour that was given for it is over, and nobody has said that it is there. */
export const isLate = ({ ready_at, landed }: Pick<Catch, 'ready_at' | 'landed'>): boolean =>
  !landed && ready_at.slice(0, 16) <= townTime();

/** The day of a catch: yesterday, today, tomorrow, or the day and month. */
function dayOf({ ready_at }: Pick<Catch, 'ready_at'>): Html {
  const day = ready_at.slice(0, 10);
  if (day === townDay()) return html`today`;
  if (day === townDay(1)) return html`tomorrow`;
  return day === townDay(-1) ? html`yesterday` : html`${dayMonth(day)}`;
}

/** When it can be had: landed fish is listed for as long as it is fresh. */
export const landsAt = (one: Pick<Catch, 'ready_at' | 'landed'>): Html => {
  const time = one.ready_at.slice(11, 16);
  if (one.landed) return html`landed ${dayOf(one)} ${time}, still fresh`;
  return isLate(one) ? html`expected ${dayOf(one)} ${time}, still at sea` : html`lands ${time} ${dayOf(one)}`;
};

/** Its fisherman says when it is there. */
export const whenLanded = ({ id, mark }: Catch): Html =>
  html`<button class="btn" ${tap('catchLanded', id, self)}>It has landed</button><button class="btn" ${tap('catchLater', id, self, mark)}>An hour later</button>`;

export const fishPhoto = ({ photo, species }: Catch): Html =>
  photo
    ? html`<img src="${img(photo)}" alt="" width="64" height="64" loading="lazy" data-lost="remove" data-of="${species}">`
    : html`<span class="fi-p" aria-hidden="true">🐟</span>`;
