/*
 * Checks the sheets as somebody sees them: a test opens one, presses its buttons and reads the
 * text in it. Where the server matters, freshTown sets up a town first and svInit links to it, in
 * that order, and the town can then be asked what it received. The tides are put straight into the
 * shared FUN, with the clock held still. What arrives later is waited for with vi.waitFor.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { clock } from '../../shell/clock';
import { addOperations, prepare, ready, run } from '../../shell/operations-table';
import { FUN, tidesArrived } from '../../town/conditions/tides';
import { openSOS } from '../help/emergency';
import { installConditions, startConditions } from '../install';
import { nextPrayer } from './prayer';
import { openTide } from './tide';

// The tide sheet has a button that runs openBoat, which these two installers are not relied on to
// bring; an empty operation stands behind the name.
openWith(installServer, installConditions, () => addOperations({ boats: ready({ openBoat: () => {} }) }));

/**
 * Taken before a test replaces it, so that afterEach can put it back even when a test has failed.
 */
const { now } = clock;
afterEach(() => {
  clock.now = now;
});

/**
 * Reads what is shown, line breaks included, and throws when there is no sheet at all.
 */
const sheet = (): string => document.querySelector<HTMLElement>('#sheetInner')!.innerText;

// After the last prayer the answer is undefined and not the first one of tomorrow.
test.each([
  ['03:00', 'Fajr'],
  ['05:30', 'Dhuhr'],
  ['17:00', 'Maghrib'],
  ['23:00', undefined],
])('At %s the next prayer is %s', (time, next) => expect(nextPrayer('2026-12-20', time)).toBe(next));

test('The tides of the last three hours and the next ones are listed, six at most, as soon as they have come', async () => {
  // Noon in town, so the list reaches back to 09:00: 08:59 falls out and 09:01 stays. Seven of the
  // eight are left, and the limit of six cuts the last.
  clock.now = () => Date.parse('2026-12-20T12:00:00+03:00');
  FUN.tAt = clock.now();
  const at = ['20 08:59', '20 09:01', '20 15:00', '20 21:00', '21 03:00', '21 09:00', '21 15:00', '21 21:00'];
  // Opened before there are tides, so that the test also proves that an open sheet fills itself.
  openTide();
  expect(sheet()).toContain('No tide data yet');
  // Even places are low and odd ones high, so 09:01 is high at 0.8 and gets its plus sign. There
  // are no hourly heights.
  FUN.tides = {
    ok: true,
    hours: [],
    extremes: at.map((day, i) => ({
      type: i % 2 ? 'high' : 'low',
      at: `2026-12-${day}`,
      m: i % 2 ? 0.8 : -0.4,
    })),
  };
  tidesArrived();
  await vi.waitFor(() => expect(document.querySelectorAll('.td-next li')).toHaveLength(6));
  expect(sheet()).toContain('20/12 09:01');
  expect(sheet()).toContain('+0.8 m');
  expect(sheet()).not.toContain('08:59');
  // Without a level nobody is sent along the shore.
  expect(sheet()).toContain('Book a boat instead');
});

test('Whoever has had signal once finds the doctors and the numbers of the town without it', async () => {
  const town = freshTown();
  await svInit();
  startConditions();
  await vi.waitFor(async () =>
    expect((await town.received()).map(({ path }) => path)).toContain('health/now'),
  );
  // Gets the doctors ready while there is still signal; the steps after the next line have to do
  // without.
  await prepare(['drawDoctors']);
  // From here on requests fail, so what the sheets show must already be on the phone.
  await town.fail({ drop: 'before' });
  openSOS();
  expect(sheet()).toContain('Ambulance boat\n+254 700 000 902');
  await run(['v335Health', 'doc']);
  expect(sheet()).toContain('Doctor at your door');
});

test('What somebody has seen reaches the team; an empty report asks for words', async () => {
  const town = freshTown();
  await svInit();
  openSOS();
  // Nobody is told to call a number that is not known.
  expect(sheet()).not.toContain('Police');
  await vi.waitFor(() => expect(sheet()).toContain('Sea rescue\n+254 700 000 903'));
  // Pressed with an empty field first: the answer must be the message, and the form must stay for
  // the second try.
  await press('Environment report');
  await vi.waitFor(() => expect(sheet()).toContain('Describe what you saw'));
  document.querySelector('textarea')!.value = 'Oil on the water by the jetty';
  await press('Environment report');
  // Looks for the request again and again, as sending goes on after the press. Only kind and
  // reason are compared, so contact and position may be there too.
  await vi.waitFor(async () => {
    const sent = (await town.received()).find(({ path }) => path.endsWith('report'));
    expect(JSON.parse(sent?.body ?? '{}')).toMatchObject({
      kind: 'environment',
      reason: 'Oil on the water by the jetty',
    });
  });
});
