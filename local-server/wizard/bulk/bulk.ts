/*
 * Answers the requests by which a shop makes, edits and publishes many products together. New
 * products are drafts, made by `newWare` or read by `readSheet`, and go into the town's list
 * through `add`. What goes back to the owner is a row from `rowOf`, with a mark that a later
 * change sends along, so that `rowStill` can tell whether a colleague was faster.
 */
import { BULK_PHOTOS } from '../../../src/places/limits';
import type { BulkRow, SheetAnswer } from '../../../src/wizard/bulk/types';
import { ownBusiness } from '../../accounts/rights';
import { type Ask, inField, type Routes, refuse } from '../../asking/ask';
import { day, type Fields, record, records, text } from '../../asking/fields';
import { inTurn } from '../../asking/in-turn';
import type { Listing } from '../../store/town';
import { checkOf } from '../check';
import { ownListing, ownListingToChange, saveDraft } from '../drafts';
import { fillFromPhotos, NOTHING } from '../photos/fill';
import { noOptions, publish } from '../publishing';
import { isProduct } from '../stock/stock';
import { readSheet } from './sheet';
import { inShop, newWare, rowOf, rowStill } from './wares';

/** Puts many products on sale at once: out of photos, or out of a sheet. */
export const bulkRoutes: Routes = {
  'GET wiz/bulk': (ask): BulkRow[] => {
    const { ids } = ask.query;
    // Named products come back in the order asked for; without ids, or with an empty text, all
    // waiting drafts do.
    const items = ids ? ids.split(',').flatMap(id => known(ask, id)) : waiting(ask);
    return items.map(item => rowOf(ask.town, item));
  },
  'POST wiz/bulk': (ask): { rows: BulkRow[]; ids: number[] } => {
    const { groups } = ask.body;
    if (!Array.isArray(groups) || !groups.length || groups.length > BULK_PHOTOS)
      return refuse(400, `Choose up to ${BULK_PHOTOS} photos`);
    const attrs = sameForAll(record(ask.body, 'attrs'));
    const kind = text(ask.body, 'kind');
    // All are made before the first is added, so a refusal on the way leaves the town's list as it
    // was.
    const items = groups.map(photos => newWare(ask, { photos, attrs }, kind));
    add(ask, items);
    return { rows: items.map(item => rowOf(ask.town, item)), ids: items.map(({ id }) => id) };
  },
  'PATCH wiz/bulk': async (ask): Promise<BulkRow[]> => {
    const rows: BulkRow[] = [];
    for await (const { id, mark, ...changes } of inTurn(records(ask.body, 'rows', 1000))) {
      const item = ownListingToChange(ask, id);
      // Has to come before the save, since the mark is compared with the product as it stands now.
      rowStill(ask.town, item, { mark });
      if ('stock' in changes) noOptions(item);
      // A row with nothing but its id and mark is not saved; it just comes back as it is now.
      if (Object.keys(changes).length) saveDraft({ ...ask, body: typedIn(changes) }, item);
      rows.push(rowOf(ask.town, item));
    }
    return rows;
  },
  'POST wiz/bulk/ai': async (ask): Promise<{ row: BulkRow; ok: boolean; error?: string }> => {
    const item = ownListingToChange(ask, ask.body.id);
    const ok = await fillFromPhotos(ask, item);
    return { row: rowOf(ask.town, item), ok, error: ok ? undefined : NOTHING };
  },
  'POST wiz/bulk/publish': async (ask): Promise<{ published: number }> => {
    const { ids } = ask.body;
    if (!Array.isArray(ids)) return refuse(400, 'Tick what is to be published');
    // Rights are looked at for all ids before anything is published. Those that are no drafts or
    // not ready are then passed over without an error, so of three ticked with one unready the
    // answer is 2.
    const ready = ids
      .map(id => ownListingToChange(ask, id))
      .filter(item => item.status === 'draft' && checkOf(inShop(ask.town, item)).ok);
    // `inShop` may give a copy, so its pin is written back into the town's own listing, which is
    // the one to publish.
    for await (const item of inTurn(ready)) publish(ask, Object.assign(item, inShop(ask.town, item)));
    return { published: ready.length };
  },
  'POST wiz/bulk/csv': async (ask): Promise<SheetAnswer> => {
    const sheet = await readSheet(ask);
    const made = sheet.flatMap(({ item = [] }) => item);
    // A check reads and makes everything in the same way and just doesn't keep it, so it finds the
    // same errors.
    if (!ask.body.check) add(ask, made);
    return {
      added: ask.body.check ? 0 : made.length,
      errors: sheet.length - made.length,
      rows: sheet.map(({ item: _, ...row }) => row),
    };
  },
};

/** They show in the order in which they came, above all that waited before. */
const add = ({ town }: Ask, items: Listing[]): void => void town.items.push(...items.toReversed());

/** The newest first. */
function waiting(ask: Ask): Listing[] {
  const { id } = ownBusiness(ask, 'prepare');
  return ask.town.items
    .filter(item => item.business === id && item.status === 'draft' && isProduct(item))
    .reverse();
}

/** A product that was thrown away meanwhile is left out. */
const known = (ask: Ask, id: string): Listing[] =>
  ask.town.items.some(item => item.id === Number(id)) ? [ownListing(ask, id)] : [];

/** What can be said of all of them. */
const sameForAll = ({ pol_returns, pol_pay, ship, condition }: Fields): Fields =>
  Object.fromEntries(Object.entries({ pol_returns, pol_pay, ship, condition }).filter(([, said]) => said));

/** What was typed into a row, as a draft takes it. */
function typedIn({ a, ...changes }: Fields): Fields {
  if (!a) return changes;
  const attrs = record({ a }, 'a');
  // Called for its refusal alone: the result is dropped and the date is saved as typed. An empty
  // one passes, so that a date can be taken away again.
  if (attrs.expiry) inField('a', () => day(attrs, 'expiry'));
  return { ...changes, attrs };
}
