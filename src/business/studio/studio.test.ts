/*
 * Opens the whole studio in a real page against a local town that stands for the server, and
 * checks what an owner sees, what is sent and what the server then knows. A test starts with
 * signedIn, which gives it a fresh town, a signed-in person and ways to read what was received and
 * stored. The studio is then worked through its own buttons and fields, while requests made
 * directly as the owner, a guest or a colleague change things behind its back. STU and SV belong
 * to their modules, so they outlast a test. Answers and drawing come later than a press, hence the
 * many waits. Two tests need no page: they give plain lists to tapped and inOrder.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import clip from '../../../local-server/sample/clips/hammock.mp4?url';
import { answering, decide, openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import type { Order } from '../../market/types';
import { installMe } from '../../me/install';
import { v38Load } from '../../me/notes/notes';
import { installMedia } from '../../media/install';
import { installPlaces } from '../../places/install';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { forgetReads } from '../../server/requests/layers/read-cache';
import { SV } from '../../server/state';
import { townDay, weekdayOf } from '../../shell/calendar/dates';
import { before } from '../../shell/hooks';
import { run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { closeSheet, isOpen } from '../../shell/sheets/sheets';
import { leaveSheet } from '../../shell/sheets/unsent';
import { installBusiness } from '../install';
import type { BusinessOrder, ProviderProfile } from '../types';
import { inOrder } from './booking-days';
import { stuDayTog, tapped } from './closed-days';
import { STU } from './state';
import { studioNewShop, studioOpen } from './studio';

// The installs run once for all tests; what differs from test to test is made anew in signedIn.
beforeAll(() => {
  openWith(installServer, installMedia, installPlaces, installMe, installBusiness);
});

/**
 * Closes the sheet that the test before may have left open, then signs in to a new town. The token
 * has to be in SV before svInit starts, since svInit is not handed it. The person's own requests
 * go through who, past the studio, so they can play a colleague or look at the result.
 */
async function signedIn(name = 'captain') {
  closeSheet();
  const town = freshTown();
  const who = await town.as(`${name}@zandrel.example`);
  SV.token = who.token;
  await svInit();
  /** What the studio has sent to the profile. */
  const sent = async (): Promise<Record<string, unknown>[]> =>
    (await town.received())
      .filter(({ method, path }) => method === 'PATCH' && path.startsWith('provider/profile'))
      .map(({ body }) => JSON.parse(body!))
      .map(({ mark, ...fields }) => fields);
  // Asks the server again at each call, so a test compares what was really stored and not the copy
  // in STU.
  const profile = () => who.ask('GET', 'provider/profile') as Promise<ProviderProfile>;
  return { town, who, sent, profile };
}

/**
 * Looks at innerText, which leaves out what is not displayed, so a text in a folded part does not
 * count. The text is also the message of the expectation, so a failure names what was waited for.
 */
const reads = (text: string) =>
  vi.waitFor(() => expect(document.getElementById('frame')!.innerText.includes(text), text).toBe(true));
/**
 * Gives null in spite of its type while the field is not drawn. Tests that have just changed the
 * tab or the way to be paid wait for it first.
 */
const field = (name: string) => document.querySelector<HTMLInputElement>(`#stu [name="${name}"]`)!;

/**
 * Setting a value from a script fires no event, so one is sent after it. It has to bubble to reach
 * listeners further up than the field.
 */
function type(name: string, text: string, event = 'input'): void {
  field(name).value = text;
  field(name).dispatchEvent(new Event(event, { bubbles: true }));
}

/**
 * Draws a real JPEG of 40 by 30, so that it can be decoded like a photo from a phone. The same
 * file is picked as often as count says.
 */
async function pick(place: string, count: number): Promise<void> {
  const canvas = new OffscreenCanvas(40, 30);
  canvas.getContext('2d')!.fillRect(0, 0, 40, 30);
  const photo = new File([await canvas.convertToBlob({ type: 'image/jpeg' })], 'a.jpg', {
    type: 'image/jpeg',
  });
  pickFiles(place, Array(count).fill(photo));
}

/**
 * The files of an input can only be set as a FileList, and a DataTransfer is the way to build one.
 * As with typed text, the change event has to be sent by hand.
 */
function pickFiles(place: string, files: File[]): void {
  const picked = new DataTransfer();
  for (const file of files) picked.items.add(file);
  const input = document.querySelector<HTMLInputElement>(`${place} [type="file"]`)!;
  input.files = picked.files;
  input.dispatchEvent(new Event('change', { bubbles: true }));
}

/**
 * Answers with the position at once, inside the call. A later call replaces the position, and the
 * accuracy of 12.4 is what the page shows as ±12 m.
 */
const at = (latitude: number, longitude: number) =>
  vi
    .spyOn(navigator.geolocation, 'getCurrentPosition')
    .mockImplementation(done =>
      done({ coords: { latitude, longitude, accuracy: 12.4 } } as GeolocationPosition),
    );

test('a pin and a closed day are saved at once, and what else was entered waits for its own button', async () => {
  // Only two of the changes below may be sent before the last button: the closed day and the
  // accepted pin.
  const { sent, profile } = await signedIn();
  await studioOpen('', 'place');
  await press('Add hours');
  stuDayTog('2027-03-05');
  await reads('Closed on');
  type('building', 'S77');
  // This position is refused, and the exact list of what was sent, further down, shows that no
  // request was made for it.
  at(-0.5, 40.9);
  await press('Use my GPS');
  await reads('outside Zandrel');
  // Eight decimals go in and six are sent: -2.29123456 becomes -2.291235.
  at(-2.29123456, 40.91);
  await press('Use my GPS');
  await reads('Pinned (±12 m)');
  await vi.waitFor(async () =>
    expect(await sent()).toEqual([
      { closures: [{ from: '2027-03-05', to: '2027-03-05', note: 'Closed' }] },
      expect.objectContaining({ lat: -2.291235, lng: 40.91 }),
    ]),
  );
  // Two answers from the server have been taken over by now. Neither change had sent the building
  // or the hours, so takeSaved has to leave both as they were entered.
  expect([field('building').value, document.querySelectorAll('.stu-hr').length]).toEqual(['S77', 2]);

  // Now the rest goes out. The two rows become one text, with a semicolon between the rules, and
  // the closed day saved earlier must still be there.
  await press('Save location');
  await reads('live now');
  expect(await profile()).toMatchObject({
    building: 'S77',
    hours: 'daily 06:00-20:00; fri 14:00-22:00',
    closed: [{ from: '2027-03-05', to: '2027-03-05', note: 'Closed' }],
  });
});

test('who saves what a colleague has changed meanwhile sees it first, and what only the colleague changed stays', async () => {
  const { who, profile } = await signedIn();
  await studioOpen('', 'profile');
  await reads('Save profile');
  // Comes after the studio has read the profile, so the studio still holds the old values when it
  // saves.
  await who.ask('PATCH', 'provider/profile', {
    tagline: 'Sails since 1980',
    bio: 'Four dhows in Shela',
    phone: '0712000111',
  });
  type('tagline', 'Sunset sails');
  await press('Save profile');
  await vi.waitFor(() => expect(document.querySelector('#qzchg')).toHaveTextContent('Sails since 1980'));
  // Three fields differ from what the studio knew, but only the tagline was changed on both sides,
  // so there is one choice to make.
  expect(document.querySelectorAll('#qzchg fieldset')).toHaveLength(1);
  // Chooses the owner's own words. The bio and the phone keep the colleague's values, the phone in
  // the form the server stores: 0712000111 becomes 254712000111.
  document.querySelector<HTMLElement>('#qzchg [value="own"]')!.click();
  document.querySelector<HTMLElement>('#qzchg .btn')!.click();
  await vi.waitFor(async () =>
    expect(await profile()).toMatchObject({
      tagline: 'Sunset sails',
      bio: 'Four dhows in Shela',
      phone: '254712000111',
    }),
  );
});

test('hours that are no rows stay as they are until somebody writes rows', async () => {
  const { who, sent } = await signedIn();
  // This is a PATCH to the profile too, so it is the first entry in sent, and the check at the end
  // skips it with slice(1).
  await who.ask('PATCH', 'provider/profile', { hours: '24 hours' });
  await studioOpen('', 'place');
  expect($('stuHrs')!.innerText).toBe('24 hours');
  // Saving without a change still sends a request, but one without hours. Were the text sent as
  // rows, "24 hours" would be lost.
  await press('Save location');
  await reads('Nothing changed');
  // The first added row replaces the text: what is sent is the Friday row alone, not joined to "24
  // hours".
  await press('Add hours');
  await press('Save location');
  await reads('live now');
  await vi.waitFor(async () =>
    expect((await sent()).slice(1).map(({ hours }) => hours)).toEqual([undefined, 'fri 14:00-22:00']),
  );
});

test('a day without opening hours does not look open in the month', async () => {
  const { who } = await signedIn();
  // From Saturday to Thursday leaves out Friday alone, across the end of the week.
  await who.ask('PATCH', 'provider/profile', { hours: 'sat-thu 08:00-18:00' });
  await studioOpen('', 'place');
  await reads('outside your opening hours');
  const struck = [...document.querySelectorAll<HTMLElement>('#stuMo .rests')];
  // Several Fridays are struck out in a month, so the set brings them down to one weekday. Friday
  // is 4 here, as weekdayOf counts from Monday as 0.
  expect(new Set(struck.map(({ dataset }) => weekdayOf(dataset.day!)))).toEqual(new Set([4]));
});

/**
 * Puts a zero before the day, so it fits the days 1 to 9 only.
 */
const eid = (from: number, to: number) => ({ from: `2027-03-0${from}`, to: `2027-03-0${to}`, note: 'Eid' });

// A tap inside a range opens that day: day 3 of 1 to 5 leaves 1 to 2 and 4 to 5, both with the
// note. A tap on its edge shortens it, and a range of a single day goes away. A tap outside closes
// the day with the note "Closed", placed so that the earliest stays first.
test.each([
  [[eid(1, 5)], 3, [eid(1, 2), eid(4, 5)]],
  [[eid(1, 5)], 1, [eid(2, 5)]],
  [[eid(3, 3)], 3, []],
  [[eid(3, 3)], 1, [{ ...eid(1, 1), note: 'Closed' }, eid(3, 3)]],
])('of %j the tap on day %i leaves %j', (closed, day, left) => {
  expect(tapped(closed, `2027-03-0${day}`)).toEqual(left);
});

test('the writer fills the first lines, and leaves what the owner wrote and chose', async () => {
  const { sent } = await signedIn();
  await studioOpen('', 'profile');
  // Written before the writer runs, so the draft must not replace it. The note only feeds the
  // writer; as one of the HELPS it does not count as unsaved.
  type('kind', 'Three brothers');
  type('note', 'Tuna jiko la samaki Shela, with breakfast on the roof.');
  await press('Write my profile');
  await reads('Draft ready');
  expect([field('tagline').value, field('kind').value]).toEqual([
    'Tuna jiko la samaki Shela, with breakfast on the roof',
    'Three brothers',
  ]);
  // Goes to another tab and back before saving, since the draft must not depend on its tab staying
  // open.
  await press('Photos');
  await press('Profile');
  await press('Save profile');
  await reads('Saved');
  const [first] = await sent();
  // Other fields may be sent along, but both lists must match in length and order.
  expect(first).toMatchObject({
    kind: 'Three brothers',
    languages: ['sw', 'en', 'it'],
    amenities: ['Life jackets', 'Shade', 'Ginger tea', 'Breakfast', 'Rooftop'],
  });
});

// Covers the limit, the gallery that waits for its button, and the logo that takes the waiting
// gallery with it.
test('as many photos as the team allows fit into the gallery, and a new logo saves them too', async () => {
  const { town, who, profile } = await signedIn();
  const most = 8;
  await town.set({ levels: { upload_gallery_max: most } });
  await studioOpen('', 'photos');
  const known = STU.gal.length;
  // Picks more than can fit. The loop accepts one photo for each free place: with five known and
  // eight allowed it would press three times.
  await pick('#stuGal', 14);
  for (let more = known; more < most; more++) {
    await press('Use ✓');
    // Waits until the photo has arrived in STU.gal before the next press, so each press answers
    // for one photo.
    await vi.waitFor(() => expect(STU.gal.length).toBe(more + 1));
  }
  await vi.waitFor(() => expect(document.querySelectorAll('#stuGal .m-tile').length).toBe(most));
  // A full gallery has no place to pick files from, so a ninth photo cannot be started.
  expect(document.querySelector('#stuGal [type="file"]')).toBeNull();
  await reads(`Added — tap Save photos · ${most} photos at most`);
  await reads(`Gallery — up to ${most}`);
  // Remembered to check that the save with the logo drops none of the earlier photos.
  const [first, second] = STU.gal;
  await press('Later');
  // The new photos are in STU.gal only: the server still has as many as at the start.
  expect(((await who.ask('GET', 'provider/profile')) as ProviderProfile).gallery.length).toBe(known);
  await pick('.x-buttons', 1);
  await press('Use ✓');
  await reads('Logo saved');
  const { gallery, logo } = await profile();
  expect([gallery.length, logo !== '']).toEqual([most, true]);
  // Compares the order too, as the gallery is shown in the order of STU.gal.
  expect(gallery).toEqual(STU.gal);
  expect([first, second].every(path => gallery.includes(path!))).toBe(true);
});

test('a film says at once that it goes up, and no other one is taken until it is there', async () => {
  await signedIn();
  await studioOpen('', 'photos');
  const film = await (await fetch(clip)).blob();
  // The file input is there only while a film may be taken.
  const takes = () => document.querySelector('#stuVid [type="file"]') !== null;
  const known = STU.p!.videos.length;
  const shown: unknown[] = [];
  // Runs just before the upload does, the one moment at which the first message can be seen for
  // certain. The void keeps the new length that push returns from becoming the answer of the hook.
  before('cmUploadVideo', 'what shows by then', () => void shown.push($('stuVidS')!.textContent, takes()));
  pickFiles('#stuVid', [new File([film], 'hammock.mp4', { type: 'video/mp4' })]);
  // Waits for both: the film is in the profile, and the next one may be picked.
  await vi.waitFor(() => expect([STU.p!.videos.length, takes()]).toEqual([known + 1, true]));
  // One pair of entries also means that the upload was started once.
  expect(shown).toEqual(['Uploading 0%', false]);
});

test('one button saves what was changed on every tab, and until then the studio says so and asks before it closes', async () => {
  const { profile } = await signedIn();
  // Nobody has booked for it yet.
  const day = townDay(200);
  await studioOpen('', 'profile');
  // Typed on the first tab, while the closed day and the hours are entered on another; one save
  // has to collect all three.
  type('bio', 'Three generations of boat builders.');
  await press('Location & hours');
  await reads('Closed days');
  // Only the first day is given. The profile further down has the same day as the end, so an empty
  // end means a single day.
  type('clFrom', day);
  await press('Add hours');
  await vi.waitFor(() => expect(document.querySelectorAll('.stu-hr')).toHaveLength(2));
  // The first try to close is met with the question, and the studio stays open, so the test goes
  // on in it.
  document.querySelector<HTMLElement>('#sheet .sheet-x')!.click();
  await reads('This is not saved yet');
  await press('Profile');
  await vi.waitFor(() => expect(field('bio').value).toContain('Three generations'));
  await reads('This also saves: Location & hours');
  await press('Save profile');
  await reads('Saved');
  expect(await profile()).toMatchObject({
    bio: 'Three generations of boat builders.',
    closed: [{ from: day, to: day }],
    hours: expect.stringMatching(/14:00/),
  });
  // The mark goes away in markUnsent, once takeSaved has removed what was sent from the typed
  // fields, the lists and the hours.
  await vi.waitFor(() => expect($('stu')).not.toHaveAttribute('data-unsent'));
});

// The words are kept under the slug of the business, which is why two businesses and a form for a
// new one are mixed here.
test('the phone keeps what is typed until its owner has left it on purpose', async () => {
  await signedIn();
  await studioOpen('', 'profile');
  type('bio', 'Half a story');
  await press('Location & hours');
  await press('Add hours');
  await vi.waitFor(() => expect(document.querySelectorAll('.stu-hr').length).toBeGreaterThan(1));
  // Searches the whole storage for the words, so the test does not depend on how they are laid out
  // there.
  const isKept = () => JSON.stringify(localStorage).includes('Half a story');
  // The same after a call that has ended the page.
  const reloaded = '/src/business/studio/state.ts?reloaded';
  // The query makes the browser load the module a second time, with an empty STU of its own. What
  // it knows afterwards can only come from the phone.
  const again = (await import(/* @vite-ignore */ reloaded)) as typeof import('./state');
  // What is typed for another business doesn't take its place.
  again.takeProfile({ ...STU.p!, slug: 'kikoi-kona' });
  // Keeps words for the second business; keepStudio must put them beside those of the first, not
  // over them.
  again.STU.typed.bio = 'Kikois';
  again.markUnsent();
  again.takeProfile(STU.p!);
  // The hours are no typed field: they come back through the rest that markUnsent keeps next to
  // the typed words.
  expect([again.STU.typed.bio, again.STU.hrs]).toEqual(['Half a story', STU.hrs]);
  // Nor does the form for another business take its place.
  studioNewShop();
  // Changes a field in the form for a new business. Its area must not turn up among the typed
  // fields of the business opened next.
  const area = document.querySelector<HTMLSelectElement>('#sheet [name="area"]')!;
  area.selectedIndex = 2;
  area.dispatchEvent(new Event('input', { bubbles: true }));
  await studioOpen('', 'profile');
  expect([field('bio').value, STU.typed.area]).toEqual(['Half a story', undefined]);
  const begun = performance.now();
  // Holds the clock, so that the time between the two tries to leave is exact and nobody has to
  // wait for it.
  const time = vi.spyOn(performance, 'now').mockReturnValue(begun);
  // The first try only asks: the sheet stays, and so do the words on the phone.
  leaveSheet();
  expect([isOpen('sheet'), isKept()]).toEqual([true, true]);
  // The try 600 ms later closes the sheet. Leaving the screen then calls keepStudio without
  // anything to keep, which removes the entry of this business.
  time.mockReturnValue(begun + 600);
  leaveSheet();
  expect([isOpen('sheet'), isKept()]).toEqual([false, false]);
  time.mockRestore();
});

test('each way to be paid sends its own details, and begins with what is known of it', async () => {
  const { town, sent, profile } = await signedIn();
  await studioOpen('', 'pay');
  await reads('Balance owed to you');
  type('payout_phone', '0712 345 678');
  await press('Save payment details');
  await reads('will call to confirm');
  // Typed but never saved. Back at M-Pesa the field shows the saved number again, without its
  // spaces.
  type('payout_phone', '0700');
  await press('Bank account');
  await vi.waitFor(() => expect(field('payout_bank.bank')).not.toBeNull());
  // The part before the dot is the name in what is sent, so this belongs to payout_bank.
  type('payout_bank.bank', 'KCB');
  await press('M-Pesa number');
  expect(field('payout_phone').value).toBe('0712345678');
  await press('Paybill');
  type('payout_paybill', '400200');
  await press('Save payment details');
  await vi.waitFor(async () => expect((await sent()).length).toBe(2));
  // An exact comparison: neither the half phone number nor the bank may go along with the paybill.
  // Its empty fields are sent as empty texts.
  expect((await sent())[1]).toEqual({
    payout_method: 'paybill',
    payout_name: '',
    payout_paybill: '400200',
    payout_account: '',
  });
  // Gives the signed-in owner a business whose payment details are already confirmed, then opens
  // it by its slug.
  await town.set({
    businesses: [
      {
        id: 1,
        slug: 'dhow',
        name: 'Dhow',
        owners: [SV.user!.id],
        payout: { verified: true, changed_at: 'x' },
      },
    ],
  });
  expect((await profile()).payout.verified).toBe(true);
  await studioOpen('dhow', 'pay');
  await reads('Confirmed ✓');
});

test('a booking offers what fits it, and whoever has looked at them answers them alone', async () => {
  const { town, who } = await signedIn();
  const [first] = (await who.ask('GET', 'items')) as { id: number; provider: { slug: string } }[];
  await studioOpen('', 'bookings');
  const cards = () => [...document.querySelectorAll<HTMLElement>('.stu-bk > article')];
  // Finds a card by any text in it, a name or a note, and gives its buttons in the order shown. No
  // card with that text is an error, not an empty list.
  const buttons = (guest: string) =>
    [
      ...cards()
        .find(card => card.textContent.includes(guest))!
        .querySelectorAll('button'),
    ].map(one => one.innerText.trim());
  await reads('Marta Nowak');
  // The same button unfolds the month and folds it again, so the cards are checked without it.
  await press('Month and closed days');
  await reads('tap a day to close');
  await press('Month and closed days');
  expect(buttons('our wedding day')).toEqual(['Accept', 'Decline']);
  expect(buttons('Marta Nowak')).toEqual(['Add tracking', 'Confirm', 'Cancel', 'WhatsApp']);
  expect(buttons('Tom Becker')).toEqual([]);

  await press('Add tracking');
  // Saving without a number is refused, and the sheet stays open for the second try.
  await press('Save — SMS');
  await reads('Type the tracking number');
  document.querySelector<HTMLInputElement>('[name="tracking"]')!.value = 'EE 12 KE';
  await press('Save — SMS');
  // With a tracking number the parcel is under way: it can be corrected or delivered, but no
  // longer confirmed or cancelled.
  await vi.waitFor(() =>
    expect(buttons('Marta Nowak')).toEqual(['Correct the tracking number', 'Delivered', 'WhatsApp']),
  );
  await press('Requests');
  await vi.waitFor(() => expect(cards().length).toBe(1));
  // Its day has ended while the screen was open: then it is over.
  const { orders } = (await town.records()) as { orders: Order[] };
  // Moves the day of the one request to yesterday in the town's records, while its card still
  // offers Accept.
  orders.find(({ code }) => code === cards()[0]!.dataset.code)!.date_for = townDay(-1);
  await town.set({ orders });
  await press('Accept');
  await vi.waitFor(() => expect($('toast')).toHaveTextContent('Nobody has answered in time'), 10_000);

  const guest = await town.as('guest@zandrel.example');
  // The order below is for this item, so it reaches this studio only if the item belongs to its
  // business.
  expect(first!.provider.slug).toBe('salim-and-brothers');
  const order = { item_id: first!.id, qty: 1, date_for: townDay(20), pay_now: true, phone: '0700000001' };
  const { order: made } = (await guest.ask('POST', 'orders', order)) as { order: { code: string } };
  // Time in the town moves on twice before the order counts as paid, which the next expectation
  // makes sure of.
  await town.wait(60_000);
  await town.wait(60_000);
  expect(await guest.ask('GET', `orders/${made.code}`)).toMatchObject({ status: 'paid' });
  // The answer for another tab may come after this one.
  await town.late(
    'provider/orders',
    () => press('Upcoming'),
    async () => {
      await press('To confirm');
      await reads(made.code);
    },
  );
  // The first button that is not gold is the one that cancels; it opens a second sheet over the
  // studio.
  document.querySelector<HTMLElement>(`[data-code="${made.code}"] .btn:not(.gold)`)!.click();
  await reads('We cannot do it');
  const sheet = document.querySelector<HTMLElement>('#sheet2')!;
  expect(sheet.innerText).toMatch(/ · Amina.+ · \w+ \d+ \w+ ·[\s\S]+We cannot do it: KES\s[\d,]+ goes back/);
  // What the wind stops need not be cancelled.
  await press('The wind: the guest chooses another day');
  // The first press only warns. Guests are told after the second.
  await press('Tap again: guests will be told');
  await reads('Too windy: the guest chooses another day');
  // There is nothing to confirm until it is known when they come.
  expect(buttons(made.code)[0]).toBe('Cancel');
  await press('It takes place after all');
  await vi.waitFor(() => expect(buttons(made.code)[0]).toBe('Confirm'), 10_000);
  // Confirm is the first button again, so the first match is the right one.
  document.querySelector<HTMLElement>(`[data-code="${made.code}"] .btn`)!.click();
  await vi.waitFor(async () =>
    expect(await guest.ask('GET', `orders/${made.code}`)).toMatchObject({ status: 'confirmed' }),
  );
  // Somebody books while the list is open.
  const later = { ...order, date_for: townDay(21) };
  const { order: next } = (await guest.ask('POST', 'orders', later)) as { order: { code: string } };
  await town.wait(60_000);
  // Loads the notes at once; the new booking has to appear without the studio being opened again.
  await v38Load(true);
  await reads(next.code);
});

test('what the delivery team brings is packed, not marked as completed', async () => {
  const { town, who } = await signedIn();
  // Nothing is brought by itself before the test has looked.
  await town.set({ playing: { beat: 60_000 } });
  const guest = await town.as('guest@zandrel.example');
  const items = (await who.ask('GET', 'items')) as { id: number; title: string }[];
  const bag = items.find(({ title }) => title === 'Bag cut from an old sail')!;
  // Not paid at once, as the payment below also says what is to be delivered and where.
  const order = { item_id: bag.id, qty: 1, pay_now: false, phone: '0700000001' };
  const { order: made } = (await guest.ask('POST', 'orders', order)) as { order: { code: string } };
  const drop = { kind: 'house', text: 'Blue door', area: 'Shela', when: '' };
  await guest.ask('POST', 'shop/pay', { codes: [made.code], deliver: [made.code], drop });
  await studioOpen('', 'bookings');
  await town.wait(60_000);
  // Confirmed past the studio, which is already open, so Upcoming has to fetch the change.
  await who.ask('POST', `orders/${made.code}/status`, { status: 'confirmed' });
  await press('Upcoming');
  const buttons = () => document.querySelectorAll<HTMLElement>(`[data-code="${made.code}"] button`);
  const names = ['Orders to pack', 'Cancel', 'WhatsApp'];
  // The exact list matters: a button to complete the order would make this fail.
  await vi.waitFor(() => expect([...buttons()].map(one => one.innerText.trim())).toEqual(names), 10_000);
});

test('bookings to answer come first, then today and what is ahead by its days, and what is over last', () => {
  // Days count from today, and null means without a day. The status is confirmed unless another is
  // given.
  const order = (code: string, first: number | null, last?: number, status = 'confirmed', time?: string) =>
    ({
      code,
      time,
      status,
      date_for: first === null ? null : townDay(first),
      last_day: last && townDay(last),
    }) as BusinessOrder;
  const orders = [
    order('sail', 2, undefined, undefined, '16:30'),
    order('walk', 2, undefined, undefined, '08:00'),
    order('old', -9, undefined, 'completed'),
    order('kikoi', null),
    order('today', 0, undefined, undefined, '16:30'),
    order('guests in the house', -1, 3),
    order('last', -2, undefined, 'completed'),
    order('asked', 40, undefined, 'requested'),
    order('never confirmed', -5, undefined, 'paid'),
    order('never answered', -3, undefined, 'requested'),
  ];
  // A paid booking still has to be answered after its day, but a request whose day has passed is
  // over. The stay from yesterday to day 3 is under way, so it stands before today, and what has
  // no day follows today. On day 2 the walk at 08:00 comes before the sail at 16:30. What is over
  // runs backwards: days -2, -3, -9.
  expect(inOrder(orders, one => one).map(({ code }) => code)).toEqual([
    'asked',
    'never confirmed',
    'guests in the house',
    'today',
    'kikoi',
    'walk',
    'sail',
    'last',
    'never answered',
    'old',
  ]);
});

test('of 3,000 bookings a page is read and drawn, the one to answer first; an old one opens by its link', async () => {
  const { town } = await signedIn();
  const { businesses } = (await town.records()) as { businesses: { id: number; slug: string }[] };
  const business = businesses.find(({ slug }) => slug === SV.shop!.slug)!.id;
  // The number sets the day: QZ0 was yesterday and QZ2999 was 3,000 days ago, so the order of the
  // list can be told from the codes.
  const booked = (at: number) => ({
    code: `QZ${at}`,
    status: 'completed',
    item: { id: 1, title: 'Sunset sail' },
    qty: 2,
    amount: 5000,
    date_for: townDay(-at - 1),
    cat: 'experience',
    person: 0,
    business,
    made: at,
    held: 0,
    phone: '',
    note: '',
  });
  const many = Array.from({ length: 3000 }, (_, at) => booked(at));
  // The one open request is added last and lies 90 days ahead, yet it has to come first.
  await town.set({ orders: [...many, { ...booked(3000), status: 'requested', date_for: townDay(90) }] });
  const cards = () => [...document.querySelectorAll<HTMLElement>('.stu-bk > article')];
  // STU still holds the tab chosen in an earlier test, which would hide most of these bookings.
  STU.of = '';
  await studioOpen('', 'bookings');
  await vi.waitFor(() => expect(cards()[0]?.dataset.code).toBe('QZ3000'));
  expect(cards().length).toBeLessThanOrEqual(50);

  // The first page has arrived by now, so the failure meets the next one.
  await town.fail({ path: 'provider/orders', status: 500 });
  await vi.waitFor(() => {
    // Reaching the last card is what asks for more, so each try scrolls again.
    cards().at(-1)!.scrollIntoView();
    expect(document.querySelector('.list-on')).toHaveTextContent('The next ones did not arrive');
  }, 10_000);
  await town.mend();
  await press('Try again');
  await vi.waitFor(() => {
    cards().at(-1)!.scrollIntoView();
    expect(cards().length).toBeGreaterThan(100);
  }, 10_000);
  // Pages that overlap would show a booking twice, and the set of codes would then be smaller than
  // the list.
  expect(new Set(cards().map(({ dataset }) => dataset.code)).size).toBe(cards().length);
  // QZ3000 is at 0 and QZ0 at 1, so place 60 holds QZ59: nothing was skipped between the pages.
  expect(cards()[60]!.dataset.code).toBe('QZ59');

  // This booking lies far beyond the pages read so far, so it has to be fetched by its code.
  await run(['stuBooking', '', 'QZ2900']);
  await vi.waitFor(() => expect(cards()[0]!.dataset.code).toBe('QZ2900'));
});

test('a business ends once its name is typed; one with bookings is closed instead', async () => {
  const { who } = await signedIn();
  const open = { name: 'Second Sail', category: 'experience', phone: '0712345678' };
  await who.ask('POST', 'provider', open);
  // The business was opened past the page, so the answers read before are dropped; otherwise
  // svInit could work with a list that lacks it.
  forgetReads();
  await svInit();
  const asked = answering(true);
  // Waits for the field, since the settings may still be on their way. No event is sent after the
  // value, so the name is read when the button is pressed.
  const remove = async (name: string): Promise<void> => {
    await vi.waitFor(() => expect(field('confirm')).not.toBeNull());
    field('confirm').value = name;
    await press('Delete this business');
  };
  await studioOpen('second-sail', 'settings');
  // One letter short: it is refused before any question is asked, so the list of questions stays
  // empty.
  await remove('Second Sai');
  await reads('Type the business name exactly');
  expect(asked).toEqual([]);
  // Spaces around the name and capital letters make no difference.
  await remove(' second sail ');
  await reads('Deleted for good');
  await vi.waitFor(() => expect(SV.shop?.slug).toBe('salim-and-brothers'));
  await studioOpen('', 'settings');
  // This business has bookings, so the choice that follows leads to closing. Its orders can still
  // be read, while its items are no longer listed.
  await remove('Salim & Brothers');
  await decide('keep', 'off');
  await reads('so it is closed instead');
  expect(await who.ask('GET', 'provider/orders')).toHaveProperty('length');
  const listed = (await who.ask('GET', 'items')) as { provider: { slug: string } }[];
  expect(listed.some(({ provider }) => provider.slug === 'salim-and-brothers')).toBe(false);
  vi.restoreAllMocks();
});

test('who has no business opens one, and the team works on others without taking them', async () => {
  const { who } = await signedIn('guest');
  await studioOpen();
  // Pressed on the empty form first, to see that a category is required.
  await press('Open my shop');
  await reads('Choose a category');
  await run(['stuKeep', 'area', 'Shela']);
  const form = document.querySelector('form')!;
  const fill = (name: string, text: string): void => {
    const input = form.elements.namedItem(name) as HTMLInputElement;
    input.value = text;
    // These fields are not in the studio's own sheet form, so type cannot reach them; the change
    // event is sent here instead.
    input.dispatchEvent(new Event('change', { bubbles: true }));
  };
  fill('name', 'Mkate wa Bibi');
  fill('category', 'food');
  fill('subcategory', 'Bakery & sweets');
  await press('Open my shop');
  await reads('Waiting for approval');
  expect(SV.shop).toMatchObject({ slug: 'mkate-wa-bibi', status: 'pending' });
  // Owning one business gives no right to read the profile of another by naming it.
  expect(await who.ask('GET', 'provider/profile?as=salim-and-brothers')).toHaveProperty('error');

  // Signs in again as a member of the team, in a fresh town where the bakery opened above does not
  // exist.
  await signedIn('agent');
  await studioOpen('mkate-na-chai');
  await reads('You are not allowed to manage this business');
  // Its owner keeps the one; nobody has claimed the other.
  for (const [slug, said] of [
    ['salim-and-brothers', 'Its owner keeps this page'],
    ['kikoi-kona', 'live now'],
  ] as const) {
    // The same change is tried on both: the claimed business refuses it, the unclaimed one goes
    // live.
    await studioOpen(slug, 'profile');
    await reads('Agent view');
    type('tagline', 'Two dhows, one kettle');
    await press('Save profile');
    await reads(said);
  }
  // Working on a business must not make it the agent's own. Opening the studio without a slug then
  // offers a new shop and clears SV.as.
  expect(SV.shop).toBeNull();
  await studioOpen('');
  await reads('Open your shop');
  expect(SV.as).toBe('');
});

test('a business that has no type yet is given none by saving its profile', async () => {
  const { who, profile } = await signedIn('guest');
  const yoga = { name: 'Sea Yoga', category: 'experience', phone: '0700000004', area: 'Shela' };
  // Creates the business with no kind and no subcategory, which the ordinary form would ask about.
  await who.ask('POST', 'quick-business', yoga);
  await svInit();
  await studioOpen('', 'profile');
  type('tagline', 'Stretch by the sea');
  await press('Save profile');
  // The empty kind and subcategory are part of the check: saving the tagline must not store the
  // first choice of a list in their place.
  await vi.waitFor(async () =>
    expect(await profile()).toMatchObject({ tagline: 'Stretch by the sea', kind: '', subcategory: '' }),
  );
});
