/*
 * Keeps the list of licences each trade needs and serves it to readers and admins. Reads fall back
 * to DRAFT until something is stored on the town, and both lookups go through that same fallback.
 * Admins can replace the whole list, put the draft back or set the yearly amount of one line. Each
 * of these writes stores a new object, so DRAFT itself is not altered.
 */
import type { Checklist, LicenceChecklist, LicenceLine } from '../../../src/business/licences/types';
import { own } from '../../../src/shell/own';
import { admin, allowed } from '../../accounts/rights';
import { type Routes, refuse } from '../../asking/ask';
import { type Fields, flag, record, records, text, whole } from '../../asking/fields';
import { marked, stillAs } from '../../asking/mark';
import { DRAFT } from '../../sample/business/sample-licences';
import type { Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    /** Which licences each trade needs; the draft until an admin has changed it. */
    licence_list?: Checklist;
  }
}

const MOST_A_YEAR = 9_999_999;

const checklistOf = (town: Town): Checklist => town.licence_list ?? DRAFT;

export const allLines = (town: Town): LicenceLine[] => Object.values(checklistOf(town)).flat();

/**
 * The licence is found by its exact name, so a request that stored an old name finds nothing once
 * the line is renamed. Callers have to handle undefined.
 */
export const lineOf = (town: Town, trade: string, licence: string): LicenceLine | undefined =>
  own(checklistOf(town), trade)?.find(({ name }) => name === licence);

export const checklistRoutes: Routes = {
  'GET licences/checklist': ({ town }): LicenceChecklist => {
    const checklist = checklistOf(town);
    // Trades of the draft come first, then those an admin has added. A draft trade stays on offer
    // even when the stored list has dropped it.
    const trades = [...new Set([...Object.keys(DRAFT), ...Object.keys(checklist)])];
    return marked({ trades, checklist }, checklist);
  },
  'PUT admin/licences/checklist': ask => {
    allowed(ask, admin);
    if (!ask.body.checklist) refuse(400, 'Send the checklist');
    const now = checklistOf(ask.town);
    stillAs(ask.body, { checklist: now }, now);
    const checklist = record(ask.body, 'checklist');
    // The new list replaces the old one whole: a trade that was not sent is gone. It is built
    // before it is assigned, so a line that is refused leaves the old list standing.
    ask.town.licence_list = Object.fromEntries(
      Object.keys(checklist).map(trade => [
        text({ trade }, 'trade'),
        records(checklist, trade, 100).map(lineIn),
      ]),
    );
    return { trades: Object.keys(ask.town.licence_list).length };
  },
  'POST admin/licence-list/draft': ask => {
    allowed(ask, admin);
    const { town, body } = ask;
    if (allLines(town).length && body.force !== 1) refuse(409, 'The list has lines already');
    town.licence_list = structuredClone(DRAFT);
    return { lines: allLines(town).length, trades: Object.keys(DRAFT).length };
  },
  'POST admin/licence-list/confirm': ask => {
    allowed(ask, admin);
    const { town, body } = ask;
    const now = checklistOf(town);
    stillAs(body, { checklist: now }, now);
    // The list in use may be DRAFT itself, so the line is changed in a copy.
    const list = structuredClone(now);
    const line = own(list, text(body, 'trade'))?.[whole(body, 'i', 0, 1000)];
    if (!line) return refuse(404, 'This line is not in the list any more');
    const kes = whole(body, 'kes', 0, MOST_A_YEAR);
    // The amount is kept either way; without the confirmation the line is marked tbc 1 and counts
    // among the lines still to confirm.
    Object.assign(line, { kes, tbc: flag(body, 'confirmed') ? 0 : 1 });
    town.licence_list = list;
  },
};

const lineIn = (fields: Fields): LicenceLine => ({
  name: text(fields, 'name') || refuse(400, 'A line has no licence'),
  office: text(fields, 'office'),
  fee: text(fields, 'fee'),
  needs: text(fields, 'needs'),
  kes: whole(fields, 'kes', 0, MOST_A_YEAR),
  who: text(fields, 'who'),
  src: text(fields, 'src'),
  tbc: fields.tbc === 0 ? 0 : 1,
});
