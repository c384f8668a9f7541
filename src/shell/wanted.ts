import './wanted.css';
import { closeOverlay, overlayOpen } from './back/overlays';
import { ki } from './icons/icons';
import { type Html, html } from './markup';
import { type Action, tap } from './operations-table';
import { $, insert } from './page';
import { sayPart } from './screen-reader';

/** Somebody waits for whoever holds this phone: that is heard on every screen. */

const TONES = [880, 660, 880, 660];
const TONE = 0.25;

/** A phone that nobody has touched since the start stays silent: browsers want it so. */
export function ring(): boolean {
  if (!navigator.userActivation?.hasBeenActive) return false;
  navigator.vibrate?.([400, 200, 400]);
  const sound = new AudioContext();
  const tone = new OscillatorNode(sound, { type: 'triangle' });
  for (const [i, pitch] of TONES.entries())
    tone.frequency.setValueAtTime(pitch, sound.currentTime + i * TONE);
  tone.connect(sound.destination);
  tone.onended = () => void sound.close();
  tone.start();
  tone.stop(sound.currentTime + TONES.length * TONE);
  return true;
}

/** Under the panel of a business's tools nobody sees what opens. What was typed there stays on the phone. */
export function leavePanel(): void {
  if (overlayOpen('qzw')) closeOverlay('qzw');
}

const STANDS = 10_000;
let leaves: ReturnType<typeof setTimeout> | undefined;

/** Rings, and says who waits for what, above every screen and layer; a tap on it opens that. */
export function sayWanted(title: Html, more: Html, opens: Action): void {
  ring();
  hushWanted();
  const strip = insert(
    document.body,
    'append',
    html`<div id="wanted"><button ${tap(opens)}><b>${title}</b><small>${more}</small><u>Open</u></button><button class="x-ib" aria-label="Close">${ki('close')}</button></div>`,
  );
  const open = strip.firstElementChild!;
  sayPart(open);
  open.addEventListener('click', leavePanel);
  // What lies under it can be wanted just now.
  strip.addEventListener('click', () => setTimeout(hushWanted));
  leaves = setTimeout(hushWanted, STANDS);
}

function hushWanted(): void {
  clearTimeout(leaves);
  $('wanted')?.remove();
}
