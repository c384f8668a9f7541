import { img } from '../../server/requests/api';
import { guard } from '../../shell/fault';
import { ki } from '../../shell/icons/icons';
import { type Html, html, nothing } from '../../shell/markup';
import { k22Calm, k22Tick } from '../../shell/motion';
import { tap } from '../../shell/operations-table';
import { draw, insert } from '../../shell/page';
import { QZVid } from '../../shell/storage/light-copies';
import type { Clip } from '../types';

/** Pictures and a clip that are swiped sideways, one at a time. */

const BARS = 8;

/** Where a photo cannot be had, its slide shows the drawing that stands behind it. */
const picture = (address: string, i: number, art: Html): Html =>
  html`<figure class="k31s"><img src="${address}" alt="" ${i > 1 && html`loading="lazy"`} data-lost="remove">${art}</figure>`;

const film = ({ url }: Clip, poster = ''): Html =>
  html`<figure class="k31s"><video src="${QZVid(img(url))}" poster="${poster}" muted loop playsinline preload="metadata"></video><span class="k31m" title="No sound">${ki('mute')}</span></figure>`;

/** The clip stands second, behind the picture that the card began with. */
function slides(pics: readonly string[], clip: Clip | undefined, art: Html): Html[] {
  if (!pics.length && !clip) return [html`<figure class="k31s">${art}</figure>`];
  const all = pics.map((address, i) => picture(address, i, art));
  return clip ? all.toSpliced(Math.min(1, all.length), 0, film(clip, pics[0])) : all;
}

/** Where one is among the slides, and buttons to leaf. */
function marks(count: number): Html {
  if (count < 2) return nothing;
  const where =
    count > BARS
      ? html`<output class="k31n">1 / ${count}</output>`
      : html`<div class="k31b" aria-hidden="true">${Array.from({ length: count }, (_, i) => html`<i class="${i === 0 && 'on'}"></i>`)}</div>`;
  return html`${where}<button class="k31z" aria-label="Previous photo" ${tap('k31Go', -1)}></button><button class="k31z next" aria-label="Next photo" ${tap('k31Go', 1)}></button>`;
}

export function k31Gal(pics: readonly string[], clip: Clip | undefined, art: Html): Html {
  const all = slides(pics, clip, art);
  return html`<div class="k31g hscroll" tabindex="-1">${all}</div><div class="k31k">${marks(all.length)}</div>`;
}

const row = (): HTMLElement | null => document.querySelector('#k30pk .k31g');
const shown = (gallery: HTMLElement): number =>
  Math.round(gallery.scrollLeft / Math.max(1, gallery.clientWidth));

/** Puts more slides behind those of the open card. */
export function addSlides(more: Html): void {
  const gallery = row();
  if (!gallery) return;
  insert(gallery, 'append', more);
  draw(gallery.nextElementSibling, marks(gallery.children.length));
  follow(gallery, shown(gallery));
}

/** Whether the first or the last slide shows. */
export function slideEnds(): { first: boolean; last: boolean } {
  const gallery = row()!;
  const at = shown(gallery);
  return { first: at === 0, last: at === gallery.children.length - 1 };
}

/** The slide that shows, and its picture; none for a film. */
export function shownPicture(): { i: number; slide?: Element; address?: string } {
  const gallery = row();
  const i = gallery ? shown(gallery) : 0;
  const slide = gallery?.children[i];
  return { i, slide, address: slide?.querySelector('img')?.getAttribute('src') ?? undefined };
}

/** Shows a slide at once. */
export function showSlide(i: number): void {
  const gallery = row();
  gallery?.scrollTo({ left: i * gallery.clientWidth, behavior: 'instant' });
}

/** Moves by so many slides. */
export function k31Go(step: number): void {
  const gallery = row();
  if (!gallery) return;
  const to = Math.min(gallery.children.length - 1, Math.max(0, shown(gallery) + step));
  gallery.scrollTo({ left: to * gallery.clientWidth, behavior: k22Calm() ? 'instant' : 'smooth' });
}

/** Brings bars, counter and clips in line with the slide that shows. */
function follow(gallery: HTMLElement, at: number): void {
  const media = gallery.parentElement!;
  media.querySelectorAll('.k31b i').forEach((bar, i) => {
    bar.classList.toggle('on', i <= at);
  });
  const counter = media.querySelector('.k31n');
  if (counter) counter.textContent = `${at + 1} / ${gallery.children.length}`;
  for (const [i, slide] of [...gallery.children].entries()) {
    const video = slide.querySelector('video');
    if (video) guard('clip', () => (i === at ? void video.play().catch(() => {}) : video.pause()));
    if (i > at && i <= at + 2) slide.querySelector('img')?.setAttribute('loading', 'eager');
  }
}

/** A tap this near to an edge leafs, as part of the width. */
const EDGE = 0.26;

/** By how many slides a tap leafs: none in the middle. */
export function leafsBy(clientX: number): -1 | 0 | 1 {
  const { left, width } = row()!.getBoundingClientRect();
  const at = (clientX - left) / width;
  if (row()!.children.length < 2) return 0;
  return at < EDGE ? -1 : at > 1 - EDGE ? 1 : 0;
}

/** The two buttons are for keyboards and screen readers: a finger reaches the pictures under them, to swipe them too. */
function leafByTap({ target, clientX }: MouseEvent): void {
  if (!(target as Element).closest('button, a')) k31Go(leafsBy(clientX));
}

/** `seen` runs whenever another slide shows, and for the first. */
export function k31Wire(seen: () => void): void {
  seen();
  const gallery = row();
  if (!gallery) return;
  let at = 0;
  let settling: ReturnType<typeof setTimeout> | undefined;
  follow(gallery, at);
  gallery.addEventListener('click', leafByTap);
  gallery.addEventListener('scroll', () => {
    clearTimeout(settling);
    settling = setTimeout(() => {
      if (shown(gallery) === at) return;
      at = shown(gallery);
      follow(gallery, at);
      seen();
      k22Tick(6);
    }, 60);
  });
}
