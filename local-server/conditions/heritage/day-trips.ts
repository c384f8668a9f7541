import { dayTripTakes } from '../../../src/conditions/heritage/estimate';
import type { DayTrip, TripEstimate } from '../../../src/places/heritage/types';
import { peopleNote } from '../../../src/places/orders/booking-note';
import { nice, townDay } from '../../../src/shell/calendar/dates';
import { money0 } from '../../../src/shell/text/money';
import { joined } from '../../../src/shell/text/text';
import { type Routes, refuse, signedIn } from '../../asking/ask';
import { day, oneOf, text, texts, whole } from '../../asking/fields';
import { playing } from '../../market/paying/playing';
import { noteTo } from '../../me/notes/notes';
import { SITES } from '../../sample/conditions/heritage/sites';
import { tellTeam } from '../../server/usage/tell-team';
import { type Happening, waits } from '../../store/happenings';
import type { Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    /** Days among the heritage sites that people asked for. */
    day_trips?: KeptDayTrip[];
  }
}

/** A day among the ruins that somebody has asked for. */
interface KeptDayTrip extends DayTrip {
  person: number;
  hours: number;
  /** When the team names its price. */
  due?: number;
}

export const dayTripRoutes: Routes = {
  'POST heritage-trip': (ask): { estimate: TripEstimate } => {
    const { id } = signedIn(ask);
    const slugs = texts(ask.body, 'sites', SITES.length);
    const sites = SITES.filter(({ slug }) => slugs.includes(slug));
    if (!sites.length || sites.length < slugs.length) refuse(400, 'Tick at least one place');
    const trip: DayTrip = {
      sites: slugs,
      boat: oneOf(ask.body, 'boat', ['', 'speed', 'dhow', 'slow']),
      date: day(ask.body, 'date') || refuse(400, 'Choose the day'),
      people: whole(ask.body, 'people', 1, 60),
      kind: oneOf(ask.body, 'kind', ['private', 'shared']),
      note: text(ask.body, 'note', 1000),
    };
    if (trip.date < townDay()) refuse(400, 'Choose a day from today on');
    const estimate = dayTripTakes(sites, trip.boat);
    tellTeam(ask, {
      kind: 'day trip',
      facts: [
        sites.map(({ name }) => name).join(', '),
        joined(nice(trip.date), peopleNote(trip.people), trip.kind, estimate.boat),
        trip.note,
      ],
    });
    const due = Date.now() + 2 * playing(ask.town).beat;
    ask.town.day_trips = [...(ask.town.day_trips ?? []), { ...trip, person: id, hours: estimate.hours, due }];
    return { estimate };
  },
};

/** Shillings: the guide by the hour, lunch for each, and the boats by the hour. */
const GUIDE = 700;
const LUNCH = 800;
const BOAT: Record<DayTrip['boat'], number> = { '': 1500, speed: 2500, dhow: 1200, slow: 900 };

/** Who shares pays a part of the guide and the boat. */
const SHARED = 0.6;

function priceOf({ sites, boat, people, kind, hours }: KeptDayTrip): number {
  const onWater = SITES.some(({ slug, zone }) => sites.includes(slug) && zone !== 'town' && zone !== 'shela');
  const together = hours * (GUIDE + (onWater ? BOAT[boat] : 0)) * (kind === 'shared' ? SHARED : 1);
  return Math.round((together + LUNCH * people) / 100) * 100;
}

/** The team has put the day together and says what it costs. */
function dayTripPriced(town: Town, trip: KeptDayTrip): void {
  trip.due = undefined;
  const { people, date, person } = trip;
  noteTo(
    town,
    { id: person },
    {
      grp: 'bookings',
      title: 'The price of your heritage day',
      body: `${money0(priceOf(trip))} for ${peopleNote(people)} on ${nice(date)}, with guide, lunch and any boat. Tell the team if it suits you.`,
      link: '?go=heritage',
    },
  );
}

export const dayTripTimes: Happening = waits(
  town => town.day_trips,
  ({ due }) => due,
  dayTripPriced,
);
