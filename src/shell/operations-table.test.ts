/*
 * Draws buttons, forms and fields whose attributes name operations, taps them, and reads what ran
 * from one shared list of notes. The operations are registered once, some ready and some behind
 * loaders that are slow, fail or wait for the test to answer. Failures and questions go to two
 * mocks handed to `listen`. List and mocks outlive each test, so a test empties what it reads or
 * clears it first.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { html } from './markup';
import {
  actionsOf,
  addOperations,
  call,
  listen,
  on,
  operations,
  operationsFollow,
  ready,
  run,
  self,
  setActions,
  tap,
  tapReads,
  value,
} from './operations-table';
import { draw } from './page';
import { whyNot } from './views/late-screen';

/**
 * For the type checker only: it lets `tap` and `call` take these names. What runs under them is
 * registered below, for `opGone`, `opFollows` and `opFar` only in their own tests.
 */
declare module '../operations' {
  interface MoreOperations {
    opNote(text?: string, from?: HTMLElement): void;
    opLate(text: string): void;
    opLost(): void;
    opGone(): void;
    opBroken(): void;
    opLeads(): void;
    opLed(): void;
    opReads(): void;
    opParts(): void;
    opSlow(text: string): void;
    opFollows(text: string): void;
    opFar(text: string): void;
  }
}

const notes: unknown[] = [];
/**
 * Each call leaves two entries, the text and the id of the element, so two calls give four. The
 * default steps in for undefined but not for null.
 */
const opNote = (text = 'nothing', from?: HTMLElement): void => void notes.push(text, from?.id);
const opLate = opNote;
let loads = 0;
const failed = vi.fn();
const sure = vi.fn(() => true);

/**
 * Holds the way to answer the newest request only: each run of `opReads` puts another in its
 * place, by which a test can see that a second tap ran.
 */
let answerHere = (): void => {};
const opReads = (): void => tapReads(new Promise<void>(come => (answerHere = come)));
let ledHere = (_module: { opLed(): void }): void => {};
/**
 * The executor runs at once, so `ledHere` is the real resolver before any test starts; until it is
 * called, the code of `opLed` stays on its way.
 */
const led = new Promise<{ opLed(): void }>(come => (ledHere = come));

/** Draws a part of a screen whose code does not come, and says so there. */
const opParts = (): void => void run(call('opLost'), document.body)?.catch(() => notes.push('no part'));

const show = (markup: ReturnType<typeof html>): HTMLElement => {
  draw(document.body, markup);
  return document.body.firstElementChild as HTMLElement;
};

beforeAll(() => {
  const late = async () => {
    loads++;
    return { opLate };
  };
  // Its code arrives and throws only when it is called, while that of `opLost` never arrives: two
  // failures that are told in different words.
  const opBroken = (): void => {
    throw new Error('broken');
  };
  const broken = async () => ({ opBroken });
  const lost = async (): Promise<{ opLost(): void }> => Promise.reject(new Error('no signal'));
  // The first to ask for it waits the longest.
  let asked = 0;
  // Asked again 5 ms after the first time, it would have the second answer long before the first
  // one's 40 ms are over, which would turn the order round if nothing kept it.
  const slow = async () => {
    asked++;
    await new Promise(done => setTimeout(done, asked === 1 ? 40 : 0));
    return { opSlow: opNote };
  };
  addOperations({
    slow: operations(slow, ['opSlow']),
    here: ready({ opNote, opLeads: () => void run(call('opLed')), opReads, opParts }),
    led: operations(() => led, ['opLed']),
    late: operations(late, ['opLate']),
    lost: operations(lost, ['opLost']),
    broken: operations(broken, ['opBroken']),
  });
  listen(document, failed, undefined, sure);
});

test('a tap runs what the button names, with its arguments as data', () => {
  // Closes an attribute, opens a tag and has both kinds of quotes and an ampersand: it must come
  // back unchanged from the title, the text and the argument.
  const quote = `"><img src=x onerror=alert(1)>' & more`;
  const button = show(html`<button id="b" title="${quote}" ${tap('opNote', quote, self)}>${quote}</button>`);
  button.click();
  expect([notes.splice(0), button.title, button.innerText]).toEqual([[quote, 'b'], quote, quote]);
  setActions(button, call('opNote', 'one'), call('opNote', 'two'));
  expect(actionsOf(button)).toHaveLength(2);
  button.click();
  expect(notes.splice(0)).toEqual(['one', undefined, 'two', undefined]);
  show(html`<button ${tap('opNote', undefined)}></button>`).click();
  // An undefined argument keeps its place, so the element still arrives as the second one.
  show(html`<button id="b" ${tap('opNote', undefined, self)}></button>`).click();
  show(html`<button ${tap('opNote', null as never)}></button>`).click();
  expect(notes.splice(0)).toEqual(['nothing', undefined, 'nothing', 'b', null, undefined]);
  const field = show(html`<input value="old" ${on('input', 'opNote', value)}>`) as HTMLInputElement;
  // Changes the property while the attribute stays "old": `value` has to be read at the event, not
  // when the markup is made.
  field.value = 'new';
  field.dispatchEvent(new InputEvent('input', { bubbles: true }));
  expect(notes.splice(0)).toEqual(['new', undefined]);
});

test('a screen that comes late takes one tap, and all calls run in one turn once it is there', async () => {
  const button = show(html`<button ${tap(call('opNote', 'first'), call('opLate', 'second'))}>Go</button>`);
  button.click();
  button.click();
  // `opNote` is ready, yet it waits for `opLate`, or the two calls of one tap would run apart.
  expect(notes).toEqual([]);
  await vi.waitFor(() => expect(button.hasAttribute('aria-busy')).toBe(false));
  expect([notes.splice(0), loads]).toEqual([['first', undefined, 'second', undefined], 1]);
  // Now that the code is there, a tap runs within the click itself, with nothing to wait for.
  button.click();
  expect(notes.splice(0)).toHaveLength(4);
});

test('a button waits for all that its tap leads to, also when it is drawn again', async () => {
  const markup = html`<button ${tap('opLeads')}>Book</button>`;
  show(markup).click();
  // Drawn again while `opLed` is on its way: the button then on the page has to be the busy one,
  // although `opLeads` itself returned long ago.
  expect(show(markup).isConnected).toBe(true);
  await vi.waitFor(() => expect(document.querySelector('button')!.ariaBusy).toBe('true'));
  ledHere({ opLed: () => notes.push('led') });
  await vi.waitFor(() => expect(document.querySelector('button')!.ariaBusy).toBe(null));
  expect(notes.splice(0)).toEqual(['led']);
});

test('a tap that asks the server shows it when the answer takes a while, and lets others through', async () => {
  const button = show(html`<button ${tap('opReads')}>More</button>`);
  const reads = (): boolean => button.classList.contains('reads');
  button.click();
  expect(reads()).toBe(false);
  await vi.waitFor(() => expect(reads()).toBe(true));
  const first = answerHere;
  button.click();
  // Another resolver means that the second tap was let through. The first request is never
  // answered here, so the sign must go with the answer to the newest.
  expect(answerHere).not.toBe(first);
  answerHere();
  await vi.waitFor(() => expect(reads()).toBe(false));
});

test('a form that is sent twice while its work loads never leaves the page', () => {
  const form = show(html`<form ${on('submit', 'opLate', 'sent')}></form>`);
  // Set by hand to stand for work that is loading. The event has to be cancelable, or
  // `defaultPrevented` would stay false whatever the listener did.
  form.setAttribute('aria-busy', 'true');
  const again = new SubmitEvent('submit', { bubbles: true, cancelable: true });
  form.dispatchEvent(again);
  expect([again.defaultPrevented, notes]).toEqual([true, []]);
});

test.each([
  ['cannot be loaded', 'opLost', 'No signal — try again in a moment'],
  ['breaks', 'opBroken', 'Something went wrong — try again in a moment'],
] as const)('a screen that %s says so, and its button stays', async (_, name, told) => {
  failed.mockClear();
  const heard = vi.spyOn(console, 'error').mockImplementation(() => {});
  show(html`<button ${tap(name)}>Lost</button>`).click();
  await vi.waitFor(() => expect(failed).toHaveBeenCalledOnce());
  expect(whyNot(failed.mock.lastCall![0]).text).toBe(told);
  expect(document.body.innerText).toBe('Lost');
  heard.mockRestore();
});

test('a part of a screen that does not come is told in its place, and not as a failure of the tap', async () => {
  failed.mockClear();
  const button = show(html`<button ${tap('opParts')}>Help</button>`);
  button.click();
  // `opLeads` keeps its button busy, this one does not: here `run` was given the place that the
  // part belongs to.
  expect(button.ariaBusy).toBe(null);
  await vi.waitFor(() => expect(notes.splice(0)).toEqual(['no part']));
  // One more turn of the event loop, so that a failure reported late would still be caught by the
  // check below.
  await new Promise(done => setTimeout(done));
  expect(failed).not.toHaveBeenCalled();
});

test('what fails again though the server answers comes when the app is opened again', async () => {
  failed.mockClear();
  const heard = vi.spyOn(console, 'error').mockImplementation(() => {});
  // The server answers with the same text that the page has as its build, while the loader goes on
  // failing. The first failure is still told as no signal, the second asks to open the app again.
  const answer = vi.spyOn(window, 'fetch').mockImplementation(async () => new Response('0123abcd'));
  document.documentElement.dataset.build = '0123abcd';
  const lost = (): Promise<{ opGone(): void }> => Promise.reject(new Error('no signal'));
  addOperations({ gone: operations(lost, ['opGone']) });
  const button = show(html`<button ${tap('opGone')}>Lost</button>`);
  for (const times of [1, 2]) {
    button.click();
    await vi.waitFor(() => expect(failed).toHaveBeenCalledTimes(times));
  }
  expect(failed.mock.calls.map(([error]) => whyNot(error).text)).toEqual([
    'No signal — try again in a moment',
    'This did not come: open the app again',
  ]);
  delete document.documentElement.dataset.build;
  answer.mockRestore();
  heard.mockRestore();
});

test('a file that did not come is asked for in another way, or Safari would take it for lost', async () => {
  const asked = vi.spyOn(window, 'fetch').mockRejectedValue(new Error('no signal'));
  const file = Object.assign(document.createElement('link'), {
    rel: 'modulepreload',
    href: '/no-such-file.js',
  });
  document.head.append(file);
  // `file.href` is the full address, not the path as written. The mock keeps the request off the
  // network, and that it fails does not matter: only the asking counts.
  await vi.waitFor(() => expect(asked).toHaveBeenCalledWith(file.href));
  asked.mockRestore();
  file.remove();
});

test('two taps one after the other keep their order, also while their code is coming', async () => {
  notes.length = 0;
  show(
    html`<p><button ${tap('opSlow', 'first')}>1</button><button ${tap('opSlow', 'second')}>2</button></p>`,
  );
  for (const button of document.querySelectorAll('button')) {
    button.click();
    await new Promise(done => setTimeout(done, 5));
  }
  // Leaves out the ids, which are undefined here, so only the order of the texts counts.
  await vi.waitFor(() => expect(notes.filter(Boolean)).toEqual(['first', 'second']));
});

test('a button whose folder is still to come waits until its screen is there, and takes no second tap', async () => {
  notes.length = 0;
  // One resolver for each time something is asked for: the first brings the folder's list, the
  // second the code that this list loads.
  const ways: ((value: object) => void)[] = [];
  const comes = (): Promise<never> => new Promise(come => ways.push(come as (value: object) => void));
  operationsFollow(comes);
  const button = show(html`<button ${tap('opFar', 'far')}>Far</button>`);
  button.click();
  ways[0]!({ list: operations<{ opFar: typeof opNote }, 'opFar'>(comes, ['opFar']) });
  await vi.waitFor(() => expect(ways).toHaveLength(2));
  // Gives the button time to become free too early, between the list and the code.
  await new Promise(done => setTimeout(done));
  expect(button.ariaBusy).toBe('true');
  button.click();
  ways[1]!({ opFar: opNote });
  await vi.waitFor(() => expect(button.ariaBusy).toBe(null));
  expect(notes.splice(0)).toEqual(['far', undefined]);
});

test('a button whose folder is still to come asks all the same before it does anything', async () => {
  // The question comes with the list, so it is not known yet when the button is tapped.
  const list = operations(async () => ({ opFollows: opNote }), [], { opFollows: { asks: 'Sent' } });
  operationsFollow(async () => ({ list }));
  const button = show(html`<button ${tap('opFollows', 'later')}>Later</button>`);
  button.click();
  button.click();
  expect(button.ariaBusy).toBe('true');
  await vi.waitFor(() => expect(notes.splice(0)).toEqual(['later', undefined]));
  // `sure` is never cleared, so this one call also shows that the second tap asked nothing and
  // that no test before it did.
  expect(sure.mock.calls).toEqual([[button, 'Sent']]);
});
