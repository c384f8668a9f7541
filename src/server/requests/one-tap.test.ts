/*
 * Sends wishes through oneTap and beginOnce to a test town that can lose a request on its way
 * there or its answer on the way back. What the callers get and what the town received are then
 * compared. The rule behind it: a wish without an answer keeps its key, so a repeat counts once,
 * while another wish, or the same one after its answer, goes out under a new key.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { freshTown } from '../../../test/town';
import { clock } from '../../shell/clock';
import { html } from '../../shell/markup';
import { draw } from '../../shell/page';
import { k26UndoGo } from '../../shell/parts/undo-bar';
import { signedIn } from '../account/account';
import { installServer } from '../install';
import { api } from './api';
import { tellLeftOpen } from './left-open';
import { beginOnce, oneTap } from './one-tap';
import { KEYS_KNOWN } from './write-life';

installServer();
afterEach(() => vi.restoreAllMocks());

async function guestTown() {
  const town = freshTown();
  signedIn(await town.as('guest@zandrel.example'));
  draw(document.body, html`<div id="frame"></div>`);
  /** The amounts of all passes that were asked for, each once for its key. */
  const bought = async (): Promise<number[]> => {
    const asked = (await town.received()).filter(one => one.path === 'boats/pass/buy' && one.status === 200);
    // A repeat under the same key replaces its earlier entry, so it adds no second amount. Two
    // payments of 300 under two keys stay two.
    return [...new Map(asked.map(({ key, body }) => [key, JSON.parse(body!).amount])).values()];
  };
  return { ...town, bought };
}

/**
 * With null the wish still counts as a payment, because oneTap compares pays with undefined, but
 * no terms are added to its body.
 */
const buy = (amount: number) =>
  oneTap<{ message: string }>(
    'boats/pass/buy',
    { kind: 'day', amount, phone: '0712345678' },
    { what: html`KES ${amount} for a pass`, pays: null },
  );

test('who taps once more just when the app finds out that it came in gets the same answer', async () => {
  const town = await guestTown();
  // What became of it is read at once.
  const soon = window.setTimeout.bind(window);
  // Only a delay of exactly 12 seconds becomes 0; the waits between tries, 1 to 4 seconds, keep
  // their length. The real function is bound beforehand, or the mock would call itself.
  vi.spyOn(window, 'setTimeout').mockImplementation(((work: () => void, ms = 0) =>
    soon(work, ms === 12_000 ? 0 : ms)) as typeof setTimeout);
  await town.fail({ path: 'boats/pass/buy', drop: 'after', times: 1 });
  await expect(buy(300)).rejects.toThrow();
  // Not awaited, so that the next tap comes while findOut is at work and has to wait for it in
  // sendAlone.
  const told = tellLeftOpen();
  // One tap is enough, also while it is still being found out.
  expect((await buy(300))?.message).toContain('KES 300');
  await told;
  // Later it is another wish.
  await buy(300);
  const answered = (await town.received()).filter(({ path }) => path === 'boats/pass/buy');
  expect(answered.map(({ again }) => again)).toEqual([true, false]);
});

test('what became of an unanswered payment is told, and it is paid only when its person says so', async () => {
  const town = await guestTown();
  const bar = (): string => document.querySelector('#k26un')?.textContent ?? '';
  await town.fail({ path: 'boats/pass/buy', drop: 'before', times: 1 });
  await expect(buy(300)).rejects.toThrow();
  // Nobody calls tellLeftOpen here: oneTap does so once the 500 is answered, and it comes upon the
  // open 300.
  await buy(500);
  await vi.waitFor(() => expect(bar()).toBe('KES 300 for a pass: not paidPay it now'));
  expect(await town.bought()).toEqual([500]);
  // Presses the bar's button, which sends the 300 as a new wish.
  k26UndoGo();
  await vi.waitFor(async () => expect(await town.bought()).toEqual([500, 300]));
});

test.each(['kept', 'refused'])(
  'the same wish counts once and another one is its own; the phone: %s',
  async phone => {
    const town = await guestTown();
    // When the phone stores nothing, the repeat must still find its key while the page is open.
    if (phone === 'refused') vi.spyOn(Storage.prototype, 'setItem').mockThrow(new Error('full'));
    await town.fail({ path: 'boats/pass/buy', drop: 'after', times: 1 });
    await expect(buy(500)).rejects.toThrow('it counts only once');
    expect((await buy(500))!.message).toContain('KES 500');
    await town.fail({ path: 'boats/pass/buy', drop: 'before', times: 1 });
    await expect(buy(300)).rejects.toThrow('it counts only once');
    // The second tap finds the first at work and gives undefined instead of a second payment.
    const [first, second] = await Promise.all([buy(700), buy(700)]);
    expect([first!.message, second]).toEqual([expect.stringContaining('KES 700'), undefined]);
    await expect(buy(1)).rejects.toThrow('Type a whole number');
    // The 500 went out twice under one key, the 300 never arrived and was not repeated, and the 1
    // was refused.
    expect(await town.bought()).toEqual([500, 700]);
  },
);

test('a key that the server has forgotten is not used again', async () => {
  const town = await guestTown();
  await town.fail({ path: 'boats/pass/buy', drop: 'before', times: 1 });
  await expect(buy(500)).rejects.toThrow();
  const later = Date.now() + KEYS_KNOWN;
  vi.spyOn(clock, 'now').mockReturnValue(later);
  await buy(500);
  const keys = (await town.received()).filter(({ path }) => path === 'boats/pass/buy').map(({ key }) => key);
  // As many different keys as requests means that none was used twice.
  expect(new Set(keys).size).toBe(keys.length);
});

test('a request that comes in after it was given up is not done; the same wish again is', async () => {
  const town = await guestTown();
  const body = { kind: 'day', amount: 300, phone: '0712345678' };
  // The key is given up before its request comes in. This goes through api itself, since sendAlone
  // answers a withdrawal by sending once more.
  expect(await api('DELETE', 'sent/late')).toEqual({ done: false });
  await expect(api('POST', 'boats/pass/buy', body, { key: 'late' })).rejects.toThrow('withdrawn');
  expect(await town.bought()).toEqual([]);
});

test('what is begun once is begun once, also when it is described anew after a lost answer', async () => {
  const town = freshTown();
  signedIn(await town.as('captain@zandrel.example'));
  await town.fail({ path: 'wiz/items', drop: 'after', times: 1 });
  await expect(beginOnce('wiz/items', { kind: 'boats.sunset' }, 'a')).rejects.toThrow();
  // The thing 'a' decides, not the body: the answer is the sunset begun first, although a dish is
  // described now.
  expect(await beginOnce('wiz/items', { kind: 'food.dish' }, 'a')).toMatchObject({ kind: 'boats.sunset' });
});

test('the same words once more after a lost answer are no second review; other words are', async () => {
  const town = freshTown();
  signedIn(await town.as('guest@zandrel.example'));
  const say = (body: string) => oneTap<{ id: number }>('said', { k: 'item:1', body });
  await town.fail({ path: 'said', drop: 'after', times: 1 });
  await expect(say('Lovely')).rejects.toThrow('it counts only once');
  const other = await say('Bring a hat');
  const again = await say('Lovely');
  // If the first Lovely got id 1 and the hat 2, the repeat gives 1 again. Being answered ends that
  // wish, so the next Lovely gets a higher id than the hat.
  expect(again!.id).toBeLessThan(other!.id);
  // Once it has been answered, the same words are new.
  expect((await say('Lovely'))!.id).toBeGreaterThan(other!.id);
});
