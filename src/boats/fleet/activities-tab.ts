/*
 * Draws the tab that lists the activities of a boat and adds new ones, and sends its form. Picking
 * a ready-made activity writes into the fields and keeps them as a draft. Sending reads the fields
 * back, checks them, asks about the price, posts them and takes the answer in before the tab is
 * drawn again. The place is noted before the request, so the answer reaches the right fleet and
 * draft even when another boat is open by then.
 */
import { unitText } from '../../places/catalogue/buying';
import { oneTap } from '../../server/requests/one-tap';
import { dotted, type Html, html, label } from '../../shell/markup';
import { call, run, self, tap } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { qzwStatus } from '../../shell/panel/panel';
import { choice } from '../../shell/parts/form';
import { surePrice } from '../../shell/parts/sure';
import { money0 } from '../../shell/text/money';
import { tenths } from '../../shell/text/text';
import { serverText } from '../../shell/text/words';
import { forget, isBegun, qzwFChip, qzwFKeep } from './drafts';
import { ACTIVITY } from './fields';
import { area, chips, isWhole, number, priceField, text, tick, typedInto, write } from './inputs';
import { FL, fleetPath, here, openBoat, type Place, sayWhy, shows, taken } from './state';
import type { ActivitySaved, OwnActivity, OwnBoat } from './types';

/** What a boat does: each activity has its own price and is booked on its own. */

export const activityTab = (boat?: OwnBoat): Html =>
  html`<h2>What it does</h2><p class="mut">Each activity has its own price and is booked on its own. Combinations (sunset + dinner + band) are their own activity — use Copy from.</p>${
    boat!.activities.length ? boat!.activities.map(row) : html`<p class="mut">Nothing yet.</p>`
  }<h3>＋ Add an activity</h3>${fields(boat!)}`;

/**
 * Zero, null and a missing length give false instead of a text. 45 reads "45 min", 120 reads "2
 * h", and 90 becomes 1.5, which goes through tenths.
 */
const lasts = (minutes?: number | null): Html | false =>
  !!minutes && (minutes < 60 ? html`${minutes} min` : html`${hours(minutes / 60)} h`);
const hours = (count: number): string => (Number.isInteger(count) ? String(count) : tenths(count));

/**
 * Functions, so that the words are made whenever a row is drawn and not once at loading. A status
 * without an entry is shown as it came.
 */
const STATUS: Record<string, () => Html> = {
  live: () => label('Live|listing'),
  pending: () => html`waiting for approval`,
  hidden: () => html`hidden`,
  draft: () => html`draft`,
};

const row = ({ id, name, price, unit, minutes, shared, min_charge, status }: OwnActivity): Html =>
  html`<article class="x-box fl-w"><div><b>${name}</b><small>${dotted(
    html`${money0(price)} ${unitText(unit)}`,
    lasts(minutes),
    shared ? html`Shared` : html`Private`,
    min_charge > 0 && html`at least ${money0(min_charge)}`,
    STATUS[status]?.() ?? status,
  )}</small></div><button class="btn" aria-label="Edit ${name}" ${tap('qzwFActEdit', id)}>Edit</button></article>`;

/**
 * The list to copy from is drawn only when the boat has activities; the "?? 0" in qzwFActAdd
 * covers a form without it, and 0 is also the value of the dash. A capacity of 0 leaves "Most
 * people" empty.
 */
const fields = ({ capacity, activities }: OwnBoat): Html =>
  html`${chips(ACTIVITY.act, html`What guests do`, FL.d.activities, [], tap('qzwFActPick', self))}${text(
    ACTIVITY.title,
    'Name guests see',
  )}<div class="x-two">${priceField(ACTIVITY.price, 'Price (KES)')}${choice(ACTIVITY.per.id, 'Price is', [
    ['person', 'per person'],
    ['boat', 'for the whole boat'],
  ])}</div>${choice(ACTIVITY.shared.id, 'Private or shared', [
    ['0', 'Private (one group)'],
    ['1', 'Shared (seats)'],
  ])}<div class="x-two">${number(ACTIVITY.minutes, 'How long (minutes)')}${text(
    ACTIVITY.times,
    'Departure times',
    {
      placeholder: html`16:00, 17:00`,
    },
  )}</div>${area(ACTIVITY.includes, "What's included", '', 'Dinner on board, live band, soft drinks')}<div class="fl-3">${number(
    ACTIVITY.min,
    'Fewest people',
    { value: 1 },
  )}${number(ACTIVITY.max, 'Most people', { value: capacity || '' })}${priceField(ACTIVITY.min_charge, 'Minimum charge (KES)', html`8000`)}</div>${tick(
    ACTIVITY.food,
    html`Food is included (guests are asked about halal, vegetarian and allergies)`,
    false,
  )}${tick(ACTIVITY.helpers_free, html`Guests' own helpers ride free (nanny, photographer…) — they still take a seat`, true)}${
    activities.length > 0 &&
    choice(ACTIVITY.copy_from.id, 'Copy the details from', [
      ['0', html`—`],
      ...activities.map(({ id, name }) => [String(id), html`${name}`] as const),
    ])
  }<button id="faGo" class="btn gold wide" ${tap('qzwFActAdd', self)}>Add it</button>`;

/** A ready-made activity fills in what is usual for it. */
export function qzwFActPick(chip: HTMLElement): void {
  qzwFChip(chip, true);
  // The value on the chip must be the key of an activity in FL.d.activities, otherwise taking it
  // apart throws.
  const { k, label, minutes, start, includes, food, price, min } = FL.d.activities.find(
    one => one.k === chip.dataset.v,
  )!;
  const own = k === 'custom';
  // Matches anywhere in the key, so every kind of charter or transfer is priced for the whole
  // boat.
  const whole = /charter|transfer/.test(k);
  write(ACTIVITY.title, own ? '' : `${label} on ${openBoat()!.name}`);
  write(ACTIVITY.minutes, minutes || '');
  write(ACTIVITY.times, start);
  write(ACTIVITY.includes, includes);
  write(ACTIVITY.food, food);
  write(ACTIVITY.per, whole ? 'boat' : 'person');
  // Without a usual price, the price, fewest people and minimum charge stay as they are. With 2000
  // per person and at least 4 people the minimum charge becomes 8000; a charter at 15000 gets
  // 15000.
  if (price) {
    write(ACTIVITY.price, price);
    write(ACTIVITY.min, min);
    // The whole boat costs the same for any number of people.
    write(ACTIVITY.min_charge, whole ? price : price * min);
  }
  // Comes after the last write, so that the draft holds what was filled in.
  qzwFKeep(document.querySelector<HTMLElement>('#flt')!);
  if (own) $(ACTIVITY.title.id)!.focus();
}

const usualPrice = (act?: string): number => FL.d.activities.find(({ k }) => k === act)?.price ?? 0;

/**
 * True tells the caller that nothing is left to send, also when nothing was begun. Only these
 * three fields are asked, since others, such as the fewest people, are filled from the start.
 */
export async function sendActivity(place: Place): Promise<boolean> {
  const { act, title, price } = ACTIVITY;
  return isBegun({ act, title, price }, place) ? qzwFActAdd($<HTMLButtonElement>('faGo')!) : true;
}

/**
 * True means that the server has saved it. A form that is not whole, a request under way, an
 * unconfirmed price and a failure all give false, and the draft stays.
 */
export async function qzwFActAdd(button: HTMLButtonElement): Promise<boolean> {
  const typed = typedInto(ACTIVITY);
  if (!isWhole(ACTIVITY, typed)) return false;
  if (button.disabled) return false;
  if (!surePrice(button, [usualPrice(String(typed.act)), Number(typed.price)])) {
    // "Next" saves it, too.
    button.scrollIntoView({ block: 'nearest' });
    return false;
  }
  button.disabled = true;
  const place = here();
  // The form gives texts: "1" becomes true, an empty minimum charge becomes undefined, and "12"
  // becomes the number 12.
  const body = {
    ...typed,
    shared: typed.shared === '1',
    min_charge: typed.min_charge || undefined,
    copy_from: Number(typed.copy_from ?? 0),
  };
  try {
    const saved = await oneTap<ActivitySaved>(fleetPath(`/boats/${place.boat}/activities`), body);
    if (!saved) return false;
    // The answer is taken in and the draft dropped before the redraw, so that the new activity is
    // listed and the form comes back empty.
    taken(saved, place.fleet);
    forget(ACTIVITY, place);
    // It is saved, but the user looks at something else by now, which must not be drawn over.
    if (!shows(place)) return true;
    run(call('qzwFDraw'));
    qzwStatus(became(saved));
    return true;
  } catch (error) {
    sayWhy(error, place);
    return false;
  } finally {
    // Runs on success, failure and an empty answer alike, so the button can be used again.
    button.disabled = false;
  }
}

/**
 * Any status besides live and pending is told as a draft. One missing thing is named; three read
 * "3 things to add".
 */
function became({ status, missing }: ActivitySaved): Html {
  if (status === 'live') return html`Live ✓`;
  if (status === 'pending') return html`Saved — it goes live once the papers are checked`;
  return missing.length === 1
    ? html`Saved as a draft — open it to finish (${serverText(missing[0])})`
    : html`Saved as a draft — open it to finish (${missing.length} things to add)`;
}

/** Opens an activity as the listing that it is, and comes back. */
export function qzwFActEdit(id: number): void {
  void run(call('qzwOpen', { id, as: FL.as, onDone: call('qzwFleet', FL.as, FL.boat, FL.tab) }));
}
