/*
 * Runs the routes of the listing wizard against a fresh town for each test. The first test sends
 * notes to the writer and compares what it fills in; the second follows an agent's drafts as one
 * replaces a listing that is already there and another moves to a different business.
 */
import { expect, test } from 'vitest';
import type { ListingDraft } from '../../src/wizard/types';
import { freshTown } from '../testing/fresh-town';

/**
 * The first note mixes two languages: "watu 12" gives the capacity, "2 hours" becomes 120 minutes
 * and the title ends at the first comma. The second names no price, so it comes out as 0 and its
 * question is asked.
 */
const NOTES = [
  {
    kind: 'boats.sunset',
    text: 'Dhow yetu inaondoka Shela jioni, watu 12, tunatoa soda na matunda. 2 hours, KES 3,500 per person.',
    written: {
      title: 'Dhow yetu inaondoka Shela jioni',
      price: 3500,
      unit: 'per person',
      attrs: { capacity: 12, duration: 120, jetty: 'Shela' },
      amenities: ['Soft drinks', 'Fruit'],
      questions: [],
    },
  },
  {
    kind: 'stay.villa',
    text: 'A quiet house, 3 bedrooms and a rooftop',
    written: {
      title: 'A quiet house',
      price: 0,
      attrs: { bedrooms: 3 },
      amenities: ['Rooftop'],
      questions: ['What does it cost?', 'How many people fit?', 'Where is it?', 'At what time?'],
    },
  },
];

test.each(NOTES)('what is said about a $kind fills its steps', async ({ kind, text, written }) => {
  const { ask, signIn } = freshTown();
  const captain = await signIn('captain@zandrel.example');
  const { id } = (await ask<ListingDraft>('POST api/wiz/items', { kind }, captain)).body;
  // toMatchObject compares only the fields named in NOTES, so the description may change freely.
  expect((await ask(`POST api/wiz/items/${id}/ai`, { text }, captain)).body).toMatchObject(written);
});

test('the team files a listing under another business, or writes it over the one that was there', async () => {
  const { ask, signIn } = freshTown();
  const agent = await signIn('agent@zandrel.example');
  const begin = async () =>
    (await ask<ListingDraft>('POST api/wiz/items?as=kahawa-na-keki', { kind: 'boats.sunset' }, agent)).body
      .id;
  const title = 'Fort Lane House';
  const id = await begin();
  // The title goes out in capitals, so the match must not depend on case.
  const { body: same } = await ask<{ listings: { id: number }[] }>(
    `GET api/wiz/items/${id}/same?title=${encodeURIComponent(title.toUpperCase())}`,
    undefined,
    agent,
  );
  expect(same).toMatchObject({ listings: [{ title, claimed: false, status: 'live' }] });
  const there = same.listings[0]!.id;

  await ask(`PATCH api/wiz/items/${id}`, { title: 'Fort Lane sails', price: 2800 }, agent);
  const { body: replaced } = await ask(
    `POST api/wiz/items/${id}/page`,
    { mode: 'replace', item_id: there },
    agent,
  );
  expect(replaced).toMatchObject({
    item: { id: there, title: 'Fort Lane sails', status: 'live', business: { slug: 'fort-lane-house' } },
  });
  // The page took over the id of the listing that was there, and the draft's own id is gone.
  expect((await ask(`GET api/wiz/items/${id}`, undefined, agent)).status).toBe(404);

  const other = await begin();
  const moved = await ask(`POST api/wiz/items/${other}/move`, { to: 'fort-lane-house' }, agent);
  expect(moved.body).toMatchObject({ provider: expect.stringContaining('Fort'), item: { id: other } });
  const captain = await signIn('captain@zandrel.example');
  // The same move is refused to a captain.
  expect((await ask(`POST api/wiz/items/${there}/move`, { to: 'fort-lane-house' }, captain)).status).toBe(
    403,
  );
});
