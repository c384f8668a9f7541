/*
 * Builds the passport, tasting, story, nature and words tabs as markup, from the guest's trail and
 * from the conditions in town. The functions keep no state of their own: buttons name operations
 * such as v349Taste or xRoute, which run on a tap, and a tab shows a change once it is drawn
 * again. The story tab leaves an element with the id k19o, which v349Orders fills afterwards. Text
 * that goes through sample() reaches admins only.
 */
import { SV } from '../../server/state';
import { dayIn, townDay } from '../../shell/calendar/dates';
import { ki } from '../../shell/icons/icons';
import { type Html, html, label, type Part } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { empty } from '../../shell/parts/parts';
import { xTold } from '../../shell/parts/rows';
import { tenths } from '../../shell/text/text';
import { serverText } from '../../shell/text/words';
import { getConditions } from '../../town/conditions/conditions';
import { v349When } from '../../town/conditions/moment';
import { plaqueStamps } from '../../town/plaques/stamps';
import type { Word } from '../../words';
import { phraseRows } from '../phrases/rows';
import { K19_WORDS } from '../phrases/word-list';
import { v349Moon } from './moon';
import { v349Stamps } from './passport';
import { sample } from './sample-mark';
import { trail } from './trail';

/** The guest's own trail through the town, and what there is to know on the way. */

/** How far somebody has got, large. */
const count = (done: number, rest: Html): Html => html`<p class="k19n"><b>${done}</b> ${rest}</p>`;

export function passportTab(): Html {
  const stamps = trail.stamps.get();
  // Asked for at each drawing, because the list can still be empty early on; the heading then
  // reads “0 of 0” and the note about the map stands in for the rows.
  const places = v349Stamps();
  // Only stamps of places in the current list are counted, so the first number cannot exceed the
  // second. With 12 stamps kept and 10 of them for listed places, this says 10.
  return html`${count(
    places.filter(({ id }) => stamps[id]).length,
    html`of ${places.length} stamps`,
  )}<p class="mut">Walk to a place and it stamps itself when you are within about 35 m. Mosques are left out on purpose.</p>${sample(
    html`A reward for ten stamps (for example a carved token in the Treasure Box) is not agreed yet, so guests are not promised one.`,
  )}${
    places.length
      ? html`<div class="x-card k19p">${places.map(({ id, n, s, x, y }) => {
          const at = stamps[id];
          return xTold(
            mark(at !== undefined),
            n,
            at ? html`Stamped ${dayIn(townDay(0, at), 'brief')}` : serverText(s),
            !at && html`<button class="btn" ${tap('xRoute', x, y, n)}>Walk</button>`,
          );
        })}</div>`
      : empty(html`Places appear here when the map has loaded.`, false)
  }${plaqueStamps()}`;
}

/**
 * Defined below its first use, which works because passportTab runs only after the whole module
 * has been loaded.
 */
const mark = (done: boolean): Html => html`<span class="k19m ${done && 'on'}">${ki('star')}</span>`;

/** Five tastes of the town; a tick is kept under the name. */
const K19_DISH: [name: string, line: Word][] = [
  ['Samaki wa kupaka', 'Grilled fish in coconut sauce'],
  ['Biryani', 'Spiced rice, a Zandrel feast dish'],
  ['Viazi karai', 'Fried spiced potatoes, street food'],
  ['Mahamri na mbaazi', 'Coconut doughnuts with pigeon peas'],
  ['Kahawa chungu', 'Bitter coffee from a brass pot, with halwa'],
];

/**
 * A tick hangs on the exact name of the dish. Renaming one in K19_DISH leaves its old tick in the
 * trail, where it still counts, while the renamed dish shows as not tasted.
 */
export function tasteTab(): Html {
  const ticked = trail.taste.get();
  // The two buttons pass different names on purpose: “Find” searches for the first word alone, so
  // “Samaki wa kupaka” looks for “Samaki”, while the tick needs the whole name, which is its key.
  return html`${count(
    Object.keys(ticked).length,
    html`of ${K19_DISH.length} tasted`,
  )}<p class="mut">Five tastes of Zandrel. Tick one when you have tried it.</p><div class="x-card k19d">${K19_DISH.map(
    ([name, line]) =>
      xTold(
        html`<span class="k19m ${ticked[name] && 'on'}">${ki(ticked[name] ? 'check' : 'dele')}</span>`,
        html`<span lang="sw">${name}</span>`,
        label(line),
        html`<span class="k19b2"><button class="btn" ${tap('findInTown', name.split(' ')[0]!)}>${ki('search')}<span>Find</span></button><button class="btn" ${tap('v349Taste', name)}>${ticked[name] ? html`Undo` : html`Tried it`}</button></span>`,
      ),
  )}</div>`;
}

const told = (icon: string, name: Word, text: Part): Html => xTold(ki(icon), label(name), text);

/** Kilometres through the lanes. */
export const walkedKm = (): string => tenths(trail.walked.get() / 1000);

function stamped(): Html {
  // Counts all stamps that are kept, also those whose place the passport does not list at present,
  // so it can be higher than the number in passportTab.
  const count = Object.keys(trail.stamps.get()).length;
  return html`${count} [place|places]`;
}

/** What treasure hunts add to the story. */
function cluesSolved(): Html | false {
  // Hunts at 2 and 3 steps add up to 5. The starting value 0 lets an empty record give 0 instead
  // of throwing, and with 0 the row is left out, as it is when the only hunt was begun again.
  const count = Object.values(trail.hunts.get()).reduce((sum, steps) => sum + steps, 0);
  return count > 0 && told('compass', 'Hunts', html`${count} [clue|clues] solved`);
}

/**
 * The line in k19o is what shows until v349Orders draws over it. That function returns early for
 * somebody who is not signed in, so their line has to make sense for good. “Of five” is fixed
 * wording here, while tasteTab takes the number from K19_DISH; a sixth dish needs a change in
 * both.
 */
export const storyTab = (): Html =>
  html`<div class="x-card k19r">${told('walk', 'Walked', html`${html`<b>${walkedKm()}</b>`} km through the lanes`)}${told(
    'star',
    'Stamps',
    stamped(),
  )}${told('dele', 'Tasted', html`${Object.keys(trail.taste.get()).length} of five`)}${cluesSolved()}</div><div class="x-stack"><button class="btn gold wide" ${tap(
    'v349Share',
  )}>${ki('share')}<span>Share my Zandrel story</span></button></div><h3>Zandrel at home</h3><p class="mut">What you bought here, ready to order again from the same makers.</p><div id="k19o"><p class="mut">${
    SV.user ? html`Reading your orders…` : html`Sign in to see what you bought.`
  }</p></div>`;

export function natureTab(): Html {
  // One moment serves both the moon and the season, so the two rows cannot speak of different
  // times.
  const at = v349When();
  // The full moon is the next one, not the nearest: at an age of 20 days it is about 24.3 days
  // ahead, although the last was only some 5 days ago.
  const { nm, full } = v349Moon(at);
  const { season } = getConditions(new Date(at));
  // For guests this is false, and it also decides about the whole block of unconfirmed rows below,
  // so they see neither the notice nor the rows.
  const toConfirm = sample(html`Only admins see these until someone local confirms the dates.`);
  return html`<div class="x-card k19r">${told(
    'moon',
    'Moon',
    html`${label(nm)}. Next full moon ${html`<b>${dayIn(townDay(0, full), 'full')}</b>`}: bright nights on the dunes.`,
  )}${told(
    'wind',
    'Season',
    html`${label(season)}. Kaskazi blows from the north-east from about December to March; Kusi from the south-east from about April to October.`,
  )}</div>${
    toConfirm &&
    html`${toConfirm}<div class="x-card k19r">${told(
      'leaf',
      'Turtles',
      html`Hatching season: dates to confirm with the local turtle watch.`,
    )}${told('tide', 'Glowing water', html`Dark-moon nights when the water glows: to confirm.`)}${told(
      'palm',
      'Mangoes',
      html`Mango season: to confirm with the market.`,
    )}</div>`
  }`;
}

export const wordsTab = (): Html =>
  html`${phraseRows(K19_WORDS)}<button class="btn wide" ${tap('openPhrasebook')}>${ki('scroll')}<span>Swahili phrasebook</span></button>`;
