/*
 * Drives the boat tool as its users do, pressing buttons by their words and typing into the drawn
 * fields, then compares the page with what the town's server and the phone's storage hold. A new
 * town and a captain who has entered stand before every test, and the helpers share both. Nearly
 * all tests go through openFleet first, because fields can be found only once a tab is drawn
 * inside #flt. Requests made to fail or to lose their answer show what is kept, sent again or
 * counted once.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { PHOTO } from '../../../local-server/testing/photo';
import { decide, openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installPlaces } from '../../places/install';
import { enter } from '../../server/account/account';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { qzBack } from '../../shell/back/back';
import { call, run } from '../../shell/operations-table';
import { installWizard } from '../../wizard/install';
import { installBoats } from '../install';
import { asMissing } from './missing';
import { boatPapersPill } from './pills';
import type { FleetData, OwnBoat } from './types';

openWith(installServer, installPlaces, installWizard, installBoats);

const field = (name: string) => document.querySelector<HTMLInputElement>(`#flt [name="${name}"]`)!;
const status = () => document.querySelector('#qzwSt')!.textContent;
const shows = (text: string) => vi.waitFor(() => expect(status()).toContain(text), 10_000);

/**
 * Setting a value from code fires no event, so each field sends its own. It has to bubble, since
 * qzwFKeep listens on #flt and not on the fields; without it nothing would enter the draft, and
 * the next drawing would lose the text.
 */
function type(values: Record<string, string>): void {
  for (const [name, value] of Object.entries(values)) {
    field(name).value = value;
    field(name).dispatchEvent(new Event('input', { bubbles: true }));
  }
}

/**
 * The files of a picker can only be set as a FileList, which a DataTransfer provides. The input
 * event is the one by which qzwFKeep takes the file into memory.
 */
function choose(id: string): void {
  const files = new DataTransfer();
  files.items.add(new File([PHOTO], `${id}.png`, { type: 'image/png' }));
  const picker = document.querySelector<HTMLInputElement>(`#${id}`)!;
  picker.files = files.files;
  for (const event of ['input', 'change']) picker.dispatchEvent(new Event(event, { bubbles: true }));
}

/**
 * The list is drawn only after the fleet has been fetched, so this waits for a first card and
 * needs a business with at least one boat. A tab can be pressed only with a boat, as the list has
 * no tabs.
 */
async function openFleet(boat?: string, tab?: string): Promise<void> {
  await run(call('qzwFleet', ''));
  await vi.waitFor(() => expect(document.querySelector('.fl-c')).toBeTruthy(), 10_000);
  if (boat) await press(boat);
  if (tab) await press(tab);
}

let town: ReturnType<typeof freshTown>;
let captain: Awaited<ReturnType<typeof town.as>>;

beforeEach(async () => {
  town = freshTown();
  await svInit();
  captain = await town.as('captain@zandrel.example');
  await enter(captain);
});

test('a boat that was paused goes on taking people until that is saved, and says so', async () => {
  // Asks the server itself, because the page already shows the unsent choice.
  const inForce = async () => {
    const { boats } = (await captain.ask('GET', 'fleet')) as FleetData;
    return boats.find(({ name }) => name === 'Salama')!.active;
  };
  await openFleet('Salama');
  field('fOn').click();
  await vi.waitFor(() => expect(document.querySelector('#qzwF')).toHaveTextContent('Not saved yet'));
  await press('Close');
  await vi.waitFor(() => expect(document.querySelector('#toast')).toHaveTextContent('This is not saved yet'));
  await new Promise(done => setTimeout(done, 600));
  await press('Close');
  await openFleet();
  // Closing and opening again sent nothing: the server still has the boat active, while its card
  // finds the kept draft through unsentTabs.
  expect([await inForce(), document.querySelector('#flt')!.textContent]).toEqual([
    true,
    expect.stringContaining('Not saved yet'),
  ]);
  await press('Salama');
  // The server's answer would draw this ticked; restore lays the kept false over it.
  expect(field('fOn').checked).toBe(false);
  await press('Change it for guests');
  await decide('repair', 'off');
  await vi.waitFor(async () => expect(await inForce()).toBe(false));
  // The server can have the change before the page has dealt with the answer, so the mark is
  // waited for separately. It goes only when no tab has anything unsent.
  await vi.waitFor(() => expect(document.querySelector('#qzw')).not.toHaveAttribute('data-unsent'));
});

test('back leads from a boat to the list of boats, and from there out of the tool', async () => {
  await openFleet('Salama', 'Papers');
  // From Papers, the third tab, this goes straight to the list, unlike the Back button in the
  // foot, which would open the second tab.
  qzBack();
  expect(document.querySelector('#qzwB')).toHaveTextContent('Your boats');
  qzBack();
  expect(document.querySelector('#qzw')).toBeNull();
});

test('what was typed waits for the one who typed it, and the number of an ID is never written down', async () => {
  await openFleet('Salama', 'Captain & crew');
  type({ fpN: 'Shali Omar', fpIn: '31245678' });
  choose('fpIf');
  await press('Papers');
  await press('Captain & crew');
  expect([field('fpN').value, field('fpIn').value]).toEqual(['Shali Omar', '31245678']);
  expect(document.querySelector('#flt')!.textContent).toContain('✓ Chosen: fpIf.png');
  expect(JSON.stringify(localStorage)).not.toContain('31245678');
  // After a call that has ended the page the photo is asked for again.
  const reloaded = '/src/boats/fleet/drafts.ts?reloaded';
  // The query makes this a second instance of the module. Its map of files and ID numbers is
  // empty, but it reads the same stored drafts, where only the mark file:fpIf tells that there was
  // a photo.
  const { restore } = (await import(/* @vite-ignore */ reloaded)) as typeof import('./drafts');
  restore(document.querySelector('#flt')!);
  expect(document.querySelector('#flt')!.textContent).toContain('Choose the photo or file again');

  const records = (await town.records()) as { businesses: { slug: string; owners: number[] }[] };
  const guest = await town.as('guest@zandrel.example');
  const [business] = records.businesses;
  // The guest now opens the same boat of the same business, so the keys of the two drafts differ
  // only in the person.
  business!.owners.push(guest.user.id);
  await town.set({ businesses: records.businesses });
  await enter(guest);
  await openFleet('Salama', 'Captain & crew');
  expect([field('fpN').value, field('fpIn').value]).toEqual(['', '']);
});

test('of several photos those that arrive are kept, and what has become of the others is said', async () => {
  const { boats } = (await town.records()) as { boats: { name: string; page: { photos: string[] } }[] };
  boats.find(({ name }) => name === 'Salama')!.page.photos.push('/media/deck.mp4');
  await town.set({ boats });
  await openFleet('Salama', 'Photos');
  const add = (...photos: Uint8Array<ArrayBuffer>[]): void => {
    const files = new DataTransfer();
    for (const photo of photos) files.items.add(new File([photo], 'deck.png', { type: 'image/png' }));
    const picker = document.querySelector<HTMLInputElement>('#flt [type="file"][multiple]')!;
    picker.files = files.files;
    picker.dispatchEvent(new Event('change', { bubbles: true }));
  };
  const tiles = () => document.querySelectorAll('#flPh .m-tile').length;
  const before = tiles();
  // The first file is cut off after 40 bytes and the second is whole, so one is refused and one
  // tile is added.
  add(PHOTO.slice(0, 40), PHOTO);
  await shows('1 could not be uploaded — This photo is damaged');
  expect(tiles()).toBe(before + 1);
  // Chosen again after its answer was lost, it is still one.
  const another = new Uint8Array([...PHOTO, 0]);
  await town.fail({ method: 'PATCH', drop: 'after', times: 1 });
  add(another);
  await shows('1 could not be uploaded — No answer');
  add(another);
  // Two more than at the start: the whole photo from the first choice, and this one, counted once
  // although it was sent twice.
  await vi.waitFor(() => expect(tiles()).toBe(before + 2));
  add(...Array.from({ length: 12 }, () => PHOTO));
  await shows('12 photos at most');
  // Its reel takes no photo's place.
  expect(tiles()).toBe(13);
});

test('somebody whose registration broke off counts only for the name and phone typed then', async () => {
  await openFleet('Salama', 'Captain & crew');
  type({ fpN: 'Ali Omar', fpP: '0712 000 111', fpR: 'crew' });
  choose('fpIf');
  await town.fail({ path: 'fleet/people', method: 'POST', drop: 'after', times: 1 });
  await press('Register and add to Salama');
  await shows('it counts only once');
  await town.fail({ status: 503, method: 'POST', times: 1 });
  await press('Register and add to Salama');
  await shows('what you typed is kept');
  // Another name and phone make this a new person, so the registration begun for Ali Omar no
  // longer counts. The chosen photo is still in memory and goes with the new one.
  type({ fpN: 'Omar Ali', fpP: '0712 000 222' });
  await press('Register and add to Salama');
  await shows('Registered ✓');
  const { boats, people } = (await captain.ask('GET', 'fleet')) as FleetData;
  const named = (name: string) => people.filter(person => person.name === name);
  // The list must have exactly this length: two presses for Ali Omar left one person, without
  // papers.
  expect(named('Ali Omar')).toMatchObject([{ docs: [] }]);
  expect(named('Omar Ali')).toMatchObject([{ docs: [{ kind: 'id_front' }] }]);
  expect(boats.find(({ name }) => name === 'Salama')!.crew.map(({ name }) => name)).toContain('Omar Ali');
});

test('what is missing leads to where it is given, also when a server says it in English', async () => {
  await openFleet();
  await press('Add a boat');
  await press('Mashua');
  type({ fN: 'Tulivu', fNo: 'ZNU 300', fJ: '12' });
  await press('Save the boat');
  await vi.waitFor(() => expect(document.querySelector('#flPh')).toBeTruthy(), 10_000);
  // The first press opens the last tab, whose label has these words. The foot's button says the
  // same only there, and the second press is for that one.
  await press('Send for checking');
  await press('Send for checking');
  await shows('A few things are still needed');
  await press('A captain');
  expect(document.activeElement).toBe(field('fpN'));

  const crew = [{ id: 7, name: 'Ali Omar' }] as OwnBoat['crew'];
  // A name in the sentence is looked up among the crew, so "Ali Omar's ID" gives person 7; the
  // insurance leads to tab 3, where the papers stand.
  const said = ['A captain', "Ali Omar's ID", 'The insurance of the boat'].map(one =>
    asMissing(one, { crew }),
  );
  expect(said).toMatchObject([{ need: 'captain' }, { need: 'id', person: 7 }, { tab: 3 }]);
});

test('the papers of a boat are being checked once it was sent, not before', () => {
  const says = (more: Partial<OwnBoat>): string =>
    boatPapersPill({ papers: 'waiting', active: true, sent: false, live: false, ...more } as OwnBoat).text;
  expect(says({})).toContain('Not sent for checking');
  // Any one of these is enough to change the text, also being switched off without having been
  // sent.
  for (const sent of [{ sent: true }, { live: true }, { active: false }])
    expect(says(sent)).toContain('Papers being checked');
});

test.each([
  ['Sunset and dinner', 'Sunset and dinner on Salama', 'person', '18000'],
  ['Whole boat for a day', 'Whole boat for a day on Salama', 'boat', '25000'],
])('“%s” fills in what is usual for it', async (activity, name, per, least) => {
  await openFleet('Salama', 'What it does');
  await press(activity);
  expect([field('faN').value, field('faPer').value, field('faMc').value]).toEqual([name, per, least]);
});
