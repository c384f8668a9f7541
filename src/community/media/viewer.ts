import './viewer.css';
import { img } from '../../server/requests/api';
import { hideOverlay, overlayCloser, overlayOpen, showOverlay } from '../../shell/back/overlays';
import { ki } from '../../shell/icons/icons';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, clear, draw, insert } from '../../shell/page';
import { takeTouch } from '../../shell/touch/touch';
import { cmRx } from '../reactions/summary';
import { k30Find } from '../state';
import type { SentMedia } from '../types';

/** The pictures and films of a post, one at a time and as large as the screen. */

/** What it shows, and where the keyboard was before. */
const shown = { post: 0, index: 0, from: null as HTMLElement | null };

function overlay(): HTMLElement {
  const there = $('cmViewer');
  if (there) return there;
  const made = insert(
    document.body,
    'append',
    html`<div id="cmViewer" role="dialog" aria-modal="true" aria-label="Photos and videos" tabindex="-1"></div>`,
  );
  made.addEventListener('touchstart', swipe, { passive: true });
  made.addEventListener('keydown', ({ key }) => {
    if (/^Arrow(Left|Right)$/.test(key)) step(key === 'ArrowLeft' ? -1 : 1);
  });
  overlayCloser('cmViewer', cmViewClose);
  return made;
}

const large = ({ kind, url, poster }: SentMedia): Html =>
  kind === 'video'
    ? html`<video src="${img(url)}" poster="${img(poster)}" controls autoplay playsinline></video>`
    : html`<img src="${img(url)}" alt="">`;

export function cmView(id: number, index: number): void {
  const post = k30Find(id);
  const one = post?.media[index];
  if (!one) return;
  const { length } = post.media;
  const other = (by: number): Html => tap('cmView', id, (index + by + length) % length);
  const layer = overlay();
  draw(
    layer,
    html`${large(one)}<button class="cm-x" aria-label="Close" ${tap('cmViewClose')}>${ki('close')}</button>${
      length > 1 &&
      html`<span class="cm-n">${index + 1} / ${length}</span><button class="cm-prev" aria-label="Previous" ${other(-1)}>‹</button><button class="cm-next" aria-label="Next" ${other(1)}>›</button>`
    }<footer>${cmRx(post, 'flat')}<span class="no-sw">${post.user.name}</span></footer>`,
  );
  if (!overlayOpen('cmViewer')) shown.from = document.activeElement as HTMLElement;
  Object.assign(shown, { post: id, index });
  showOverlay('cmViewer');
  $('frame')?.toggleAttribute('inert', true);
  layer.focus({ preventScroll: true });
}

/** After the last comes the first. */
function step(by: number): void {
  const length = k30Find(shown.post)?.media.length ?? 0;
  if (length > 1) cmView(shown.post, (shown.index + by + length) % length);
}

/** Further than this a finger leafs on, px. */
const FAR = 50;

/** Two fingers look closer, they do not leaf. */
function swipe({ touches: [from, second] }: TouchEvent): void {
  $('cmViewer')!.ontouchend = second
    ? null
    : ({ changedTouches: [to] }) => {
        const moved = to!.clientX - from!.clientX;
        if (Math.abs(moved) > FAR && takeTouch('media viewer')) step(moved < 0 ? 1 : -1);
      };
}

/** Emptying it also stops a film. */
export function cmViewClose(): void {
  clear($('cmViewer'));
  hideOverlay('cmViewer');
  $('frame')?.removeAttribute('inert');
  shown.from?.focus({ preventScroll: true });
}
