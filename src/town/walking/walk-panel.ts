import { searchField } from '../../shell/parts/search-field';
import '../../shell/parts/steps.css';
import './walk-panel.css';
import { locateQuietly } from '../../map/gps/gps';
import { around } from '../../map/moving/home';
import { animateVB } from '../../map/moving/transitions';
import { raftAt } from '../../map/overview/rafts';
import type { MapPoint } from '../../map/types';
import { mk, vb } from '../../map/view';
import { DB } from '../../places/catalogue/db';
import { xPlaceData } from '../../places/page/place-data';
import { sumLine } from '../../places/prices/first-sum';
import { readWords } from '../../places/search/fits';
import { syncHistory } from '../../shell/back/history';
import { type Stand, stand } from '../../shell/back/keyboard';
import { xsSnap } from '../../shell/explore/explore-sheet';
import { XS } from '../../shell/explore/explore-state';
import { ki } from '../../shell/icons/icons';
import { dotted, type Html, html, label, type Part } from '../../shell/markup';
import { call, on, run, tap, value } from '../../shell/operations-table';
import { $, draw, insert } from '../../shell/page';
import { empty } from '../../shell/parts/parts';
import { S } from '../../shell/state';
import { money } from '../../shell/text/money';
import { tenths } from '../../shell/text/text';
import { k29T, wholeText } from '../../shell/text/words';
import { go } from '../../shell/views/views';
import type { Word } from '../../words';
import { type BoatClass, btPrice } from '../boats/fares';
import { wayText } from '../boats/jetties';
import { goesNow } from '../boats/known-sea';
import { type BoatLeg, type TripChoice, tripTo } from '../boats/trip';
import { boatSteps, seaNow, targetRow, whereAmI, xRoute } from './directions';
import { panelOpen, walkPin } from './panel-state';
import type { FootWay } from './route';
import { wayNote } from './shore-words';
import { walkChanged, walkGo, walkToBoat } from './walk';
import { type WalkTarget, walkCands, walkFromLabel, walkPopular } from './walk-search';
import { saidHere, walkStart } from './walk-start';

/** "Walk me there": a panel over the map that leads to a place on foot, by boat or by donkey. */

/** What was typed last, the trip that was chosen last, and its place as long as the panel shows it. */
const V344 = {
  wq: '',
  trip: null as TripChoice | null,
  from: null as WalkTarget | null,
  bcls: 'slow' as BoatClass,
  bkind: 'shared' as 'shared' | 'private',
};

function origin(): Html {
  if (!walkStart()) return html`<b>${walkFromLabel()}</b>`;
  return html`${label('From|walk')} <b>${saidHere() ? walkFromLabel() : html`Where you are`}</b>`;
}

/** Where the keyboard was before. */
let from: Stand | undefined;

/** Whether the panel shows, for what lies under it too. */
function showPanel(on: boolean): void {
  $('k15w')!.classList.toggle('on', on);
  $('views')?.toggleAttribute('data-asks', on);
  syncHistory();
}

/** Opens the panel, with a place already chosen or a list to choose from. */
export function v344W(query = V344.wq, chosen = !query && openPlace()): void {
  if (!panelOpen()) from = stand();
  if (S.tab !== 'ramani') go('ramani');
  xsSnap('hide');
  const panel =
    $('k15w') ??
    insert(
      $('v-ramani')!,
      'append',
      html`<section id="k15w" role="dialog" aria-label="Walk me there" tabindex="-1"></section>`,
    );
  draw(
    panel,
    html`<header><h2>Walk me there</h2><button class="x-ib" aria-label="Close" ${tap('v344WClose')}>${ki('close')}</button></header><button id="k15From" class="wp-from" ${tap('walkFromMenu', 'whereToAgain')}>${origin()}</button>${searchField(
      'Where to?',
      on('input', 'v344WS', value),
      { id: 'k15To', value: query, placeholder: 'Place, house no. (S123), jetty…' },
    )}<div id="k15Res" tabindex="-1"></div>`,
  );
  showPanel(true);
  void v344WS(query);
  panel.focus({ preventScroll: true });
  if (chosen) v344Pick(chosen);
  else setTimeout(() => $('k15To')?.focus(), 60);
  void locateQuietly().then(found => {
    if (!found || !panelOpen()) return;
    draw($('k15From'), origin());
    if (V344.from) v344Pick(V344.from);
    else void v344WS(V344.wq);
  });
}

/** Back from saying where the way begins: a place that was chosen stays chosen. */
export const whereToAgain = (): void => v344W(V344.wq, V344.from ?? false);

/** The place whose sheet stands open: somebody who reads about it is led there. */
function openPlace(): WalkTarget | false {
  const { mode, place } = XS;
  const { name, xy } = (mode === 'place' && place && xPlaceData(place.kind, place.id)) || {};
  return !!name && !!xy && { n: name, s: '', x: xy[0], y: xy[1], e: '📍' };
}

/** Closes the panel. The chosen place lay below it and would end up under the sheet: unless the map moves for
 * another reason, it comes into the part that stays free. */
export function v344WClose(moves = false): void {
  if (!panelOpen()) return;
  showPanel(false);
  if (S.tab === 'ramani' && XS.state === 'hide') xsSnap('peek');
  from?.back();
  const { at } = walkPin;
  if (at && !moves) animateVB(around([at.x, at.y], vb[2]), 450);
}

/** Shows something else under the field, from its top; whoever got there by keyboard stays in it. */
function show(content: Html): void {
  const list = $('k15Res')!;
  const held = list.contains(document.activeElement);
  draw(list, content);
  $('k15From')!.hidden = list.querySelector('.wp-ask') !== null;
  $('k15w')!.scrollTop = 0;
  if (held) list.focus({ preventScroll: true });
}

const row = (target: WalkTarget): Html => targetRow(target, tap('v344Pick', target));

const MOST = 14;

/** Shows the places that fit what was typed. */
export async function v344WS(text: string): Promise<void> {
  Object.assign(V344, { wq: text.trim(), from: null });
  if (V344.wq) await readWords();
  // Somebody may have gone on while that came.
  if (V344.from || V344.wq !== text.trim()) return;
  const found = V344.wq ? walkCands(V344.wq, MOST) : walkPopular();
  show(
    !found.length && V344.wq.length > 1
      ? empty(html`No place by that name. Try a house number such as S123, a jetty, or a mosque.`, false)
      : html`${!V344.wq && html`<h3>Often asked for</h3>`}${found.map(row)}`,
  );
}

// ---- the ways to the chosen place ----

const VILLAGE = 36;

/** Less room than this share of the map beside the panel is no room for the place. */
const BESIDE = 0.2;

/** Shows the place in the middle of what the panel leaves free of the map: beside it, else below it. */
function flyClear([x, y]: MapPoint): void {
  const [panel, map] = [$('k15w')!, $('mapwrap')!];
  const left = panel.offsetLeft / map.offsetWidth;
  const right = left + panel.offsetWidth / map.offsetWidth;
  const foot = (panel.offsetTop + panel.offsetHeight) / map.offsetHeight;
  const beside = 1 - right > BESIDE;
  const [, , w, h] = mk(x, y, Math.min(vb[2], VILLAGE));
  const [aside, up] = beside ? [right, 0] : [left, Math.max(0.36, foot)];
  animateVB(mk(x - (aside / 2) * w, y - (up / 2) * h, w), 650);
}

const head = ({ n, s }: WalkTarget, back: Html): Html =>
  html`<div class="wp-head"><p><b>${n}</b><small class="mut">${s}</small></p>${back}</div>`;

const onFoot = (walk: FootWay, leads: boolean): Html =>
  html`<section class="x-box tr-way ${leads && 'best'}"><h3>On foot · ${walk.min} min <small>${tenths(walk.m / 1000)} km</small></h3>${wayNote(
    walk,
  )}<button class="btn wide ${leads && 'gold'}" ${tap('v344Go', 'walk')}>Start walking</button></section>`;

function byBoat(boat: BoatLeg, name: string, leads: boolean): Html {
  const title = leads
    ? html`Walk, boat, walk · about ${boat.min} min <small>Across the water</small>`
    : html`Or by boat · about ${boat.min} min`;
  const { stays, note } = seaNow(boat);
  return html`<section class="x-box tr-way ${leads && 'best'}"><h3>${title}</h3>${boatSteps(boat, name)}${note}<div class="x-buttons">${
    !stays && html`<button class="btn ${leads && 'gold'}" ${tap('v344Boat')}>Book a boat</button>`
  }<button class="btn" ${tap('v344Go', 'jetty')}>Walk to the jetty</button></div></section>`;
}

/** Marks the place on the map and compares the ways there; first it must be known where they begin. */
export function v344Pick(target: WalkTarget): void {
  const { x, y, n } = target;
  if (raftAt([x, y])) return xRoute(x, y, n);
  walkPin.at = { x, y, n };
  walkChanged();
  V344.from = target;
  const change = html`<button class="x-link" ${tap('v344WS', V344.wq)}>Change</button>`;
  if (walkStart()) showWays(target, change);
  else show(html`${head(target, change)}<h3 class="wp-ask">Where are you?</h3>${whereAmI('whereToAgain')}`);
  flyClear([x, y]);
}

function showWays(target: WalkTarget, change: Html): void {
  const { x, y, n } = target;
  const trip = tripTo([x, y], n);
  V344.trip = trip;
  const { walk, boat } = trip;
  const leads = boat !== null && (!walk || !!walk.wet || (walk.min > 25 && boat.min < walk.min));
  const donkey = boat
    ? html`To the jetty, or along the land`
    : html`Along the land, with the owner walking beside you`;
  show(
    html`${head(target, change)}${walk && !leads && onFoot(walk, true)}${boat && byBoat(boat, n, leads)}${walk && leads && !walk.wet && onFoot(walk, false)}${
      !walk &&
      !boat &&
      html`<p>We could not work out the way from here.</p><button class="x-link" ${tap('v344Go', 'walk')}>Show it on the map</button>`
    }<button class="x-row" ${tap('v344Donkey')}><span class="x-row-i">🫏</span><span class="x-row-t"><b>Go by donkey</b><small>${donkey}</small></span></button>`,
  );
}

/** Starts the walk to the place, or to the jetty from which the boat leaves. */
export function v344Go(kind: 'walk' | 'jetty'): void {
  const { trip } = V344;
  if (!trip) return;
  v344WClose(walkStart() !== null);
  const { boat, to, name } = trip;
  if (kind === 'jetty' && boat) walkToBoat(boat, to, name);
  else walkGo(...to, name);
}

// ---- the boat ----

const CLASSES: [BoatClass, name: Word, note: Word][] = [
  ['slow', 'Slow boat', '9–25 hp, the everyday boat'],
  ['speed', 'Speedboat', '40–60 hp, faster'],
  ['sail', 'Dhow', 'Under sail, when the wind allows'],
];
const KINDS: ['shared' | 'private', name: Word, note: Word][] = [
  ['shared', 'Shared seat', 'Split with other riders'],
  ['private', 'Whole boat', 'Just your group'],
];

const choice = (name: Word, note: Word, chosen: boolean, action: Html, price?: Part): Html =>
  html`<button class="pick-b" aria-pressed="${String(chosen)}" ${action}><b>${label(name)}</b><small>${label(note)}</small>${price}</button>`;

export function v344Boat(): void {
  const boat = V344.trip?.boat;
  if (!boat || !V344.from) return;
  const { A, B } = boat;
  const goes = CLASSES.filter(([key]) => goesNow(A.j, B.j, key));
  draw(
    $('k15Res'),
    html`${head(
      { ...V344.from, n: wayText(A.j.name, B.j.name), s: '' },
      html`<button class="x-link" ${tap('v344Pick', V344.from)}>‹ Back</button>`,
    )}<h3>Which boat?</h3><div class="wp-cs">${goes.map(([key, name, note]) =>
      choice(
        name,
        note,
        (goes.find(([one]) => one === V344.bcls) ?? goes[0])?.[0] === key,
        tap('chooseBoatClass', key),
        html`<span>${money(btPrice(A.j, B.j, key).seat)} a seat</span>`,
      ),
    )}</div><h3>Share it, or the whole boat?</h3><div class="wp-cs">${KINDS.map(([key, name, note]) =>
      choice(name, note, V344.bkind === key, tap('chooseBoatKind', key)),
    )}</div><button class="btn gold wide" ${tap('v344BoatGo')}>Continue</button>`,
  );
}

export function chooseBoatClass(boat: BoatClass): void {
  V344.bcls = boat;
  v344Boat();
}

export function chooseBoatKind(kind: 'shared' | 'private'): void {
  V344.bkind = kind;
  v344Boat();
}

export function v344BoatGo(): void {
  const boat = V344.trip?.boat;
  if (!boat) return;
  v344Go('jetty');
  const { bcls, bkind } = V344;
  setTimeout(() => run(call('openBoat', boat.A.j.id, boat.B.j.id, { cls: bcls, kind: bkind })), 450);
}

// ---- the donkey ----

export function v344Donkey(): void {
  const { trip, from } = V344;
  if (!trip || !from) return;
  const rides = DB.items
    .filter(
      ({ name, sub, cat }) =>
        cat !== 'shop' && /donkey|punda/i.test(`${name} ${sub}`) && !/sanctuary|adopt/i.test(name),
    )
    .slice(0, 6);
  show(
    html`${head(
      { ...from, n: k29T('Go by donkey to {1}', wholeText(trip.boat?.A.j.name) || trip.name), s: '' },
      html`<button class="x-link" ${tap('v344Pick', from)}>‹ Back</button>`,
    )}<p>Donkeys go where there are no cars: through the lanes, along the shore and to the jetty. The owner walks beside you.</p>${rides.map(
      ride =>
        html`<button class="x-row" ${tap(call('v344WClose', true), call('xPlace', 'item', ride.id))}><span class="x-row-i">🫏</span><span class="x-row-t"><b>${
          ride.name
        }</b><small>${dotted(ride.shop?.name, ride.area, ride.price > 0 && sumLine(ride, true))}</small></span></button>`,
    )}${
      !rides.length &&
      empty(
        html`No donkey rides are listed yet.`,
        html`<button class="btn" ${tap(call('v344WClose'), call('hireOpen'))}>Ask for a donkey</button>`,
      )
    }`,
  );
}
