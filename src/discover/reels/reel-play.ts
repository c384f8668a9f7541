import './reel-play.css';
import { V31, v31K, v31N } from '../../places/card/social';
import { ki } from '../../shell/icons/icons';
import { html } from '../../shell/markup';
import { call, self, setActions } from '../../shell/operations-table';
import { draw } from '../../shell/page';
import { QZVid } from '../../shell/storage/light-copies';
import { v31Paint, v31View } from '../comments/counts';
import { v336Media } from '../feed/slides';
import { drift, rest } from '../feed/wide-picture';
import { V36 } from '../state';
import { slideText } from './reel-page';
import { entryOf, placeOf } from './reel-pages';

/** The films and pictures of one reel: which of them is in view, and what plays. */

const slidesOf = (page: HTMLElement): HTMLElement[] => [...page.querySelectorAll<HTMLElement>('.k6s')];

/** The likes of a page are those of the slide that it shows. */
export const slideKey = (page: HTMLElement): string => {
  const entry = entryOf(page);
  return v336Media(entry)[Number(page.dataset.i)]?.k ?? v31K(entry);
};

/** Shows one slide of a page; the page in view plays it. */
export function v336Show(page: HTMLElement, at: number): void {
  page.dataset.i = String(at);
  page.querySelector<HTMLElement>('.k6car')!.style.transform = `translateX(${-100 * at}%)`;
  for (const [index, mark] of page.querySelectorAll('.k6segs i').entries())
    mark.classList.toggle('on', index === at);
  page.querySelector('.k6ar.l')?.toggleAttribute('hidden', at === 0);
  for (const [index, slide] of slidesOf(page).entries()) slide.classList.toggle('on', index === at);
  draw(page.querySelector('.k6st'), slideText(entryOf(page), at));
  const like = page.querySelector<HTMLElement>('.k6lk')!;
  const key = slideKey(page);
  if (like.dataset.lk !== key) {
    like.dataset.lk = key;
    setActions(like, call('v31Like', key, self));
    v31Paint(key);
  }
  paintViews(page);
  if (placeOf(page) === V36.cur) {
    play(page);
    v31View(key);
  } else picture(slidesOf(page)[at]);
}

export function paintViews(page: HTMLElement): void {
  const views = V31.soc[slideKey(page)]?.views ?? 0;
  const line = page.querySelector('.k6vw');
  draw(line, views ? html`${ki('look')}<span title="${views} [view|views]">${v31N(views)}</span>` : html``);
}

/** Gives a slide its picture, a film its first one. */
function picture(slide: HTMLElement | undefined): void {
  const image = slide?.querySelector('img');
  if (image && !image.src) image.src = image.dataset.src!;
  const film = slide?.querySelector('video');
  if (film?.dataset.poster && !film.poster) film.poster = film.dataset.poster;
}

/** A film that nobody saw coming has no picture yet: the one of its card, which the phone knows, stands there first. */
function underlay(slide: HTMLElement, photo: string | undefined): void {
  if (photo) slide.style.backgroundImage = `url(${JSON.stringify(photo)})`;
}

/** Plays the slide in view; the ones beside it get their pictures. */
export function play(page: HTMLElement): void {
  const at = Number(page.dataset.i);
  const slides = slidesOf(page);
  const film = filmIn(page);
  if (film && !film.poster) underlay(slides[at]!, entryOf(page).imgs[0]);
  for (const near of [at, at + 1, at - 1]) picture(slides[near]);
  for (const other of page.querySelectorAll('video')) if (other !== film) other.pause();
  rest();
  const image = slides[at]?.querySelector('img');
  if (image) drift(image);
  if (film) {
    film.muted = V31.muted;
    if (!film.src) film.src = QZVid(film.dataset.src!);
    // The phone may refuse to play: the picture stands.
    film.play().catch(() => {});
  }
}

/** The film that a page shows. */
export const filmIn = (page: HTMLElement): HTMLVideoElement | null => page.querySelector('.k6s.on video');

/** Stops a page that went out of view. A film that was still coming leaves the line to the next one. */
export function stop(page: HTMLElement): void {
  for (const film of page.querySelectorAll('video')) {
    film.pause();
    if (film.readyState < film.HAVE_ENOUGH_DATA) letGo(film);
  }
  if (page.dataset.i !== '0') v336Show(page, 0);
}

export function letGo(film: HTMLVideoElement): void {
  if (!film.src) return;
  film.pause();
  film.removeAttribute('src');
  film.load();
}
