/*
 * Builds the form that asks for help, sends it and confirms it. hireForm checks that the user can
 * ask, read fetches the service and the chosen person, and form fills the fields from what the
 * caller knows and, failing that, from the visit as onVisit works it out. What hireSend needs
 * later travels with the form: service and worker in its submit operation, the booking around it
 * in data-beside and data-along. hireSend then checks the fields, posts them through oneTap and
 * decides what the user sees next.
 */
import '../shell/parts/steps.css';
import './hire.css';
import { dayOut } from '../market/booking/day-out';
import { LETTERS } from '../places/limits';
import { stayOn, theStay } from '../places/the-stay';
import type { CatalogueItem } from '../places/types';
import { chosenFor, partySaid, visitParty } from '../places/visit';
import { needName } from '../server/account/need-account';
import { api } from '../server/requests/api';
import { oneTap } from '../server/requests/one-tap';
import { openPage } from '../server/requests/open-page';
import { sendForm } from '../server/requests/send-form';
import { SV } from '../server/state';
import { nice, townDay } from '../shell/calendar/dates';
import { dotted, emblem, type Html, html, label } from '../shell/markup';
import { call, on, self, tap } from '../shell/operations-table';
import { field, fieldError, input, typed } from '../shell/parts/form';
import { sheetHead } from '../shell/parts/parts';
import { backToSheet, sheetAgain } from '../shell/sheets/sheet-stack';
import { stillOpen } from '../shell/sheets/sheets';
import { money } from '../shell/text/money';
import { stuLocal } from '../shell/text/phone';
import { k29T, serverText } from '../shell/text/words';
import { toast } from '../shell/toast';
import type { Word } from '../words';
import { forgetServices, LC, lcNeed, nameOf, priceOf, serviceWith } from './services';
import { knownPerson } from './state';
import type { HireRate, HireService, HireWorker } from './types';

/** Asking for somebody: on which day, where, and for what. */

/** What is known already when the form is opened. */
interface HireAbout {
  date?: string;
  days?: number;
  hours?: string;
  place?: string;
  /** The listing in whose booking it is asked for. */
  beside?: number;
  /** The key of its line in the cart. */
  along?: string;
  /** Opened by "Request this": it says how that goes. */
  asks?: boolean;
}

/**
 * The keys are also the names of the two number fields, and count accepts no other name.
 */
const MOST = { days: 120, people: 50 };

const NOTE: Record<string, Word> = {
  babysitter: 'Ages of the children, allergies…',
  captain: 'Your boat, where to, how many…',
};

/**
 * The first rate starts out checked, and a radio group cannot be emptied by hand, so a form that
 * shows rates sends a rate_id.
 */
const rateChoice = (rates: readonly HireRate[]): Html =>
  html`<fieldset class="hi-o"><legend>Rate</legend>${rates.map(
    (rate, i) =>
      html`<label class="pick-b"><input type="radio" name="rate_id" value="${rate.id}" ${!i && 'checked'}><span><b>${serverText(
        rate.task,
      )}</b><small>${priceOf(rate)}</small></span></label>`,
  )}</fieldset>`;

const count = (name: keyof typeof MOST, title: Word, value: string, placeholder?: Word): Html =>
  field('whole', name, title, { value, placeholder, more: html`min="1" max="${MOST[name]}"` });

/**
 * The caller's values come before those of the visit, which hireForm leaves to the default of the
 * last parameter. An empty date or empty hours fall through to the visit, and a date still empty
 * becomes tomorrow. The place is joined with ?? instead, so an empty place given by the caller
 * stays empty.
 */
const form = (
  { id, emoji, rates, ...service }: HireService,
  worker: HireWorker | null,
  about: HireAbout,
  { date, hours, place, people } = onVisit({ id, ...service }),
): Html =>
  html`${sheetHead(html`<span class="hi-v">Request this: </span>${emblem(emoji)} ${nameOf(service)}`, {
    sub: worker?.name,
  })}${
    about.asks &&
    html`<p>Say when and where you need it. The provider replies with a price and a time. You pay only after you accept.</p>`
  }<form novalidate ${on('submit', 'hireSend', id, worker?.id ?? null, self)} data-beside="${about.beside}" data-along="${about.along}">${rates.length > 0 && rateChoice(rates)}<div class="hi-2"><label class="field">From<input type="date" name="date_from" value="${
    about.date || date || townDay(1)
  }" min="${townDay()}" required></label>${count('days', 'Days', String(about.days || 1))}${field(
    'text',
    'hours',
    'Hours',
    {
      value: about.hours || hours,
      placeholder: html`${k29T('e.g. {1}|example', '9:00–17:00')}`,
      more: html`maxlength="40"`,
    },
  )}${count('people', 'People', people, id === 'babysitter' ? 'children' : 'guests')}</div>${field(
    'text',
    'place',
    'Where',
    {
      value: about.place ?? place,
      placeholder: 'Your house, villa or hotel',
      more: html`autocomplete="street-address" maxlength="120"`,
    },
  )}<label class="field">Anything HQ should know<textarea name="note" rows="2" maxlength="${LETTERS.toWorker}" placeholder="${label(
    NOTE[id] ?? 'What you need',
  )}"></textarea></label>${field('text', 'phone', 'Your phone (HQ calls to confirm)', {
    value: stuLocal(SV.user?.phone),
    placeholder: '07… or +44…',
    more: html`type="tel" inputmode="tel" autocomplete="tel" maxlength="40"`,
  })}<button class="btn gold wide">Send to Marhalo Zandrel HQ</button><p class="mut hi-m">No payment now. You pay the person directly; Marhalo Zandrel takes no commission.</p></form>`;

/** The rates are read anew: the request is reckoned with those that hold now. */
async function read(id: string, worker: number | null): Promise<[HireService, HireWorker | null]> {
  forgetServices();
  // Somebody found by knownPerson needs no request. Without a worker the null passes through
  // Promise.all, and the form then names nobody.
  const [service, person] = await Promise.all([
    serviceWith(id),
    worker === null ? null : (knownPerson(worker) ?? api<HireWorker>('GET', `hire/workers/${worker}`)),
  ]);
  return [service, person];
}

/** Opens the form for a service, and for somebody when one is chosen. */
export async function hireForm(
  id: string,
  worker: number | null = null,
  about: HireAbout = {},
): Promise<void> {
  // needName is handed this same call with all its arguments, so that what was known about the
  // request is still there when the call is run later.
  if (!lcNeed() || !needName(call('hireForm', id, worker, about))) return;
  await openPage(
    () => read(id, worker),
    ([service, person]) => form(service, person, about),
  );
}

/** Who asks for help on a visit wants it there, and on one of its days, or on the one that they have just named. */
function onVisit({
  id,
  name,
}: Pick<HireService, 'id' | 'name'>): HireAbout & Record<'hours' | 'people', string> {
  const { from = '', to = '' } = theStay() ?? {};
  const { kids = 0 } = partySaid() ?? {};
  // Days are written year first, so sorting them as text sorts them by time, and the second is the
  // later one. If tomorrow is the 11th and the stay begins on the 14th, this gives the 14th.
  // Without a stay the empty text sorts first and tomorrow remains.
  const next = [townDay(1), from].sort()[1]!;
  const asked = { id, name, cat: 'service' } as CatalogueItem;
  // A day named elsewhere wins. Otherwise next is taken if the stay still covers it. On the last
  // day of a stay from the 10th to the 12th, next is the 13th and lies past the end, so today is
  // proposed. Without a stay the result is empty, and the form puts tomorrow in its place.
  const date = dayOut(asked) || (next <= to ? next : from && townDay());
  // The place depends on the date just found, since stayOn looks up the stay for that day. A
  // babysitter is asked for the number of children and others for the whole party; a count of 0
  // leaves the field empty.
  return {
    date,
    hours: chosenFor(asked).time,
    place: stayOn(date)?.name,
    people: String((id === 'babysitter' ? kids : visitParty()) || ''),
  };
}

/**
 * hireSend unpacks these by position, so the order here has to match the names there.
 */
const TEXTS = ['hours', 'place', 'note', 'phone'] as const;

export async function hireSend(service: string, worker: number | null, sent: HTMLFormElement): Promise<void> {
  // The form is marked novalidate, so the browser does not stop the submit by itself. The validity
  // still covers both the required date and its earliest day.
  if (!input(sent, 'date_from').validity.valid)
    return fieldError(sent, 'date_from', 'Choose a day from today on');
  if (!typed(sent, 'phone')) return fieldError(sent, 'phone', 'Your phone number please');
  // This is null for a service without rates, and it goes to the server as null and not as 0.
  const rate = new FormData(sent).get('rate_id');
  const [hours, place, note, phone] = TEXTS.map(name => typed(sent, name));
  // A conflict, status 409, is shown at the date; other failures are shown at the phone.
  await sendForm(
    sent,
    status => (status === 409 ? 'date_from' : 'phone'),
    async () => {
      const known = LC.svc?.services.find(({ id }) => id === service);
      const day = typed(sent, 'date_from');
      // Number turns an empty field into 0, which is then replaced: days by 1, people by null and
      // beside by undefined. The service and the day under "what" name the request if it is still
      // unsent later.
      const answer = await oneTap<{ code: string; est_kes?: number }>(
        'hire',
        {
          service,
          worker_id: worker,
          rate_id: rate && Number(rate),
          date_from: day,
          days: Number(typed(sent, 'days')) || 1,
          hours,
          people: Number(typed(sent, 'people')) || null,
          place,
          note,
          phone,
          stay_ref: null,
          beside: Number(sent.dataset.beside) || undefined,
          along: sent.dataset.along || undefined,
        },
        { what: dotted(known && nameOf(known), nice(day)), says: true },
      );
      // Without an answer the form stays as it was typed, ready for another tap.
      if (!answer) return;
      // Who has asked for it while booking something goes on with that.
      const goesOn = (): boolean => Boolean(sent.dataset.beside) && ['k42b', 'bkForm'].some(backToSheet);
      // stillOpen has to be asked first, because goesOn does more than test: it brings the
      // booking's sheet back. Somebody who has already moved to another sheet gets only the toast.
      // If the form was opened from a booking and one of its two sheets is found, that sheet
      // returns with the toast; otherwise the confirmation replaces the form.
      if (stillOpen(sent) && !goesOn()) sheetAgain(confirmation(answer));
      else toast(html`Sent to HQ`);
    },
  );
}

const confirmation = ({ code, est_kes }: { code: string; est_kes?: number }): Html =>
  html`<header class="sheet-h dn-h"><span class="sign good">📨</span><h2>Sent to HQ</h2><p>Ref ${code}${
    est_kes && html` · about ${money(est_kes)}`
  }</p></header><p class="hi-m">The office confirms by phone or SMS. How it stands is under My requests.</p><button class="btn gold wide" ${tap(
    'hireMine',
  )}>My requests</button>`;
