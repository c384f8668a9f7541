import { mcHash } from '../../shell/hash';
import { after, before } from '../../shell/hooks';
import { dotted, html } from '../../shell/markup';
import type { Action } from '../../shell/operations-table';
import { insert } from '../../shell/page';
import { panelOf, stillOpen } from '../../shell/sheets/sheets';
import { isChosen, type Typed, typeAgain, typedIn, WORDS } from '../../shell/sheets/unsent';
import { outbox, wordsIn } from '../requests/outbox';
import { kept } from './kept';
import { type Beginner, begunBy, NOBODY, whose, writer } from './person';

/** What somebody writes into a form stays on the phone until it is sent or left: a call or the camera may end the page. */

const join = (own: Written, before: Written): Written => ({ ...own, ...before });
const wordsOf = (by: Beginner = writer) => kept<Written>('qz-typed', {}, join, undefined, by);

/** Who has written last in a form: somebody else may be there when it comes back unsent. */
const writers = new WeakMap<HTMLFormElement, Beginner>();
type Written = Record<string, Typed>;

/** Never written down. */
const SECRET = '[type="password"], [data-kind="code"], [data-secret]';

type Field = HTMLInputElement;

const actionsIn = ({ dataset }: HTMLFormElement): Action[] => JSON.parse(dataset.onSubmit ?? '[]');

/** What stood in its fields when it was drawn. */
const stoodIn = (form: HTMLFormElement): string[] =>
  [...form.querySelectorAll<Field>(`${WORDS}:not([data-keeps], [data-keeps] *)`)].map(
    ({ dataset, defaultValue }) => dataset.was ?? defaultValue,
  );

/**
 * What a form is for, and of which order or event: "sendReview 12". Where its call names none, what stood in it tells them
 * apart; a form with `data-from` names it wherever there are several. The next version of the app calls it the same,
 * whatever fields and buttons it has by then.
 */
function keyOf(form: HTMLFormElement): string {
  const actions = actionsIn(form);
  const named = actions.flat().filter(part => typeof part !== 'object');
  const isNamed = named.length > actions.length || form.dataset.from !== undefined;
  const stood = isNamed ? [] : stoodIn(form).filter(Boolean);
  return [...named, ...(stood.length ? [mcHash(JSON.stringify(stood))] : [])].join(' ');
}

/**
 * Until the end of 2026 its name was a number, made from its code and at times from what stood in it; some had the number
 * of their order or event only later.
 */
const oldKeysOf = (form: HTMLFormElement): string[] => [
  ...[stoodIn(form), []].map(stood => String(mcHash(JSON.stringify([form.dataset.onSubmit, ...stood])))),
  `${actionsIn(form)
    .map(([name]) => name)
    .join(' ')} ${mcHash(JSON.stringify(stoodIn(form).filter(Boolean)))}`,
];

function nameAnew(form: HTMLFormElement): void {
  const words = wordsOf();
  for (const old of oldKeysOf(form)) {
    const { [old]: typed, ...others } = words.get();
    if (!typed || old === keyOf(form)) continue;
    words.set({ ...others, [keyOf(form)]: typed });
    if (left.delete(old)) left.add(keyOf(form));
  }
}

function put(form: HTMLFormElement, typed: Typed): void {
  const words = wordsOf(writers.get(form));
  const { [keyOf(form)]: before, ...others } = words.get();
  const secret = new Set([...form.querySelectorAll<Field>(SECRET)].map(({ name }) => name));
  const written = Object.entries(typed).filter(([name]) => !secret.has(name));
  const { from } = form.dataset;
  if (written.length)
    words.set({
      ...others,
      [keyOf(form)]: { ...Object.fromEntries(written), ...(from && { [FROM]: from }) },
    });
  else if (before) words.set(others);
}

/**
 * No field is called so: what a form began with, where its `data-from` says it. It comes back with the words, so that
 * nobody writes over what a colleague has changed meanwhile.
 */
const FROM = ' from';

/** Nor so: a photo or paper was chosen, which the phone does not keep. */
const CHOSEN = ' chosen';

/** Nor so: the form was on its way, and may have arrived. */
const SENT = ' sent';

function keep(form: HTMLFormElement, sends = false): void {
  const lacks = isChosen(form) || CHOSEN in (wordsOf(writers.get(form)).get()[keyOf(form)] ?? {});
  const typed = { ...typedIn(form, true), ...(lacks && { [CHOSEN]: '' }) };
  put(form, sends && Object.keys(typed).length ? { ...typed, [SENT]: '' } : typed);
}
const forget = (form: HTMLFormElement): void => {
  asked.delete(form);
  open.delete(form);
  for (const keys of [left, says]) keys.delete(keyOf(form));
  put(form, {});
};

function typed({ target }: Event): void {
  const form = (target as Element).closest<HTMLFormElement>('form[data-on-submit]');
  if (!form || (target as Element).closest('[data-keeps]')) return;
  asked.delete(form);
  writers.set(form, begunBy());
  keep(form);
  const key = keyOf(form);
  // A search, or one short line alone, is not kept.
  if (!(key in wordsOf().get())) return void open.delete(form);
  open.set(form, key);
  watch();
}

/**
 * Forms that were to be sent since something was typed in them, and whether there was signal. What is sent in a way of its
 * own is emptied then, closed, or another thing stands in its place.
 */
const asked = new Map<HTMLFormElement, boolean>();

const mayHaveArrived = (form: HTMLFormElement): boolean =>
  asked.get(form) === true && form.querySelector('[aria-invalid]') === null;

function sends({ target }: Event): void {
  const form = target as HTMLFormElement;
  if (form.dataset.onSubmit) asked.set(form, navigator.onLine);
  lineOf(form)?.remove();
  says.delete(keyOf(form));
}

/** Its person has to say who they are first: nothing was sent. */
function notSent(): void {
  for (const form of asked.keys()) if (stillOpen(form)) asked.set(form, false);
}

/** The phone may end the page now. */
function hidden(): void {
  if (!document.hidden) return;
  for (const form of asked.keys()) {
    if (form.dataset.sending !== undefined) continue;
    const waits = stillOpen(form) && Object.keys(typedIn(form)).length > 0;
    if (waits || !mayHaveArrived(form)) keep(form);
    else forget(form);
  }
}

/** Forms in which somebody was writing when an earlier page, their sign-in or the sheet itself has ended. */
const left = new Set<string>();

/** Those that say what their words are, until they are sent, however often they are drawn. */
const says = new Set<string>();
const LINE = '[data-says]';
const lineOf = (form: HTMLFormElement): Element | null | undefined =>
  form.querySelector(LINE) ?? form.previousElementSibling?.closest(LINE);

/** After something was drawn, ms. */
const SOON = 150;
let looks = false;

/** Forms in which somebody writes, by their keys: their screen may be drawn anew meanwhile. */
const open = new Map<HTMLFormElement, string>();

function lookForRedrawn(): void {
  for (const [form, key] of open) {
    if (form.isConnected || form.dataset.sending !== undefined) continue;
    open.delete(form);
    if (!mayHaveArrived(form) && isWriterHere()) left.add(key);
  }
}

/** Such a form has its words again once it is drawn, and says what they are. */
function fill(): void {
  looks = false;
  lookForRedrawn();
  for (const form of document.querySelectorAll<HTMLFormElement>('form[data-on-submit]')) {
    nameAnew(form);
    const key = keyOf(form);
    const written = wordsOf().get()[key];
    // Whoever opens the same sheet twice in a row has their words already.
    const stands = form.dataset.unsent !== undefined;
    if (!written || !(stands ? says.has(key) && !lineOf(form) : left.delete(key))) continue;
    if (!stands) {
      if (written[FROM]) form.dataset.from = written[FROM];
      typeAgain(form, written);
      // It may have been sent as it stands, until somebody changes it.
      put(form, written);
    }
    says.add(key);
    sayOf(form, written);
  }
  if (!left.size && !open.size) drawn.disconnect();
}

function sayOf(form: HTMLFormElement, written: Typed): void {
  // Some say so by themselves.
  const isUnsent =
    SENT in written
      ? html`Perhaps this was sent already`
      : form.querySelector('.unsent') === null && html`Not saved yet`;
  const lacks = CHOSEN in written && html`<b>Choose the photo or file again</b>`;
  if (!isUnsent && !lacks) return;
  // In a form of one line it would take the room of what is written.
  const place = getComputedStyle(form).display === 'block' ? 'prepend' : 'before';
  insert(form, place, html`<p class="mut" role="status" data-says>${dotted(isUnsent, lacks)}</p>`);
}

const drawn = new MutationObserver(() => {
  if (!looks) setTimeout(fill, SOON);
  looks = true;
});

const watch = (): void => drawn.observe(document.body, { childList: true, subtree: true });

function lookOut(keys = Object.keys(wordsOf().get())): void {
  for (const key of keys) left.add(key);
  if (left.size) watch();
}

/** Whose sign-in has ended finds their words once they are back; a guest doesn't. */
const isWriterHere = (): boolean => whose() !== NOBODY || !writer();

/** What was on its way, and has arrived or waits on the phone by itself: nobody has to send it again. */
export function forgetSent(texts: readonly string[]): void {
  const words = wordsOf();
  for (const [key, typed] of Object.entries(words.get()))
    if (SENT in typed && Object.values(typed).some(text => text && texts.includes(text.trim()))) {
      const { [key]: _, ...others } = words.get();
      words.set(others);
    }
}

function lookAnew(): void {
  left.clear();
  forgetSent(outbox().map(({ d }) => wordsIn(d)));
  if (isWriterHere()) lookOut();
}

/** The app closes a screen over what is written there, or shows another thing in it: nobody has said that they leave it. */
function madeWay(screen?: Element | null): void {
  const forms = screen?.querySelectorAll<HTMLFormElement>('form[data-unsent]:not([data-sending])');
  for (const form of forms ?? []) {
    if (mayHaveArrived(form)) forget(form);
    else lookOut([keyOf(form)]);
  }
}

export function keepWords(): void {
  addEventListener('input', typed);
  addEventListener('submit', sends, true);
  document.addEventListener('visibilitychange', hidden);
  after('formSends', 'kept words', (_, form, isOut) => keep(form, isOut));
  after('formReturns', 'kept words', (_, form, isUnclear) => {
    asked.delete(form);
    keep(form, isUnclear);
    // They have closed it meanwhile.
    if (!stillOpen(form)) lookOut([keyOf(form)]);
  });
  // Afterwards its fields count as they were drawn.
  before('formSent', 'kept words', forget);
  before('openSheet', 'kept words', (_, layer = 'sheet') => madeWay(panelOf(layer)));
  before('closeSheet', 'kept words', (layer = 'sheet') => madeWay(panelOf(layer)));
  before('panelGoes', 'kept words', madeWay);
  before('openAccount', 'kept words', notSent);
  before('askOwnName', 'kept words', notSent);
  lookAnew();
  after('otherPerson', 'kept words', lookAnew);
}
