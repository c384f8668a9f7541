/*
 * Runs the app's page against a test town and checks which language it speaks, who decides it and
 * where its words come from. The page is installed once for the file, so language, storage and
 * sheets carry over from test to test, and beforeEach goes back to English and starts a new town.
 * Choices are made through qzSetLang or by presses, and results are read from the navigation bar,
 * the document element and localStorage. Much of the work goes on after a call has returned, hence
 * the many waits.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { press, readPage } from '../../test/frame';
import { freshTown } from '../../test/town';
import { installMarket } from '../market/install';
import { readAccount, signedIn } from '../server/account/account';
import { installServer } from '../server/install';
import { svInit } from '../server/link/start';
import { api } from '../server/requests/api';
import { SV } from '../server/state';
import { trBtn } from '../server/translate-button';
import { installShell, startFirstScreen, startShell } from '../shell/install';
import { html } from '../shell/markup';
import { call, run } from '../shell/operations-table';
import { openSheet } from '../shell/sheets/sheets';
import { S } from '../shell/state';
import { qzSetLang, teamWordsSoon } from './choice';
import { firstUse } from './first-use';
import { installLang } from './install';
import { startBig, v37Big } from './large-text';
import { reportMissing } from './missing';

readPage();
installLang();
installShell();
installServer();
installMarket();
startShell();
await startFirstScreen();

let town: ReturnType<typeof freshTown>;
beforeEach(async () => {
  await qzSetLang('en');
  town = freshTown();
  await svInit();
});

const bar = (): string => document.getElementById('nav')!.innerText;
const stored = (): string | null => localStorage.getItem('qz-lang');
const question = (): HTMLElement | null => document.getElementById('v37Lg');

test('a chosen language shows at once, and the account and the phone remember it', async () => {
  const guest = await town.as('guest@zandrel.example');
  signedIn(guest);
  run(call('langPick'));
  await press('Kiswahili');
  await vi.waitFor(() => expect(bar()).toContain('Gundua'));
  expect(document.documentElement.lang).toBe('sw');
  expect(document.querySelector('#xSearch [aria-label="Kikapu"]')).not.toBeNull();
  expect(document.getElementById('sheet')!.className).not.toContain('on');
  expect(stored()).toBe('sw');
  // The account is told in a request that qzSetLang does not wait for, so its answer is polled.
  await vi.waitFor(async () => expect(await guest.ask('GET', 'me/lang')).toEqual({ lang: 'sw' }));
});

test('the last tap wins, however long the words of the one before take', async () => {
  // Both start together. setLang stores a code only while S.lang is still that code, so French
  // must end up neither on the bar nor in storage.
  await Promise.all([qzSetLang('fr'), qzSetLang('en')]);
  expect(bar()).toContain('Explore');
  expect([S.lang, stored()]).toEqual(['en', 'en']);
});

// Only the first answer is usable. The other two have the wrong shape, a list and a number as
// text, and the bar must keep the word of the built-in pack.
test.each<[about: string, lang: string, words: unknown, shown: string]>([
  ['a correction', 'it', { Explore: 'Scopri Zandrel' }, 'Scopri Zandrel'],
  ['a list', 'de', ['Stadt'], 'Entdecken'],
  ['no texts', 'fr', { Explore: 5 }, 'Explorer'],
])('the team answers with %s', async (_, lang, words, shown) => {
  await town.set({ words: { [lang]: words } });
  await qzSetLang(lang);
  // Waits until the team's answer has been dealt with. Without this the two unusable answers would
  // pass too early, since the pack's word is on the bar before they arrive.
  await vi.waitFor(() => expect(localStorage.getItem(`qz-lx-${lang}`)).toContain('"at"'));
  await vi.waitFor(() => expect(bar()).toContain(shown));
});

test('corrections of a language that is no longer spoken come too late', async () => {
  await town.set({ words: { sw: { Explore: 'Tembea' } } });
  await town.late(
    'i18n/sw',
    () => qzSetLang('sw'),
    () => qzSetLang('en'),
  );
  // The late correction belongs to Swahili, and English has been chosen since, so it must not be
  // drawn over the English bar.
  expect(bar()).toContain('Explore');
  expect(localStorage.getItem('qz-sw')).toBeNull();
});

/** The app has been open for six seconds. */
async function sixSeconds(): Promise<void> {
  // Only setTimeout is replaced, so other clocks run on as usual.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  const over = firstUse();
  // firstUse waits 5000 ms before the question and 1000 ms more before it asks the account, so
  // 6000 ms takes it through both.
  await vi.advanceTimersByTimeAsync(6000);
  // The real timers come back before the rest is awaited, because the talk with the account may
  // still be going on and may need them.
  vi.useRealTimers();
  await over;
}

test('a phone that speaks one of the languages is asked once', async () => {
  // beforeEach has called qzSetLang, which marks the phone as asked. With that mark no question
  // would come at all.
  localStorage.removeItem('qz37-asked');
  const phone = vi.spyOn(navigator, 'language', 'get');
  // English needs no question, and Spanish is not on offer. Neither sets the mark, so "it-IT", cut
  // to "it", is still asked about. The second "it-IT" finds the mark and stays silent.
  for (const [language, asks] of [
    ['en-GB', false],
    ['es', false],
    ['it-IT', true],
    ['it-IT', false],
  ] as const) {
    phone.mockReturnValue(language);
    await sixSeconds();
    expect(question()?.innerText.includes('Italiano') ?? false, language).toBe(asks);
    // The mark was set when the question appeared, so the answer only has to remove it.
    if (asks) await press('No');
    await vi.waitFor(() => expect(question()).toBeNull());
  }
  // Being asked and saying no chooses nothing: no language is stored, and the account may still
  // bring one.
  expect([S.lang, stored()]).toEqual(['en', null]);
  phone.mockRestore();
});

// The account's language counts only where the phone has none of its own. Arabic also has to turn
// the direction of the page.
test.each<[account: string, phone: string | null, spoken: string, direction: string]>([
  ['ar', null, 'ar', 'rtl'],
  ['fr', 'en', 'en', 'ltr'],
])('an account in "%s" on a phone that has chosen %s', async (account, phone, spoken, direction) => {
  const guest = await town.as('guest@zandrel.example');
  await guest.ask('PATCH', 'me/lang', { lang: account });
  signedIn(guest);
  await readAccount();
  // Has to be stored before the six seconds are over, since the account's turn comes at their end.
  if (phone) localStorage.setItem('qz-lang', phone);
  await sixSeconds();
  expect(S.lang).toBe(spoken);
  expect(document.documentElement.dir).toBe(direction);
});

test('who has chosen a language meanwhile is not asked for one any more', async () => {
  localStorage.removeItem('qz37-asked');
  const phone = vi.spyOn(navigator, 'language', 'get').mockReturnValue('it-IT');
  await sixSeconds();
  expect(question()).not.toBeNull();
  await qzSetLang('de');
  expect(question()).toBeNull();
  phone.mockRestore();
});

test('large text is there again after a restart', () => {
  const root = document.documentElement.classList;
  for (const big of [true, false]) {
    v37Big(big);
    // Puts the page into the opposite of what was chosen, so only startBig, reading the stored
    // choice, can set it right.
    root.toggle('qz-big2', !big);
    startBig();
    expect(root.contains('qz-big2')).toBe(big);
  }
});

test('a text of the server that is missing is translated by the team, and the phone shows it', async () => {
  const sleeping = { path: 'events', status: 503, error: 'The tide gauge is asleep' };
  await town.fail(sleeping);
  await qzSetLang('it');
  // Turns the rejected request into a value and gives its message, which is the text as the phone
  // would show it.
  const told = async (): Promise<string> =>
    ((await api('GET', 'events').catch(error => error)) as Error).message;
  expect(await told()).toBe('The tide gauge is asleep');
  // Reported twice on purpose: the count of 1 below shows that one phone's repeat is not added.
  reportMissing();
  reportMissing();
  const admin = await town.as('admin@zandrel.example');
  const missing = () => admin.ask('GET', 'admin/i18n-missing/it');
  await vi.waitFor(async () => expect(await missing()).toEqual([{ en: 'The tide gauge is asleep', n: 1 }]));
  await admin.ask('POST', 'admin/i18n/it', { en: 'The tide gauge is asleep', tx: 'Il mareografo dorme' });
  // What was read a moment ago is not read again.
  await vi.waitFor(async () => {
    await teamWordsSoon();
    expect(await told()).toBe('Il mareografo dorme');
  });
  // Once translated, the text has to leave the team's list as well.
  expect(await missing()).toEqual([]);
});

test('what somebody wrote is shown in the reader’s language and back, also without signal', async () => {
  signedIn(await town.as('guest@zandrel.example'));
  await qzSetLang('it');
  // Switches on the assistant alone, and the press then ends in a message that it cannot
  // translate. The next step turns the two settings round and gets a translation.
  SV.cfg = { ...SV.cfg!, yavo: true };
  openSheet(html`<div data-tr><p class="tr-src">${'Rush hour' as string}</p>${trBtn()}</div>`);
  const written = (): string => document.querySelector<HTMLElement>('.tr-src')!.innerText;
  await press('Traduci');
  await vi.waitFor(() => expect(document.getElementById('toast')!.innerText).toContain('non sa tradurre'));
  // A town without an assistant may translate, too.
  SV.cfg = { ...SV.cfg, yavo: false, translates: true };
  openSheet(html`<div data-tr><p class="tr-src">${'Thank you very much!' as string}</p>${trBtn()}</div>`);
  await press('Traduci');
  await vi.waitFor(() => expect(written()).toBe('Grazie mille'));
  // From here the app counts as without signal, so the original has to come from what the phone
  // still holds.
  SV.on = false;
  await press('Originale');
  await vi.waitFor(() => expect(written()).toBe('Thank you very much!'));
});

test('in French no line breaks before a sign or inside quotes', async () => {
  const { default: packs } = await import('words:packs');
  const parts = await Promise.all(Object.values(packs.fr!).map(load => load()));
  const words = parts.flatMap(part => Object.values(part.default));
  // Looks for an ordinary space before ; : ! ? » or %, or after «, where a line could break. A
  // no-break space in the same place passes.
  expect(words.filter(text => / [;:!?»%]|« /.test(text))).toEqual([]);
});

test('no row is left out of the parts that come with the screens', async () => {
  const { default: packs } = await import('words:packs');
  const parts = await Promise.all(Object.values(packs.de!).map(load => load()));
  // The English texts are the keys, gathered from all parts of the German pack. One part alone
  // would lack rows that belong to other screens.
  const come = new Set(parts.flatMap(part => Object.keys(part.default)));
  const files = import.meta.glob<Record<string, string[]>>('../*/words.json', {
    eager: true,
    import: 'default',
  });
  // Counts only rows that have something in the second place of their list, since an empty one has
  // nothing to bring.
  const rows = Object.values(files).flatMap(file => Object.keys(file).filter(english => file[english]![1]));
  // Compares to an empty list instead of a count, so a failure names the rows that were left out.
  expect(rows.filter(english => !come.has(english))).toEqual([]);
});
