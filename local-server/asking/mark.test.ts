/*
 * Checks for many kinds of records that a change based on an outdated view is refused. Each case
 * reads a record as somebody who may change it and describes the change; the test then saves it
 * twice with the mark from that one reading. The first save alters the record and with it the
 * mark, so the second must get a 409 that brings the record as it is now. A second test does the
 * same for things that nobody has entered yet, with an empty mark.
 */
import { expect, test } from 'vitest';
import type { Captain, MyBoats } from '../../src/boats/captains/types';
import type { FleetNow } from '../../src/boats/fleet/types';
import type { BizEditRecord } from '../../src/business/agents/types';
import type { LicenceChecklist } from '../../src/business/licences/types';
import type { Feed } from '../../src/community/types';
import type { TownBook } from '../../src/conditions/history/types';
import type { Collection, ProducerGroup } from '../../src/explore/types';
import type { OfficeHire } from '../../src/hire/office/state';
import type { FoodStaff, KitchenLimits } from '../../src/market/food/types';
import type { ServerItem } from '../../src/places/types';
import type { SurveyRecord } from '../../src/staff/survey/types';
import type { LevelsPage } from '../../src/staff/upkeep/types';
import type { BuildingLook } from '../../src/town/types';
import type { ProductOption } from '../../src/wizard/types';
import { freshTown } from '../testing/fresh-town';

type Town = ReturnType<typeof freshTown>;
type Read = <T>(path: string) => Promise<T>;
/**
 * `was` is whatever carries the mark, which need not be the record in `body`. The change has to
 * alter something that the mark is made of: otherwise the mark stays the same, and the second save
 * goes through.
 */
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
      // JSON leaves out fields that are undefined, so `status` is not sent.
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
      // Turned round rather than set to true, so that it is a change whatever the kitchen had
      // before.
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
    'a captain',
    'captain',
    async read => {
      const boat = (await read<MyBoats>('boats/mine')).boats[0]!;
      // The list of boats only gives the id; the mark is that of the captain's own record.
      const was = await read<Captain>(`captains/${boat.id}`);
      return { call: `PATCH api/boats/${boat.id}/captain`, was, body: { bio: 'At sea since I was nine' } };
    },
  ],
  [
    'a boat of a fleet',
    'captain',
    async read => {
      const was = (await read<FleetNow>('fleet')).boats[0]!;
      return { call: `PATCH api/fleet/boats/${was.id}`, was, body: { photos: [] } };
    },
  ],
  [
    'a collection',
    'agent',
    async read => {
      const was = (await read<{ collections: Collection[] }>('collections')).collections[0]!;
      return { call: 'POST api/admin/collections', was, body: { ...was, title: 'Anew' } };
    },
  ],
  [
    'the look of a house',
    'admin',
    async read => {
      // The looks are kept by the id of the house, so the id comes from the key and the mark from
      // the value.
      const [id, was] = Object.entries(await read<Record<string, BuildingLook>>('looks'))[0]!;
      return { call: `PUT api/looks/${id}`, was, body: { ...was, name: 'Anew' } };
    },
  ],
  [
    'the page of a business',
    'admin',
    async read => {
      const was = await read<BizEditRecord>('admin/biz/kikoi-kona');
      return { call: 'PATCH api/admin/biz/kikoi-kona', was, body: { tagline: 'Anew' } };
    },
  ],
  [
    'who edits what',
    'super',
    async read => {
      const was = await read<LevelsPage>('admin/levels');
      return { call: 'PATCH api/admin/levels', was, body: { upload_gallery_max: 20 } };
    },
  ],
  [
    'the numbers of the desks',
    'agent',
    async read => {
      const was = await read<{ mark?: string }>('contacts');
      return { call: 'PATCH api/team/contacts', was, body: { plan: '0711000111' } };
    },
  ],
  [
    'the words of a post',
    'agent',
    async read => {
      const was = (await read<Feed>('community')).posts[0]!;
      return { call: `POST api/team/community/${was.id}/edit`, was, body: { body: 'Anew' } };
    },
  ],
  [
    'a post of one’s own',
    'guest',
    async read => {
      // Both are asked for, since a post can be one's own and no longer open to changes.
      const was = (await read<Feed>('community')).posts.find(({ mine, editable }) => mine && editable)!;
      return { call: `PATCH api/posts/${was.id}`, was, body: { body: 'Anew', media: [] } };
    },
  ],
  [
    'what kind of group a business is',
    'agent',
    async read => {
      const was = (await read<ProducerGroup[]>('groups'))[0]!;
      return { call: `POST api/providers/${was.slug}/group`, was, body: { ...was, members: '99' } };
    },
  ],
  [
    'the tags of a listing',
    'agent',
    async read => {
      const [id] = Object.keys(await read<object>('tags'));
      // The list of all tags serves only to find a listing that has some; the mark comes from the
      // team's view of that one.
      const was = await read<{ mark?: string }>(`team/tags/${id}`);
      return { call: `PUT api/team/tags/${id}`, was, body: { tags: ['anew'] } };
    },
  ],
  [
    'the options of a product',
    'agent',
    async read => {
      const { id } = (await read<ServerItem[]>('items')).find(({ title }) => title === 'Striped kikoi')!;
      const was = await read<ProductOption[]>(`wiz/items/${id}/variants`);
      const variants = was.map(one => ({ ...one, name: `${one.name} anew` }));
      // An array in JSON has no room for a mark of its own, so that of the first option is sent
      // for the whole list.
      return { call: `POST api/wiz/items/${id}/variants`, was: was[0]!, body: { variants } };
    },
  ],
  [
    'a licence of the list',
    'admin',
    async read => {
      const was = await read<LicenceChecklist>('licences/checklist');
      // Only the first line of one trade is confirmed, but the mark sent is that of the whole
      // checklist.
      const line = { trade: Object.keys(was.checklist)[0], i: 0, confirmed: true, kes: 12_345 };
      return { call: 'POST api/admin/licence-list/confirm', was, body: line };
    },
  ],
  [
    'a record of the survey',
    'admin',
    async read => {
      const was = (await read<SurveyRecord[]>('survey'))[0]!;
      return { call: `PATCH api/survey/${was.id}`, was, body: { ...was, note: 'Anew' } };
    },
  ],
  [
    'the rate card',
    'admin',
    async read => {
      const { rates, mark } = await read<OfficeHire>('team/hire');
      // Adding to each price makes sure of a change: 200 becomes 250. The mark stands beside the
      // rates, not in them.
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
  // The mark comes last, so that it wins over one that `body` brought along, and both calls send
  // the same. If a record came without a mark, `stillAs` would let the second save through and the
  // test would fail.
  const save = () => ask(call, { ...body, mark: was.mark }, headers);
  expect((await save()).status).toBeLessThan(300);
  expect(await save()).toMatchObject({
    status: 409,
    body: { reason: 'changed', now: { mark: expect.any(String) } },
  });
});

test.each([
  ['a business as a group', 'agent', 'POST api/providers/kikoi-kona/group', { group: 'women', note: 'Us' }],
  ['the look of a house', 'admin', 'PUT api/looks/S9999', { name: 'Nyumba ya Upepo', photos: [] }],
] as const)('whoever enters %s first is not undone by the second', async (_, who, call, body) => {
  const { ask, signIn } = freshTown();
  const headers = await signIn(`${who}@zandrel.example`);
  // An empty mark never equals one from `markOf`, which has 16 letters, so `stillAs` refuses it
  // once there is something to compare with.
  const save = () => ask(call, { ...body, mark: '' }, headers);
  expect((await save()).status).toBeLessThan(300);
  // `now` has to show what the first save entered; `toMatchObject` lets it have more fields, such
  // as the mark.
  expect(await save()).toMatchObject({ status: 409, body: { reason: 'changed', now: body } });
});
