/*
 * Shows the fixed phrasebook in a sheet at once, without asking the server; phraseRows gets no
 * list of recordings, so no phrase is marked as recorded.
 */
import { html } from '../../shell/markup';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { PHRASES } from './phrases';
import { phraseRows } from './rows';

export const openPhrasebook = (): void =>
  openSheet(
    html`${sheetHead(html`Swahili phrasebook`, {
      sub: html`Tap the speaker to hear it. Zandrel people will love that you tried.`,
    })}${phraseRows(PHRASES)}`,
  );
