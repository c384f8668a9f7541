/*
 * Lists the boats under construction as cards, each with its stage, its story and a way to ask
 * about it, and gives the team a form to add another. The page is drawn straight from the server's
 * answer and nothing is kept between openings, so a new boat shows up because the page is opened
 * again after it was sent. The order of the shared stage list decides both the progress marks on
 * the cards and the choices in the form.
 */
import './guides.css';
import { meIsTeam } from '../../server/account/rights';
import { img } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { openPage } from '../../server/requests/open-page';
import { sendForm } from '../../server/requests/send-form';
import { type Html, html, label } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { field, input, typed } from '../../shell/parts/form';
import { empty, sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { wholeOrTenths } from '../../shell/text/text';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { v3Need } from './need';
import { photoField, sentPhoto, withoutPhoto } from './photo';
import { type DhowBuild, STAGES } from './types';

/** The boats that are being built on the shore. */

const V3_STG: Record<(typeof STAGES)[number], Word> = {
  keel: 'keel',
  frame: 'frame',
  planking: 'planking',
  finishing: 'finishing',
  launched: 'launched',
};

/** All stages; those that the boat has behind it are marked. */
function stages(stage: string): Html {
  // The position in the list is the measure of progress, so the order of the stages matters. For
  // 'planking' it is 2: keel, frame and planking are marked, and planking alone is the current
  // step. An unknown stage gives -1, which marks none of them and still draws the whole row.
  const reached = (STAGES as readonly string[]).indexOf(stage);
  return html`<ol class="gd-stages">${STAGES.map(
    (one, at) =>
      html`<li class="${at <= reached && 'on'}" ${at === reached && html`aria-current="step"`}>${label(V3_STG[one])}</li>`,
  )}</ol>`;
}

/**
 * A boat with a shop leads to that shop, and the sheet is closed first. One without a shop opens a
 * chat with a message that already names the boat, so the reader need not explain which one is
 * meant.
 */
function ask({ shop, name }: DhowBuild): Html {
  const action = shop
    ? tap(call('closeSheet'), call('openShop', shop))
    : tap('waChat', `Hello Marhalo Zandrel, I would like to ask about the boat ${name}.`);
  return html`<button class="btn wide" ${action}>Ask about it</button>`;
}

/**
 * Length, builder, story and price are left out when they are missing, null or zero. The price
 * stands inside the sale line, so a boat that is not for sale shows none even if one is stored.
 */
const boat = (one: DhowBuild): Html =>
  html`<article class="x-box gd-card">${one.photo && html`<img src="${img(one.photo)}" alt="" loading="lazy" data-lost="remove">`}<h3>${one.name}</h3><p class="mut">${one.kind}${
    one.length_m && html` · ${wholeOrTenths(one.length_m)} m`
  }${one.builder && html` · ${one.builder}`}</p>${stages(one.stage)}${one.story && html`<p>${one.story}</p>`}${
    one.for_sale && html`<p><b>For sale</b>${one.price && html` · ${money(one.price)}`}</p>`
  }${ask(one)}</article>`;

/** Dhows that are being built, and their builders. */
export function v3Yard(): Promise<void> | void {
  if (!v3Need()) return;
  return openPage<DhowBuild[]>(
    'builds',
    all =>
      html`${sheetHead(html`The dhow builders' yard`, {
        sub: html`Boats being built by hand on the Zandrel shore, from keel to launch. Ask about a boat, or order your own.`,
      })}${all.length ? all.map(boat) : empty(html`The team is visiting the yards.`, false)}<div class="x-stack"><button class="btn gold" ${tap(
        'waChat',
        'Hello Marhalo Zandrel, I would like to have a boat built.',
      )}>⛵ Order a boat built for me</button>${
        meIsTeam() && html`<button class="btn" ${tap('v3YardAdd')}>+ Add a boat (team)</button>`
      }</div>`,
  );
}

// ---- the team adds one ----

export const v3YardAdd = (): void =>
  openSheet(
    html`${sheetHead(html`+ Boat in the yard`)}<form novalidate ${on('submit', 'v3YardGo', self)}>${field(
      'text',
      'name',
      'Name',
      {
        enter: 'next',
        more: html`maxlength="80"`,
      },
    )}<label class="field">Kind<input name="kind" maxlength="40" autocomplete="off" placeholder="jahazi, mashua, dau"></label>${field(
      'text',
      'length_m',
      'Length (m)',
      { enter: 'next', more: html`inputmode="decimal" maxlength="9"` },
    )}<label class="field">Stage<select name="stage">${STAGES.map(
      one => html`<option value="${one}">${label(V3_STG[one])}</option>`,
    )}</select></label><label class="field">Builder / yard<input name="builder" maxlength="80" autocomplete="off"></label><label class="field">Shop link (optional, slug)<input name="shop" maxlength="40" autocomplete="off" autocapitalize="none" spellcheck="false"></label><label class="field">Story<textarea name="story" rows="4" maxlength="2000"></textarea></label>${photoField()}<label class="check"><input type="checkbox" name="for_sale">For sale</label>${field(
      'price',
      'price',
      'Price KES (optional)',
    )}<button class="btn gold wide">Add</button></form>`,
  );

/**
 * Sent just as they were typed. Length, price and the sale box are missing here because they go
 * out as numbers and as a yes or no; a new plain text field in the form has to be added to this
 * list or it is not sent.
 */
const TEXTS = ['name', 'kind', 'stage', 'builder', 'shop', 'story'];

/**
 * A 404 is laid to the shop field, as the slug is the one entry here that points to something that
 * must already exist. Any other failure is shown at the name.
 */
export const v3YardGo = (form: HTMLFormElement): Promise<void> =>
  sendForm(
    form,
    status => (status === 404 ? 'shop' : 'name'),
    async () => {
      // Goes first because the request for the boat carries the result along. A photo that did not
      // get through does not stop the boat from being added; the closing message takes account of
      // it.
      const { photo, lost } = await sentPhoto(form);
      // An empty field, a zero and text that is no number all become null: '7.5' gives 7.5, while
      // '' gives 0 and 'abc' gives NaN, and both of these turn into null. '7,5' with a comma is
      // lost in the same way.
      const build = {
        ...Object.fromEntries(TEXTS.map(name => [name, typed(form, name)])),
        length_m: Number(typed(form, 'length_m')) || null,
        price: Number(typed(form, 'price')) || null,
        for_sale: input(form, 'for_sale').checked,
      };
      // Without an answer there is no message and no reload, so nobody is told that the boat was
      // added.
      if (!(await oneTap('team/builds', build, { along: { photo } }))) return;
      toast(html`⛵ ${html`Added`} ${withoutPhoto(lost)}`);
      await v3Yard();
    },
  );
