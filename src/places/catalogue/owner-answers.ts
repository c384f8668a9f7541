import { type Html, html } from '../../shell/markup';
import { fact } from '../../shell/parts/parts';
import { mixedText, serverText } from '../../shell/text/words';
import type { Told } from '../types';

/** What owners have answered, in rows under the words of the server. */
export const toldRows = (told: readonly Told[] = []): Html[] =>
  told.map(({ name, said }) =>
    fact(html`${serverText(name)}`, said.length ? said.map(mixedText).join(', ') : '✓'),
  );
