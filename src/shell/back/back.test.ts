/*
 * Checks in a running page that each way back undoes what was opened last: the browser's back
 * button, the edge swipe, Escape and a direct `qzBack()`. Most tests open views and sheets by
 * pressing real buttons, go back, and compare the title, the tab, the view and what `qzBack()`
 * returned. The page and its history are shared by all tests, so each one starts by unwinding what
 * the one before left. After `history.back()` the result comes with a later popstate and has to be
 * polled; after `qzBack()` it can be read at once.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { drag } from '../../../test/fingers';
import { openSamples, press } from '../../../test/frame';
import { items } from '../../data/catalogue';
import { DB } from '../../places/catalogue/db';
import * as places from '../../places/operations';
import { xCat, xsSnap } from '../explore/explore-sheet';
import { XS } from '../explore/explore-state';
import { html } from '../markup';
import { addOperations, call, operations, operationsFollow, run, tap } from '../operations-table';
import { $, insert } from '../page';
import { slideCloseSheet } from '../sheets/sheet-drag';
import { V338 } from '../sheets/sheet-stack';
import { isOpen, openSheet } from '../sheets/sheets';
import { S } from '../state';
import { linkFollowed } from '../views/view-stack';
import { go, shownView } from '../views/views';
import { qzBack } from './back';
import { installEdgeSwipe } from './edge-swipe';
import { wanted } from './history';
import { showOverlay } from './overlays';

/**
 * Lets `tap('lateTides')` pass the type check. At run time the name means nothing until the first
 * test supplies its loader.
 */
declare module '../../operations' {
  interface MoreOperations {
    lateTides(): void;
  }
}

beforeAll(() => {
  openSamples();
  installEdgeSwipe();
});

const title = (): string | undefined => $('sheetInner')?.querySelector('h2')?.innerText;
const field = (name: string): HTMLInputElement => document.querySelector(`[name="${name}"]`)!;
const soon = vi.waitFor;

/**
 * Each begins on the map, whatever the last one has left open. A press of back that comes while the history still steps
 * back itself could leave the page.
 */
beforeEach(async () => {
  // `qzBack()` returns 1 as long as it closed something, so the empty loop ends on the bare map.
  while (qzBack());
  // Closing lowers `wanted()` at once, but the surplus entries are stepped back only 520 ms later,
  // hence the long limit. An entry without a state counts as 0.
  await soon(() => expect(history.state?.qz ?? 0).toBe(wanted()), 5000);
});

const pressEscape = (): boolean =>
  dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }));
/**
 * Starts at x 4, inside the 18 px edge, and moves 136 px across and 5 px down: enough for the
 * swipe that has no view to drag, which needs more than 80 across and less than 60 down.
 */
const swipe = (): Promise<void> => drag([4, 500], [140, 505]);

test('back takes away what is still loading, and of two screens tapped the last one comes', async () => {
  const shown: string[] = [];
  // The promise runs its executor at once, so `come` is the real resolver before the first click,
  // and the test decides when loading ends.
  let come = (): void => {};
  const loaded = new Promise<void>(done => {
    come = done;
  });
  const lateTides = (): number => shown.push('tides');
  operationsFollow(async () => ({
    slow: operations(() => loaded.then(() => ({ lateTides })), ['lateTides']),
  }));
  const button = insert($('nav')!, 'append', html`<button ${tap('lateTides')}>Slow tides</button>`);
  button.click();
  // A tap that is still loading counts as one open thing, so it has a history entry that back can
  // use up.
  expect(wanted()).toBe(1);
  history.back();
  await soon(() => expect([wanted(), button.ariaBusy]).toEqual([0, null]));
  button.click();
  await press('Explore');
  come();
  await loaded;
  button.click();
  // Three clicks give one entry: back gave up the first, the tap on Explore overtook the second,
  // and only the third came through.
  await soon(() => expect(shown).toEqual(['tides']));
  button.remove();
});

test('two sheets deep and back by the edge, the browser and Escape: everything is as it was', async () => {
  await press('Quick');
  // Typed text, the tick and the scroll position are not part of an element's markup, so a sheet
  // rebuilt from its markup alone would fail the checks below.
  field('name').value = 'Amina';
  field('message').value = 'Two of us & a <goat>';
  field('early').checked = true;
  $('sheetInner')!.scrollTop = 60;
  await press('See who else is going');
  await soon(() => expect(title()).toBe('Going today'));
  await press('Read the notes');
  expect(title()).toBe('Notes');

  // With a sheet open no view follows the finger, so `qzBack` runs within touchend and the title
  // needs no polling.
  await swipe();
  expect(title()).toBe('Going today');
  history.back();
  await soon(() => expect(title()).toBe('Ask for a seat'));
  expect([field('name').value, field('message').value, field('early').checked]).toEqual([
    'Amina',
    'Two of us & a <goat>',
    true,
  ]);
  expect($('sheetInner')!.scrollTop).toBe(60);
  pressEscape();
  expect(isOpen('sheet')).toBe(false);
});

test('a sheet dragged down closes for good and costs no press of back', async () => {
  await press('Me');
  await press('Harbour');
  await press('Nyota');
  await press('Ask for a seat');
  await press('See who else is going');
  await soon(() => expect(title()).toBe('Going today'));
  const top = $('sheetInner')!.getBoundingClientRect().top;
  await drag([200, top + 10], [200, top + 300]);
  await soon(() => expect(isOpen('sheet')).toBe(false));
  // The three views keep three entries. The two sheets had added two more, and both go in one
  // silent step once the delay is over.
  await soon(() => expect(history.state.qz).toBe(3), { timeout: 3000 });
  history.back();
  await soon(() => expect(shownView()?.id).toBe('v-harbour'));
  history.forward();
  await soon(() => expect(shownView()?.id).toBe('v-boat'));
  history.back();
  await soon(() => expect(shownView()?.id).toBe('v-harbour'));
  history.back();
  await soon(() => expect(S.tab).toBe('mimi'));
  // Array items are evaluated from left to right, so `S.tab` is read between the two presses.
  expect([qzBack(), S.tab, qzBack()]).toEqual([1, 'ramani', 0]);
});

test('a page that loads anew is not held by the sheet that has just closed; one that stays catches up', async () => {
  openSheet(html`<h2>Notes</h2>`);
  expect(history.state.qz).toBe(1);
  // The clock has to be faked before beforeunload, because that event starts the 10 second timer.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  // The spy still calls the real `history.go`, so the entry is really dropped in the end.
  const step = vi.spyOn(history, 'go');
  dispatchEvent(new Event('beforeunload'));
  qzBack();
  // At 520 ms the surplus entry was due, but the page counts as leaving and the step is skipped.
  vi.advanceTimersByTime(5000);
  expect([wanted(), step.mock.calls]).toEqual([0, []]);
  // This reaches 11,000 ms: at 10,000 the page counts as staying and syncs again, and at 10,520
  // the one surplus entry is stepped back.
  vi.advanceTimersByTime(6000);
  vi.useRealTimers();
  expect(step.mock.calls).toEqual([[-1]]);
  step.mockRestore();
});

test('forward shows the main tabs again that back has left, and back leads out of them once more', async () => {
  await press('Me');
  run(call('go', 'trips'));
  for (const tab of ['mimi', 'ramani']) {
    history.back();
    await soon(() => expect(S.tab).toBe(tab));
  }
  // Back leaves the later entries in place, so forward arrives at a higher `qz` and is answered
  // with `forward` instead of `qzBack`.
  for (const tab of ['mimi', 'trips']) {
    history.forward();
    await soon(() => expect(shownView()?.id).toBe(`v-${tab}`));
  }
  expect([qzBack(), S.tab, qzBack(), S.tab, qzBack()]).toEqual([1, 'mimi', 1, 'ramani', 0]);
});

test('a page that was left for another tab comes back before the tab under it', async () => {
  await press('Me');
  await press('Harbour');
  const page = shownView()!.id;
  go('discover');
  qzBack();
  expect(shownView()!.id).toBe(page);
});

test('back leads through no page twice', async () => {
  await press('Me');
  await press('Harbour');
  const page = S.tab;
  go('trips');
  go(page);
  // The page was visited before and after trips, yet only its later place counts: back goes to
  // trips and then straight to mimi.
  expect([qzBack(), S.tab, qzBack(), S.tab]).toEqual([1, 'trips', 1, 'mimi']);
});

test('a sheet that opens while another slides out stays', async () => {
  openSheet(html`<h2>Going today</h2>`);
  slideCloseSheet();
  openSheet(html`<h2>Notes</h2>`);
  await new Promise(done => setTimeout(done, 400));
  // A transform left over from the slide would keep the new sheet out of place although it counts
  // as open.
  expect([isOpen('sheet'), title(), $('sheetInner')!.style.transform]).toEqual([true, 'Notes', '']);
  expect([qzBack(), qzBack(), qzBack()]).toEqual([1, 1, 0]);
  // What was closed last stays pending for a while and must not reach into the next test.
  await soon(() => expect(V338.pend).toBeNull());
});

test('the keyboard goes into a sheet and back to the button that opened it', async () => {
  const me = [...$('nav')!.children].at(-1) as HTMLElement;
  // A scripted `click()` moves no focus, so the button has to be focused first to be the place to
  // return to.
  me.focus();
  me.click();
  expect(document.activeElement).toBe($('v-mimi'));
  const opener = document.querySelector<HTMLElement>('#mimiBody [data-tap*="smFields"]')!;
  opener.focus();
  opener.click();
  expect(document.activeElement).toBe($('sheetInner'));
  qzBack();
  expect(document.activeElement).toBe(opener);
  qzBack();
});

test('a sheet from which a place was opened comes back after it', async () => {
  DB.items = items;
  addOperations(places);
  const open = (id: string): void => void run(call('xPlace', 'item', id));
  await press('Quick');
  field('name').value = 'Amina';
  await run(call('xPlace', 'item', items[0]!.id));
  // Opening a place puts the half-filled sheet away without discarding it; it returns only after
  // both places are closed.
  expect([isOpen('sheet'), XS.mode]).toEqual([false, 'place']);
  open(items[1]!.id);
  history.back();
  await soon(() => expect(XS.place?.id).toBe(items[0]!.id));
  expect(isOpen('sheet')).toBe(false);
  history.back();
  await soon(() => expect(isOpen('sheet')).toBe(true));
  expect([field('name').value, XS.mode]).toEqual(['Amina', 'home']);
  expect([qzBack(), isOpen('sheet'), qzBack()]).toEqual([1, false, 0]);
});

test('a place that was opened from another view leads back there', async () => {
  // What was closed a moment ago would count as left for the place.
  await soon(() => expect(V338.pend).toBeNull());
  await press('Discover');
  run(call('xPlace', 'item', items[0]!.id));
  run(call('xPlace', 'item', items[1]!.id));
  expect([qzBack(), S.tab, XS.place?.id]).toEqual([1, 'ramani', items[0]!.id]);
  // Closing the first place leaves the map as well, because the view it was opened from comes
  // next.
  expect([qzBack(), shownView()?.id, XS.mode]).toEqual([1, 'v-harbour', 'home']);
  expect([qzBack(), S.tab, qzBack()]).toEqual([1, 'ramani', 0]);
});

test('a view that a link leads to comes before an open sheet, and back brings that again', () => {
  openSheet(html`<h2>A message</h2>`);
  linkFollowed();
  go('mimi');
  expect([isOpen('sheet'), shownView()?.id]).toEqual([false, 'v-mimi']);
  expect([qzBack(), isOpen('sheet'), title()]).toEqual([1, true, 'A message']);
});

test('the map comes back as it was left', async () => {
  xCat('food');
  await press('Me');
  expect([qzBack(), S.tab, XS.mode]).toEqual([1, 'ramani', 'list']);
  expect([qzBack(), XS.mode]).toEqual([1, 'home']);
});

test('the second sheet and an overlay close alone', async () => {
  await press('Me');
  await press('Overlay');
  // An overlay that was closed by its own button must leave nothing behind for the later
  // `qzBack()` to close first.
  await press('Close');
  await press('Ask for a seat');
  await press('See who else is going');
  await soon(() => expect(title()).toBe('Going today'));
  await press('Read the notes');
  await press('Who wrote this?');
  expect([qzBack(), isOpen('sheet2'), title()]).toEqual([1, false, 'Notes']);
});

test('a button whose screen had to be loaded first works again after the way back', async () => {
  const notes = (): void => openSheet(html`<h2>Notes</h2>`);
  addOperations({ late: operations(async () => ({ smNotes: notes }), ['smNotes']) });
  openSheet(html`<h2>Going today</h2><button ${tap('smNotes')}>Read the notes</button>`);
  // The first pass has to load the operation; the second presses the button in the sheet that back
  // has restored.
  for (const _ of ['first', 'again']) {
    await press('Read the notes');
    await soon(() => expect(title()).toBe('Notes'));
    qzBack();
    expect(title()).toBe('Going today');
  }
});

test.each([
  ['a view that has been left', 'Me', () => run(call('go', 'ramani'))],
  ['a list that back has closed', 'Explore', () => void qzBack()],
])('what was tapped on %s is done, and opens nothing over the next one', async (_, tab, leave) => {
  await press(tab);
  // Half open, the explore sheet gives back something to close in the second case. Where nothing
  // closes, `giveUp` calls waiting taps off, and nothing would be saved.
  xsSnap('half');
  let come = (): void => {};
  const loaded = new Promise<void>(done => {
    come = done;
  });
  const saved: string[] = [];
  // One effect that has to last, followed by two that must not show once the person has moved on.
  const smNotes = (): void => {
    saved.push('notes');
    openSheet(html`<h2>Notes</h2>`);
    go('trips');
  };
  addOperations({ late: operations(() => loaded.then(() => ({ smNotes })), ['smNotes']) });
  const button = insert(shownView()!, 'append', html`<button ${tap('smNotes')}>Late notes</button>`);
  button.click();
  leave();
  come();
  await soon(() => expect(saved).toEqual(['notes']));
  // The button is busy until the tap is finished, so the screen is compared only after that.
  await soon(() => expect(button.ariaBusy).toBeNull());
  expect([saved, isOpen('sheet'), S.tab, shownView()?.id]).toEqual([['notes'], false, 'ramani', 'v-ramani']);
  button.remove();
});

test('back closes what covers the whole screen, and the view under it stays', async () => {
  await press('Me');
  const panel = insert(document.body, 'append', html`<div id="qzw"></div>`);
  showOverlay('qzw');
  // The press ends at the overlay: its class is gone, and the view, which comes later in the order
  // of cases, is untouched.
  expect([qzBack(), panel.className, shownView()?.id]).toEqual([1, '', 'v-mimi']);
  panel.remove();
});
