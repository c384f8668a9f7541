/*
 * Builds the sheet of one boat and starts the booking of what it offers. `v327Boat` gives
 * `openPage` the server path, the function that turns a page into markup, and `keptPage` as a
 * source for when only the phone's own data is at hand. That kept version is put together from the
 * catalogue's trips and the shared list in V327, and its `part` mark stops the sheet from claiming
 * what it cannot know. The small builders each return a piece of markup, or false where there is
 * nothing to tell. The Book buttons carry server ids, which `v327BookAct` turns back into
 * catalogue items.
 */
import type { Activity, BoatPage } from './types';
import '../../places/page/place-sheet.css';
import './boat-page.css';
import { unitText } from '../../places/catalogue/buying';
import { DB } from '../../places/catalogue/db';
import { itemBySrv } from '../../places/catalogue/find';
import { openers } from '../../places/lightbox/photo-row';
import { film } from '../../places/page/place-sheet';
import { firstSum } from '../../places/prices/first-sum';
import { img } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { dotted, type Html, html, label } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { sheetHead, tag, tags } from '../../shell/parts/parts';
import { closeSheet } from '../../shell/sheets/sheets';
import { v331IsVid } from '../../shell/storage/light-copies';
import { money0 } from '../../shell/text/money';
import { asWritten, grouped, tenths } from '../../shell/text/text';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { firstPhoto, V327 } from './fleet';
import { COMFORT, RULES } from './on-board';
import { firstName, v327Av, v327Stars } from './people';

/** The page of a boat: what it looks like, who sails it, what is on board and what it does. */

function strip(photos: readonly string[]): Html {
  // Without photos an empty figure still holds the place of the pictures.
  if (!photos.length) return html`<div class="xp-photos"><figure class="xp-ph big"></figure></div>`;
  // The first path that is not a clip serves as the still for all clips: for a clip followed by a
  // photo it is the photo. With clips alone it is undefined.
  const poster = firstPhoto(photos);
  // Clips go in too, so that over[i] belongs to photos[i]; leaving them out would shift the
  // openers that follow.
  const over = openers(photos.map(u => ({ u })));
  return html`<div class="xp-photos hscroll">${photos.map((path, i) =>
    v331IsVid(path)
      ? film({ url: path, poster }, over[i]!)
      : html`<figure class="xp-ph big"><img src="${img(path)}" alt="" loading="lazy" data-lost="parent">${over[i]}</figure>`,
  )}</div>`;
}

/** A page of which the phone knows only a part. */
type Shown = BoatPage & { part?: true };

/**
 * A missing hp means a sailing boat only on a whole page. The kept page has no hp at all, so with
 * `part` set nothing is said about it.
 */
const facts = ({ kind_label, length_m, hp, capacity, business, part }: Shown): Html =>
  dotted(
    serverText(kind_label),
    length_m && `${asWritten(length_m)} m`,
    hp ? html`${hp} hp` : !part && html`sails`,
    html`up to ${capacity} people`,
    business?.name,
  );

/**
 * A captain without stars is shown as new, while years or trips that are null or zero are simply
 * left out.
 */
const captainCard = (captain: NonNullable<BoatPage['captain']>): Html =>
  html`<button class="x-box bp-who" ${tap('v327Person', captain.id)}>${v327Av(captain, 54)}<span><small>Captain</small><b>${captain.name}</b><small>${dotted(
    v327Stars(captain.rating),
    captain.years && html`${captain.years} [year|years] at sea`,
    captain.trips && html`${grouped(captain.trips)} [trip|trips]`,
  )}</small></span><i class="x-row-go" aria-hidden="true">›</i></button>`;

const crewStrip = ({ crew, captain }: BoatPage): Html | false => {
  // The captain has a card already and may be listed in the crew as well. With captain 7 and crew
  // 7 and 9, only 9 remains; without a captain everybody stays.
  const others = crew.filter(({ id }) => id !== captain?.id);
  return (
    others.length > 0 &&
    html`<div class="bp-crew hscroll">${others.map(
      one =>
        html`<button ${tap('v327Person', one.id)}>${v327Av(one, 40)}<span><b>${firstName(one.name)}</b><small>${serverText(one.role_label)}</small></span></button>`,
    )}</div>`
  );
};

function onBoard({ comfort, rules }: BoatPage): Html {
  // A rule or value that RULES does not know becomes an empty list, which flatMap drops: shoes
  // 'off' is told, an unknown key is not. An unknown comfort key, in contrast, is shown below as
  // it came.
  const told = Object.entries(rules).flatMap(([rule, value]) => RULES[rule]?.[value] ?? []);
  return html`${
    comfort.length > 0 &&
    html`<h3>${label('On board|boat')}</h3>${tags(comfort.map(key => tag(COMFORT[key] ? label(COMFORT[key]) : key)))}`
  }${told.length > 0 && html`<p class="mut">${dotted(...told.map(label))}</p>`}`;
}

/** How long a trip takes: hours to the half, below one hour the minutes. */
function duration(minutes?: number | null): Html | false {
  if (!minutes) return false;
  // Rounds to half hours: 100 minutes are 3.33 halves, rounded to 3, so 1.5 h. The test for under
  // an hour uses the unrounded minutes, so 59 stays 59 min.
  const hours = Math.round(minutes / 30) / 2;
  return minutes < 60 ? html`${minutes} min` : html`${Number.isInteger(hours) ? hours : tenths(hours)} h`;
}

const activityRow = ({ id, name, title, minutes, shared, times, price = 0, unit }: Activity): Html => {
  const called = name ?? title ?? '';
  const item = itemBySrv(id);
  // A listing in the catalogue gets its sum from firstSum, which counts the people of the visit:
  // 900 each becomes 3,600 for four. One that the phone does not know shows its bare price and
  // unit.
  const { sum, of } = item ? firstSum(item) : { sum: money0(price), of: unitText(unit) };
  return html`<div class="bp-act"><span class="x-row-t"><b>${called}</b><small>${dotted(
    duration(minutes),
    shared ? html`Shared` : html`Private`,
    times,
  )}</small></span><span class="bp-price"><b>${sum}</b><small>${of}</small><button class="btn gold" aria-label="Book ${called}" ${tap(
    'v327BookAct',
    id,
  )}>Book</button></span></div>`;
};

/**
 * Inside the badge callback `label` is the badge's own text and hides the imported function of
 * that name. The line about coming activities cannot appear on a kept page, which exists only if
 * the boat has a trip.
 */
const boatPageHTML = (boat: Shown): Html =>
  html`${sheetHead(boat.name, { sub: facts(boat), tools: boat.rating && v327Stars(boat.rating) })}${strip(boat.photos)}${tags(
    boat.badges.map(({ label }) => tag(`✓ ${serverText(label)}`, 'good')),
  )}${boat.captain && captainCard(boat.captain)}${crewStrip(boat)}${boat.about && html`<p class="x-text">${boat.about}</p>`}${onBoard(
    boat,
  )}<h3>What this boat does</h3>${
    boat.activities.length
      ? html`<div class="x-card">${boat.activities.map(activityRow)}</div>`
      : html`<p class="mut">Activities coming soon.</p>`
  }<p class="bp-foot mut">The captain on your day may change; the boat, its comfort and its papers don't.</p>`;

/** What the phone itself knows of a boat: from its trips, and from the list of boats. */
function keptPage(id: number): Shown | undefined {
  const trips = DB.items.filter(({ boat }) => boat?.id === id);
  const boat = trips[0]?.boat;
  // A boat without a trip in the catalogue has no kept page, even if it stands in V327.fleet.
  if (!boat) return undefined;
  const { name, kind, seats, photo, captain } = boat;
  // Photos come from the list of boats if it has this one, even when its own list is empty;
  // otherwise the trip's single photo is used. Fields that trips do not carry are empty, so the
  // builders skip them.
  return {
    part: true,
    name,
    captain,
    kind_label: kind,
    capacity: seats,
    photos: V327.fleet.find(one => one.id === id)?.photos ?? (photo ? [photo] : []),
    badges: [],
    crew: [],
    comfort: [],
    rules: {},
    activities: trips.map(({ srvId, name, minutes, shared, price, unit }) => ({
      id: srvId!,
      name,
      minutes,
      shared,
      price,
      unit,
    })),
  };
}

/** Opens the page of a boat. */
export const v327Boat = (id: number): Promise<void> =>
  openPage(`boats/${id}/page`, boatPageHTML, () => keptPage(id));

/** Books one thing that the boat does. */
export function v327BookAct(id: number): void {
  closeSheet();
  const item = itemBySrv(id);
  // The catalogue's own id is passed on here, not the server's id that came in. A listing that is
  // not in the catalogue goes by its server id, as text, to v339Find.
  if (item) return void run(call('v42Open', item.id));
  toast(html`Opening…`);
  run(call('v339Find', String(id)));
}
