/*
 * Draws one fixed sheet of planned features from constant texts; it sends no request and keeps no
 * state. The sheet is put together from two small builders, one for ideas that unfold in a
 * sequence and one for those that a sentence can tell. The sample mark in the head sets the sheet
 * apart from features that work. Another idea needs one more call to a builder, and its texts must
 * be known to Word or the type check refuses them.
 */
import '../tools.css';
import { type Html, html, label } from '../../shell/markup';
import { sampleMark, sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import type { Word } from '../../words';

/** Ideas for later, shown to admins as they will work. */

const steps = (title: Word, ...all: Word[]): Html =>
  html`<h3>${label(title)}</h3><ol class="bt-s">${all.map(step => html`<li>${label(step)}</li>`)}</ol>`;
/**
 * For an idea without an order of events: a heading and one paragraph, where the other builder
 * makes a numbered list.
 */
const idea = (title: Word, text: Word): Html => html`<h3>${label(title)}</h3><p>${label(text)}</p>`;

/** Shows admins how ideas for later would work. */
export const v350Samples = (): void =>
  openSheet(
    html`${sheetHead(html`${html`Coming next`}${sampleMark(true)}`, {
      sub: html`Only admins see this. It shows how each idea will work: no money moves and nobody is named. Stock on credit, payments held for a seller, taxes and eTIMS wait for legal and accounting advice.`,
    })}${steps(
      'Trade between vendors',
      'A guest pays a kitchen for an order.',
      'The app suggests ordering what is missing from a shop nearby, against the paid order.',
      'The shop delivers on the next round.',
      'The shop is paid first, out of the order.',
    )}${steps(
      'Group buying',
      'Several kitchens need the same goods.',
      'The app suggests one joint order from a wholesaler.',
      'Each kitchen says yes or no. Nothing is ordered by itself.',
    )}${steps(
      'Watch it being made',
      'The wood is chosen, with its first photo.',
      'Half carved: the buyer sees how it grows.',
      'Finished and packed, before it leaves the town.',
    )}${idea(
      'Voices of Zandrel',
      'Short recordings of people who tell about their street, their work and their songs.',
    )}${idea('Meet your captain', 'A minute of film in which the captain of your trip says hello.')}${idea(
      'Reliability badge',
      'For businesses that answer quickly and keep what they promise, counted from real bookings.',
    )}${idea('Jet ski rides', 'With a guide, a fixed route and away from swimmers, turtles and nets.')}`,
  );
