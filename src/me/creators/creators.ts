/*
 * Lets somebody apply as a creator, apply for the offers of businesses and take a deal from step
 * to step, and lets a business post an offer. What is shown is drawn from fresh answers of the
 * server: an operation sends its change, says so in a toast and opens the page again instead of
 * changing the sheet in place. The cards of deals come from deal-card.ts, whose buttons and form
 * lead back here to v330Deal. Nothing about a deal is kept in this module between two taps.
 */
import './creators.css';
import { needAccount } from '../../server/account/need-account';
import { ofBusiness } from '../../server/account/of-business';
import { api } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { openPage } from '../../server/requests/open-page';
import { sendForm, sendOnce } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { dotted, type Html, html, label } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { field, typed } from '../../shell/parts/form';
import { empty, sheetHead } from '../../shell/parts/parts';
import { sure } from '../../shell/parts/sure';
import { toast, xOffline } from '../../shell/toast';
import type { Word } from '../../words';
import { v330DealCard } from './deal-card';
import type { CreatorOffer, CreatorProfile, DealAction, DealStatus } from './types';

/** Where people who make reels and photos meet businesses that want them. */

const STATES: Record<DealStatus, Word> = {
  applied: 'Waiting for the business',
  accepted: 'Accepted — agree the rights',
  agreed: 'Agreed — post, then add the links',
  posted: 'Posted — waiting for the business',
  done: 'Done',
  declined: 'Not this time',
};

/**
 * Has no word for a missing status, so whoever looks one up must first know that there is one, as
 * corner does.
 */
const PROFILE: Record<NonNullable<CreatorProfile['status']>, Word> = {
  waiting: 'The team is reading your profile',
  approved: 'Approved|profile',
};

/**
 * Gives false where SV.shop is null, so that the button is left out of the page.
 */
const forBusiness = (): Html | false =>
  SV.shop !== null &&
  html`<button class="btn gold wide" ${tap('v330BizOffers')}>For my business: offers to creators</button>`;

/**
 * The names of the fields are the ones v330CrApply reads, so a field renamed here must be renamed
 * there too. The name is filled in from the account if there is one.
 */
const application = (): Html =>
  html`<p class="x-text">Make reels and photos for Zandrel businesses in exchange for a stay, a trip or a fee. Every deal says in writing where the business may use your work and for how long — both of you agree before anything is posted.</p><form novalidate ${on(
    'submit',
    'v330CrApply',
    self,
  )}>${field('name', 'name', 'Name', { value: SV.user?.name, enter: 'next' })}<label class="field">Links (Instagram, TikTok, YouTube — one per line)<textarea name="links" rows="3" autocapitalize="none" spellcheck="false"></textarea></label>${field(
    'text',
    'audience',
    'Audience',
    {
      placeholder: 'e.g. 12k on Instagram, mostly Europe',
      enter: 'next',
      more: html`maxlength="200"`,
    },
  )}${field('text', 'niche', 'What you make', {
    placeholder: 'Travel, food, fashion…',
    enter: 'next',
    more: html`maxlength="200"`,
  })}<label class="field">About you<textarea name="about" rows="2" maxlength="1000"></textarea></label><button class="btn gold wide">Apply</button><p class="mut cr-m">The team checks your profile first.</p></form>`;

/**
 * Takes the profile first and gives back the function that draws one offer, ready for map. The
 * button needs an approved profile and no deal yet for this offer, whatever became of that deal:
 * with a declined deal for offer 4, offer 4 still has no button, while offer 5 has one.
 */
const offerCard =
  ({ status, deals = [] }: CreatorProfile) =>
  ({ id, title, business, offer, wants, window, rights }: CreatorOffer): Html =>
    html`<article class="x-box x-lines cr"><h3>${title} · ${business.name}</h3><p><b>${offer}</b></p><p>Wants: ${dotted(wants, window)}</p><p>Rights: ${rights}</p>${
      status === 'approved' &&
      !deals.some(deal => deal.offer.id === id) &&
      html`<button class="btn" ${tap('v330CrAsk', id, self)}>Apply</button>`
    }</article>`;

/**
 * The status decides between two pages: without one there is only the form to apply, and the
 * offers that were read are not shown; with one, even while waiting, the deals and open offers
 * appear. An answer without deals counts as an empty list.
 */
function corner(profile: CreatorProfile, offers: readonly CreatorOffer[]): Html {
  const { status, deals = [] } = profile;
  return html`${sheetHead(html`🎬 Creators’ corner`, {
    sub: status && html`Status: ${html`<b>${label(PROFILE[status])}</b>`}`,
  })}${forBusiness()}${
    status
      ? html`${
          deals.length > 0 && html`<h3>My deals</h3>${deals.map(deal => v330DealCard(deal, STATES, true))}`
        }<h3>Open offers</h3>${offers.length ? offers.map(offerCard(profile)) : empty(html`No open offers right now.`, false)}`
      : application()
  }`;
}

/**
 * Being offline is told before an account is asked for, and needAccount is handed this same
 * operation. Both answers are read together and both must arrive: if the profile fails, corner is
 * not drawn at all. An empty profile in its place would show the form to somebody who has applied
 * already.
 */
export function v330Creators(): Promise<void> | void {
  if (!SV.on) return void xOffline();
  if (!needAccount(call('v330Creators'))) return;
  return openPage(
    () =>
      Promise.all([api<CreatorProfile>('GET', 'creators/me'), api<CreatorOffer[]>('GET', 'creators/offers')]),
    ([profile, offers]) => corner(profile, offers),
  );
}

/** Links as people list them: one on a line, or with commas between them. */
const listed = (text: string): string[] =>
  text
    .split(/[\n,]/)
    .map(one => one.trim())
    .filter(Boolean);

/**
 * Reads the five fields, sends them with the links as a list, and opens the corner anew so that
 * the form gives way to the status.
 */
export const v330CrApply = (form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'links', async () => {
    const [name, links = '', audience, niche, about] = ['name', 'links', 'audience', 'niche', 'about'].map(
      field => typed(form, field),
    );
    // A falsy answer ends it here, with no toast, and the form stays as it was filled in.
    if (!(await oneTap('creators/apply', { name, links: listed(links), audience, niche, about }))) return;
    toast(html`Sent — the team checks your profile`);
    await v330Creators();
  });

/**
 * Applies for one offer. The corner is read again afterwards, since the button on an offer depends
 * on the list of deals, and the list already drawn does not know the new one.
 */
export async function v330CrAsk(offer: number, button: HTMLButtonElement): Promise<void> {
  await sendOnce(button, async () => {
    if (!(await oneTap(`creators/offers/${offer}/apply`, {}))) return;
    toast(html`Applied — the business answers`);
    await v330Creators();
  });
}

/** Takes the next step of a deal; `from` is its button, or the form with the links to the posts. */
export async function v330Deal(
  id: number,
  action: DealAction,
  asCreator: boolean,
  from: HTMLButtonElement | HTMLFormElement,
): Promise<void> {
  // Only declining has to be confirmed. Until sure agrees, nothing is sent.
  if (action === 'decline' && !sure(from, 'Tap again: they will be told')) return;
  // Shared by the button and the form. If the request fails, neither the toast nor the new page
  // follows; otherwise the side that acted gets its own page back.
  const send = async (posts?: string[]): Promise<void> => {
    await api('POST', `creator-deals/${id}`, { action, posts });
    toast(html`Done`);
    await run(asCreator ? call('v330Creators') : call('v330BizOffers'));
  };
  // The kind of element tells which step it is: the form brings the links to the posts, a button
  // brings none.
  if (from instanceof HTMLFormElement)
    await sendForm(from, 'posts', () => send(listed(typed(from, 'posts'))));
  else await sendOnce(from, () => send());
}

/** A business offers something new to creators. */
export const v330OfferGo = (of: string, form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'title', async () => {
    // These are at once the names of the fields and the keys that are sent.
    const names = ['title', 'offer', 'wants', 'rights', 'window'];
    const offer = Object.fromEntries(names.map(name => [name, typed(form, name)]));
    // An empty field, 0 or a word counts as one place: Number('') is 0 and Number('two') is NaN,
    // and both fall to 1, while '3' stays 3.
    const spots = Number(typed(form, 'spots')) || 1;
    if (!(await oneTap(ofBusiness(of, 'provider/creator-offers'), { ...offer, spots }))) return;
    toast(html`Posted`);
    await run(call('v330BizOffers', of));
  });
