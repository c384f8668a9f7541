/*
 * Checks when words typed into a form return in its next drawing, and when they are gone for good.
 * The tests type into a form, let it end in some way, draw it anew and look at it after a wait.
 * Old and new form are matched by the key made from their submit operation, so both have to name
 * the same one. Whoever is signed in at the drawing decides whose words may appear.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { openWith } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { html } from '../../shell/markup';
import { call, on, self } from '../../shell/operations-table';
import { insert } from '../../shell/page';
import { fieldError } from '../../shell/parts/form';
import { k26UndoGo } from '../../shell/parts/undo-bar';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { formReturns, formSends, putIn } from '../../shell/sheets/unsent';
import { installServer } from '../install';
import { tellLeftOpen } from '../requests/left-open';
import { oneTap } from '../requests/one-tap';
import { forgetPerson, signedIn } from './account';
import { keepWords } from './kept-words';
import { askOwnName } from './own-name';
import { sessionEnds } from './person';

openWith(installServer, keepWords);

/** The same form, opened anew. */
function opened(): HTMLTextAreaElement {
  // Two forms with this key must not stand together: fill gives the words to the first it meets
  // and takes the key out of `left`.
  document.querySelector('#words')?.remove();
  const form = html`<form id="words" ${on('submit', 'postReq', self)}><textarea name="text"></textarea></form>`;
  return insert(document.body, 'append', form).querySelector('textarea')!;
}

function type(field: HTMLTextAreaElement, text: string): void {
  field.value = text;
  // Setting `value` by code fires no event, and keepWords listens on the window, so this one has
  // to bubble.
  field.dispatchEvent(new Event('input', { bubbles: true }));
}

/** Words come back a moment after their form was drawn. */
const aMomentLater = <T>(field: T): Promise<T> => new Promise(done => setTimeout(() => done(field), 400));

beforeEach(() => {
  forgetPerson();
  closeSheet();
});

/** What its operation does changes nothing here. */
const roof = html`<form novalidate ${on('submit', 'closeSheet', 'sheet2')}><select name="cat" ${on('change', 'closeSheet', 'sheet2')}><option value="">–</option><option>boats</option></select><textarea name="text"></textarea><input type="hidden" name="photo"></form>`;

/** Writes into a form on a sheet; gives it. */
function write(): HTMLFormElement {
  openSheet(roof);
  const form = document.querySelector<HTMLFormElement>('#sheet form')!;
  const list = form.elements.namedItem('cat') as HTMLSelectElement;
  list.value = 'boats';
  list.dispatchEvent(new Event('input', { bubbles: true }));
  for (const text of ['Two boards', 'Two boards are loose']) type(form.querySelector('textarea')!, text);
  putIn(form.elements.namedItem('photo') as HTMLInputElement, 'roof.jpg');
  return form;
}

// A submit with signal counts as perhaps arrived, and closing the sheet then forgets the words. An
// invalid field or the question for a name undoes that, so the third and fourth rows keep them.
// The last row expects three empty values joined: ', , '.
test.each<[string, (form: HTMLFormElement) => void, string]>([
  ['is there when the app has closed its sheet', () => {}, 'boats, Two boards are loose, roof.jpg'],
  ['is there when its screen is drawn anew', form => form.remove(), 'boats, Two boards are loose, roof.jpg'],
  [
    'is there when it was not sent for want of something',
    form => {
      form.requestSubmit();
      fieldError(form, 'text', 'Your message');
    },
    'boats, Two boards are loose, roof.jpg',
  ],
  [
    'is there when its person was asked who they are instead',
    form => {
      form.requestSubmit();
      askOwnName(call('closeSheet', 'sheet2'));
    },
    'boats, Two boards are loose, roof.jpg',
  ],
  ['is gone when it was sent', form => form.requestSubmit(), ', , '],
])('what was written, with what was chosen, %s', async (_, ends, stands) => {
  ends(write());
  closeSheet();
  openSheet(roof);
  await aMomentLater(undefined);
  const given = new FormData(document.querySelector<HTMLFormElement>('#sheet form')!);
  expect([...given.values()].join(', ')).toBe(stands);
});

test('a sheet with words that were left says so once, also when it is opened twice in a row', async () => {
  write();
  closeSheet();
  for (const _ of ['first', 'again']) {
    // The second round opens the sheet without closing it first; the line must neither vanish nor
    // stand there twice.
    openSheet(roof);
    await aMomentLater(undefined);
    expect(document.querySelector('#sheet')!.textContent.match(/Not saved yet/g)).toHaveLength(1);
  }
  document.querySelector<HTMLFormElement>('#sheet form')!.requestSubmit();
});

test('what comes back unsent when somebody else is there waits for whoever wrote it', async () => {
  const town = freshTown();
  const [guest, host] = [await town.as('guest@zandrel.example'), await town.as('host@zandrel.example')];
  signedIn(guest);
  const field = opened();
  type(field, 'The step is loose');
  formSends(field.form!, true);
  forgetPerson();
  signedIn(host);
  // The host is signed in by now, but `writers` still names the guest for this form, so its words
  // are put among the guest's.
  formReturns(field.form!, true);
  // The field is empty before fill has run, so polling for '' would pass at once; absence needs
  // the whole wait.
  expect((await aMomentLater(opened())).value).toBe('');
  signedIn(guest);
  const again = opened();
  await vi.waitFor(() => expect(again.value).toBe('The step is loose'));
});

test('words that did not arrive and are sent from the bar do not come back in their form', async () => {
  const town = freshTown();
  signedIn(await town.as('guest@zandrel.example'));
  // Field and request share one text, because forgetSent finds the kept form by comparing texts.
  const body = 'Two kayaks for Saturday';
  const field = opened();
  type(field, body);
  formSends(field.form!, true);
  await town.fail({ path: 'requests', drop: 'before', times: 1 });
  await expect(oneTap('requests', { cat: 'food', body })).rejects.toThrow();
  // It was closed meanwhile.
  field.form!.remove();
  // The form is off the page, so its return marks the key for filling: the words would reappear
  // below if they were still kept.
  formReturns(field.form!, true);
  void tellLeftOpen();
  await vi.waitFor(() => expect(document.querySelector('#k26un')).toHaveTextContent('Send it now'));
  k26UndoGo();
  await vi.waitFor(() => expect(document.querySelector('#toast')).toHaveTextContent('Sent'));
  expect((await aMomentLater(opened())).value).toBe('');
});

test('what is typed after the server has ended a sign-in is found by its person, and by nobody else', async () => {
  const town = freshTown();
  const [guest, host] = [await town.as('guest@zandrel.example'), await town.as('host@zandrel.example')];
  signedIn(guest);
  const field = opened();
  type(field, 'The step');
  sessionEnds();
  type(field, 'The step is loose');
  // The first round has nobody signed in, the second the host; neither may see the guest's words.
  for (const next of [() => {}, () => signedIn(host)]) {
    next();
    const { value } = await aMomentLater(opened());
    expect(value).toBe('');
  }
  signedIn(guest);
  const again = opened();
  await vi.waitFor(() => expect(again.value).toBe('The step is loose'));
});
