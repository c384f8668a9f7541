import { checkBoats } from '../boats/captains';
import { cruise } from '../boats/cruising';
import { boatsSailOn } from '../boats/fleet';
import type { Town } from '../town/town';
import { hostAnswers } from './orders';
import { nextStep } from './payments';

/**
 * Lets everything happen that was due by now, in its order. What is due stands in the town's records, so it happens
 * once, however often the server was away.
 */
export function catchUp(town: Town): void {
  for (let next = firstDue(town); next && next.at <= Date.now(); next = firstDue(town)) next.happen();
  checkBoats(town);
  cruise(town);
}

function firstDue(town: Town): { at: number; happen(): void } | undefined {
  const due = [
    ...town.payments
      .filter(({ steps }) => steps.length)
      .map(payment => ({ at: payment.steps[0]!.at, happen: () => nextStep(town, payment) })),
    ...town.orders
      .filter(({ answers }) => answers)
      .map(order => ({ at: order.answers!, happen: () => hostAnswers(town, order) })),
  ];
  return due.sort((one, other) => one.at - other.at)[0];
}

/** For tests: so much time goes by at once, for everything that waits for its time. */
export function timePasses(town: Town, ms: number): void {
  for (const { steps } of town.payments) for (const step of steps) step.at -= ms;
  for (const order of town.orders) {
    order.held -= ms;
    if (order.answers) order.answers -= ms;
  }
  for (const post of town.posts ?? []) {
    post.made -= ms;
    if (post.held) post.held -= ms;
  }
  boatsSailOn(town, ms);
  catchUp(town);
}
