import { words } from '../../places/orders/took-place-shown';
import './group-trips.css';
import { type Names, saveShared } from '../../server/changed/changed';
import { api } from '../../server/requests/api';
import { sendForm, tell } from '../../server/requests/send-form';
import { type Html, html, label } from '../../shell/markup';
import { type Action, call, on, run, self } from '../../shell/operations-table';
import { field, fieldError, typed } from '../../shell/parts/form';
import { dial, empty, sheetHead } from '../../shell/parts/parts';
import { sure } from '../../shell/parts/sure';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { wholeIn } from '../../shell/text/text';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { forgetTrips, TRIPS } from './state';
import { KINDS } from './trip-sheet';
import type { GroupTrip, TripDayText, TripEdit, TripPart, TripPerson, TripStatus } from './types';

/** What the team does with open trips: who has joined, and changing them. */

const kindName = (own: TripPerson['kind']): Html =>
  label(KINDS.find(([kind]) => kind === own)?.[1] ?? 'friends');

const person = (one: TripPerson, again: Action): Html =>
  html`<li><b>${one.name} · ${one.party} · ${kindName(one.kind)}</b><small>${html`group ${one.group}`} · ${html`${money(
    one.paid,
  )} of ${money(one.amount)} paid`}</small>${
    one.private.length > 0 && html`<small>${html`private: ${one.private.join(', ')}`}</small>`
  }${one.needs !== '' && html`<small>${one.needs}</small>`}${one.phone && html`<small>${dial(`+${one.phone}`)}</small>`}${words({ ...one, about: 'visit', side: 'seller', again })}</li>`;

export async function v30TripPeople(id: number): Promise<void> {
  try {
    const people = await api<TripPerson[]>('GET', `team/trips/${id}/people`);
    openSheet(
      html`${sheetHead(html`👥 Who joined`)}${
        people.length
          ? html`<ul class="gt-l">${people.map(one => person(one, call('v30TripPeople', id)))}</ul>`
          : empty(html`Nobody yet.`, false)
      }`,
      'sheet2',
    );
  } catch (error) {
    tell(error);
  }
}

// ---- changing a trip ----

const titleOf = (day: TripDayText): string => (typeof day === 'string' ? day : day.title);

const lines = (name: string, title: Html, content: string[], placeholder: Html): Html =>
  html`<label class="field">${title}<textarea name="${name}" rows="4" placeholder="${placeholder}">${content.join('\n')}</textarea></label>`;

const number = (name: string, title: Html, value: number): Html =>
  field('whole', name, title, { value: String(value) });

const dateField = (name: string, title: Html, value: string): Html =>
  html`<label class="field">${title}<input type="date" name="${name}" value="${value}"></label>`;

const STATUSES: [status: TripStatus, name: Word][] = [
  ['live', 'live'],
  ['draft', 'draft'],
  ['closed', 'closed'],
];

const two = (one: Html, other: Html): Html => html`<div class="gt-w even">${one}${other}</div>`;

const form = (trip: GroupTrip): Html => {
  const { sponsor, status = 'live' } = trip;
  return html`${sheetHead(html`✎ Edit open trip`)}<form novalidate ${on('submit', 'v30TripSave', trip.id, self)}>${field(
    'text',
    'title',
    html`Title`,
    { value: trip.title, placeholder: html`Nairobi → Zandrel Cultural Festival, 4 days` },
  )}${field('text', 'line', html`One line`, { value: trip.line })}${two(
    dateField('starts', html`Starts`, trip.starts),
    dateField('ends', html`Ends`, trip.ends),
  )}${field('text', 'from_city', label('From|place'), { value: trip.from_city, placeholder: html`Nairobi` })}${two(
    field('price', 'price_pp', html`Price per person (KES)`, { value: String(trip.price_pp), enter: 'next' }),
    number('deposit_pct', html`Deposit %`, trip.deposit_pct || 30),
  )}${two(
    number('min_people', html`Min people to go`, trip.min || 6),
    number('max_people', html`Max people`, trip.max || 20),
  )}${field('text', 'img', html`Photo link`, { value: trip.img })}${lines(
    'days',
    html`The days (one per line)`,
    trip.days.map(titleOf),
    html`Day 1 — Fly to Manda, boat to Shela, sunset dhow`,
  )}${lines(
    'parts',
    html`Parts that can be made private (one per line: name | extra KES)`,
    trip.parts.map(({ name, private_add: more = 0 }) => `${name} | ${more}`),
    html`Sunset sail | 6000`,
  )}<label class="field">Included<textarea name="includes" rows="2" maxlength="1000">${trip.includes}</textarea></label><h3>Sponsor</h3>${field(
    'text',
    'sponsor_name',
    html`Sponsor name`,
    { value: sponsor?.name },
  )}${field('text', 'sponsor_logo', html`Logo link`, { value: sponsor?.logo })}${field(
    'text',
    'sponsor_link',
    html`Website`,
    { value: sponsor?.link },
  )}<label class="field">Status<select name="status">${STATUSES.map(
    ([own, name]) => html`<option value="${own}" ${own === status && 'selected'}>${label(name)}</option>`,
  )}</select></label><button class="btn gold wide">Save</button></form>`;
};

/** The trip as the form began with it. */
let edited: GroupTrip;

/** Opens the editor with the trip as the server has it; one that cannot be read is not edited. */
export async function v30TripEdit(id: number): Promise<void> {
  const slug = TRIPS.trip?.id === id ? TRIPS.trip.slug : '';
  try {
    edited = await api<GroupTrip>('GET', `trips/${encodeURIComponent(slug)}`);
    TRIPS.trip = edited;
    openSheet(form(edited));
  } catch (error) {
    tell(error);
  }
}

const linesOf = (text: string): string[] =>
  text
    .split('\n')
    .map(line => line.trim())
    .filter(Boolean);

/** The days as they were typed. A day keeps its text: by its title, else by its place among the days. */
export function daysFrom(text: string, were: readonly TripDayText[]): TripDayText[] {
  const titles = linesOf(text);
  return titles.map((title, at) => {
    const same = were.find(day => titleOf(day) === title);
    const before = were[at];
    const renamed = before !== undefined && !titles.includes(titleOf(before)) ? before : undefined;
    const day = same ?? renamed;
    return typeof day === 'object' ? { ...day, title } : title;
  });
}

/** The parts as they were typed. People have paid for a part by its key, so it keeps that while its name stays. */
export function partsFrom(text: string, were: readonly TripPart[]): TripPart[] {
  const taken = new Set(were.map(({ key }) => key));
  const newKey = (): string => {
    let n = 1;
    while (taken.has(`p${n}`)) n++;
    taken.add(`p${n}`);
    return `p${n}`;
  };
  return linesOf(text).map(line => {
    const [name = '', more = ''] = line.split('|').map(part => part.trim());
    const key = were.find(part => part.name === name)?.key ?? newKey();
    return { key, name, private_add: wholeIn(more || '0') ?? Number.NaN };
  });
}

/** A trip as the form sends it. */
const editOf = ({
  min,
  max,
  sponsor,
  status = 'live',
  ...trip
}: GroupTrip): TripEdit & { mark?: string } => ({
  ...trip,
  min_people: min,
  max_people: max,
  sponsor_name: sponsor?.name ?? '',
  sponsor_logo: sponsor?.logo ?? '',
  sponsor_link: sponsor?.link ?? '',
  status,
});

const NAMES = (): Names<TripEdit> => ({
  title: html`Title`,
  line: html`One line`,
  starts: html`Starts`,
  ends: html`Ends`,
  from_city: label('From|place'),
  price_pp: html`Price per person (KES)`,
  deposit_pct: html`Deposit %`,
  min_people: html`Min people to go`,
  max_people: html`Max people`,
  img: html`Photo link`,
  days: [html`The days (one per line)`, days => html`${days.map(titleOf).join(' · ')}`],
  parts: [
    html`Parts that can be made private (one per line: name | extra KES)`,
    parts => html`${parts.map(({ name, private_add: more = 0 }) => `${name} | ${more}`).join(' · ')}`,
  ],
  includes: html`Included`,
  sponsor_name: html`Sponsor name`,
  sponsor_logo: html`Logo link`,
  sponsor_link: html`Website`,
  status: html`Status`,
});

/** Whoever has paid is asked whether they still come when the days change, or when nobody else can join. */
function asksAll(form: HTMLFormElement): boolean {
  const { joined = 0, starts, ends, status = 'live' } = edited;
  const moves = typed(form, 'starts') !== starts || typed(form, 'ends') !== ends;
  return joined > 0 && (moves || (typed(form, 'status') === 'closed' && status !== 'closed'));
}

export async function v30TripSave(id: number, given: HTMLFormElement): Promise<void> {
  const parts = partsFrom(typed(given, 'parts'), edited.parts);
  if (parts.some(({ private_add }) => Number.isNaN(private_add)))
    return fieldError(given, 'parts', 'Type the price in whole shillings');
  const asks = html`${edited.joined} [person has|people have] joined. Ask them all?`;
  if (asksAll(given) && !sure(given.querySelector<HTMLElement>('button:not([type])')!, asks)) return;
  await sendForm(given, 'title', async () => {
    const text = (name: string): string => typed(given, name);
    const count = (name: string): number => Number(text(name));
    const edit: TripEdit = {
      title: text('title'),
      line: text('line'),
      starts: text('starts'),
      ends: text('ends'),
      from_city: text('from_city'),
      img: text('img'),
      includes: text('includes'),
      price_pp: count('price_pp'),
      deposit_pct: count('deposit_pct'),
      min_people: count('min_people'),
      max_people: count('max_people'),
      days: daysFrom(text('days'), edited.days),
      parts,
      sponsor_name: text('sponsor_name'),
      sponsor_logo: text('sponsor_logo'),
      sponsor_link: text('sponsor_link'),
      status: text('status') as TripStatus,
    };
    const saved = await saveShared(editOf(edited), edit, NAMES(), async body => {
      await api('PATCH', `team/trips/${id}`, body);
      return true;
    });
    if (!saved) return;
    forgetTrips();
    closeSheet();
    toast(html`Saved`);
    void run(call('v30Plan'));
  });
}
