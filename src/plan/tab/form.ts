/*
 * Draws the form of the Plan tab from the state in P and from what the shell keeps in S. planForm
 * sets out the questions and leaves out those that the kind of trip has no use for: no activities
 * for a stay only, no nights for activities only. The controls send their values to operations and
 * change nothing themselves, so the form shows a new answer only when it is drawn again from the
 * changed state.
 */
import { V36_AREAS } from '../../places/catalogue/area-names';
import { nothingYet } from '../../places/feed/nothing-fits';
import type { CatalogueItem } from '../../places/types';
import { type Html, html, label } from '../../shell/markup';
import { on, tap, value } from '../../shell/operations-table';
import { WHOLE } from '../../shell/parts/form';
import { stepper } from '../../shell/parts/stepper';
import { S } from '../../shell/state';
import { money0 } from '../../shell/text/money';
import { joined } from '../../shell/text/text';
import type { Word } from '../../words';
import { chip, chips, signed, tick } from '../steps/choices';
import { inBudget, perfScore } from './make-day';
import { P, type TripStyle } from './state';

/** What the Plan tab asks: the kind of trip, who comes, the budget, where, and what they want to do. */

const STYLES: Record<TripStyle, [sign: string, name: Word]> = {
  activities: ['🥾', 'Activities only'],
  both: ['🏨', 'Stay + activities'],
  stay: ['🛏️', 'Stay only'],
  business: ['💼', 'Business|trip'],
};

/**
 * The keys are compared with S.party, which is kept in the shell's state and not in P like the
 * other answers.
 */
const PARTIES: Record<string, [sign: string, name: Word]> = {
  family: ['👨‍👩‍👧', 'Family'],
  couple: ['💑', 'Couple'],
  solo: ['🎒', 'Solo'],
  'solo-female': ['🧕', 'Solo female'],
  group: ['👥', 'Group'],
  business: ['💼', 'Business|trip'],
};

/** So many activities are shown before all of them are asked for. */
const SHOWN = 6;

/**
 * A bound of 0 means no limit and is shown as an empty field, as the legend promises.
 */
const bound = (name: Word, key: 'min' | 'max'): Html =>
  html`<label class="field">${label(name)}<input ${WHOLE()} value="${
    P[key] || ''
  }" ${on('change', 'mpBound', key, value)}></label>`;

function activities(items: readonly CatalogueItem[]): Html {
  const { min, picks, all, max, area } = P;
  // A thing without a price passes the lower bound: with a minimum of 2,000, one at 1,500 drops
  // out, while 2,500 and an unpriced one stay. The upper bound and the area are left to inBudget.
  // Filtering makes a new list, so the sort does not disturb the items of the caller.
  const fits = items
    .filter(item => item.cat === 'experience' && inBudget(item, { max, area }))
    .filter(({ price }) => !price || price >= min)
    .sort((a, b) => perfScore(b) - perfScore(a));
  // The short list has the first six and whatever is ticked further down: with ticks at the third
  // and ninth place, seven are shown. A ticked activity that fits is thus never hidden behind the
  // link.
  const shown = all ? fits : fits.filter(({ id }, at) => at < SHOWN || picks.has(id));
  // Inside the rows, area and price belong to the activity; in the message for an empty list, area
  // is the guest's filter again. That message advises wider limits only if some limit is set.
  return html`<fieldset class="mp-a"><legend>Tick the outdoor activities you want</legend>${shown.map(
    ({ id, name, area, price }) =>
      tick(
        html`<span><b>${name}</b><small>${joined(area, price > 0 && money0(price))}${!price && html` · ${html`Ask for a price`}`}</small></span>`,
        picks.has(id),
        on('change', 'mpPick', id),
      ),
  )}${
    !fits.length &&
    html`<p class="mut">${
      min || max || area ? html`No activities match your budget/area — widen them.` : nothingYet()
    }</p>`
  }${
    shown.length < fits.length &&
    html`<button type="button" class="link" ${tap('mpAll')}>Show all ${fits.length} activities</button>`
  }</fieldset>`;
}

export function planForm(items: readonly CatalogueItem[]): Html {
  const { style, area, useLiked, nights } = P;
  // An area is offered only if some item lies in it. The name may be just a part of the item's
  // area text, so a longer text that contains it counts too.
  const areas = V36_AREAS.filter(name => items.some(item => item.area.includes(name)));
  return html`${chips(
    'What kind of trip?',
    Object.entries(STYLES).map(([key, name]) =>
      chip(signed(name), key === style, tap('mpStyle', key as TripStyle)),
    ),
  )}${chips(
    'Who’s travelling?',
    Object.entries(PARTIES).map(([key, name]) => chip(signed(name), key === S.party, tap('mpParty', key))),
  )}<fieldset class="mp-b"><legend>Budget range (KES, per day — leave empty for no limit)</legend><div class="x-two">${bound(
    'Minimum',
    'min',
  )}${bound('Maximum', 'max')}</div></fieldset>${chips('Where?', [
    chip('Anywhere', !area, tap('mpArea', '')),
    ...areas.map(name => chip(html`${name}`, name === area, tap('mpArea', name))),
  ])}${style !== 'stay' && activities(items)}${
    style !== 'stay' &&
    tick(html`Include my ♥ liked items (${S.saves.size})`, useLiked, on('change', 'mpLiked'))
  }${
    style !== 'activities' &&
    html`<div class="pn-q"><b>Nights</b>${stepper(nights, tap('mpNights', -1), tap('mpNights', 1))}</div>`
  }`;
}
