/*
 * Shows a long film in a dialog with a slider and gives the second that was chosen. The slider's
 * value is the one state: the text, the looping preview and the result are all read from it.
 * Button, back and Escape lead to the same ending.
 */
import './part-picker.css';
import '../../shell/parts/dialog.css';
import { hideOverlay, overlayCloser, showOverlay } from '../../shell/back/overlays';
import { type Html, html } from '../../shell/markup';
import { draw, insert } from '../../shell/page';
import { LONGEST } from './upright';

/** Lets people choose which half minute of a long film becomes the reel. */

const clockTime = (seconds: number): string =>
  `${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, '0')}`;

const partText = (start: number): string => `${clockTime(start)} – ${clockTime(start + LONGEST)}`;

/**
 * The slider ends at the last whole second that leaves a full part: 95.7 s gives 65, and a film
 * under 30 s gives 0.
 */
const card = (src: string, seconds: number): Html =>
  html`<dialog id="qzpart" class="x-dialog" aria-labelledby="qzpartT"><h2 id="qzpartT">Reels keep 30 seconds</h2><p class="mut">This video is ${Math.round(
    seconds,
  )} s. Slide to choose the part to keep.</p><video src="${src}" muted autoplay loop playsinline></video><input type="range" min="0" max="${Math.max(
    0,
    Math.floor(seconds - LONGEST),
  )}" step="1" value="0" aria-label="Where the part begins"><output>${partText(0)}</output><button class="btn gold wide">Use this part</button></dialog>`;

/** The second at which the kept part begins. */
export function qzwPartPick(src: string, seconds: number): Promise<number> {
  const dialog = insert(document.body, 'append', card(src, seconds)) as HTMLDialogElement;
  const film = dialog.querySelector('video')!;
  const slider = dialog.querySelector('input')!;
  const start = (): number => Number(slider.value);
  film.muted = true;
  slider.oninput = () => {
    draw(dialog.querySelector('output'), html`${partText(start())}`);
    slider.ariaValueText = partText(start());
    film.currentTime = start();
  };
  film.ontimeupdate = () => {
    const { currentTime: at } = film;
    // With a start of 60 in a film of 90 s, `loop` jumps to 0 at the end, which is before 59.5, so
    // the preview returns to 60. The half second keeps a seek that lands slightly early from
    // setting off another.
    if (at > start() + LONGEST || at < start() - 0.5) film.currentTime = start();
  };
  return new Promise(done => {
    const choose = (): void => {
      hideOverlay('qzpart');
      // Dropping the source and loading again frees the decoder. The address is not revoked,
      // because the caller's own film still plays from it.
      film.removeAttribute('src');
      film.load();
      dialog.remove();
      done(start());
    };
    dialog.querySelector('button')!.onclick = choose;
    // There is no way past it: back and Escape take the part as it stands.
    dialog.oncancel = choose;
    overlayCloser('qzpart', choose);
    dialog.showModal();
    showOverlay('qzpart');
  });
}
