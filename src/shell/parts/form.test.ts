/*
 * Puts small forms into the page and checks where an error stands, how it is heard and when it
 * goes, and what becomes of typed numbers. The first three tests call `fieldError` themselves. The
 * last group leaves everything to the listeners of `watchNumbers`, so there typing, leaving the
 * field and pressing Save set it off.
 */
import { beforeAll, describe, expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import './parts.css';
import { html } from '../markup';
import { insert } from '../page';
import { field, fieldError, input, typed, watchNumbers } from './form';

test.each([
  ['the button', 'button'],
  ['the keyboard’s own key', 'input'],
])('An error after sending with %s is heard once', (_, pressed) => {
  const form = insert(
    document.body,
    'append',
    html`<form>${field('text', 'name', html`Name`)}<button type="button">Send</button></form>`,
  ) as HTMLFormElement;
  const heard: unknown[] = [];
  // Focus is set before the listener is there, so this step is not heard. From the button,
  // `fieldError` moves focus and the description is heard; from the field itself no focus moves,
  // and `role="alert"` has to speak instead.
  form.querySelector<HTMLElement>(pressed)!.focus();
  // Who comes to a field hears what describes it.
  form.addEventListener('focusin', ({ target }) =>
    heard.push(document.getElementById((target as Element).getAttribute('aria-describedby')!)?.textContent),
  );
  fieldError(form, 'name', html`Write its name`);
  heard.push(...[...form.querySelectorAll('[role="alert"]')].map(alert => alert.textContent));
  expect(heard).toEqual(['Write its name']);
  expect(document.activeElement).toBe(input(form, 'name'));
  form.remove();
});

test.each(['two-fields', 'x-two'])('in a row “%s” an error stands under both fields, which stay', row => {
  const form = insert(
    document.body,
    'append',
    html`<form style="width: 300px"><div class="${row}">${field('price', 'price', html`Price`)}${field('text', 'left', html`Left`)}</div></form>`,
  ) as HTMLFormElement;
  const place = (name: string) => input(form, name).getBoundingClientRect();
  const before = place('left').left;
  fieldError(form, 'price', html`Type the price in whole shillings`);
  const note = form.querySelector('.field-e')!.getBoundingClientRect();
  expect([place('left').left, place('left').top]).toEqual([before, place('price').top]);
  expect(note.top).toBeGreaterThanOrEqual(place('left').bottom);
  // The note is put after the first `.field`, inside the row, so it has to span both columns
  // instead of taking one.
  expect(note.width).toBe(form.clientWidth);
  form.remove();
});

test('a field that is put right leaves the reason that stands under a whole list', () => {
  const form = insert(
    document.body,
    'append',
    html`<form>${field('price', 'price', html`Price`)}<p class="field-e">Name each option</p></form>`,
  ) as HTMLFormElement;
  const reasons = () => [...form.querySelectorAll('.field-e')].map(one => one.textContent);
  fieldError(form, 'price', html`Type the price in whole shillings`);
  expect(reasons()).toEqual(['Type the price in whole shillings', 'Name each option']);
  // `clearErrors` removes only reasons with an id; the one under the list has none and stays.
  input(form, 'price').dispatchEvent(new Event('input'));
  expect(reasons()).toEqual(['Name each option']);
  form.remove();
});

describe('a number', () => {
  const page = () =>
    insert(document.body, 'append', html`<form novalidate>${FIELDS}<button>Save</button></form>`);
  const FIELDS = [
    field('price', 'price', html`Price`),
    field('whole', 'people', html`People`, { more: html`min="1" max="60"` }),
    field('text', 'kg', html`Kilos`, { more: html`inputmode="decimal"` }),
  ];
  // These listeners sit on the window and serve the forms of all cases. Theirs for `submit`
  // captures, so it can stop a form before the form's own listener runs.
  beforeAll(watchNumbers);

  // The third column is either what is sent or what the field asks for. "0" is a number but below
  // the `min` of 1, so it is refused like "500-600"; an empty price passes, as the field is not
  // required.
  test.each([
    ['price', '', ''],
    ['price', 'KES 1,500/-', '1500'],
    ['price', '5k', 'Type the price in whole shillings'],
    ['people', '12', '12'],
    ['people', '500-600', 'Type a whole number from 1 to 60'],
    ['people', '0', 'Type a whole number from 1 to 60'],
    ['kg', '2,5', '2.5'],
    ['kg', '2.5k', 'Type a number'],
  ])('in the field “%s”, “%s” gives: %s', async (name, text, given) => {
    const form = page() as HTMLFormElement;
    const sent: string[] = [];
    form.addEventListener('submit', event => {
      event.preventDefault();
      sent.push(typed(form, name));
    });
    const says = () => form.querySelector('.field-e')?.textContent;
    const isWrong = given.startsWith('Type');
    // Without a text the field is only entered and left.
    await userEvent.type(input(form, name), text || '{Tab}');
    await userEvent.tab();
    // Also where no form is ever sent.
    expect(says()).toBe(isWrong ? given : undefined);
    form.querySelector('button')!.click();
    // A refused text stays as it was typed and nothing is sent. An accepted one stays too: the
    // field keeps "KES 1,500/-", and only `typed` makes 1500 of it.
    expect([sent, says(), input(form, name).value]).toEqual(
      isWrong ? [[], given, text] : [[given], undefined, text],
    );
    form.remove();
  });
});
