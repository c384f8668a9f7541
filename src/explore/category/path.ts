import './path.css';
import { V341_N } from '../../places/categories/category-names';
import { tabOf } from '../../places/categories/category-tabs';
import { choiceName } from '../../places/categories/sub-groups';
import { type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { groupBar } from './groups';
import { shown } from './page-entries';
import { V341 } from './state';
import { shortName } from './top-bar';

/** What stands over the scrolling part of a category page: where one is, and the kinds to change to. */

const step = (text: Html | string, last: boolean, group: string): Html =>
  html`<button ${last && html`aria-current="page"`} ${tap('chooseGroup', group, '')}>${text}</button>`;

/** Category › group › area; a tap goes up to it. */
export function pathLine(category: string): Html {
  const { sub, area } = V341;
  const alone = !sub && !area;
  const name = alone ? label(tabOf(category)?.n ?? V341_N[category]!) : shortName(category);
  return html`<h2>${step(name, alone, '')}</h2>${
    sub && html`<i aria-hidden="true">›</i>${step(label(choiceName(category, sub)), !area, sub)}`
  }${area && html`<i aria-hidden="true">›</i><b>${area}</b>`}`;
}

/** All, and each group with its number. */
export const kindsBar = (category: string): Html | false =>
  category !== 'her' &&
  shown.groups.length > 1 &&
  html`<button aria-pressed="${String(!V341.sub)}" ${tap('chooseGroup', '', V341.area)}>All <i>${
    shown.all.length
  }</i></button>${groupBar(category)}`;
