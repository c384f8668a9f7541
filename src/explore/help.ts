import './help.css';
import { dangerIn } from '../places/danger/danger';
import { EVERYWHERE, townNumbers } from '../server/copies/emergency-numbers';
import { type Html, html, label } from '../shell/markup';
import { type Action, call, tap } from '../shell/operations-table';
import { dial } from '../shell/parts/parts';
import { serverText } from '../shell/text/words';
import type { Word } from '../words';
import type { SearchScreen } from './search-screen/results';
import { above, closing } from './search-screen/rows';

/** Whoever needs help finds whom to call and who helps, above everything else; nothing is said, and nothing hidden. */

const WAYS: [name: Word, open: Action][] = [
  ['Emergency', call('v335Health', 'sos')],
  ['Doctor & hospital', call('v335Health', 'doc')],
  ['Pharmacy', call('v335Health', 'rx')],
];

/** So many lines of the town stand there, those that its operator has given first. */
const LINES = 4;

/** The numbers and the ways; `first` is done before one opens. */
export const help = (...first: Action[]): Html =>
  html`<section class="help" aria-label="Emergency"><p>${EVERYWHERE.map(one => dial(one, html`Call ${one}`))}</p><p>${townNumbers()
    .slice(0, LINES)
    .map(({ name, phone }) =>
      dial(phone, html`${serverText(name)}`, serverText(name)),
    )}</p><div>${WAYS.map(([name, open]) => html`<button ${tap(...first, open)}>${label(name)}</button>`)}</div></section>`;

/** The same over what the search finds. */
export const withHelp = (screen: SearchScreen, text: string): SearchScreen | undefined =>
  dangerIn(text)
    ? { ...screen, rows: above([help(closing)], screen.rows), count: screen.count + WAYS.length }
    : undefined;
