/*
 * Shows a sheet of sample voyages that are plain text, with no booking behind them. The examples
 * are built anew at each opening, and the line under the heading is the season note that the
 * advice for sails gives for a voyage. The way onward is a mail link at the foot, which appears
 * when the settings hold a mail address.
 */
import './sails-around.css';
import { settings } from '../../server/link/settings';
import { type Html, html } from '../../shell/markup';
import { sampleMark, sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { k29T } from '../../shell/text/words';
import { k23Note } from '../sails/advice';

/** What several days at sea will offer, before any captain lists them. */

const EXAMPLES = (): [title: Html, about: Html, text: Html][] => [
  [
    html`Kiwayu and the northern islands`,
    html`2 to 3 days · A sailing dhow with crew and cook`,
    html`North past Pate to Kiwayu, with reef, dunes and a night at anchor or in a banda.`,
  ],
  [
    html`Pate, Siyu and Faza`,
    html`A long day or overnight · Allow an hour at each site`,
    html`The old stone towns of Pate island. The crossing needs a sailing dhow and a long day, or a boat of 40 hp or more.`,
  ],
  [
    html`Zandrel to Zanzibar by dhow`,
    html`6 to 8 days, in season · Only with a licensed captain and crew`,
    html`The old trade route down the coast by Kipini, Malindi, Kilifi, Mombasa and Pemba. It needs the right wind, papers for Tanzania and a seaworthy, licensed vessel.`,
  ],
];

/**
 * The subject is translated first and encoded after, since spaces, accents or an ampersand in any
 * language would otherwise break the link or cut the subject short.
 */
const mailTo = (): string =>
  `mailto:${settings.mail}?subject=${encodeURIComponent(k29T('A voyage from Zandrel'))}`;

/** Examples of voyages; none can be booked yet. */
export const k23Voy = (): void =>
  openSheet(
    html`${sheetHead(html`Voyages ${sampleMark(true)}`, {
      sub: k23Note('voyage'),
    })}<p class="mut">These are examples of what a voyage page will hold. No captain has listed one yet, so there is no price and nothing to book.</p>${EXAMPLES().map(
      ([title, about, text]) =>
        html`<article class="x-box sl-voy"><h3>${title}</h3><small>${about}</small><p>${text}</p></article>`,
    )}${settings.mail && html`<a class="btn gold wide" href="${mailTo()}">Ask the team about a voyage</a>`}`,
  );
