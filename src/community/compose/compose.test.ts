/*
 * Tries out writing, changing and deleting posts in a real browser against a test town whose line
 * can be made to fail. `member` starts each test with a fresh town and a signed-in person; `pick`
 * and `type` fill the forms as a person would. Results are checked twice over: in what the page
 * says, and in what the town received or holds. K30 is shared by the tests, so what one of them
 * changes there has to be put back.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import clipAddress from '../../../local-server/sample/clips/sunset-sail.webm?url';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installPlaces } from '../../places/install';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import { $ } from '../../shell/page';
import { closeSheet, isOpen } from '../../shell/sheets/sheets';
import { go } from '../../shell/views/views';
import { installCommunity } from '../install';
import { CM, K30 } from '../state';
import type { Feed, PostDraft } from '../types';
import { k30Compose } from './compose';
import { k30TagAdd } from './tags';

beforeAll(() => {
  openWith(installServer, installPlaces, installCommunity);
});

async function member(name = 'guest') {
  go('ramani');
  const town = freshTown();
  const who = await town.as(`${name}@zandrel.example`);
  // The token has to be there before `svInit`, which starts the link with the server.
  SV.token = who.token;
  await svInit();
  K30.team = false;
  // Requests marked `again` are left out, so a post that is sent a second time counts once.
  const sent = async (): Promise<PostDraft[]> =>
    (await town.received())
      .filter(({ method, path, again }) => method === 'POST' && path === 'community' && !again)
      .map(({ body }) => JSON.parse(body!));
  // Asks the town itself, not the page, and leaves out its demo posts.
  const mine = async () =>
    ((await who.ask('GET', 'community')) as Feed).posts.filter(post => post.mine && !post.demo);
  return { town, who, sent, mine };
}

/**
 * A real JPEG, drawn on the spot, so that it can be decoded like a photo from a phone.
 */
async function photo(): Promise<File> {
  const canvas = new OffscreenCanvas(40, 30);
  canvas.getContext('2d')!.fillRect(0, 0, 40, 30);
  return new File([await canvas.convertToBlob({ type: 'image/jpeg' })], 'roof.jpg', { type: 'image/jpeg' });
}

const clip = async (): Promise<File> =>
  new File([await (await fetch(clipAddress)).blob()], 'sail.webm', { type: 'video/webm' });

function pick(what: 'Photos' | 'Video', ...files: File[]): void {
  const button = [...document.querySelectorAll('.file-p')].find(one => one.textContent === what)!;
  // A script cannot build a FileList directly; a DataTransfer provides one.
  const picked = new DataTransfer();
  for (const file of files) picked.items.add(file);
  const field = button.querySelector('input')!;
  field.files = picked.files;
  // Setting `files` from a script fires no event, so the form would not notice the choice without
  // this.
  field.dispatchEvent(new Event('change', { bubbles: true }));
}

/**
 * Setting `value` fires no event either; the input event tells the page that something was typed.
 */
function type(id: string, text: string): void {
  const field = $<HTMLInputElement>(id)!;
  field.value = text;
  field.dispatchEvent(new Event('input', { bubbles: true }));
}

const tiles = () => [...document.querySelectorAll('.cm-t')];
const reads = (text: string) =>
  vi.waitFor(() => expect(document.body.innerText.includes(text), text).toBe(true));
/**
 * Both numbers count: the tiles that stand there, and no progress bar left on them.
 */
const uploaded = (many: number) =>
  vi.waitFor(() => expect([tiles().length, document.querySelectorAll('.cm-bar').length]).toEqual([many, 0]));

test('what a lost signal breaks off goes on, and a lost answer makes no second post', async () => {
  const { town, mine } = await member();
  const before = (await mine()).length;
  k30Compose();
  type('k30cb', 'From the roof');
  type('k30car', 'Shela');
  pick('Photos', await photo(), await photo());
  await uploaded(2);
  const pictures = document.querySelectorAll('.cm-t img');

  // The line breaks for the video alone; the two photos that are already up must stay as they are.
  await town.fail({ path: 'upload/video', drop: 'before' });
  pick('Video', await clip());
  await reads('Upload interrupted');
  expect([...document.querySelectorAll('.cm-t img')]).toEqual([...pictures]);
  await press('Post');
  await reads('still uploading');
  // Closing keeps the draft. Once the line is back, opening it again brings the third upload to
  // its end without a new choice of file.
  closeSheet();
  await town.mend();
  k30Compose();
  await uploaded(3);

  // The town takes the post, but its answer is lost, so the page cannot know whether it arrived.
  await town.fail({ path: 'community', method: 'POST', drop: 'after', times: 1 });
  await press('Post');
  await reads('No answer came');
  // The form is locked meanwhile, so the second press sends the same post and not a changed one.
  expect($('k30w')!.inert).toBe(true);
  await press('Post');
  await reads('Posted');
  const posts = await mine();
  // Two presses, one post more.
  expect(posts.length).toBe(before + 1);
  expect(posts[0]).toMatchObject({ body: 'From the roof', area: 'Shela', sec: 'moments' });
  expect(posts[0]!.media.map(({ kind, w, h }) => [kind, w, h])).toEqual([
    ['photo', undefined, undefined],
    ['photo', undefined, undefined],
    ['video', 540, 960],
  ]);
  k30Compose();
  expect([$<HTMLInputElement>('k30cb')!.value, tiles().length]).toEqual(['', 0]);
  closeSheet();
});

test('ten files go into a post; one that the server refuses leaves it, and the others stay', async () => {
  const { town } = await member();
  k30Compose();
  // Twelve files are chosen and ten get a tile: the GIF and nine photos. The GIF is then refused,
  // which leaves nine. The same File repeated still counts as separate photos.
  pick('Photos', new File(['GIF89a'], 'a.gif', { type: 'image/gif' }), ...Array(11).fill(await photo()));
  expect(tiles().length).toBe(10);
  await reads('Photos must be JPEG, PNG or WebP');
  await uploaded(9);

  // The long delay holds the video in its upload, so that it can be taken out halfway.
  await town.fail({ path: 'upload/video', delay: 60_000 });
  pick('Video', await clip());
  await vi.waitFor(async () => expect(await town.hasHeard('upload/video')).toBe(true));
  tiles().at(-1)!.querySelector('button')!.click();
  // Taking it out must also bring `busy` back to 0, or the post below would be held up as still
  // uploading.
  await vi.waitFor(() => expect([tiles().length, CM.busy]).toEqual([9, 0]));
  await press('Post');
  await reads('Posted');
});

// A row holds the member, what the form starts with, what is typed, and what must be sent. A
// captain's post can carry a catch and a guest's has none; the section for teams is kept for the
// team and becomes "moments" for a guest.
test.each([
  ['guest', {}, { k30cf: '', k30ck: '4' }, { catch: null }],
  ['captain', {}, { k30cf: 'Changu', k30ck: '' }, { catch: { fish: 'Changu', kg: 0, item_id: 0 } }],
  ['guest', { sec: 'teams' }, {}, { sec: 'moments' }],
  ['field', { sec: 'teams' }, {}, { sec: 'teams' }],
] as const)('case %#: %s begins with %o and types %o', async (who, start, fields, expected) => {
  const { sent } = await member(who);
  // This comes after `member`, which sets `team` to false.
  K30.team = who === 'field';
  k30Compose(start);
  // Blanks alone are no text: the form refuses them and sends nothing.
  type('k30cb', '  ');
  await press('Post');
  await reads('Write something or add a photo');
  type('k30cb', ' Habari ');
  // Fields that this member's form does not have are passed over.
  for (const [id, text] of Object.entries(fields)) if ($(id)) type(id, text);
  await press('Post');
  await vi.waitFor(async () => expect(await sent()).toHaveLength(1));
  expect((await sent())[0]).toMatchObject({ body: 'Habari', media: [], tags: [], ...expected });
  await vi.waitFor(() => expect(isOpen('sheet')).toBe(false));
});

test('a booking is asked about until it is shared or declined, and its post names the place', async () => {
  const { town, who, sent } = await member();
  const items = (await who.ask('GET', 'items?limit=7')) as { id: number }[];
  const order = (title: string) => ({
    person: who.user.id,
    status: 'completed',
    item: { id: items[0]!.id, title },
  });
  // The house, second in the list, is asked about first. Declining it brings up the sail, which is
  // order 1. The tags in its title must show as plain text.
  await town.set({ orders: [order("Nana's <b>sail</b>"), order('A house')] });
  go('jamii');
  await reads('Share a moment from A house?');
  await press('No, thanks');
  go('jamii');
  await reads("Share a moment from Nana's <b>sail</b>?");
  document.querySelector<HTMLElement>('.k30ab button')!.click();
  await reads("A moment from Nana's <b>sail</b>");
  // Tags all items that were read, up to seven; the post keeps the first five.
  for (const { id } of items) k30TagAdd(id);
  type('k30cb', 'What a day');
  await press('Post');
  await vi.waitFor(async () => expect(await sent()).toHaveLength(1));
  expect(await sent()).toMatchObject([{ order_id: 1, tags: items.slice(0, 5).map(({ id }) => id) }]);
  await vi.waitFor(() => expect(document.querySelector('.k30p')).toHaveTextContent('Booked through'));
  // One booking is declined and the other shared, so nothing is left to ask about.
  expect($('k30ask')!.childElementCount).toBe(0);
});

/** The newest post is the writer's own. */
const ownMenu = (): Promise<void> =>
  vi.waitFor(() => document.querySelector<HTMLElement>('.k30p [aria-label="More"]')!.click());

test('a writer changes a post, words as typed, and deletes it only after a yes', async () => {
  const { town, who, mine } = await member();
  await who.ask('POST', 'community', {
    body: 'Habari',
    sec: 'ask',
    area: '',
    media: [],
    tags: [],
    catch: null,
  });
  const patched = async () => (await town.received()).filter(({ method }) => method === 'PATCH');
  // Shows the section of the new post, where it comes first and `ownMenu` finds its button.
  K30.sec = 'ask';
  go('jamii');
  await ownMenu();
  await press('Edit');
  await vi.waitFor(() => expect($<HTMLTextAreaElement>('ceTxt')!.value).toBe('Habari'));
  // The blank and the line break go out as typed; the town trims them when it stores the post.
  type('ceTxt', ' Habari za asubuhi\n');
  await press('Close');
  await reads('This is not saved yet');
  pick('Photos', await photo());
  await press('Save');
  // Saving is refused while the photo is on its way, and works once its bar is gone.
  await reads('Wait — still uploading…');
  await uploaded(1);
  await press('Save');
  await reads('Updated');
  expect(JSON.parse((await patched())[0]!.body!).body).toBe(' Habari za asubuhi\n');
  expect((await mine())[0]).toMatchObject({ body: 'Habari za asubuhi', media: [{ kind: 'photo' }] });

  // A photo that is taken out is asked about, and stays out when the app closes over it.
  const edited = async (): Promise<number> => {
    await ownMenu();
    await press('Edit');
    await reads('Edit post');
    return $('ceMedia')!.querySelectorAll('img').length;
  };
  // Waits until the list on the page has the saved photo too, before the post is edited again.
  await vi.waitFor(() => expect(K30.list[0]!.media).toHaveLength(1));
  expect(await edited()).toBe(1);
  await press('Remove Photo 1');
  await press('Close');
  await reads('This is not saved yet');
  // Closes directly, past the question, as when the app closes. The draft still lacks the photo
  // when it is opened again, although the saved post has it.
  closeSheet();
  expect(await edited()).toBe(0);
  closeSheet();

  const many = (await mine()).length;
  await ownMenu();
  await press('Delete');
  // A no leaves the sheet open and the post in place, so the same button can be pressed again.
  await press('Keep it');
  expect(isOpen('sheet')).toBe(true);
  await press('Delete');
  await press('Delete it');
  await reads('Deleted');
  expect((await mine()).length).toBe(many - 1);
  vi.restoreAllMocks();
  // The chosen section would otherwise stay for whatever runs next on this page.
  K30.sec = '';
});
