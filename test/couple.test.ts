import { expect, test } from 'vitest';
import { add, townDay } from '../src/shell/calendar/dates';
import { type App, ask, openApp, signIn } from './journey';

/** What is shared can be read in the title. */
const SHARE = 'Object.assign(navigator, { share: async ({ url }) => { document.title = url; } }) && true';

interface Listed {
  id: number;
  ref?: string;
  title: string;
}

/** Opens the plan anew from the server. */
async function readAgain(app: App): Promise<void> {
  await app.reload();
  await app.open('v30Plan');
  await app.see('Share the plan');
}

/**
 * The plan as its screen says it: hours and prices come one by one. What the head counts is each phone's own, and so is
 * what somebody has booked besides, which leaves less of their days free and other ways between.
 */
const planOf = async (app: App): Promise<string> =>
  String(
    await app.run(
      `[...document.querySelectorAll('#k12pBody :is(h3, .pn-s)')].map(row => row.innerText).filter(text => !/Booked|Confirmed|Free time|Boat to/.test(text)).join('\\n')`,
    ),
  );

/** Leaves ticked in the checkout only what is named, also while lines still leave it. */
const payOnly = (app: App, ...names: string[]) =>
  app.run(`(async () => {
    const wanted = row => ${JSON.stringify(names)}.some(name => row.querySelector('.ct-o').innerText === name);
    const box = row => row.querySelector('[type=checkbox]');
    const wrong = () => [...document.querySelectorAll('#v-k42c .ct-l > li')].find(row => box(row).checked !== wanted(row));
    // The list may be drawn anew right after a tick.
    for (let tries = 100, right = 0; right < 6 && tries; tries--) {
      const row = wrong();
      right = row ? 0 : right + 1;
      if (row) box(row).click();
      await new Promise(done => setTimeout(done, 50));
    }
  })()`);

test('a couple plans a week on two phones, changes it on both, and pays for each thing once', async () => {
  const one = await openApp();
  const other = await openApp('', 'journey', one);
  await signIn(one, 'guest@zandrel.example');
  await signIn(other, 'field@zandrel.example');
  const [first, last] = [townDay(2), townDay(8)];
  const items = await ask<Listed[]>(one, 'api/items?limit=500');
  const pick = async (title: string, day: string): Promise<void> => {
    const item = items.find(one => one.title === title);
    await one.open(
      'askDay',
      item ? 'it' : 'her',
      item ? (item.ref ?? `srv-${item.id}`) : 'takwa-ruins',
      title,
    );
    await one.see('Which day?');
    await one.fill('Another day', day);
    await one.notSee('Which day?');
  };
  await pick('Upepo Guest House', first);
  await pick('Manda sandbank sail', add(first, 1));
  await pick('Octopus in coconut', add(first, 1));
  await pick('Friday biryani', add(first, 2));
  await pick('A cook for your house', add(first, 3));
  await pick('Palm-leaf basket', add(first, 3));
  await pick('Takwa Ruins', add(first, 4));

  await one.open('beginOwnPlan');
  await one.see('When?');
  await one.open('planFrom', first);
  await one.open('planTo', last);
  await one.tap('Next');
  await one.tap('Next');
  await one.tap('Show my plan');
  await one.see('Can be ordered from');
  await one.run(SHARE);
  await one.tap('Share the plan');
  await expect.poll(() => one.run('document.title')).toContain('plan=');
  const token = String(await one.run('document.title')).split('plan=')[1]!;

  // Both go on with it, one of them without signal.
  await other.open('v30PlanOpen', token);
  // The map under it knows the ruins, too.
  await other.see('Name your plan');
  await one.keepApp();
  await one.offline(true);
  await one.tap('Remove Takwa Ruins');
  await expect.poll(() => one.run(`document.querySelector('[aria-label="Remove Takwa Ruins"]')`)).toBe(null);
  await other.open('v30Plan');
  await other.tap('Remove Octopus in coconut');
  await one.offline(false);
  await readAgain(one);
  // Nobody has to save: what each has changed reaches the other.
  const sent = async () => JSON.stringify(await ask(one, `api/plans/t/${token}`));
  await expect.poll(sent).not.toMatch(/Takwa Ruins|Octopus in coconut/);
  await readAgain(one);
  await readAgain(other);
  const apart = async () => {
    const [here, there] = [await planOf(one), await planOf(other)];
    return here === there ? '' : `${here}\n--- on the other phone ---\n${there}`;
  };
  await expect.poll(apart).toBe('');
  const plan = await planOf(one);
  expect(plan).toMatch(/Upepo Guest House[^✕]*KES 36,000/);
  expect(plan).toMatch(/Manda sandbank sail[^✕]*KES 13,000/);
  expect(plan).not.toMatch(/Takwa Ruins|Octopus in coconut/);

  // What one puts into the cart the other gets with its hour, and each pays a part: by M-Pesa, and by card.
  await one.open('k29Cart');
  await one.see('Still to book');
  await one.tap('Pay for the cart');
  // The hours of a sail come after the cart.
  const choose = `(() => {
    const time = [...document.querySelectorAll('#v-k42c select')].find(one => one.innerText.includes('09:30'));
    if (!time) return false;
    time.value = '09:30';
    return time.dispatchEvent(new Event('change', { bubbles: true }));
  })()`;
  await expect.poll(() => one.run(choose)).toBe(true);
  await one.run(SHARE);
  await one.tap('Share this trip');
  await one.see('Your friend gets a copy of this cart');
  await other.open('openShared', String(await one.run('document.title')).split('share=')[1]!);
  await other.see('Time 09:30 · 2 people');
  await payOnly(one, 'Upepo Guest House', 'Manda sandbank sail');
  await one.tap('Next: details');
  await one.fill('Phone for M-Pesa and WhatsApp', '0712 345 678');
  await one.tap('Next: pay');
  await one.tap('Pay KES 49,000');
  await one.see('Your Zandrel trip is booked');

  await other.reload();
  await other.open('v42Checkout');
  await other.see('Your friend has booked this: Upepo Guest House, Manda sandbank sail');
  await payOnly(other, 'A cook for your house');
  await other.tap('Next: details');
  await other.fill('Phone for M-Pesa and WhatsApp', '+39 333 123 4567');
  await other.tap('Next: pay');
  await other.tap('Card');
  // The card page comes in the same window.
  await other.run('(window.open = () => null) && true');
  await other.tap('Pay KES 2,500');
  await other.see('A practice page');
  await other.tap('Pay KES 2,500');
  await other.see('Booked!');

  await one.reload();
  await one.open('v42Trips', 0);
  await one.see('Booked by Khadija');
  await other.open('v42Trips', 0);
  await other.see('Booked by Amina');
  expect(await other.text()).toMatch(/Manda sandbank sail\s+.*09:30\D+2 people/);
  await one.tap('Manda sandbank sail');
  await one.tap('Receipt');
  await one.see('Print or save as PDF');
  expect(await one.text()).toMatch(/09:30 · 2 people[^✕]*KES 13,000/);
  await one.close();
  await other.close();
});
