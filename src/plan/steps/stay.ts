/*
 * Draws the step for where the guests sleep, with a list of at most 12 houses. staysFor works the
 * list out from the plan each time; stayStep draws it, and readStays asks about the same list, has
 * it redrawn and goes round again, since houses that were taken may have made room for others.
 */
import { unitText } from '../../places/catalogue/buying';
import { v30Item } from '../../places/catalogue/find';
import { readTaken } from '../../places/catalogue/start-times';
import { listingPicture } from '../../places/listing-art/listing-art';
import type { CatalogueItem } from '../../places/types';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { money0 } from '../../shell/text/money';
import { joined, tenths } from '../../shell/text/text';
import { k29T } from '../../shell/text/words';
import { planGuests } from '../party';
import { type HouseForAll, housesFor } from '../rooms';
import { nightsIn } from '../trip-plan/lines';
import { thePlan } from '../trip-plan/plan';
import type { TripPlan } from '../trip-plan/types';
import { chip } from './choices';

/** Where the guests sleep. */

const MOST = 12;

/**
 * Sorting runs from low to high, so the minus sign turns the order round: under luxury a price of
 * 20,000 counts as -20,000 and comes before 8,000. A house without a rating counts as 0 and goes
 * behind the rated ones.
 */
const ORDER: Record<TripPlan['budget'], (item: CatalogueItem) => number> = {
  luxury: ({ price }) => -price,
  simple: ({ price }) => price,
  comfortable: ({ rating = 0 }) => -rating,
};

/** The free stays with room for everybody that suit the budget, best first; one that is chosen is always among them. */
function staysFor(plan: TripPlan): (CatalogueItem & Partial<HouseForAll>)[] {
  const { budget, stay } = plan;
  const who = { ...planGuests(plan), date: plan.from, nights: nightsIn(plan) };
  const all: ReturnType<typeof staysFor> = housesFor(who, stay.id)
    .filter(({ price }) => price)
    .sort((a, b) => ORDER[budget](a) - ORDER[budget](b));
  const best = all.slice(0, MOST);
  // The filtered list is asked first, because its entries can carry the rooms picked for this
  // party. A chosen house that is not in it, for want of a price for instance, comes from the
  // catalogue without them.
  const chosen = all.find(({ id }) => id === stay.id) ?? v30Item(stay.id ?? '');
  // A chosen house outside the best twelve is put in front and the twelfth gives way, so the
  // length stays the same.
  return chosen && !best.includes(chosen) ? [chosen, ...best.slice(0, MOST - 1)] : best;
}

/** Reads which of them are free for the nights of the plan; what is not makes way for the next. */
export async function readStays(redraw: () => void): Promise<void> {
  const plan = thePlan();
  if (!plan) return;
  const wishes = staysFor(plan).map(item => ({ item, qty: nightsIn(plan), day: plan.from }));
  // A falsy answer ends the rounds. readTaken must therefore not answer truthy for a list in which
  // nothing is new, or the reading and redrawing would never stop.
  if (!(await readTaken(wishes))) return;
  redraw();
  await readStays(redraw);
}

/**
 * The number of rooms is given only from two on, which is what the look at the second entry tests.
 */
const card = (item: ReturnType<typeof staysFor>[number], chosen: boolean): Html =>
  html`<button aria-pressed="${String(chosen)}" ${tap('planStay', item.id)}><span class="stp-p">${listingPicture(item)}</span><b>${item.name}</b><small>${joined(
    `${money0(item.price)}${item.unit ? ` ${unitText(item.unit)}` : ''}`,
    item.rooms?.[1] && k29T('{1} [room|rooms]', item.rooms.length),
    item.rating && `★ ${tenths(item.rating)}`,
  )}</small></button>`;

export const stayStep = (plan: TripPlan): Html =>
  html`<h3>Where will you stay?</h3><div class="chooser">${chip(
    html`🏠 I have a place`,
    plan.stay.own === 1,
    tap('planStay', 'own'),
  )}${chip(html`🙋 Let the team choose`, plan.stay.agent === 1, tap('planStay', 'agent'))}</div><div class="stp-g">${staysFor(
    plan,
  ).map(item => card(item, item.id === plan.stay.id))}</div>`;
