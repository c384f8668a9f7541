/*
 * Shows the open requests by category, and a person's own on a page apart. RQ.cat holds the chosen
 * category: it is set first, then board draws the frame with grey lines, and list fetches the
 * requests and puts them in their place. openRequests does this for a tap, backToBoard for a form
 * that has been sent. The order matters, because both the pressed chip and the request to the
 * server are taken from RQ.cat.
 */
import './requests.css';
import { QZ_CATS } from '../../places/categories/business-categories';
import { needAccount } from '../../server/account/need-account';
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { SV } from '../../server/state';
import { ago } from '../../shell/calendar/dates';
import { dotted, emblem, type Html, html, label } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { empty, notLoaded, sheetHead } from '../../shell/parts/parts';
import { xRow } from '../../shell/parts/rows';
import { greyLines } from '../../shell/parts/skeleton';
import { backToSheet, sheetAgain } from '../../shell/sheets/sheet-stack';
import { openSheet } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import { xOffline } from '../../shell/toast';
import { toChosen } from '../../shell/touch/to-chosen';
import type { HelpRequest } from './types';

/** The board of requests: who needs what, and whoever has it makes an offer. */

/** The category that the board shows; empty for all. */
export const RQ = { cat: '' };

/**
 * The brackets hold the word for one and for several; the count before them decides.
 */
const offersText = (count: number): Html => html`${count} [offer|offers]`;

/**
 * Any status other than 'open' reads as closed.
 */
export const stateText = ({ status }: HelpRequest): Html =>
  status === 'open' ? label('Open|state') : label('Closed|state');

/** What is looked for: in the asker's words for those whom it went to, by its kind for everybody else. */
export const wanted = ({ body, sub, cat_name }: HelpRequest): Html =>
  body ? html`${body}` : html`${serverText(sub || cat_name)}`;

/** What is known of a request besides what is needed. */
export const about = ({ body, cat_name, sub, area, when, budget }: HelpRequest): Html =>
  dotted(
    (body || sub) && serverText(cat_name),
    body && serverText(sub),
    area,
    when,
    !!budget && html`budget ${money(budget)}`,
  );

/**
 * The order decides: whoever asked sees the offers, whoever has made an offer sees that, and only
 * then can a new one be made. Without `to` there is no button at all.
 */
function step({ id, mine, my_offer, to }: HelpRequest): Html | false {
  if (mine) return html`<button class="btn" ${tap('reqView', id)}>See offers</button>`;
  if (my_offer) return html`<button class="btn" ${tap('reqView', id)}>See your offer</button>`;
  return to !== undefined && html`<button class="btn" ${tap('reqOffer', to, id)}>Make an offer</button>`;
}

/**
 * The whole request goes to `wanted`, `about` and `step`, which choose by what the server has
 * filled in.
 */
const card = (request: HelpRequest): Html => {
  const { emoji, who, created_at, offers } = request;
  return html`<article class="x-box x-lines rq"><span class="rq-i">${emblem(emoji)}</span><div><h3>${wanted(request)}</h3><p>${about(
    request,
  )}</p><p>${dotted(who, html`${ago(created_at)} ago`, offersText(offers))}</p>${step(request)}</div></article>`;
};

/**
 * The chip for all has the empty key, so it is the pressed one while RQ.cat is empty.
 */
const chip = (key: string, name: Html): Html =>
  html`<button aria-pressed="${String(key === RQ.cat)}" ${tap('openRequests', key)}>${name}</button>`;

/**
 * `rqList` is the place that list fills later, and the id by which backToBoard finds this sheet.
 */
const board = (): Html =>
  html`${sheetHead(html`🙋 Requests`, {
    sub: html`${html`Say what you need — local businesses in that category send offers, you choose.`}${
      SV.user && html`<br><button class="link" ${tap('reqMine')}>My requests</button>`
    }`,
  })}<button class="btn gold wide" ${tap(
    'reqForm',
  )}>＋ Ask for something</button><div class="hscroll chip-row k22m">${chip('', html`All`)}${QZ_CATS.map(
    ([key, emoji, name]) => chip(key, html`${emblem(emoji)} ${serverText(name)}`),
  )}</div><div id="rqList">${greyLines()}</div>`;

/**
 * Needs the board to be in the sheet already, since it starts with the row of chips there.
 */
async function list(): Promise<void> {
  // Kept from before the wait. If one category is tapped and then another, the first answer finds
  // RQ.cat changed and is not drawn.
  const { cat } = RQ;
  toChosen(document.querySelector('#sheetInner .chip-row')!);
  let shown: Html;
  try {
    // Without a category the parameter is left out and the server is asked for all.
    const all = await api<HelpRequest[]>('GET', cat ? `requests?cat=${cat}` : 'requests');
    shown = all.length ? html`${all.map(card)}` : empty(html`No open requests here yet.`, false);
  } catch (error) {
    shown = notLoaded(error);
  }
  // What an earlier choice has asked for no longer counts.
  if (cat === RQ.cat) draw($('rqList'), shown);
}

/**
 * Without an argument the board opens at the category last shown. The chip for all passes an empty
 * string, which is an argument and so does replace it.
 */
export function openRequests(cat = RQ.cat): Promise<void> | void {
  // Stops before RQ.cat changes, so the category stays as it was.
  if (!SV.on) return void xOffline();
  RQ.cat = cat;
  openSheet(board());
  return list();
}

/** The board takes the place of a form that was sent: back does not lead to that any more. */
export function backToBoard(cat = RQ.cat): Promise<void> {
  // Comes before board(), which reads it to mark the chip.
  RQ.cat = cat;
  backToSheet('rqList');
  sheetAgain(board());
  return list();
}

/**
 * Uses the body without a fallback, unlike `wanted`, and adds the state, which the cards on the
 * board do not show.
 */
const own = (request: HelpRequest): Html => {
  const { id, emoji, body, offers, created_at } = request;
  return xRow(
    emoji,
    html`${body}`,
    call('reqView', id),
    dotted(stateText(request), offersText(offers), html`${ago(created_at)} ago`),
  );
};

export function reqMine(): Promise<void> | void {
  // Passes itself along as the call to carry on with, and stops here if there is no account yet.
  if (!needAccount(call('reqMine'))) return;
  return openPage<HelpRequest[]>(
    'requests?mine=1',
    all =>
      html`<div id="rqMine">${sheetHead(html`My requests`)}${
        all.length
          ? html`<div class="x-card">${all.map(own)}</div>`
          : empty(
              html`None yet.`,
              html`<button class="btn gold" ${tap('reqForm')}>＋ Ask for something</button>`,
            )
      }</div>`,
  );
}
