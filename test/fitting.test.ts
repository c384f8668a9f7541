/*
 * Walks a signed-in guest through long lists of screens on very small displays and measures the
 * texts on each. The measuring function is sent into the page as source text, so it can use only
 * what it declares itself and what the browser offers. Its findings are gathered under the name of
 * the screen and compared with an empty object at the end, so one run reports the faults of all
 * screens together. One test varies the language and the size of the text, the other follows a
 * booking on an enlarged page.
 */
import { expect, test } from 'vitest';
import { openApp, signIn } from './journey';

/**
 * Runs in the page: texts that stand out of their button or over the edge of the screen, and words that go on in the
 * next line without a hyphen. In a row that scrolls texts may stand out, and a long name may end in an ellipsis.
 */
function misplaced(): string[] {
  const frame = document.querySelector('#frame')!;
  // Climbs from the text's element towards `within` and is true as soon as something on the way
  // cuts off or scrolls its content sideways. The large containers end the climb with false,
  // because a text that sticks out of a whole view is a real finding.
  const goesOn = (element: Element, within: Element): boolean => {
    if (element === within || element.matches('.view, .sheet-in, #xsBody')) return false;
    const more =
      element.scrollWidth > element.clientWidth && getComputedStyle(element).overflowX !== 'visible';
    return more || goesOn(element.parentElement!, within);
  };
  // One range serves all measurements, and `out` measures whatever it holds at that moment. It
  // must therefore hold the whole text before `out` is called, and the loop over the words may
  // move it only afterwards.
  const range = document.createRange();
  const out = (element: Element, box: Element): boolean => {
    const [text, around] = [range.getBoundingClientRect(), box.getBoundingClientRect()];
    // Nearly two pixels are forgiven on either side: in a box from 100 to 200 a text from 99 to
    // 201 fits, while one that starts at 98 does not.
    const fits = text.left > around.left - 2 && text.right < around.right + 2;
    // For a button the climb ends at its parent, so the button itself is still looked at and may
    // shorten its own text.
    return !fits && !goesOn(element, box === frame ? frame : box.parentElement!);
  };
  const found: string[] = [];
  const walker = document.createTreeWalker(frame, NodeFilter.SHOW_TEXT);
  while (walker.nextNode()) {
    const text = walker.currentNode as Text;
    const element = text.parentElement!;
    const seen = element.checkVisibility({ visibilityProperty: true, contentVisibilityAuto: true });
    if (!seen || !text.data.trim() || element.closest('svg, .map-places, .unseen')) continue;
    // Large text is large on every layer; only the map and the reels keep their size.
    const keeps = element.closest('html:not(.qz-big2), #v-ramani, #v30R');
    // Without qz-big2 on the root, `closest` finds the root from everywhere, so this check rests
    // unless large text is on.
    if (!keeps && element.currentCSSZoom === 1) found.push(`small: ${text.data.trim()}`);
    range.selectNodeContents(text);
    const button = element.closest('button');
    if (out(element, frame) || (button && out(element, button))) found.push(text.data.trim());
    for (const { 0: word, index } of text.data.matchAll(/[\p{L}\u00ad]{3,}/gu)) {
      range.setStart(text, index);
      range.setEnd(text, index + word.length);
      const lines = new Set(
        [...range.getClientRects()].filter(({ width }) => width > 1).map(({ top }) => top),
      );
      // Each line of a word has its own top: tops of 40 and 58 make two lines. A soft hyphen in
      // the word allows the break, as the browser then draws a hyphen.
      if (lines.size > 1 && !word.includes('\u00ad')) found.push(`broken: ${word}`);
    }
  }
  return found;
}

/** The screens with the most on them. */
const CROWDED = [
  ['v349Today', 'today'],
  ['v349Today', 'taste'],
  ['closeSheet'],
  ['xsSnap', 'full'],
  ['v341Home', 'shop'],
  ['v341Home', 'exp'],
  ['v341Home', 'svc', 'home'],
  ['k30Pop', 'item', 'stay-fort-house'],
  ['k30PopClose'],
  ['v42Book', 'stay-fort-house'],
  ['openDetail', 'stay-fort-house'],
  ['openBoat'],
  ['openSOS'],
  ['closeSheet'],
  ['shopZandrel'],
  ['v350Need', 'gift'],
  ['closeSheet'],
  ['k23Sail', 'sunset'],
  ['k23Today'],
  ['k25Capt'],
  ['closeSheet'],
  ['v341Home', 'boats'],
  ['quickOpen'],
  ['v35QAll'],
  ['v35QEdit'],
  ['closeSheet'],
  ['go', 'gundua'],
  ['lsFilters'],
  ['closeSheet'],
  ['xCat', 'stay'],
  ['v4Bucket'],
  ['closeSheet'],
  ['go', 'mimi'],
  ['v42Settings'],
  ['v30Discover'],
  ['v40DTab', 'stay'],
  ['v31ReelsTab'],
  ['v31Biz', 'sandbank-sails'],
  ['hireOpen'],
  ['v335Health', 'doc'],
  ['closeSheet'],
];

test.concurrent.each([
  ['German in large text', 'de', '1'],
  ['Kiswahili in large text', 'sw', '1'],
  ['a language from right to left', 'ar', '0'],
])('on a small phone %s stays within its buttons and the screen', async (_, lang, big) => {
  const app = await openApp();
  await app.size(360, 640);
  await app.run(`localStorage.setItem('qz-lang', '${lang}'); localStorage.setItem('qz37-big', '${big}')`);
  await signIn(app, 'guest@zandrel.example');
  const found: Record<string, unknown> = {};
  // The screens follow each other in one app, so their order counts: closeSheet puts away what
  // came before it, and what is left is measured too.
  for (const screen of CROWDED) {
    await app.open(...screen);
    await app.arrived();
    const texts = (await app.rests(`(${misplaced})()`)) as string[];
    // A screen visited several times, such as closeSheet, keeps the findings of its last faulty
    // visit only.
    if (texts.length) found[screen.join(' ')] = texts;
  }
  expect(found).toEqual({});
  await app.close();
});

test.concurrent('with the page enlarged to twice its size a stay is found, booked and paid, Me fits, and a linked place opens', async () => {
  const app = await openApp();
  // Half of 390 by 844, which is the room a page has left at twice its size.
  await app.size(195, 422);
  const cart = [{ id: 'stay-fort-house', qty: 4, date: '2099-01-09' }];
  await app.run(
    `localStorage.setItem('qz-lang', 'de'); localStorage.setItem('qz30-cart', '${JSON.stringify(cart)}')`,
  );
  await signIn(app, 'guest@zandrel.example');
  const found: Record<string, unknown> = {};
  for (const screen of [
    ['go', 'mimi'],
    ['go', 'ramani'],
    ['xsSnap', 'full'],
    ['v341Home', 'stay'],
    ['v42Search', 'stay'],
    ['v42Book', 'stay-fort-house'],
    ['closeSheet'],
    ['v30Cart'],
    ['v42Checkout'],
    ['ckSteps'],
  ]) {
    await app.open(...screen);
    await app.arrived();
    const texts = (await app.rests(`(${misplaced})()`)) as string[];
    // Words broken without a hyphen are let pass at this width; whatever sticks out still counts.
    const out = texts.filter(text => !text.startsWith('broken'));
    if (out.length) found[screen.join(' ')] = out;
  }
  expect(found).toEqual({});
  // Shows that the walk has really reached the checkout, in German, and did not measure other
  // screens on its way.
  expect(await app.text()).toContain('Schritt 1 von 3');
  await app.open('xPlace', 'item', 'stay-fort-house');
  await app.open('xsSnap', 'low');
  // The sheet has to leave more than 150 of the 422 pixels above it free.
  expect(await app.rests(`document.querySelector('#xs').getBoundingClientRect().top`)).toBeGreaterThan(150);
  await app.close();
});
