/*
 * Takes a listing through its steps in the running app, once with the signal lost halfway and once
 * from a new business to a guest who opens the published sail. Taps and typed text drive the
 * screens, while ask reads from the server what has arrived there. Both tests pick photos through
 * the same page script, declared further down; that works because the test bodies run only after
 * the whole module has been evaluated.
 */
import { expect, test, vi } from 'vitest';
import { ask, openApp, signIn } from './journey';

interface Draft {
  id: number;
  title: string;
  description: string;
  attrs: Record<string, unknown>;
  photos: string[];
}

test('the signal goes while a sail is described, the app is closed, and the next day every word and photo is there', async () => {
  const app = await openApp();
  await signIn(app, 'captain@zandrel.example');
  await app.keepApp();
  await app.open('qzwOpen', {});
  await app.tap('Sunset sail');
  await app.fill('What is the trip called?', 'Moonrise sail');
  // The title is saved before the signal goes, so the description is the first text that has to
  // wait on the phone.
  await app.see('Saved ✓');
  await app.offline(true);
  await app.fill('Description', 'Out behind Manda, with chai and fruit.');
  await app.see('No signal — saved on this phone');
  await app.tap('Next');
  await app.tap('2 hours');
  for (const next of ['Next', 'Next']) await app.tap(next);
  await app.run(PHOTOS);
  for (const photo of [1, 2, 3, 4]) {
    await app.see(`Photo ${photo} of 4`);
    await app.tap('Use');
  }
  await app.see('On its way…');
  // Photos are kept some time after the taps, so all four must be counted on the phone before the
  // app is closed.
  await expect.poll(() => app.run(KEPT)).toBe(4);
  await app.reopen();

  // Still no signal the next morning.
  await app.tap('Me');
  await app.tap('Business');
  await app.tap('Moonrise sail');
  // It opens where it was left, at the photos.
  await app.see('On its way…');
  // Next was tapped three times after the description, once alone and twice in the loop, so three
  // steps back lead to it again.
  for (const back of ['Back', 'Back', 'Back']) await app.tap(back);
  // A textarea's current value is not part of the page's text, so it is read from the field. The
  // signal is still off here, so the words come from the phone.
  expect(await app.run(`document.querySelector('#qzwB textarea').value`)).toBe(
    'Out behind Manda, with chai and fruit.',
  );
  await app.offline(false);
  await app.see('Saved ✓');
  // Asks the server anew on each call, so it can be polled; it gives undefined as long as no draft
  // has this title.
  const draft = async (): Promise<Draft | undefined> =>
    (await ask<Draft[]>(app, 'api/wiz/drafts')).find(({ title }) => title === 'Moonrise sail');
  // The tapped "2 hours" is stored as 120, in minutes. Fields not named here, such as the photos,
  // are left out of the comparison because they may arrive later.
  expect(await draft()).toMatchObject({
    title: 'Moonrise sail',
    description: 'Out behind Manda, with chai and fruit.',
    attrs: { duration: 120 },
  });
  await expect.poll(async () => (await draft())?.photos.length).toBe(4);
  await app.close();
});

/** So many photos the phone keeps until the signal is back. */
const KEPT = `JSON.parse(localStorage[Object.keys(localStorage).find(key => /\\bqzw-media-\\d+$/.test(key))] ?? '[]').length`;

interface Listed {
  id: number;
  title: string;
  photos: string[];
}

/** Four photos, as the phone's picker gives them. */
const PHOTOS = `(async () => {
  const picked = new DataTransfer();
  for (const colour of ['red', 'green', 'blue', 'gold']) {
    const canvas = new OffscreenCanvas(800, 600);
    const context = canvas.getContext('2d');
    context.fillStyle = colour;
    context.fillRect(0, 0, 800, 600);
    const photo = await canvas.convertToBlob({ type: 'image/jpeg' });
    picked.items.add(new File([photo], colour + '.jpg', { type: 'image/jpeg' }));
  }
  const field = document.querySelector('#qzwB [accept="image/*"]');
  field.files = picked.files;
  field.dispatchEvent(new Event('change', { bubbles: true }));
})()`;

test('a new captain opens a business and lists a sail on a slow line; the team approves both, and a guest can book it', async () => {
  const app = await openApp();
  await signIn(app, 'asha@zandrel.example');
  // The delay is set before the first upload starts, so the later steps can be reached while
  // photos are still on their way.
  await ask(app, 'test/fault', { path: 'upload', delay: 500, times: 9 });
  await app.open('v322Add');
  await app.fill('Your business name', 'Asha Afloat');
  await app.tap('Boat trips & things to do');
  await app.fill('Phone', '0700 123 456');
  await app.tap('Next: add my listing');
  await app.see('What are you listing?');
  await app.tap('Sunset sail');
  await app.fill('What is the trip called?', 'Moonrise sail');
  await app.fill('Description', 'Out behind Manda, with chai and fruit on board.');
  await app.tap('Next');
  await app.fill('How many guests fit', '12');
  for (const answer of ['2 hours', 'Shela', 'Next', 'Next']) await app.tap(answer);
  await app.run(PHOTOS);
  for (const photo of [1, 2, 3, 4]) {
    await app.see(`Photo ${photo} of 4`);
    await app.tap('Use');
  }
  // Nobody has to wait for the photos.
  await app.tap('Next');
  await app.see('Use where I am now');
  // Their business has no pin yet.
  expect(await app.run(`document.body.innerText.includes('Same as my business')`)).toBe(false);
  await app.tap('Pick on the map');
  await app.tap('Set here');
  await app.tap('Next');
  await app.fill('Price (KES)', '3500');
  for (const answer of ['Next', 'Half is paid back', 'Next']) await app.tap(answer);
  await app.see('Everything needed is there');
  await app.tap('Publish');
  await app.see('Sent — Marhalo Zandrel will check it soon');
  // Publishing does not wait for the photos, so they are polled for up to 30 seconds. While the
  // list is empty, reading its first entry throws and waitFor tries again. Taking the first entry
  // relies on Asha having no other listing before this one.
  await vi.waitFor(
    async () => expect((await ask<Listed[]>(app, 'api/provider/items'))[0]!.photos).toHaveLength(4),
    30_000,
  );

  await signIn(app, 'agent@zandrel.example');
  for (const way of ['Me', 'Business', 'Approve']) await app.tap(way);
  for (const name of ['Asha Afloat', 'Moonrise sail']) {
    await app.tap(`Approve ${name}`);
    await app.see('Live now');
  }
  // Looked up only after both approvals, in the list of items that the guest's link then draws its
  // id from.
  const { id } = (await ask<Listed[]>(app, 'api/items')).find(({ title }) => title === 'Moonrise sail')!;

  // Asha sends the link to a guest.
  await signIn(app, 'guest@zandrel.example');
  // Assigning the query loads the page anew, as a tapped link would; void keeps the assigned text
  // from becoming the script's result.
  await app.run(`void (location.search = '?item=${id}')`);
  await app.see('Moonrise sail');
  await app.tap('Choose dates');
  await app.see('KES 3,500');
  await app.close();
});
