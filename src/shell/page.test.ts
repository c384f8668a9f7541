/*
 * Checks that `redraw` keeps what somebody has chosen, typed or opened, and gives way where the
 * new markup says otherwise. Each case draws once, changes the live elements as a person would,
 * redraws and reads the page again.
 */
import { expect, test } from 'vitest';
import { type Html, html } from './markup';
import { draw, redraw } from './page';

/**
 * With `goes` left empty the empty option is the selected one, so each list begins with ''.
 */
const list = (codes: string[], people = ['', 'Asha', 'Omar'], goes = ''): Html =>
  html`<ul>${codes.map(
    code =>
      html`<li data-code="${code}"><input name="note"><select>${people.map(name => html`<option value="${name}" ${name === goes && 'selected'}>${name}</option>`)}</select></li>`,
  )}</ul>`;

// In the last case the lists began with '' and now begin with 'Asha', so Omar gives way in row B.
test.each<[what: string, next: Html, chosen: string[]]>([
  ['another row comes first', list(['C', 'A', 'B']), ['', '', 'Omar']],
  ['the row before it goes', list(['B']), ['Omar']],
  ['rows change places', list(['B', 'A']), ['Omar', '']],
  ['more is offered', list(['A', 'B'], ['', 'Juma', 'Omar']), ['', 'Omar']],
  ['it is offered no more', list(['A', 'B'], ['', 'Asha']), ['', '']],
  ['somebody else has chosen', list(['A', 'B'], ['', 'Asha', 'Omar'], 'Asha'), ['Asha', 'Asha']],
])('what was chosen and typed in a row of a list stays there when %s', (_, next, chosen) => {
  const place = document.createElement('div');
  draw(place, list(['A', 'B']));
  const row = place.querySelector('[data-code="B"]')!;
  // Sets the live value and not the `selected` attribute, so `redraw` can still tell what the list
  // began with.
  row.querySelector('select')!.value = 'Omar';
  row.querySelector('input')!.value = 'At noon';
  redraw(place.firstElementChild, next);
  expect([...place.querySelectorAll('select')].map(({ value }) => value)).toEqual(chosen);
  // No markup holds this text: it is here only if the same field has stayed.
  expect(place.querySelector<HTMLInputElement>('[data-code="B"] input')!.value).toBe('At noon');
  expect(place.querySelectorAll('li')).toHaveLength(chosen.length);
});

test.each<[what: string, drawn: boolean, by: boolean, next: boolean, stands: boolean]>([
  ['opened stays open', false, true, false, true],
  ['closed stays closed', true, false, true, false],
  ['opened closes when it is drawn closed', true, true, false, false],
])('a group that somebody has %s while its screen is drawn anew', (_, drawn, by, next, stands) => {
  const screen = (news: string, open: boolean): Html =>
    html`<div>${news}<details ${open && 'open'}><summary>Pay ${news}</summary><input></details></div>`;
  const place = document.createElement('div');
  draw(place, screen('cash', drawn));
  // Looked up each time: in the third case the `open` attribute differs, so a new element takes
  // the old one's place.
  const group = () => place.querySelector('details')!;
  group().open = by;
  redraw(place.firstElementChild, screen('by card', next));
  expect(group()).toHaveTextContent('Pay by card');
  expect(group().open).toBe(stands);
});
