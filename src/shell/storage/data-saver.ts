import { connection, smallPhoto } from './light-copies';
import { type Stored, storedText } from './stored';

/** For slow or dear connections: smaller photos, and no film that starts by itself. */

export type SaverMode = 'auto' | 'on' | 'off';

const mode = storedText('qz-saver', 'auto') as Stored<SaverMode>;
export const saverMode = mode.get;

/** Whether data is saved now. Automatic follows what the phone tells. */
export function saverOn(): boolean {
  if (mode.get() !== 'auto') return mode.get() === 'on';
  return connection?.saveData === true || /\b2g$/.test(connection?.effectiveType ?? '');
}

export function saverSet(chosen: SaverMode): void {
  mode.set(chosen);
  saverApply();
}

/** Everything that comes onto the page, or changes its address there. */
const watcher = new MutationObserver(changes => {
  for (const { type, target, addedNodes } of changes)
    for (const node of type === 'attributes' ? [target] : addedNodes)
      if (node instanceof Element) lighten(node);
});

/** Brings the page into line with the setting. What has been made lighter stays so until it is drawn again. */
function saverApply(): void {
  const on = saverOn();
  document.documentElement.classList.toggle('qz-saver', on);
  document.removeEventListener('click', noteTap, true);
  document.removeEventListener('play', stopUnasked, true);
  watcher.disconnect();
  if (!on) return;
  document.addEventListener('click', noteTap, true);
  document.addEventListener('play', stopUnasked, true);
  const attributeFilter = ['src', 'autoplay'];
  watcher.observe(document, { subtree: true, childList: true, attributeFilter });
  lighten(document.documentElement);
}

let tapped: MouseEvent | undefined;
const noteTap = (tap: MouseEvent): void => {
  tapped = tap;
};
const JUST_NOW = 1000;

/** Whether somebody has just tapped where the film is, or works it by its own buttons. */
function askedFor(film: HTMLVideoElement): boolean {
  if (document.activeElement === film) return true;
  if (!tapped || performance.now() - tapped.timeStamp > JUST_NOW) return false;
  const { left, right, top, bottom } = film.getBoundingClientRect();
  const { clientX: x, clientY: y } = tapped;
  return x >= left && x <= right && y >= top && y <= bottom;
}

function stopUnasked({ target }: Event): void {
  if (target instanceof HTMLVideoElement && !askedFor(target)) target.pause();
}

function lighten(part: Element): void {
  for (const media of [part, ...part.querySelectorAll('img, video')]) {
    if (media instanceof HTMLImageElement) shrink(media);
    if (media instanceof HTMLVideoElement) rest(media);
  }
}

/** Photos that people sent have a small copy beside them. */
function shrink(photo: HTMLImageElement): void {
  const address = photo.getAttribute('src') ?? '';
  const small = smallPhoto(address.replace(/(\/uploads\/.*)_m(\.\w+)$/, '$1$2'));
  if (small !== address && photo.dataset.whole === undefined) photo.src = small;
}

function rest(film: HTMLVideoElement): void {
  if (film.autoplay) film.autoplay = false;
  film.preload = 'none';
  if (!askedFor(film)) film.pause();
}

/** Keeps to the setting from now on, also when the connection changes. */
export function startSaver(): void {
  saverApply();
  connection?.addEventListener('change', saverApply);
}
