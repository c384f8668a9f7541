/*
 * Opens and closes the full text of a reel. The class open on the page is the only record of it,
 * and closing finds the page by that class. Opening draws the words of the slide in view, then
 * waits for the reviews, and scrolls to them if asked.
 */
import './reel-text.css';
import { syncHistory } from '../../shell/back/history';
import { html } from '../../shell/markup';
import { draw } from '../../shell/page';
import { v339Said } from '../comments/reviews';
import { entryText, slideText } from './reel-page';
import { entryOf, pages, v36Open } from './reel-pages';

/** The whole text of a reel, with the first reviews under it; the pictures make room. */

const caption = (page: HTMLElement): HTMLElement => page.querySelector('.k9cap')!;

export const openText = (): HTMLElement | null =>
  v36Open() ? pages().querySelector<HTMLElement>('.v30-media.open') : null;

export async function v339Open(inside: HTMLElement, toReviews: boolean): Promise<void> {
  const page = inside.closest<HTMLElement>('.v30-media');
  if (!page) return;
  const words = slideText(entryOf(page), Number(page.dataset.i));
  const none = html`<p>The owner has not written about this yet.</p>`;
  // A slide may have no words while the entry has some, and then the owner is not said to have
  // written nothing.
  draw(page.querySelector('.k9full'), words.text || entryText(entryOf(page)) ? words : none);
  page.classList.add('open');
  caption(page).scrollTop = 0;
  syncHistory();
  const holder = page.querySelector<HTMLElement>('.k9said')!;
  await v339Said(holder);
  // Waits for the reviews, and leaves 60 pixels above them.
  if (toReviews) caption(page).scrollTo({ top: holder.offsetTop - 60, behavior: 'smooth' });
}

export function v339Close(): void {
  const page = openText();
  if (!page) return;
  page.classList.remove('open');
  caption(page).scrollTop = 0;
  syncHistory();
}
