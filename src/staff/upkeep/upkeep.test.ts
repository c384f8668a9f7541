/*
 * Runs the staff tools as a user would, against a test town: operations open screens, buttons are
 * pressed by their text, and results are read from the page, the catalogue or the town's records.
 * Two tables test plain calculations first. The other tests begin with townOf, which makes a new
 * town and signs somebody in; several then switch accounts to compare what each role sees or may
 * do. Since screens fill after requests, most checks wait until the expected text appears.
 */
import { expect, test, vi } from 'vitest';
import { answering, openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installAdverts } from '../../adverts/install';
import { v39Card } from '../../explore/card/cards';
import { installExplore } from '../../explore/install';
import { DB } from '../../places/catalogue/db';
import { readProviders } from '../../places/catalogue/providers';
import { installPlaces } from '../../places/install';
import type { CatalogueItem, FeedEntry } from '../../places/types';
import { enter } from '../../server/account/account';
import { readItems } from '../../server/copies/catalogue-copy';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { compareVersions } from '../../server/link/up-to-date';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { installStaff } from '../install';
import { biggestDrop } from './insights';

openWith(installServer, installPlaces, installExplore, installAdverts, installStaff);

/**
 * The sheet is looked up on each call, so a waiting check sees its present text.
 */
const sheet = (): string => document.getElementById('sheetInner')!.innerText;
const reads = (text: string | RegExp) => vi.waitFor(() => expect(sheet()).toMatch(text));
const toast = (text: string) =>
  vi.waitFor(() => expect(document.querySelector('#toast')).toHaveTextContent(text));

/** An entry of a list, as far as its card needs it. */
const BARE: FeedEntry = { t: 'item', id: '', title: '', sub: '', imgs: [], tags: [], s: 0 };

/** A town with somebody signed in. */
async function townOf(who: string) {
  // The order counts: the town must exist before the app starts, and the app must be started
  // before somebody enters.
  const town = freshTown();
  await svInit();
  await enter(await town.as(`${who}@zandrel.example`));
  return town;
}

// Each number is compared with the one before it. In the first row 100 to 40 loses 60%, 40 to 10
// loses 75% and 10 to 0 loses 100%, so the last of these is named. In the third row 9 to 3 loses 6
// of 9, which is 67%, and the zero at the start does not prevent an answer. Four visits in the
// second row are too few to judge.
test.each([
  [[100, 40, 10, 0, 0], /“Started a booking” and “Made an order” \(100%/],
  [[4, 3, 0, 0, 0], /Not enough visits/],
  [[0, 9, 9, 9, 3], /“Made an order” and “Paid” \(67%/],
])('of the visits %o the step is named where most people leave', (counts, text) => {
  expect(biggestDrop(counts).text).toMatch(text);
});

// The parts count as numbers, so 3.9.9 comes before 3.10 although it would sort after it as text.
// A missing part does not make 3.49 older than 3.48.6, and a beta comes before its release.
test.each([
  ['3.48.6', '3.48.6', 0],
  ['3.49', '3.48.6', 1],
  ['3.48.6', '3.48.6-beta', 1],
  ['3.9.9', '3.10', -1],
])('version %s beside %s', (one, other, order) => {
  // The sign is compared because the size of the difference does not matter.
  expect(Math.sign(compareVersions(one, other))).toBe(order);
});

test('samples fill the town for the team alone; what has become real stays when they go', async () => {
  const town = await townOf('admin');
  // A function, because the catalogue changes during the test and each check needs the present
  // entries.
  const samples = (): CatalogueItem[] => DB.items.filter(({ name }) => name.startsWith('Sample ·'));
  await run(call('v3Samples'));
  await press('Add sample data');
  await vi.waitFor(() => expect(samples().length).toBeGreaterThan(50));

  const [first] = samples();
  // The town's records know the listing by this id, while the screens open it by its own id in the
  // catalogue.
  const id = first!.srvId!;
  answering(true);
  const makeLive = async (): Promise<void> => {
    await run(call('openDetail', first!.id));
    await press('Make live');
  };
  // The first attempt must be refused, as the listing still has its sample name.
  await makeLive();
  await toast('Give it its real name first');
  await town.change({ title: first!.name, photos: ['/img/p/sm-sh-037.webp'] });
  const records = (await town.records()) as { items: { id: number; title: string }[] };
  // One record gets a real name and the others are passed on unchanged, so a single sample can
  // become real.
  await town.set({
    items: records.items.map(item => (item.id === id ? { ...item, title: 'Mango bowl' } : item)),
  });
  await makeLive();
  await toast('Guests can see it now');

  // For a guest the samples must be gone from the list, while the renamed listing is there.
  await enter(await town.as('guest@zandrel.example'));
  await readItems();
  expect(samples()).toEqual([]);
  expect(DB.items.find(({ srvId }) => srvId === id)?.name).toBe('Mango bowl');

  await enter(await town.as('admin@zandrel.example'));
  await run(call('v325Clean'));
  await press('Remove all samples');
  // The question is pressed like a button, because the first press only changes the button's text.
  await press('Remove every sample for good?');
  await reads('None — all removed');
  // The listing began as a sample, so this shows that removal spares what has been made live.
  expect(DB.items.find(({ srvId }) => srvId === id)?.name).toBe('Mango bowl');
});

test('the levels that the super admin sets hold for the editor, for uploads and for stars', async () => {
  const town = await townOf('admin');
  await run(call('v34Levels'));
  // An ordinary admin can open the levels but is told that they are not theirs to change.
  await reads('Only the super admin can change these.');

  await enter(await town.as('super@zandrel.example'));
  await run(call('v34Levels'));
  await reads('Any profile');
  const form = document.querySelector<HTMLFormElement>('#sheetInner form')!;
  const field = (name: string) => form.elements.namedItem(name) as HTMLInputElement;
  field('agent_edit').value = 'none';
  field('upload_video_on').checked = false;
  field('reviews_booked_only').checked = true;
  // One wrong field must stop the save; the same form is then corrected and sent again.
  field('upload_photo_px').value = 'large';
  await press('Save');
  await reads('Type a whole number');
  field('upload_photo_px').value = '1200';
  await press('Save');
  await toast('Saved');

  const agent = await town.as('agent@zandrel.example');
  // A refusal arrives as an answer with an error in it, not as a rejected promise.
  const refused = (method: 'PATCH' | 'POST', path: string, body: object) =>
    expect(agent.ask(method, path, body)).resolves.toHaveProperty('error');
  await refused('PATCH', 'admin/biz/jiko-la-majirani', { tagline: 'Soup' });
  // The review is tried on a bookable listing with a price, which this agent has not booked during
  // the test.
  const item = DB.items.find(({ srvId, price, bookType }) => srvId && price && bookType === 'instant')!;
  await refused('POST', 'reviews', { item_id: item.srvId, rating: 5, body: 'Never been there' });
});

test('the site agent reads the check of the day; without a key nobody can ask it', async () => {
  const town = await townOf('agent');
  // “payments” is not among the places the page knows, so the link is expected to fall back to
  // “Admin ›”.
  const fix = [{ title: 'Call Juma', why: 'He has no photos', where: 'payments' }];
  await town.set({
    site_advice: { at: '2026-12-24T08:00:00', by: 'Fatma', summary: 'Photos first', fix, ideas: [] },
  });
  await run(call('v345Open', 'agent'));
  const page = document.getElementById('v-v345')!;
  // The pattern runs across line breaks and also fixes the order: the hint about the key, the
  // advice, its link, then the check.
  await vi.waitFor(() =>
    expect(page.innerText).toMatch(/Add the AI key.*Photos first.*Call Juma.*Admin ›.*No photo/s),
  );
  expect(page.querySelector<HTMLButtonElement>('.btn.gold')!.disabled).toBe(true);
});

test('a field agent notes what came of a visit', async () => {
  await townOf('field');
  await run(call('v322Vendors'));
  // The row is searched for each time, since saving a note draws the list again and an element
  // kept from before could be stale.
  const row = (): HTMLElement =>
    [...document.querySelectorAll<HTMLElement>('#v-k322v li')].find(one =>
      one.textContent.includes('Kikoi Kona'),
    )!;
  await vi.waitFor(() => expect(row()).toHaveTextContent('last: Needs photos'));
  row().scrollIntoView({ block: 'center' });
  // Rows that come into sight get their true height.
  await new Promise(done => setTimeout(done, 300));
  // The heights may have changed during the wait, so the row is centred a second time before its
  // position is measured.
  row().scrollIntoView({ block: 'center' });
  row().querySelector('button')!.click();
  await reads('What happened');
  // Taken before saving, to be compared with the position after the list has been redrawn.
  const { top } = row().getBoundingClientRect();
  document.querySelector<HTMLSelectElement>('[name="outcome"]')!.value = 'claimed';
  await press('Save');
  // The warning does not undo the note: the row must still show the new outcome.
  await toast('Nobody has claimed this profile in the app yet');
  await vi.waitFor(() => expect(row()).toHaveTextContent('last: Claimed the profile'));
  // A shift of less than three pixels is allowed for.
  expect(Math.abs(row().getBoundingClientRect().top - top)).toBeLessThan(3);
});

test('the team sees on a card that the town still checks its listing; guests do not', async () => {
  const town = await townOf('agent');
  await readItems();
  const item = DB.items.find(({ shop }) => shop?.slug === 'helping-lane')!;
  // The card is built anew on each call, so the marks follow whoever is signed in at that moment.
  const marks = (): string => html`${v39Card({ ...BARE, id: item.id }, 'picks', 0).marks}`.text;
  await run(call('v344Waiting'));
  await vi.waitFor(() => expect(marks()).toContain('Waiting for checks'));
  await enter(await town.as('guest@zandrel.example'));
  // The mark must vanish with the change of account, without the listings being read again here.
  expect(marks()).not.toContain('Waiting for checks');
});

test('what lies ticked in the tray goes to a business; what could not be sent is told', async () => {
  const town = await townOf('admin');
  await readProviders();
  // The gallery and cover from before are the measure for the checks at the end.
  const { gallery, cover } = (await town
    .as('admin@zandrel.example')
    .then(admin => admin.ask('GET', 'admin/biz/kikoi-kona'))) as { gallery: string[]; cover: string };
  await run(call('v36Tray'));
  // The two good files need real image data, so a small canvas is turned into a JPEG.
  const canvas = Object.assign(document.createElement('canvas'), { width: 40, height: 30 });
  const photo = await new Promise<Blob>(done => canvas.toBlob(blob => done(blob!), 'image/jpeg'));
  // A file input accepts only a FileList, and a DataTransfer is the way to build one.
  const files = new DataTransfer();
  for (const name of ['one.jpg', 'two.jpg']) files.items.add(new File([photo], name, { type: 'image/jpeg' }));
  // It has the name and type of a photo but holds text, so this one upload is the one that fails.
  files.items.add(new File(['no picture'], 'three.jpg', { type: 'image/jpeg' }));
  const picker = document.querySelector<HTMLInputElement>('#sheetInner [type="file"]')!;
  picker.files = files.files;
  picker.dispatchEvent(new Event('change', { bubbles: true }));
  await toast('1 could not be uploaded');

  await press('Photo 2');
  const name = document.querySelector<HTMLInputElement>('#trayName')!;
  name.value = 'kikoi';
  name.dispatchEvent(new Event('input', { bubbles: true }));
  await press('Kikoi Kona');
  await toast('1 added to Kikoi Kona');
  const now = (await (await town.as('admin@zandrel.example')).ask('GET', 'admin/biz/kikoi-kona')) as {
    gallery: string[];
    cover: string;
  };
  expect(now.gallery).toHaveLength(gallery.length + 1);
  // An existing cover must stay; without one, the photo just added to the end of the gallery must
  // have become the cover.
  expect(now.cover).toBe(cover || now.gallery.at(-1));
  // Two photos reached the tray and one was given away, so one tile is left.
  expect(document.querySelectorAll('#trayIn .m-tile')).toHaveLength(1);
});
