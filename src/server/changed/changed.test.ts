import { expect, test } from 'vitest';
import { html } from '../../shell/markup';
import { draw } from '../../shell/page';
import { RequestFailure } from '../requests/failure';
import { sendForm } from '../requests/send-form';
import { saveRows, saveShared } from './changed';

/**
 * `lng: false` puts the longitude in one group with `lat` before it, so key order matters: the
 * pair is kept or replaced together.
 */
const NAMES = { name: 'Name', phone: 'Phone', lat: ['Where', () => 'on the map'], lng: false } as const;
const FROM = { name: 'Saida', phone: '0711', lat: 1, lng: 2, mark: 'a' };
const { mark: _, ...OLD } = FROM;

/** Saves into a record that has become `now` since it was read; gives what was sent last, and the dialog if there is one. */
async function saving(mine: Partial<typeof OLD>, now: Partial<typeof OLD>) {
  const sent: object[] = [];
  const saved = saveShared(FROM, { ...OLD, ...mine }, NAMES, async body => {
    sent.push(body);
    // The first send carries mark 'a' from `FROM` and fails here; only a body settled over the
    // newer record carries 'b' and gets through.
    if (body.mark !== 'b')
      throw new RequestFailure('refused', '', 409, { reason: 'changed', now: { ...OLD, ...now, mark: 'b' } });
    return body;
  });
  // With a conflict `saved` cannot settle before somebody answers, so the 20 ms let the dialog
  // appear instead of waiting forever.
  await Promise.race([saved, new Promise(done => setTimeout(done, 20))]);
  // `saved` is returned inside an object because an async function would otherwise wait for it.
  return { saved, sent, dialog: document.querySelector<HTMLDialogElement>('#qzchg') };
}

const button = (dialog: HTMLElement, text: string): HTMLButtonElement =>
  [...dialog.querySelectorAll('button')].find(one => one.textContent === text)!;

test('two people who changed different fields both keep theirs, without a question', async () => {
  const { saved, dialog } = await saving({ name: 'Duka la Saida' }, { phone: '0722', lng: 3 });
  expect(dialog).toBeNull();
  expect(await saved).toEqual({ name: 'Duka la Saida', phone: '0722', lat: 1, lng: 3, mark: 'b' });
});

test.each([
  ['own', { name: 'Duka la Saida', phone: '0733' }],
  ['there', { name: 'Saida & Sons', phone: '0733' }],
])('who changed the same field sees both and takes the %s', async (taken, result) => {
  const { saved, dialog } = await saving({ name: 'Duka la Saida', phone: '0733' }, { name: 'Saida & Sons' });
  expect(dialog!.textContent).toContain('This has been changed meanwhile');
  // Exactly two labels also prove that `phone`, changed on one side only, raises no question.
  expect([...dialog!.querySelectorAll('label')].map(({ textContent }) => textContent)).toEqual([
    expect.stringContaining('Saida & Sons'),
    expect.stringContaining('Duka la Saida'),
  ]);
  // Neither is chosen beforehand.
  expect(button(dialog!, 'Save')).toBeDisabled();
  // The click fires the form's change handler, which enables Save; without it the next click would
  // do nothing.
  dialog!.querySelector<HTMLInputElement>(`[value="${taken}"]`)!.click();
  button(dialog!, 'Save').click();
  expect(await saved).toMatchObject(result);
});

// Without a mark the record from the last argument is merged before the first send: `phone`
// differs only there and becomes '0722'.
test('where no marks are kept, what others have changed is read before saving', async () => {
  const there = { ...OLD, phone: '0722' };
  const saved = saveShared(
    { ...OLD, mark: undefined },
    { ...OLD, name: 'Duka la Saida' },
    NAMES,
    async body => body,
    async () => there,
  );
  expect(await saved).toMatchObject({ name: 'Duka la Saida', phone: '0722' });
});

test('who goes back has saved nothing, and their form still asks before it is left', async () => {
  draw(document.body, html`<form data-unsent><input name="name"><button>Save</button></form>`);
  const form = document.querySelector('form')!;
  let sent: object[] = [];
  const sending = sendForm(form, 'name', async () => {
    const all = await saving({ name: 'Duka la Saida' }, { name: 'Saida & Sons' });
    ({ sent } = all);
    button(all.dialog!, 'Back, save nothing').click();
    if (!(await all.saved)) return;
    expect.unreachable();
  });
  await sending;
  // One send means that only the refused attempt went out.
  expect([sent.length, document.querySelector('#qzchg')]).toEqual([1, null]);
  expect(form).toHaveAttribute('data-unsent');
});

test('in a list each row counts by itself: what colleagues add, change and take out stays so', async () => {
  type List = { rows: Record<string, string>; mark?: string };
  const from: List = { rows: { a: '1', b: '2', c: '3', d: '4' }, mark: 'a' };
  const now: List = { rows: { a: '1', b: '5', d: '4', e: '6' }, mark: 'b' };
  const saved = await saveRows(
    from,
    { a: '7', b: '2', c: '3', f: '8' },
    ({ rows }) => rows,
    () => 'Name',
    async (rows, mark) => {
      if (mark !== 'b') throw new RequestFailure('refused', '', 409, { reason: 'changed', now });
      return rows;
    },
  );
  // Own changes stay: `a` is '7', `f` is added, `d` is gone. Colleagues' changes stay too: `b` is
  // '5', `e` is added, `c` is gone. No row was changed by both, so nothing is asked.
  expect(saved).toEqual({ a: '7', b: '5', e: '6', f: '8' });
});
