import { WAITS } from '../server/account/saves-itself';
import { type Html, html } from '../shell/markup';
import { call } from '../shell/operations-table';
import { xRow } from '../shell/parts/rows';
import { unsent } from './queue';

/** Adds the listings with changes that only this phone has: they open without signal. */
export const withUnsent = (rows: Html[]): Html[] => [
  ...rows,
  ...unsent().map(({ id, title, held, asks }) =>
    xRow(
      '📝',
      title ? html`${title}` : 'Your listing',
      call('qzwOpen', { id }),
      asks ? 'Changed by somebody else, too: choose what stays' : held ? 'Not saved yet' : WAITS['no answer'],
    ),
  ),
];
