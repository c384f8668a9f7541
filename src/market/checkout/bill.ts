import './bill.css';
import { nice } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { money0 } from '../../shell/text/text';
import type { Thing } from '../types';

const row = (title: Html | string, amount: number, day = ''): Html =>
  html`<p><span>${title}${day && html`<small>${nice(day)}</small>`}</span><span>${money0(amount)}</span></p>`;

const rows = (things: Thing[]): Html[] =>
  things.map(({ title, day, amount }) => row(html`<b>${title}</b>`, amount, day ?? ''));

/** What is bought, line by line, with delivery and sum when they are given; what is only asked for stands apart. */
export function bill(things: Thing[], delivery?: number, total?: number): Html {
  const asked = things.filter(thing => thing.asked);
  return html`<section class="bill">${rows(things.filter(thing => !thing.asked))}${
    delivery !== undefined && row(html`Delivery`, delivery)
  }${total !== undefined && html`<p class="sum"><span>Total</span><b>${money0(total)}</b></p>`}${
    asked.length > 0 && html`<h3>Sent as requests: you pay when they say yes</h3>${rows(asked)}`
  }</section>`;
}
