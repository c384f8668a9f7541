/*
 * Draws the last step from the draft alone: its status and score, what is missing, tips, a card as
 * guests will see it, and the buttons for the whole listing. The buttons name operations and do no
 * work here, while links to other steps go through qzwGo. Once the markup is on the page, `drawn`
 * starts qzwFinBox, for which actions() leaves an empty box in listings that are past the draft
 * stage and have no parent.
 */
import { smallPhoto } from '../../shell/storage/light-copies';
import './review.css';
import { scoreBar } from '../../places/finishing/finishing';
import { k32Team } from '../../server/account/rights';
import { img } from '../../server/requests/api';
import { type Html, html, label } from '../../shell/markup';
import { self, tap } from '../../shell/operations-table';
import { money0 } from '../../shell/text/money';
import { joined } from '../../shell/text/text';
import { serverText } from '../../shell/text/words';
import type { Word } from '../../words';
import { qzwKind } from '../catalog';
import type { ListingDraft, ListingStatus } from '../types';
import { qzwFinBox } from './finish';
import { lacksOf } from './lacks';
import { moveBox } from './same-name';
import type { StepView } from './step-view';
import { titleOf } from './title';

/** Step 9: what is still missing, how guests will see it, and what can be done with the whole listing. */

const STATUS: Record<ListingStatus, Word> = {
  draft: 'Draft — only you see it',
  pending: 'Waiting for Marhalo Zandrel to approve',
  live: 'Live — guests can book it',
  hidden: 'Hidden',
};

/**
 * Lacks come before tips: the first hold up going live, the second are advice, and each tip links
 * to the step it concerns.
 */
const markup = (draft: ListingDraft): Html =>
  html`<h2>Review and publish</h2><p class="qzw-now">Now: <b>${label(STATUS[draft.status])}</b></p>${scoreBar(draft.check.score)}${missing(lacksOf(draft))}${draft.check.tips.map(
    ({ l, step }) => html`<p class="qzw-tip">• ${serverText(l)} — ${toStep(step, html`step ${step}`)}</p>`,
  )}<h3>How guests will see it</h3>${guestCard(draft)}${
    k32Team() && draft.business.slug && moveBox(draft)
  }${prepared(draft.attrs)}${actions(draft)}${preview()}`;

/** What can be done with the whole of it. */
function actions({ status, attrs }: ListingDraft): Html {
  // A listing with a parent gets no finishing box, and its delete link does not speak of rooms and
  // options.
  const ofAnother = Boolean(attrs.parent);
  return html`<div class="x-buttons qzw-do"><button class="btn" ${tap(
    'qzwDup',
    self,
  )}>⧉ Make a copy</button>${mainAction(status)}</div>${
    status !== 'draft' &&
    html`${!ofAnother && html`<div id="qzwFin"></div>`}<button class="link bad" ${tap('qzwDelLive', self)}>${
      ofAnother ? html`Delete this listing` : html`Delete this listing and its rooms and options`
    }</button>`
  }`;
}

/**
 * The number handed to qzwPreview tells the two buttons apart: 0 opens the preview, 1 sends it to
 * the owner and is offered only when k32Team() holds.
 */
const preview = (): Html =>
  html`<h3>See it as guests will</h3><p class="mut">A preview link (7 days), marked “Preview — not live yet”.</p><div class="x-buttons"><button class="btn" ${tap(
    'qzwPreview',
    0,
    self,
  )}>👀 Open the preview</button>${
    k32Team() &&
    html`<button class="btn" ${tap('qzwPreview', 1, self)}>Send the preview to the owner</button>`
  }</div>`;

const toStep = (step: number, words: Html): Html =>
  html`<button class="link" ${tap('qzwGo', step)}>${words}</button>`;

/**
 * A lack marked `comes` is already on its way, so it gets no link to a step; there is nothing to
 * fix there.
 */
const missing = (lines: ReturnType<typeof lacksOf>): Html =>
  lines.length
    ? html`<div class="ck-e"><b>Before it can go live:</b>${lines.map(
        ({ what, step, comes }) =>
          html`<p>${what} — ${comes ? html`on its way` : toStep(step, html`fix in step ${step}`)}</p>`,
      )}</div>`
    : html`<p class="good">✓ Everything needed is there.</p>`;

/**
 * Has to cope with an unfinished draft: without a photo a 📷 stands in, and a price that is empty
 * or not a number is shown as 0 and not as NaN.
 */
function guestCard({ kind, area, photos, title, price, unit }: ListingDraft): Html {
  const { sub, label: type } = qzwKind(kind)?.T ?? {};
  return html`<article class="qzw-card">${
    photos[0]
      ? html`<img src="${smallPhoto(img(photos[0]))}" alt="">`
      : html`<span class="qzw-none" aria-hidden="true">📷</span>`
  }<p class="mut">${joined(serverText(sub ?? type), area)}</p><b>${titleOf(title)}</b><p>${money0(Number(price) || 0)} <small>${serverText(
    unit,
  )}</small></p></article>`;
}

/** The team has prepared it for its owner. */
const prepared = ({ prepared_by: by, prepared_at: at }: ListingDraft['attrs']): Html | false =>
  Boolean(by) &&
  html`<p class="ck-e">Prepared by ${String(by)} from Marhalo Zandrel${
    at ? html` on ${String(at)}` : ''
  }. Check each step — the name, the price and the photos — then tap Publish.</p>`;

/**
 * A draft can only be deleted here, as guests have not seen it. For the others the last argument
 * is the wanted state: 1 hides, 0 shows again. A pending listing gets the hide button too.
 */
function mainAction(status: ListingStatus): Html {
  if (status === 'draft') return html`<button class="btn" ${tap('qzwDel', self)}>Delete this draft</button>`;
  return status === 'hidden'
    ? html`<button class="btn" ${tap('qzwHide', self, 0)}>Show to guests again</button>`
    : html`<button class="btn" ${tap('qzwHide', self, 1)}>Hide from guests</button>`;
}

/**
 * Not awaited, so the step is on the page before the finishing box has its content.
 */
export const reviewStep: StepView = { markup, drawn: draft => void qzwFinBox(draft) };
