/*
 * Tests the survey against a test town, partly through the buttons of the page and partly by
 * putting records straight into the queue. The helper survey signs in and starts survey mode;
 * where a colleague is needed, a second account writes to the same town. Sending runs in the
 * background, so the tests wait for SVY.pend to reach 0 or for a text to appear before they
 * compare. The last tests need no town and check averageOf and thinned by numbers alone.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { PHOTO } from '../../../local-server/testing/photo';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installMap } from '../../map/install';
import { mapTap } from '../../map/moving/map-taps';
import type { MapPoint } from '../../map/types';
import { ctr } from '../../map/units';
import { DB } from '../../places/catalogue/db';
import { installPlaces } from '../../places/install';
import { signedIn } from '../../server/account/account';
import { sessionEnds } from '../../server/account/person';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import { call, run } from '../../shell/operations-table';
import { closeSheet } from '../../shell/sheets/sheets';
import { packed, useTown } from '../../town/streets/fixture';
import { installStaff } from '../install';
import { averageOf } from './gps';
import { thinned } from './lanes';
import { svyQueue, svySync } from './queue';
import { SVY } from './state';
import type { SurveyRecord } from './types';

openWith(installServer, installMap, installPlaces, installStaff);

/** A house of ten metres around a point of the map. */
const HOUSE: MapPoint = [915, 985];
/**
 * The corners go round in order without repeating the first. HOUSE gives a square from 914.88 to
 * 915.12 across and from 984.88 to 985.12 down.
 */
const around = ([x, y]: MapPoint, by = 0.12): MapPoint[] => [
  [x - by, y - by],
  [x + by, y - by],
  [x + by, y + by],
  [x - by, y + by],
];

// SVY belongs to the module and outlives a test, so its list is emptied. The town has one
// building, S7, and no lanes, which is why a tap on HOUSE can only mean S7.
beforeEach(async () => {
  SVY.list = [];
  useTown({ b: [[0, 0, ...packed(around(HOUSE))]], bid: ['S7'], paths: [] });
  DB.shelaMap = [];
});

async function survey() {
  const town = freshTown();
  SV.token = (await town.as('admin@zandrel.example')).token;
  await svInit();
  await run(call('svyStart'));
  // The bar is drawn after the start, so the buttons in it can be pressed only once its text is
  // there.
  await vi.waitFor(() => expect(document.querySelector('#svyBar')?.textContent).toContain('recorded'));
  return town;
}

const tapMap = (at: MapPoint): boolean =>
  mapTap({ px: 1, py: 1, at, on: document.querySelector('#mapwrap')! });

/**
 * The text is also the message of the expectation, so a wait that runs out names what was missing.
 */
const reads = (text: string) =>
  vi.waitFor(() => expect(document.body.innerText, text).toContain(text), 10_000);

test('a record that two have changed keeps what each of them wrote', async () => {
  const town = await survey();
  await vi.waitFor(() => expect(SVY.list.length).toBeGreaterThan(0), 10_000);
  // These four fields are not part of a SurveyBody; what remains can be queued as an edit.
  const { id, photos: _, by, mark, ...known } = SVY.list[0]!;
  const colleague = await town.as('super@zandrel.example');
  const { props } = known;
  const theirs = { note: 'The step is loose', props: { ...props, phone: '0712000111' } };
  await colleague.ask('PATCH', `survey/${id}`, { ...known, ...theirs });
  const mine = { name: 'Nyumba ya Upepo', props: { ...props, hours: 'daily' } };
  // SVY.list still holds the record from before the colleague's change, and svyQueue keeps that as
  // `from`. The comparison with it shows which fields this surveyor changed.
  await svyQueue({ ...known, ...mine }, Number(id), []);
  await vi.waitFor(() => expect(SVY.pend).toBe(0), 10_000);
  const now = ((await colleague.ask('GET', 'survey')) as SurveyRecord[]).find(one => one.id === id);
  // The note and the phone come from the colleague, the name and the hours from this surveyor.
  // Sending the whole body over the record would lose the first two.
  expect(now).toMatchObject({ ...theirs, ...mine, props: { ...theirs.props, ...mine.props } });
});

test('a change to a record that a colleague has removed becomes a new one', async () => {
  const town = await survey();
  await vi.waitFor(() => expect(SVY.list.length).toBeGreaterThan(0), 10_000);
  const { id, photos: _, by, mark, ...known } = SVY.list[0]!;
  await (await town.as('super@zandrel.example')).ask('DELETE', `survey/${id}`);
  // The patch meets a 404, so sendAnew queues the same body without its old id and sends it as a
  // new record.
  await svyQueue({ ...known, name: 'Nyumba ya Upepo' }, Number(id), []);
  await vi.waitFor(() => expect(SVY.pend).toBe(0), 10_000);
  await vi.waitFor(() => expect(SVY.list[0]).toMatchObject({ name: 'Nyumba ya Upepo', ref: known.ref }));
  expect(SVY.list[0]!.id).not.toBe(id);
});

test('what is recorded without signal arrives once, in its order, with its photos', async () => {
  const town = await survey();
  // A record that is sent again carries the same client_id, its cid, and the test expects one
  // record for each name in the end.
  await town.fail({ path: 'survey', method: 'POST', drop: 'after' });
  for (const name of ['Baraka House', 'The yard']) {
    await press('Name a building');
    // A tap on the map counts for the new record only once something waits for it in SVY.tap.
    await vi.waitFor(() => expect(SVY.tap).not.toBeNull());
    tapMap(HOUSE);
    await reads('New survey record');
    const find = document.querySelector<HTMLInputElement>('[name="find"]')!;
    find.value = name;
    // The value alone does not start a search; the event does, and the "Add" button pressed next
    // comes from its result.
    find.dispatchEvent(new Event('input', { bubbles: true }));
    await press(`Add “${name}”`);
    await press('Save');
    await vi.waitFor(() => expect(SVY.list[0]?.name).toBe(name));
  }
  await reads('2 to upload');
  await town.mend();
  await press('2 to upload');
  await vi.waitFor(() => expect(SVY.pend).toBe(0), 10_000);
  const own = () => SVY.list.filter(({ name }) => name === 'Baraka House' || name === 'The yard');
  // Until the upload a record in the list has an id that is not a number.
  await vi.waitFor(() => expect(own().every(({ id }) => typeof id === 'number')).toBe(true));
  // The list has the newest first, so this order shows that Baraka House was sent before The yard.
  expect(own().map(({ name, ref }) => [name, ref])).toEqual([
    ['The yard', 'S7'],
    ['Baraka House', 'S7'],
  ]);
});

test('what is recorded after the sign-in has ended waits for its surveyor, and not for a record at which the server breaks', async () => {
  const town = await survey();
  await vi.waitFor(() => expect(SVY.list.length).toBeGreaterThan(0), 10_000);
  const { id, photos: _, by, mark, ...known } = SVY.list[0]!;
  sessionEnds();
  for (const name of ['Baraka House', 'The yard']) await svyQueue({ ...known, name }, null, []);
  // Both count as waiting although nobody is signed in: the queue goes by writer, which still
  // gives the surveyor.
  expect(SVY.pend).toBe(2);
  // Only one request fails. Items go out in the order of their cid, so it hits Baraka House, and
  // the list ends with The yard sent and one record left waiting.
  await town.fail({ path: 'survey', method: 'POST', status: 500, times: 1 });
  signedIn(await town.as('admin@zandrel.example'));
  await svySync();
  expect([SVY.pend, SVY.list[0]!.name]).toEqual([1, 'The yard']);
});

test('a photo that cannot be read does not hold back those behind it', async () => {
  await survey();
  await vi.waitFor(() => expect(SVY.list.length).toBeGreaterThan(0), 10_000);
  const { id, photos: _, by, mark, ...known } = SVY.list[0]!;
  // The first photo is cut off after 40 bytes. The server's answer 415 makes the queue drop it
  // with a toast and go on to the door.
  await svyQueue({ ...known, name: 'Nyumba ya Upepo' }, null, [
    { tag: 'front', blob: new Blob([PHOTO.slice(0, 40)]) },
    { tag: 'door', blob: new Blob([PHOTO]) },
  ]);
  await vi.waitFor(() => expect(SVY.pend).toBe(0), 10_000);
  const saved = () => SVY.list.find(({ name }) => name === 'Nyumba ya Upepo');
  await vi.waitFor(() => expect(saved()?.photos).toMatchObject([{ tag: 'door' }]), 10_000);
});

test('a name that was typed and not added is saved; who gives up moving a record finds it as it was', async () => {
  await survey();
  await press('Name a building');
  await vi.waitFor(() => expect(SVY.tap).not.toBeNull());
  tapMap(HOUSE);
  await reads('New survey record');
  const field = (name: string) => document.querySelector<HTMLInputElement>(`#svyF [name="${name}"]`)!;
  field('note').value = 'Blue door';
  field('find').value = 'Baraka House';
  // The submit with the search field in focus is expected to turn the typed name into a chip and
  // leave the form open, not to save the record.
  field('find').focus();
  // "Go" on the keyboard.
  field('find').form!.requestSubmit();
  await vi.waitFor(() => expect(document.querySelector('#svyN')!.textContent).toContain('Baraka House'));
  document.querySelector<HTMLElement>('.svy-at button')!.click();
  // Giving up the move brings the form back with the answers that were typed before it.
  await press('Cancel');
  await reads('New survey record');
  expect(field('note').value).toBe('Blue door');
  // The camera has ended the page: the survey begins again with the record.
  closeSheet();
  await run(call('svyStart'));
  await reads('Not saved yet');
  expect(field('note').value).toBe('Blue door');
  // This name is typed but never added. Save takes it along, and the two names are joined with " +
  // ".
  field('find').value = 'The yard';
  await press('Save');
  await vi.waitFor(() => expect(SVY.list[0]?.name).toBe('Baraka House + The yard'));
  await run(call('svyStart'));
  // Once the record is saved, no draft is left for the next start to open.
  expect(document.querySelector('#sheet.on #svyF')).toBeNull();
});

test('a lane that is missing needs its line; back leaves the line before it leaves the survey', async () => {
  await survey();
  await press('Street');
  await press('Draw a lane the map is missing');
  const [x, y] = ctr([910, 980, 10, 10] as never);
  for (const step of [0, 0.5, 1]) tapMap([x + step, y]);
  await reads('Lane · 3 points');
  // The first step back gives up only the line; the survey goes on, as its bar shows again.
  await run(call('qzBack'));
  await reads('Name a building');
  await press('Street');
  await press('Draw a lane the map is missing');
  for (const step of [0, 0.5]) tapMap([x + step, y]);
  await press('Done');
  // The two taps lie half a map unit apart, which reads as 22 m.
  await reads('Line · 2 points · 22 m');
  expect(document.querySelector<HTMLSelectElement>('[name="state"]')!.value).toBe('new');
});

test.each([
  ['the poorest third is left out', [4, 5, 5, 8, 30], 2.5, 5],
  ['one position is as exact as it is', [7], 7, 1],
])('%s', (_, accuracies, acc, n) => {
  // All positions are the same, so only the accuracy and the number can differ between the cases.
  const fixes = accuracies.map(one => ({ lat: -2.29, lng: 40.91, acc: one }));
  expect(averageOf(fixes)).toEqual({ lat: -2.29, lng: 40.91, acc, n });
});

// 2000 points must shrink to 380 at most with both ends unchanged, while a line of 60 keeps all
// its points.
test('a very long line keeps its end', () => {
  const line = Array.from({ length: 2000 }, (_, i): [number, number] => [-2.29 + i * 0.00005, 40.91]);
  const short = thinned(line);
  expect(short.length).toBeLessThanOrEqual(380);
  expect([short[0], short.at(-1)]).toEqual([line[0], line.at(-1)]);
  expect(thinned(line.slice(0, 60))).toHaveLength(60);
});
