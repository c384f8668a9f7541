/*
 * Runs the usage counters, fault reports, feedback forms and wanted counts against a test town and
 * checks which requests reach it. Each test starts with a new town and svInit, and then reads the
 * bodies received under one path through sent. The queues V35 and V350 and the count of reported
 * faults live in their modules, not in the town, so what one test leaves there is still present in
 * the next.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { searched } from '../../explore/search-screen/typed';
import { fault } from '../../shell/fault';
import { call, NotLoaded, run } from '../../shell/operations-table';
import { signedIn } from '../account/account';
import { installServer } from '../install';
import { svInit } from '../link/start';
import { startErrors, v35Err } from './errors';
import { V35, v35Ev, v35Flush } from './usage';
import { tellNotFound, V350, v350Flush, v350Log } from './wanted';

openWith(installServer);

let town: ReturnType<typeof freshTown>;
beforeEach(async () => {
  town = freshTown();
  await svInit();
});
afterEach(() => vi.useRealTimers());

const sent = async (path: string): Promise<unknown[]> =>
  (await town.received()).filter(one => one.path === path).map(({ body }) => JSON.parse(body!));

test('events leave together: twelve at once, fewer after a moment', async () => {
  vi.useFakeTimers();
  // The twelfth event reaches MANY and flushes at once, which also clears the timer begun by the
  // first. The later "open" therefore gets a full six seconds of its own.
  for (let many = 0; many < 12; many++) v35Ev('search');
  expect(V35.ev).toEqual([]);
  v35Ev('open');
  // 5900 ms is just short of SOON, so the event still waits; 200 more make 6100 and send it.
  vi.advanceTimersByTime(5900);
  expect(V35.ev).toEqual(['open']);
  vi.advanceTimersByTime(200);
  vi.useRealTimers();
  // Here both leave at the same moment: either may come first.
  const both = [{ k: Array(12).fill('search') }, { k: ['open'] }];
  await vi.waitFor(async () => expect(new Set(await sent('ev'))).toEqual(new Set(both)));
});

test('without the server the last thirty wait for it', async () => {
  freshTown();
  // From the twelfth event on, each call flushes, and without a server a flush only trims to the
  // newest 30. Of 40 events the ten "open" fall out and the 30 "reel" stay.
  for (let many = 0; many < 40; many++) v35Ev(many < 10 ? 'open' : 'reel');
  v35Flush();
  expect(V35.ev).toEqual(Array(30).fill('reel'));
  // Emptied by hand, or the next test would begin with thirty events waiting.
  V35.ev = [];
});

test('the developer hears of five faults of the app, and of none of the network', async () => {
  for (const noise of [
    'ResizeObserver loop completed',
    'Script error.',
    'Failed to fetch',
    'Unable to preload CSS for /a.css',
    '',
  ])
    v35Err(noise, 'at x');
  startErrors();
  // The fault handler looks through NotLoaded to its cause, whose message is network noise, so
  // this must not use up one of the five reports.
  const cause = new Error('Unable to preload CSS for /a.css');
  fault('a screen', new NotLoaded('no code', { cause }));
  for (let many = 1; many <= 6; many++) v35Err(`Fault ${many}`, 'at boats.ts');
  await vi.waitFor(async () => expect(await sent('log/err')).toHaveLength(5));
  // Fault 1 coming first shows that none of the noise before it was sent; the sixth fault is the
  // one left out.
  expect((await sent('log/err'))[0]).toMatchObject({ m: 'Fault 1', s: 'at boats.ts', at: 'ramani' });
});

test('who is signed in is not asked for a number, and what waits for a signal is told as waiting', async () => {
  const toast = (text: string) =>
    vi.waitFor(() => expect(document.querySelector('#toast')).toHaveTextContent(text));
  const write = async (text: string): Promise<void> => {
    const box = await vi.waitFor(() => document.querySelector<HTMLTextAreaElement>('#sheet.on textarea')!);
    box.value = text;
    await press('Send');
  };
  await run(call('v35Feedback', 'idea'));
  expect(document.querySelector('[name="contact"]')).not.toBeNull();
  // The form is opened again after signing in because the contact field is decided while the sheet
  // is drawn.
  signedIn(await town.as('guest@zandrel.example'));
  await run(call('v35Feedback', 'idea'));
  expect(document.querySelector('[name="contact"]')).toBeNull();
  await write('More shade at the jetty');
  await toast('the team has it');
  expect(await sent('feedback')).toEqual([
    { kind: 'idea', text: 'More shade at the jetty', contact: '', at: 'ramani', v: expect.any(String) },
  ]);
  await town.fail({ path: 'feedback', drop: 'before' });
  await run(call('v35Feedback', 'problem'));
  await write('The ferry was late');
  await toast('it will send when you have signal');
});

test('what people want is counted only after a yes, without who they are', async () => {
  signedIn(await town.as('guest@zandrel.example'));
  // Nothing was chosen yet, so this is dropped and not kept for a later yes.
  v350Log('walk', 'Takwa ruins');
  await run(call('v350Ask'));
  await press('Yes, count them');
  searched('Xylophone', 0);
  searched('0712 345 678', 0);
  searched('mwana@zandrel.example', 0);
  // The one-letter value and 40 long ones follow "xylophone"; the number and the mail address are
  // not logged. That makes 42 entries, of which the newest 40 stay, each cut from 100 letters to
  // 60.
  for (let many = 0; many < 41; many++) v350Log('interest', 'x'.repeat(many ? 100 : 1));
  expect(V350.q).toEqual(Array(40).fill({ k: 'interest', v: 'x'.repeat(60) }));
  // One search and 24 others make 25. A flush takes the oldest 20, leaving five, so the town
  // receives "xylophone" once and the long value 19 times, the numbers that the report must show
  // below.
  V350.q = [{ k: 'search0', v: 'xylophone' }, ...V350.q.slice(0, 24)];
  v350Flush();
  expect(V350.q).toHaveLength(5);
  await vi.waitFor(async () => expect(await sent('wanted')).toHaveLength(1));
  expect((await town.received()).find(({ path }) => path === 'wanted')!.user).toBeUndefined();

  signedIn(await town.as('admin@zandrel.example'));
  await run(call('v350Report'));
  await vi.waitFor(() =>
    expect(document.getElementById('sheetInner')!.innerText).toMatch(
      /not found\s.*xylophone\s+1\s.*x+\s+19/s,
    ),
  );
  // Five entries are still queued here. After a no, v350Log adds nothing, the flush discards those
  // five unsent, and tellNotFound returns before its request.
  await run(call('v350Ask'));
  await press('No thanks');
  v350Log('walk', 'Takwa ruins');
  v350Flush();
  tellNotFound('helicopter');
  expect(V350.q).toEqual([]);
  expect(await sent('search-miss')).not.toContainEqual({ q: 'helicopter' });
});
