import { k22Calm } from '../../shell/motion';

/** A picture that is much wider than the screen moves slowly past while it is in view. */

/** Wider than the screen by so much. */
const WIDE = 1.18;
const SLOWEST = 14;
const PIXELS_A_SECOND = 16;

/** A large screen lying down shows the whole width anyway. */
const roomy = matchMedia('(min-width: 900px) and (orientation: landscape)');

/** The size of a page; asking for it again and again would hold the fingers up. */
let [width, height] = [0, 0];

/** Fits the pictures of a list of pages again after its size has changed. */
export function fitAll(list: HTMLElement): void {
  [width, height] = [list.clientWidth, list.clientHeight];
  for (const picture of list.querySelectorAll<HTMLImageElement>('.k6s img[src]')) v336Fit(picture);
}

/** Fits a picture that has arrived. */
export function v336Fit(picture: HTMLImageElement): void {
  const over = Math.round((picture.naturalWidth / picture.naturalHeight) * height - width);
  const wide = over > width * (WIDE - 1) && !roomy.matches && !picture.closest('.fit');
  picture.classList.toggle('wide', wide);
  picture.style.transform = wide ? `translateX(${-over / 2}px)` : '';
  picture.dataset.over = String(wide ? over : 0);
  if (picture.closest('.now .on')) drift(picture);
}

/** Only the picture in view moves. */
let drifting: Animation | undefined;

export function rest(): void {
  drifting?.cancel();
  drifting = undefined;
}

/** The browser moves it by itself: the page has no work with it. */
export function drift(picture: HTMLImageElement): void {
  const over = Number(picture.dataset.over ?? 0);
  rest();
  if (!over || k22Calm()) return;
  const at = (share: number, offset: number): Keyframe => ({
    transform: `translateX(${-over * share}px)`,
    offset,
  });
  drifting = picture.animate([at(0.5, 0), at(0, 0.3), at(1, 0.8), at(0.5, 1)], {
    duration: Math.max(SLOWEST, Math.round(over / PIXELS_A_SECOND)) * 1000,
    iterations: Number.POSITIVE_INFINITY,
    easing: 'ease-in-out',
  });
}
