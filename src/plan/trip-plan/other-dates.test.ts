/*
 * Checks what happens to things with a day when the dates around them change or have partly
 * passed. The first two tests move a plan and a trip to later dates, where undated things must
 * follow and dated ones must be left out and named. The last one looks at trips and events that
 * began before today.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { readPage } from '../../../test/frame';
import { DB } from '../../places/catalogue/db';
import { EVENTS } from '../../places/events';
import { V30 } from '../../places/state';
import type { CatalogueItem } from '../../places/types';
import { add, townDay } from '../../shell/calendar/dates';
import { v30PlanEvent } from '../calendar/calendar';
import { withBooked } from '../group-trips/booked';
import { BOOKED } from '../group-trips/state';
import type { BookedTrip } from '../group-trips/types';
import { k32Keep, k32TripNew, leftOut, planned } from '../trip/trip';
import type { TripItem } from '../trip/types';
import { v30AutoDays } from './auto-days';
import { changePlan, thePlan, v30PlanNew } from './plan';

/** Other dates have other days, and what was put there by hand comes along. */

const thing = (id: string, more: Partial<CatalogueItem> = {}) =>
  ({
    id,
    name: id,
    cat: 'experience',
    desc: 'beach walk',
    price: 500,
    rating: 5,
    pop: 0,
    ...more,
  }) as CatalogueItem;

beforeEach(() => localStorage.clear());

test('with other dates a plan has their days, and nothing of the old ones', () => {
  readPage();
  // With no interests chosen, "beach walk" counts for beach and culture: a walk scores 5 + 10 = 15
  // before the hour counts, and a popularity of -200 takes 5 from the other two. Twelve walks are
  // more than the nine parts of three days, so ranking alone would hardly bring in Henna.
  DB.items = [
    ...Array.from({ length: 12 }, (_, i) => thing(`Walk ${i}`)),
    thing('Henna', { pop: -200 }),
    thing('Regatta', { cat: 'event', pop: -200 }),
  ];
  v30PlanNew();
  changePlan(plan => Object.assign(plan, { from: townDay(2), to: townDay(4) }));
  v30AutoDays();
  // Put in after the first filling, so that they differ from what was chosen automatically.
  changePlan(({ days }) => {
    days[2]!.slots.evening = { id: 'Henna' };
    days[1]!.slots.evening = { id: 'Regatta' };
  });
  // Two days instead of three: Henna stood on the third, so it cannot simply keep its position.
  changePlan(plan => Object.assign(plan, { from: townDay(10), to: townDay(11) }));
  v30AutoDays();
  const { days } = thePlan()!;
  expect(days.map(({ date }) => date)).toEqual([townDay(10), townDay(11)]);
  const ids = days.flatMap(({ slots }) => Object.values(slots).map(slot => slot && 'id' in slot && slot.id));
  expect(ids).toContain('Henna');
  // It has a date of its own.
  expect(ids).not.toContain('Regatta');
  expect(document.querySelector('#toast')).toHaveTextContent('Not on your days: Regatta');
});

test('the things of a trip move with its days, those with a date of their own wait for it', () => {
  const item = (key: string): TripItem => ({ key, t: key, at: '', kind: 'sail' });
  const [first, second] = [townDay(5), townDay(6)];
  k32Keep(
    k32TripNew({
      arrive: first,
      leave: townDay(9),
      days: { [second]: [item(`sunset:${second}`), item('ev7')] },
    }),
  );
  // Arrival moves by ten days, so the second day moves from 6 to 16, and the date inside the
  // sail's key must move too.
  k32Keep({ ...planned(), arrive: townDay(15), leave: townDay(18) });
  const trip = planned();
  expect(trip.days[townDay(16)]).toMatchObject([{ key: `sunset:${townDay(16)}` }]);
  expect(leftOut(trip).map(({ key }) => key)).toEqual(['ev7']);
});

test('what is under way has neither ended nor begins in the past', () => {
  const trip = { slug: 'kiwayu', title: 'Kiwayu', starts: townDay(-1), party: 2, paid: 1, amount: 1 };
  // The first trip ends tomorrow and belongs under tab 0; the second has no end, so its start
  // yesterday puts it under tab 1.
  vi.spyOn(BOOKED, 'get').mockReturnValue([{ ...trip, ends: townDay(1) }, trip] as BookedTrip[]);
  expect(withBooked([]).map(({ tab }) => tab)).toEqual([0, 1]);

  const [starts, ends] = [townDay(-2), townDay(2)];
  EVENTS.all = [{ id: 3, title: 'Festival', kind: 'culture', starts, ends, price: 0 }];
  V30.cal = {};
  v30PlanNew();
  // The event began two days ago, yet the plan must start today and keep the event's last day.
  v30PlanEvent(starts.slice(0, 7), 0);
  expect(thePlan()).toMatchObject({ from: townDay(), to: add(townDay(), 2) });
});
