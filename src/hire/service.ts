/*
 * Shows one service as a sheet with its rates, its people and the way to neighbouring services.
 * hireService picks how: replace the service on screen, return to its sheet behind the open one,
 * or open a new page. All three get their data through read and draw through sheet. Ticks and the
 * women-only choice are kept in V4H, so they outlast a redraw and a move to another service; their
 * handlers change V4H and then call again.
 */
import './hire.css';
import { img } from '../server/requests/api';
import { openPage } from '../server/requests/open-page';
import { tell } from '../server/requests/send-form';
import { dotted, emblem, type Html, html } from '../shell/markup';
import { on, self, tap } from '../shell/operations-table';
import { $, redraw } from '../shell/page';
import { backToSheet, sheetAgain } from '../shell/sheets/sheet-stack';
import { isOpen } from '../shell/sheets/sheets';
import { tenths } from '../shell/text/text';
import { serverText } from '../shell/text/words';
import { toast } from '../shell/toast';
import { k22Centre } from '../shell/touch/chip-rows';
import { lcNeed, lcServices, nameOf, priceOf, serviceWith, shortName } from './services';
import { peopleOf, V4H } from './state';
import type { HireRate, HireService, HireWorker } from './types';

/** The people of one service; from here one leafs on to the next service. */

interface Page {
  services: HireService[];
  service: HireService;
  people: HireWorker[];
}

/**
 * `service` has to be one of the very objects in `services`, since sheet finds its place with
 * indexOf and chip compares with ===. Both come from lcServices, which hands out the same kept
 * list while it is fresh. An unknown id throws before people are asked for.
 */
async function read(id: string): Promise<Page> {
  const service = await serviceWith(id);
  const { services } = await lcServices();
  return { services, service, people: await peopleOf(id) };
}

/**
 * Cuts at the first space, comma or slash: “Laundry, ironing” gives “Laundry”.
 */
const firstWord = (service: HireService): string => nameOf(service).split(/[ ,/]/)[0]!;

/** Leads to the neighbour on one side; a swipe over the head presses the same button. */
const leaf = (to: HireService | undefined, dir: -1 | 1): Html => {
  const word = to && html`<span>${firstWord(to)}</span>`;
  return html`<button data-leaf="${dir}" aria-label="${dir < 0 ? html`Service before` : html`Next service`}" ${
    to ? tap('hireService', to.id) : 'disabled'
  }>${dir < 0 ? html`‹ ${word}` : html`${word} ›`}</button>`;
};

const chip =
  (open: HireService) =>
  (service: HireService): Html =>
    html`<button class="xc ${service === open && 'on'}" ${service === open && html`aria-current="true"`} ${tap(
      'hireService',
      service.id,
    )}>${emblem(service.emoji)} ${shortName(service)}</button>`;

const rate = (one: HireRate): Html =>
  html`<div class="x-fact"><dt>${serverText(one.task)}${one.note && html`<small>${serverText(one.note)}</small>`}</dt><dd>${priceOf(one)}</dd></div>`;

export const starsText = ({ stars }: HireWorker): Html | null =>
  stars && html`★ ${tenths(stars.avg)} (${stars.n})`;

/** Their photo, or what they do. */
export const face = ({ photo }: HireWorker, emoji: string): Html =>
  html`<span class="hi-f">${emblem(emoji)}${photo && html`<img src="${img(photo)}" alt="" loading="lazy" data-lost="remove">`}</span>`;

const card =
  ({ emoji }: HireService) =>
  (worker: HireWorker): Html => {
    const { id, name, hq_no, years, area, available_now } = worker;
    return html`<li><button ${tap('hireWorker', id)}>${face(worker, emoji)}<span><b>${name}</b>${
      hq_no && html`<small class="good">✔ Registered at Marhalo Zandrel HQ</small>`
    }<small>${dotted(years != null && html`${years} [yr|yrs] of experience`, area)}</small><small>${dotted(
      available_now && html`<b class="good">● Free now</b>`,
      starsText(worker),
    )}</small></span></button><label><input type="checkbox" aria-label="Compare ${name}" ${
      V4H.cmp.includes(id) && 'checked'
    } ${on('change', 'v4Tick', id, self)}>Compare</label></li>`;
  };

/**
 * filter makes a new array, so sort does not reorder the list that peopleOf keeps in V4H.ws. Among
 * the free, and among the others, the given order stays.
 */
const freeFirst = (people: readonly HireWorker[]): HireWorker[] =>
  people
    .filter(({ women_only }) => women_only || !V4H.women)
    .sort((a, b) => Number(b.available_now) - Number(a.available_now));

function countText(count: number): Html {
  if (!count) return html`Nobody listed yet`;
  return count === 1
    ? html`1 person · tap the profile`
    : html`${count} people · tap a profile, swipe to compare`;
}

function sheet({ services, service, people }: Page): Html {
  // Noted while drawing, because again without an id redraws this service.
  V4H.svc = service.id;
  // For the first service `at - 1` is -1, and after the last there is no entry either; both give
  // undefined, and leaf then draws a disabled button.
  const at = services.indexOf(service);
  const shown = freeFirst(people);
  const { id, emoji, rates } = service;
  return html`<div id="hs-${id}" class="hi-s"><button class="link" ${tap('hireOpen')}>‹ Back</button><header class="sheet-h hi-h" data-leaves>${leaf(
    services[at - 1],
    -1,
  )}<h2>${emblem(emoji)} ${nameOf(service)}</h2>${leaf(services[at + 1], 1)}</header><div class="chips">${services.map(
    chip(service),
  )}</div>${
    rates.length > 0 &&
    html`<details class="hi-r"><summary>Standard rates</summary><dl class="x-facts">${rates.map(rate)}</dl></details>`
  }<h3>${countText(
    shown.length,
  )}</h3><label class="check"><input type="checkbox" ${V4H.women && 'checked'} ${on(
    'change',
    'womenOnly',
    self,
  )}>Women only (for work in your home)</label>${
    shown.length
      ? html`<ul class="hi-p">${shown.map(card(service))}</ul>`
      : html`<p class="mut">HQ is registering people for this now.</p>`
  }<div class="ct-f"><button class="btn gold wide" ${tap('hireForm', id)}>${
    shown.length ? html`Ask HQ to pick someone` : html`Ask HQ to find someone`
  }</button>${
    V4H.cmp.length > 1 &&
    html`<button class="btn wide" ${tap('v4Compare')}>Compare ${V4H.cmp.length}</button>`
  }</div></div>`;
}

const onScreen = (): HTMLElement | null =>
  isOpen('sheet') ? document.querySelector<HTMLElement>('#sheetInner .hi-s') : null;

/** Opens a service: in the place of the one that is open, or as it was left behind the open sheet. */
export async function hireService(id: string): Promise<void> {
  if (!lcNeed()) return;
  if (onScreen()) await leafTo(id);
  else if (isOpen('sheet') && backToSheet(`hs-${id}`)) await again(id);
  else await openPage(() => read(id), sheet);
  // Comes after the awaits, as the chosen chip is looked up in the sheet just drawn.
  toChip();
}

/** The service that was asked for last: an answer that comes after the next tap is not shown. */
let wanted = '';

async function leafTo(id: string): Promise<void> {
  wanted = id;
  try {
    const page = await read(id);
    // Tap A, then B: if A's answer comes last, `wanted` is B and A is dropped. The second check
    // covers a sheet closed during the read.
    if (wanted === id && onScreen()) sheetAgain(sheet(page));
  } catch (error) {
    tell(error);
  }
}

/** The open service once more, with what has been chosen meanwhile. */
async function again(id = V4H.svc): Promise<void> {
  // A failed read gives undefined and leaves the sheet as it is. The sheet is looked up after the
  // wait, since it may be gone by then.
  const page = await read(id).catch(() => undefined);
  const open = $(`hs-${id}`);
  if (page && open) redraw(open, sheet(page));
}

function toChip(): void {
  const chosen = onScreen()?.querySelector('.chips .on');
  if (chosen) k22Centre(chosen.parentElement!, chosen);
}

const MOST = 3;

/** Takes somebody into the comparison or out of it; the fourth takes the place of the first. */
function v4Cmp(id: number, wanted: boolean): void {
  // Removing the id first prevents duplicates and moves a repeated one to the end.
  V4H.cmp = [...V4H.cmp.filter(one => one !== id), ...(wanted ? [id] : [])];
  // One call adds at most one, so one shift is enough: with 4, 7, 9 kept, ticking 12 gives 7, 9,
  // 12, and the redraw below clears the tick of 4 if it is shown.
  if (V4H.cmp.length > MOST) {
    V4H.cmp.shift();
    toast(html`Compare up to ${MOST} people`);
  }
  if (onScreen()) void again();
}

export const v4Tick = (id: number, box: HTMLInputElement): void => v4Cmp(id, box.checked);

export function womenOnly(box: HTMLInputElement): void {
  V4H.women = box.checked;
  // People still fresh in V4H.ws are not asked for again; freeFirst applies the choice when the
  // sheet is drawn.
  void again();
}
