/*
 * Builds the sheet on which somebody ticks heritage sites, chooses a boat, a day, the number of
 * people and whether others may join, and sends it all as one request. The choices live in the
 * shared day-trip state and not in the form: buttons and fields change that state, and the markup
 * is drawn from it. The total shown while choosing is worked out locally, the one after sending
 * comes from the server's answer. The sites must be loaded before the sheet is drawn, because the
 * choosers and the total read them from memory.
 */
import '../../shell/parts/steps.css';
import './day-trip.css';
import { v334Load } from '../../places/heritage/load';
import { V334 } from '../../places/heritage/state';
import type { DayTrip, HeritageSite, TripEstimate } from '../../places/heritage/types';
import { LETTERS } from '../../places/limits';
import { needAccount } from '../../server/account/need-account';
import { api } from '../../server/requests/api';
import { sendForm } from '../../server/requests/send-form';
import { townDay } from '../../shell/calendar/dates';
import { type Html, html, label } from '../../shell/markup';
import { call, on, self, tap, value } from '../../shell/operations-table';
import { $, draw, redraw } from '../../shell/page';
import { input, WHOLE } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { k35Box } from '../../shell/parts/spoken-box';
import { openSheet } from '../../shell/sheets/sheets';
import { sign } from '../../shell/text/sign';
import { wholeIn, wholeOrTenths } from '../../shell/text/text';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { btJ } from '../../town/boats/jetties';
import { knownSea } from '../../town/boats/known-sea';
import { refusal } from '../../town/boats/may-go';
import type { Word } from '../../words';
import { dayTripTakes, ON_WATER } from './estimate';
import { picture } from './parts';
import { changeDayTrip, dayTrip } from './state';

/** A day among the ruins: the sites, the boat, the day, and what that takes. */

const ZONES: [zone: HeritageSite['zone'], name: Word][] = [
  ['town', 'Zandrel Old Town'],
  ['shela', 'Shela'],
  ['manda', 'Manda island'],
  ['west', 'Matondoni'],
  ['pate', 'Pate island'],
];

/**
 * The empty key is a choice of its own and counts as not sailing: one site on Pate then takes 1 +
 * 5 = 6 hours, with the dhow 1 + 9 = 10.
 */
const BOATS: [boat: DayTrip['boat'], name: Word][] = [
  ['', 'Let the team choose'],
  ['speed', 'Speedboat (40 hp+)'],
  ['dhow', 'Sailing dhow'],
  ['slow', 'Slow boat'],
];

const KINDS: [kind: DayTrip['kind'], name: Word][] = [
  ['private', 'Private, just us'],
  ['shared', 'Happy to share and pay less'],
];

/** More hours than one day has light for. */
const LONG_DAY = 10;
const MOST_PEOPLE = 60;

/**
 * Gives the ticked sites in the order of the loaded list, not of the ticking, and an empty list
 * while nothing is loaded. A ticked slug that the list does not know drops out here, so it counts
 * neither in the total nor in the check before sending.
 */
const picked = (): HeritageSite[] => V334.sites?.filter(({ slug }) => dayTrip().pick.includes(slug)) ?? [];

/** What the ticked sites take. */
function v335Est() {
  const sites = picked();
  // The `boat` that comes back is the wording of what the trip needs, not the key that was chosen:
  // one site on Manda with 'slow' gives 1 + 1.5 = 2.5 hours and 'Any licensed boat'.
  const { hours, boat } = dayTripTakes(sites, dayTrip().boat);
  return {
    n: sites.length,
    h: hours,
    pate: sites.some(({ zone }) => zone === 'pate'),
    water: sites.some(({ zone }) => ON_WATER.includes(zone)),
    boat,
  };
}

// ---- the sheet ----

const choice = (name: Html | string, chosen: boolean, action: Html): Html =>
  html`<button type="button" aria-pressed="${String(chosen)}" ${action}>${name}</button>`;

const siteChoice = ({ slug, name, photo }: HeritageSite): Html =>
  choice(
    html`${picture(name, photo)}<span>${dayTrip().pick.includes(slug) && '✓ '}${name}</span>`,
    dayTrip().pick.includes(slug),
    tap('setDayTrip', 'site', slug),
  );

/**
 * A zone without loaded sites gives false, so that no legend stands over an empty box.
 */
function zone([key, name]: (typeof ZONES)[number]): Html | false {
  const sites = V334.sites?.filter(site => site.zone === key) ?? [];
  return (
    sites.length > 0 &&
    html`<fieldset class="chooser he-pick"><legend>${label(name)}</legend>${sites.map(siteChoice)}</fieldset>`
  );
}

/**
 * The chooser shows only when a ticked site lies on the water. A slow boat chosen before Pate was
 * ticked stays in the state though its button goes; the estimate then asks for 40 hp or more all
 * the same.
 */
function boats(): Html | false {
  const { water, pate } = v335Est();
  // Only with Pate ticked are the boat rules asked about a slow boat. A refusal takes that boat
  // off the list and is shown below as the reason; otherwise all four stay. Both jetty keys must
  // exist, as the `!` takes that for granted.
  const why = pate && refusal({ from: btJ('zandrel-main')!, to: btJ('pate')!, boat: 'slow' }, knownSea);
  return (
    water &&
    html`<fieldset class="chooser"><legend>The boat</legend>${BOATS.filter(
      ([boat]) => boat !== 'slow' || !why,
    ).map(([boat, name]) =>
      choice(label(name), dayTrip().boat === boat, tap('setDayTrip', 'boat', boat)),
    )}</fieldset>${why && html`<p class="mut">${why}</p>`}`
  );
}

/**
 * Two sites in town and one in Shela give 3 hours at the sites and 1 for the walk between, so
 * "about 4 hours". The hint to split the day needs more than 10: one Pate site by dhow is exactly
 * 10 and goes without it, two make 11 and get it.
 */
function summary(): Html {
  const { n, h, boat } = v335Est();
  if (!n) return html`Tick at least one place.`;
  const hours = wholeOrTenths(h);
  return html`<b>${html`${n} [place|places]`} · ${html`about ${hours} [hour|hours]`}</b><small>${label(boat)}${
    h > LONG_DAY && html` · ${html`more than one day: the team will suggest how to split it`}`
  }</small>`;
}

/**
 * The element with the id belongs to this markup, because `setDayTrip` looks it up and redraws it
 * whole at each tap. The summary is the other way round: its paragraph stays and only the content
 * is drawn anew.
 */
const choices = (): Html => html`<div id="heTrip">${ZONES.map(zone)}${boats()}</div>`;

const kinds = (): Html =>
  html`<fieldset class="chooser" id="heKind" aria-label="Who comes along">${KINDS.map(([kind, name]) =>
    choice(label(name), dayTrip().kind === kind, tap('setDayTrip', 'kind', kind)),
  )}</fieldset>`;

const sheet = (): Html =>
  html`${sheetHead(html`🏛 Heritage day trip`, {
    sub: html`Tick the places. Allow about an hour at each. Marhalo Zandrel arranges the guide, the boat and the food with vetted local providers, and sends you the price.`,
  })}<form id="heDay" data-keeps novalidate ${on('submit', 'v335TripGo', self)}>${choices()}<div class="he-when"><label class="field">Day<input type="date" name="date" min="${townDay()}" value="${dayTrip().day}" ${on(
    'change',
    'dayTripDay',
    value,
  )}></label><label class="field">People<input name="people" ${WHOLE()} min="1" max="${MOST_PEOPLE}" value="${dayTrip().ppl || ''}" ${on(
    'input',
    'dayTripPeople',
    value,
  )}></label></div>${kinds()}<div class="field">${k35Box(
    html`<textarea name="note" rows="2" maxlength="${LETTERS.dayTrip}" aria-label="Anything to know?" placeholder="Anything to know? Children, lunch, a place you want longer at…" ${on(
      'input',
      'dayTripNote',
      value,
    )}>${dayTrip().note}</textarea>`,
  )}</div><div class="ct-f"><p class="he-sum" id="heSum" aria-live="polite">${summary()}</p><button class="btn gold wide">Ask Marhalo Zandrel to arrange it</button></div></form>`;

/** Opens the day trip, with these sites ticked besides those that were; `anew` forgets those. */
export async function v335Trip(sites: readonly string[] = [], anew = false): Promise<void> {
  // Stops before the state is touched, so earlier ticks survive a failed opening.
  if (!(await v334Load()).length) return toast(html`This needs the internet`);
  const { pick, day } = dayTrip();
  // The Set keeps a site that was ticked before from being listed twice. Days compare as text,
  // which works because the date field writes year, month, day; one that has passed since the last
  // visit is emptied.
  changeDayTrip({ pick: [...new Set([...(anew ? [] : pick), ...sites])], day: day < townDay() ? '' : day });
  // Comes after the change, since `sheet` draws from the state.
  openSheet(sheet());
}

// ---- what is chosen ----

/** Ticks a site or unticks it, chooses the boat, or whether others may come along. */
export function setDayTrip(what: 'site' | 'boat' | 'kind', chosen: string): void {
  const { pick } = dayTrip();
  // The length tells a tick from an untick: with a and b ticked, choosing b leaves one, so b goes;
  // choosing c leaves both, so c is added at the end.
  const others = pick.filter(one => one !== chosen);
  changeDayTrip(
    what === 'site' ? { pick: others.length < pick.length ? others : [...pick, chosen] } : { [what]: chosen },
  );
  // A tick on Pate can change which boats are offered, so the boats are redrawn along with the
  // sites. The day, people and note fields lie outside the redrawn parts and keep what is being
  // typed.
  redraw($('heTrip'), choices());
  redraw($('heKind'), kinds());
  draw($('heSum'), summary());
}

/** An empty field is not a number yet. */
export const dayTripPeople = (typed: string): void => changeDayTrip({ ppl: wholeIn(typed) ?? 0 });

/**
 * Neither the day nor the note enters the estimate, so nothing is redrawn.
 */
export const dayTripDay = (day: string): void => changeDayTrip({ day });
export const dayTripNote = (note: string): void => changeDayTrip({ note });

// ---- sending ----

/** The boat inside a sentence. */
const inSentence = (text: string): string => text.charAt(0).toLowerCase() + text.slice(1);

export async function v335TripGo(form: HTMLFormElement): Promise<void> {
  // The call handed over opens the sheet without sites and without `anew`, which keeps the ticks.
  if (!needAccount(call('v335Trip'))) return;
  if (!picked().length) return toast(html`Tick at least one place`);
  if (!dayTrip().day) {
    toast(html`Choose the day`);
    return input(form, 'date').scrollIntoView({ block: 'center' });
  }
  const { pick, boat, day: date, ppl, kind, note } = dayTrip();
  // An empty people field is stored as 0 and goes out as 1.
  const trip: DayTrip = { sites: pick, boat, date, people: Math.max(1, ppl), kind, note };
  await sendForm(form, 'date', async () => {
    const { estimate } = await api<{ estimate: TripEstimate }>('POST', 'heritage-trip', trip);
    const hours = wholeOrTenths(estimate.hours);
    // Reached only once the server has answered, so a failed request leaves ticks and note for
    // another try. Boat, day, people and kind stay for the next trip.
    changeDayTrip({ pick: [], note: '' });
    // What was asked for is on its way: the form has done its work.
    draw(
      form,
      html`<div class="dn-h" role="status">${sign('check', 'good')}<p>Sent ✓ — about ${hours} [hour|hours], ${inSentence(serverText(estimate.boat))}. The team will message you with the price.</p></div><button type="button" class="btn wide" ${tap('v334Hub')}>All heritage sites</button>`,
    );
  });
}
