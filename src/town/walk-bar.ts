/*
 * Shows the time and distance left with the next instruction, and speaks that instruction once a
 * corner is near or the walk has arrived. Each draw reads the shared WALK state, then calls
 * walkNext, which also fills V312.next; the speech step reads that field, so the words have to be
 * worked out first. Switching the voice runs the same draw, which is also where the screen lock is
 * taken or given back.
 */
import './walk.css';
import { guard } from '../shell/fault';
import { hookPoint } from '../shell/hooks';
import { type Html, html, nothing } from '../shell/markup';
import { tap } from '../shell/operations-table';
import { $, draw, insert } from '../shell/page';
import { S } from '../shell/state';
import { storedText } from '../shell/stored';
import { toast } from '../shell/toast';
import { WALK } from './walk-state';
import { V312, walkNext } from './walk-words';

/** The bar that says how far it is and what comes next, and the voice that says it aloud. */

const PACE = 70;

const kept = storedText('qz-voice');
const voice = { on: kept.get() === '1', said: '' };

function bar(next: string): Html {
  // PACE is metres per minute: 250 m gives 3.57 and shows 4 min, while 30 m rounds to 0 and is
  // lifted to 1.
  const far = `${Math.max(1, Math.round(WALK.metres / PACE))} min · ${Math.round(WALK.metres)} m`;
  return html`<div class="wb-t" role="status"><b>${WALK.arrived ? 'You have arrived 🎉' : far}</b><span>${
    WALK.arrived ? WALK.name : next
  }</span></div><button title="Spoken directions" aria-pressed="${String(voice.on)}" ${tap('v312Voice')}>${voice.on ? '🔊' : '🔈'}</button
    ><button title="Find me" ${tap('centreMe')}>◎</button><button title="End" ${tap('endWalk')}>✕</button>`;
}

/** Draws the walking bar, or takes it away when nobody walks. */
export const drawWalkBar = hookPoint('drawWalkBar', (): void => {
  const el =
    $('walkBar') ??
    insert($('v-ramani')!, 'append', html`<div id="walkBar" aria-label="Walking directions"></div>`);
  el.classList.toggle('on', WALK.on);
  // Stands before the early return, so that ending a walk also releases the screen lock.
  keepAwake();
  if (!WALK.on) return draw(el, nothing);
  const next = walkNext();
  draw(el, bar(next));
  speakNext(next);
}, ['explore sheet']);

/** A turn is told this close to it, metres. */
const SOON = 25;

function speakNext(next: string): void {
  const kiswahili = S.lang === 'sw';
  const text = WALK.arrived ? (kiswahili ? 'Umefika' : 'You have arrived') : next;
  const due = WALK.arrived || (V312.next && V312.next.d < SOON);
  // The bar is redrawn with each position, so a sentence equal to the last one spoken is skipped.
  if (!voice.on || !due || text === voice.said || !('speechSynthesis' in window)) return;
  voice.said = text;
  guard('speech', () => {
    const words = new SpeechSynthesisUtterance(text);
    words.lang = kiswahili ? 'sw-KE' : 'en-GB';
    speechSynthesis.cancel();
    speechSynthesis.speak(words);
  });
}

export function v312Voice(): void {
  voice.on = !voice.on;
  voice.said = '';
  kept.set(voice.on ? '1' : '0');
  drawWalkBar();
  toast(html`${voice.on ? 'Directions will be spoken at each turn' : 'Voice off'}`);
}

// ---- a phone in a pocket must not fall asleep while it leads ----

let awake: Promise<WakeLockSentinel | undefined> | undefined;

function keepAwake(): void {
  if (WALK.on && voice.on && !awake) awake = navigator.wakeLock?.request('screen').catch(() => undefined);
  if ((WALK.on && voice.on) || !awake) return;
  // Waits for the request itself, so a lock granted after the walk has ended is still released.
  void awake.then(lock => lock?.release());
  awake = undefined;
}
