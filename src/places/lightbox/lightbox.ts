/*
 * Lays pictures and films side by side in a strip that scrolls, and keeps in V331 which one is
 * showing. Buttons and keys set the index first and then scroll the strip; a finger scrolls first,
 * and the index is read from where the strip comes to rest. Both ways end in the same redrawing of
 * number, foot and films. Captions are asked for after opening and fill in what the caller left
 * out.
 */
import './lightbox.css';
import { img } from '../../server/requests/api';
import { closeViewer, openViewer, viewerLayer } from '../../shell/back/viewer';
import { ki } from '../../shell/icons/icons';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { draw } from '../../shell/page';
import { QZVid, v331IsVid, wholePhoto } from '../../shell/storage/light-copies';
import { v331Caps } from './captions';
import { describing, footOf } from './describe';
import { type LightPicture, V331 } from './state';
import { v331Zoom } from './zoom';

/** Pictures and films as large as the screen, one beside the other. */

const slide = ({ u, cap = '', poster }: LightPicture): Html =>
  html`<figure>${
    v331IsVid(u)
      ? html`<video src="${QZVid(img(u))}" ${poster && html`poster="${img(poster)}"`} controls playsinline preload="metadata"></video>`
      : html`<img src="${wholePhoto(img(u))}" alt="${cap}" draggable="false">`
  }</figure>`;

const arrows = (): Html =>
  html`<button class="lb-prev" aria-label="Previous" ${tap('v331LbGo', -1)}>‹</button><button class="lb-next" aria-label="Next" ${tap('v331LbGo', 1)}>›</button>`;

const strip = (): HTMLElement | null => document.querySelector('#v331lb .lb-all');

/** Shows pictures, beginning with one of them. */
export function qzLight(pictures: readonly (string | LightPicture)[], at = 0): void {
  if (!pictures.length) return;
  // Copies, because captions are later written into these objects and the caller's own should stay
  // as they were.
  const list = pictures.map(one => (typeof one === 'string' ? { u: one } : { ...one }));
  // Keeps the start within the list: of three pictures, 7 begins at index 2 and -1 at index 0.
  const light = { list, i: Math.min(Math.max(0, at), list.length - 1) };
  V331.lb = light;
  draw(
    viewerLayer('v331lb', 'Photos and videos', v331LbGo, v331LbClose),
    html`<div class="lb-all">${list.map(slide)}</div><header><span></span><button aria-label="Close" ${tap('v331LbClose')}>${ki('close')}</button></header>${
      list.length > 1 && arrows()
    }<footer></footer>`,
  );
  openViewer('v331lb');
  // Measured after the viewer is opened, since an element that is not displayed has a clientWidth
  // of 0.
  const slides = strip()!;
  slides.scrollLeft = slides.clientWidth * light.i;
  slides.addEventListener('scroll', follow, { passive: true });
  v331Zoom(slides);
  v331LbShow();
  void v331Caps(list.map(({ u }) => u)).then(found => {
    for (const [index, one] of list.entries()) one.cap ||= found[index];
    // Another opening has another object, so late captions cannot redraw a lightbox that was
    // closed or replaced, nor a form somebody is writing in.
    if (V331.lb === light && !describing()) v331LbShow();
  });
}

/**
 * Milliseconds without scrolling after which the strip counts as at rest.
 */
const STILL = 80;
let settling: ReturnType<typeof setTimeout> | undefined;

/** A finger has leafed on. */
function follow(): void {
  clearTimeout(settling);
  settling = setTimeout(() => {
    const slides = strip();
    // The nearest slide: at 400 px a slide, a position of 820 gives 2.
    const shown = slides && Math.round(slides.scrollLeft / slides.clientWidth);
    // After a button or key the index is already right, so the end of that scrolling redraws
    // nothing.
    if (!V331.lb || shown === null || shown === V331.lb.i) return;
    V331.lb.i = shown;
    v331LbShow();
  }, STILL);
}

/** Says which picture it is and what it shows; only its film plays. */
function v331LbShow(): void {
  if (!V331.lb) return;
  const { list, i } = V331.lb;
  draw(
    document.querySelector('#v331lb header span'),
    list.length > 1 ? html`${i + 1} / ${list.length}` : html``,
  );
  const foot = document.querySelector('#v331lb footer')!;
  foot.classList.toggle('over', v331IsVid(list[i]!.u));
  draw(foot, footOf(list[i]!));
  for (const [at, one] of [...strip()!.children].entries()) {
    const film = one.querySelector('video');
    // A browser may refuse to play a film unasked; the rejected promise is dropped, and the
    // controls remain.
    if (at === i) film?.play().catch(() => {});
    else film?.pause();
  }
}

export function v331LbGo(by: 1 | -1): void {
  const slides = strip();
  const next = (V331.lb?.i ?? 0) + by;
  // Before the first and after the last picture the list has nothing, so leafing stops there and
  // does not go round.
  if (!slides || !V331.lb?.list[next]) return;
  V331.lb.i = next;
  slides.scrollTo({ left: slides.clientWidth * next, behavior: 'smooth' });
  v331LbShow();
}

export function v331LbClose(): void {
  // With the state gone, captions that are still on their way find nothing to redraw.
  V331.lb = null;
  clearTimeout(settling);
  closeViewer('v331lb');
}
