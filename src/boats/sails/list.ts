import './sails.css';
import { dayOut, goOutOn } from '../../market/booking/day-out';
import { k23Boats4 } from '../../places/categories/sail-offers';
import { visitDays } from '../../places/visit';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { ki } from '../../shell/icons/icons';
import { type Html, html, label, nothing } from '../../shell/markup';
import { call, on, run, tap, tellsDay, value } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet, isOpen, openSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { k29T, serverText } from '../../shell/text/words';
import { toChosen } from '../../shell/touch/to-chosen';
import { knownSea } from '../../town/boats/known-sea';
import { outing, refusal } from '../../town/boats/may-go';
import { followForecast } from '../../town/conditions/weather';
import { k23Note } from './advice';
import { k23D, k23M, k23Nice, nextSailing } from './days';
import { isKind, K23_K, SAILS_AHEAD } from './kinds';
import { sailCard } from './sail-card';
import { K23 } from './state';
import type { Sail, SailKind, SailList, SailMode } from './types';

/** The sails of a kind on a day, shared or private, in the main sheet. */

/** A kind inside a sentence; German writes it large all the same. */
export function kindInside(kind: SailKind): string {
  const name = k29T(K23_K[kind].name);
  return S.lang === 'de' ? name : name.toLowerCase();
}

const MODES = (): [SailMode, Html][] => [
  ['shared', html`Shared<small>A seat each</small>`],
  ['private', html`Private<small>The whole boat</small>`],
];

const dayChip = (day: string): Html =>
  html`<button aria-pressed="${String(day === K23.day)}" ${tap(
    'k23Sail',
    K23.kind,
    day,
  )}>${k23Nice(day)}</button>`;

function days(): Html {
  const soon = [0, 1, 2].map(k23D);
  return html`<div class="chip-row hscroll">${[...soon, ...(soon.includes(K23.day) ? [] : [K23.day])].map(
    dayChip,
  )}<label class="xc day-in">${ki('calendar')}<span>Other day</span><input type="date" value="${K23.day}" min="${soon[0]!}" max="${k23D(SAILS_AHEAD)}" ${on(
    'change',
    'k23Sail',
    K23.kind,
    value,
  )}></label></div>`;
}

const sheet = (): Html =>
  html`${sheetHead(label(K23_K[K23.kind].name), {
    sub: k23Note(K23.kind, K23.day),
  })}${days()}<div class="seg sl-m">${MODES().map(
    ([mode, name]) =>
      html`<button data-mode="${mode}" aria-pressed="${String(mode === K23.mode)}" ${tap('chooseSailMode', mode)}><span>${name}</span></button>`,
  )}</div><div id="k23b">${body()}</div>`;

const listShows = (): boolean => isOpen('sheet') && $('k23s') !== null;

/** A day on which sails are offered; others say nothing here. */
const inTime = (day = ''): string => (day > k23D(SAILS_AHEAD) ? '' : day);

/** Opens the sails of a kind; another day of the same sheet is no further step on the way back. */
export function k23Sail(kind: string, day = '', mode?: SailMode): void {
  closeSheet('sheet2');
  K23.kind = isKind(kind) ? kind : 'sunset';
  if (K23.kind === 'voyage') return void run(call('k23Voy'));
  const known = inTime(dayOut()) || inTime(visitDays()?.from) || k23D(0);
  K23.day = (day ? [day, k23D(0)] : [known, nextSailing()]).sort().at(-1)!;
  // The boats below are booked for the day that was chosen here.
  if (day) goOutOn(K23.day, 0, Number(listShows()));
  K23.mode = mode ?? K23.mode;
  K23.list = undefined;
  if (listShows()) draw($('k23s'), sheet());
  else openSheet(html`<div id="k23s" ${tellsDay('sailsAgain')}>${sheet()}</div>`);
  toChosen(document.querySelector('#sheetInner .chip-row')!);
  drawOffers();
  void k23Load().then(k23Draw);
  followForecast(k23Draw);
}

/** Another day has begun: the sails of one that is over make way for the next. */
export function sailsAgain(): void {
  if (!listShows()) return;
  K23.day = [K23.day, nextSailing()].sort().at(-1)!;
  draw($('k23s'), sheet());
  void reloadSails();
}

/** The older name of the way to the sunset sails. */
export function openOpenSail(): void {
  closeSheet();
  k23Sail('sunset');
}

export function chooseSailMode(mode: SailMode): void {
  K23.mode = mode;
  for (const button of document.querySelectorAll<HTMLElement>('.sl-m button'))
    button.setAttribute('aria-pressed', String(button.dataset.mode === mode));
  k23Draw();
}

/** Reads the sails of the chosen kind and day. */
async function k23Load(): Promise<void> {
  const { kind, day } = K23;
  const answer = SV.on
    ? await api<SailList>('GET', `sails?day=${day}&kind=${kind}`).catch(() => undefined)
    : undefined;
  // Another kind or day was chosen meanwhile.
  if (kind !== K23.kind || day !== K23.day) return;
  K23.off = !answer;
  K23.list = answer?.sails ?? [];
  K23.kinds = answer?.kinds ?? K23.kinds;
}

/** After something has happened to a sail. */
export async function reloadSails(): Promise<void> {
  if (!listShows()) return;
  await k23Load();
  k23Draw();
}

export const k23Draw = (): void => {
  draw($('k23b'), body());
  drawOffers();
};

// ---- the body ----

/** Why no sail goes out on the chosen day, and when one does: as the town says, or as far as the phone knows. */
const noSail = (): string =>
  serverText(K23.list?.find(({ stays_in }) => stays_in)?.stays_in) ||
  (K23.day && refusal(outing(K23.day), knownSea));

const cards = (sails: Sail[]): Html =>
  sails.length ? html`<ul class="sls">${sails.map(sailCard)}</ul>` : nothing;

const start = (wide: boolean): Html | false =>
  !noSail() &&
  html`<button class="${wide ? 'btn wide' : 'link'}" ${tap('k23Start', K23.mode)}>${
    K23.mode === 'shared'
      ? html`Start a shared ${kindInside(K23.kind)}`
      : html`Start a private ${kindInside(K23.kind)}`
  }</button>`;

/** A seat that is held may be among them. */
export const sailsUnread = (again: Html): Html =>
  html`<p class="sl-none" role="status">${
    SV.on ? html`The sails could not be read.` : html`Sails show here when you are online.`
  } <button class="link" ${again}>Try again</button></p>`;

function none(): Html {
  const kind = kindInside(K23.kind);
  if (K23.day === k23D(0)) return html`No shared ${kind} is listed for today yet.`;
  if (K23.day === k23D(1)) return html`No shared ${kind} is listed for tomorrow yet.`;
  return html`No shared ${kind} is listed for ${k23Nice(K23.day)} yet.`;
}

function sharedSails(list: Sail[]): Html {
  const sails = list.filter(({ mode }) => mode === 'shared');
  return html`${sails.length ? cards(sails) : !K23.off && html`<p class="sl-none">${none()}</p>`}<p class="mut sl-n">You pay for your own seat, or more. Friends pay for theirs from your link. A sail goes when enough seats are paid. If it does not go, you choose another sail or your money back.</p>${
    !K23.off && start(!sails.length)
  }`;
}

const USUAL_SEATS = 8;

function privateSails(list: Sail[]): Html {
  const prices = K23.kinds[K23.kind];
  const own = list.filter(({ mode, host, mine }) => mode === 'private' && (host || mine > 0));
  return html`${cards(own)}<section class="x-aside sl-w"><b><span>The whole boat</span>${prices && html` · ${k23M(prices.boat)}`}</b><p class="mut">Up to ${
    prices?.seats ?? USUAL_SEATS
  } people. Send your link: each friend who takes a seat lowers everyone’s share. Nobody outside your link can join unless you open it.</p></section>${
    !K23.off && start(true)
  }`;
}

export const sailsComing = (): Html =>
  html`<div class="v38-sk sl-wait" role="status" aria-busy="true"><i></i><i></i></div>`;

function body(): Html {
  const { list, mode } = K23;
  const shown = (sails: Sail[]): Html => (mode === 'shared' ? sharedSails(sails) : privateSails(sails));
  const sails = list
    ? html`${K23.off && sailsUnread(tap('k23Sail', K23.kind, K23.day))}${shown(list)}`
    : sailsComing();
  const why = noSail();
  return html`${why && html`<p class="ck-e" role="status">${why}</p>`}${sails}${offers()}`;
}

// ---- boats that sell it ----

const OFFERS = 8;
/** The sub-group of the Boats page where more of a kind stand. */
const GROUP: Partial<Record<SailKind, string>> = {
  sunset: 'sunset',
  snorkel: 'snork',
  fishing: 'fish',
  lunch: 'sail',
  day: 'sail',
};

const offers = (): Html =>
  k23Boats4(K23.kind).length
    ? html`<header class="sl-h"><h3>Boats that offer this</h3><button class="link" ${tap(
        call('closeSheet'),
        call('v341Home', 'exp', GROUP[K23.kind] ?? ''),
      )}>See all</button></header><div id="k23o"></div>`
    : nothing;

function drawOffers(): void {
  if ($('k23o')) run(call('rowIn', 'k23o', `k23_${K23.kind}`, 'boats', k23Boats4(K23.kind).slice(0, OFFERS)));
}
