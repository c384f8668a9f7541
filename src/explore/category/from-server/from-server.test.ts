/*
 * Checks the blocks that are filled by the server, in a browser with a test town behind it:
 * departures to join, the history and the coming events. The app is opened once and what it has
 * read stays in memory from test to test, which the count of requests depends on. The last test
 * needs no page and calls `nextEvents` directly.
 */
import { expect, test, vi } from 'vitest';
import { openWith, press } from '../../../../test/frame';
import { freshTown } from '../../../../test/town';
import { installMarket } from '../../../market/install';
import { V42 } from '../../../market/state';
import { installPlaces, startPlacesLater } from '../../../places/install';
import type { CalendarEvent } from '../../../plan/calendar/types';
import { installPlan } from '../../../plan/install';
import { installServer } from '../../../server/install';
import { svInit } from '../../../server/link/start';
import { townDay } from '../../../shell/calendar/dates';
import { call, run } from '../../../shell/operations-table';
import { installExplore } from '../../install';
import { nextEvents } from './coming-up';

const town = freshTown();
openWith(installServer, installPlaces, installMarket, installPlan, installExplore);
await startPlacesLater();
await svInit();

const block = (name: string): Element | null => document.querySelector(`[data-block="${name}"]`);
/**
 * Counts the requests the test town has received whose path starts this way.
 */
const reads = async (path: string): Promise<number> =>
  (await town.received()).filter(one => one.path.startsWith(path)).length;

test('a departure can be joined: its day is chosen, and the server was asked once', async () => {
  await run(call('v341Home', 'boats'));
  await vi.waitFor(() => expect(block('open to join')?.querySelectorAll('li').length).toBeGreaterThan(2));
  const text = block('open to join')!.textContent;
  expect(text).toContain('7 of 12 seats taken · going ahead');
  expect(text).toContain('4 of 10 seats taken · 2 more and it goes ahead');
  expect(text).not.toContain('coral garden');
  // A second category with the same block. It is drawn from the departures already read, since
  // they are not asked for again within two minutes.
  await run(call('v341Home', 'exp'));
  await vi.waitFor(() => expect(block('open to join')).not.toBeNull());
  await press('Book Sunset dhow sail from Shela');
  await vi.waitFor(() => expect(document.querySelector('#k42b')).not.toBeNull());
  expect([V42.a, V42.b]).toEqual([townDay(1), '']);
  expect(await reads('shared/open')).toBe(1);
});

test('the place of what the server tells closes when it is empty, unless somebody looks at it', async () => {
  for (const [where, shown] of [
    ['open to join', true],
    ['tips', false],
  ] as const) {
    // Entering without an area fills the place again, so that each round starts with it open.
    await run(call('v341Home', 'boats'));
    await vi.waitFor(() => expect(block('keep exploring')).not.toBeNull());
    // Looking at the departures keeps their emptied place open; scrolling to the tips moves it out
    // of view, and it closes.
    block(where)!.scrollIntoView();
    await run(call('chooseGroup', '', 'Nowhere'));
    expect(block('open to join') !== null).toBe(shown);
  }
});

test('history is told along a line, and a text that hides some of it opens at a tap', async () => {
  await run(call('v341Home', 'her'));
  await vi.waitFor(() => expect(block('through time')?.querySelectorAll('li').length).toBe(13));
  const texts = [...block('through time')!.querySelectorAll('p')];
  const hides = ({ scrollHeight, clientHeight }: Element): boolean => scrollHeight > clientHeight;
  const offers = ({ nextElementSibling }: Element): boolean => nextElementSibling?.textContent === 'More';
  expect(texts.filter(hides).length).toBeGreaterThan(3);
  // Equal lists check both directions: each text that hides something has its button, and no text
  // that stands whole has one.
  expect(texts.filter(hides)).toEqual(texts.filter(offers));
  const text = texts.find(hides)!;
  (text.nextElementSibling as HTMLElement).click();
  await vi.waitFor(() => expect(hides(text)).toBe(false));
});

/**
 * Days are counted from today, so the test holds on any date. Without `to` the end is an empty
 * string, and the start counts as the end.
 */
const event = (title: string, from: number, to?: number) =>
  ({ title, starts: townDay(from), ends: to === undefined ? '' : townDay(to) }) as CalendarEvent;

test('what is on until tomorrow is still coming up, what ended yesterday is not, and a title stands once', () => {
  const all = [
    event('Regatta', 9),
    event('Over', -3, -1),
    event('Festival', -7, 1),
    event('Regatta', 2),
    event('Market', 5),
  ];
  // The festival began a week ago but ends tomorrow, so it stays and leads. Of the two regattas
  // the one in 2 days remains, not the one in 9.
  expect(nextEvents(all).map(({ title, starts }) => [title, starts])).toEqual([
    ['Festival', townDay(-7)],
    ['Regatta', townDay(2)],
    ['Market', townDay(5)],
  ]);
});
