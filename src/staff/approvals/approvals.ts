/*
 * Shows the team what waits for approval and sends each decision to the server. `xTeam` fetches
 * the list, and `content` draws a card for each thing while noting its mark in `marks`. Every
 * button that decides ends in `decide`, which posts the new status together with that mark, so the
 * server can tell what the person had seen. A decided card stays where it is until the list is
 * drawn again, and after a decision about a business or listing the catalogue copy is read anew.
 */
import './approvals.css';
import { PV, provNow } from '../../places/catalogue/providers';
import { CAT_OK, EMO } from '../../places/catalogue/tables';
import { photosNeeded } from '../../places/limits';
import { xTeamOnly } from '../../server/account/team-only';
import { changedMeanwhile } from '../../server/changed/changed';
import { faces, oldAndNew } from '../../server/changed/old-stands';
import { readItems } from '../../server/copies/catalogue-copy';
import { api, img } from '../../server/requests/api';
import { sendOnce } from '../../server/requests/send-form';
import { dotted, type Html, html, label } from '../../shell/markup';
import { type Action, call, self, tap } from '../../shell/operations-table';
import { draw } from '../../shell/page';
import { empty, sheetHead } from '../../shell/parts/parts';
import { sure } from '../../shell/parts/sure';
import { workCard as card, workDone } from '../../shell/parts/work-card';
import { openSheet, panelOf } from '../../shell/sheets/sheets';
import { smallPhoto } from '../../shell/storage/light-copies';
import { money } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { BOAT_CLS } from '../../town/boats/fares';
import type { Word } from '../../words';
import { isOwn } from '../own';
import type { Decided, PendingBoat, PendingListing, PendingShop, PendingWork } from '../types';

/** New businesses, listings and boats wait until the team has looked at them. */

export async function xTeam(): Promise<void> {
  if (!xTeamOnly()) return;
  openSheet(html`<div><p class="mut" role="status">Loading…</p></div>`);
  // The placeholder itself is kept, so the answer is drawn into this opening of the sheet and not
  // into whatever the sheet holds by then.
  const place = panelOf('sheet')!.lastElementChild!;
  try {
    const work = await api<PendingWork>('GET', 'team/pending');
    // If the placeholder has left the page meanwhile, the answer is dropped. `content` does not
    // run then, so `marks` is not changed by a list that nobody sees.
    if (place.isConnected) draw(place, content(work));
  } catch (error) {
    draw(place, empty((error as Error).message));
  }
}

/** What each thing said when its card was drawn, or decided about. */
const marks = new Map<string, string | undefined>();

function content({ shops, items, boats }: PendingWork): Html {
  // The keys have to be the names in `KINDS`, because `decide` looks a mark up by the same string:
  // listing 12 is `items/12` in both places.
  for (const [kind, all] of Object.entries({ providers: shops, items, boats }))
    for (const { id, mark } of all) marks.set(`${kind}/${id}`, mark);
  const all = shops.length + items.length + boats.length;
  return html`${sheetHead(html`✅ Waiting for approval · ${all}`, {
    sub: html`Approve and it is live on the map and in the app straight away. The owner gets an SMS.`,
  })}${section('Shops', shops.map(shop))}${section('Listings', items.map(listing))}${section('Boats', boats.map(boat))}${
    all === 0 &&
    html`<div class="xt-empty"><i>🎉</i><h3>Nothing waiting</h3><p>New shops, listings and boats show here.</p></div>`
  }`;
}

/**
 * An empty list gives false instead of a section, so no heading stands without cards.
 */
const section = (title: Word, cards: Html[]): Html | false =>
  cards.length > 0 && html`<section><h3>${label(title)}</h3>${cards}</section>`;

/** What the server calls each kind, and how it says no. */
const KINDS = { providers: 'suspended', items: 'hidden', boats: 'suspended' } as const;
/**
 * These names are also part of the request path, as in `team/boats/7/status`, so renaming one
 * changes what the server is asked.
 */
type Kind = keyof typeof KINDS;

/**
 * There is no such button for something of one's own. `first` is what the first tap does; a caller
 * that passes undefined gets the default, which approves at once.
 */
const approve = (
  kind: Kind,
  { id, own }: { id: number; own?: boolean },
  name: string,
  first = tap('xTeamSet', kind, id, 'live', self),
): Html | false => !own && html`<button class="btn" aria-label="Approve ${name}" ${first}>Approve</button>`;

const open = (name: string, shows: Action): Html =>
  html`<button class="btn" aria-label="Open ${name}" ${tap(shows)}>Open</button>`;

/**
 * Unlike approving, this is offered for one's own things too. The status is not passed here:
 * `xTeamNo` picks it from `KINDS`.
 */
const refuse = (kind: Kind, id: number, name: string): Html =>
  html`<button class="btn" aria-label="Refuse ${name}" ${tap('xTeamNo', kind, id, self)}>✕</button>`;

/**
 * An empty phone adds nothing, so no lone plus sign follows the name.
 */
const who = (name: string, phone: string): Html => html`${name}${phone && ` +${phone}`}`;

const namesake = ({ name, area }: NonNullable<PendingShop['same']>[number]): Html =>
  html`<b>${html`there is a live ${area ? `${name}, ${area}` : name} already`}</b>`;

/**
 * `same` can be absent and then counts as empty. Each live business of the same name adds a bold
 * line of its own to the card.
 */
const shop = (one: PendingShop): Html => {
  const { id, slug, name, kind, area, owner, items, changes, same = [] } = one;
  return card(
    '🛍',
    html`${name}`,
    dotted(
      serverText(kind),
      area,
      who(owner.name, owner.phone),
      html`${items} [item|items]`,
      oldAndNew(changes),
      ...same.map(namesake),
      isOwn(one),
    ),
    html`${approve('providers', one, name)}${open(name, call('studioOpen', slug, 'profile'))}${refuse('providers', id, name)}`,
    { code: `shop ${id}` },
  );
};

function listing(one: PendingListing): Html {
  const { id, title, cat, price, shop_name, shop_status, photos, halal, shop } = one;
  // Only stays are held to a number of photos. With 5 needed and 3 there, 2 are lacking; with 6
  // there the result is -1, which is why the tests below ask for more than 0. While some are
  // lacking, the approve button leads to `k31Few` instead of `xTeamSet`.
  const lacking = cat === 'stay' ? photosNeeded(cat) - photos.length : 0;
  return card(
    EMO[CAT_OK(cat)] ?? '📦',
    html`${title}`,
    dotted(
      shop_name,
      price ? money(price) : html`no price`,
      shop_status !== 'live' && html`<span data-shop="${shop}">${html`shop not live yet`}</span>`,
      halal && html`<b>${html`says that all of it is halal: is it?`}</b>`,
      lacking > 0 && html`<b>${missing(lacking)}</b>`,
      isOwn(one),
    ),
    html`${approve('items', one, title, lacking > 0 ? tap('k31Few', self, photos.length, id) : undefined)}${open(title, call('qzwOpen', { id }))}${refuse('items', id, title)}`,
    { code: `item ${id}`, photos: photos.length > 0 && shown(photos, title) },
  );
}

/** What guests will see first; a tap shows one as large as it is. */
const shown = (photos: readonly string[], title: string): Html =>
  html`<div class="ap-ph hscroll">${photos.map(
    photo =>
      html`<a href="${img(photo)}" target="_blank" rel="noopener"><img src="${img(smallPhoto(photo))}" alt="${title}" loading="lazy" data-lost="remove"></a>`,
  )}</div>`;

const missing = (photos: number): Html => html`needs ${photos} more [photo|photos]`;

const boat = (one: PendingBoat): Html => {
  // What is not named here is gathered in `captain`, which therefore also holds the name of the
  // shop. `class` needs another name because it is a reserved word.
  const { id, name, number, class: kind, capacity, lifejackets, was, changes, ...captain } = one;
  return card(
    '🚤',
    html`${name} · ${number}`,
    dotted(
      captain.shop_name,
      label(BOAT_CLS[kind].name),
      html`${capacity} [seat|seats]`,
      html`${lifejackets} [life jacket|life jackets]`,
      was &&
        html`<b>${html`until now ${was.capacity} [seat|seats], ${was.lifejackets} [life jacket|life jackets]`}</b>`,
      who(captain.captain_name, captain.captain_phone),
      ...faces(changes),
      isOwn(one),
    ),
    html`${approve('boats', one, name)}${open(name, call('xTeamBoat', id))}${refuse('boats', id, name)}`,
    { code: `boat ${id}` },
  );
};

/** Whoever decides about something that is not as they saw it gets the list as it is now. */
async function decide(kind: Kind, id: number, status: string): Promise<Decided> {
  const thing = `${kind}/${id}`;
  const answer = await api<Decided | null>('POST', `team/${thing}/status`, {
    status,
    mark: marks.get(thing),
  }).catch(changedMeanwhile(xTeam));
  // The mark from the answer replaces the old one. Undo comes through here again and must send the
  // mark of the refused state, not of the one first drawn.
  marks.set(thing, answer?.mark);
  // An answer of null becomes an empty object, so callers can read `waits_for` without a check.
  return answer ?? {};
}

/**
 * An approved thing can still be hidden from guests, and `waits_for` names what holds it back.
 */
const approved = ({ waits_for }: Decided): Html => {
  if (waits_for === 'business') return html`✅ Approved: guests see it once its business is live`;
  if (waits_for === 'papers') return html`✅ Approved: guests see it once its papers are checked`;
  return html`✅ ${label('Live now|published')}`;
};

/** Approves something or refuses it; its card stays, and takes no more taps. */
export async function xTeamSet(
  kind: Kind,
  id: number,
  status: 'live' | 'pending' | (typeof KINDS)[Kind],
  button: HTMLButtonElement,
): Promise<void> {
  // Stays like this for a refusal; only an approval puts its own words in its place.
  let said = html`Done`;
  const send = async (): Promise<void> => {
    const decided = await decide(kind, id, status);
    if (status === 'live') said = approved(decided);
  };
  // When the sending did not succeed, the card keeps its buttons and nothing is said to be done.
  if (!(await sendOnce(button, send))) return;
  workDone(button);
  toast(said);
  if (kind === 'providers') {
    PV.at = 0;
    provNow();
    // Cards of this shop's listings may still say that it is not live. Those lines carry the
    // shop's id in `data-shop` and are rewritten in place, which leaves the other cards and their
    // decided state alone.
    if (status === 'live')
      for (const one of document.querySelectorAll(`[data-shop="${id}"]`))
        draw(one, html`its shop is live now`);
  }
  // A business brings its listings with it.
  if (kind !== 'boats') await readItems().catch(() => {});
}

/** Refuses something at the second tap; it can be taken back. */
export async function xTeamNo(kind: Kind, id: number, button: HTMLButtonElement): Promise<void> {
  // The first tap only puts the question, and nothing is sent until the second.
  if (!sure(button, 'Refuse it?')) return;
  const buttons = button.closest('.x-buttons')!;
  await xTeamSet(kind, id, KINDS[kind], button);
  // `xTeamSet` does not return whether it succeeded, so the done class on the card is what tells.
  // After a failed refusal the buttons stay and no Undo is offered.
  if (button.closest('.done'))
    draw(buttons, html`<button class="btn" ${tap('xTeamBack', kind, id, self)}>Undo</button>`);
}

/** What was refused waits again. */
export const xTeamBack = (kind: Kind, id: number, button: HTMLButtonElement): Promise<boolean> =>
  sendOnce(button, async () => {
    // Comes before the new list, which would otherwise be fetched without this thing in it. If it
    // throws, the list is not drawn again and the card stays as it was.
    await decide(kind, id, 'pending');
    await xTeam();
  });

/** A stay with few photos is approved by the second tap. */
export function k31Few(button: HTMLButtonElement, photos: number, id: number): unknown {
  // The number in the question is how many photos there are, not how many are lacking. From the
  // second tap on it is an ordinary approval.
  if (sure(button, html`Approve with ${photos}?`)) return xTeamSet('items', id, 'live', button);
}
