import { expect, test } from 'vitest';
import type { Town } from '../local-server/store/town';
import { type App, ask, openApp, signIn } from './journey';

type Step = readonly [operation: string, ...args: unknown[]];

/** What opens a form: for some a step that waits until the first one has read what there is. */
type Opening = Step | readonly [Step, Step];

/** An order of the captain's business, a chat of theirs, and an open trip: their numbers come from the town. */
const [ORDER, CHAT, TRIP] = ['an order', 'a chat', 'a trip'];

/** The rooms of a listing of theirs. */
const LISTING = { id: 1048, units: true };

/** A kitchen that is not theirs. */
const KITCHEN = 'bahari-yetu-kitchen';

/** Screens with a form to write in, by whoever has them and by the operation that opens each. */
const FORMS: Record<string, Opening[]> = {
  'admin@zandrel.example': [
    ['v3StoryAdd'],
    ['v3EssEdit'],
    ['v3YardAdd'],
    ['funRecipeAdd'],
    ['funDonkeyAdd'],
    ['v5Ask'],
    ['v315Mech'],
    ['agentNew'],
    ['v34BizNew'],
    ['k32TeamFlight'],
    ['k33Skills'],
    ['v9Yavo'],
    ['xTeamAlert'],
    ['k29Send'],
    ['promoEdit'],
    ['k30AirTeam'],
    ['k25LicEdit'],
    ['k32EvEdit', 0],
    ['v35Feedback', 'problem'],
    ['v34BizEdit', 'salim-and-brothers'],
    ['xTeamPlace', { id: 7, name: 'The old well' }],
    ['k36Photo', 'the-fort'],
    ['k33Catch'],
    ['k33Care'],
    ['promoNo', 1, 'Sunset sails'],
    ['v322Call', 1, 'Salim & Brothers'],
    ['v34Levels'],
    ['hireReg'],
    ['hireTeam', 'rates'],
    ['k27ColTeam'],
    ['k30TilesTeam'],
    ['v345Edit', 0],
    ['v5PackNew'],
    ['evEdit', 1],
    ['k21Edit', 0],
    ['actorNew'],
    // The trip that was looked at is edited.
    ['v30Trip', 'festival-from-nairobi'],
    ['v30TripEdit', TRIP],
    ['v30CalEdit', 0],
    [['v334History'], ['k36Edit', 'letters-and-flags']],
    ['lookEdit', 'the-fort'],
    ['v346Team', 'phones'],
    // As a guest.
    ['hireForm', 'babysitter'],
    ['v329Rate', 'HX1', 'Ali'],
    ['openOpenFish'],
    ['btStanding', 1],
    ['funCleanAdd'],
    ['funSurprise'],
    ['k33Mute', 1, 'Salim & Brothers'],
    ['k33Basket'],
    ['v329Callout'],
    ['openAccount', 'up'],
    ['btBuy', 'day'],
    ['openBoat', 'shela', 'zandrel-main', { tab: 'pass' }],
    ['v336Open', 'islands-together'],
    ['v336Reviews', 'item:1', 'Sunset sail'],
    ['k32Trip'],
    ['fishBuy', 1, 'Changu', 600, 5],
    ['v346Trip'],
    ['v322Add'],
  ],
  'captain@zandrel.example': [
    ['v316CaptEdit'],
    ['v330Catch'],
    ['v3Promo'],
    ['k21Board'],
    ['v3Prices'],
    ['v3Staff'],
    ['v3MyJobs'],
    ['qzwJobs', ''],
    ['v329Earn'],
    ['xShopAlert'],
    ['v330BizOffers'],
    ['xProfileEdit'],
    ['reqForm'],
    ['v3Gift'],
    ['v3Report'],
    ['meAdd'],
    ['claimSheet'],
    // About what others have booked or asked for.
    ['v330Meeter', ORDER],
    ['stuShip', 'QZ1'],
    ['chatOpen', CHAT],
    ['v3AskPay', 1],
    ['reqOffer', 1],
    ['qzwStock', ''],
    ['v350Biz', 'rec'],
    ['v346StaffEdit', 0],
    ['fishPost'],
    // As a guest.
    ['v42Review', 1],
    ['v311Tip', 'QZ1', 'Makaa Seafood Grill'],
    ['v3Split', { code: 'QZ1', amount: 4000, item: { id: 1, title: 'Sunset sail' }, date_for: null }],
    ['v346Errand'],
    ['chatStart', 'zandrel-house', 'Zandrel House'],
    ['k30Replies', 1],
    ['svReport', 'post', 1],
    ['v334Suggest', 'zandrel-old-town'],
    ['k33Plans'],
    ['k32Pkg', 1],
    ['airportOpen'],
    ['v335Trip'],
    ['v313Oral'],
    ['v321Top', 'ZNU 101'],
    ['v330Creators'],
    ['openSOS'],
    ['qzwOpen', LISTING],
    [['qzwGuides'], ['sgAdd', 0]],
    [['v328Work'], ['wkGo', 2]],
    [['qzwPapers'], ['p3MakeH']],
    ['v343GroupSet'],
    ['k30Compose'],
    ['meFix', 'sm', 'sh-002'],
    ['studioNewShop'],
    // What guests see of a boat and of a business.
    ['qzwFleet', '', 11],
    // For the kitchen in which they help out.
    ['v346Kitchen', 'limits'],
    ['studioOpen', KITCHEN, 'profile'],
    ['v346Kitchen', 'menu'],
    ['studioOpen', 'salim-and-brothers', 'profile'],
    // What guests pay.
    ['qzwOpen', { id: 1049, step: 7 }],
  ],
};

/** What happens on the page: opens each form, writes in it, and tries to leave it. Gives what went wrong. */
async function typeAndLeave(openings: Opening[], comes: 'first' | 'again'): Promise<string[]> {
  const wait = (ms: number) => new Promise(done => setTimeout(done, ms));
  const run = async (...action: unknown[]): Promise<void> => {
    const button = document.createElement('button');
    button.dataset.tap = JSON.stringify([action]);
    document.body.append(button);
    button.click();
    while (button.ariaBusy === 'true') await wait(20);
    button.remove();
  };
  const WORDS =
    'textarea, input:is(:not([type]), [type="text"], [type="tel"], [type="email"], [type="number"]):not([name="find"])';
  /** Some have buttons of their own, or are no form, but a whole screen. */
  const FORM = 'form[data-on-submit], .unsent + form, #flt, #stu';
  type Field = HTMLInputElement;
  /** From the topmost down. */
  const SCREENS = ['#v30Pop.on', '.dp.on', '#qzwB', '#sheet2.on', '#sheet.on', '#views > .view.on'];
  const topmost = (): Element => SCREENS.map(one => document.querySelector(one)).find(one => one)!;
  const seen = (): Field[] => {
    const screen = topmost();
    const whole = screen.matches('.view') ? [] : [screen];
    for (const form of [...screen.querySelectorAll(FORM), ...whole]) {
      const fields = [...form.querySelectorAll<Field>(WORDS)].filter(
        one => one.checkVisibility() && !one.disabled && !one.closest('[data-keeps]:not(form)'),
      );
      const [one] = fields;
      // A line of so many letters is a message.
      if (fields.length > 1 || (one && (one.matches('textarea') || one.maxLength >= 300))) return fields;
    }
    return [];
  };
  const fields = async (): Promise<Field[]> => {
    for (let i = 0; i < 150 && !seen().length; i++) await wait(40);
    return seen();
  };
  const open = async (opening: Opening): Promise<Field[]> => {
    const [first, then] = (Array.isArray(opening[0]) ? opening : [opening]) as [Step, Step?];
    await run(...first);
    for (let i = 0; then && i < 150 && !seen().length; i++) {
      await run(...then);
      await wait(40);
    }
    return fields();
  };
  const text = ({ type }: Field): string => (type === 'number' ? '6' : 'Six of us');
  const stands = (): boolean => seen().some(one => one.value === text(one));
  const close = (): void =>
    document
      .querySelector<HTMLElement>(
        ':is(#v30Pop, .dp).on header button, #qzw > header button, #sheet2.on .sheet-x, #sheet.on .sheet-x',
      )
      ?.click();

  const WAYS: Record<string, () => unknown> = {
    'the cross': close,
    'a tap beside it': () => document.querySelector<HTMLElement>(':is(.dp, .sheet).on')?.click(),
    back: () => history.back(),
    'a call': () => {
      window.dispatchEvent(new Event('blur'));
      document.dispatchEvent(new Event('visibilitychange'));
    },
  };

  const steps = (): number => history.state?.qz ?? 0;
  const before = steps();
  const wrong: string[] = [];
  for (const opening of openings) {
    const name = JSON.stringify(opening);
    const all = await open(opening);
    if (!all.length) wrong.push(`${name}: no form`);
    else if (comes === 'first') {
      for (const field of all) {
        field.value = text(field);
        for (const event of ['input', 'change']) field.dispatchEvent(new Event(event, { bubbles: true }));
      }
      // No finger is as fast.
      await wait(60);
      // What is kept by itself is there again when it is opened anew.
      const asks = topmost().closest('[data-unsent]') ?? topmost().querySelector('[data-unsent]');
      const keeps = !asks || all[0]!.closest('#flt');
      for (const [way, leave] of Object.entries(WAYS)) {
        leave();
        await wait(way === 'back' ? 300 : 60);
        if (keeps && !stands()) await open(opening);
        if (!stands()) {
          wrong.push(`${name}: lost by ${way}`);
          break;
        }
        // A letter more, and the next way asks anew.
        seen()[0]!.dispatchEvent(new Event('input', { bubbles: true }));
      }
    } else {
      for (let i = 0; i < 50 && !stands(); i++) await wait(40);
      if (!stands()) wrong.push(`${name}: lost with the page`);
      if (opening === openings[0]) {
        close();
        await wait(600);
        close();
        await wait(400);
        await open(opening);
        await wait(300);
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
    // The browser's history follows a moment after the screen.
    for (let i = 0; i < 50 && steps() > before; i++) await wait(40);
  }
  return wrong;
}

/** Puts real numbers into openings that tell of a record. */
async function withRecords(app: App, email: string, openings: Opening[]): Promise<Opening[]> {
  const records = new Map<unknown, unknown>();
  const text = JSON.stringify(openings);
  if (text.includes(`"${TRIP}"`))
    records.set(TRIP, (await ask<{ id: number }>(app, 'api/trips/festival-from-nairobi')).id);
  if (text.includes(`"${CHAT}"`)) {
    const hello = { shop: 'zandrel-house', body: 'Is there a cot?' };
    records.set(CHAT, (await ask<{ id: number }>(app, 'api/chats', hello)).id);
    records.set(ORDER, (await ask<{ code: string }[]>(app, 'api/provider/orders'))[0]!.code);
  }
  if (text.includes(`"${KITCHEN}"`)) {
    const { businesses, people } = await ask<Town>(app, 'test/town');
    const { id } = people.find(one => one.email === email)!;
    businesses.find(({ slug }) => slug === KITCHEN)!.owners.push(id);
    await ask(app, 'test/town', { businesses });
  }
  return JSON.parse(text, (_, one) => records.get(one) ?? one);
}

test.concurrent.each(Object.entries(FORMS))(
  'whoever is called away in the middle of a form of %s loses no word',
  async (email, forms) => {
    const app = await openApp();
    await signIn(app, email);
    const openings = await withRecords(app, email, forms);
    const page = (comes: string) =>
      app.run(`(${typeAndLeave.toString()})(${JSON.stringify(openings)}, '${comes}')`);
    expect(await page('first')).toEqual([]);
    await app.reload();
    await app.wait(3000);
    expect(await page('again')).toEqual([]);
    await app.close();
  },
);
