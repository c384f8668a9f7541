/*
 * Tries the explore sheet in a browser page: its sections and tabs, the filter, the search, saved
 * marks and swipes. The set-up opens the town once for all tests, so they share one page, its
 * scroll positions and its words, and what one leaves behind the next one meets. Several therefore
 * put back what they changed, with setWords({}) or go('ramani'). Much is drawn late, after answers
 * of the town, so many checks wait and try again instead of looking once.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { drag } from '../../test/fingers';
import { openWith, press } from '../../test/frame';
import { freshTown } from '../../test/town';
import { installBusiness } from '../business/install';
import { installConditions } from '../conditions/install';
import { installMarket } from '../market/install';
import { v30Save } from '../places/card/saved';
import { installPlaces, startPlacesLater } from '../places/install';
import { linkUp } from '../places/sharing/link-table';
import { leaveAll } from '../server/account/session-over';
import { installServer } from '../server/install';
import { svInit } from '../server/link/start';
import { qzBack } from '../shell/back/back';
import { xsSnap } from '../shell/explore/explore-sheet';
import { XS } from '../shell/explore/explore-state';
import { call, run } from '../shell/operations-table';
import { S } from '../shell/state';
import { setWords } from '../shell/text/words';
import { startGestures } from '../shell/touch/gestures';
import { go, rerender } from '../shell/views/views';
import { qzfSet } from './filter/filter';
import { installExplore, startExplore } from './install';

freshTown();
openWith(installServer, installPlaces, installMarket, installBusiness, installConditions, installExplore);
startExplore();
startGestures();
await startPlacesLater();
await svInit();

const section = (key: string): HTMLElement => document.getElementById(`v45-${key}`)!;
/**
 * The titles come in the order in which the cards stand, so comparing two lists also compares the
 * order.
 */
const cards = (key: string): string[] =>
  [...section(key).querySelectorAll('.v39-tx > b')].map(title => title.textContent);
const selected = (): string | null | undefined =>
  document.querySelector('.v39-tabs [aria-selected="true"]')?.textContent;

async function scrollTo(key: string, tab: string): Promise<void> {
  xsSnap('full', true);
  await vi.waitFor(() => {
    // With the section's top at 500 and the lower edge of the bar at 120 the sheet scrolls on by
    // 380. Both are measured anew at each try, as cards that come late push the sections about.
    const bar = document.querySelector('.v45-stick')!.getBoundingClientRect().bottom;
    document.getElementById('xsBody')!.scrollTop += section(key).getBoundingClientRect().top - bar;
    expect(selected()).toBe(tab);
  });
}

// What a busy machine has opened late belongs to the test before.
beforeEach(() => leaveAll());

test('the bar follows the section in view, a group shows all that it has, and nothing is written twice', async () => {
  // Each section is drawn anew by itself once the town's listings have come.
  await vi.waitFor(() => {
    expect(cards('exp')).toContain('Sunset sail');
    expect(cards('svc').length).toBeGreaterThan(3);
  });
  await scrollTo('exp', 'To do');

  const few = cards('exp');
  const heading = (): string => section('exp').querySelector('h3')!.innerText;
  await press('Snorkel & islands');
  await vi.waitFor(() => expect(heading()).toContain('To do · Snorkel & islands'));
  expect(cards('exp')).not.toContain('Sunset sail');
  await press('Snorkel & islands');
  expect(cards('exp')).toEqual(few);

  // The town's own answers may still come in between; without news nothing is written again.
  await vi.waitFor(async () => {
    // Both are taken again at each try, so an answer that comes within the 300 ms costs one more
    // round and does not fail the test.
    const [card, tab] = [section('stay').querySelector('.v39c'), selected()];
    rerender();
    await new Promise(done => setTimeout(done, 300));
    expect([section('stay').querySelector('.v39c'), selected()]).toEqual([card, tab]);
  });
});

test('a row that was swiped aside stays so when the sheet is drawn again', () => {
  // The same element is asked before and after: had it been replaced, the old one would be off the
  // page and report 0.
  const row = section('stay').querySelector('.hscroll')!;
  row.scrollLeft = 40;
  rerender();
  expect(row.scrollLeft).toBe(40);
});

test('further categories stay open when their bar is drawn anew', async () => {
  const more = document.querySelector('.k28mb')!;
  await press(more.textContent);
  // A changed label makes the bar be drawn anew; that the old button has left the page proves it.
  setWords({ Boats: 'Vessels' });
  rerender();
  expect(more).not.toBeInTheDocument();
  expect(document.getElementById('k28mr')).toBeVisible();
  setWords({});
  rerender();
  await press('Hide');
  expect(document.getElementById('k28mr')).not.toBeVisible();
});

test('the chosen category shows whole beside "more", also when the bar is drawn anew', async () => {
  const edge = (part: string): DOMRect =>
    document.querySelector(`.v39-tabs ${part}`)!.getBoundingClientRect();
  // The tabs may show only up to where "more" begins: a right edge beyond the left edge of that
  // button would mean a tab partly hidden.
  const shows = () =>
    vi.waitFor(() => expect(edge('[aria-selected="true"]').right).toBeLessThanOrEqual(edge('.k28mb').left));
  await scrollTo('svc', 'Services');
  await shows();
  setWords({ Boats: 'Vessels' });
  rerender();
  expect(selected()).toBe('Services');
  await shows();
  setWords({});
  rerender();
});

test('words that the team has corrected take the place of those that stand there', async () => {
  // The second round takes the correction away again: it checks the way back and leaves the words
  // as they were for the tests that follow.
  for (const [words, said] of [
    [{ 'See all': 'All of them' }, 'All of them'],
    [{}, 'See all'],
  ] as const) {
    setWords(words);
    rerender();
    await vi.waitFor(() => expect(section('stay').querySelector('.k35end b')!.textContent).toBe(said));
  }
});

test('history is a book, and its question leads to the heritage of the town', async () => {
  await scrollTo('her', 'History');
  await press('History');
  await vi.waitFor(() => expect(document.getElementById('historyBook')).not.toBeNull());
  qzBack();
  await press('Which part of Zandrel’s story?');
  await vi.waitFor(() =>
    expect(document.getElementById('sheet')!.textContent).toContain('that is here to stay'),
  );
});

test('the search begins with a question and with what suits the hour', async () => {
  await vi.waitFor(() => expect(document.querySelector('#v45-now .v39-tx')).not.toBeNull());
  await run(call('xSearchOpen'));
  await vi.waitFor(() =>
    expect([...document.querySelectorAll('#xqRes .sr-h')].map(one => one.textContent).slice(0, 2)).toEqual([
      'What are you after?',
      'For you now',
    ]),
  );
  qzBack();
});

test('by keyboard the main bar comes first, arrows go along the tabs, and a chosen tab leads into its page', async () => {
  const here = (): HTMLElement => document.activeElement as HTMLElement;
  const bar = document.getElementById('nav')!;
  // The exact value also says that neither of the two contains the other, as that would add a
  // further flag.
  expect(bar.compareDocumentPosition(document.getElementById('xs')!)).toBe(Node.DOCUMENT_POSITION_FOLLOWING);
  // The event bubbles, so that a listener on an element around the tab hears it too.
  const arrow = (key: string): boolean =>
    here().dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
  document.querySelector<HTMLElement>('.v39-tabs [data-k="shop"]')!.focus();
  arrow('ArrowRight');
  expect(here().textContent).toBe('To do');
  // From "To do" the first step leads back to shop, the second to the tab before it, whose page is
  // Stays.
  arrow('ArrowLeft');
  arrow('ArrowLeft');
  here().click();
  await vi.waitFor(() => expect(here().id).toBe('v-k11h'));
  expect(document.querySelector('.k11path')!.textContent).toBe('Stays');
  qzBack();
});

test.each([
  [360, 640],
  [390, 844],
])(
  'at rest on a phone of %i × %i the sheet shows the top of its first cards and leaves the map half',
  async (width, height) => {
    await page.viewport(width, height);
    xsSnap('peek', true);
    const top = (selector: string): number => document.querySelector(selector)!.getBoundingClientRect().top;
    // More than 40 pixels of the first card have to show above the main bar.
    await vi.waitFor(() => expect(top('#nav') - top('.v39c')).toBeGreaterThan(40));
    // On a height of 640 the sheet has to begin below 307.2 pixels, on 844 below 405.12.
    expect(top('#xs')).toBeGreaterThan(0.48 * height);
  },
);

test('one sunset sail of several boats leads to their comparison, and from there to a booking', async () => {
  // The search is repeated until the card has come, and then hands over the button that it found.
  const sail = await vi.waitFor(() => {
    const found = [...section('exp').querySelectorAll('button')].find(
      ({ ariaLabel }) => ariaLabel === 'Sunset sail',
    );
    expect(found).toBeDefined();
    return found!;
  });
  sail.click();
  const sheet = document.getElementById('sheetInner')!;
  await vi.waitFor(() => expect(sheet.innerText).toContain('Choose a boat and captain'));
  // The captains come with an answer of their own.
  await vi.waitFor(() => expect(sheet.innerText).toContain('Capt. Mwanaidi Ali · ★ 4.9'), 20_000);
  await press('Any boat — the best for me');
  await vi.waitFor(() => expect(sheet.querySelector('h2')!.innerText).toBe('Sunset and cardamom cake'));
});

test('a long row fills while it is scrolled, to its last card', async () => {
  xsSnap('full', true);
  // Two of each group.
  const all = [...section('svc').querySelectorAll('.v45-subs i')].map(({ textContent }) =>
    Number(textContent),
  );
  // Groups of 5, 1 and 3 would make 2 + 1 + 2 = 5 cards.
  const most = all.reduce((sum, many) => sum + Math.min(2, many), 0);
  expect(cards('svc').length).toBeLessThan(most);
  await vi.waitFor(() => {
    const row = section('svc').querySelector('.v39-row')!;
    // New cards make the row wider, so its end is looked up again at each try.
    row.scrollLeft = row.scrollWidth;
    expect(cards('svc').length).toBe(most);
  });
});

test('a sheet that was moved while another screen was open stands right when the map is back', () => {
  xsSnap('peek', true);
  // The number is copied before the other screen opens, as XS itself goes on changing.
  const { y } = XS;
  go('trips');
  xsSnap('peek');
  go('ramani');
  expect(XS.y).toBe(y);
});

test('a filter that nothing fits says so and can be taken off', async () => {
  linkUp.whole = true;
  // A highest price of 1 KES is meant to leave nothing, so that the note has to appear.
  qzfSet({ area: 'Pate', cat: 'shop', max: 1 });
  const note = document.getElementById('v45none')!;
  await vi.waitFor(() => expect(note.innerText).toContain('Nothing fits the filter.'));
  note.querySelector('button')!.click();
  await vi.waitFor(() => expect(cards('stay').length).toBeGreaterThan(0));
  expect(note.hidden).toBe(true);
});

test('a thing that is saved elsewhere is marked on its card', () => {
  const mark = section('boats').querySelector<HTMLElement>('[data-sv]')!;
  // Five characters stand before the id that v30Save takes.
  v30Save('item', mark.dataset.sv!.slice(5));
  // The mark was fetched before the saving, so it has to change in place.
  expect(mark.ariaPressed).toBe('true');
});

test('a row that is swiped past its end leads on to all of its section', async () => {
  xsSnap('full', true);
  await vi.waitFor(async () => {
    // An earlier try may have led on already; another swipe would then fall on the new page.
    if (S.tab === 'k42r') return;
    // The section may be drawn anew meanwhile.
    const row = section('stay').querySelector('.v39-row')!;
    row.scrollIntoView({ block: 'center' });
    row.scrollLeft = row.scrollWidth;
    const { top, height } = row.getBoundingClientRect();
    // The row already stands at its end, so the finger's 240 pixels to the left go past it.
    await drag([300, top + height / 2], [60, top + height / 2]);
    expect(S.tab).toBe('k42r');
  }, 20_000);
  go('ramani');
});
