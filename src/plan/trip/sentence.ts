import { illFrom } from '../../places/search/makes-ill';
import { sayParty, sayPeople } from '../../places/visit';
import { api } from '../../server/requests/api';
import { add } from '../../shell/calendar/dates';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { typed } from '../../shell/parts/form';
import { toast } from '../../shell/toast';
import { datesOf, k32TripStep } from './steps';
import { k32Keep, planned } from './trip';
import type { GuestTrip, SentenceRead } from './types';

/** One sentence says what somebody wants; the town reads it, and the steps show what it understood. */

/** Who asks whether a far voyage is to be had sees who plans it. */
const VOYAGES: [about: RegExp, topic: string][] = [
  [/zanzibar/i, 'zanzibar-dhow'],
  [/kiwayu/i, 'kiwayu'],
  [/whale shark/i, 'whale-sharks'],
  [/\b(pate|siyu|faza)\b/i, 'pate-faza'],
];
const ASKS = /\?|can i|is there|any|people/i;
const QUESTION = 120;

const LEAST = 4;

export async function k32Yavo(form: HTMLFormElement): Promise<void> {
  const text = typed(form, 'text');
  const topic = VOYAGES.find(([about]) => about.test(text))?.[1];
  if (topic && text.length < QUESTION && ASKS.test(text)) {
    toast(html`Yes: here is who is planning it, by month`);
    return void run(call('k33Plans', topic));
  }
  if (text.length < LEAST) return toast(html`Tell Yavo a little about your trip`);
  try {
    const read = await api<SentenceRead>('POST', 'yavo/plan', { text });
    takeParty(read);
    const eats = illFrom(text).harms.length ? text : undefined;
    k32Keep({ ...withRead(planned(), read), eats });
    toast(html`Yavo filled in what you said. Check each step.`);
  } catch {
    toast(html`Yavo could not read that. Go step by step.`);
  }
  // Who has closed the sheet meanwhile has gone on to something else.
  if (form.isConnected && form.checkVisibility()) k32TripStep(1);
}

/** The same with what somebody has told Yavo already. */
export async function planTrip(text: string): Promise<void> {
  k32TripStep(0);
  const form = $<HTMLFormElement>('k32y')!;
  form.querySelector('textarea')!.value = text;
  await k32Yavo(form);
}

/** Who comes, as far as it was said: children alone come along with the adults that are known. */
function takeParty({ people, kids }: SentenceRead): void {
  if (kids !== undefined) sayParty({ adults: people ? people - kids : planned().adults, kids });
  else if (people) sayPeople(people);
}

/** Writes into a trip what a sentence said. */
function withRead(trip: GuestTrip, read: SentenceRead): GuestTrip {
  const { budget, area, by, interests = [] } = read;
  return {
    ...trip,
    older: read.older === true,
    wheel: read.wheelchair === true,
    ...(budget && { budget }),
    ...(area && { area }),
    ...(by && { by }),
    ...daysRead(trip, read),
    likes: interests,
  };
}

const NIGHTS = 3;

function daysRead(trip: GuestTrip, { arrive = trip.arrive, leave = '', nights }: SentenceRead) {
  const until = leave || (nights && add(arrive, nights)) || trip.leave;
  return datesOf(arrive, until > arrive ? until : add(arrive, NIGHTS));
}
