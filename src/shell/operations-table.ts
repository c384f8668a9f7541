import type { Word } from '../words';
import { type Action, type ArgsOf, asList, type Name } from './action';
import { fault } from './fault';
import { hookPoint, loadWhole } from './hooks';
import { goesFirst } from './line';
import { Html } from './markup';
import { newestBuild, ownBuild } from './storage/builds';

export { type Action, asList, call, self, value } from './action';

// biome-ignore lint/suspicious/noExplicitAny: operations of every signature share one table; `call` is typed.
type Fn = (...args: any[]) => any;

// ---- the table ----

/** What helps when a button that sends something was tapped by mistake. */
type Slip =
  /** Nobody else hears of it, and it is changed as easily. */
  | 'quiet'
  /** It can be taken back, also later: nobody is asked. */
  | 'taken back'
  /** It was chosen or written just before, or goes on with what is under way: nobody is asked. */
  | 'next step'
  /** The button asks these words first. */
  | { asks: Word }
  /** It asks by itself, where the question depends on more: a sum, a way that is left. */
  | 'asks';

/** A folder's operations: their names and where they live. */
interface OperationList<O> {
  readonly names: readonly string[];
  readonly sends?: Readonly<Record<string, Slip>>;
  load(): Promise<O>;
  /** Here from the start. */
  readonly here?: O;
}

/**
 * Operations whose module is loaded when one of them is first needed. Buttons that send something stand in `sends`, each with
 * what helps against a slip; of what others hear, two quick taps count as one.
 */
export const operations = <M, K extends keyof M & string, H extends keyof M & string = never>(
  load: () => Promise<M>,
  names: readonly K[],
  sends: { readonly [N in H]: Slip } = {} as { readonly [N in H]: Slip },
): OperationList<Pick<M, K | H>> => ({ names: [...names, ...Object.keys(sends)], sends, load });

/** Operations that must answer at once, or that the first screen needs anyway. */
export const ready = <O extends object>(here: O): OperationList<O> => ({
  names: Object.keys(here),
  load: async () => here,
  here,
});

interface Entry {
  load(): Promise<unknown>;
  module?: Record<string, Fn>;
}

const table = new Map<string, Entry>();
/** Of what others hear. */
const slips = new Map<string, Slip>();

export function addOperations(folder: object): void {
  for (const list of Object.values(folder) as OperationList<Record<string, Fn>>[]) {
    // Who taps twice while it comes waits for the same one, so that the taps keep their order.
    let coming: Promise<void> | undefined;
    const load = (): Promise<void> => {
      coming ??= loading(entry, list).finally(() => {
        coming = undefined;
      });
      return coming;
    };
    const entry: Entry = { load, module: list.here };
    for (const name of list.names) table.set(name, entry);
    for (const [name, slip] of Object.entries(list.sends ?? {})) if (slip !== 'quiet') slips.set(name, slip);
  }
}

const following = new Set<() => Promise<object>>();

/** The same for a folder that the first screen does not need: its table comes later. */
export const operationsFollow = (folder: () => Promise<object>): void => void following.add(folder);

let bringing: Promise<unknown> | undefined;

/** Brings all tables that are not here yet. They count from one moment on, so that taps keep their order. */
export function allOperations(): Promise<unknown> {
  const folders = [...following];
  bringing ??= Promise.all(folders.map(folder => arrives(folder, folder())))
    .then(came => {
      for (const lists of came) addOperations(lists);
      for (const folder of folders) following.delete(folder);
    })
    .finally(() => {
      bringing = undefined;
    });
  return bringing;
}

/** What may still have these names; nothing when all are known. */
const unknown = (actions: readonly Action[]): Promise<unknown> | undefined =>
  following.size && actions.some(([name]) => !table.has(name)) ? allOperations() : undefined;

/** The code of a screen did not come; any other failure is one of the code itself. */
export class NotLoaded extends Error {}

/** It comes when the app is opened again, and not before. */
export class Lost extends NotLoaded {}

/** It has gone from its address: a newer build stands there. */
export class Renewed extends Lost {}

/** What has failed to come: Firefox never asks for such a file again. */
const missed = new WeakSet<object>();

const arrives = <T>(part: object, code: Promise<T>): Promise<T> =>
  goesFirst(code).catch(async cause => {
    const newest = await newestBuild();
    const isLost = newest !== '' && missed.has(part);
    missed.add(part);
    const Why = newest && newest !== ownBuild() ? Renewed : isLost ? Lost : NotLoaded;
    throw new Why('no code', { cause });
  });

/** Safari takes a file that did not come for lost as long as the app is open, unless it is asked for in another way. */
function askAnew({ target }: Event): void {
  if (target instanceof HTMLLinkElement && target.rel === 'modulepreload') fetch(target.href).catch(() => {});
}

async function loading(entry: Entry, list: OperationList<Record<string, Fn>>): Promise<void> {
  entry.module ??= await arrives(
    list,
    loadWhole(() => list.load()),
  );
}

// ---- actions ----

/** Stands for an argument that is left out before others: as null, no default would take its place. */
const leftOut = { $: 'none' } as const;

const written = (actions: readonly Action[]): string =>
  JSON.stringify(
    actions.map(action =>
      action
        .slice(0, action.findLastIndex(arg => arg !== undefined) + 1)
        .map(arg => (arg === undefined ? leftOut : arg)),
    ),
  );

/** The attribute text reads as it is stored: [["openBoat","shela","fort"]]. */
const attributeText = (actions: readonly Action[]): string =>
  written(actions).replace(/&/g, '&amp;').replace(/'/g, '&#39;').replace(/</g, '&lt;');

const attribute = (event: string, actions: readonly Action[]): Html =>
  new Html(`data-${event}='${attributeText(actions)}'`);

type Taps = { <K extends Name>(name: K, ...args: ArgsOf<K>): Html; (...actions: Action[]): Html };

const says =
  (event: string): Taps =>
  (...given: unknown[]) =>
    attribute(event, typeof given[0] === 'string' ? [given as unknown as Action] : (given as Action[]));

/** The attribute that says what a tap on a button does. */
export const tap = says('tap');

/** Stands on what tells the hour, such as what is open now, and says what draws it again as time goes on. */
export const tellsHour = says('tells-hour');

/** The same for what holds for a day: "today", "tomorrow", a day to choose. */
export const tellsDay = says('tells-day');

/** The same for what happens in a field or form. */
export const on = <K extends Name>(event: FieldEvent, name: K, ...args: ArgsOf<K>): Html =>
  attribute(`on-${event}`, [[name, ...(args as unknown[])]]);

type FieldEvent = 'input' | 'change' | 'submit';

/** What a button does, to read it or to give it something else to do. */
export const actionsOf = (button: Element): Action[] => JSON.parse(button.getAttribute('data-tap') ?? '[]');
export const setActions = (button: Element, ...actions: Action[]): void =>
  button.setAttribute('data-tap', written(actions));

/** Whether others hear of what a button does. */
export function othersHear(button: Element): boolean {
  const sends = button.closest('form')?.getAttribute('data-on-submit');
  const actions = button.matches('[data-tap], [type="button"]')
    ? actionsOf(button)
    : JSON.parse(sends ?? '[]');
  return (actions as Action[]).some(([name]) => slips.has(name));
}

/** All of which others hear, and how a slip is helped there. */
export const heardByOthers = (): ReadonlyMap<string, Slip> => slips;

interface Tap {
  /** What was tapped, also when it is drawn again meanwhile. */
  on: Element;
  /** It leads to another main screen. */
  screen: boolean;
  /** What is being loaded for it: its own code, and what its actions ask for in turn. */
  coming: Set<Promise<unknown>>;
  /** Whoever tapped has gone elsewhere since: what it does opens nothing there. */
  left?: boolean;
  givenUp?: boolean;
}

/** The tap whose actions run now. */
let answered: Tap | undefined;
export const tapped = (): Element | undefined => answered?.on;

/** Runs the action that runs now once more. */
let again: (() => void) | undefined;

/**
 * Runs one action or several in one turn, after all that they need has been loaded. `still` is asked right before: whoever
 * waited for them may have gone elsewhere. What is called without `from` while a tap is answered keeps its button waiting.
 */
export function run(
  action: Action | readonly Action[],
  from?: Element,
  still?: () => boolean,
  tap = from ? undefined : answered,
): void | Promise<void> {
  const actions = asList(action);
  const tables = unknown(actions);
  if (tables)
    return waits(
      tables.then(() => run(action, from, still, tap)),
      tap,
    );
  const known = actions.filter(([name]) => table.has(name) || fault('run', `no operation "${name}"`));
  const entries = known.map(([name]) => table.get(name)!);
  const waiting = entries.filter(entry => !entry.module);
  const does = (): void => {
    const before = [answered, again] as const;
    answered = tap;
    try {
      for (const [nr, one] of known.entries()) {
        const [name, ...args] = one;
        again = () => void run(one, from);
        entries[nr]!.module![name]!(...args.map(arg => real(arg, from)));
      }
    } finally {
      [answered, again] = before;
    }
  };
  const all = (): void => {
    if (still?.() === false) return;
    if (tap?.left && answered !== tap) aside(does);
    else does();
  };
  if (!waiting.length) return all();
  return waits(Promise.all(waiting.map(entry => entry.load())).then(all), tap);
}

function waits(work: Promise<void>, tap?: Tap): Promise<void> {
  // What is done in a place of its own says there how it goes, whatever was tapped.
  if (tap) keepsWaiting(work, tap);
  return work;
}

/** Until this is done the tapped button shows that it waits, and takes no other tap. */
export function keepsWaiting(work: Promise<unknown>, tap = answered): void {
  // What fails without a tap is for the error report.
  if (!tap) return;
  const over = (): void => void tap.coming.delete(work);
  tap.coming.add(work);
  work.then(over, over);
}

/** Whether all that actions need has been loaded. */
export const isHere = (action: Action | readonly Action[]): boolean =>
  asList(action).every(([name]) => table.get(name)?.module);

/** Loads what actions need, so that they then run at once. */
export async function prepare(action: Action | readonly Action[]): Promise<void> {
  const actions = asList(action);
  await unknown(actions);
  await Promise.all(actions.map(([name]) => table.get(name)?.load()));
}

function real(arg: unknown, from?: Element): unknown {
  const mark = (arg as { $?: string } | null)?.$;
  if (mark === 'self') return from;
  if (mark === 'none') return undefined;
  if (mark === 'value') return (from as HTMLInputElement | undefined)?.value ?? '';
  return arg;
}

// ---- taps whose code is still coming ----

const waiting = new Set<Tap>();
const awaited = (): Tap[] => [...waiting].filter(({ left }) => !left);
export const tapsWait = (): boolean => awaited().length > 0;

/** Called when a button begins to wait for its code and when that is over. */
export const buttonWaits = hookPoint('buttonWaits', (button: Element, waits: boolean): void =>
  waits ? button.setAttribute('aria-busy', 'true') : button.removeAttribute('aria-busy'),
);

const shown = new Set<Tap>();
let drawn: MutationObserver | undefined;

/** Shows that a tap was heard until its work is done, also on a button that is drawn again meanwhile. */
async function showWaiting(tap: Tap, work: Promise<void>): Promise<void> {
  drawn ??= new MutationObserver(() => shown.forEach(followButton));
  if (!shown.size) drawn.observe(document.body, { childList: true, subtree: true });
  shown.add(tap);
  buttonWaits(tap.on, true);
  await work;
  waitsNoMore(tap);
}

function waitsNoMore(tap: Tap): void {
  // Given up, and perhaps tapped again since.
  if (!shown.delete(tap)) return;
  if (!shown.size) drawn?.disconnect();
  buttonWaits(tap.on, false);
}

function followButton(tap: Tap): void {
  const does = !tap.on.isConnected && tap.on.getAttribute('data-tap');
  const anew = does && document.querySelector(`[data-tap="${CSS.escape(does)}"]`);
  if (!anew) return;
  tap.on = anew;
  buttonWaits(anew, true);
}

/** What was tapped and has not come yet stays away: all of it, or only the main screens. Says whether there was any. */
export function giveUpTaps(onlyScreens = false): boolean {
  const given = awaited().filter(({ screen }) => screen || !onlyScreens);
  for (const tap of given) {
    waiting.delete(tap);
    tap.givenUp = true;
    waitsNoMore(tap);
  }
  return given.length > 0;
}

/** Back has closed something else: what was tapped before is still done, and opens nothing any more. */
export function leaveTaps(): void {
  for (const tap of awaited()) {
    tap.left = true;
    waitsNoMore(tap);
  }
}

/** An answer that comes sooner needs no sign that it is on its way, ms. */
const SOON = 200;

/** The actions of a tap read something: until that is there, or something else has opened, what was tapped shows it. */
export function tapReads(answer: Promise<unknown>): void {
  const on = answered?.on;
  if (!on || on.matches('nav *, form, input, select, textarea')) return;
  const showing = setTimeout(() => on.classList.toggle('reads', inFront(on)), SOON);
  const over = (): void => {
    clearTimeout(showing);
    on.classList.remove('reads');
  };
  answer.then(over, over);
}

/**
 * What runs now cannot do without this answer: it runs once more after it, or `instead` does, unless the person has left
 * where they tapped. Says whether there is anything to run.
 */
export function againAfter(answer: Promise<unknown>, instead?: Action): boolean {
  const action = instead ? () => void run(instead) : again;
  if (!action) return false;
  const place = placeOf(answered?.on);
  tapReads(answer);
  void answer.then(() => !hasLeft(place) && action());
  return true;
}

const placeOf = (button?: Element): Element | null | undefined => button?.closest('.view, .sheet');
const hasLeft = (place?: Element | null): boolean => place?.classList.contains('on') === false;

function inFront(element: Element): boolean {
  const { left, top, width, height } = element.getBoundingClientRect();
  return element.contains(document.elementFromPoint(left + width / 2, top + height / 2));
}

// ---- the one listener ----

let failed = (_error: unknown): void => {};
let aside = (work: () => void): void => work();

/**
 * Runs what was tapped on `from`, which shows that it waits for its code and for what that asks for in turn; back, or a tab
 * tapped later, stops the first. `sure` has the button ask whether it is meant.
 */
export function runTapped(
  action: Action | readonly Action[],
  from: Element,
  sure = (_asks: Word, _button: Element): boolean => true,
): void {
  const actions = asList(action);
  const tap: Tap = { on: from, screen: from.closest('nav') !== null, coming: new Set() };
  // Of two tabs tapped one after the other, the last is meant.
  if (tap.screen) giveUpTaps(true);
  waiting.add(tap);
  const place = placeOf(from);
  const still = (): boolean => {
    tap.left ||= hasLeft(place);
    return waiting.delete(tap);
  };
  const begin = (): void | Promise<void> => {
    const asks = questionOf(actions);
    if (waiting.has(tap) && (!asks || sure(asks, tap.on))) return run(actions, from, still, tap);
    waiting.delete(tap);
  };
  // Only its folder's table says whether a button asks.
  const tables = unknown(actions);
  if (tables) keepsWaiting(tables.then(begin), tap);
  else void begin();
  if (!tap.coming.size) return;
  const done = allCome(tap).catch(error => {
    fault('loading a screen', error);
    waiting.delete(tap);
    if (!tap.givenUp) failed(error);
  });
  void showWaiting(tap, done);
}

async function allCome({ coming }: Tap): Promise<void> {
  while (coming.size) await Promise.all(coming);
}

/** The words that a button asks before it does this. */
function questionOf(actions: readonly Action[]): Word | undefined {
  for (const [name] of actions) {
    const slip = slips.get(name);
    if (typeof slip === 'object') return slip.asks;
  }
}

/**
 * Listens for taps and field events on the page; `tell` tells the user why nothing came of a tap, `keep` does
 * what was tapped on a view or sheet that has been left since, and `sure` has a button ask whether it is meant.
 */
export function listen(
  page: Document,
  tell: (error: unknown) => void,
  keep = aside,
  sure = (_button: HTMLElement, _asks: Word): boolean => true,
): void {
  failed = tell;
  aside = keep;
  const answer = (event: Event, name: string): void => {
    const from = (event.target as Element).closest?.(`[data-${name}]`);
    if (!from) return;
    // A form never loads the page anew, also while its first sending is under way.
    if (event.type === 'submit') event.preventDefault();
    if (from.getAttribute('aria-busy') === 'true') return;
    const actions = JSON.parse(from.getAttribute(`data-${name}`)!) as Action[];
    const { submitter } = event as SubmitEvent;
    runTapped(actions, from, (asks, button) => sure((submitter ?? button) as HTMLElement, asks));
  };
  page.addEventListener('error', askAnew, true);
  page.addEventListener('click', event => answer(event, 'tap'));
  // What a button or a field needs is on its way while the finger still lies on it: no letter waits for it.
  page.addEventListener('pointerdown', ({ target }) => {
    for (const name of ['tap', 'on-input', 'on-change']) {
      const touched = (target as Element).closest?.(`[data-${name}]`);
      if (touched) prepare(JSON.parse(touched.getAttribute(`data-${name}`)!)).catch(() => {});
    }
  });
  for (const name of ['input', 'change', 'submit'] satisfies FieldEvent[])
    page.addEventListener(name, event => answer(event, `on-${name}`));
}
