/*
 * Calls each route that is not a GET with a body that grows out of the route's own refusals, and
 * measures how much longer the town's JSON is afterwards. `filled` notes which field was read
 * last, finds the refusal in `ASKED` and puts in the largest value that it allows, until the route
 * takes the body or repeats itself. The routes are called directly, without `reply`.
 */
import { expect, test } from 'vitest';
import { townDay } from '../../src/shell/calendar/dates';
import { signIn } from '../accounts/accounts';
import { API } from '../app';
import { ratings } from '../discover/comments/said';
import { memoryStore } from '../store/store';
import { openTown } from '../store/towns';
import type { Ask, Routes } from './ask';
import type { Fields } from './fields';

/**
 * 24 letters, 2,000 times: 48,000 letters.
 */
const LONG = 'A word and another one, '.repeat(2000);
const MANY = Array.from({ length: 20_000 }, (_, at) => `${at}`);

/** What a refusal asks for, as large as it may be; `was` is what it has refused. */
const ASKED: [asks: RegExp, give: (said: string, was: unknown) => unknown][] = [
  [/longer than (\d+)/, most => LONG.slice(0, Number(most))],
  [/more than (\d+) entries/, (most, was) => (was as unknown[]).slice(0, Number(most))],
  [/list of short texts/, () => MANY],
  [/list of records/, () => MANY.map(() => ({}))],
  [/must be a record/, () => ({})],
  [/one of: ([^,]+)/, first => first],
  [/number from .* to ([\d,]+)/, most => Number(most.replaceAll(',', ''))],
  [/true or false/, () => true],
  [/in degrees/, () => 1],
  [/a day like/, () => townDay(3)],
  [/must be a text/, () => LONG],
];

/** Fills in what a route asks for until it takes it; tells how the last try ended. */
async function filled(answer: Routes[keyof Routes], about: Omit<Ask, 'body'>): Promise<string> {
  const sent: Fields = {};
  let read = '';
  const looked = (of: Fields, name: string | symbol): unknown => {
    read = String(name);
    return Reflect.get(of, name);
  };
  // `in` goes through `looked` as well, so a field that is only tested for is remembered like one
  // that is read.
  const body = new Proxy(sent, { get: looked, has: (of, name) => looked(of, name) !== undefined });
  const tried = new Set<string>();
  for (;;) {
    try {
      await answer({ ...about, body });
      return 'taken';
    } catch (error) {
      const { message, status } = error as Error & { status?: number };
      const name = /^“(\w+)”/.exec(message)?.[1] ?? read;
      // A refusal has a status; an error without one is a fault in the route.
      if (!status) return `broken: ${message}`;
      // The same refusal of the same field means that the new value did not help, and more tries
      // would not end.
      if (tried.has(`${name} ${message}`) || tried.size > 50) return message;
      tried.add(`${name} ${message}`);
      // `/$/` fits any message, so an unknown refusal gets the long text. After "longer than 40"
      // the field gets the first 40 letters of LONG.
      const [asks, give] = ASKED.find(([one]) => one.test(message)) ?? [/$/, () => LONG];
      sent[name] = give(asks.exec(message)![1] ?? '', sent[name]);
    }
  }
}

test('each route says how much it takes: no request breaks the town, or leaves much in it', async () => {
  const { town: first, store } = openTown(memoryStore(), 'largest');
  const { items, people, businesses, orders } = first;
  const person = people.find(({ email }) => email === 'super@zandrel.example')!;
  const about = {
    ...{ person, checked: true, base: '', token: signIn(first, person).token, as: businesses[0]!.slug },
    ...{ query: {}, browser: '', from: '', media: store.media, papers: store.papers },
    became: async () => undefined,
    params: { id: `${items[0]!.id}`, slug: businesses[0]!.slug, code: orders[0]!.code },
  };
  // What guests of the practice town have said is made when it is first read.
  ratings(first);
  // Taken after signing in and after `ratings`, so that neither counts as something a route has
  // left behind.
  const before = JSON.stringify(first);
  const taken: string[] = [];
  const wrong: string[] = [];
  for (const [road, answer] of API.flatMap(routes => Object.entries(routes))) {
    if (road.startsWith('GET')) continue;
    // A new copy for each route, so that its growth is its own.
    const town = JSON.parse(before);
    const end = await filled(answer, { ...about, town });
    if (end === 'taken') taken.push(road);
    const more = JSON.stringify(town).length - before.length;
    if (end.startsWith('broken') || more > 200_000) wrong.push(`${road}: ${end}, ${more} letters`);
  }
  expect(wrong).toEqual([]);
  // Without this the test would also pass if the routes refused everything.
  expect(taken.length).toBeGreaterThan(100);
});
