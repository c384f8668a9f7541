/*
 * Lets a guest say which captain is asked first for a boat-taxi ride, or leave that to the
 * operator. A foldable row shows what CHOICE holds; both setters replace CHOICE.captain as a whole
 * and then redraw that row in place. The list behind it is read anew for the boat class in BT.cls
 * and opens as 'sheet2', and a tap on one of its cards leads back to chooseCaptain. CHOICE
 * outlives the sheet: captainWish reads it when a ride is requested.
 */
import type { Captain, CaptainList } from './types';
import '../../shell/parts/steps.css';
import './choice.css';
import { api, img } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { dotted, type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { empty, sheetHead } from '../../shell/parts/parts';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { joined, tenths } from '../../shell/text/text';
import { serverText, wholeList } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { staying } from '../../shell/views/staying';
import { BT } from '../../town/boats/boat-quote';
import { CHOICE } from './chosen';

/** Who shall sail: a row of the boat taxi, and the list behind it. */

export function captainBlock(): Html {
  const { id, name } = CHOICE.captain;
  return html`<details id="v316cap" class="bt-answer"><summary>Your captain <b>${
    id ? name : html`Marhalo Zandrel picks for me`
  }</b></summary><div class="seg" role="group" aria-label="Your captain"><button aria-pressed="${String(!id)}" ${tap(
    'chooseAnyCaptain',
  )}>Marhalo Zandrel picks for me</button><button aria-pressed="${String(id > 0)}" ${tap('v316Capts')}>${
    id ? name : html`Choose a captain`
  }</button></div></details>`;
}

/** Draws the row with the current choice. */
const v316CapRe = (): void => redraw($('v316cap'), captainBlock());

export function chooseAnyCaptain(): void {
  // Id 0 stands for no particular captain: captainBlock tests it for the pressed button, and
  // captainWish then sends `pick` instead of an id.
  CHOICE.captain = { id: 0, name: '', pick: true };
  v316CapRe();
}

export function chooseCaptain(id: number, name: string): void {
  CHOICE.captain = { id, name, pick: false };
  closeSheet('sheet2');
  v316CapRe();
  toast(html`Your ride goes to ${name} first`);
}

/** Captains of the chosen class of boat; a tag keeps those who have it. */
export async function v316Capts(tag = ''): Promise<void> {
  // Without a tag the spread adds no key, so the query holds only the class.
  const asked = new URLSearchParams({ class: BT.cls, ...(tag && { tag }) });
  // Taken before the wait and asked after it, so that an answer which comes too late opens no
  // sheet.
  const still = staying();
  const list = await api<CaptainList>('GET', `captains?${asked}`).catch(tell);
  if (!list || !still()) return;
  const { captains, tags } = list;
  // One tag filters at a time. The one that is on passes an empty tag when tapped, which takes the
  // filter off, and either way the list is read again.
  openSheet(
    html`${sheetHead(html`Choose your captain`)}<div class="chip-row hscroll" role="group" aria-label="What captains say of themselves">${Object.entries(
      tags,
    ).map(
      ([key, text]) =>
        html`<button aria-pressed="${String(key === tag)}" ${tap(
          'v316Capts',
          key === tag ? '' : key,
        )}>${serverText(text)}</button>`,
    )}</div>${captains.length ? captains.map(card) : empty(html`No captains yet.`, false)}<p class="mut">The captain you choose gets your ride first for 3 minutes; if they are busy it goes to the next free captain.</p>`,
    'sheet2',
  );
}

const SAMPLE_PICTURE = '/assets/captains/sample-1.svg';

/**
 * Without a rating, or with 0, the text stays empty, so nobody appears as rated zero.
 */
const stars = ({ rating, reviews }: Captain): string => (rating ? `★ ${tenths(rating)} (${reviews})` : '');

/**
 * A sample profile carries a tag and gets no button, so it cannot be chosen from here.
 */
function card(captain: Captain): Html {
  const { id, photo, sample, boat, number, seats, years, languages, licence_seen, lifejackets, online, bio } =
    captain;
  // The fallback also goes into the tap, so the row and the toast have something to show for a
  // captain without a name.
  const name = captain.name || label('Captain').text;
  return html`<article class="x-box cc-c"><img src="${img(photo || SAMPLE_PICTURE)}" alt="" loading="lazy"><div><h3>${name}${
    sample && html` <small class="x-tag">Sample profile</small>`
  }</h3><p>${joined(boat, number)} · ${html`${seats} [seat|seats]`}${years != null && html` · ${years} [year|years] at sea`}</p><p>${dotted(
    wholeList(languages),
    stars(captain),
    licence_seen && html`licence seen`,
    lifejackets && html`${lifejackets} [life-jacket|life-jackets]`,
    online && html`<b class="good">online</b>`,
  )}</p>${bio && html`<p>${bio}</p>`}</div>${
    !sample &&
    html`<button class="btn" aria-label="Choose ${name}" ${tap('chooseCaptain', id, name)}>Choose</button>`
  }</article>`;
}
