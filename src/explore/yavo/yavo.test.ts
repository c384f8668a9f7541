/*
 * Drives the chat and the search in a page, mostly through the operations table, and checks what
 * stands on the screen, what was spoken and what requests the test town received. One frame serves
 * the whole run, while the town, the chat log and the history start anew before each test. Answers
 * come later than the question, so a test waits for the last bubble before it counts requests or
 * goes on. A test that bends the clock or the network has to put it back itself.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installBoats } from '../../boats/install';
import { installConditions } from '../../conditions/install';
import { installMarket } from '../../market/install';
import { V42 } from '../../market/state';
import { PV } from '../../places/catalogue/providers';
import { installPlaces } from '../../places/install';
import { linkUp } from '../../places/sharing/link-table';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import { qzBack } from '../../shell/back/back';
import { overlayOpen } from '../../shell/back/overlays';
import { nice, townDay } from '../../shell/calendar/dates';
import { clock, wait } from '../../shell/clock';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { installExplore } from '../install';
import { chatLog, yavoHist } from './state';

let town: ReturnType<typeof freshTown>;

beforeAll(() => {
  openWith(installServer, installPlaces, installMarket, installBoats, installConditions, installExplore);
});

beforeEach(async () => {
  town = freshTown();
  // Emptied in place, because the chat holds these same arrays. A line left in the log would make
  // the screen redraw the old talk instead of greeting, and the greeting is expected as first
  // bubble below.
  chatLog.length = yavoHist.length = 0;
  await svInit();
});

/** What was said, without who said it. */
const bubbles = (): string[] =>
  [...document.querySelectorAll('#chat > p')].map(one => one.lastChild!.textContent!.trim());
/**
 * Looks at the last bubble only and tries again until it fits, so the question itself or a waiting
 * line just delays it.
 */
const answered = (reply: RegExp) =>
  vi.waitFor(() => expect(bubbles().at(-1)).toMatch(reply), { timeout: 10_000 });

/** A phone that hears this; an error when it begins with "!". */
function hears(what: string): void {
  // Takes the place of the browser's speech recognition: one start gives one result or one error,
  // and then the end.
  class Ear {
    onresult = (_: unknown): void => {};
    onerror = (_: unknown): void => {};
    onend = (): void => {};
    stop = (): void => this.onend();
    /**
     * The microtask lets the caller finish first, so handlers that are set after start() are still
     * heard.
     */
    start = (): void =>
      queueMicrotask(() => {
        // "!not-allowed" arrives as the error "not-allowed", without its mark.
        if (what.startsWith('!')) this.onerror({ error: what.slice(1) });
        else this.onresult({ results: [[{ transcript: what }]] });
        // The end follows a result and an error alike, as in a browser, so a listener that waits
        // for it is not left hanging.
        this.onend();
      });
  }
  vi.stubGlobal('SpeechRecognition', Ear);
}

test('a spoken question is answered aloud and leads to the filled-in booking, a typed one is not', async () => {
  const speak = vi.spyOn(speechSynthesis, 'speak').mockImplementation(() => {});
  hears('a sunset sail for four tomorrow');
  await run(call('xVoice'));
  await answered(/fits best/);
  expect(speak).toHaveBeenCalledTimes(1);
  await press('Check & book');
  await vi.waitFor(() => expect(V42.bk).toBeTruthy());
  // "For four tomorrow" has to arrive as the day after today and 4 people.
  expect([V42.a, V42.n]).toEqual([townDay(1), 4]);
  qzBack();
  $<HTMLInputElement>('yavoIn')!.value = 'prayer times';
  await press('Send');
  await answered(/^Prayer times today/);
  // Still one: the count runs on from the spoken question, so a typed answer that was read aloud
  // would make it two.
  expect(speak).toHaveBeenCalledTimes(1);
  // A screen that is opened from here, as the checkout is, lies under no chat.
  await run(call('go', 'mimi'));
  expect(overlayOpen('xyavo')).toBe(false);
});

test('why nothing was heard is said', async () => {
  hears('!not-allowed');
  await run(call('xVoice'));
  await vi.waitFor(() => expect(document.body.textContent).toContain('The microphone is not allowed'));
});

test('questions wait for each other, and who comes back to an answer reads from when it is', async () => {
  await run(call('xYavo', 'low tide'));
  // Asked without waiting for the first answer; the order of bubbles below shows that each answer
  // stands under its own question.
  await run(call('xYavo', 'prayer times'));
  await answered(/^Prayer times/);
  // Eight letters are enough to tell them apart: "prayer times" becomes "prayer t", and its answer
  // differs by the capital.
  expect(bubbles().map(text => text.slice(0, 8))).toEqual([
    expect.stringMatching(/^Habari/),
    'low tide',
    expect.stringMatching(/^Tide now/),
    'prayer t',
    'Prayer t',
  ]);
  // Tomorrow the tide is another one.
  const times = (): string =>
    [...document.querySelectorAll('#chat > small')].map(one => one.textContent).join();
  // The old function and today's date are taken before the clock moves. If the new function called
  // clock.now instead of now, it would call itself without end.
  const [{ now }, said] = [clock, nice(townDay())];
  // An answer of the same day bears no date; it gets one only when the chat is looked at again on
  // another day.
  expect(times()).toBe('');
  clock.now = () => now() + 24 * 3_600_000;
  await run(call('yavoAgain'));
  expect(times()).toContain(said);
  clock.now = now;
});

test('on a first visit the kitchens are waited for', async () => {
  // Null means that the list has not been read yet, which is not the same as an empty list.
  PV.list = null;
  linkUp.asked = false;
  await run(call('xYavo', '', true));
  await press('Where can I eat now?');
  await answered(/^Yavo is thinking/);
  // A second goes by without the list, and the waiting line must still be the last one: no answer
  // is made from half the data.
  await wait(1000);
  expect(bubbles().at(-1)).toMatch(/^Yavo is thinking/);
  await svInit();
  await answered(/fits best/);
  expect(document.querySelector('#chat .yv-cards')!.textContent).toMatch(/Café|Restaurant|kitchen/);
});

test('the assistant of the town is asked first, and says what it says; without it or without signal the phone answers', async () => {
  const guide = { yavo_tone: '', yavo_guide: 'Prayer times hang at each mosque' };
  await town.set({ health: { yavo: true }, yavo_guide: guide });
  // The start in beforeEach ran before the town had an assistant, so the flag is set by hand.
  SV.yavo = true;
  const asked = async () => (await town.received()).filter(({ path }) => path === 'yavo').length;
  await run(call('xYavo', 'prayer times'));
  await answered(/^Prayer times hang at each mosque$/);
  await press('Where can I eat now?');
  await answered(/fits best/);
  // Both questions went to the assistant, the second too, though its answer has the words the
  // phone uses by itself.
  expect(await asked()).toBe(2);
  // A button that opens a screen does so by itself, and a cry waits for nobody.
  await press('Next boat to Zandrel town');
  await vi.waitFor(() => expect($('sheet')!.textContent).toContain('Ride now'), { timeout: 10_000 });
  qzBack();
  await run(call('xYavo', 'help, he is drowning'));
  // Read right after the run, with no waiting: the numbers must already be there.
  expect($('chat')!.textContent).toMatch(/drowningCall 999Call 112.*EmergencyDoctor & hospitalPharmacy/);
  // Neither the boat button nor the cry has sent a request, so the count stays at two.
  expect(await asked()).toBe(2);
  await town.fail({ path: 'yavo', drop: 'before' });
  await run(call('xYavo', 'prayer times'));
  await answered(/^Prayer times today/);
  // One lost request does not switch the assistant off; only the town's own word, further down,
  // does.
  expect(SV.yavo).toBe(true);
  await town.mend();
  await town.set({ health: { yavo: false } });
  await run(call('xYavo', 'tide'));
  await answered(/^Tide now/);
  expect(SV.yavo).toBe(false);
});

test('the search and the chat lead to the emergency numbers, whatever is typed, and back', async () => {
  for (const open of [call('xSearchOpen'), call('xSearchOpen', 'helicopter'), call('xYavo')]) {
    await run(open);
    await press('Emergency');
    expect($('sheetInner')!.textContent).toContain('Call 999');
    qzBack();
    // Back takes away the sheet alone. The name of the operation, first in the call, tells which
    // screen must still be open beneath.
    expect(overlayOpen(open[0] === 'xYavo' ? 'xyavo' : 'xsrch')).toBe(true);
  }
});

test('whoever cries for help in their own words sees whom to call at once, without signal too', async () => {
  await run(call('v316Ask'));
  const says = (): string | null => $('v316r')!.textContent;
  // Not awaited, so that this answer is still on its way when the cry comes and could overwrite
  // it.
  const before = run(call('v316Go', 'sunset sail'));
  const offline = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  // Nothing is awaited before the next line either: it passes only if the numbers are drawn in the
  // same go.
  void run(call('v316Go', 'my son is drowning'));
  expect(says()).toMatch(/^Call 999Call 112/);
  // The answer to another question takes no place from it.
  await before;
  expect(says()).toMatch(/^Call 999Call 112/);
  void run(call('v316Go', 'allergic to nuts, dinner'));
  expect(says()).toMatch(/^Call 999Call 112/);
  offline.mockRestore();
});
