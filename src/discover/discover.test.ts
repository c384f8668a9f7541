/*
 * Runs the installed app in a page against a test town and checks Discover, reels, likes, the plan
 * button and reviews through what the page shows. The tests share one page, one town and one
 * signed-in guest, so each starts from what the one before left behind; several of them end with a
 * step back or by mending the connection for that reason. Work that goes on after a tap is awaited
 * by asking the page again until it agrees.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { press, readPage } from '../../test/frame';
import { freshTown } from '../../test/town';
import { installMarket } from '../market/install';
import { v30Item } from '../places/find';
import { installPlaces, startPlacesLater } from '../places/install';
import { V31 } from '../places/social';
import { V30 } from '../places/v30';
import { readAccount, signedIn } from '../server/account';
import { api } from '../server/api';
import { installServer } from '../server/install';
import { outbox } from '../server/outbox';
import { svInit } from '../server/start';
import { qzBack } from '../shell/back';
import { installShell, startShell } from '../shell/install';
import { call, run } from '../shell/operations-table';
import { v31Like } from './counts';
import { installDiscover } from './install';
import { v36News } from './news';
import { v31Ago } from './said';
import { v336Hash, v336Path } from './slides';

const town = freshTown();
readPage();
installShell();
installServer();
installPlaces();
installMarket();
installDiscover();
startShell();

beforeAll(async () => {
  await startPlacesLater();
  await svInit();
  // Signing in needs a server that answers, so this asks again as long as the call fails or gives
  // nothing.
  await vi.waitFor(async () => expect(await api('GET', 'health')).toBeTruthy());
  signedIn(await town.as('guest@zandrel.example'));
  await readAccount();
});

const all = (selector: string): HTMLElement[] => [...document.querySelectorAll<HTMLElement>(selector)];
/**
 * Only titles inside the grid count; those in the category rows above are left out.
 */
const grid = (): string[] => all('#v31Cards .dc-t b').map(title => title.textContent);
/**
 * Looked up anew on each call, because the mark of the current reel moves on with scrolling. Once
 * the reels are closed there may be none, in spite of the assertion.
 */
const reel = (): HTMLElement => document.querySelector<HTMLElement>('.v30-media.now')!;
const title = (): string => reel().querySelector('.k9who b')!.textContent;
/**
 * Tries the work again until it no longer throws, for three seconds at most.
 */
const stops = (work: () => void): Promise<void> => vi.waitFor(work, 3000);

const type = (text: string): void => {
  const field = document.querySelector<HTMLInputElement>('#v30Q')!;
  field.value = text;
  // Setting a value from code fires no event, so the search would not notice the text without this
  // one.
  field.dispatchEvent(new InputEvent('input', { bubbles: true }));
};

test('Discover shows the best of each category, one category alone, and what was typed', async () => {
  await v36News();
  await run(call('v30Discover'));
  // The heading holds its button too, and textContent joins the two without a space.
  await stops(() => expect(all('.dg-row h2').map(head => head.textContent)).toContain('StaysSee all'));
  expect(all('.dv-week .hscroll button').length).toBeGreaterThan(1);
  await stops(() => expect(grid().length).toBeGreaterThan(30));
  const everything = grid().length;

  await press('Stays');
  // The rows must be gone first: until then the grid may still be the one for all categories, and
  // the checks below do not wait.
  await stops(() => expect(all('.dg-row')).toHaveLength(0));
  expect(grid()).toContain('Velora Sands');
  expect(grid().length).toBeLessThan(everything);

  await press('All');
  // The title reads "Octopus in coconut", so this finds it only if each word is looked for by
  // itself and not the phrase as a whole.
  type('octopus coconut');
  await stops(() => expect(grid()).toContain('Octopus in coconut'));
  expect(grid()).not.toContain('Velora Sands');
  type('no such thing');
  await stops(() => expect(document.querySelector('#v30G')!.textContent).toContain('Nothing here yet'));
  type('');
  await stops(() => expect(all('.dg-row').length).toBeGreaterThan(3));
});

test('a reel plays, leads on to the next one, and only three are alive; back closes one thing at a time', async () => {
  await run(call('v336View', 'item', 'exp-0002'));
  await stops(() => expect(title()).toBe('Old town alley walk'));
  const film = reel().querySelector('video')!;
  // A film that has only loaded stays at 0; time that moves shows that it plays.
  await stops(() => expect(film.currentTime).toBeGreaterThan(0));
  expect(film.poster).not.toBe('');

  const list = document.querySelector('#v30RP')!;
  // Each flick waits until another reel is the current one, or the next scroll would start from
  // the same place. Reels further off must be emptied, which keeps the filled ones at three or
  // fewer.
  for (let flick = 0; flick < 5; flick++) {
    const before = reel();
    list.scrollBy({ top: list.clientHeight, behavior: 'instant' });
    await stops(() => expect(reel()).not.toBe(before));
    expect(all('.v30-media:not(:empty)').length).toBeLessThanOrEqual(3);
  }
  // Being out of the page is not enough: the first film must have lost its source as well.
  expect(film.isConnected || film.getAttribute('src')).toBeFalsy();

  reel().querySelector<HTMLElement>('.k9line')!.click();
  await press('Write a review');
  // From the top layer down: the reviews panel, the open text of the reel, the reels themselves.
  // Each step back must turn exactly the first true into false.
  const open = (): boolean[] => [
    document.querySelector('#k6rv')!.classList.contains('on'),
    reel()?.classList.contains('open') ?? false,
    document.querySelector('#v30R')!.classList.contains('on'),
  ];
  await stops(() => expect(open()).toEqual([true, true, true]));
  for (const left of [
    [false, true, true],
    [false, false, true],
    [false, false, false],
  ]) {
    qzBack();
    // Checked at once, without waiting: a layer has to close within the call itself.
    expect(open()).toEqual(left);
  }
});

test('a like without signal keeps its count on the phone and arrives later', async () => {
  const key = `item:${v30Item('sail-manda')!.srvId}`;
  await run(call('v31Soc', [key]));
  // The real count has to be there before the like, as the check below adds one to it.
  await stops(() => expect(V31.soc[key]?.likes).toBeGreaterThan(0));
  const { likes } = V31.soc[key]!;
  await town.fail({ drop: 'before', path: 'like' });
  void v31Like(key);
  await stops(() => expect(outbox()).toHaveLength(1));
  // The count goes up although the request is still waiting in the outbox.
  expect(V31.soc[key]).toMatchObject({ likes: likes + 1, liked: true });
  await town.mend();
});

test('the plan button keeps a thing, and says so when it takes it off again', async () => {
  await run(call('v336View', 'item', 'kip-beach'));
  const saved = (): boolean => V30.saved.some(({ id }) => id === 'kip-beach');
  const said = (): string => document.querySelector('#toast')!.textContent;
  await stops(() => expect(title()).toBe('A beach day at Kipungani'));
  await press('Add to Plan');
  // State and message are compared together, so a toast left from an earlier step cannot pass for
  // the right one.
  await stops(() => expect([saved(), said()]).toEqual([true, 'Saved to your list: add it to a day in Plan']));
  await press('In my plan');
  await stops(() => expect([saved(), said()]).toEqual([false, 'Removed']));
  qzBack();
});

test('a review is posted with its stars and taken back by its writer', async () => {
  await run(call('v336Reviews', 'vendor:makaa-grill', 'Makaa'));
  const list = (): string => document.querySelector('#k6rl')!.textContent;
  await stops(() => expect(list()).toContain('No reviews yet'));
  // Neither stars nor words are given yet, so the form must refuse and say why.
  await press('Post');
  await stops(() => expect(document.querySelector('#toast')!.textContent).toContain('Give it stars'));
  await press('4 stars');
  // The tags are typed on purpose. Were they taken for markup, they would vanish from the
  // textContent that is compared below.
  document.querySelector<HTMLInputElement>('#k6rin')!.value = 'Smoke & <b>salt</b>';
  await press('Post');
  await stops(() => expect(list()).toContain('Smoke & <b>salt</b>'));
  await press('Delete');
  await stops(() => expect(list()).not.toContain('Smoke'));
  qzBack();
});

test('ages and picture keys', () => {
  const ago = (minutes: number): string =>
    v31Ago(
      new Date(Date.now() + 3 * 3_600_000 - minutes * 60_000).toISOString().slice(0, 19).replace('T', ' '),
    );
  expect([0, 5, 90, 60 * 49, 60 * 24 * 8].map(ago)).toEqual(['now', '5m', '1h', '2d', '1w']);
  // A fixed value: any change to how the key is worked out shows here.
  expect(v336Hash('abc')).toBe('375futpyzbx7');
  // Host and query do not count, so both spellings of a picture lead to the same path.
  expect(v336Path('https://a.example/media/x.webp?w=3')).toBe(v336Path('/media/x.webp'));
});
