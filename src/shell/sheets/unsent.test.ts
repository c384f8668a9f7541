/*
 * Checks when leaving a sheet asks about unsent input, and where back leads after a form was sent
 * or an outcome was shown. The page is set up once for all tests, so each one closes what it
 * opened, or its sheet would carry over into the next.
 */
import { expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { sendForm } from '../../server/requests/send-form';
import { qzBack } from '../back/back';
import { type Html, html } from '../markup';
import { openOutcome } from './sheet-stack';
import { closeSheet, isOpen, openSheet } from './sheets';
import { formSent } from './unsent';

openWith();

const lines = html`<form><input name="title" value="Dhow"><textarea name="body"></textarea></form>`;

/** Opens a sheet and types into its last field; gives its form. */
function typing(markup: Html, ...texts: string[]): HTMLFormElement {
  openSheet(html`<h2>Write</h2>${markup}`);
  const form = document.querySelector<HTMLFormElement>('#sheet form')!;
  const field = [...form.querySelectorAll<HTMLInputElement>('input, textarea')].at(-1)!;
  for (const text of texts) {
    // A value set by script fires no event, so input is dispatched by hand; it bubbles because the
    // listener sits on the window, not on the field.
    field.value = text;
    field.dispatchEvent(new Event('input', { bubbles: true }));
  }
  return form;
}

const beside = (): void => document.getElementById('sheet')!.click();

test.each([
  ['the cross', () => press('Close')],
  ['a tap beside it', beside],
  ['back', qzBack],
])('%s asks before words are lost, and closes the sheet the second time', async (_, close) => {
  typing(lines, 'Half an hour of words');
  const begun = performance.now();
  // The clock is held, so the second close comes 0 ms after the first, which is not over the 500
  // of TOO_SOON, and asks again. At 600 ms the next one counts as the answer.
  const now = vi.spyOn(performance, 'now').mockReturnValue(begun);
  await close();
  await close();
  expect(isOpen('sheet')).toBe(true);
  expect(document.querySelector('#toast')!.textContent).toContain('not saved yet');
  now.mockReturnValue(begun + 600);
  await close();
  await expect.poll(() => isOpen('sheet')).toBe(false);
  now.mockRestore();
});

test.each([
  ['nothing was typed', lines, []],
  ['it was taken out again', lines, ['Oh', '']],
  ['only a search was typed', html`<form><input><input type="search"></form>`, ['dhow']],
  ['one short line stands alone', html`<form><input name="code"></form>`, ['QZ17']],
  [
    'the form keeps by itself what is typed',
    html`<form data-keeps data-on-input="[]"><textarea></textarea></form>`,
    ['Hello'],
  ],
])('nobody is asked when %s', async (_, markup, texts) => {
  // Typing Oh and then an empty text brings the field back to its drawn value, so the mark goes
  // again. A search matches neither WORDS nor CHOICES, and the lone code field counts 1 where
  // isWork needs more than 1.
  typing(markup, ...texts);
  await press('Close');
  expect(isOpen('sheet')).toBe(false);
});

const title = () => document.querySelector('#sheet h2')!.textContent;

test('back leads past a form that was sent, also while its answer is still drawn', async () => {
  openSheet(html`<h2>My trips</h2>`);
  const form = typing(html`<form><textarea></textarea><button>Send</button></form>`, 'Two friends');
  await sendForm(form, '', async () => openSheet(html`<h2>Links sent</h2>`));
  qzBack();
  expect(title()).toBe('My trips');
  qzBack();
});

test('back leads past what was shown of the same ride before, and past the call for help from there', () => {
  openSheet(html`<h2>My trips</h2>`);
  const ride = (stands: Html) => openOutcome(html`<div data-about="ride"><h2>${stands}</h2></div>`);
  ride(html`Finding your boat`);
  openSheet(html`<div data-about="ride"><h2>Emergency</h2></div>`);
  qzBack();
  expect(title()).toBe('Finding your boat');
  openSheet(html`<div data-about="ride"><h2>Emergency</h2></div>`);
  // The outcome comes while the call for help covers the first one; back must then skip both, as
  // all three are about the same ride.
  ride(html`Cancelled`);
  qzBack();
  expect(title()).toBe('My trips');
  qzBack();
});

test('a page that is read anew keeps what was typed in another of its forms, until it has closed', () => {
  const page = html`<h2>Prices</h2><form data-on-submit="add"><input name="title"><input name="kes"><input type="radio" name="stars" value="2"><input type="radio" name="stars" value="5" checked></form>`;
  openSheet(page);
  const field = () => document.querySelector<HTMLInputElement>('#sheet [name="title"]')!;
  field().value = 'High season';
  field().dispatchEvent(new Event('input', { bubbles: true }));
  // The click marks only the radio with value 2. Its key holds name and value, so ticking it again
  // in the new markup also unticks 5, the drawn default.
  document.querySelector<HTMLElement>('#sheet [value="2"]')!.click();
  openSheet(page);
  expect([field().value, new FormData(field().form!).get('stars')]).toEqual(['High season', '2']);
  closeSheet();
  openSheet(page);
  expect(field().value).toBe('');
  closeSheet();
});

test('what has arrived is not asked about', async () => {
  // The words still stand in the field; what lets the sheet close is that formSent removes the
  // marks of the form and its fields.
  formSent(typing(lines, 'Half an hour of words'));
  await press('Close');
  expect(isOpen('sheet')).toBe(false);
});
