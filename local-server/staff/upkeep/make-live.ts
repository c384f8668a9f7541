/*
 * Turns a sample worker or a sample listing into a real one as soon as nothing holds it back. The
 * route picks the function by type, and that function answers with its reasons; an empty list
 * means that the change has been made.
 */
import { allowed, staffOnly } from '../../accounts/rights';
import { type Ask, type Routes, refuse } from '../../asking/ask';
import { oneOf, records } from '../../asking/fields';
import { missing } from '../../hire/office';
import { workerWith } from '../../hire/records';
import { faultsOf } from './listing-faults';
import { isSampleShop, ownPage } from './samples';

/** Samples whose details have become real are shown to guests. */
export const makeLiveRoutes: Routes = {
  'POST team/demo': (ask): { live: boolean; held?: string[] } => {
    allowed(ask, staffOnly);
    oneOf(ask.body, 'action', ['live']);
    // Only the first row is dealt with, however many are sent.
    const [row] = records(ask.body, 'rows', 100);
    const held = LIVE[oneOf(row ?? {}, 'type', ['worker', 'item'])](ask, Number(row?.id));
    return held.length ? { live: false, held } : { live: true };
  },
};

/** Makes one of them live, or says what holds it back. */
const LIVE: Record<'worker' | 'item', (ask: Ask, id: number) => string[]> = {
  worker({ town }, id) {
    const worker = workerWith(town, id) ?? refuse(404, 'This person is not registered here');
    const held = missing(worker);
    if (!held.length) worker.demo = false;
    return held;
  },
  item({ town }, id) {
    const item = town.items.find(one => one.id === id) ?? refuse(404, 'This listing is not here any more');
    // This finds the word anywhere in the title, in capitals or not, and its reason stands before
    // the faults.
    const named = /sample/i.test(item.title) ? ['Give it its real name first'] : [];
    const held = [...named, ...faultsOf(item).map(({ why }) => why)];
    if (held.length) return held;
    Object.assign(item, { demo: undefined, changed: Date.now() });
    // Sample shops go when the samples are removed, so the listing moves to a page of its own now.
    if (town.businesses.some(one => one.id === item.business && isSampleShop(one))) ownPage(town, item);
    return [];
  },
};
