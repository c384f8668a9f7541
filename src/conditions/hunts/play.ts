/*
 * Runs a hunt step by step. k21Play opens the clue of the first unsolved step and notes it in
 * K21.cur, k21Pick puts the chosen answer there, and k21Check sends it with the position to the
 * town, which decides. A right answer goes through right(), which raises the count in the trail
 * before the next clue is opened, because k21Play reads its step from that count. The clue can
 * also open after a walk, when the walk bar is drawn on arrival.
 */
import '../../shell/parts/steps.css';
import './hunts.css';
import { v348Dot } from '../../map/gps/gps-dot';
import { llXY, xyLL } from '../../map/units';
import { api } from '../../server/requests/api';
import { noNetwork, RequestFailure } from '../../server/requests/failure';
import { tell } from '../../server/requests/send-form';
import { guard } from '../../shell/fault';
import { after } from '../../shell/hooks';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { isOpen, openSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { toast } from '../../shell/toast';
import { WALK } from '../../town/walking/walk-state';
import { k21Sync } from '../today/sync';
import { trail } from '../today/trail';
import { solved } from './list';
import { K21 } from './state';
import type { HuntCheck, HuntStep, TreasureHunt } from './types';

/** Playing a hunt: one clue after the other, each solved where it leads to. */

/** A dot less sure than this is no better than the last position, metres. */
const SURE = 60;

/** Where the person is. */
export function k21Here(): [lat: number, lng: number] | null {
  const dot = v348Dot();
  // The dot is in map units and has to be turned into degrees. When it is missing or too vague,
  // the last position is used whatever its accuracy, or null if there is none.
  if (dot && dot.acc < SURE) return xyLL([dot.x, dot.y]);
  return S.gps && [S.gps.lat, S.gps.lng];
}

const huntOf = (id: number): TreasureHunt | undefined => K21.hunts?.find(hunt => hunt.id === id);

const keepSolved = (id: number, steps: number): void =>
  void trail.hunts.set({ ...trail.hunts.get(), [id]: steps });

/**
 * An empty answer gets no button, but the others keep their index: of "Shoes", "" and "Nothing"
 * the buttons are 0 and 2, the numbers the town is asked about.
 */
const answer = (text: string, at: number): Html | false =>
  text !== '' && html`<button data-at="${at}" aria-pressed="false" ${tap('k21Pick', at)}>${text}</button>`;

const question = ({ q, opts }: HuntStep): Html | false =>
  q !== '' &&
  html`<h3 id="k21q">${q}</h3><div class="chooser ht-a" role="group" aria-labelledby="k21q">${opts.map(answer)}</div>`;

const stepSheet = ({ title, steps }: TreasureHunt, k: number): Html => {
  const step = steps[k]!;
  // Steps are kept in degrees, while the route is asked for in map units.
  const [x, y] = llXY(step.lat, step.lng);
  return html`<section id="k21s"><p class="mut">${title} · ${html`step ${k + 1} of ${steps.length}`}</p><h2 class="ht-h">${step.place}</h2><p class="ht-clue">${step.clue}</p><button class="btn wide" ${tap(
    'xRoute',
    x,
    y,
    step.place,
  )}>Walk me there</button>${question(step)}<button class="btn gold wide ht-go" ${tap('k21Check')}>${
    step.q ? html`I am here: check my answer` : html`I am here`
  }</button><p class="ht-say" id="k21m" role="status">You need to be standing at the place.</p></section>`;
};

/** Who was led to the place of their clue finds it open there. */
function clueAtPlace(): void {
  const { cur } = K21;
  // Leaves an open sheet alone, and skips a clue whose step has been solved or started over since
  // it was opened.
  if (!cur || !WALK.on || !WALK.arrived || isOpen('sheet') || solved(cur.id) !== cur.k) return;
  if (huntOf(cur.id)?.steps[cur.k]?.place === WALK.name) k21Play(cur.id);
}

/** Opens the next clue of a hunt; a finished one begins anew. */
export function k21Play(id: number, restart = false): void {
  const hunt = huntOf(id);
  if (!hunt?.steps.length) return;
  after('drawWalkBar', 'hunt clue', clueAtPlace);
  // A finished hunt goes back to 0. Hunts without steps have returned above; they would count as
  // finished here.
  if (restart || solved(id) >= hunt.steps.length) keepSolved(id, 0);
  const k = solved(id);
  // A new object for each opening, so k21Check can tell by identity whether its clue is still the
  // current one. No answer is chosen yet.
  K21.cur = { id, k, pick: -1 };
  openSheet(stepSheet(hunt, k));
}

export function k21Pick(at: number): void {
  if (!K21.cur) return;
  K21.cur.pick = at;
  // The data attribute is text, so the index is compared as text; the other buttons are released
  // in the same pass.
  for (const button of document.querySelectorAll<HTMLElement>('.ht-a button'))
    button.ariaPressed = String(button.dataset.at === String(at));
}

const say = (text: Html): void => draw($('k21m'), text);

const refusal = ({ why, metres }: HuntCheck): Html =>
  why === 'far'
    ? html`You are about ${metres} m away. Walk to the place first.`
    : html`Not quite. Look again, the answer is in front of you.`;

/**
 * True while an answer is awaited, so a second press sends nothing.
 */
let checking = false;

/** Asks the town whether the step is solved. */
export async function k21Check(): Promise<void> {
  const { cur } = K21;
  const hunt = cur && huntOf(cur.id);
  const step = hunt?.steps[cur!.k];
  if (!cur || !hunt || !step || checking) return;
  const here = k21Here();
  if (!here) return say(html`Turn on your location first (the round button on the map).`);
  // Choosing an answer matters only where the step has a question; a step without one is sent with
  // -1.
  if (step.q && cur.pick < 0) return say(html`Choose an answer first.`);
  checking = true;
  try {
    const sent = { step: cur.k, answer: step.q ? cur.pick : -1, lat: here[0], lng: here[1] };
    const told = await api<HuntCheck>('POST', `hunts/${cur.id}/check`, sent);
    // A solved step counts even if another clue was opened meanwhile. A refusal is shown only if
    // the same clue is still current, or it would stand under the wrong one.
    if (told.ok) right(hunt, cur.k, told.done === true);
    else if (K21.cur === cur) say(refusal(told));
  } catch (error) {
    // Its step is not there for guests while the team writes at it.
    if (error instanceof RequestFailure && error.status === 404)
      say(html`The team is changing this hunt. Go on in a while.`);
    else if (noNetwork(error)) say(html`No signal just now. Try again in a moment.`);
    else tell(error, say);
  } finally {
    checking = false;
  }
}

function right(hunt: TreasureHunt, k: number, done: boolean): void {
  // Steps count from 0, so solving step 0 stores 1, which is also the index of the next step. This
  // has to come before the sync and before k21Play.
  keepSolved(hunt.id, k + 1);
  void k21Sync();
  // Some browsers have no vibration; the optional call skips it there.
  guard('vibrate', () => navigator.vibrate?.(150));
  // Somebody who has closed the clue meanwhile finds the next one in the list.
  const looks = isOpen('sheet') && $('k21s') !== null;
  if (!done) toast(html`Right. On to the next clue.`, 2500);
  // The town says whether the hunt is done. The end page appears only where the clue was still in
  // view.
  if (looks && done) openSheet(finished(hunt));
  else if (looks) k21Play(hunt.id);
}

const finished = ({ title }: TreasureHunt): Html =>
  html`<section class="ht-end"><span class="ht-star" aria-hidden="true">★</span><h2 class="ht-h">You finished “${title}”</h2><p>It is in your Zandrel story now.</p><button class="btn gold wide" ${tap(
    'v349Today',
    'story',
  )}>See my Zandrel story</button></section>`;
