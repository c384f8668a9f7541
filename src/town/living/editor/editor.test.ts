/*
 * Works the figure editor as somebody at the phone would: a test puts figures into QZV.local,
 * opens the form, fills it, presses its buttons and looks at what was kept. Saving is
 * asynchronous, so the tests wait for a toast, a field error or the changed list before they go
 * on. The last test signs in as a business and follows a figure to the server and back, with a
 * delete that gets no answer on the way.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../../test/frame';
import { freshTown } from '../../../../test/town';
import { installMap } from '../../../map/install';
import { mapTap } from '../../../map/moving/map-taps';
import { installServer } from '../../../server/install';
import { svInit } from '../../../server/link/start';
import { SV } from '../../../server/state';
import { addOperations } from '../../../shell/operations-table';
import * as operations from '../../operations';
import { actorById } from '../model/actors';
import { QZV } from '../state';
import type { Actor } from '../types';
import { actorEdit, actorNew } from './editor';
import { canEdit } from './rights';
import { actorsLoadServer, startSources } from './sources';

openWith(installServer, installMap, () => addOperations(operations));

const told = (text: string): Promise<unknown> =>
  vi.waitFor(() => expect(document.querySelector('#toast')).toHaveTextContent(text));
/**
 * Setting a value from code fires no input event, so the editor learns of this text when Save
 * reads the whole form.
 */
const fill = (name: string, text: string): void => {
  document.querySelector<HTMLInputElement>(`#actForm [name="${name}"]`)!.value = text;
};
const tapMap = (...at: [number, number]): unknown =>
  mapTap({ px: 9, py: 9, at, on: document.querySelector('#mapwrap')! });

const figure = (more: Partial<Actor>): Actor => ({
  id: 'u-1',
  kind: 'man',
  name: 'Omar',
  path: [[-2.29, 40.91]],
  ...more,
});

// This empties the two lists of figures and nothing else; a test that changes SV has to put it
// back itself.
beforeEach(() => Object.assign(QZV, { local: [], server: [] }));

test('a guest taps a way on the map, and the figure stays on the phone', async () => {
  freshTown();
  actorNew();
  fill('days', 'Mon-Fri');
  await press('Save');
  await told('to place it first');
  await press('Tap points on the map');
  await vi.waitFor(() => expect(QZV.picking).toBe(true));
  // The tap gives true here because the map is picking points. The second tap adds a point that
  // Undo takes away again, so one is left.
  expect(tapMap(900, 1000)).toBe(true);
  tapMap(901, 1000);
  await press('Undo');
  await press('Done');
  await press('Save');
  await told('Saved on this phone');

  // With the list emptied, the figure can come back only from what the phone has stored. Its empty
  // name has become the label of its kind, and its days are in small letters.
  QZV.local = [];
  startSources();
  expect(QZV.local).toMatchObject([{ name: 'Person', days: 'mon-fri', path: [[-2.3, 40.91]] }]);
  expect(canEdit(QZV.local[0]!)).toBe(true);
});

test('hours that nobody can read are told, not saved', async () => {
  QZV.local = [figure({})];
  actorEdit('u-1');
  fill('times', 'in the evening');
  await press('Save');
  await vi.waitFor(() =>
    expect(document.querySelector('#actForm .field-e')).toHaveTextContent('06:00-09:00'),
  );
  // The figure in the list is unchanged because the editor works on a copy.
  expect(QZV.local).toEqual([figure({})]);
});

test.each([
  ['a screen of the app', { t: 'fn', ref: 'openTide', label: 'Tides' }],
  ['a WhatsApp text', { t: 'wa', ref: '254700000002', label: 'Write', msg: 'Is the dhow free?' }],
] as const)('a figure keeps %s that the editor does not show', async (_, act) => {
  freshTown();
  // The form leaves the field for the screen empty and has none for the message, so both must come
  // through from the old button when just the name changes.
  QZV.local = [figure({ act })];
  actorEdit('u-1');
  fill('name', 'Salim');
  await press('Save');
  await vi.waitFor(() => expect(QZV.local).toMatchObject([{ name: 'Salim', act }]));
});

test('a business finds its own shop behind the button, and other places by their names', async () => {
  freshTown();
  const shop = { slug: 'salim-and-brothers', name: 'Salim & Brothers', status: 'live' };
  Object.assign(SV, { shop, shops: [shop] });
  QZV.local = [figure({})];
  actorEdit('u-1');
  const choice = document.querySelector<HTMLSelectElement>('#actForm [name="act"]')!;
  choice.value = 'shop';
  choice.dispatchEvent(new Event('change', { bubbles: true }));
  await vi.waitFor(() =>
    expect(document.querySelector('#actForm [name="ref"]')).toHaveValue('Salim & Brothers'),
  );
  // The name that was filled in is replaced by one that no shop has, which must stop the save at
  // the field. The right name in small letters then passes, and its slug is what gets stored.
  fill('ref', 'Nobody’s shop');
  await press('Save');
  await vi.waitFor(() =>
    expect(document.querySelector('#actForm .field-e')).toHaveTextContent('Write its name'),
  );
  fill('ref', 'salim & brothers');
  await press('Save');
  await vi.waitFor(() => expect(QZV.local).toMatchObject([{ act: { t: 'shop', ref: shop.slug } }]));
  Object.assign(SV, { shop: null, shops: [] });
});

test('a live business publishes for everyone, and without signal nothing is said to be removed', async () => {
  const town = freshTown();
  SV.token = (await town.as('captain@zandrel.example')).token;
  await svInit();
  // The place of the bag goes through the form as "sm:sh-024" and must come out as "sh-024" again.
  QZV.local = [figure({ bag: { label: 'Kikoi', sm: 'sh-024' } })];
  actorEdit('u-1');
  await press('Save');
  await told('Saved for everyone');
  expect(QZV.local).toEqual([]);
  await actorsLoadServer();
  expect(actorById('u-1')).toMatchObject({ name: 'Omar', owner: SV.user!.id, bag: { sm: 'sh-024' } });

  actorEdit('u-1');
  // The request is dropped, so the figure has to stay. Once the connection is mended, deleting
  // takes both taps again.
  await town.fail({ path: 'actors/u-1', drop: 'before' });
  await press('Delete');
  await press('Tap again');
  await told('No answer has come yet');
  expect(actorById('u-1')).toBeDefined();
  await town.mend();
  for (const tap of ['Delete', 'Tap again']) await press(tap);
  await told('Removed');
  expect(actorById('u-1')).toBeUndefined();
});
