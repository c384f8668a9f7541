import './help-now.css';
import { lookOn } from '../../map/gps/gps';
import { hereNow, ROUGH } from '../../map/gps/position';
import { answerTo, inTime, says } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { RequestFailure, unanswered } from '../../server/requests/failure';
import { withdraw } from '../../server/requests/left-open';
import { newKey } from '../../server/requests/outbox';
import { sendForm, sendOnce } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { hourOf } from '../../shell/calendar/dates';
import { now, wait } from '../../shell/clock';
import { type Html, html, label } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { field, fieldError, input, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { openOutcome } from '../../shell/sheets/sheet-stack';
import { closeSheetOf, isOpen, openSheet } from '../../shell/sheets/sheets';
import type { GpsFix } from '../../shell/state';
import { heldJson } from '../../shell/storage/stored';
import { joined } from '../../shell/text/text';
import { serverText } from '../../shell/text/words';
import type { Word } from '../../words';
import { v3Loc } from '../guides/need';
import { callNow, localNumbers } from './emergency';
import { HELP, keep, recall } from './state';
import { counted, type Tapped, tappedAgo, tappedNow } from './tapped';
import type { HealthNow, MechanicCall } from './types';

/** A boat whose engine has stopped calls the mechanics, and hears whether one has answered. */

interface Called extends MechanicCall, Tapped {
  /** What the mechanics lack. */
  hint?: Word;
  /** What they are to read, until it has got through. */
  wish?: object;
  /** The key of its last try, which may have got through without an answer. */
  key?: string;
  /** It was taken back, which they may not know yet. */
  off?: true;
}

const CALL = 'sos/mechanic';

/** The call that is out; it survives a restart, and a phone that is full. */
const kept = heldJson<Called | null>('qz-mechanic', null, { code: '', message: '', at: 0 });

/** Calls a mechanic to a boat that has broken down, or shows how that call stands. */
export function v315Mech(): void {
  const call = kept.get();
  if (!call || call.off) return callSheet();
  openOutcome(standing(call));
  void ask(call);
}

function callSheet(): void {
  openSheet(
    html`${sheetHead(html`Boat breakdown`, {
      sub: html`Mechanics registered with Marhalo Zandrel get your number and position and call you. In danger, call emergency numbers first.`,
    })}<form novalidate ${on('submit', 'v315MGo', self)}>${field('phone', 'phone', 'Your phone', {
      value: SV.user?.phone && `+${SV.user.phone}`,
      enter: 'next',
    })}${field('text', 'engine', 'Engine', { placeholder: 'e.g. Yamaha 40 hp', enter: 'next' })}${field(
      'text',
      'problem',
      'What happened',
      { placeholder: "Won't start, propeller, fuel…", enter: 'next', more: html`maxlength="300"` },
    )}${field('text', 'place', html`Where the boat is`, { placeholder: html`e.g. off Shela, near the dunes`, more: html`maxlength="120"` })}<label class="check"><input type="checkbox" name="share">Mechanics may see my number and position</label><button class="btn gold wide">Call a mechanic</button></form><div class="x-stack">${callNow()}</div>`,
  );
}

/** It goes on trying, also after the app was closed in the middle: somebody drifts meanwhile. */
export function v315MGo(form: HTMLFormElement): Promise<void> | void {
  if (!input(form, 'share').checked)
    return fieldError(form, 'share', 'Tick that mechanics may see your number');
  return sendForm(form, 'phone', async () => {
    const [phone, engine, what, place] = ['phone', 'engine', 'problem', 'place'].map(name =>
      typed(form, name),
    );
    const call: Called = {
      code: '',
      message: '',
      ...tappedNow(),
      hint: place ? undefined : NOWHERE,
      wish: { phone, engine, problem: joined(what, place), share: 1 },
    };
    kept.set(call);
    const called = await reach(call, (await v3Loc()) ?? hereNow()).catch(error => {
      if (error instanceof RequestFailure && !says(error)) return kept.get() ?? call;
      kept.remove();
      throw error;
    });
    kept.set(called);
    openOutcome(standing(called), true);
    void followMechanics();
  });
}

/** What became of it; nothing while nobody can say. */
const lastTry = async ({ key }: Called): Promise<{ done?: MechanicCall } | undefined> =>
  key ? withdraw<MechanicCall>(key) : {};

/** Calls the mechanics to where the boat is now; once, also when an answer is lost on the way. */
async function reach(call: Called, here: Omit<GpsFix, 'at'> | null): Promise<Called> {
  const { lat = null, lng = null, acc } = here ?? {};
  const last = await lastTry(call);
  // Nobody can say what became of it, or nobody is needed any more.
  if (!last || !kept.get() || kept.get()?.off) throw unanswered();
  const key = newKey();
  if (!last.done) kept.set({ ...call, key });
  const answer =
    last.done ??
    (await api<MechanicCall>('POST', CALL, { ...call.wish, lat, lng, acc, ...tappedAgo(call) }, { key }));
  return { ...answer, at: now(), hint: call.hint && lacking(acc), wish: undefined };
}

const NOWHERE = 'They don’t know where you are: say it when they call.';

function lacking(acc?: number): Word | undefined {
  if (acc === undefined) return NOWHERE;
  return acc > ROUGH ? 'They know only roughly where you are: say it when they call.' : undefined;
}

/** Nothing was heard when it was asked last. */
let silent = false;

function standing({ message, at, hint, answered, late, wish }: Called): Html {
  recall();
  return html`<div id="mechanic" data-about="mechanic">${sheetHead(html`Boat breakdown`, {
    sub: !wish && at > 0 && html`Called at ${hourOf(at)}`,
  })}<div class="x-stack"><p class="${answered ? 'good' : (late || wish) && 'bad'}" role="status"><b>${
    wish
      ? html`The mechanics do NOT know yet. Call if you can. Keep the app open: it goes on trying by itself.`
      : serverText(message)
  }</b></p>${answered && html`<p>They will call you</p>`}${
    hint && !wish && html`<p>${label(hint)}</p>`
  }${silent && !wish && html`<p class="ck-e" role="status">No connection: you would not read it here if somebody answers.</p>`}</div>${
    !answered &&
    html`${callNow()}${localNumbers(HELP.last)}<div class="x-stack"><button class="btn wide" ${tap('mechanicOff', self)}>I need no help any more</button></div>`
  }</div>`;
}

const EVERY = 10_000;
let following = false;

/** Whoever has called reads how it stands until somebody has answered, also after the app was opened anew. */
export async function followMechanics(): Promise<void> {
  if (following) return;
  following = true;
  const call = kept.get();
  // Whoever has opened the app anew must not think that somebody comes.
  if (call?.wish && !call.off && !$('mechanic')) openOutcome(standing(call));
  for (let out = call; out; out = kept.get()) {
    await (out.off ? takeBack(out) : ask(out));
    await wait(EVERY);
  }
  following = false;
}

async function ask(call: Called): Promise<void> {
  const { code, wish } = call;
  if (wish) await lookOn();
  const answer = await answerTo(() =>
    wish ? reach(call, hereNow()) : api<MechanicCall>('GET', `${CALL}/${code}`, undefined, inTime()),
  );
  // Sea rescue has a number of its own.
  if (!HELP.last) await api<HealthNow>('GET', 'health/now', undefined, inTime()).then(keep, () => {});
  // It may have been called off meanwhile.
  const stands = kept.get();
  if (wish && answer?.got && (!stands || stands.off)) {
    kept.set({ ...call, ...answer.got, wish: undefined, off: true });
    void followMechanics();
  } else if (stands && !stands.off && stands.code === code) heard(stands, answer?.got, answer?.refused);
}

/** Tells the mechanics that nobody is needed: also where the call got through and only its answer was lost. */
async function takeBack(call: Called): Promise<void> {
  const out = call.wish ? await lastTry(call) : { done: call };
  // They may need help again by now.
  if (!out || !kept.get()?.off) return;
  const called = out.done;
  if (called) {
    kept.set({ ...call, code: called.code, wish: undefined, off: true });
    const told = await answerTo(() => api('POST', `${CALL}/${called.code}/off`, {}));
    if (!told?.got && !told?.refused) return;
  }
  if (kept.get()?.off) kept.remove();
}

function heard(call: Called, got?: MechanicCall, refused?: string): void {
  silent = !got && !refused;
  const next: Called = { ...call, ...(call.wish && counted(call)), ...got };
  // Nobody could be called.
  if (refused && call.wish)
    Object.assign(next, { message: refused, late: true, wish: undefined, hint: undefined, at: 0 });
  if (refused || next.answered) kept.remove();
  else kept.set(next);
  const open = isOpen('sheet') && $('mechanic');
  if (open) redraw(open, standing(next));
  else if (next.message !== call.message) openOutcome(standing(next));
}

export async function mechanicOff(button: HTMLButtonElement): Promise<void> {
  await sendOnce(button, async () => {
    const call = kept.get();
    if (call?.code) await api('POST', `${CALL}/${call.code}/off`, {});
    if (call?.wish) {
      kept.set({ ...call, off: true });
      void takeBack(call);
    } else kept.remove();
    closeSheetOf(button);
  });
}
