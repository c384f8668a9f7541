/*
 * Plays a reader's way through the community page and compares the ids of the cards drawn with
 * posts read straight from the server. `reader` starts on another tab with no section or area
 * chosen. Loading and drawing go on after `go` or a press has returned, so the tests wait for a
 * card count before they compare.
 */
import { expect, test, vi } from 'vitest';
import { member, openCommunity } from '../../../test/community';
import { press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { forgetPerson } from '../../server/account/account';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import { qzBack } from '../../shell/back/back';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { S } from '../../shell/state';
import { go } from '../../shell/views/views';
import { K30 } from '../state';
import type { CommunityPost, Feed } from '../types';

openCommunity();

const all = (selector: string): HTMLElement[] => [...document.querySelectorAll<HTMLElement>(selector)];
const cards = (): number[] => all('.k30p').map(({ dataset }) => Number(dataset.id));
const drawn = (many: number): Promise<void> => vi.waitFor(() => expect(cards()).toHaveLength(many));
/**
 * Far beyond the page's height, so the view stops at its end and `k30end` comes near enough to
 * load the next page.
 */
const toEnd = (): void => $('v-jamii')!.scrollTo({ top: 1e6 });
const ids = (posts: CommunityPost[]): number[] => posts.map(({ id }) => id);

/** A member who has not opened the page yet, and what the town would answer. */
async function reader() {
  go('ramani');
  Object.assign(K30, { sec: '', area: '' });
  const { town, who } = await member();
  const read = async (query: string): Promise<CommunityPost[]> =>
    ((await who.ask('GET', `community?${query}`)) as Feed).posts;
  return { town, read };
}

test('who is not signed in sees the way in, and no post leaves the server', async () => {
  const town = freshTown();
  SV.token = '';
  await svInit();
  go('jamii');
  await vi.waitFor(() => expect($('jamiiBody')!.innerText).toContain('It is for members'));
  // `membersOnly` does not call on to the drawing of the feed, so `k30Load` never starts.
  expect((await town.received()).filter(({ path }) => path.startsWith('community'))).toEqual([]);
});

test('a chosen section always shows, and what an older choice brings is dropped', async () => {
  const { town, read } = await reader();
  const asked = ids(await read('sec=ask&area=Shela'));
  await town.late(
    'community',
    () => go('jamii'),
    async () => {
      // Each press starts a first load without waiting for one under way; only the load whose
      // number is still `newest` may fill the list.
      await press('Ask and raise');
      await press('Shela');
      await drawn(asked.length);
    },
  );
  expect(cards()).toEqual(asked);
});

test('the next page joins the cards that stand; when it fails, the end says so and tries again', async () => {
  const { town } = await reader();
  go('jamii');
  await drawn(50);
  await vi.waitFor(() => expect($('k30end')!.innerText).toBe('Loading more…'));
  const first = $(`cmp${cards()[0]}`)!;
  first.querySelector<HTMLElement>('[aria-label="React"]')!.click();
  await vi.waitFor(() => expect(first.querySelectorAll('.k30pick button')).toHaveLength(6));

  // The first fifty already stand, so the failure meets a next page: its message goes to `k30end`
  // and the cards stay.
  await town.fail({ path: 'community', status: 500 });
  toEnd();
  await vi.waitFor(() => expect($('k30end')!.innerText).toContain('The next posts did not arrive'));
  await town.mend();
  await press('Try again');
  await drawn(100);
  toEnd();
  await vi.waitFor(() => expect($('k30end')!.innerText).toBe(''));
  expect(new Set(cards()).size).toBe(cards().length);
  // The same element, its six reactions still open: adding a page has not redrawn the first.
  expect($(`cmp${cards()[0]}`)).toBe(first);
  expect(first.querySelectorAll('.k30pick button')).toHaveLength(6);
});

test('back to the page finds it as it was left', async () => {
  await reader();
  go('jamii');
  await drawn(50);
  const view = $('v-jamii')!;
  const card = $(`cmp${cards()[9]}`)!;
  card.scrollIntoView();
  const top = view.scrollTop;
  go('mimi');
  // `qzBack` runs first in this array, so the two values after it are read once it has returned.
  expect([qzBack(), S.tab, view.scrollTop]).toEqual([1, 'jamii', top]);
  expect(card.isConnected).toBe(true);

  go('mimi');
  forgetPerson();
  qzBack();
  expect([S.tab, cards()]).toEqual(['jamii', []]);
});

test('the post of a link stands first, and stands once, until another section is chosen', async () => {
  const { read } = await reader();
  const page = await read('');
  // Sixth on the second page, so the first cannot hold it: 1 + 50 cards.
  const linked = (await read(`before=${page.at(-1)!.id}`))[5]!.id;
  void run(call('openLinkedPost', linked));
  await drawn(51);
  expect(cards()).toEqual([linked, ...ids(page)]);
  // The app draws its screens again when words or settings arrive.
  go('jamii');
  await drawn(51);
  expect(cards()[0]).toBe(linked);
  toEnd();
  // Of the second fifty, `take` drops the linked post, which is already in the list: 51 + 49 =
  // 100.
  await drawn(100);
  expect(cards().filter(id => id === linked)).toHaveLength(1);
  await press('All of Zandrel');
  await drawn(50);
  expect(cards()).toEqual(ids(page));
});
