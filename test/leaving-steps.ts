import type { Town } from '../local-server/store/town';
import type { Feed } from '../src/community/types';
import { type App, ask, openApp, signIn } from './journey';

type Step = readonly [operation: string, ...args: unknown[]];

/** What opens a form: for some a step that waits until the first one has read what there is. */
export type Opening = Step | readonly [Step, Step];

/** A kitchen that is not theirs. */
export const KITCHEN = 'bahari-yetu-kitchen';

/** What somebody else makes first, or the town numbers by itself: openings name it by these. */
const RECORDS = {
  ORDER: async (app: App) => (await ask<Town>(app, 'test/town')).orders[0]!.code,
  CHAT: async (app: App) =>
    (await ask<{ id: number }>(app, 'api/chats', { shop: 'zandrel-house', body: 'Is there a cot?' })).id,
  TRIP: async (app: App) => (await ask<{ id: number }>(app, 'api/trips/festival-from-nairobi')).id,
  LANGUAGE: async (app: App) => {
    await ask(app, 'api/i18n/missing', { lang: 'it', words: ['Low tide'] });
    return 'it';
  },
  POST: async (app: App) => (await ask<Feed>(app, 'api/community')).posts[0]!.id,
};
export const [ORDER, CHAT, TRIP, LANGUAGE, POST] = Object.keys(RECORDS);

/** What happens on the page: opens each form, writes in it, and tries to leave it. Gives what went wrong. */
async function typeAndLeave(openings: Opening[], comes: 'first' | 'again'): Promise<string[]> {
  const wait = (ms: number) => new Promise(done => setTimeout(done, ms));
  const until = async (happened: () => unknown, patience = 10_000): Promise<void> => {
    for (const end = performance.now() + patience; !happened() && performance.now() < end; ) await wait(10);
  };
  /** All that was to happen at once has happened, and is drawn. */
  const drawn = () => new Promise(done => requestAnimationFrame(() => requestAnimationFrame(done)));
  const tap = async (button: HTMLElement | null): Promise<void> => {
    button?.click();
    await until(() => button?.ariaBusy !== 'true');
  };
  const run = async (...action: unknown[]): Promise<void> => {
    const button = document.createElement('button');
    button.dataset.tap = JSON.stringify([action]);
    document.body.append(button);
    await tap(button);
    button.remove();
  };
  const WORDS =
    'textarea, input:is(:not([type]), [type="text"], [type="tel"], [type="email"]):not([name="find"])';
  /** Some have buttons of their own, or are no form, but a whole screen. */
  const FORM = 'form[data-on-submit], .unsent + form, #flt, #stu';
  type Field = HTMLInputElement;
  /** From the topmost down. */
  const SCREENS = ['#v30Pop.on', '.dp.on', '#qzwB', '#sheet2.on', '#sheet.on', '#views > .view.on'];
  const topmost = (): Element => SCREENS.map(one => document.querySelector(one)).find(one => one)!;
  /** What can be written in, form by form. */
  const seen = (): Field[][] => {
    const screen = topmost();
    for (const folded of screen.querySelectorAll<HTMLDetailsElement>('details:has(form)')) folded.open = true;
    const written = (form: Element): Field[][] => {
      const fields = [...form.querySelectorAll<Field>(WORDS)].filter(
        one => one.checkVisibility() && !one.disabled && !one.closest('[data-keeps]:not(form)'),
      );
      const [one] = fields;
      // A line of so many letters is a message.
      const isWork = fields.length > 1 || (one && (one.matches('textarea') || one.maxLength >= 300));
      return isWork ? [fields] : [];
    };
    const forms = [...screen.querySelectorAll(FORM)].flatMap(written);
    return forms.length || screen.matches('.view') ? forms : written(screen);
  };
  const open = async (opening: Opening): Promise<Field[][]> => {
    const [first, then] = (Array.isArray(opening[0]) ? opening : [opening]) as [Step, Step?];
    await run(...first);
    for (let tries = 0; then && tries < 25 && !seen().length; tries++) {
      await run(...then);
      await until(() => seen().length, 400);
    }
    await until(() => seen().length);
    return seen();
  };
  const text = ({ type }: Field): string => (type === 'number' ? '6' : 'Six of us');
  const stands = (): boolean => {
    const forms = seen();
    return forms.length > 0 && forms.every(fields => fields.some(one => one.value === text(one)));
  };
  const close = () =>
    tap(
      document.querySelector(
        ':is(#v30Pop, .dp).on header button, #qzw > header button, #sheet2.on .sheet-x, #sheet.on .sheet-x',
      ),
    );

  const WAYS: Record<string, () => unknown> = {
    'the cross': close,
    'a tap beside it': () => tap(document.querySelector(':is(.dp, .sheet).on')),
    // The browser's, the phone's and the app's own end there.
    back: () => run('qzBack'),
    'a call': () => {
      window.dispatchEvent(new Event('blur'));
      Object.defineProperty(document, 'hidden', { configurable: true, value: true });
      document.dispatchEvent(new Event('visibilitychange'));
      Reflect.deleteProperty(document, 'hidden');
      document.dispatchEvent(new Event('visibilitychange'));
    },
  };

  // Before the first button nobody listens.
  await until(() => document.querySelector('#nav button'));
  const wrong: string[] = [];
  for (const opening of openings) {
    // Each that is lost was waited for.
    if (wrong.length > 9) break;
    const name = JSON.stringify(opening);
    const all = await open(opening);
    if (!all.length) wrong.push(`${name}: no form`);
    else if (comes === 'first') {
      for (const field of all.flat()) {
        field.value = text(field);
        for (const event of ['input', 'change']) field.dispatchEvent(new Event(event, { bubbles: true }));
      }
      await drawn();
      // What is kept by itself is there again when it is opened anew.
      const asks = topmost().closest('[data-unsent]') ?? topmost().querySelector('[data-unsent]');
      const keeps = !asks || all[0]![0]!.closest('#flt');
      for (const [way, leave] of Object.entries(WAYS)) {
        await leave();
        await (way === 'a call' ? drawn() : wait(0));
        if (keeps && !stands()) await open(opening);
        await until(stands);
        if (!stands()) {
          wrong.push(`${name}: lost by ${way}`);
          break;
        }
        // A letter more, and the next way asks anew.
        seen()[0]![0]!.dispatchEvent(new Event('input', { bubbles: true }));
      }
    } else {
      await until(stands);
      if (!stands()) wrong.push(`${name}: lost with the page`);
      if (opening === openings[0]) {
        await close();
        // A second tap that comes sooner is no answer.
        await wait(600);
        await close();
        await open(opening);
        // What comes back does so a moment after the form.
        await wait(400);
        if (stands()) wrong.push(`${name}: comes back after it was left`);
      }
    }
    // The page ends while somebody writes in the last one.
    if (comes === 'first' && opening === openings.at(-1)) break;
    // Closed as a program does it: nobody has said that they leave it.
    document.querySelector('#qzw')?.removeAttribute('data-unsent');
    for (const form of document.querySelectorAll(':is(#qzw, .dp, #views) [data-unsent]'))
      form.removeAttribute('data-unsent');
    if (document.querySelector('#qzw')) await run('qzwClose');
    if (document.querySelector('#v30Pop.on')) await run('closeEventCard');
    if (document.querySelector('.dp.on')) await run('panelClose', 'k6rv');
    for (const layer of ['sheet2', 'sheet']) await run('closeSheet', layer);
    // What opens next would be seen behind a form of its own screen.
    if (document.querySelector('#views > .view.on form[data-on-submit]')) await run('go', 'ramani');
  }
  return wrong;
}

/** Puts real numbers into openings that tell of a record. */
async function withRecords(app: App, email: string, openings: Opening[]): Promise<Opening[]> {
  const text = JSON.stringify(openings);
  const records = new Map<unknown, unknown>();
  for (const [name, make] of Object.entries(RECORDS))
    if (text.includes(`"${name}"`)) records.set(name, await make(app));
  if (text.includes(`"${KITCHEN}"`)) {
    const { businesses, people } = await ask<Town>(app, 'test/town');
    const { id } = people.find(one => one.email === email)!;
    businesses.find(({ slug }) => slug === KITCHEN)!.owners.push(id);
    await ask(app, 'test/town', { businesses });
  }
  if (text.includes('"v346Captain"')) {
    // Only guests with an account approve what a captain suggests.
    const { orders, people } = await ask<Town>(app, 'test/town');
    const { id } = people.find(one => one.email === 'guest@zandrel.example')!;
    await ask(app, 'test/town', { orders: orders.map(order => ({ ...order, person: order.person || id })) });
  }
  return JSON.parse(text, (_, one) => records.get(one) ?? one);
}

/** Somebody writes in each of these forms, is called away, and comes back to an ended page. Gives what they have lost. */
export async function calledAway(email: string, forms: Opening[]): Promise<string[]> {
  const app = await openApp();
  await signIn(app, email);
  const openings = await withRecords(app, email, forms);
  const page = (comes: string) =>
    app.run(`(${typeAndLeave.toString()})(${JSON.stringify(openings)}, '${comes}')`) as Promise<string[]>;
  const lost = await page('first');
  await app.reload();
  lost.push(...(await page('again')));
  await app.close();
  return lost;
}
