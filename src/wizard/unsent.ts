import { type Html, html } from '../shell/markup';
import { call } from '../shell/operations-table';
import { xRow } from '../shell/parts/rows';
import { unsent } from './queue';

/** Adds the drafts of this phone: they open without signal. */
export const withUnsent = (rows: Html[]): Html[] => [
  ...rows,
  ...unsent().map(({ id, title }) =>
    xRow(
      '📝',
      title ? html`${title}` : 'Your listing',
      call('qzwOpen', { id }),
      'Saved on this phone, sent a little later',
    ),
  ),
];
