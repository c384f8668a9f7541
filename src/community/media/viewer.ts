/*
 * Draws one picture or film of a post over the whole screen and leafs through the others in a
 * ring. The drawing happens in cmView: its buttons name it through the operations table, while the
 * layer's own handler and the swipe reach it through step. cmView notes the place in `shown` after
 * drawing, so buttons and fingers carry on from the same picture.
 */
import './viewer.css';
import { img } from '../../server/requests/api';
import { closeViewer, openViewer, viewerLayer } from '../../shell/back/viewer';
import { ki } from '../../shell/icons/icons';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { QZVid } from '../../shell/storage/light-copies';
import { takeTouch } from '../../shell/touch/touch';
import { cmRx } from '../reactions/summary';
import { k30Find } from '../state';
import type { SentMedia } from '../types';

/** The pictures and films of a post, one at a time and as large as the screen. */

const shown = { post: 0, index: 0 };

/**
 * Runs at each step. Adding the same `swipe` function again to a layer that already has it changes
 * nothing, so one touch is not handled twice.
 */
function overlay(): HTMLElement {
  const layer = viewerLayer('cmViewer', 'Photos and videos', step, cmViewClose);
  layer.addEventListener('touchstart', swipe, { passive: true });
  return layer;
}

const large = ({ kind, url, poster }: SentMedia): Html =>
  kind === 'video'
    ? html`<video src="${QZVid(img(url))}" poster="${img(poster)}" controls autoplay playsinline></video>`
    : html`<img src="${img(url)}" alt="">`;

export function cmView(id: number, index: number): void {
  const post = k30Find(id);
  const one = post?.media[index];
  // An unknown post or an index outside its media leaves the screen and `shown` as they were.
  if (!one) return;
  const { length } = post.media;
  // Adding the length keeps the remainder from going below zero: of 6 pictures, back from index 0
  // is (0 - 1 + 6) % 6 = 5.
  const other = (by: number): Html => tap('cmView', id, (index + by + length) % length);
  draw(
    overlay(),
    html`${large(one)}<button class="cm-x" aria-label="Close" ${tap('cmViewClose')}>${ki('close')}</button>${
      length > 1 &&
      html`<span class="cm-n">${index + 1} / ${length}</span><button class="cm-prev" aria-label="Previous" ${other(-1)}>‹</button><button class="cm-next" aria-label="Next" ${other(1)}>›</button>`
    }<footer>${cmRx(post, 'flat')}<span class="no-sw">${post.user.name}</span></footer>`,
  );
  Object.assign(shown, { post: id, index });
  openViewer('cmViewer');
}

/** After the last comes the first. */
function step(by: number): void {
  // The post is looked up again at each step; if it is gone the length is 0 and nothing moves.
  const length = k30Find(shown.post)?.media.length ?? 0;
  if (length > 1) cmView(shown.post, (shown.index + by + length) % length);
}

/** Further than this a finger leafs on, px. */
const FAR = 50;

/** Two fingers look closer, they do not leaf. */
function swipe({ touches: [from, second] }: TouchEvent): void {
  // A property holds one handler, so each new touch replaces the last one, and a second finger
  // removes it. The distance is tested first, so a short touch does not get as far as takeTouch.
  $('cmViewer')!.ontouchend = second
    ? null
    : ({ changedTouches: [to] }) => {
        const moved = to!.clientX - from!.clientX;
        if (Math.abs(moved) > FAR && takeTouch('media viewer')) step(moved < 0 ? 1 : -1);
      };
}

export const cmViewClose = (): void => closeViewer('cmViewer');
