/*
 * Draws the hunts tab of the Today sheet and keeps the list that playing and editing also use. The
 * tab shows what is known at once and starts a reading in the background; if that brings another
 * array, the tab is drawn again. The words and marks in a row follow from the number of solved
 * steps in the trail.
 */
import './hunts.css';
import { modAdmin } from '../../server/account/rights';
import { keptCopy } from '../../server/copies/kept-copies';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { now } from '../../shell/clock';
import { emblem, type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { tag } from '../../shell/parts/parts';
import { K19S, type TodayTab } from '../today/state';
import { todayAgain } from '../today/today';
import { trail } from '../today/trail';
import { K21 } from './state';
import type { TreasureHunt } from './types';

/** The hunts of the town, as a tab of the Today sheet. */

const FRESH = 120_000;

/** Without signal there are those that were read last, also after a restart. */
function known(): TreasureHunt[] {
  // The kept copy is looked at only while nothing is in memory.
  K21.hunts ??= keptCopy('hunts') as TreasureHunt[] | null;
  return K21.hunts ?? [];
}

/** Reads the hunts; without signal those that are known stay. */
export async function k21Hunts(force = false): Promise<TreasureHunt[]> {
  // Without the server even a forced reading gives the known hunts.
  if (!SV.on) return known();
  // Within two minutes the very same array is returned, which is how refresh sees that nothing has
  // changed.
  if (!force && K21.hunts && now() - K21.at < FRESH) return K21.hunts;
  try {
    K21.hunts = await api<TreasureHunt[]>('GET', modAdmin() ? 'hunts?all=1' : 'hunts');
    // Set only on success, so after a failure the next call asks again.
    K21.at = now();
  } catch {
    // An empty list in place of null ends the "Looking for hunts" message.
    K21.hunts ??= [];
  }
  return K21.hunts;
}

/** How many steps of a hunt are solved. */
export const solved = (id: number): number => trail.hunts.get()[id] ?? 0;

function stateOf({ id, kids, steps }: TreasureHunt): Html {
  const done = solved(id);
  // At least, not equal: steps may have been removed since they were solved. With three steps, one
  // solved reads "Step 2 of 3".
  if (done >= steps.length) return html`Finished`;
  if (done) return html`Step ${done + 1} of ${steps.length}`;
  const count = html`${steps.length} [step|steps]`;
  return kids ? html`${count} · ${html`for children`}` : count;
}

const line = (hunt: TreasureHunt): Html => html`${stateOf(hunt)}${hunt.intro && html` · ${hunt.intro}`}`;

function playWord({ id, steps }: TreasureHunt): Html {
  const done = solved(id);
  if (done >= steps.length) return html`Again`;
  return done ? html`Go on` : html`Start`;
}

const markOf = ({ id, kids, steps }: TreasureHunt): string =>
  solved(id) >= steps.length ? '★' : kids ? '🧒' : '🧭';

/**
 * Playing needs a live hunt with at least one step; editing needs an admin, whatever the status.
 */
const row = (hunt: TreasureHunt): Html =>
  html`<li class="x-box"><span class="ht-mark ${solved(hunt.id) >= hunt.steps.length && 'on'}" aria-hidden="true">${emblem(
    markOf(hunt),
  )}</span><div><b>${hunt.title}</b>${hunt.status !== 'live' && tag(html`DRAFT`, 'gold')}<small>${line(hunt)}</small><p class="ht-do">${
    hunt.status === 'live' &&
    hunt.steps.length > 0 &&
    html`<button class="btn" ${tap('k21Play', hunt.id)}>${playWord(hunt)}</button>`
  }${modAdmin() && html`<button class="btn" ${tap('k21Edit', hunt.id)}>Edit</button>`}</p></div></li>`;

const writing = (): Html | false =>
  modAdmin() &&
  html`<button class="btn gold wide" ${tap('k21Edit', 0)}>Write a new hunt</button><p class="mut ht-n">Stand at each place when you write its clue, so the answer can only be seen there.</p>`;

const nothingYet = (): Html =>
  html`<p class="ht-none">${
    modAdmin()
      ? html`No hunts yet. Write the first one.`
      : html`Treasure hunts are being written by the team, clue by clue, on the ground. They will appear here.`
  }</p>`;

const listOf = (hunts: readonly TreasureHunt[]): Html =>
  html`${hunts.length ? html`<ul class="ht">${hunts.map(row)}</ul>` : nothingYet()}${writing()}`;

/**
 * True while a reading runs. Drawing the tab starts a refresh, so drawing it twice would otherwise
 * ask twice.
 */
let asking = false;

/** Reads anew what has grown old; the tab is drawn again when something has changed. */
async function refresh(): Promise<void> {
  if (asking) return;
  asking = true;
  const before = K21.hunts;
  const hunts = await k21Hunts().finally(() => {
    asking = false;
  });
  // Compares the arrays themselves, not their contents. This also ends the circle of drawing and
  // refreshing, as the next refresh finds the list fresh. The tab is checked after the wait, since
  // the person may have changed it meanwhile.
  if (hunts !== before && K19S.tab === 'hunt') todayAgain();
}

function k21HuntList(): Html {
  if (!SV.on) return listOf(known());
  void refresh();
  return K21.hunts ? listOf(K21.hunts) : html`<p class="ht-none" role="status">Looking for hunts…</p>`;
}

/** The hunts stand in their tab. */
export const huntsTab = (_body: Html, tab: TodayTab): Html | undefined =>
  tab === 'hunt' ? k21HuntList() : undefined;
