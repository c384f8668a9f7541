/*
 * Follows one boat from the captain's first form to a guest's paid trip, with the same app signed
 * in as captain, agent and guest in turn. The town's clock is driven by hand: its beat is an hour
 * long, so the office decides only when `office` lets hours pass. Between the steps an answer gets
 * lost, the app is closed for a day and papers are refused, and the work must go on from where it
 * was. Each stage needs the one before it, so the order cannot be changed.
 */
import { expect, test } from 'vitest';
import { nice, townDay } from '../src/shell/calendar/dates';
import { type App, ask, openApp, signIn } from './journey';

const day = townDay(5);
const HOUR = 3_600_000;

/** Types into fields by the names under which the phone keeps them, a photo for "photo". */
const write = (app: App, fields: Record<string, string>) =>
  app.run(`(async () => {
    const canvas = document.createElement('canvas');
    canvas.getContext('2d').fillRect(0, 0, 9, 9);
    const photo = await new Promise(done => canvas.toBlob(done, 'image/jpeg'));
    for (const [name, value] of Object.entries(${JSON.stringify(fields)})) {
      const field = document.querySelector('#' + name) ?? document.querySelector('[name="' + name + '"]');
      if (value === 'photo') {
        const files = new DataTransfer();
        files.items.add(new File([photo], name + '.jpg', { type: 'image/jpeg' }));
        field.files = files.files;
      } else field.value = value;
      for (const event of ['input', 'change']) field.dispatchEvent(new Event(event, { bubbles: true }));
    }
  })()`);

/**
 * Looks for the name alone, while `write` tries the id first; a field that has only an id makes
 * this throw.
 */
const read = (app: App, ...names: string[]) =>
  app.run(`${JSON.stringify(names)}.map(name => document.querySelector('[name="' + name + '"]').value)`);

const openFleet = async (app: App) => {
  await app.open('studioOpen', '', 'fleet');
  await app.tap('Open the fleet');
  await app.see('Your boats');
};

/** Nothing is checked before its hour has come. */
const office = async (app: App, does: 'checks' | 'refuses') => {
  // The decision is set before the time passes. Three hours are three beats, enough for papers
  // that wait for their hour.
  await ask(app, 'test/town', { playing: { office: does, beat: HOUR } });
  await ask(app, 'test/wait', { ms: 3 * HOUR });
};

/**
 * The keys are the names of the fields, so the same object fills the form and later says what must
 * still be in it.
 */
const CREW = { fpN: 'Shali Omar', fpP: '0712 000 222', fpY: '11', fpL: 'Kiswahili', fpLn: 'KMA-77' };

test('a captain adds a boat with many breaks, the team checks it, and a guest books its sunset sail', async () => {
  const app = await openApp();
  await ask(app, 'test/town', { playing: { beat: HOUR } });
  await signIn(app, 'captain@zandrel.example');
  await openFleet(app);
  await app.tap('Add a boat');
  await app.tap('Mashua');
  const about = 'Painted every January by whoever is visiting.';
  await write(app, { fN: 'Tulivu', fNo: 'ZNU 300', fC: '10', fJ: '12', fJt: 'shela', fA: about });
  // The boat is there, and its answer gets lost.
  await ask(app, 'test/fault', { path: 'fleet/boats', method: 'POST', drop: 'after' });
  await app.tap('Save the boat');
  await app.see('it counts only once');
  // The first request was carried out although its answer was lost. This one repeats it, and the
  // app has to go on to the photos as if nothing had happened.
  await app.tap('Save the boat');
  await app.see('Photos and a reel');
  // The field for the photos gets an id here so that `write` can find it.
  await app.run(`document.querySelector('#flt [multiple]').id = 'pictures'`);
  await write(app, { pictures: 'photo' });
  await app.see('Photos saved ✓');
  await app.tap('4. Captain & crew');
  await write(app, { ...CREW, fpIn: '31245678' });

  await app.reopen();
  await ask(app, 'test/wait', { ms: 24 * HOUR });
  await openFleet(app);
  await app.tap('Tulivu');
  await app.tap('4. Captain & crew');
  // After a day and a new start the form still holds what was typed, except the number of the
  // identity paper, which must not be kept on the phone. It is therefore typed again below.
  expect(await read(app, ...Object.keys(CREW), 'fpIn')).toEqual([...Object.values(CREW), '']);
  await write(app, { fpIn: '31245678', fpIf: 'photo', fpLe: townDay(300), fpLf: 'photo' });
  await app.tap('Register and add to Tulivu');
  await app.see('Registered ✓');
  await office(app, 'checks');
  await app.tap('Next');
  await app.tap('Sunset sail');
  await app.tap('Add it');
  await app.see('it goes live once the papers are checked');
  await app.tap('Next');
  await app.tap('The boat registration');
  // Kept in a constant because the same fields are filled a second time after the refusal. The
  // paper runs for 200 days, well past the day of the trip.
  const licence = { fd_boat_reg_n: 'KMA-300', fd_boat_reg_e: townDay(200), fd_boat_reg_f: 'photo' };
  await write(app, licence);
  await app.tap('Next');
  await app.tap('6. Send for checking');
  await app.tap('Send for checking');
  await app.see('Sent ✓ — the team will check the papers');

  await office(app, 'refuses');
  // The office decided while the page was open, so the page is loaded anew to learn of it.
  await app.reload();
  await openFleet(app);
  await app.tap('Tulivu');
  await app.tap('3. Papers');
  await app.see('The photo is not sharp enough to read');
  await write(app, licence);
  await app.tap('Next');
  await app.see('Register someone new');
  await office(app, 'checks');

  await signIn(app, 'agent@zandrel.example');
  for (const way of ['Me', 'Business', 'Approve', 'Approve Tulivu']) await app.tap(way);
  // The approval has to be through before somebody else signs in. The loop itself has no end, so
  // without the mark only the time limit of the test stops it.
  await app.run(
    `(async () => { while (!document.querySelector('.ap-c.done')) await new Promise(done => setTimeout(done, 100)); })()`,
  );

  // Nobody moves the clock by hand from here on, so the beat shrinks from an hour to half a second
  // and the payment can go through by itself.
  await ask(app, 'test/town', { playing: { beat: 500 } });
  await signIn(app, 'guest@zandrel.example');
  await app.tap('Search Zandrel');
  await app.fill('Search everything in Zandrel', 'tulivu');
  await app.tap('Sunset sail on Tulivu');
  await app.tap('Capt. Shali Omar');
  await app.see(about);
  await app.see('Captain');
  await app.tap('Book Sunset sail on Tulivu');
  await app.tap(nice(day));
  await app.tap('Book');
  await app.fill('Phone for M-Pesa and WhatsApp', '0712 345 678');
  await app.tap('Pay with M-Pesa');
  await app.see('Your Zandrel trip is booked');
  await app.close();
});
