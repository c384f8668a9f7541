/*
 * Taps through the Quick screen in the sample page: which tiles come first for what is stored, how
 * taps and the customise sheet change that, and how the sheet gives way to the view beneath it.
 * What is stored has to be there before the screen opens, since the tiles are sorted when it is
 * drawn. Slides and history take their time, so the tests poll for the state they expect.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { drag } from '../../../test/fingers';
import { openSamples, press } from '../../../test/frame';
import { qzBack } from '../back/back';
import { wanted } from '../back/history';
import { wait } from '../clock';
import { quick } from '../operations';
import { addOperations, ready } from '../operations-table';
import { $ } from '../page';
import { isOpen } from '../sheets/sheets';
import { S } from '../state';

/**
 * Nothing here resets it, so the two calls expected below hold as long as one test alone taps Boat
 * taxi.
 */
const openBoat = vi.fn();

beforeAll(() => {
  openSamples();
  const works = (): void => {};
  addOperations({
    quick,
    tiles: ready({
      openBoat,
      k23Sail: works,
      xDir: works,
      waChat: works,
      openSOS: works,
      xSearchOpen: works,
    }),
  });
});

/** Every test begins on the map, with an order of its own. */
beforeEach(async () => {
  // What closes the screen may still be on its way.
  while (qzBack()) await wait(50);
  await vi.waitFor(() => expect([S.tab, history.state?.qz ?? 0]).toEqual(['ramani', wanted()]));
  localStorage.clear();
});

const names = (list: string): string[] =>
  [...document.querySelectorAll<HTMLElement>(`${list} .qk-grid b`)].map(({ innerText }) => innerText);
const heading = (): string => document.querySelector<HTMLElement>('#v35Q8 h3')!.innerText;

async function open(): Promise<void> {
  await press('Quick');
  await vi.waitFor(() => expect(S.tab).toBe('quick'));
}

// Three used tiles make the order the person's own, one does not. Search map and Private sail have
// 2 uses each and no place in the default order, so the order of the sections decides between
// them. "Gone" has no tile and is passed over. An empty choice falls back to the default order,
// and stored values of a wrong kind count as nothing.
test.each<[what: string, stored: Record<string, unknown>, heading: string, first: string[]]>([
  ['a newcomer', {}, 'Most used in Zandrel', ['Boat taxi', 'Sail', 'Sunset sail']],
  ['who has used few', { quse: { 'Walk me': 2 } }, 'Most used in Zandrel', ['Walk me', 'Boat taxi']],
  [
    'who has used several',
    { quse: { 'Search map': 2, 'Walk me': 9, 'Private sail': 2 } },
    'Your shortcuts',
    ['Walk me', 'Private sail', 'Search map', 'Boat taxi'],
  ],
  [
    'who has chosen',
    { qpick: ['Emergency', 'Gone', 'Boat taxi'] },
    'Your shortcuts',
    ['Emergency', 'Boat taxi'],
  ],
  ['who has chosen nothing', { qpick: [] }, 'Your shortcuts', ['Boat taxi']],
  ['a phone that has lost it', { qpick: 'x', quse: [1] }, 'Most used in Zandrel', ['Boat taxi']],
])('The first tiles of %s', async (_, stored, title, first) => {
  for (const [key, kept] of Object.entries(stored)) localStorage.setItem(`qz35-${key}`, JSON.stringify(kept));
  await open();
  expect(heading()).toBe(title);
  expect(names('#v35Q8').slice(0, first.length)).toEqual(first);
});

test('what is tapped counts, and a person puts the tiles in an order of their own', async () => {
  await open();
  await press('Walk me');
  await press('Boat taxi');
  await press('Boat taxi');
  expect(openBoat).toHaveBeenCalledTimes(2);
  // The tiles keep their places while the screen stands; drawing it anew sorts them, 2 taps before
  // 1.
  await open();
  expect(names('#v35Q8').slice(0, 2)).toEqual(['Boat taxi', 'Walk me']);

  await press('View more');
  expect(names('#v35All')).toContain('Private sail');
  await press('Customise');
  await vi.waitFor(() => expect($('v35Count')).not.toBeNull());
  // The sheet opens with 15 tiles ticked, which is the limit, so they have to go before others can
  // be added. The list is a fixed copy: unticking does not shorten it during the loop.
  for (const tile of document.querySelectorAll<HTMLElement>('#v35Pick [aria-pressed="true"]')) tile.click();
  await press('Search map');
  await press('Emergency');
  expect($('v35Count')!.innerText).toBe('2 of 15 chosen');
  await press('Save');
  expect([isOpen('sheet'), names('#v35Q8')]).toEqual([false, ['Search map', 'Emergency']]);

  await press('Customise');
  await press('Back to most used');
  expect(names('#v35Q8')[0]).toBe('Boat taxi');
});

const headPull = (by: number, ms: number) => async (): Promise<void> => {
  const { top } = $('v-quick')!.getBoundingClientRect();
  await drag([60, top + 20], [60, top + 20 + by], ms);
};

// Speed counts as well as length: 105 px in 50 ms is about 2 px per ms and closes the sheet, 80 px
// in 400 ms is 0.2 and does not.
test.each<[how: string, leave: () => unknown, closes: boolean]>([
  ['A long pull', headPull(130, 400), true],
  ['A short flick', headPull(105, 50), true],
  ['A short slow pull', headPull(80, 400), false],
  ['Back', () => history.back(), true],
  ['A tap beside it', () => $('v33Dim')!.click(), true],
])('%s at the sheet over Me', async (_, leave, closes) => {
  await press('Me');
  await open();
  // The view beneath turns inert 400 ms after the sheet was opened, not at once.
  await vi.waitFor(() => expect([$('v-mimi')!.checkVisibility(), $('v-mimi')!.inert]).toEqual([true, true]));
  // It has to arrive before it can be pulled.
  await Promise.all(
    $('v-quick')!
      .getAnimations()
      .map(({ finished }) => finished),
  );
  await leave();
  await vi.waitFor(() => expect($('v-quick')!.getAnimations()).toEqual([]));
  await vi.waitFor(() => expect(S.tab).toBe(closes ? 'mimi' : 'quick'));
  expect($('v-mimi')!.inert).toBe(!closes);
});

test('a tab that is chosen while the sheet slides out stays', async () => {
  await press('Me');
  await open();
  $('v33Dim')!.click();
  await press('Community');
  // Gives the slide time to end, which must not lead back to Me, over which the sheet was opened.
  await new Promise(done => setTimeout(done, 400));
  expect([S.tab, $('v-jamii')!.checkVisibility()]).toEqual(['jamii', true]);
});
