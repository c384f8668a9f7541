import { expect, test } from 'vitest';
import { freshTown } from '../../../test/town';
import { signedIn } from '../account/account';
import { installServer } from '../install';
import { oneTap, sayOnce } from './one-tap';

installServer();

const buy = (amount: number) =>
  oneTap<{ message: string }>('boats/pass/buy', { kind: 'day', amount, phone: '0712345678' });

test('a payment whose answer was lost is asked for once, and what is refused makes room for the next', async () => {
  const town = freshTown();
  signedIn(await town.as('guest@zandrel.example'));
  await town.fail({ path: 'boats/pass/buy', drop: 'after', times: 1 });
  await expect(buy(500)).rejects.toThrow('it counts only once');
  // What was asked for first may have been paid: it is told before anything else is bought.
  expect((await buy(1000))!.message).toContain('KES 500');
  await expect(buy(1)).rejects.toThrow('Type a whole number');
  const [first, second] = await Promise.all([buy(700), buy(700)]);
  expect([first!.message, second]).toEqual([expect.stringContaining('KES'), undefined]);
  const keys = (await town.received()).filter(({ path }) => path === 'boats/pass/buy').map(({ key }) => key);
  expect(new Set(keys).size).toBe(3);
});

test('the same words once more after a lost answer are no second comment; other words are', async () => {
  const town = freshTown();
  signedIn(await town.as('guest@zandrel.example'));
  const say = (body: string) => sayOnce<{ id: number }>('comments', { k: 'item:1', body });
  await town.fail({ path: 'comments', drop: 'after', times: 1 });
  await expect(say('Lovely')).rejects.toThrow('it counts only once');
  const other = await say('Bring a hat');
  const again = await say('Lovely');
  expect(again!.id).toBeLessThan(other!.id);
  // Once it has been answered, the same words are new.
  expect((await say('Lovely'))!.id).toBeGreaterThan(other!.id);
});
