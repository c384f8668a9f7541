/*
 * Lets the team tap the map and choose what to correct there. While editing is on, a hook takes
 * the map's taps, gathers places, houses, lanes, listings and shops at that point as rows, and
 * shows the closest in a sheet whose buttons lead on to the editors. One flag, ME.on, decides
 * whether taps are taken; starting sets it and adds the bar at the foot, stopping clears it and
 * removes the bar. Points are compared in map units and turned into degrees for a new place.
 */
import '../foot-bar.css';
import './places.css';
import { renderMap } from '../../map/commit';
import { mcPlaceXY } from '../../map/ground/place-at';
import { MC } from '../../map/mc';
import { mcHit } from '../../map/moving/hit-test';
import { type MapTap, markOf } from '../../map/moving/map-taps';
import type { MapPoint } from '../../map/types';
import { llXY, metres, xyLL } from '../../map/units';
import { vb } from '../../map/view';
import { DB } from '../../places/catalogue/db';
import { v30Item } from '../../places/catalogue/find';
import { PL_CAT, PL_EMO } from '../../places/catalogue/place-types';
import { providerOf } from '../../places/catalogue/providers';
import { plKey } from '../../places/catalogue/public-places';
import { EMO, SM_EMO } from '../../places/catalogue/tables';
import { fullPage } from '../../places/page/full-page';
import type { PublicPlace, ShelaPlace } from '../../places/types';
import { xTeamOnly } from '../../server/account/team-only';
import { api } from '../../server/requests/api';
import { hideOverlay, overlayCloser, showOverlay } from '../../shell/back/overlays';
import { around, before } from '../../shell/hooks';
import { dotted, emblem, type Html, html, label } from '../../shell/markup';
import { type Action, call, tap } from '../../shell/operations-table';
import { $, insert } from '../../shell/page';
import { empty, sheetHead } from '../../shell/parts/parts';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { go } from '../../shell/views/views';
import { lookFor } from '../../town/houses/looks';
import { apart } from '../../town/streets/distance';
import { keepPlaces, teamPlaces } from './kept-list';

/** The team corrects the map where it stands: every tap lists what lies there, and leads to its editor. */

const ME = { on: false };

/**
 * The sheet is closed and the map brought up before editing starts, so that the bar and the first
 * tap belong to the map.
 */
export function meStart(): void {
  if (!xTeamOnly()) return;
  closeSheet();
  if (S.tab !== 'ramani') go('ramani');
  editMap();
  toast(html`✏️ Tap anything on the map — or empty ground to add a place`, 3500);
}

export function editMap(): void {
  // A second start would put a second bar into the frame.
  if (ME.on) return;
  ME.on = true;
  // Stopping doesn't remove this hook; it asks the flag at each tap and hands the tap on when
  // editing is off.
  around('mapTap', 'map editing', (next, tapped) => (ME.on ? meTap(tapped) : next(tapped)));
  before('go', 'map editing', tab => {
    // Leaving for another tab ends the editing, while a call that goes to the map itself lets it
    // run.
    if (ME.on && tab !== 'ramani') meStop();
  });
  insert(
    $('frame')!,
    'append',
    html`<section id="meBar" class="foot-bar" aria-label="Edit the map"><p><b>✏️ Editing the map</b><small class="mut">Tap a name, house, lane or empty ground</small></p><div class="x-two"><button class="btn" ${tap(
      'meReview',
    )}>📮 Inbox</button><button class="btn" ${tap('meStop')}>Done</button></div></section>`,
  );
  // Closing the overlay has to run meStop, so that the flag is cleared together with the bar.
  overlayCloser('meBar', meStop);
  showOverlay('meBar');
  renderMap();
  // What waits or is hidden lies there too.
  api<PublicPlace[]>('GET', 'team/places').then(keepPlaces, () => {});
}

/**
 * Can be called when nothing is being edited: the bar is looked up with ?. and may be gone.
 */
export function meStop(): void {
  ME.on = false;
  hideOverlay('meBar');
  $('meBar')?.remove();
  renderMap();
}

// ---- what lies at a point ----

interface Row {
  icon: string;
  title: Html;
  sub: Html;
  /**
   * One action, or several that run from a single tap, such as closing the sheet and then opening
   * a card.
   */
  action: Action | Action[];
  /** The lowest comes first: metres, or before all of them. */
  key: number;
}

/** What is tapped itself stands above houses, lanes and listings; they stand above what is only near. */
const TAPPED = -1;
const MOST = 10;

/** A finger reaches further in a wide view, m. */
export const reachIn = (width: number): number => Math.max(18, Math.min(60, metres(width) / 40));

/**
 * Answers the tap without calling next, so the map's usual response doesn't follow.
 */
function meTap({ px, py, at, on }: MapTap): true {
  const mark = markOf(on);
  const hit: Partial<Record<'sm' | 'item' | 'shop' | 'bld' | 'st', string>> = mcHit(px, py) ?? {};
  // The mark under the finger goes before what the hit test finds at the point.
  const tapped = (kind: 'sm' | 'item'): string | undefined =>
    (mark?.kind === kind ? mark.id : undefined) ?? hit[kind];
  const near = (place: MapPoint): number | undefined => {
    const away = apart(at, place);
    // Gives the metres, or undefined when out of reach. A view 1200 m wide reaches 30 m; at 400 m
    // the 10 m are raised to 18, and at 4000 m the 100 m are cut to 60.
    return away < reachIn(vb[2]) ? away : undefined;
  };
  const printed = tapped('sm');
  // A tap on a printed place that hits no house still offers the house that place belongs to, if
  // there is one.
  const house = hit.bld ?? (printed && MC.byPlace.get(printed)?.id);
  const item = v30Item(tapped('item') ?? '');
  const shop = hit.shop && providerOf(hit.shop);
  const rows = [
    ...teamPlaces().flatMap(place => {
      const spot = llXY(place.lat, place.lng);
      // A place whose own mark was tapped is listed however far its point lies from the finger;
      // the others must be within reach.
      const away = mark?.kind === 'plc' && mark.id === plKey(place) ? apart(at, spot) : near(spot);
      return away === undefined ? [] : publicRow(place, away);
    }),
    ...DB.shelaMap.flatMap(place => {
      // The tapped printed place gets -1 and so comes before the houses and lanes with 0; the
      // others get their distance.
      const key = place.id === printed ? TAPPED : near(mcPlaceXY(place));
      return key === undefined ? [] : printedRow(place, key);
    }),
    house && houseRow(house),
    hit.st && laneRow(hit.st),
    item && opens(EMO[item.cat] ?? '📦', item.name, html`Listing · open it`, fullPage('item', item.id)),
    shop && opens('🛍', shop.name, html`Business · open it`, fullPage('shop', shop.slug)),
  ].filter(row => typeof row === 'object');
  whatIsHere(xyLL(at).map(seven) as [number, number], rows);
  return true;
}

/**
 * Seven decimals of a degree of latitude are about a centimetre.
 */
const seven = (degrees: number): number => Number(degrees.toFixed(7));

/**
 * The card opens without meStop, so the editing goes on behind it; the same holds for a lane.
 */
const houseRow = (id: string): Row => ({
  icon: '🏠',
  title: html`${lookFor(id)?.name || html`House ${id}`}`,
  key: 0,
  sub: html`Name it, describe it, colours, photos`,
  action: [call('closeSheet'), call('buildingCard', id)],
});

const laneRow = (id: string): Row => ({
  icon: '🛣',
  title: html`Lane ${id}`,
  sub: html`Name this lane`,
  key: 0,
  action: [call('closeSheet'), call('streetCard', id)],
});

/** What is looked after elsewhere ends the editing. */
const opens = (icon: string, name: string, sub: Html, page: Action): Row => ({
  icon,
  title: html`${name}`,
  sub,
  key: 0,
  action: [call('closeSheet'), call('meStop'), page],
});

/**
 * The distance serves twice: rounded in the text, and unrounded as the key for sorting.
 */
const publicRow = ({ id, name, emoji, cat, kind, status }: PublicPlace, away: number): Row => ({
  icon: emoji || PL_EMO[cat] || '📍',
  title: html`${name}`,
  sub: dotted(
    status === 'pending' && html`⏳ waiting`,
    status === 'hidden' && html`Hidden from the map`,
    PL_CAT[cat] ? label(PL_CAT[cat]) : serverText(kind || 'Place'),
    html`${Math.round(away)} m · edit, move or hide`,
  ),
  action: call('v327PlEdit', id!),
  key: away,
});

/**
 * The key is not shown as a distance here, since it can be -1 for the place that was tapped.
 */
const printedRow = ({ id, no, name, industry, _hide }: ShelaPlace, key: number): Row => ({
  icon: _hide ? '🙈' : (SM_EMO[industry] ?? '📍'),
  title: html`${name} <span class="mut">· no. ${no}</span>`,
  sub: dotted(
    _hide && html`Hidden from the map`,
    html`Shela map`,
    label(industry),
    html`name it, change the type or hide it`,
  ),
  action: call('meSm', id),
  key,
});

/**
 * A single action and a list are both made into a list and spread into tap; the cast tells the
 * types that there is at least one.
 */
const row = ({ icon, title, sub, action }: Row): Html =>
  html`<button class="x-row" ${tap(...([action].flat() as [Action]))}><span class="x-row-i">${emblem(icon)}</span><span class="x-row-t"><b>${title}</b><small>${sub}</small></span><span class="x-row-go" aria-hidden="true">›</span></button>`;

function whatIsHere(at: [lat: number, lng: number], rows: Row[]): void {
  // Keys 4.2, -1, 12 and 0 come out as -1, 0, 4.2, 12. Sorting is stable, so rows with the same
  // key keep the order in which they were gathered: house, lane, listing, shop. What comes after
  // the tenth is left out.
  const first = rows.sort((a, b) => a.key - b.key).slice(0, MOST);
  openSheet(
    html`${sheetHead(html`✏️ What’s here?`, {
      sub: html`📌 ${at.map(degrees => degrees.toFixed(6)).join(', ')}`,
    })}<div class="x-stack"><button class="btn gold wide" ${tap('xTeamPlace', null, at)}>＋ Add a new place here</button></div>${
      first.length
        ? html`<div class="x-card">${first.map(row)}</div>`
        : empty(html`Nothing named right here yet.`, false)
    }`,
  );
}
