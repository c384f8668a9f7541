/*
 * Runs whatever has fallen due in the town, from payments and kitchen answers to rides, sails and
 * deliveries. The moments are kept on the records themselves: `firstDue` gathers them anew and
 * picks the earliest, and `catchUp` runs that one and asks again until nothing is due.
 * `timePasses` moves the stored moments back instead of moving the clock, then lets `catchUp` do
 * the rest. A new kind of waiting record therefore needs an entry in `firstDue` and a shift in
 * `timePasses`.
 */
import { boatsSailOn } from '../../boats/fleet';
import { cruise } from '../../boats/map/cruising';
import { sailDue, sailHappens } from '../../boats/sails/sails';
import { rideHappens } from '../../boats/taxi/rides';
import { standingHappens } from '../../boats/taxi/runs';
import { dayTripPriced } from '../../conditions/heritage/day-trips';
import { callOutHappens } from '../../hire/call-outs';
import { hiresOf } from '../../hire/records';
import { hireHappens } from '../../hire/requests';
import { tripDecides, tripsDue } from '../../plan/group-trips/places';
import { packageHappens } from '../../plan/packages/packages';
import { keepSailing } from '../../sample/boats/sample-sails';
import { keepFishing } from '../../sample/market/sample-catches';
import type { Town } from '../../store/town';
import { sharesAge } from '../../town/living/presence';
import { readOutsideAgain } from '../../wizard/outside-calendar';
import { grantWishes } from '../basket/wishes';
import { deliveriesOf, deliveryHappens } from '../delivery/under-way';
import { errandHappens, errandsDue } from '../errands/errands';
import { packageAnswered } from '../extras/package-asks';
import { fishLands } from '../fish/catches';
import { kitchenActs } from '../food/stages';
import type { KitchenOrder } from '../food/work';
import { nextStep } from '../paying/payments';
import { promptHappens } from '../paying/prompts';
import { splitMissed, splitsDue } from '../split/splits';
import { hostAnswers } from './orders';

/**
 * Lets everything happen that was due by now, in its order. What is due stands in the town's records, so it happens
 * once, however often the server was away.
 */
export function catchUp(town: Town): void {
  // The search starts over after each step because a happening may set or remove other moments. If
  // one due at 10:00 sets another for 10:02, that runs before one at 10:05. Each handler has to
  // clear its own moment or move it on: one left in the past would be found again and the loop
  // would not end.
  for (let next = firstDue(town); next && next.at <= Date.now(); next = firstDue(town)) next.happen();
  // These calls wait until the loop is through, so they see the town with its due events settled.
  // They run at each catch-up, even when nothing was due.
  keepSailing(town);
  keepFishing(town);
  readOutsideAgain(town);
  cruise(town);
  grantWishes(town);
}

/**
 * Finds the earliest moment in the town, whether past or still ahead; the caller compares it with
 * the clock. Gives undefined when nothing waits.
 */
function firstDue(town: Town): { at: number; happen(): void } | undefined {
  // Each entry only pairs a moment with a closure, so building the list changes nothing. Where a
  // filter tests the moment itself, 0 counts as unset, just like undefined. Of payments and
  // prompts only the first step is offered, so their steps must stand in order of time.
  const due = [
    ...town.payments
      .filter(({ steps }) => steps.length)
      .map(payment => ({ at: payment.steps[0]!.at, happen: () => nextStep(town, payment) })),
    ...town.orders
      .filter(({ answers }) => answers)
      .map(order => ({
        at: order.answers!,
        // Food orders and other orders share the field `answers`, but a kitchen has its own stages
        // to go through.
        happen: () => (order.food ? kitchenActs(town, order as KitchenOrder) : hostAnswers(town, order)),
      })),
    ...(town.prompts ?? [])
      .filter(({ steps }) => steps.length)
      .map(prompt => ({ at: prompt.steps[0]!.at, happen: () => promptHappens(town, prompt) })),
    ...(town.rides ?? [])
      .filter(({ due }) => due)
      .map(ride => ({ at: ride.due!, happen: () => rideHappens(town, ride) })),
    ...(town.sails ?? [])
      .filter(sail => sailDue(sail) !== undefined)
      .map(sail => ({ at: sailDue(sail)!, happen: () => sailHappens(town, sail) })),
    ...town.orders
      .filter(({ lands }) => lands)
      .map(order => ({ at: order.lands!, happen: () => fishLands(town, order) })),
    ...errandsDue(town).map(errand => ({ at: errand.due!, happen: () => errandHappens(town, errand) })),
    ...deliveriesOf(town)
      .filter(({ due }) => due)
      .map(delivery => ({ at: delivery.due!, happen: () => deliveryHappens(town, delivery) })),
    ...splitsDue(town).map(split => ({ at: split.until, happen: () => splitMissed(town, split) })),
    ...(town.package_asks ?? [])
      .filter(({ due }) => due)
      .map(ask => ({ at: ask.due!, happen: () => packageAnswered(town, ask) })),
    ...tripsDue(town).map(trip => ({ at: trip.decides!, happen: () => tripDecides(town, trip) })),
    ...(town.package_requests ?? [])
      .filter(({ due }) => due)
      .map(request => ({ at: request.due!, happen: () => packageHappens(town, request) })),
    ...(town.callouts ?? [])
      .filter(({ due }) => due)
      .map(call => ({ at: call.due!, happen: () => callOutHappens(town, call) })),
    ...hiresOf(town)
      .filter(({ due }) => due)
      .map(hire => ({ at: hire.due!, happen: () => hireHappens(town, hire) })),
    ...(town.day_trips ?? [])
      .filter(({ due }) => due)
      .map(trip => ({ at: trip.due!, happen: () => dayTripPriced(town, trip) })),
    ...(town.standing ?? []).map(seat => ({ at: seat.due, happen: () => standingHappens(town, seat) })),
  ];
  // The sort is stable, so at equal moments the order of the list above decides: a payment step
  // goes before an order's answer.
  return due.sort((one, other) => one.at - other.at)[0];
}

/** For tests: so much time goes by at once, for everything that waits for its time. */
export function timePasses(town: Town, ms: number): void {
  // All steps move by the same amount, so the gaps between them stay. A step 5000 ms ahead is due
  // at once when `ms` is 5000, since `catchUp` also takes what is due exactly now.
  for (const { steps } of town.payments) for (const step of steps) step.at -= ms;
  for (const order of town.orders) {
    // `held` is a plain number on an order and moves unconditionally, below zero if it was 0. The
    // two moments after it are optional and stay unset where they are unset.
    order.held -= ms;
    if (order.lands) order.lands -= ms;
    if (order.answers) order.answers -= ms;
  }
  for (const { more } of town.items) if (more?.outside?.read) more.outside.read -= ms;
  for (const ask of town.package_asks ?? []) if (ask.due) ask.due -= ms;
  for (const trip of tripsDue(town)) trip.decides! -= ms;
  for (const request of town.package_requests ?? []) if (request.due) request.due -= ms;
  for (const seat of town.standing ?? []) seat.due -= ms;
  for (const split of town.splits ?? []) split.until -= ms;
  for (const trip of town.day_trips ?? []) if (trip.due) trip.due -= ms;
  for (const story of town.culture?.stories ?? []) story.at -= ms;
  for (const sail of town.sails ?? []) {
    if (sail.takes) sail.takes -= ms;
    if (sail.decides) sail.decides -= ms;
  }
  for (const { steps } of town.prompts ?? []) for (const step of steps) step.at -= ms;
  for (const ride of town.rides ?? []) {
    // The start moves along with the due moment, which keeps the time between them: made at 10:00
    // and due at 10:05 become 9:55 and 10:00 after five minutes.
    ride.made -= ms;
    if (ride.due) ride.due -= ms;
  }
  for (const post of town.posts ?? []) {
    post.made -= ms;
    if (post.held) post.held -= ms;
  }
  for (const recording of town.walk_audio ?? []) if (recording.held) recording.held -= ms;
  for (const fish of town.catches ?? []) fish.lands -= ms;
  for (const errand of town.errands ?? []) {
    errand.pickup -= ms;
    if (errand.due) errand.due -= ms;
  }
  // The four moments of a delivery are compared with undefined, so here a 0 would be shifted too.
  for (const delivery of deliveriesOf(town))
    for (const moment of ['round', 'by', 'made', 'due'] as const)
      if (delivery[moment] !== undefined) delivery[moment] -= ms;
  for (const call of town.callouts ?? []) {
    call.made -= ms;
    if (call.due) call.due -= ms;
  }
  for (const hire of hiresOf(town)) if (hire.due) hire.due -= ms;
  // Boats and presence get the span itself and apply it on their own.
  boatsSailOn(town, ms);
  sharesAge(town, ms);
  // Comes last, when every shift above is done. Run any earlier, it would compare moved moments
  // with unmoved ones and let things happen in the wrong order.
  catchUp(town);
}
