/*
 * Plays three stories in which several phones share one town: a late flight, a purchase by
 * telephone and a boat trip that others follow. The first app of each story is handed to `openApp`
 * for the second, which joins them, so what one person does shows up on the other's screen. The
 * results are read from the screen and, where it cannot tell, from the town's records or the
 * server's own pages. In each story the second phone depends on what the first has already done.
 */
import { expect, test } from 'vitest';
import type { ServerNote } from '../src/me/types';
import { add, townDay } from '../src/shell/calendar/dates';
import { ask, openApp, signIn } from './journey';

/** What the office does for people who are on their way, on the phone, or at sea. */

test('the evening flight is late: one note reaches its guests and nobody else, and they move their boat', async () => {
  const guest = await openApp();
  const day = townDay(1);
  // Both guests use the same phone one after the other, and whoever flies last stays signed in.
  // Day, airline and hour are equal for both, so only the flight number tells them apart.
  const fly = async (who: string, flight: string): Promise<void> => {
    await signIn(guest, `${who}@zandrel.example`);
    const trip = { arrive: day, leave: add(day, 3), people: 2, airline: 'Jambojet', flight };
    await ask(guest, 'api/me/trip', { trip });
    await ask(guest, 'api/airport', {
      direction: 'arrive',
      flight,
      at: `${day} 17:40`,
      jetty: 'shela',
      people: 2,
      bags: 2,
      kind: 'private',
      class: 'slow',
      sign: '',
      pay: 'cash',
      phone: '',
    });
  };
  await fly('morning', 'JM 8100');
  await fly('evening', 'JM 8150');

  const office = await openApp('', 'journey', guest);
  await signIn(office, 'agent@zandrel.example');
  for (const way of ['Community', 'Flight note']) await office.tap(way);
  await office.fill('Day', day);
  // Typed in small letters and without the space, it still has to match the 'JM 8150' of the saved
  // trip, and not 'JM 8100'.
  await office.fill('Flight', 'jm8150');
  for (const way of ['Post', 'Tell everybody on this flight?']) await office.tap(way);
  await office.see('1 person told');
  await office.close();

  // The evening guest signed in last, so this is their phone; loading it anew brings the note.
  await guest.reload();
  for (const way of ['Me', 'Notifications', 'Jambojet jm8150 is 60 min late']) await guest.tap(way);
  await guest.see('Your flight is 60 minutes late');
  await guest.tap('Change the time');
  await guest.see('Your boat comes');
  const { rides } = await ask<{ rides: { for_at: number }[] }>(guest, 'test/town');
  // The boats were ordered for 17:55, a quarter of an hour after the flight's 17:40, in the
  // island's time.
  const landed = Date.parse(`${day}T17:55:00+03:00`);
  // In minutes after that: the morning guest's boat stays at 17:55, the evening guest's has moved
  // to 18:55.
  expect(rides.map(({ for_at }) => (for_at - landed) / 60_000)).toEqual([0, 60]);
  await signIn(guest, 'morning@zandrel.example');
  const { notes } = await ask<{ notes: ServerNote[] }>(guest, 'api/me/notes');
  // A captain may have taken this guest's boat meanwhile.
  expect(notes.filter(({ title }) => title.includes('late'))).toEqual([]);
  await guest.close();
});

const SAID = 'a beach basket and sunscreen';

test('somebody calls the care desk and pays on their own phone what was asked for by voice', async () => {
  const desk = await openApp();
  await signIn(desk, 'agent@zandrel.example');
  // The phone hears what the agent repeats.
  await desk.run(`globalThis.SpeechRecognition = class {
    start() { this.onresult({ results: [[{ transcript: '${SAID}' }]] }); this.onend(); }
  }; true`);
  for (const way of ['Community', 'Customer care']) await desk.tap(way);
  await desk.fill('Caller’s phone', '0711 000 222');
  await desk.tap('Find the caller');
  await desk.see('New caller');
  for (const way of ['Speak instead of typing', 'Find it']) await desk.tap(way);
  await desk.see('Together');
  await desk.fill('Their name', 'Zuhura');
  await desk.tap('Send the private link');
  await desk.see('It works once');
  // The link is read out of its field before the agent goes back, because the next form no longer
  // holds it.
  const url = String(await desk.run(`document.querySelector('#k33cl input').value`));
  // The next caller does not get this one's plan.
  await desk.back();
  await desk.tap('Customer care');
  await desk.see('Build their plan');
  await desk.notSee('Send the private link');
  await desk.close();

  // Only the query of the link is needed, as the caller's app is opened at its own address.
  const caller = await openApp(new URL(url).search, 'journey', desk);
  await caller.see("I've read this");
  await caller.run(`document.querySelector('[aria-label="Good to know"] [type=checkbox]').click(); true`);
  await caller.tap('Add to cart');
  await caller.see('Your plan from Marhalo Zandrel care is in your cart');
  await caller.tap('Check out');
  await caller.tap('Next: where it goes');
  await caller.fill('The place', 'The blue door, room 4');
  await caller.tap('Zandrel Town');
  await caller.tap('Next: pay');
  await caller.see('A prompt comes to 0711000222');
  await caller.tap('Pay KES');
  await caller.see('Your shopping is paid for');
  const { orders, people } = await ask<{
    orders: { person: number; status: string }[];
    people: { id: number; phone: string }[];
  }>(caller, 'test/town');
  // The desk typed 0711 000 222 and the town keeps it with the country's 254 in place of the
  // leading zero. The caller never signed in, so the phone number is what finds them.
  const { id } = people.find(({ phone }) => phone === '254711000222')!;
  // One payment covers the whole plan, which becomes two orders, both in the caller's name.
  expect(orders.filter(({ person }) => person === id)).toHaveLength(2);
  await caller.close();
});

test('a crew starts a trip, closes its sheet, opens the app anew, loses the signal and ends it all the same; the owner has followed the boat', async () => {
  const crew = await openApp();
  const { boats } = await ask<{ boats: { owner: number; captain_phone: string }[] }>(crew, 'test/town');
  const boat = boats.find(({ owner }) => owner)!;
  // `boat` is the same object as the one in `boats`, so the list sent back below already carries
  // the change.
  boat.captain_phone = '254700000001';
  await ask(crew, 'test/town', { boats });
  await signIn(crew, 'guest@zandrel.example');
  // Stands in for the phone's own positioning: it reports one place at once and returns a number,
  // as the browser does for a watch.
  await crew.run(`navigator.geolocation.watchPosition = moved => {
    moved({ coords: { latitude: -2.2853, longitude: 40.9183, accuracy: 9 } });
    return 1;
  }; true`);
  for (const way of ['Me', 'Everything else']) await crew.tap(way);
  await crew.fill('Find a setting or tool', 'start a trip');
  await crew.tap('Start a trip');
  await crew.fill('What trip', 'Sunset sail, 6 guests');
  await crew.tap('Start');
  await crew.see('Last position');
  // Its form is spent.
  await crew.back();
  // The sheet takes a moment to go, so this asks repeatedly; once it is gone, a single look for
  // the form is enough.
  await expect.poll(() => crew.text()).not.toContain('Last position');
  expect(await crew.text()).not.toContain('What trip');
  // The trip must outlive the page: it is found again after loading, without being started a
  // second time.
  await crew.reload();
  await crew.see('Trip on');

  const owner = await openApp('', 'journey', crew);
  await signIn(owner, 'captain@zandrel.example');
  const { notes } = await ask<{ notes: ServerNote[] }>(owner, 'api/me/notes');
  // The first note must carry the link to the trip. From '?escort=abc' this takes 'abc'; a link of
  // any other form gives no match, and the test fails here.
  const [, trip] = /^\?escort=(\S+)$/.exec(notes[0]!.link)!;
  // Asks the server for the trip's page directly, so it shows what followers see and not what
  // either app has drawn.
  const followed = () => owner.run(`fetch('${owner.server}/trip/${trip}/').then(answer => answer.text())`);
  expect(await followed()).toContain('the boat was here');

  await crew.offline(true);
  await crew.tap('Trip on');
  await crew.tap('End the trip');
  await crew.tap('Tap again: nobody follows you then');
  await crew.see('Saved on your phone');
  // The end is so far known to the crew's phone alone, so those who follow still see the trip as
  // it was.
  expect(await followed()).toContain('the boat was here');
  await crew.offline(false);
  // Nobody taps anything after the signal returns: the saved end has to go out by itself, so this
  // asks until the page has changed.
  await expect.poll(followed).toContain('The trip is over');
  for (const app of [crew, owner]) await app.close();
});
