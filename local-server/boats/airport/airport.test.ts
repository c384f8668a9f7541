/*
 * Each test books boats for flights through the server's routes and reads back what the people
 * concerned can see. Most start with airport(), which opens a fresh town, signs in a guest, a
 * captain and an agent, books one private ride from Shela to the airport three days ahead, and
 * returns helpers bound to that ride's code. Time passes through POST test/wait, so a test waits
 * step by step, and each wait adds to the ones before. The test about paying again builds its own
 * town, since it needs an arrival and a payment prompt that fails.
 */
import { expect, test } from 'vitest';
import type { CaptainFeed, MyBoats } from '../../../src/boats/captains/types';
import type { BoatRide } from '../../../src/boats/taxi/types';
import type { ServerNote } from '../../../src/me/types';
import { momentOf, townDay } from '../../../src/shell/calendar/dates';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

const DAY = 86_400_000;

async function airport(captains = 'silent') {
  const { ask, signIn } = freshTown('airport');
  // Emptying the rides leaves the one booked below as the single ride, which the tests rely on
  // when they read rides[0] or expect exactly one request.
  await ask('POST test/town', { playing: { captains }, rides: [] });
  const [guest, captain, agent] = await Promise.all(
    ['guest', 'captain', 'agent'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const { boats } = (await ask<MyBoats>('GET api/boats/mine', undefined, captain)).body;
  // The booking takes its class from this boat, and POST airport knows just slow and speed, so a
  // live boat of another class would not do.
  const boat = boats.find(
    ({ status, class: kind }) => status === 'live' && ['slow', 'speed'].includes(kind),
  )!;
  const wish = { direction: 'depart', at: `${townDay(3)} 12:30`, jetty: 'shela', people: 2, bags: 2 };
  const more = { flight: 'JM 8151', kind: 'private', class: boat.class, sign: '', pay: 'cash', phone: '' };
  // Sends the very same wish each time: the first call makes the ride, and later ones run into the
  // check against booking twice.
  const again = () => ask<{ ride: BoatRide }>('POST api/airport', { ...wish, ...more }, guest);
  const { ride } = (await again()).body;
  const read = async () => (await ask<BoatRide>(`GET api/boats/rides/${ride.code}`, undefined, guest)).body;
  const all = async (who = guest) =>
    (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, who)).body.notes;
  const notes = async (who = guest) => (await all(who)).map(({ title }) => title);
  const online = () =>
    ask(`POST api/boats/${boat.id}/live`, { online: true, lat: -2.2935, lng: 40.9134 }, captain);
  const feed = async () => (await ask<CaptainFeed>(`GET api/boats/${boat.id}/feed`, undefined, captain)).body;
  const wait = (ms: number) => ask('POST test/wait', { ms });
  // Keeps the notes that name this route, so that notes about other things in the town cannot
  // upset the count.
  const heard = async (who: typeof guest) =>
    (await all(who)).filter(({ body }) => body.includes('Shela jetty → Manda airport jetty'));
  return { again, heard, ask, guest, captain, agent, boat, code: ride.code, read, notes, online, feed, wait };
}

test('captains see an airport boat as soon as it is asked for; one who has taken it is free until shortly before', async () => {
  const { ask, captain, boat, code, read, notes, online, feed } = await airport();
  expect(await notes(captain)).toContain('A boat is wanted');
  await online();
  // The feed lists requests for a boat that is online, hence the call before it; the note above
  // came without that.
  expect((await feed()).requests).toMatchObject([{ code }]);
  expect(await read()).toMatchObject({ status: 'requested', boat: null });
  expect((await ask(`POST api/boats/rides/${code}/accept`, { boat: boat.id }, captain)).status).toBe(200);
  expect(await read()).toMatchObject({ status: 'accepted', boat: { number: boat.number } });
  expect(await notes()).toContain('Your boat is booked');
  // Going offline tonight gives nothing back that is for another day.
  await ask(`POST api/boats/${boat.id}/live`, { online: false }, captain);
  expect(await read()).toMatchObject({ status: 'accepted' });
});

test('a captain says yes to the hour that they have read, and not to another one', async () => {
  const { ask, captain, guest, boat, code, read, online, feed } = await airport();
  await online();
  const accept = async (mark?: string) =>
    (await ask(`POST api/boats/rides/${code}/accept`, { boat: boat.id, mark }, captain)).status;
  // The mark is made from the hour of the ride. It is read while that is 12:30, so it no longer
  // fits once the guest moves the ride to 17:00.
  const [before] = (await feed()).requests;
  await ask(`POST api/airport/${code}/time`, { at: `${townDay(3)} 17:00` }, guest);
  expect(await accept(before!.mark)).toBe(409);
  expect(await read()).toMatchObject({ status: 'requested' });
  expect(await accept((await feed()).requests[0]!.mark)).toBe(200);
});

test('when nobody has taken it, the team hears so the day before, and it ends after its hour', async () => {
  const { agent, heard, read, wait } = await airport();
  await wait(DAY);
  expect(await heard(agent)).toEqual([]);
  // Ends at 14:00 on the day before the ride, 22.5 hours ahead of its 12:30, with the day already
  // waited taken off.
  await wait(momentOf(`${townDay(2)} 14:00`) - Date.now() - DAY);
  expect(await heard(agent)).toMatchObject([{ title: 'A guest is still waiting' }]);
  expect(await read()).toMatchObject({ status: 'requested' });
  // Now it is 14:00 on the day after the ride, well past its hour.
  await wait(2 * DAY);
  expect(await read()).toMatchObject({ status: 'expired' });
});

test('a boat of the practice town that is wanted at another hour sets out for that one', async () => {
  const { ask, guest, code, read, wait } = await airport('accept');
  await wait(60_000);
  expect(await read()).toMatchObject({ status: 'accepted' });
  await ask(`POST api/airport/${code}/time`, { at: `${townDay(3)} 15:00` }, guest);
  await wait(60_000);
  const { rides = [] } = (await ask<Town>('GET test/town?rides')).body;
  // A due time still tied to 12:30 would lie at least two and a half hours before the new 15:00,
  // far more than this minute.
  expect(rides[0]!.for_at! - rides[0]!.due!).toBeLessThan(60_000);
  expect(rides[0]!.due).toBeLessThan(rides[0]!.for_at!);
});

test('who has no number of their own pays again on the one that was asked first', async () => {
  const { ask, signIn } = freshTown('airport');
  await ask('POST test/town', { playing: { prompt: 'failed', captains: 'silent', beat: 0 } });
  const guest = await signIn('marta@post.example');
  const phone = '0712345678';
  const wish = { direction: 'arrive', at: `${townDay(1)} 12:00`, jetty: 'zandrel-main', people: 2, bags: 2 };
  const more = { flight: '5Y 210', kind: 'private', class: 'slow', sign: 'Marta', pay: 'mpesa', phone };
  const { code } = (await ask<{ ride: BoatRide }>('POST api/airport', { ...wish, ...more }, guest)).body.ride;
  await ask('POST test/wait', { ms: 1000 });
  const read = async () => (await ask<BoatRide>(`GET api/boats/rides/${code}`, undefined, guest)).body;
  expect((await read()).payment).toMatchObject({ status: 'failed', phone });
  // Sent without the failing prompt, so that the same number can pay this time.
  await ask('POST test/town', { playing: { beat: 0 } });
  expect((await ask(`POST api/boats/rides/${code}/pay`, { pay: 'mpesa', phone }, guest)).status).toBe(200);
  await ask('POST test/wait', { ms: 1000 });
  expect(await read()).toMatchObject({ paid: true });
});

test('who asks for the same boat on a second phone reads first that they have it', async () => {
  const { again } = await airport();
  // airport() has asked once already, so these are the second and third requests. They run in
  // order: the second is refused with a notice, and repeating it after that goes through.
  expect([(await again()).status, (await again()).status]).toEqual([409, 200]);
});
