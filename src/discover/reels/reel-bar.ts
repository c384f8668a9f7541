/*
 * Draws the strip over the reels and the brief messages on top of them. The markup is only a
 * frame: v36Path fills its trail and filter badge, paintSound its sound button, and both find
 * their elements by id, so the frame must be on the page before they run. The trail is worked out
 * from V36.cur at each call, while the sound state is shared through V31.muted.
 */
import './reel-bar.css';
import { V31 } from '../../places/card/social';
import { ki } from '../../shell/icons/icons';
import { emblem, type Html, html, join, label } from '../../shell/markup';
import { call, setActions, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { storedText } from '../../shell/storage/stored';
import { serverText } from '../../shell/text/words';
import type { Word } from '../../words';
import { V36 } from '../state';
import { groupAt } from './reel-groups';
import { V36_DEF, v36CatName } from './reel-kinds';
import { pages } from './reel-pages';

/** The bar on top of the reels, and what the app says in passing. */

export const barMarkup = (): Html =>
  html`<header class="rl-h"><button aria-label="Back" ${tap('qzBack')}>${ki(
    'back',
  )}</button><div id="krPath"></div><button aria-label="Back to categories" ${tap('v36Pick', 0)}>${ki(
    'grid',
  )}<i id="krFn" hidden></i></button><button id="krSnd" aria-label="Sound" ${tap('v36Mute')}></button></header>`;

const crumb = (text: Html | string, mode: number): Html =>
  html`<button ${tap('v36Pick', mode)}>${text}</button>`;

/** Where the person is in the list; a tap beside the names opens the page of the thing. */
export function v36Path(): void {
  const group = groupAt(V36.cur);
  const entry = V36.flat[V36.cur];
  if (!group || !entry) return;
  const category = v36CatName(group.c);
  // The kind is left out where it adds nothing: when it equals the category's name or its V36_DEF
  // entry, or is plain Sights or Places.
  const kind = ![category, V36_DEF[group.c], 'Sights', 'Places'].includes(group.sb);
  const area = group.ar !== 'Zandrel' && group.sb !== 'Culture';
  const path = $('krPath')!;
  // The path as a whole opens the entry's page, while the buttons inside it carry their own
  // v36Pick: 0 for category, 1 for kind, 2 for area, 3 for title.
  setActions(path, call('v336Prof', entry.k));
  draw(
    path,
    html`<p>${crumb(label(category), 0)}${kind && html`<i>›</i>${crumb(serverText(group.sb), 1)}`}${area && html`<i>›</i>${crumb(group.ar, 2)}`}</p><button class="rl-t" ${tap(
      'v36Pick',
      3,
    )}>${entry.title}</button>`,
  );
  const badge = $('krFn')!;
  // A price range counts once, whether one or both ends are set: min 1000, max 5000 and top
  // together show 2.
  badge.hidden = chosen() === 0;
  badge.textContent = String(chosen());
}

/** How many parts of the filter are on. */
export const chosen = (): number =>
  Number(V36.f.min > 0 || V36.f.max > 0) + Number(V36.f.top) + Number(V36.f.book);

export function paintSound(): void {
  const button = $('krSnd')!;
  draw(button, ki(V31.muted ? 'mute' : 'sound'));
  button.setAttribute('aria-pressed', String(!V31.muted));
}

export function v36Mute(): void {
  V31.muted = !V31.muted;
  // Films already on the pages do not follow V31.muted by themselves, so each one is set here.
  for (const film of pages().querySelectorAll('video')) film.muted = V31.muted;
  paintSound();
}

let tipping: ReturnType<typeof setTimeout> | undefined;

export function v336Tip(text: Html): void {
  const strip = $('k6x');
  if (!strip) return;
  draw(strip, text);
  strip.classList.add('on');
  // Without this, the timer of an earlier text would take a newer one away before its 1900 ms are
  // over.
  clearTimeout(tipping);
  tipping = setTimeout(() => strip.classList.remove('on'), 1900);
}

const hinted = storedText('qz336-hint');

const HINTS: [sign: string, text: Word][] = [
  ['← →', 'more photos of this place'],
  ['↑ ↓', 'the next place'],
  ['▦', 'Categories: jump anywhere'],
];

/** Tells once what fingers can do. */
export function v36Hint(): void {
  // The mark is stored before anything is drawn, and the hint stays away if set returns something
  // falsy.
  if (hinted.get() || !hinted.set('1')) return;
  const box = $('krHint')!;
  draw(box, join(HINTS.map(([sign, text]) => html`<span><b>${emblem(sign)}</b>${label(text)}</span>`)));
  box.hidden = false;
  const hide = (): void => {
    box.hidden = true;
  };
  // Fingers go through it to the reel: the first one has understood.
  pages().addEventListener('pointerdown', hide, { once: true });
  setTimeout(hide, 4600);
}
