import './walk.css';
import { LOCALE } from '../../shell/calendar/dates';
import { hookPoint } from '../../shell/hooks';
import { ki } from '../../shell/icons/icons';
import { type Html, html, type Part } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, draw, insert } from '../../shell/page';
import { sayPart } from '../../shell/screen-reader';
import { speak } from '../../shell/speech/voice';
import { S } from '../../shell/state';
import { storedText } from '../../shell/storage/stored';
import { k29T } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { enter } from '../../shell/views/tab-keys';
import { minutesFor } from './on-foot';
import { unseen, wayNow } from './walk-now';
import { WALK } from './walk-state';
import { V312, walkNext } from './walk-words';
import { lengthOf } from './way';

/** The bar that says what comes next and how far it is, and the voice that says it aloud. */

const kept = storedText('qz-voice');
const voice = { on: kept.get() === '1' };
let later: ReturnType<typeof setTimeout> | undefined;

const AHEAD: string = 'M12 21V5M5 11l7-7 7 7';
const RIGHT: string = 'M6 21v-9a4 4 0 0 1 4-4h10M14 2l6 6-6 6';

const arrow = (): Html =>
  html`<svg class="wb-i ${V312.next?.right === false && 'left'}" viewBox="0 0 24 24" aria-hidden="true"><path d="${V312.next ? RIGHT : AHEAD}"/></svg>`;

/** What the bar says: a sign, what to do, and a line under it. */
function words(next: string): [sign: Html, what: Part, under: Part] {
  if (WALK.picking)
    return [ki('hand', 'wb-i'), html`Tap the map where you are`, WALK.to && html`To ${WALK.name}`];
  if (WALK.arrived) return [ki('flag', 'wb-i'), html`You have arrived 🎉`, WALK.name];
  const metres = lengthOf(wayNow());
  const minutes = minutesFor(metres);
  const far = unseen()
    ? html`About ${minutes} min<small>No GPS now</small>`
    : html`${minutes} min · ${Math.round(metres)} m`;
  return [arrow(), next, far];
}

const sound = (): Html => ki(voice.on ? 'sound' : 'mute');

const frame = (): Html =>
  html`<section id="walkBar" aria-label="Walking directions"><div class="wb-t"></div><p class="wb-far"></p><button class="wb-voice" title="Spoken directions" ${tap(
    'v312Voice',
  )}></button><button title="Find me" ${tap('centreMe')}>${ki('locate')}</button><button title="End" ${tap('endWalk')}>${ki('close')}</button></section>`;

/** Draws the walking bar, or takes it away when nobody walks. Its buttons stay, so that a press is never lost. */
export const drawWalkBar = hookPoint('drawWalkBar', (): void => {
  // Before all of Explore: who walks comes to it first.
  const bar = $('walkBar') ?? insert($('v-ramani')!, 'prepend', frame());
  const shown = WALK.on || WALK.picking;
  const begins = shown && !bar.matches('.on');
  bar.classList.toggle('on', shown);
  // What was tapped has slid out of sight.
  if (begins) enter(bar);
  $('views')?.toggleAttribute('data-walk', shown);
  bar.classList.toggle('picking', WALK.picking);
  clearTimeout(later);
  if (shown) return tellWay();
  told.what = '';
  void keepAwake();
}, ['explore sheet']);

/** The bar in another language. */
export function barAnew(): void {
  $('walkBar')?.remove();
  drawWalkBar();
}

/** The bar tells the way anew also when no positions come, ms. */
const AGES = 2000;

/** Tells in the bar, and aloud, what comes next. */
export function tellWay(): void {
  clearTimeout(later);
  void keepAwake();
  const bar = $('walkBar')!;
  bar.classList.toggle('no-gps', unseen());
  const next = WALK.on ? walkNext() : '';
  const [sign, what, under] = words(next);
  draw(bar.querySelector('.wb-t'), html`${sign}<b>${what}</b>`);
  draw(bar.querySelector('.wb-far'), html`${under}`);
  const button = bar.querySelector('.wb-voice')!;
  if (button.ariaPressed !== String(voice.on)) draw(button, sound());
  button.ariaPressed = String(voice.on);
  tellAloud(bar.querySelector('.wb-t')!, next);
  if (WALK.on && !WALK.arrived) later = setTimeout(tellWay, AGES);
}

/** The phone speaks of a turn from here on, metres. */
const SOON = 25;

/** What was told last, and how far its turn was. */
const told = { what: '', far: 0 };

/**
 * Whoever walks by ear hears each direction to its end: a turn is told when it comes next, and again each time that half of
 * the way to it is left. The metres alone, which change at every step, are no news.
 */
function tellAloud(shown: Element, next: string): void {
  const turn = WALK.on && !WALK.arrived ? V312.next : null;
  if (voice.on && turn && turn.d >= SOON) return;
  const [what, far] = turn ? [String(turn.at), turn.d] : [shown.textContent, 0];
  // Whoever has gone astray hears it anew.
  if (what === told.what && far >= told.far / 2 && far < told.far + SOON) return;
  Object.assign(told, { what, far });
  const text = WALK.arrived ? k29T('You have arrived') : turn && next;
  if (voice.on && text) speak(text, LOCALE[S.lang] ?? 'en-GB');
  else sayPart(shown);
}

export function v312Voice(): void {
  voice.on = !voice.on;
  told.what = '';
  kept.set(voice.on ? '1' : '0');
  // Some phones only speak later on when they have been allowed to in answer to a tap.
  if (voice.on) speak(' ', 'en-GB');
  drawWalkBar();
  toast(voice.on ? html`Directions will be spoken at each turn` : html`Voice off`);
}

// ---- a phone that leads must not fall asleep: asleep it finds no positions and says nothing ----

let lock: WakeLockSentinel | undefined;
let asking = false;

/** The browser takes the lock back whenever the page is hidden. */
async function keepAwake(): Promise<void> {
  if (!WALK.on) {
    void lock?.release();
    lock = undefined;
  } else if (!asking && lock?.released !== false) {
    asking = true;
    lock = await navigator.wakeLock?.request('screen').catch(() => undefined);
    asking = false;
    if (!WALK.on) void keepAwake();
  }
}
