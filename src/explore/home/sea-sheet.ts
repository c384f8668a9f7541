/*
 * Draws a sheet that compares the trips of one kind, with a card for each. v331Exp sets the shared
 * "open" and waits briefly for boat facts; seaArea changes only the area. Both then call draw,
 * which builds the whole sheet anew from the catalogue, so "open" has to be right before that
 * call.
 */
import './sections.css';
import './sea-sheet.css';
import { starText } from '../../places/card/stars';
import { v36Area } from '../../places/catalogue/area-names';
import { boatOf, v331Boats, v331Cap } from '../../places/catalogue/boat-facts';
import { DB } from '../../places/catalogue/db';
import { qzExp, V331_SEA, v331Same } from '../../places/categories/sea-trips';
import { itemEntry } from '../../places/feed/feed';
import { listingPicture } from '../../places/listing-art/listing-art';
import { sumLine } from '../../places/prices/first-sum';
import type { CaptainCard, CatalogueItem } from '../../places/types';
import { img } from '../../server/requests/api';
import { wait } from '../../shell/clock';
import { ki } from '../../shell/icons/icons';
import { dotted, type Html, html, label } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { own } from '../../shell/own';
import { sheetHead, tag, tags } from '../../shell/parts/parts';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { grouped } from '../../shell/text/text';
import { serverText } from '../../shell/text/words';
import { goOn } from '../../shell/views/go-on';
import { staying } from '../../shell/views/staying';

/** Boats that sell the same trip, side by side: choose a boat and its captain, or let the app choose. */

const open = { kind: '', area: '' };

/**
 * The loose != null shuts out undefined as well but lets an id of 0 through. Items with a parentId
 * are left out.
 */
const trips = (): CatalogueItem[] =>
  DB.items.filter(item => item.srvId != null && !item.parentId && qzExp(item) === open.kind);

/**
 * A missing or zero price counts as infinite, so such trips come after priced ones of equal rank.
 * Two of them give Infinity - Infinity, which is NaN, and sort treats that as equal.
 */
const priceOf = ({ price }: CatalogueItem): number => price || Number.POSITIVE_INFINITY;

/** Those of the chosen area: put first by the team, liked most, cheapest. */
const shown = (): CatalogueItem[] =>
  trips()
    .filter(({ area }) => !open.area || v36Area(area) === open.area)
    .sort(
      (a, b) =>
        Number(b.featuredIn === open.kind) - Number(a.featuredIn === open.kind) ||
        (b.rating ?? 0) - (a.rating ?? 0) ||
        priceOf(a) - priceOf(b),
    );

/**
 * The longest wait for the boat facts, ms; after it the sheet is drawn with what there is.
 */
const PATIENCE = 1200;

/** Opens the comparison of the boats that sell a kind of trip. */
export async function v331Exp(kind: string, area = ''): Promise<void> {
  open.kind = kind;
  // Taken before the wait and asked after it, so that a late answer opens no sheet once it says
  // no.
  const still = staying();
  // What a slow line keeps back of the boats, the listings say well enough.
  await Promise.race([v331Boats(), wait(PATIENCE)]);
  if (!still()) return;
  const areas = areaNames();
  // No area means no trip of this kind at all, so the person is led on to v30Discover instead of
  // an empty sheet.
  if (!areas.length) return void goOn(call('v30Discover', 'exp'));
  // An area that none of these trips has would leave the list empty; it falls back to '', which
  // stands for all areas.
  open.area = areas.includes(area) ? area : '';
  draw();
}

/**
 * Read from all trips of the kind, not from the chosen area, so the other chips stay when one is
 * pressed.
 */
const areaNames = (): string[] => [...new Set(trips().map(({ area }) => v36Area(area)))];

export function seaArea(area: string): void {
  open.area = area;
  draw();
}

const draw = (): void => openSheet(v331ExpHTML());

/**
 * With prices 0, 120 and 90 the lowest is 90, as the 0 counts as infinite. When no trip has a
 * price the minimum stays infinite and the "from" part is left out.
 */
function introduction(list: readonly CatalogueItem[]): Html {
  const low = Math.min(...list.map(priceOf));
  const boats = html`${list.length} [boat|boats]`;
  return html`${dotted(boats, open.area, Number.isFinite(low) && html`from ${money(low)}`)}<br>${html`Choose a boat and captain, or let us pick the best one for your day.`}`;
}

const areaChip = (area: string, name: string | Html = area): Html =>
  html`<button aria-pressed="${String(open.area === area)}" ${tap('seaArea', area)}>${name}</button>`;

/**
 * The order of shown() decides more than the cards: the top picture is the first one found in it,
 * and "Any boat" books its first trip. That button needs at least two trips, and the chips at
 * least two areas.
 */
function v331ExpHTML(): Html {
  const list = shown();
  const areas = areaNames();
  const picture = list.find(item => item.photos?.[0])?.photos?.[0];
  return html`${picture && html`<img class="sea-top" src="${picture}" alt="" data-lost="remove">`}${sheetHead(
    label(own(V331_SEA, open.kind) ?? 'On the water'),
    { sub: introduction(list) },
  )}${areas.length > 1 && html`<div class="v45-subs hscroll k22m">${areaChip('', html`All`)}${areas.map(area => areaChip(area))}</div>`}${
    list.length > 1 &&
    html`<button class="btn gold wide" ${tap(call('closeSheet'), call('v42Book', list[0]!.id))}>Any boat — the best for me</button>`
  }${list.map(boatCard)}<button class="btn wide" ${tap(call('seaReels'))}>${ki('play')} Watch them as reels</button>`;
}

/**
 * Facts of the boat go before those of the listing, which fill in when boatOf finds none. The
 * picture then does the same as "See"; with a boat it calls v327Boat. "See" and "Book" put
 * closeSheet ahead of their own call.
 */
function boatCard(item: CatalogueItem): Html {
  const boat = boatOf(item);
  const name = boat?.name ?? item.boatName ?? item.name;
  const photo = boat?.photo ? img(boat.photo) : item.img;
  const captain = v331Cap(item);
  const see = [call('closeSheet'), call('xPlace', 'item', item.id)] as const;
  const page = boat ? [call('v327Boat', boat.id)] : see;
  return html`<article class="x-box sea-boat"><button class="sea-p" aria-label="${name}" ${tap(...page)}>${listingPicture(
    item,
    photo,
  )}</button><div class="sea-t">${item.featuredIn === open.kind && tags(tag(html`★ Featured`, 'gold'))}<b>${name}</b><p class="mut">${dotted(
    serverText(boat?.kind ?? item.boatKind ?? ''),
    !v331Same(item.name, name) && item.name,
  )}</p>${captain && captainLine(captain)}${
    boat?.badges?.length && html`<p class="mut">${boat.badges.slice(0, 3).map(serverText).join(' · ')}</p>`
  }<div class="sea-go"><b>${
    item.price ? sumLine(item) : html`Ask the price`
  }</b><button class="btn" ${tap(...see)}>See</button><button class="btn gold" aria-label="Book ${name}" ${tap(
    call('closeSheet'),
    call('v42Book', item.id),
  )}>Book</button></div></div></article>`;
}

function captainLine(captain: CaptainCard): Html {
  // Renamed to "sailed" because trips is already the function that lists the catalogue items.
  const { id, name, photo, rating, trips: sailed, headline } = captain;
  const text = html`<i>${photo ? html`<img src="${img(photo)}" alt="" data-lost="remove">` : ki('kofia')}</i><span><b>${html`Capt. ${name}`}</b>${
    rating && ` · ${starText(rating.stars)}`
  }${sailed && html` · ${grouped(sailed)} [trip|trips]`}</span>`;
  return html`<button class="sea-c" ${tap('v327Person', id)}>${text}</button>${
    headline && html`<p class="mut">${headline}</p>`
  }`;
}

/** Plays the trips of the kind, each boat by itself. */
export function seaReels(): void {
  // Takes trips() and not shown(), so the reels run in catalogue order and through all areas, even
  // while one is chosen.
  closeSheet();
  goOn(call('v30Reels', trips().map(itemEntry), 0));
}
