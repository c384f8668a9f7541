/*
 * Turns an entry of the feed into a card of the Discover grid or a square of the small one. A card
 * is made in two steps: a record of pictures, texts and actions is built behind a hook point,
 * where features can change it, and only then is it written as markup. The squares skip the record
 * and are written straight from the entry.
 */
import './card.css';
import { buyButton, v40Acts } from '../../places/card/card-actions';
import { pictureTap, titleTap } from '../../places/card/card-taps';
import { entryCosts, entryLine, entryPicture, entryTitle } from '../../places/card/entry-card';
import { v31K, viewsMark } from '../../places/card/social';
import { v30Item } from '../../places/catalogue/find';
import type { FeedEntry } from '../../places/types';
import { hookPoint } from '../../shell/hooks';
import { ki } from '../../shell/icons/icons';
import { type Html, html, isEmpty } from '../../shell/markup';
import { type Action, call, tap } from '../../shell/operations-table';

/** A card of the Discover grid as a record; features change it before its markup is written. */
interface DiscoverCard {
  picture: Html;
  badge?: Html;
  /**
   * What a tap on the picture does; the title has an action of its own in "more".
   */
  open: Action;
  /** Plays its film. */
  play?: Action;
  title: string;
  more: Action;
  sub: string;
  /**
   * An empty string leaves the price line out.
   */
  price: Html | string;
  /**
   * May hold empty markup, which is dropped before the card is written.
   */
  buttons: Html[];
}

/** A card of Discover. */
export const v30Card = hookPoint(
  'v30Card',
  (entry: FeedEntry): DiscoverCard => ({
    picture: entryPicture(entry),
    badge: entry.nw ? html`New` : undefined,
    open: pictureTap(entry),
    play: entry.clip ? call('v336View', entry.t, entry.id) : undefined,
    title: entryTitle(entry),
    more: titleTap(entry),
    sub: entryLine(entry),
    price: entryCosts(entry),
    // A card is half a phone wide: what a shop sells says so in one short word.
    buttons: v40Acts(entry)
      .filter(({ name }) => name !== 'rating')
      .map(({ name, markup }) => (name === 'buy' ? buyButton(entry, true) : markup)),
  }),
  ['made here'],
);

/**
 * Asks the hook point for the record, so changes made by features are in it, and writes what it
 * finds. Badge, play button and price leave no element behind when the record lacks them.
 */
export function cardMarkup(entry: FeedEntry): Html {
  const card = v30Card(entry);
  // Empty buttons go first, so that the length checked below is that of buttons somebody can see;
  // with none left the whole row is left out.
  const buttons = card.buttons.filter(button => !isEmpty(button));
  // The same key marks the picture for a double tap, which likes the thing, and the view count in
  // its corner.
  return html`<article class="dc" data-card><div class="dc-m"><button class="dc-p" data-twice="${v31K(entry)}" aria-label="${card.title}" ${entry.clip && html`data-clip="${entry.clip}"`} ${tap(
    card.open,
  )}>${card.picture}</button><small class="dc-v" data-vk="${v31K(entry)}">${viewsMark(v31K(entry))}</small>${card.badge && html`<em>${card.badge}</em>`}${
    card.play &&
    html`<button class="dc-play" aria-label="Watch ${card.title}" ${tap(card.play)}>${ki('play')}</button>`
  }</div><button class="dc-t" ${tap(card.more)}><b>${card.title}</b><span>${card.sub}</span>${
    card.price && html`<span class="dc-kes">${card.price}</span>`
  }</button>${buttons.length > 0 && html`<div class="dc-a">${buttons}</div>`}</article>`;
}

/** A square of the small grid. */
export const tileMarkup = (entry: FeedEntry, tall: boolean): Html =>
  html`<button class="dt ${tall && 'tall'}" aria-label="${entryTitle(entry)}" data-card ${tap(
    entry.t === 'vendor' ? titleTap(entry) : call('v336View', entry.t, entry.id),
  )}>${entryPicture(entry)}<i>${entry.clip ? ki('play') : entry.imgs.length > 1 && ki('layers')}</i>${
    entry.t === 'vendor' ? html`<em>🏪</em>` : v30Item(entry.id)?.zandrel && html`<em>★</em>`
  }</button>`;
