/*
 * Draws the name and description of a listing and keeps what hangs on them up to date while
 * somebody types. Each keystroke is first handed on as an answer; then only the small parts beside
 * the fields are drawn again, so the fields themselves stay untouched. The same follow-up runs
 * once when the step is drawn, so a name that was there before gets the same remarks. For the
 * team, names are also checked for others that are the same.
 */
import './name.css';
import { LETTERS } from '../../places/limits';
import { k32Team } from '../../server/account/rights';
import { type Html, html, label, nothing } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { k29T, serverText } from '../../shell/text/words';
import type { Word } from '../../words';
import { type KindSpec, qzwKind } from '../catalog';
import { qzwSet } from '../fields/answers';
import { hint, needed } from '../fields/fields';
import { qzwSess } from '../state';
import type { ListingDraft } from '../types';
import { writingBox } from '../writing/writing';
import { qzwSame, qzwSameSoon } from './same-name';
import type { StepView } from './step-view';
import { named } from './title';

/** Step 2: what it is called, and what guests should know. */

/** Names that somebody might give, by the type. */
const QZW_NAME_EXAMPLES: Record<string, Word> = {
  sunset: 'e.g. Sunset dhow sail from Shela',
  villa: 'e.g. Peaceful 3-bedroom villa with a pool',
  restaurant: 'e.g. Seafront Swahili seafood',
  basket: 'e.g. Hand-woven palm basket, large',
  furniture: 'e.g. Zandrel chair in mvule, woven seat',
  'store.furniture': 'e.g. Epoxy river table, mvule and blue resin, 180 cm',
  perfume: 'e.g. Oud attar, 12 ml',
  cosmetics: 'e.g. Coconut body lotion, 250 ml',
  clothes: 'e.g. Linen kaftan dress, white',
  beads: 'e.g. Maasai bead necklace, red and blue',
  electronics: 'e.g. Samsung Galaxy A15, 128 GB, black',
  pharmacy: 'e.g. Paracetamol 500 mg, 24 tablets',
  babysitter: 'e.g. Babysitting in Shela, by the hour',
};

/**
 * The full kind is looked up before the part after its dot. So `store.furniture` gets the river
 * table, and furniture of another section gets the chair. A kind with neither gets an example made
 * from its label.
 */
function example({ kind }: ListingDraft, spec: KindSpec | undefined): Html {
  const known = QZW_NAME_EXAMPLES[kind] ?? QZW_NAME_EXAMPLES[kind.split('.')[1] ?? ''];
  return known ? label(known) : html`${k29T('e.g. {1}|example', serverText(spec?.T.label))}`;
}

/**
 * A kind may bring its own word and hint for the name; without them the field is called Name. The
 * description is marked as needed except for shop products, and filling from photos is offered
 * only when there are some.
 */
function markup(draft: ListingDraft): Html {
  const spec = qzwKind(draft.kind);
  const { l = 'Name', h } = spec?.name ?? {};
  const { title, description } = draft;
  return html`<h2>${
    spec?.shop ? html`Product name and description` : html`Name and description`
  }</h2><p class="mut">Guests see these first. Write as you would tell a friend.</p>${qzwBizLine(draft)}<label class="field">${serverText(
    l,
  )} ${needed()}${hint(h ? html`${serverText(h)}` : undefined)}<input id="qzwName" name="title" maxlength="120" value="${named(title)}" placeholder="${example(draft, spec)}" ${on('input', 'qzwTitle', self)}></label><p id="qzwShop" class="bad" role="status"></p>${k32Team() && html`<div id="qzwSame" role="status"></div>`}<label class="field">Description ${!spec?.shop && needed()}<span id="qzwLong">${letters(
    description,
  )}</span><textarea name="description" rows="7" maxlength="${LETTERS.listing}" placeholder="What makes it special, what guests do, what is included…" ${on(
    'input',
    'qzwText',
    self,
  )}>${description}</textarea></label>${writingBox(draft)}${draft.photos.length > 0 && fromPhotos()}`;
}

const fromPhotos = (): Html =>
  html`<h3>📷 Fill it from the photos</h3><p class="mut">The AI looks at your photos and fills the name, description and the details it can see (brand, size, colours, materials, the expiry date on a label). Nothing is made up; you check each step.</p><button class="btn" ${tap(
    'qzwAiPhoto',
    self,
  )}>📷 Fill it from the photos</button>`;

/**
 * Counts as `length` does, in UTF-16 units, so an emoji such as 📷 counts as 2.
 */
const letters = (text: string): Html => html`${text.length} letters`;

/** On which page of a business the listing will stand. */
const qzwBizLine = ({ business, title, kind }: ListingDraft): Html | false =>
  Boolean(business?.slug) &&
  html`<p class="x-aside qzw-biz"><small>Business page</small> <b>${business.name || business.slug}</b> › ${
    qzwKind(kind)?.shop ? html`this product` : html`this listing`
  } <b id="qzwBizT">${named(title) || '…'}</b></p>`;

/** Follows the name as it is typed. */
export function qzwTitle(field: HTMLInputElement): void {
  // The answer is stored before the page follows. The check for equal names runs only for the
  // team, as its box `qzwSame` is drawn for nobody else.
  qzwSet('title', field);
  follow(field.value);
  if (k32Team()) qzwSameSoon(field.value);
}

/**
 * Brings the line about the business page and the remark on the shop's name up to the given title.
 * An empty title shows as … in that line.
 */
function follow(title: string): void {
  const { business, kind } = qzwSess!.it!;
  draw($('qzwBizT'), html`${title || '…'}`);
  // Case and outer spaces don't count: “ coral crafts” equals a shop called “Coral Crafts”, while
  // “Coral Crafts basket” is a name of its own.
  const plain = (text: string): string => text.trim().toLowerCase();
  // Asked of shop kinds only, so another listing may bear the name of its business. The check for
  // an empty title keeps an unnamed product from matching a business without a name.
  const shopName = qzwKind(kind)?.shop && title !== '' && plain(title) === plain(business.name);
  draw(
    $('qzwShop'),
    shopName
      ? html`That is your shop’s name. Name the product itself — what it is, the brand, size or colour.`
      : nothing,
  );
}

/**
 * Only the count is drawn again, not the textarea.
 */
export function qzwText(field: HTMLTextAreaElement): void {
  qzwSet('description', field);
  draw($('qzwLong'), letters(field.value));
}

export const nameStep: StepView = {
  asks: ['title', 'description'],
  markup,
  // Runs when the places for the remarks are on the page. The check for equal names is not waited
  // for.
  drawn: ({ title }) => {
    follow(named(title));
    if (k32Team()) void qzwSame(named(title));
  },
};
