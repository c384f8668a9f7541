/*
 * Drives the phone's clock against a made-up true time and checks that now() follows the truth.
 * One record holds the true time, the clock's error, the time slept and the zone; the mocks are
 * computed from it, so a change to it is felt at the next reading. Clearing the storage and
 * calling startClock() stands for a first opening.
 */
import { afterAll, beforeEach, expect, test, vi } from 'vitest';
import { now, phone } from './clock';
import { startClock, timeAsked } from './phone-clock';

const HOUR = 3_600_000;
const DAY = 24 * HOUR;
const BEGIN = Date.parse('2027-01-05T12:00:00Z');

/** What time it is, and what the phone makes of it: its clock and zone, and the steady one, which sleeps with the phone. */
const real = { at: BEGIN, wrong: 0, slept: 0, zone: -180 };
vi.spyOn(Date, 'now').mockImplementation(() => real.at + real.wrong);
vi.spyOn(performance, 'now').mockImplementation(() => real.at - real.slept - BEGIN);
vi.spyOn(Date.prototype, 'getTimezoneOffset').mockImplementation(() => real.zone);
afterAll(() => vi.restoreAllMocks());

function pass(ms: number, asleep = false): void {
  real.at += ms;
  if (asleep) real.slept += ms;
}

/** The server answers after so long. */
function ask(ms = 400): void {
  const told = timeAsked();
  pass(ms);
  // The server's time is that of the middle of the way, as timeAsked() assumes: of 400 ms it adds
  // 200 to what is told and lands on the true time.
  told(String(real.at - ms / 2));
}

/** What has become of the phone an hour later. */
interface After {
  asleep?: boolean;
  opened?: boolean;
  wrong?: number;
  zone?: number;
}

beforeEach(() => {
  localStorage.clear();
  Object.assign(real, { at: BEGIN, wrong: 0, slept: 0, zone: -180 });
  startClock();
});

test.each([
  ['is right', 0, {}],
  ['is two hours ahead', 2, {}],
  ['is two hours ahead and has slept', 2, { asleep: true }],
  ['is ten hours behind, when the app is opened without signal', -10, { opened: true }],
  ['was behind and is put right while the app is open', -10, { wrong: 0 }],
  ['was ahead and is put right while the app is open', 2, { wrong: 0 }],
  ['was ahead and is put right before the app is opened', 2, { wrong: 0, opened: true }],
  ['was in another zone, too, until it was put right', -2, { wrong: 0, zone: 300, opened: true }],
])(
  'what the server has told of the time holds on a phone that %s',
  (_, hours, { asleep, opened, ...set }: After) => {
    real.wrong = hours * HOUR;
    ask();
    // Asleep, the clock leaps an hour past the steady one. On a phone two hours ahead that leap
    // would not put it right, so behind() takes it for sleep and keeps the two hours.
    pass(HOUR, asleep);
    Object.assign(real, set);
    if (opened) startClock();
    expect(Math.abs(now() - real.at)).toBeLessThan(1000);
  },
);

test('a phone that has forgotten the time says so, is never earlier than it was, and learns it anew', () => {
  ask();
  pass(HOUR);
  // The clock now shows 2020, earlier than the moment that was kept, so startClock() goes on from
  // the kept moment and marks the time as not known.
  real.wrong = Date.parse('2020-01-01') - real.at;
  startClock();
  expect([phone.knowsTime, now() >= BEGIN]).toEqual([false, true]);
  real.wrong = 0;
  expect(Math.abs(now() - real.at)).toBeLessThan(1000);
  expect(phone.knowsTime).toBe(true);
  real.wrong = -DAY;
  startClock();
  expect(phone.knowsTime).toBe(false);
  ask();
  expect([phone.knowsTime, Math.abs(now() - real.at) < 1000]).toEqual([true, true]);
});

test('an answer that has waited on a sleeping phone teaches nothing', () => {
  const told = timeAsked();
  const at = real.at;
  // The clock moves an hour and the steady one not at all, so the answer is dropped. If it were
  // believed, now() would be an hour early.
  pass(HOUR, true);
  told(String(at));
  expect(now()).toBe(real.at);
});
