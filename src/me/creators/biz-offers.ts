/*
 * Shows a business its offers to creators, each with the deals that came of it, above a form for a
 * new one. One business key, `of`, is fixed when the page opens and runs through the request, the
 * heading and the form. The deals are drawn by the card that v330DealCard provides, with the
 * wording for a business handed in from here.
 */
import './creators.css';
import { needAccount } from '../../server/account/need-account';
import { ofBusiness, workedOn } from '../../server/account/of-business';
import { whichBusiness } from '../../server/account/own-business';
import { openPage } from '../../server/requests/open-page';
import { SV } from '../../server/state';
import { type Html, html, label } from '../../shell/markup';
import { call, on, self } from '../../shell/operations-table';
import { field } from '../../shell/parts/form';
import { empty, sheetHead } from '../../shell/parts/parts';
import { xOffline } from '../../shell/toast';
import type { Word } from '../../words';
import { v330DealCard } from './deal-card';
import type { DealStatus, OwnCreatorOffer } from './types';

/** What a business offers to people who make reels and photos. */

const STATES: Record<DealStatus, Word> = {
  applied: 'Applied — accept or say no',
  accepted: 'Accepted — agree the rights',
  agreed: 'Agreed — they post',
  posted: 'Posted — check and mark done',
  done: 'Done',
  declined: 'Declined',
};

/**
 * The default is worked out at each call, so without an argument the page opens for the business
 * being worked on at that moment. Being offline is checked before the account, and either one ends
 * the call before anything is requested.
 */
export function v330BizOffers(of = workedOn()): Promise<void> | void {
  if (!SV.on) return void xOffline();
  if (!needAccount(call('v330BizOffers'))) return;
  // The form gets the same `of` as the request, so a new offer belongs to the business whose list
  // is on the page, even if another is chosen meanwhile.
  return openPage<OwnCreatorOffer[]>(
    ofBusiness(of, 'provider/creator-offers'),
    offers =>
      html`${sheetHead(html`🎬 Offers to creators`, { sub: whichBusiness(of) })}${offers.map(card)}<h3>New offer</h3>${form(of)}<p class="mut cr-m">Use their work only as the rights say. Never copy reels or photos without a deal.</p>`,
  );
}

/**
 * The count takes in every deal of the offer, declined ones too. Any status other than "open"
 * reads as taken.
 */
const card = ({ title, status, deals }: OwnCreatorOffer): Html =>
  html`<details open><summary><b>${title}</b> · ${html`${deals.length} applied`} · ${
    status === 'open' ? label('Open|state') : html`taken`
  }</summary>${
    deals.length ? deals.map(deal => v330DealCard(deal, STATES, false)) : empty(html`No one yet.`, false)
  }</details>`;

/**
 * Shared by the three one-line texts; the rights have the same limit written into their own
 * textarea.
 */
const long = html`maxlength="400"`;

/**
 * The example under the rights is a placeholder: it is not sent, and an untouched field stays
 * empty. Spots start at 1, with a range of 1 to 50. Because of novalidate the browser does not
 * hold back a submit over that range, while maxlength still limits what can be typed.
 */
const form = (of: string): Html =>
  html`<form novalidate ${on('submit', 'v330OfferGo', of, self)}>${field('text', 'title', 'Title', {
    placeholder: '2 nights for 3 reels',
    enter: 'next',
    more: long,
  })}${field('text', 'offer', 'You give', { enter: 'next', more: long })}${field(
    'text',
    'wants',
    'You want',
    {
      enter: 'next',
      more: long,
    },
  )}<label class="field">Rights (written clearly)<textarea name="rights" rows="3" maxlength="400" placeholder="We may repost with credit for a year. The maker keeps the rights. No paid adverts without asking."></textarea></label><div class="x-two">${field(
    'text',
    'window',
    'When',
    { placeholder: 'Jan–Mar', enter: 'next', more: html`maxlength="80"` },
  )}${field('whole', 'spots', 'Spots', { value: '1', more: html`min="1" max="50"` })}</div><button class="btn gold wide">Post the offer</button></form>`;
