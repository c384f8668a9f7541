import { clamp, xyLL } from '../../map/units';
import { MOST_PEOPLE } from '../../places/limits';
import '../../shell/parts/steps.css';
import './packages.css';
import { askFirst } from '../../places/card/ask-kitchen';
import { visitDays, visitParty } from '../../places/visit';
import { closeOverlay, overlayOpen } from '../../shell/back/overlays';
import { dayIn, from, townClock, townDay } from '../../shell/calendar/dates';
import { dayText } from '../../shell/calendar/day-text';
import { type Html, html, label } from '../../shell/markup';
import { on, tap, tellsHour, value } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { sampleMark, sheetHead } from '../../shell/parts/parts';
import { stepper } from '../../shell/parts/stepper';
import { isOpen, openSheet } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { k29T, wholeText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { btNearestJetty, jetties, jettyXY } from '../../town/boats/jetties';
import type { Jetty } from '../../town/boats/jetty-list';
import { knownSea } from '../../town/boats/known-sea';
import { outing, refusal } from '../../town/boats/may-go';
import { followForecast } from '../../town/conditions/weather';
import { isBusy } from '../booked-days';
import { eatsAll } from '../eats';
import { unlisted } from '../outings';
import { bedOn, wayBack } from '../way-home';
import { K25, packageWith } from './state';
import { k25Total } from './total';
import type { Package, PackageChoice, PackageExtra, PackageMenu } from './types';

/** One package: the day, the people, the menu and the extras, with the total always in view. */

const DAYS = 3;

/** What can still be reached on a day. */
const timesOn = ({ times }: Package, day: string): string[] =>
  day === townDay() ? times.filter(time => time > townClock()) : times;

/** The first day on which somebody is in town. */
const arrival = (): string => visitDays()?.from ?? townDay();

/** The next days, and the first ones of the visit. */
const daysFor = (one: Package): string[] =>
  [...new Set([townDay(), arrival()].flatMap(day => from(day, DAYS)))].filter(
    day => timesOn(one, day).length > 0,
  );

/** The same for whoever has not chosen yet: they have landed, and do nothing else then. */
const freeOn = (one: Package, day: string): string[] => timesOn(one, day).filter(time => !isBusy(day, time));

function begin(one: Package): PackageChoice {
  const ahead = daysFor(one).filter(day => day >= arrival() && !staysIn(one, day));
  const day = ahead.find(possible => freeOn(one, possible).length > 0) ?? ahead[0] ?? townDay();
  const { slug, menus = [] } = one;
  const people = visitParty() || 2;
  return {
    slug,
    day,
    people,
    servings: people,
    extras: [],
    sync: 1,
    time: freeOn(one, day)[0] ?? timesOn(one, day)[0] ?? '',
    jetty: jettyByBed(one, day),
    menu: menus[0]?.k ?? '',
  };
}

const landings = (one: Package): readonly Jetty[] =>
  one.cat === 'boats' ? jetties().filter(({ name }) => one.jetties.includes(name)) : [];

/** A boat fetches people where they sleep, and brings them back there. */
function jettyByBed(one: Package, day: string): string {
  const bed = bedOn(day);
  const near = bed && btNearestJetty(...xyLL(bed.at), [...landings(one)]);
  return near?.name ?? one.jetties[0] ?? '';
}

/** The way to bed from the jetty to which the boat comes back, where it is known when. */
function back(one: Package, { day, time, jetty, people }: PackageChoice): Html | false {
  const landing = landings(one).find(({ name }) => name === jetty);
  const { minutes } = one;
  const way =
    landing && time && minutes && wayBack(day, jettyXY(landing), unlisted(time, minutes).ends, people);
  return way ? html`<ol class="pn-l">${way.markup}</ol>` : false;
}

/** Opens a package; `keep` goes on with what was chosen for it last. */
export function k25Open(slug: string, keep = false): void {
  const one = packageWith(slug);
  if (!one) return toast(html`This package is no longer offered`);
  if (overlayOpen('xsrch')) closeOverlay('xsrch');
  if (!keep || K25.cur?.slug !== slug) K25.cur = begin(one);
  openSheet(sheet(one, K25.cur));
  followForecast(() => changed(K25.cur?.sent));
}

// ---- the sheet ----

const option = (own: string, chosen: string, text: Html | string): Html =>
  html`<option value="${own}" ${own === chosen && 'selected'}>${text}</option>`;

const dayName = (day: string): string => (day <= townDay(1) ? dayText(day) : dayIn(day, 'row'));

const atHouse = ({ jetties: [first = ''] }: Package): boolean => /house/i.test(first);

/** What was chosen may be over by now: nobody is given another day or hour unasked. */
const choiceOf = (all: readonly string[], chosen: string, name: (own: string) => string, ask: Html): Html =>
  html`${all.length > 0 && !all.includes(chosen) && html`<option value="" disabled selected>${ask}</option>`}${all.map(
    own => option(own, chosen, name(own)),
  )}`;

/** Why the boat of a package stays in on a day, and when it can go; empty when it goes, and where none is needed. */
const staysIn = ({ cat }: Package, day: string): string =>
  cat === 'boats' && day ? refusal(outing(day), knownSea) : '';

/** That they do not fit on its boat, and what to do instead; empty while all fit. */
const tooMany = ({ most }: Package, { people }: PackageChoice): string =>
  most && people > most
    ? k29T('You are {1}, and {2} go together: ask for another day for the others.', people, most)
    : '';

const notice = (why: string): Html | false => why !== '' && html`<p class="ck-e" role="status">${why}</p>`;

const pickers = (one: Package, { day, time, jetty }: PackageChoice): Html =>
  html`<div class="pg-when"><label class="field">Day<select ${on('change', 'k25Set', 'day', value)}>${choiceOf(
    daysFor(one),
    day,
    dayName,
    html`Pick a date`,
  )}</select></label><label class="field">Time<select ${on('change', 'k25Set', 'time', value)}>${choiceOf(
    timesOn(one, day),
    time,
    own => own,
    html`Pick a time`,
  )}</select></label><label class="field">${
    atHouse(one) ? html`Where` : label('From|place')
  }<select ${on('change', 'k25Set', 'jetty', value)}>${one.jetties.map(own =>
    option(own, jetty, wholeText(own)),
  )}</select></label></div>`;

const menuButton =
  (chosen: string) =>
  ({ k, n, price }: PackageMenu): Html =>
    html`<button type="button" class="pick-b" aria-pressed="${String(k === chosen)}" ${tap('k25Set', 'menu', k)}><b>${n}</b><small>${
      price ? html`${money(price)} a serving` : html`no charge`
    }</small></button>`;

const menuChoice = ({ menus = [] }: Package, { menu }: PackageChoice): Html | false =>
  menus.length > 0 &&
  html`<fieldset class="pg-m"><legend>Menu</legend>${menus.map(menuButton(menu))}${!eatsAll() && askFirst()}</fieldset>`;

const counter = (name: Html, count: number, what: 'people' | 'servings', line?: Html | false): Html =>
  html`<div class="pg-c"><span>${name}${line && html`<small>${line}</small>`}</span>${stepper(
    count,
    tap('k25Set', what, count - 1),
    tap('k25Set', what, count + 1),
    undefined,
    [html`Fewer`, html`More`],
  )}</div>`;

function counts(one: Package, choice: PackageChoice): Html {
  const { price, unit, menus = [] } = one;
  const { people, servings, menu } = choice;
  return html`${counter(
    html`People`,
    people,
    'people',
    price > 0 && (unit === 'person' ? html`${money(price)} each` : html`${money(price)} the group`),
  )}${notice(tooMany(one, choice))}${Boolean(menus.find(({ k }) => k === menu)?.price) && counter(html`Servings`, servings, 'servings')}`;
}

const extraPrice = ({ price, per }: PackageExtra): Html => {
  if (!price) return html`no charge`;
  return per === 'person' ? html`+ ${money(price)} each` : html`+ ${money(price)}`;
};

const extraButton =
  (chosen: readonly string[]) =>
  (extra: PackageExtra): Html =>
    html`<button type="button" class="pick-b" data-extra="${extra.k}" aria-pressed="${String(chosen.includes(extra.k))}" ${tap(
      'k25Ex',
      extra.k,
    )}><b>${extra.n}</b><small>${extraPrice(extra)}</small>${
      extra.line !== undefined && html`<small>${extra.line}</small>`
    }</button>`;

const extraChoice = ({ extras = [] }: Package, { extras: chosen }: PackageChoice): Html | false =>
  extras.length > 0 &&
  html`<fieldset class="pg-m"><legend>Add to this</legend>${extras.map(extraButton(chosen))}</fieldset>`;

/** What was sent already is not offered to be sent again, until something in it changes. */
const wayOn = ({ slug, sent }: PackageChoice): Html =>
  sent
    ? html`<button class="btn" ${tap('k25Open', slug)}>Send another</button><button class="btn" ${tap('k25Mine')}>My requests</button>`
    : html`<button class="btn" ${tap('k25Add')}>Add to cart</button><button class="btn gold" ${tap('k25Send')}>Send request</button>`;

const foot = (one: Package, choice: PackageChoice): Html =>
  html`<footer class="ct-f pg-f"><p aria-live="polite"><span>${
    choice.sent ? html`Request sent` : html`Total`
  }</span><b>${money(k25Total(choice, one))}</b></p><div>${!staysIn(one, choice.day) && !tooMany(one, choice) && wayOn(choice)}</div></footer>`;

const nothingYet = ({ cat }: Package): Html =>
  cat === 'boats'
    ? html`Nothing is charged now. The team confirms the captain and the total, then you pay.`
    : html`Nothing is charged now. The team confirms the provider and the total, then you pay.`;

const sheet = (one: Package, choice: PackageChoice): Html =>
  html`<div id="k25s" class="pg-open" data-slug="${one.slug}" ${tellsHour('packageAgain')}>${sheetHead(
    html`${one.title}${sampleMark(one.sample)}`,
    {
      sub: one.line,
    },
  )}${pickers(one, choice)}${notice(staysIn(one, choice.day))}${back(one, choice)}${menuChoice(one, choice)}${counts(one, choice)}${extraChoice(
    one,
    choice,
  )}<p class="mut pg-n">${nothingYet(one)}</p>${foot(one, choice)}</div>`;

// ---- choosing ----

/** Draws the open package anew; what was changed can be sent. */
export function changed(sent?: true): void {
  if (K25.cur) K25.cur.sent = sent;
  const one = packageWith(K25.cur?.slug ?? '');
  if (one && isOpen('sheet')) redraw($('k25s'), sheet(one, K25.cur!));
}

/** The same as time goes on: "tomorrow" is today by then. */
export const packageAgain = (): void => changed(K25.cur?.sent);

const between = (count: number): number => clamp(count, 1, MOST_PEOPLE);

const SET: Record<string, (choice: PackageChoice, to: string | number) => void> = {
  people: (choice, to) => {
    choice.people = between(Number(to));
    if (choice.sync) choice.servings = choice.people;
  },
  servings: (choice, to) => Object.assign(choice, { servings: between(Number(to)), sync: 0 }),
  day: (choice, to) => {
    choice.day = String(to);
    const times = timesOn(packageWith(choice.slug)!, choice.day);
    if (!times.includes(choice.time)) choice.time = times[0] ?? '';
  },
};

export function k25Set(
  what: 'people' | 'servings' | 'day' | 'time' | 'jetty' | 'menu',
  to: string | number,
): void {
  if (!K25.cur) return;
  if (SET[what]) SET[what](K25.cur, to);
  else Object.assign(K25.cur, { [what]: to });
  changed();
}

/** Adds an extra, or takes it off again. */
export function k25Ex(key: string): void {
  if (!K25.cur) return;
  const { extras } = K25.cur;
  K25.cur.extras = extras.includes(key) ? extras.filter(one => one !== key) : [...extras, key];
  changed();
}
