/*
 * Draws the buttons that narrow a category page down to one of its groups. groupChoice picks the
 * form: the list from needs for services, picture circles or shelves where there is enough to
 * choose, otherwise the plain bar from groupBar. Groups and counts come from the shared shown, so
 * readShown has to run for the same category first. A group's button fires chooseGroup with the
 * current area, so changing the group keeps the area.
 */
import { smallPhoto } from '../../shell/storage/light-copies';
import './groups.css';
import { choiceName } from '../../places/categories/sub-groups';
import { categoryDrawing } from '../../shell/icons/category-drawings';
import { ki } from '../../shell/icons/icons';
import { type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { v341H } from '../../shell/parts/section-head';
import type { Word } from '../../words';
import { inGroup, shown } from './page-entries';
import { V341 } from './state';
import { tileCircles, tilesOf } from './tiles';

/** The ways to the groups of a category. */

function picture(category: string, group: string): Html {
  // Searched in all entries, not just those of the chosen area, so a group may show a picture from
  // elsewhere. The drawing is written in any case, so a group without a photo is not left blank.
  const pictured = shown.all.filter(inGroup(group)).find(({ imgs }) => imgs.length > 0);
  return html`${categoryDrawing(choiceName(category, group))}${
    pictured &&
    html`<img src="${smallPhoto(pictured.imgs[0]!)}" alt="" loading="lazy" decoding="async" data-lost="remove" data-of="${pictured.id}">`
  }`;
}

const circle = (category: string, { key, count }: { key: string; count: number }): Html =>
  html`<button ${tap('chooseGroup', key, V341.area)}><i>${picture(category, key)}</i><b>${label(
    choiceName(category, key),
  )}</b><small>${count}</small></button>`;

/** The groups with their numbers; a tap on the chosen one shows all again. */
export const groupBar = (category: string): Html[] =>
  shown.groups.map(
    ({ key, count }) =>
      html`<button aria-pressed="${String(key === V341.sub)}" ${tap(
        'chooseGroup',
        key === V341.sub ? '' : key,
        V341.area,
      )}>${label(choiceName(category, key))} <i>${count}</i></button>`,
  );

/** So many fit into two lines; of the larger pictures of the shop, one. */
const FIT = { circles: 8, shelves: 3 };

/** Circles with pictures, behind the quick ways into the category; a plain bar where there is little to choose. */
export function groupChoice(category: string): Html | false {
  const { groups } = shown;
  const pictured = category === 'shop' || (category !== 'her' && groups.length > 1);
  // With a group chosen the choice leaves the page, except in 'her', where the bar stays so that a
  // tap on the pressed button can send the empty key and show all again.
  if (V341.sub && category !== 'her') return false;
  if (category === 'svc') return needs();
  // Without any groups this gives false instead of an empty strip.
  if (!pictured) return groups.length > 0 && html`<div class="hscroll chip-row">${groupBar(category)}</div>`;
  const circles = [...tileCircles(category), ...groups.map(group => circle(category, group))];
  // The look also selects the limit in FIT, and tiles count along with groups: 8 circles still get
  // 'fits' and 9 get 'many', while for the shop 4 are already 'many'.
  const look = category === 'shop' ? 'shelves' : 'circles';
  return (
    circles.length > 0 &&
    html`<div class="k11cats hscroll ${look} ${circles.length > FIT[look] ? 'many' : 'fits'}">${circles}</div>`
  );
}

/** Who meets a need. */
const K24_SV: Partial<Record<Word, Word>> = {
  'Cleaning or cooking': 'House help · cooks · laundry',
  'Something needs fixing': 'Masons · carpenters · plumbers · electricians',
  'My boat needs help': 'Boat mechanics · builders · sail makers',
  'A machine needs repair': 'Engines · generators · fridges · phones',
  'Farm work': 'Farm hands · animal care',
  'Something to move or carry': 'Porters · donkeys · boats',
  'Help with my business': 'Accounts · printing · photos',
  'Hair, henna and tailoring': 'Barbers · henna · tailors',
  'Lessons and guides': 'Teachers · guides · instructors',
  'See a health worker': 'Clinics · pharmacy · nurses',
};

/** Services are asked for by what has to be done. */
function needs(): Html {
  const quick = tilesOf('svc').map(
    ({ icon, title, line, action }) =>
      html`<button class="k11do" ${tap(action)}><i>${ki(icon)}</i><b>${label(title)}</b><small>${label(line)}</small></button>`,
  );
  const ways = shown.groups.map(({ key }) => {
    const need = choiceName('svc', key);
    // K24_SV need not cover every need; one without an entry gets its button with no small line.
    return html`<button ${tap('chooseGroup', key, V341.area)}><i>${categoryDrawing(need)}</i><b>${label(need)}</b>${
      K24_SV[need] && html`<small>${label(K24_SV[need])}</small>`
    }</button>`;
  });
  return html`${v341H('What do you need done?')}<div class="k24n">${quick}${ways}</div>`;
}
