/*
 * Checks that taps work under poor conditions: on a page that is busy while the finger is down,
 * and on controls that are small. The second test walks one app through a table of screens and
 * tries points around the middle of the controls on each.
 */
import { expect, test } from 'vitest';
import { openApp } from './journey';

test('a quick tap counts, however long the page was busy with something else', async () => {
  const app = await openApp();
  await app.see('Search Zandrel');
  // Keeps the page's only thread busy for 900 milliseconds from the moment the finger comes down,
  // so its release is handled late. It happens once, so later taps are not slowed.
  await app.run(`addEventListener('pointerdown', () => {
    const end = performance.now() + 900;
    while (performance.now() < end);
  }, { once: true })`);
  await app.tap('Me');
  await app.see('Marhalo, guest');
  await app.see('My trips');
  await app.close();
});

/** What to tap or to open, what then shows, and the small controls on that screen. */
const SMALL: [to: string | string[], shows: string, controls: string[]][] = [
  ['', 'Our picks in', ['.xs-grab', '.x-logo', '.v39-tabs button']],
  ['Move the sheet', 'Airport boat', ['.v45-subs button']],
  [
    ['v341Home', 'prop'],
    'Top picks',
    ['.k11ic button', '#k11top .x-icons button', '.k11path button', '.k11h3 button'],
  ],
  [['v341Home', 'shop'], 'By village', ['.k11cats button', '.chip-row button', '.k15m button']],
  [['v341Home', 'shop', 'food'], 'Best match', ['.k11kinds button']],
  ['Discover', 'See all', ['.dv-tabs button', '.dg-row .dg-h button', '.v40-a', '.v40-b', '.x-icons button']],
  ['Me', 'My trips', ['.me-marks button']],
  ['Settings', 'Currency', ['.v34-bk', '.x-choices button']],
];

/** Whether a finger hits the control wherever it comes down on the 44 points around its middle. */
const hit = (control: string): string => `[...document.querySelectorAll('.view.on ${control}')].some(el => {
  el.scrollIntoView({ block: 'center' });
  const { left, top, width, height } = el.getBoundingClientRect();
  return [[0, 0], [0, -21], [0, 21], [-21, 0], [21, 0]].every(([x, y]) =>
    el.contains(document.elementFromPoint(left + width / 2 + x, top + height / 2 + y)));
})`;

test('a finger finds the small controls', async () => {
  const app = await openApp();
  // The rows are walked in order in the same app, and a row may need the screen that the one
  // before it left open.
  for (const [to, shows, controls] of SMALL) {
    // A list is an operation with its arguments, a word is something to tap, and an empty word
    // stays on the screen that is open.
    if (typeof to !== 'string') await app.open(...to);
    else if (to) await app.tap(to);
    await app.see(shows);
    for (const control of controls)
      await expect.poll(() => app.run(hit(control)), { message: control }).toBe(true);
  }
  await app.close();
});
