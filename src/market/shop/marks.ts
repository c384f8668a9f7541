import './marks.css';
import { v30Item } from '../../places/catalogue/find';
import type { FoldedItem } from '../../places/feed/folding';
import type { CatalogueItem, FeedEntry } from '../../places/types';
import { type Html, html, isEmpty } from '../../shell/markup';
import { v337Marks } from './tiles';

/** What is said of a product on the picture of its card, in every list. */

interface Card {
  picture: Html;
}

function marked<C extends Card>(card: C, item?: CatalogueItem): C | undefined {
  const marks = item?.cat === 'shop' && v337Marks(item);
  return marks && !isEmpty(marks)
    ? { ...card, picture: html`${card.picture}<span class="card-marks">${marks}</span>` }
    : undefined;
}

/** A card that stands for a business says nothing of what it sells. */
export const onCard = <C extends Card>(card: C, { t, id, biz }: FeedEntry): C | undefined =>
  t === 'item' && !biz ? marked(card, v30Item(id)) : undefined;

export const onResult = <C extends Card>(card: C, item: FoldedItem): C | undefined =>
  item.biz ? undefined : marked(card, item);
