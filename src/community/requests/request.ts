/*
 * Draws one request as a sheet and carries out what its asker decides there. The server's answer
 * chooses the view: with `mine` set the offers appear with their buttons, otherwise the viewer's
 * own offer, the offer form or the bare heading. Accepting reads the request again and redraws it
 * through the same `page`, while closing leads back to the asker's list. No request is kept
 * between calls.
 */
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { sendOnce } from '../../server/requests/send-form';
import { dotted, emblem, type Html, html, label } from '../../shell/markup';
import { call, run, self, tap } from '../../shell/operations-table';
import { callButton, empty, sheetHead, tag } from '../../shell/parts/parts';
import { backToSheet, sheetAgain } from '../../shell/sheets/sheet-stack';
import { money } from '../../shell/text/money';
import { toast } from '../../shell/toast';
import { about, stateText, wanted } from './board';
import { offerForm } from './offer';
import type { HelpRequest, RequestOffer } from './types';

/** One request: who asked chooses among the offers, others read it or make one. */

/** What is needed may be a whole story. */
const head = (request: HelpRequest): Html =>
  html`<div class="rq-h">${sheetHead(html`${emblem(request.emoji)} ${wanted(request)}`, {
    sub: dotted(about(request), stateText(request)),
  })}</div>`;

/**
 * A missing price and a price of 0 both give `false`, so the card names no amount instead of a
 * zero.
 */
const price = (offer: { price?: number }): Html | false =>
  !!offer.price && html`<b>${money(offer.price)}</b>`;

/**
 * `offerCard` calls this for a chosen offer. Either number may be missing, and then its button is
 * left out.
 */
function numbers({ shop }: RequestOffer): Html {
  const hello = encodeURIComponent('Hello — about my Marhalo Zandrel request');
  // A wa.me link takes digits alone, without plus, spaces or dashes: `+12 34-56` becomes `123456`.
  // The call button strips its number in the same way but puts the plus back.
  const whatsapp = shop.whatsapp?.replace(/\D/g, '');
  return html`${shop.phone && callButton(`+${shop.phone.replace(/\D/g, '')}`)}${
    whatsapp &&
    html`<button class="btn" ${tap('openExt', `https://wa.me/${whatsapp}?text=${hello}`)}>WhatsApp</button>`
  }`;
}

/**
 * Takes the request first, so that its result can go straight into `offers.map`. The request's id
 * travels with the offer's id because `reqAccept` reads the whole request again.
 */
const offerCard =
  ({ id, status }: HelpRequest) =>
  (offer: RequestOffer): Html => {
    const { shop, note } = offer;
    const chosen = offer.status === 'accepted';
    // A chosen offer shows the numbers, an unchosen one shows the choice while the request is
    // open, and after closing it shows neither. Choosing one offer leaves the button on the
    // others, so several can be chosen.
    return html`<article class="x-box rq-o"><header><h3>${shop.name}${shop.verified && html` ✓`}</h3>${price(offer)}</header>${
      note && html`<p class="rq-n">${note}</p>`
    }${chosen && tag(html`Chosen`, 'good')}<div class="x-buttons">${
      chosen
        ? numbers(offer)
        : status === 'open' &&
          html`<button class="btn gold" ${tap('reqAccept', offer.id, id, self)}>Choose this</button>`
    }<button class="btn" ${tap('openShop', shop.slug)}>View business</button></div></article>`;
  };

function ownRequest(request: HelpRequest): Html {
  // A missing `offer_list` counts as no offers. With `told` at 0 or missing, an open request does
  // not claim that businesses were told.
  const { id, status, told, offer_list: offers = [] } = request;
  return html`${head(request)}${
    offers.length
      ? offers.map(offerCard(request))
      : status === 'closed'
        ? empty(
            html`Nobody has made you an offer.`,
            html`<button class="btn gold" ${tap('reqForm')}>＋ Ask for something</button>`,
          )
        : empty(
            told
              ? html`No offers yet — businesses were told; check back soon.`
              : html`No offers yet. Businesses find your request in the list.`,
            false,
          )
  }${
    status === 'open' &&
    html`<button class="btn wide rq-e" ${tap('reqClose', id, self)}>Close the request</button>`
  }`;
}

function othersRequest(request: HelpRequest): Html {
  const { status, my_offer: offer, to } = request;
  // The form needs both an open request and a business in `to` that can make the offer. It brings
  // its own heading, so `head` is not added to it.
  if (!offer) return status === 'open' && to ? offerForm(to, request.id, request) : head(request);
  return html`${head(request)}<article class="x-box rq-o"><header><h3>Your offer</h3>${price(offer)}</header><p class="rq-n">${
    offer.note
  }</p><p class="mut">${
    offer.status === 'accepted'
      ? html`Chosen. They have your number and will call you.`
      : status === 'closed'
        ? html`The request has ended, and your offer was not chosen.`
        : html`The person who asked sees it and chooses.`
  }</p></article>`;
}

const page = (request: HelpRequest): Html => (request.mine ? ownRequest(request) : othersRequest(request));

export const reqView = (id: number): Promise<void> => openPage<HelpRequest>(`requests/${id}`, page);

export async function reqAccept(offer: number, id: number, button: HTMLButtonElement): Promise<void> {
  await sendOnce(button, async () => {
    const { name } = await api<{ name: string }>('POST', `offers/${offer}/accept`);
    toast(html`✅ You chose ${name} — they were told`, 3500);
    // This read must come after the accept call: it brings the new status, from which the card
    // draws `Chosen` and the numbers. The request already on the page would still show the choice.
    sheetAgain(page(await api<HelpRequest>('GET', `requests/${id}`)));
  });
}

export async function reqClose(id: number, button: HTMLButtonElement): Promise<void> {
  const closed = await sendOnce(button, () => api('POST', `requests/${id}/close`));
  // When the close has not gone through, there is no toast and no step back to the list.
  if (!closed) return;
  toast(html`${label('Closed|state')}`);
  backToSheet('rqMine');
  await run(call('reqMine'));
}
