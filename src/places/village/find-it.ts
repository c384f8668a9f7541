/*
 * Runs the game from the draw of a place to the right tap. startFindIt puts the wanted id and a
 * count of tries into S.findIt, and as long as that is set, openShelaPlace passes its place to
 * findItTap instead of showing a card. A wrong guess gets a hint by distance and the game goes on;
 * the right one, or findItEnd, sets S.findIt back to null.
 */
import './find-it.css';
import { SEAFRONT, STREET_W } from '../../map/moving/fly-to';
import { around } from '../../map/moving/home';
import { animateVB } from '../../map/moving/transitions';
import { clock } from '../../shell/clock';
import { type Html, html, label } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { toast } from '../../shell/toast';
import { go } from '../../shell/views/views';
import type { Word } from '../../words';
import { square } from '../card/square';
import { SM_COLORS, SM_EMO } from '../catalogue/tables';
import type { ShelaPlace } from '../types';
import { shelaPlaces, smById } from './printed-map';
import { placeMarked, showPlace, smState } from './printed-state';

/** A game: one place of the printed map is named, and has to be found on the map of the village. */

export function startFindIt(): void {
  const places = shelaPlaces();
  // With 4 places, 0.5 gives index 2. An empty list gives undefined, and the game does not start.
  const place = places[Math.floor(clock.random() * places.length)];
  if (!place) return;
  S.findIt = { id: place.id, tries: 0 };
  // The place may be of any industry.
  smState.filter = 'all';
  // This also redraws the map, so it has to come after the filter is reset; otherwise the old
  // industry would still be the one drawn.
  showPlace(null);
  if (S.tab !== 'ramani') go('ramani');
  animateVB(around(SEAFRONT, STREET_W));
  setTimeout(() => toast(html`🎮 Find “${place.name}” — tap it on the map`), 700);
  openSheet(
    html`<div class="x-mid">${square(SM_COLORS[place.industry], SM_EMO[place.industry])}<h2>Find ${place.name}</h2><p>Number ${
      place.no
    } on the printed Shela map. Zoom into the street and tap the right building.</p><button class="btn gold wide" ${tap(
      'closeSheet',
    )}>I'm looking</button><button class="btn wide" ${tap('findItEnd')}>Give up</button></div>`,
  );
}

export function findItEnd(): void {
  // Cleared before placeMarked, so whatever redraws the map finds no game running.
  S.findIt = null;
  placeMarked();
  closeSheet();
  toast(html`Game ended`);
}

/** How warm a wrong guess is, by its distance in map units. */
const HINTS: [nearer: number, hint: Word][] = [
  [1.2, '🔥 Very close — next door!'],
  [3, '🙂 Warm — same quarter'],
  [Number.POSITIVE_INFINITY, '❄️ Cold — try the other end of the village'],
];

/**
 * The bracketed pair is resolved by the markup according to the count: 4 gives "in 4 tries".
 */
const found = ({ no }: ShelaPlace, tries: number): Html => html`No. ${no}, in ${tries} [try|tries]`;

/** A tap on a place while the game runs. */
export function findItTap(place: ShelaPlace): void {
  const game = S.findIt!;
  const wanted = smById(game.id);
  // Counted before the comparison, so the right tap is a try too.
  game.tries++;
  if (place.id !== game.id && wanted) {
    const away = Math.hypot(place.x - wanted.x, place.y - wanted.y);
    // The hints stand in rising order and the first limit above the distance wins: 1.5 gives warm,
    // exactly 3 gives cold. The infinite last limit makes sure that one is found.
    return toast(label(HINTS.find(([nearer]) => away < nearer)![1]));
  }
  // Without this the next tap on a place would be taken for another guess.
  S.findIt = null;
  showPlace(place.id);
  openSheet(
    html`<div class="x-mid"><p class="x-big">🎉</p><h2>Found it — ${place.name}</h2><p>${found(place, game.tries)}</p><button class="btn gold wide" ${tap(call('closeSheet'), call('startFindIt'))}>Another one</button><button class="btn wide" ${tap(
      'closeSheet',
    )}>${label('Done|button')}</button></div>`,
  );
}
