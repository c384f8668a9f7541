import { type Html, html, type Part } from '../markup';

/** Gold leads on, and the main one of a sheet is found as such. */
type Look = 'gold' | 'main' | false;

/** When a button is there, what it says and does, and its look. One that stands elsewhere, too, knows all of it by itself. */
export type ButtonRow<T> =
  | [
      when: (one: T) => unknown,
      says: (one: T) => Html,
      does: (one: T) => Html,
      look?: Look | ((one: T) => Look),
    ]
  | ((one: T) => Part | Part[]);

/** The buttons for something as it stands now, in the order of their rows. */
export const buttonsFor = <T>(rows: readonly ButtonRow<T>[], one: T, size: 'wide' | '' = ''): Html =>
  html`${rows.map(row => {
    if (typeof row === 'function') return html`${row(one)}`;
    const [when, says, does, look] = row;
    const looks = typeof look === 'function' ? look(one) : look;
    return (
      Boolean(when(one)) &&
      html`<button class="btn ${looks && 'gold'} ${size}" ${looks === 'main' && html`data-main`} ${does(one)}>${says(one)}</button>`
    );
  })}`;
