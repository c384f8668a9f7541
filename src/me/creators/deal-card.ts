/*
 * Draws one deal for the creator or for the business, with just the steps that this side can take
 * now. The status, the two consents and asCreator decide between them; nothing is stored or sent
 * here. A tap or a sent form calls v330Deal with the deal, the action, the side and the element
 * itself. What people typed as links goes through pageOf before it can be opened.
 */
import { dotted, type Html, html, label } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { field } from '../../shell/parts/form';
import type { Word } from '../../words';
import type { CreatorDeal, DealAction, DealStatus } from './types';

/** The web page that somebody has typed: an address, or the name of an Instagram page. */
export function pageOf(typed: string): string | undefined {
  const page = typed.startsWith('@') ? `www.instagram.com/${typed.slice(1)}` : typed;
  const address = /^https?:/i.test(page) ? page : `https://${page}`;
  return URL.canParse(address) ? address : undefined;
}

/**
 * Text that leads to no page is still shown, but as plain words without a button.
 */
const link = (typed: string): Html => {
  const page = pageOf(typed);
  return page ? html`<button class="link" ${tap('openExt', page)}>${typed}</button>` : html`${typed}`;
};

/**
 * The button passes itself last and so becomes the `from` of v330Deal, which needs it for
 * confirming and for sending once.
 */
const button = (name: Word, deal: CreatorDeal, action: DealAction, asCreator: boolean, look = 'gold'): Html =>
  html`<button class="btn ${look}" ${tap('v330Deal', deal.id, action, asCreator, self)}>${label(name)}</button>`;

function rightsStep(deal: CreatorDeal, asCreator: boolean): Html | false {
  if (deal.status !== 'accepted' && deal.status !== 'agreed') return false;
  // Each side is asked for its own consent only. Once given, it waits while the status is still
  // accepted; at agreed there is nothing more to say here, and step gives the creator the form.
  if (!(asCreator ? deal.creator_agreed : deal.business_agreed))
    return button('I agree to these rights', deal, 'agree', asCreator);
  return deal.status === 'accepted' && html`<p class="mut">You agreed — waiting for the other side.</p>`;
}

/**
 * The creator's one step here is to hand in the links once the rights are agreed. The rest is for
 * the business.
 */
function step(deal: CreatorDeal, asCreator: boolean): Html | false {
  const { id, status } = deal;
  if (asCreator)
    return (
      status === 'agreed' &&
      html`<form novalidate ${on('submit', 'v330Deal', id, 'posted', true, self)}>${field(
        'text',
        'posts',
        'Links to the posts',
        {
          placeholder: html`${'https://…, https://…'}`,
          more: html`inputmode="url" autocapitalize="none" spellcheck="false"`,
        },
      )}<button class="btn gold">I posted</button></form>`
    );
  if (status === 'applied')
    return html`${button('Accept', deal, 'accept', false)}${button('No, thanks', deal, 'decline', false, '')}`;
  // Who was chosen and falls silent gives the place up.
  if (status === 'accepted' && !deal.creator_agreed) return button('No, thanks', deal, 'decline', false, '');
  // At agreed, done and declined the business has no step, so false leaves the place empty.
  return status === 'posted' && button('Mark done', deal, 'done', false);
}

/** A deal as one of its two sides sees it; each calls its states by other words. */
export function v330DealCard(
  deal: CreatorDeal,
  states: Partial<Record<DealStatus, Word>>,
  asCreator: boolean,
): Html {
  const { offer, creator, status, rights, posts } = deal;
  // The table may lack a status; then the bare status is shown instead of a word.
  const state = states[status];
  return html`<article class="x-box x-lines cr"><h3>${offer.title}${!asCreator && creator && html` · ${creator.name}`}</h3>${
    !asCreator &&
    creator &&
    html`<p>${creator.links.map(one => html`${link(one)} `)}</p><p>${dotted(creator.niche, creator.audience)}</p>${creator.about && html`<p class="x-text">${creator.about}</p>`}`
  }<p><b>${state ? label(state) : status}</b></p><p>Rights: ${rights}</p>${posts.map(
    post => html`<p>${link(post)}</p>`,
  )}${rightsStep(deal, asCreator)}${step(deal, asCreator)}</article>`;
}
