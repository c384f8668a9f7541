/*
 * Shows the tipping guide, which openPage gets under the path 'tipping' and hands to page for
 * drawing.
 */
import './phrases.css';
import { openPage } from '../../server/requests/open-page';
import { type Html, html } from '../../shell/markup';
import { sheetHead } from '../../shell/parts/parts';
import { serverText } from '../../shell/text/words';
import type { TippingGuide } from '../help/types';

/**
 * serverText is for the words that come with the guide; the heading is the app's own. An empty
 * guide leaves the heading and the note.
 */
const page = ({ guide, note }: TippingGuide): Html =>
  html`${sheetHead(html`🤲 Tipping in Zandrel`)}${guide.map(
    ({ who, tip }) =>
      html`<article class="x-card tip"><b>${serverText(who)}</b><p>${serverText(tip)}</p></article>`,
  )}<p class="mut">${serverText(note)}</p>`;

/** What is usual to give, as the team wrote it. */
export const v330Tips = (): Promise<void> => openPage('tipping', page);
