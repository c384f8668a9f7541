import './fish.css';
import { api, img } from '../../server/requests/api';
import { townDay } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { type Html, html } from '../../shell/markup';
import type { Catch } from '../types';

/** What both sheets of fish share. */

const MINUTE = 60_000;

/** The catches; no kept answer is older than a minute. */
export const readCatches = (): Promise<Catch[]> =>
  api<Catch[]>('GET', `catches?t=${Math.floor(now() / MINUTE)}`);

/** The day on which a catch lands: today, or the day and month; what still swims may land "tomorrow". */
export function landsOn({ ready_at }: Pick<Catch, 'ready_at'>, swims = false): Html {
  const day = ready_at.slice(0, 10);
  if (day === townDay()) return html`today`;
  return swims && day === townDay(1) ? html`tomorrow` : html`${day.slice(8)}/${day.slice(5, 7)}`;
}

export const fishPhoto = ({ photo }: Catch): Html =>
  photo
    ? html`<img src="${img(photo)}" alt="" width="64" height="64" loading="lazy" data-lost="remove">`
    : html`<span class="fi-p" aria-hidden="true">🐟</span>`;
