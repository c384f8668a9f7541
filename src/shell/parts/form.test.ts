import { expect, test } from 'vitest';
import './parts.css';
import { html } from '../markup';
import { insert } from '../page';
import { field, fieldError, filled, input } from './form';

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
  expect(note.width).toBe(form.clientWidth);
  form.remove();
});

test.each([
  ['', true],
  ['KES 1,500/-', true],
  ['cheap', false],
])('a form with the price “%s” is sent: %s', (price, sent) => {
  const form = insert(
    document.body,
    'append',
    html`<form>${field('price', 'price', html`Price`, { value: price })}</form>`,
  ) as HTMLFormElement;
  expect(filled(form)).toBe(sent);
  form.remove();
});
