/*
 * Shows the dhow races and takes a guest's one pick for each open race. `funRaces` reads the races
 * and draws them, and `racePick` sends the choice and then runs `funRaces` again, so the pick
 * shown is the one the server holds.
 */
import './guides.css';
import { needAccount } from '../../server/account/need-account';
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { tell } from '../../server/requests/send-form';
import { type Html, html } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { empty, sheetHead, tag } from '../../shell/parts/parts';
import { toast } from '../../shell/toast';
import { raceTime } from './festival';
import type { DhowRace } from './types';

/** The races of the dhows, and who guests think will win. */

function boats({ id, boats: all, open, pick }: DhowRace): Html {
  // A closed race or one already picked shows its boats as plain tags. For boats A and B with pick
  // B, B gets the tick and the gold tag; a closed race without a pick marks none.
  if (!open || pick)
    return html`<p class="x-tags">${all.map(boat => (boat === pick ? tag(html`✓ ${boat}`, 'gold') : tag(html`${boat}`)))}</p>${
      pick && html`<p class="mut">Your pick: ${pick}. May the wind be with them.</p>`
    }`;
  return html`<p>Which boat will win? You have one pick.</p><div class="chooser">${all.map(
    boat => html`<button ${tap('racePick', id, boat)}>${boat}</button>`,
  )}</div>`;
}

const race = (one: DhowRace): Html =>
  html`<article class="x-box gd-card"><h3>${one.title}</h3><p class="mut">${raceTime(one.starts_at)}</p>${boats(one)}</article>`;

export const funRaces = (): Promise<void> =>
  openPage<DhowRace[]>(
    'races',
    all =>
      html`${sheetHead(html`⛵ Dhow races`)}${all.length ? all.map(race) : empty(html`No race is planned yet.`)}`,
  );

export async function racePick(id: number, boat: string): Promise<void> {
  // Picking needs an account; the races are passed along as the place to return to.
  if (!needAccount(call('funRaces'))) return;
  try {
    await api('POST', `races/${id}/pick`, { boat });
    toast(html`You picked ${boat}`);
    // Reading again replaces the buttons by tags, because the race now comes with a `pick`.
    await funRaces();
  } catch (error) {
    tell(error);
  }
}
