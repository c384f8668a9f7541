/*
 * Takes a destination from a search row, a listing or another screen and chooses between walking
 * at once and a sheet that compares the ways. The choice is kept in `trip`, which the buttons of
 * that sheet read later, so it is set before the sheet opens. A request is decided at once with
 * the start known so far, and again if the phone then finds a position. The rest is the search for
 * a destination and the choice of a starting point.
 */
import { searchField } from '../../shell/parts/search-field';
import { careFor, knownSea, wayNow } from '../boats/known-sea';
import { refusal } from '../boats/may-go';
import { boatFor } from '../boats/which-boat';
import './directions.css';
import { locateQuietly } from '../../map/gps/gps';
import { v30Item } from '../../places/catalogue/find';
import { readWords } from '../../places/search/fits';
import { closeOverlay, openOverlays } from '../../shell/back/overlays';
import { emblem, type Html, html, type Part } from '../../shell/markup';
import { call, on, run, tap, value } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { sheetHead, tag } from '../../shell/parts/parts';
import { xRow } from '../../shell/parts/rows';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { money } from '../../shell/text/money';
import { tenths } from '../../shell/text/text';
import { wholeText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { go } from '../../shell/views/views';
import { type BoatLeg, type TripChoice, tripTo } from '../boats/trip';
import { walkFromPoint, xXY } from '../streets/distance';
import { toRaft } from './afloat';
import { awayText } from './on-foot';
import { panelOpen, walkPin } from './panel-state';
import type { FootWay } from './route';
import { wayNote } from './shore-words';
import { endWalk, streetsFollow, walkGo, walkToBoat } from './walk';
import { type WalkTarget, walkCands, walkFromLabel, walkPopular } from './walk-search';
import { saidHere, walkStart } from './walk-start';
import { WALK } from './walk-state';

/** Directions to a place: on foot, or on foot and by boat. */

/** The trip that was asked for last. */
let trip: TripChoice | null = null;

/** A walk this short needs no other way, minutes. */
const SHORT = 25;

/**
 * Chooses between starting the walk and showing the sheet of ways. It can run more than once for
 * one request, and each run that gets as far as tripTo replaces `trip`.
 */
function decide(x: number, y: number, name: string): void {
  // Nobody knows where the way begins: the person is asked.
  if (!walkStart()) return walkGo(x, y, name);
  // When streetsFollow answers true this run ends here, and the decision is left to the callback
  // it was given.
  if (streetsFollow(() => decide(x, y, name))) return;
  trip = tripTo([x, y], name);
  const { walk, boat } = trip;
  // With a boat on offer, a dry walk wins if it takes at most 25 min or no longer than the boat:
  // 22 min against 12 starts walking, 40 against 30 opens the sheet. A wet walk opens the sheet
  // however short it is. Without a boat the walk starts even if tripTo found no way on foot.
  const onFoot = !boat || (walk && !walk.wet && (walk.min <= SHORT || walk.min <= boat.min));
  if (!onFoot) return xTripSheet();
  walkGo(x, y, name);
  if (walk && boat && walk.min > 15)
    toast(html`${walk.min} min on foot · a boat takes about ${boat.min} min — tap ⛵ Boat taxi`, 4500);
}

/**
 * The number of the newest request; a position that arrives for an older one is dropped by
 * comparing it with `mine`.
 */
let requests = 0;

/** Leads to a point, and once more from the person as soon as they have been found. */
export function xRoute(x: number, y: number, name: string): void {
  closeSheet('sheet2');
  closeSheet();
  for (const shown of openOverlays()) closeOverlay(shown);
  if (panelOpen()) run(call('v344WClose', true));
  walkPin.at = null;
  if (S.tab !== 'ramani') go('ramani');
  // Counted before the raft check, so that asking for a place on the water also cancels the second
  // decision of an earlier request.
  const mine = ++requests;
  if (toRaft([x, y])) return;
  decide(x, y, name);
  void locateQuietly().then(found => {
    // A start that the person has set by hand outranks the phone, so the way is not worked out
    // again over it.
    if (!found || mine !== requests || saidHere() || !walkStart()) return;
    toast(html`📍 Starting from where you are`);
    // Without a start, the first decision left the map waiting for a tap; that wait ends before
    // the walk is decided anew.
    if (WALK.picking) endWalk();
    decide(x, y, name);
  });
}

/** Leads to a listing from wherever it is shown. */
export function k29Walk(id: string): void {
  const item = v30Item(id);
  const at = item && xXY(item);
  if (!at) return toast(html`This one has no place on the map yet`);
  xRoute(...at, item.name);
}

const step = (icon: string, text: Part): Html =>
  html`<li><span aria-hidden="true">${emblem(icon)}</span>${text}</li>`;

export const boatSteps = ({ A, B, pr, w1, w2 }: BoatLeg, name: string): Html =>
  html`<ol class="tr-steps">${step('🚶', html`Walk ${w1} min to ${wholeText(A.j.name)}`)}${step(
    '⛵',
    html`Boat to ${wholeText(B.j.name)} · ~${pr.minutes} min · ${money(pr.seat)} a seat or ${money(pr.private)} the boat`,
  )}${step('🚶', html`Walk ${w2} min to ${name}`)}</ol>`;

/** Whether the sea keeps in a boat that is asked for now, and what to say of it. */
export function seaNow({ A, B }: BoatLeg): { stays: boolean; note: Html | false } {
  // The sea is judged for the boat that boatFor picks between these two jetties, at the time the
  // sheet is drawn.
  const way = wayNow(A.j, B.j, boatFor(1, A.j, B.j));
  const why = refusal(way, knownSea);
  // A refusal comes first; the advice of careFor is asked for only when `why` is empty. If both
  // are empty, no note is shown.
  const says = why || careFor(way);
  return { stays: why !== '', note: says !== '' && html`<p class="${why ? 'bad' : 'mut'}">${says}</p>` };
}

function byBoat(boat: BoatLeg, { walk, name }: TripChoice): Html {
  // Equal times do not count as faster, and without a way on foot there is nothing to compare;
  // both cases get the plain "By boat" tag.
  const faster = walk && boat.min < walk.min;
  // When the sea keeps the boat in, only the booking button goes: the walk to the jetty and the
  // last part stay on offer.
  const { stays, note } = seaNow(boat);
  return html`<section class="x-box tr-way best"><h3>🚶 + ⛵ + 🚶 · about ${boat.min} min ${tag(faster ? html`Fastest` : html`By boat`, 'gold')}</h3>${boatSteps(
    boat,
    name,
  )}${note}<div class="x-stack">${
    !stays &&
    html`<button class="btn gold wide" data-main ${tap('xTripGo')}>⛵ Book the boat &amp; go</button>`
  }<button class="btn wide" ${tap(
    'xTripJetty',
  )}>🚶 Walk to the jetty</button><button class="x-link" ${tap('xTripLast')}>I'm off the boat — walk the last part</button></div></section>`;
}

/**
 * Its button shares xTripLast with the "off the boat" link, since both walk from the present start
 * straight to the destination.
 */
const onFoot = (walk: FootWay): Html =>
  html`<section class="x-box tr-way"><h3>🚶 Walk all the way · ${walk.min} min</h3><p>${tenths(walk.m / 1000)} km · ${html`Along the footpaths`}</p>${wayNote(
    walk,
  )}<button class="btn gold wide" ${tap('xTripLast')}>Start walking</button></section>`;

function xTripSheet(): void {
  if (!trip) return;
  openSheet(
    html`${sheetHead(html`To ${trip.name}`, {
      sub: trip.walk ? html`Two ways to go` : html`Across the water — walk, boat, walk`,
    })}${trip.boat && byBoat(trip.boat, trip)}${trip.walk && onFoot(trip.walk)}`,
  );
}

/** Walks to the jetty and asks for the boat. */
export function xTripGo(): void {
  // Held in a constant, so the delayed call below still names these two jetties if `trip` is
  // replaced in the meantime.
  const boat = trip?.boat;
  if (!boat) return;
  xTripJetty();
  setTimeout(() => run(call('openBoat', boat.A.j.id, boat.B.j.id, { cls: 'slow' })), 450);
}

export function xTripJetty(): void {
  closeSheet();
  if (trip?.boat) walkToBoat(trip.boat, trip.to, trip.name);
}

export function xTripLast(): void {
  closeSheet();
  if (trip) walkGo(...trip.to, trip.name);
}

// ---- where to? ----

/** A place that somebody can be led to, and how far it is from where they are. */
export const targetRow = ({ n, s, x, y, e }: WalkTarget, action: Html): Html =>
  html`<button class="x-row" ${action}><span class="x-row-i">${emblem(e)}</span><span class="x-row-t"><b>${n}</b><small>${s}</small></span
    ><small class="mut">${walkFromPoint() && emblem(awayText({ x, y }))}</small></button>`;

/**
 * toFixed returns text, so Number turns it back for xRoute: 412.3456 is passed on as 412.35.
 */
const row = (target: WalkTarget): Html =>
  targetRow(target, tap('xRoute', Number(target.x.toFixed(2)), Number(target.y.toFixed(2)), target.n));

/** Asks where to go. */
export function xDir(query = ''): void {
  if (S.tab !== 'ramani') go('ramani');
  openSheet(
    html`${sheetHead(html`Where to?`)}<div class="tr-from"><button id="wpFrom" ${tap('walkFromMenu', 'xDir')}>${walkFromLabel()}</button>${searchField(
      'Where to?',
      on('input', 'xDirSearch', value),
      { id: 'wpTo', value: query, placeholder: 'Search a place, house no. (S123), jetty…' },
    )}</div><div id="wpRes"></div>`,
  );
  // Runs after openSheet, because the search reads the field `wpTo` and draws into `wpRes`, both
  // of which the sheet creates.
  void xDirSearch(query);
  setTimeout(() => $('wpTo')?.focus(), 80);
  // Only the label of the start is redrawn when a position comes, so whatever has been typed by
  // then stays.
  void locateQuietly().then(found => {
    if (found) draw($('wpFrom'), walkFromLabel());
  });
}

export async function xDirSearch(text: string): Promise<void> {
  const asked = text.trim();
  if (asked) await readWords();
  // The wait above lets the field change or the sheet close. A search for "S1" that resumes when
  // the field says "S123" draws nothing, and a missing field never equals the text.
  if ($<HTMLInputElement>('wpTo')?.value.trim() !== asked) return;
  const found = asked ? walkCands(asked) : walkPopular();
  // A single letter without a match gives an empty list rather than the message.
  const none = asked.length > 1 && !found.length;
  draw(
    $('wpRes'),
    html`${!asked && html`<h3>Popular</h3>`}${
      none
        ? html`<p class="mut">No place by that name — try a house number like S123, or ask Yavo.</p>`
        : html`<div class="x-card">${found.map(row)}</div>`
    }`,
  );
}

/** The screens that ask where to go: their list, and how they make room for the map. */
const SCREENS = {
  xDir: { list: 'wpRes', close: call('closeSheet') },
  whereToAgain: { list: 'k15Res', close: call('v344WClose') },
} as const;

/** The two ways to say where a walk starts; then the screen that asked comes back. */
export function whereAmI(screen: keyof typeof SCREENS): Html {
  // The order matters: the phone becomes the start and the map is centred before the asking screen
  // is opened again.
  const here = [call('fromPhone'), call('centreMe'), call(screen)];
  // The screen closes first to leave the map free for the tap; its name goes along to walkPickPin.
  const pin = [SCREENS[screen].close, call('walkPickPin', screen)];
  return html`<div class="x-card">${xRow('📍', 'My location (GPS)', here, 'Best outside the narrow lanes')}${xRow(
    '📌',
    'Tap the map where I am',
    pin,
    'Snaps to the nearest lane — works offline',
  )}</div>`;
}

/**
 * Puts the two choices in place of the results, in whichever list the asking screen owns.
 */
export function walkFromMenu(screen: keyof typeof SCREENS): void {
  draw($(SCREENS[screen].list), whereAmI(screen));
}
