/*
 * Plays the creators' corner through in a real page against a made-up town: an application, the
 * team's approval, and one deal from asking to done, the creator's part being tapped by the test
 * and the rest coming with the town's time. Each step is read from the text of the sheet, so the
 * words in creators.ts and deal-card.ts are part of what is checked. The clock is replaced for the
 * whole file, and the tests share the time that has passed. The last cases try pageOf alone.
 */
import { expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installPlaces } from '../../places/install';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import { clock } from '../../shell/clock';
import { call, run } from '../../shell/operations-table';
import { V338 } from '../../shell/sheets/sheet-stack';
import { closeSheet } from '../../shell/sheets/sheets';
import { installMe } from '../install';
import { pageOf } from './deal-card';

openWith(installServer, installPlaces, installMe);

const sheet = (): string => document.querySelector<HTMLElement>('#sheetInner')!.innerText;
const seen = (text: string): Promise<void> => vi.waitFor(() => expect(sheet()).toContain(text), 9000);
const field = (name: string) => document.querySelector<HTMLInputElement>(`#sheetInner [name="${name}"]`)!;

/** What the phone has just read is not asked for again. */
let passed = 0;
/**
 * Taken out before clock.now is replaced: the replacement calls it, and would otherwise call
 * itself without end.
 */
const { now } = clock;
clock.now = () => now() + passed;

/**
 * Begins each story with no sheet left over and a new town. The token stands in SV before svInit
 * runs.
 */
async function open(name: string) {
  closeSheet();
  const town = freshTown();
  SV.token = (await town.as(`${name}@zandrel.example`)).token;
  await svInit();
  return town;
}

test('a creator is read, chosen, agrees to the rights, posts, and it is done', async () => {
  const town = await open('nanny');
  await run(call('v330Creators'));
  await seen('Make reels and photos');
  await press('Apply');
  await seen('Add a link to what you make');
  // A name, a comma, an address and a line end in one go, to try both ways of parting links and
  // the empty rest after the last one.
  field('links').value = '@goats.of.langoni, example.org/goats\n';
  await press('Apply');
  await seen('The team is reading your profile');
  expect(sheet()).not.toContain('Apply');
  await town.wait(60_000);
  // Moves the page's clock and the town's by the same 8 seconds, then opens the corner anew,
  // because a sheet that is already drawn keeps its old text.
  const later = async (text: string): Promise<void> => {
    passed += 8000;
    await town.wait(8000);
    closeSheet();
    await run(call('v330Creators'));
    await seen(text);
  };
  await later('Approved');
  await press('Apply');
  await press('Tap again: they get a message from you');
  await seen('Waiting for the business');
  await later('Accepted — agree the rights');
  await press('I agree to these rights');
  await seen('Agreed — post');
  field('posts').value = 'example.org/one, javascript:alert(1)';
  await press('I posted');
  await seen('Posted — waiting');
  await later('Done');
  // Two links were typed, but pageOf finds no page in the second, so only the first may stand as a
  // link to tap.
  expect([...document.querySelectorAll('.cr .link')].map(({ textContent }) => textContent)).toEqual([
    'example.org/one',
  ]);
});

test('without an answer nobody is asked to apply again', async () => {
  const town = await open('guest');
  // The sheet that was closed for the test belongs to no way back.
  await vi.waitFor(() => expect(V338.pend).toBeNull());
  passed += 8000;
  await town.fail({ path: 'creators/me', status: 500 });
  await run(call('v330Creators'));
  await vi.waitFor(() => expect(document.querySelector('#sheet.on')).toBeNull(), 9000);
  expect(sheet()).not.toContain('Make reels');
});

test.each([
  ['@amina.by.the.sea', 'https://www.instagram.com/amina.by.the.sea'],
  ['http://example.org/a', 'http://example.org/a'],
  ['example.org/@me', 'https://example.org/@me'],
  ['javascript:alert(1)', undefined],
])('%s leads to %s', (typed, page) => expect(pageOf(typed)).toBe(page));
