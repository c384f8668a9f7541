import { nice } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { on, tap, value } from '../../shell/operations-table';
import { money0 } from '../../shell/text';
import { isShop, joined, type Shown, tickedLines } from '../cart/cart';
import { counted } from '../parts';
import { soon, V337, v337Bk } from './delivery';
import { type BookedPlace, type How, V337_VIL } from './drop';

/** Where the shopping goes, as a part of checkout. */

const shopOf = ({ item }: Shown): string => {
  const name = item.shop?.name || 'the shop';
  return item.area ? `${name} (${item.area})` : name;
};

const way = (how: How, title: string, sub: string, more: Html | false): Html => {
  const on = V337.dl.how === how;
  return html`<div class="pick ${on && 'on'}"><button type="button" class="pick-h" aria-pressed="${String(on)}" ${tap('v337DL', 'how', how)}><b>${title}</b><small>${sub}</small></button>${
    on && more
  }</div>`;
};

const placeField = (label: string, placeholder: string): Html =>
  html`<label class="field">${label}<input name="place" autocomplete="street-address" maxlength="150" enterkeyhint="done" placeholder="${placeholder}" value="${V337.dl.text}" ${on(
    'input',
    'dropText',
    value,
  )}></label>`;

const villages = (): Html =>
  html`<fieldset class="chooser"><legend>The village</legend>${V337_VIL.map(
    name =>
      html`<button type="button" aria-pressed="${String(V337.dl.area === name)}" ${tap('v337DL', 'area', name)}>${name}</button>`,
  )}</fieldset>`;

const timeField = (): Html =>
  html`<input type="datetime-local" name="when" aria-label="When" min="${soon()}" value="${V337.dl.when}" ${on(
    'change',
    'v337DL',
    'when',
    value,
  )}>`;

function here(): Html {
  const { lat, when } = V337.dl;
  return html`${placeField('The place', 'House or hotel, and the room')}${villages()}<button type="button" class="link" ${tap(
    'v337Pos',
  )}>${lat === null ? 'Or use my position' : '✓ Using my position'}</button><fieldset class="chooser"><legend>When</legend
  ><button type="button" aria-pressed="${String(!when)}" ${tap('v337DL', 'when', '')}>As soon as it is ready (about an hour)</button
  ><button type="button" aria-pressed="${String(Boolean(when))}" ${tap('v337DL', 'when', when || soon())}>At a time I choose</button>${
    when && timeField()
  }</fieldset>`;
}

const booked = (place: BookedPlace): Html => {
  const on = V337.dl.bk === place.key;
  return html`<button type="button" class="pick-b" aria-pressed="${String(on)}" ${tap('v337DL', 'bk', place.key)}><b class="no-sw">${place.title}</b><small>${joined(
    nice(place.date),
    place.time,
    place.by,
    place.src,
  )}</small></button>`;
};

function later(): Html {
  const places = v337Bk();
  const chosen = places.some(({ key }) => key === V337.dl.bk);
  return html`${places.map(booked)}<button type="button" class="pick-b" aria-pressed="${String(!chosen)}" ${tap('v337DL', 'bk', '')}><b>${
    places.length ? 'Another place and time' : 'A place and a time'
  }</b><small>A jetty, a beach, a friend's house</small></button>${
    chosen
      ? html`<p class="mut">It is handed over there about half an hour before, with your hand-over code.</p>`
      : html`${placeField('The place', 'Shela jetty, the beach by the fort, Mama Halima’s house…')}${villages()}<label class="field">When${timeField()}</label>`
  }`;
}

/** What is missing for a price. */
export const TELL_US = 'Tell us the place and the village';

/** What bringing it costs, or why that cannot be told yet. */
export function feeBox(): Html | false {
  if (V337.dl.how === 'pickup') return false;
  const { quote } = V337;
  if (!quote) return html`<p class="fee mut" role="status">Working out the delivery price…</p>`;
  if (quote.fee === null) return html`<p class="fee" role="status">${quote.note || TELL_US}</p>`;
  const parts = joined(
    ...(quote.parts ?? []).map(({ label }) => label),
    quote.to && `to ${quote.to}`,
    'by the Marhalo Zandrel delivery team',
  );
  return html`<div class="fee" role="status"><p><b>Delivery</b><b>${money0(quote.fee)}</b></p><small>${parts}</small><small>The price follows the village, the tide and whether a boat is needed.</small></div>`;
}

export function v337DLHTML(): Html {
  const lines = tickedLines().filter(isShop);
  const shops = [...new Set(lines.map(shopOf))].join(', ');
  return html`<section class="drop"><h2>Your shopping: where should it go?</h2><p class="mut">${counted(
    lines.length,
    'product',
  )} from ${shops}. One list goes to one place.</p>${way('here', 'Bring it to where I am', 'Your house, hotel or room', V337.dl.how === 'here' && here())}${way(
    'later',
    'Send it to where I will be',
    'Your sail, your stay, or a place and a time',
    V337.dl.how === 'later' && later(),
  )}${way('pickup', 'I will pick it up', shops, false)}<div id="ckFee">${feeBox()}</div></section>`;
}
