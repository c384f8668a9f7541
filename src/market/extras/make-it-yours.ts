/*
 * Adds a section to a listing's small card with the extras that go with it and, for a house, what
 * it costs with staff of one's own. makeItYours draws without waiting, from what extrasNow holds.
 * k32Grow does the reading and then has the card drawn again, so the section can come in after the
 * card has opened. Its buttons lead on to the sheet of one extra, the package form or the card of
 * a staffed house.
 */
import type { BuiltPrice, Extra, Extras } from './types';
import './extras.css';
import { v30Item } from '../../places/catalogue/find';
import { K30, type OpenCard, type PopBlock, popAgain } from '../../places/pop/pop-card';
import { dotted, type Html, html, label, type Part } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { money0 } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import { builtNow, extrasNow, k32Extras } from './extras-of';

/** What other businesses offer with a listing, on its small card. */

const WITH_EXTRAS = ['stay', 'experience', 'transport', 'service'];

export function makeItYours(blocks: PopBlock[], { d }: OpenCard): PopBlock[] | undefined {
  // Without a listing this asks for id 0, under which k32Extras stores nothing. Past the next line
  // d.it is therefore there, which the exclamation marks rely on.
  const known = extrasNow(d.it?.srvId);
  if (!known?.extras.length || !WITH_EXTRAS.includes(d.it!.cat)) return undefined;
  // Goes before the first block named know or main, else to the end.
  const at = blocks.findIndex(({ name }) => ['know', 'main'].includes(name));
  const block = { name: 'make it yours', markup: k32ExHTML(known, d.it!.srvId!) };
  return at < 0 ? [...blocks, block] : blocks.toSpliced(at, 0, block);
}

/** Reads what goes with the listing of an open card, which then shows it. */
export async function k32Grow(kind: string, id: string): Promise<void> {
  const item = kind === 'item' ? v30Item(id) : undefined;
  if (!item || !WITH_EXTRAS.includes(item.cat)) return;
  const answer = await k32Extras(item);
  // Looked at after the wait, since the card may have been closed or changed meanwhile. One that
  // has the section already is not drawn again.
  const shows = K30.pop?.kind === kind && K30.pop.id === id && !document.querySelector('#k30pk .mk');
  if (answer?.extras.length && shows) popAgain();
}

/**
 * builtNow does not look at the age of its entry; makeItYours has just found the same entry fresh.
 */
const k32ExHTML = ({ extras, included, care_seat }: Extras, srvId: number): Html =>
  html`<section class="mk"><h3>Make it yours</h3>${
    included.length > 0 && html`<p class="mut">Included: ${included.map(serverText).join(', ')}</p>`
  }<div class="mk-x hscroll">${extras.map(one => extra(one, srvId))}</div>${
    care_seat && html`<p class="mut">Bringing a caregiver? Their seat is free, on top of the paid seats.</p>`
  }${built(srvId, builtNow(srvId))}</section>`;

const extra = ({ key, label, from, n }: Extra, srvId: number): Html =>
  html`<button ${tap('k32ExOpen', srvId, key)}><b>${serverText(label)}</b><small>${
    from ? html`from ${money0(from)}` : html`${n} on Marhalo Zandrel`
  }</small></button>`;

// ---- a house with staff of one's own ----

const cost = (what: Part, amount?: number): Html | false =>
  Boolean(amount) && html`<div class="x-fact"><dt>${what}</dt><dd>${money0(amount!)}</dd></div>`;

/**
 * The price is there only for a house whose comparison came back ok. Without a cook or help the
 * amount is undefined, and cost drops the whole row with its unfinished label.
 */
const built = (srvId: number, price?: BuiltPrice): Html | undefined =>
  price &&
  html`<details><summary>Build it yourself, per night</summary><dl class="x-facts">${cost(html`This house`, price.house)}${cost(
    html`Cook · ${price.cook?.by}`,
    price.cook?.per_day,
  )}${cost(html`House help · ${price.help?.by}`, price.help?.per_day)}${cost(html`<b>${label('Together|sum')}</b>`, price.total)}</dl>${staffed(
    price,
  )}<button class="btn wide" ${tap('k32Pkg', srvId)}>Ask for a package price ›</button></details>`;

/**
 * With a total of 12,000 a staffed house at 11,300 is said to cost less; with a total of 11,000
 * building it yourself is. The card opens by app id, so the server's id is looked up first.
 */
const staffed = ({ staffed: house, total }: BuiltPrice): Html | undefined =>
  house &&
  html`<p>A similar house with staff: <button class="link" ${tap('k30Pop', 'item', v30Item(house.id)?.id ?? '')}>${house.title}</button></p><p class="mut">${dotted(
    money0(house.price),
    house.price > total ? html`building it yourself costs less` : html`the staffed house costs less`,
  )}</p>`;
