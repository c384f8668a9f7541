import { expect, test } from 'vitest';
import { html } from '../markup';
import { insert } from '../page';
import { field, fieldError, input } from './form';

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
