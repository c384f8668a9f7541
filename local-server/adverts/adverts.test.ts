/*
 * Takes adverts from booking through payment and the team's decision to the day they are shown,
 * paused or taken off. The helper town signs in an owner and an agent and gives functions that all
 * speak to that one town, so a booking by the owner is seen by the team and, once live, by guests.
 * How payments end is set with playing before a booking is made. Days are counted from today, with
 * the first and the last included.
 */
import { expect, test } from 'vitest';
import type {
  AdvertBooked,
  AdvertPlan,
  Promotion,
  PromotionNumbers,
  TeamPromotion,
} from '../../src/adverts/types';
import { add, townDay } from '../../src/shell/calendar/dates';
import type { Town } from '../store/town';
import { freshTown } from '../testing/fresh-town';

/**
 * An empty start means today, and two weeks are 14 days. The title is also how booked finds these
 * adverts again, so changes to it in a test would hide them from it.
 */
const BOOKING = {
  title: 'Moonrise over the mangroves',
  line: 'Every Friday',
  starts: '',
  weeks: 2,
  anim: 'scene',
  scene: 'dhow',
  phone: '0700000002',
};

async function town() {
  const { ask, signIn } = freshTown();
  const [captain, agent] = await Promise.all([
    signIn('captain@zandrel.example'),
    signIn('agent@zandrel.example'),
  ]);
  const shown = async () => (await ask<Promotion[]>('GET api/promos')).body;
  const all = async () => (await ask<TeamPromotion[]>('GET api/team/promos', undefined, agent)).body;
  const change = (id: number, body: object) => ask<TeamPromotion>(`PATCH api/team/promos/${id}`, body, agent);
  const book = (body: object) => ask<AdvertBooked>('POST api/provider/promo', body, captain);
  const booked = async () => (await all()).filter(({ title }) => title === BOOKING.title);
  return { ask, captain, agent, shown, all, change, book, booked };
}

test('a booked advert runs once it is paid and live, for all its weeks, and its owner hears of it', async () => {
  const { ask, captain, shown, change, book, booked } = await town();
  await ask('POST test/town', { playing: { prompt: 'failed', beat: 0 } });
  await book(BOOKING);
  const [{ id, waits }] = (await booked()) as [TeamPromotion];
  // The booking stays although its payment failed, and waits for the money. Until then the team
  // cannot put it live.
  expect(waits).toBe('payment');
  expect(await change(id, { status: 'live' })).toMatchObject({
    status: 409,
    body: { error: 'This advert is not paid yet' },
  });

  await ask('POST test/town', { playing: { prompt: 'paid', beat: 0 } });
  await book(BOOKING);
  // Booking the same again has not left two adverts: there is one, now paid and waiting for the
  // team, and the first id still leads to it.
  expect((await booked()).map(one => one.waits)).toEqual(['team']);
  expect((await shown()).map(one => one.id)).not.toContain(id);
  // The team comes to it three days late.
  await change(id, { starts: townDay(-3), ends: townDay(10) });
  // Going live moves the start to today and keeps the length: from three days ago to day 10 are 14
  // days, and so are today to day 13.
  await change(id, { status: 'live' });
  const [{ starts, ends }] = (await booked()) as [TeamPromotion];
  expect([starts, ends]).toEqual([townDay(), add(townDay(), 13)]);
  expect((await shown()).find(one => one.id === id)).toMatchObject({ paid: true, scene: 'dhow' });
  const { notes } = (await ask<{ notes: { title: string }[] }>('GET api/me/notes', undefined, captain)).body;
  expect(notes.map(({ title }) => title)).toContain('Your advert runs on Explore');
});

test('guests get what runs today, and the team reads who saw and tapped it', async () => {
  const { ask, agent, shown, all } = await town();
  const today = townDay();
  // Works out by itself what should run: live, already begun, and either without an end or not
  // past it. The last day still counts.
  const runs = (await all()).filter(
    ({ status, starts, ends }) => status === 'live' && starts <= today && (!ends || ends >= today),
  );
  const seen = await shown();
  expect(seen.map(({ id }) => id)).toEqual(runs.map(({ id }) => id));
  // Makes sure that there was something to leave out; otherwise showing all adverts would pass as
  // well.
  expect(seen.length).toBeLessThan((await all()).length);
  const numbers = async (id: number) =>
    (await ask<Record<number, PromotionNumbers>>('GET api/team/promos/stats', undefined, agent)).body[id]!;
  const [{ id }] = seen as [Promotion];
  const before = await numbers(id);
  await ask('POST api/promos/seen', { ids: [id] });
  await ask(`POST api/promos/${id}/click`);
  const after = await numbers(id);
  // The adverts may come with numbers of their own, so the difference is checked: one view and one
  // tap more.
  expect([after.views30 - before.views30, after.clicks30 - before.clicks30]).toEqual([1, 1]);
  expect(after.days).toHaveLength(14);
  expect(after.days.at(-1)).toEqual([today, 1, 1]);
});

test('what is saved in one screen keeps what only the other one knows; what makes no sense is refused', async () => {
  const { all, change } = await town();
  const [one] = (await all()) as [TeamPromotion];
  const { body } = await change(one.id, { title: 'Five days of boats' });
  // Only the title was sent, so the rest has to come back as it was. The mark is let off, as it
  // may differ after a change.
  expect(body).toEqual({ ...one, title: 'Five days of boats', mark: expect.any(String) });
  for (const wrong of [
    { title: ' ' },
    { action: 'javascript:alert(1)' },
    { action: 'url:data:text/html,x' },
    { color1: 'red;background:url(//x)' },
    { starts: townDay(3), ends: townDay(2) },
  ])
    expect((await change(one.id, wrong)).status, JSON.stringify(wrong)).toBe(400);
  // This action is well formed but names a listing that does not exist, hence 404 and not 400.
  expect((await change(one.id, { action: 'item:999999' })).status, 'nothing to open').toBe(404);
});

test('money buys the weeks that it was asked for, whatever somebody else of the business books meanwhile', async () => {
  const { ask, agent, book, booked } = await town();
  const { businesses, people } = (await ask<Town>('GET test/town?businesses&people')).body;
  const { id } = people.find(({ email }) => email === 'agent@zandrel.example')!;
  const [own, ...others] = businesses;
  const playing = { prompt: 'paid', beat: 1000 };
  // The agent becomes a second owner of the captain's business, so that two people can book for it
  // at the same time.
  await ask('POST test/town', { playing, businesses: [{ ...own, owners: [...own!.owners, id] }, ...others] });
  // Its payment takes a second to come through. Before that the other owner books four weeks, with
  // a payment that is set to fail.
  await book({ ...BOOKING, weeks: 1 });
  await ask('POST test/town', { playing: { prompt: 'failed', beat: 1000 } });
  await ask('POST api/provider/promo', { ...BOOKING, weeks: 4 }, { ...agent, 'X-QZ-As': own!.slug });
  await ask('POST test/wait', { ms: 1000 });
  // One week was paid, so the advert ends on day 6, which makes seven days with today. The four
  // weeks that were never paid must not be left on it.
  expect(await booked()).toMatchObject([{ waits: 'team', ends: townDay(6) }]);
});

test('an advert that is taken off before it begins gives back what was paid, and no more', async () => {
  const { ask, agent, change, book, booked } = await town();
  await ask('POST test/town', { playing: { mode: 'mock' } });
  // It begins in two weeks, so it can be live and still not have run for a day when it is taken
  // off.
  await book({ ...BOOKING, starts: townDay(14) });
  const [{ id }] = (await booked()) as [TeamPromotion];
  await change(id, { status: 'live' });
  await ask(`POST api/team/content/promo/${id}`, { action: 'hide' }, agent);
  const { prompts, sent_back } = (await ask<Town>('GET test/town?prompts&sent_back')).body;
  // Exactly one sum goes back, and it equals the total that was asked for.
  expect(sent_back?.map(({ amount }) => amount)).toEqual([prompts![0]!.total]);
});

test('the week that Premium includes costs nothing once a month, and whoever was told so is not charged for another', async () => {
  const { ask, captain, book } = await town();
  const { businesses, offers } = (await ask<Town>('GET test/town?businesses&offers')).body;
  const tiers = { [businesses[0]!.slug]: 'premium' };
  await ask('POST test/town', { offers: { ...offers, tiers } });
  const plan = async () => (await ask<AdvertPlan>('GET api/provider/promo', undefined, captain)).body;
  expect(await plan()).toEqual({ free: 1 });
  // The booking says which price its owner was shown, here nothing. That is true for the first
  // week of the month.
  const week = { ...BOOKING, weeks: 1, shown: 0 };
  expect((await book(week)).status).toBe(200);
  expect(await plan()).toEqual({ free: 0 });
  // The free week is used up, so the price shown no longer holds. The booking is refused with the
  // price of now, 2500, instead of being charged.
  expect(await book(week)).toMatchObject({ status: 409, body: { reason: 'price', now: 2500 } });
});

test('a paused advert keeps its days and its money, and runs on for the rest of its weeks', async () => {
  const { ask, change, book, booked } = await town();
  await ask('POST test/town', { playing: { mode: 'mock' } });
  await book(BOOKING);
  const [{ id }] = (await booked()) as [TeamPromotion];
  await change(id, { status: 'live' });
  await change(id, { status: 'hidden' });
  // It began a week ago, and was paused after two days.
  const { promos } = (await ask<Town>('GET test/town?promos')).body;
  const promo = promos!.find(one => one.id === id)!;
  // The days are moved in the store, as a pause lasting several days cannot be made by the
  // requests above.
  Object.assign(promo, { starts: townDay(-7), ends: townDay(6) });
  Object.assign(promo.booked!, { paused: townDay(-5) });
  await ask('POST test/town', { promos });
  // Of the 14 days from day -7 to day 6, two had run when it was paused on day -5. The other 12
  // begin today and end on day 11.
  expect(await change(id, { status: 'live' })).toMatchObject({
    status: 200,
    body: { status: 'live', ends: townDay(11) },
  });
  expect((await ask<Town>('GET test/town?sent_back')).body.sent_back ?? []).toEqual([]);
});
