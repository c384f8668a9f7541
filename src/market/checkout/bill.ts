/*
 * Builds the list of things on a checkout's bill as markup, splitting them by `asked` so that
 * requests get their own heading below the total. It adds up nothing itself: amounts, delivery and
 * total are printed as the caller gives them.
 */
import type { Thing } from './types';
import './bill.css';
import { nice } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { money0 } from '../../shell/text/money';
import { joined } from '../../shell/text/text';

const row = (title: Html | string, amount: number, about = ''): Html =>
  html`<p><span>${title}${about && html`<small>${about}</small>`}</span><span>${money0(amount)}</span></p>`;

/**
 * The small line under a title joins day and note; a thing already paid has that said beside its
 * title.
 */
const rows = (things: Thing[]): Html[] =>
  things.map(({ title, note, day, amount, paid }) =>
    row(html`<b>${title}</b>${paid && html` · ${html`Paid`}`}`, amount, joined(day && nice(day), note)),
  );

/** What is bought, line by line, with delivery and sum when they are given; what is only asked for stands apart. */
export function bill(things: Thing[], delivery?: number, total?: number): Html {
  const asked = things.filter(thing => thing.asked);
  // Delivery and total are tested against `undefined`, not for being zero, so a fee of 0 still
  // gets its row while a fee left out gets none.
  return html`<section class="bill">${rows(things.filter(thing => !thing.asked))}${
    delivery !== undefined && row(html`Delivery`, delivery)
  }${total !== undefined && html`<p class="sum"><span>Total</span><b>${money0(total)}</b></p>`}${
    asked.length > 0 && html`<h3>Sent as requests: you pay when they say yes</h3>${rows(asked)}`
  }</section>`;
}
