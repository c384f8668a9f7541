/*
 * Fetches captions for a reel's slides and fills in those without a text, then redraws only if
 * that reel is still in view when they arrive.
 */
import { v331Caps } from '../../places/lightbox/captions';
import { draw } from '../../shell/page';
import { v336Media } from '../feed/slides';
import type { ReelEntry } from '../types';
import { slideText } from './reel-page';
import { entryOf, shownPage } from './reel-pages';

/** The slides of a reel tell what their owner wrote about them. */
export function reelCaptions(_seen: void, entry: ReelEntry): void {
  const slides = v336Media(entry);
  // The empty string keeps texts and slides at the same index.
  void v331Caps(slides.map(({ u, v }) => u ?? v ?? '')).then(texts => {
    for (const [at, slide] of slides.entries()) slide.d ||= texts[at];
    const page = shownPage();
    if (page && entryOf(page) === entry && texts.some(Boolean))
      draw(page.querySelector('.k6st'), slideText(entry, Number(page.dataset.i)));
  });
}
