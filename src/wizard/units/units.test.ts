/*
 * Runs the units screen in a browser page against a sample town that can be told to fail, and
 * checks what the server holds afterwards as well as what the page says. The cases cover saving
 * after a partial failure, photos sorted without signal, changes by a colleague, and photos found
 * again after the app was closed. Most of them begin with chosenOffline, which leaves one photo
 * waiting and returns `signal` to let it go. What the phone keeps can outlast a town, so some
 * cases empty their photo lists at the end.
 */
import { expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { DB } from '../../places/catalogue/db';
import { installPlaces } from '../../places/install';
import { keepWords } from '../../server/account/kept-words';
import { otherPerson } from '../../server/account/person';
import { installServer } from '../../server/install';
import { online } from '../../server/link/offline-banner';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { putIn } from '../../shell/sheets/unsent';
import { installWizard } from '../install';
import { addPhotos, type ChosenPhotos, chosen, findPhotos, setPhotos } from '../media/chosen';
import { qzwSess } from '../state';
import type { ListingDraft } from '../types';
import { photosOf, unPhDel } from './new-photos';
import { bkPick, sortedOf } from './sorter';
import { unitsOf } from './state';
import type { AddedUnit, UnitsAnswer } from './types';
import { screen } from './units';

openWith(installServer, installPlaces, installWizard, keepWords);

/**
 * A FileList has no constructor of its own, so the files are put into a DataTransfer and its list
 * is taken. They are blank JPEG pictures of 40 by 30.
 */
async function photos(many: number): Promise<FileList> {
  const picked = new DataTransfer();
  for (let i = 0; i < many; i++) {
    const { canvas } = new OffscreenCanvas(40, 30).getContext('2d')!;
    picked.items.add(new File([await canvas.convertToBlob({ type: 'image/jpeg' })], `${i}.jpg`));
  }
  return picked.files;
}

/**
 * Looks the elements up again for each tap, because a tap can redraw them. A missing element
 * throws, which makes vi.waitFor try once more.
 */
const tapAll = (selector: string, ...which: number[]): void => {
  for (const at of which) document.querySelectorAll<HTMLElement>(selector)[at]!.click();
};

test('photos that were saved before another room failed are not saved again', async () => {
  const town = freshTown();
  const captain = await town.as('captain@zandrel.example');
  SV.token = captain.token;
  await svInit();
  const id = DB.items.find(({ name }) => name === 'Evening dhow from the town steps')!.srvId!;
  const add = async (title: string): Promise<number> => {
    const unit = { tag: 'custom', title, price: '900', photos: [] };
    return ((await captain.ask('POST', `wiz/items/${id}/units`, unit)) as AddedUnit).item.id;
  };
  const rooms = [await add('One seat'), await add('Whole boat')];
  const many = async (item: number): Promise<number> =>
    ((await captain.ask('GET', `wiz/items/${item}`)) as ListingDraft).photos.length;
  const before = await many(id);
  await run(call('qzwOpen', { id, units: true }));
  const field = await vi.waitFor(() => {
    const found = document.querySelector<HTMLInputElement>('#unS [type=file]');
    expect(found).not.toBeNull();
    return found!;
  });
  field.files = await photos(4);
  field.dispatchEvent(new Event('change', { bubbles: true }));
  await vi.waitFor(() => expect($('qzwSt')).toHaveTextContent('Photos ready'), 20_000);
  const targets = document.querySelector('.un-t')!;
  // None of them lies beyond the edge.
  expect(targets.scrollWidth).toBe(targets.clientWidth);
  tapAll('.un-t button', 0);
  await vi.waitFor(() => tapAll('.un-ph', 0));
  // Pairs of target and photo: photo 1 goes to the first room and photo 2 to the second. Photo 0
  // went to the listing itself above, and photo 3 is left unsorted.
  for (const [room, photo] of [
    [1, 1],
    [2, 2],
  ] as const) {
    tapAll('.un-t button', room);
    // A photo goes to whichever target is current, so the new one has to be pressed before the
    // photo is tapped.
    await vi.waitFor(() => expect(document.querySelectorAll('.un-t button')[room]!.ariaPressed).toBe('true'));
    tapAll('.un-ph', photo);
  }
  await vi.waitFor(() => expect($('unBk')).toHaveTextContent('3 of 4 sorted'));
  await town.fail({ path: `wiz/items/${rooms[1]}`, method: 'PATCH', status: 500, error: 'Out of order' });
  await press('Save all');
  // The listing and the first room are done and their two photos are gone. What remains is the
  // photo for the room that failed and the unsorted one, hence 1 of 2.
  await vi.waitFor(() => expect($('unBk')).toHaveTextContent('1 of 2 sorted'), 20_000);
  await town.mend();
  await press('Save all');
  await vi.waitFor(() => expect($('unL')).toHaveTextContent('Photos saved to 1 room'), 20_000);
  // One photo more for the listing and one in each room: the second try has sent nothing twice.
  expect(await Promise.all([id, ...rooms].map(many))).toEqual([before + 1, 1, 1]);
});

// No room is tapped here: the photo goes to the first unit, which is the target until another is
// chosen. Saving starts before the signal is back and has to wait for the upload.
test('photos that are sorted while they are on their way are saved with the others', async () => {
  const { captain, id, signal } = await chosenOffline('unS');
  await vi.waitFor(() => tapAll('.un-ph', 0));
  await press('Save all');
  await signal();
  await vi.waitFor(() => expect($('unL')).toHaveTextContent('Photos saved to 1 room'), 20_000);
  const { units } = (await captain.ask('GET', `wiz/items/${id}/units`)) as UnitsAnswer;
  expect(units.map(({ photos }) => photos.length)).toEqual([1]);
});

// The numbers are the photos a colleague adds and those the room has at the end. One and one make
// two; with eight there already the sorted photo finds no place, so eight remain.
test.each([
  ['stays there', 1, 2, 'Photos saved to 1 room'],
  ['leaves no room for another, and that is said', 8, 8, 'already has 8 photos'],
])('a photo that a colleague has added to a room meanwhile %s', async (_, theirs, now, says) => {
  const { town, captain, id, signal } = await chosenOffline('unS');
  await vi.waitFor(() => tapAll('.un-ph', 0));
  const rooms = async () => ((await captain.ask('GET', `wiz/items/${id}/units`)) as UnitsAnswer).units;
  const photos = Array.from({ length: theirs }, (_, at) => `/uploads/sea${at}.webp`);
  // Changed after the page has read the units, so the page still believes that the room is empty
  // when Save all is pressed.
  await town.change({ title: (await rooms())[0]!.title, photos });
  await press('Save all');
  await signal();
  await vi.waitFor(() => expect($('unL')).toHaveTextContent(says), 20_000);
  expect((await rooms())[0]!.photos).toHaveLength(now);
  // In the full room's case the photo is still in the sorter and would otherwise be left on the
  // phone.
  setPhotos(sortedOf(unitsOf(qzwSess!.it!)), []);
});

test.each([
  ['stay.room', true],
  ['stay.villa', false],
])('the rooms of a %s stand beside it as one more room: %s', (kind, isRoom) => {
  // Both cases have the section `stay`, so the kind alone decides whether the sentence appears.
  const draft = { id: 1, title: 'Fig House', kind } as ListingDraft;
  const answer: UnitsAnswer = { section: 'stay', units: [], presets: [] };
  expect(screen({ draft, answer }, answer).text.includes('Fig House is booked as one more room')).toBe(
    isRoom,
  );
});

/** A photo for a new room, or for the sorter, chosen without signal. */
async function chosenOffline(place: 'unP' | 'unS' = 'unP') {
  const town = freshTown();
  const captain = await town.as('captain@zandrel.example');
  SV.token = captain.token;
  await svInit();
  const id = DB.items.find(({ name }) => name === 'Evening dhow from the town steps')!.srvId!;
  // There is nothing to sort between before there are rooms.
  const unit = { tag: 'custom', title: 'One seat', price: '900', photos: [] };
  if (place === 'unS') await captain.ask('POST', `wiz/items/${id}/units`, unit);
  await run(call('qzwOpen', { id, units: true }));
  const picker = await vi.waitFor(() => {
    const found = document.querySelector<HTMLInputElement>(`#${place} [type=file]`);
    expect(found).not.toBeNull();
    return found!;
  });
  // Set after the picker was found, so that the upload fails and the loading of the page does not.
  await town.fail({ path: 'upload', drop: 'before' });
  picker.files = await photos(1);
  picker.dispatchEvent(new Event('change', { bubbles: true }));
  await vi.waitFor(() => expect($(place)!.querySelector('.way img')).not.toBeNull());
  // The town is mended first, so that what goes out once online() is called is no longer dropped.
  const signal = async (): Promise<void> => {
    await town.mend();
    online();
  };
  return { town, captain, id, signal };
}

test('a photo for a new room is still there after the app was closed, before it was sent and after', async () => {
  const { signal } = await chosenOffline();
  const afterClosing = async (): Promise<ChosenPhotos> => {
    // A copy of the draft is a new key for unitsOf, which therefore starts without photos. What
    // the list holds afterwards has come from the phone.
    const photos = photosOf(unitsOf({ ...qzwSess!.it! }));
    await findPhotos(photos);
    return photos;
  };
  const { coming, list } = await afterClosing();
  await signal();
  expect([await coming, list]).toEqual([false, [{ url: expect.any(String) }]]);
  expect((await afterClosing()).list).toEqual([{ url: list[0]!.url }]);
  // The next town has a listing with the same number.
  await photosOf(unitsOf(qzwSess!.it!)).coming;
  unPhDel(0);
});

test('photos that were sorted are still there after the app was closed, with the room to which each goes', async () => {
  const { captain, id, signal } = await chosenOffline();
  // chosenOffline has chosen a photo for a new room, which this case has no use for.
  unPhDel(0);
  const unit = { tag: 'custom', title: 'One seat', price: '900', photos: [] };
  const room = ((await captain.ask('POST', `wiz/items/${id}/units`, unit)) as AddedUnit).item.id;
  const at = unitsOf(qzwSess!.it!);
  // The room was added behind the page's back, so the answer is put in by hand; bkPick needs it to
  // find the target.
  at.answer = (await captain.ask('GET', `wiz/items/${id}/units`)) as UnitsAnswer;
  void addPhotos(sortedOf(at), chosen([...(await photos(2))]));
  // With no target chosen, the second photo goes to the one room there is. The first stays
  // unsorted, and below it comes back without a `to`.
  bkPick(1);
  const later = sortedOf(unitsOf({ ...at.draft }));
  await findPhotos(later);
  await signal();
  await later.coming;
  expect(later.list).toEqual([{ url: expect.any(String) }, { url: expect.any(String), to: room }]);
  await sortedOf(at).coming;
  setPhotos(sortedOf(at), []);
});

test('a room that is added while its photo waits for signal has it, and nothing says that it was sent before', async () => {
  const { captain, id, signal } = await chosenOffline();
  putIn(document.querySelector<HTMLInputElement>('#unF [name="title"]')!, 'One seat');
  await press('Add it');
  await vi.waitFor(() => expect($('qzwSt')).toHaveTextContent('No signal'));
  // As after the app was closed.
  otherPerson();
  const again = $('unF')!.cloneNode(true) as HTMLFormElement;
  delete again.dataset.unsent;
  $('unF')!.after(again);
  await vi.waitFor(() => expect(again).toHaveTextContent('Not saved yet'));
  again.remove();
  await signal();
  await vi.waitFor(() => expect($('unL')).toHaveTextContent('One seat is'), 20_000);
  const { units } = (await captain.ask('GET', `wiz/items/${id}/units`)) as UnitsAnswer;
  // The room has the photo that was still waiting when the form was sent.
  expect(units).toMatchObject([{ title: 'One seat', photos: [expect.any(String)] }]);
});
