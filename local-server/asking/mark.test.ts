import { expect, test } from 'vitest';
import type { TownBook } from '../../src/conditions/history/types';
import type { OfficeHire } from '../../src/hire/office/state';
import type { FoodStaff, KitchenLimits } from '../../src/market/types';
import { freshTown } from '../testing/fresh-town';

type Town = ReturnType<typeof freshTown>;
type Read = <T>(path: string) => Promise<T>;
interface Change {
  call: Parameters<Town['ask']>[0];
  was: { mark?: string };
  body: object;
}

const CASES: [what: string, who: string, change: (read: Read) => Promise<Change>][] = [
  [
    'a history text',
    'agent',
    async read => {
      const was = (await read<TownBook>('history')).periods[0]!;
      return {
        call: `POST api/team/history/${was.slug}`,
        was,
        body: { ...was, status: undefined, title: 'Anew' },
      };
    },
  ],
  [
    'the limits of a kitchen',
    'kitchen',
    async read => {
      const was = (await read<{ limits: KitchenLimits }>('kitchen/orders')).limits;
      return { call: 'POST api/kitchen/limits', was, body: { ...was, paused: !was.paused } };
    },
  ],
  [
    'somebody of the food team',
    'agent',
    async read => {
      const was = (await read<FoodStaff[]>('team/staff'))[0]!;
      return { call: `PATCH api/team/staff/${was.id}`, was, body: { ...was, name: 'Somebody else' } };
    },
  ],
  [
    'the rate card',
    'admin',
    async read => {
      const { rates, mark } = await read<OfficeHire>('team/hire');
      const dearer = rates.map(rate => ({ ...rate, price: rate.price + 50 }));
      return { call: 'PUT api/team/rates', was: { mark }, body: { rates: dearer } };
    },
  ],
];

test.each(CASES)('%s is not changed by whoever saw it as it was before', async (_, who, change) => {
  const { ask, signIn } = freshTown();
  const headers = await signIn(`${who}@zandrel.example`);
  const read: Read = async <T>(path: string) => (await ask<T>(`GET api/${path}`, undefined, headers)).body;
  const { call, was, body } = await change(read);
  const save = () => ask(call, { ...body, mark: was.mark }, headers);
  expect((await save()).status).toBeLessThan(300);
  expect(await save()).toMatchObject({
    status: 409,
    body: { reason: 'changed', now: { mark: expect.any(String) } },
  });
});
