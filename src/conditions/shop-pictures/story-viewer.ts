/*
 * Plays the pictures of the businesses one after the other in a layer over the screen. Every way
 * in ends in v31Story, which finds the picture, notes it in shown, draws it and starts the timer
 * for the next; the timer and the side buttons come back through storyStep. A finger on the layer
 * stops the timer and lifting it starts a shorter one. An index outside the list closes the
 * viewer, which is also how the show ends.
 */
import './story-viewer.css';
import { isLiked } from '../../places/card/social';
import { img } from '../../server/requests/api';
import { overlayOpen } from '../../shell/back/overlays';
import { stepsAside } from '../../shell/back/step-aside';
import { closeViewer, openViewer, viewerLayer } from '../../shell/back/viewer';
import { ago } from '../../shell/calendar/dates';
import { ki } from '../../shell/icons/icons';
import { IGI } from '../../shell/icons/igi';
import { type Html, html } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { toast } from '../../shell/toast';
import { FUN } from '../culture/state';
import type { BizStory } from '../culture/types';
import { funStoriesLoad } from './stories';

/** The pictures of the businesses, one after the other, over the whole screen. */

const EACH = 5000;
/** After the finger has held it, ms. */
const AFTER_HOLD = 2500;

/** Which business and which of its pictures is shown, and when the next one comes. */
const shown = {
  story: 0,
  picture: 0,
  next: undefined as ReturnType<typeof setTimeout> | undefined,
};

/** Opens the pictures of a business; without any, says so. */
export async function funStory(index = 0): Promise<void> {
  // Forced only when there are none, so stories that are already here open without waiting.
  if (!FUN.stories.length) await funStoriesLoad(true);
  if (FUN.stories.length) v31Story(index);
  else toast(html`No stories today — businesses post them when there is something to see`, 3500);
}

/** The same by the name of the business. */
export async function storyOf(slug: string): Promise<void> {
  // Not forced: within three minutes of the last request the stories at hand are used. A business
  // without a story gives -1, for which v31Story finds nothing and closes the viewer.
  await funStoriesLoad();
  v31Story(FUN.stories.findIndex(story => story.slug === slug));
}

/**
 * Bars before the picture are full, its own is marked "now", and later ones get no class.
 */
const bars = ({ items }: BizStory, at: number): Html =>
  html`<div class="st-bars" aria-hidden="true">${items.map(
    (_, i) => html`<i class="${i < at ? 'full' : i === at && 'now'}"></i>`,
  )}</div>`;

/**
 * Without a logo the first letter of the name takes its place.
 */
const logo = ({ logo: path, name }: BizStory): Html =>
  path
    ? html`<img src="${img(path)}" alt="" data-lost="remove">`
    : html`<i aria-hidden="true">${name[0]}</i>`;

function page(story: BizStory, at: number): Html {
  // The picture must exist, which v31Story has checked before it calls this.
  const { id, photo, caption, at: posted } = story.items[at]!;
  // The same key asks whether the picture is liked, marks the button and goes along with the tap.
  const key = `story:${id}`;
  const liked = isLiked(key);
  return html`<img class="st-p" src="${img(photo)}" alt="${caption}">${bars(story, at)}<button class="st-side" aria-label="Previous" ${tap(
    'storyStep',
    -1,
  )}></button><button class="st-side" aria-label="Next" ${tap('storyStep', 1)}></button><header><button class="st-who" ${tap(
    'v31Biz',
    story.slug,
  )}>${logo(story)}<b>${story.name}</b><small>${ago(posted)}</small></button><button class="x-ib" aria-label="Close" ${tap('v31StClose')}>${ki(
    'close',
  )}</button></header><footer><p>${caption}</p><button class="btn" ${tap(call('v31StClose'), call('chatStart', story.slug, story.name))}>Send message</button><button class="x-ib" data-lk="${key}" aria-label="Like" aria-pressed="${String(
    liked,
  )}" ${tap('v31Like', key)}>${IGI.heart(liked)}</button></footer>`;
}

/**
 * Runs for each picture. A listener that an element already has is not added a second time, but
 * only if it is the same function; written in place here, they would pile up on an element that is
 * used again.
 */
function layer(): HTMLElement {
  const there = viewerLayer('v31St', 'Stories', storyStep, v31StClose);
  there.addEventListener('pointerdown', hold);
  there.addEventListener('pointerup', goOn);
  there.addEventListener('pointercancel', goOn);
  stepsAside('v31St', aside);
  return there;
}

/**
 * The picture stays for as long as the finger is down, as no timer is running.
 */
const hold = (): void => {
  clearTimeout(shown.next);
  $('v31St')!.classList.add('held');
};

/**
 * A tap on a side button passes here too, but its click follows and v31Story then sets the full
 * time again.
 */
const goOn = (): void => {
  $('v31St')!.classList.remove('held');
  nextAfter(AFTER_HOLD);
};

/**
 * Clears first, so that two timers can never turn the pages at once.
 */
function nextAfter(ms: number): void {
  clearTimeout(shown.next);
  shown.next = setTimeout(() => storyStep(1), ms);
}

/** Shows a picture of a business; past its last one comes the next business, and past that the end. */
function v31Story(index: number, picture = 0): void {
  // Nothing is found before the first business or after the last, and both close the viewer.
  const story = FUN.stories[index];
  if (!story) return v31StClose();
  // With two pictures, picture 2 is past the end and the next business begins at its picture 0. A
  // business without pictures is passed over in the same way.
  if (!story.items[picture]) return v31Story(index + 1);
  // Noted only once the picture is known to exist, so that storyStep counts from something that is
  // on the screen.
  Object.assign(shown, { story: index, picture });
  draw(layer(), page(story, picture));
  openViewer('v31St');
  nextAfter(EACH);
}

/**
 * A step back from the first picture goes to the first picture of the business before, not its
 * last. Before the first business there is nothing, and the viewer closes.
 */
export function storyStep(by: number): void {
  const { story, picture } = shown;
  if (picture + by >= 0) v31Story(story, picture + by);
  else v31Story(story - 1);
}

/**
 * Closes the viewer for something else and returns the way back to the same picture; undefined
 * says that it was not open. The place is copied first, so later changes to shown do not matter.
 */
function aside(): (() => void) | undefined {
  if (!overlayOpen('v31St')) return undefined;
  const { story, picture } = shown;
  v31StClose();
  return () => v31Story(story, picture);
}

/**
 * The timer has to stop as well, or it would open the viewer again with the next picture.
 */
export function v31StClose(): void {
  clearTimeout(shown.next);
  closeViewer('v31St');
}
