/*
 * Keeps the size charts of a shop in a single list on its business, which is read and written as a
 * whole. A product points to a chart by its id in attrs.size_guide, so ids have to survive each
 * save, or products would lose their chart. What is sent is checked and brought into shape before
 * the list is replaced.
 */
import type { SizeGuide } from '../../../src/places/types';
import type { SizeGuides } from '../../../src/wizard/size-guides/types';
import { ownBusiness } from '../../accounts/rights';
import { type Routes, refuse } from '../../asking/ask';
import { type Fields, records, text, texts } from '../../asking/fields';
import { marked, stillAs } from '../../asking/mark';
import { type Business, type Listing, nextId, type Town } from '../../store/town';
import { TEMPLATES } from './templates';

declare module '../../store/town' {
  interface Business {
    size_guides?: SizeGuide[];
  }
}

/** The size charts of a shop: made once, and attached to any product. */
export const sizeGuideRoutes: Routes = {
  'GET provider/size-guides': (ask): SizeGuides => ({
    ...marked(guidesOf(ownBusiness(ask, 'prepare'))),
    templates: TEMPLATES,
    note: 'Say in the note how to measure.',
  }),
  'PUT provider/size-guides': (ask): Pick<SizeGuides, 'guides' | 'mark'> => {
    const business = ownBusiness(ask);
    stillAs(ask.body, guidesOf(business));
    const guides = records(ask.body, 'guides', MOST, `A shop has ${MOST} size guides at most`);
    // An id is kept only if this shop already has it; a new chart, or one with an id from
    // elsewhere, gets the next free one.
    const known = new Set(business.size_guides?.map(({ id }) => id));
    business.size_guides = guides
      .map(guideIn)
      .map(guide => ({ ...guide, id: known.has(guide.id) ? guide.id : nextId(ask.town) }));
    return marked(guidesOf(business));
  },
};

const guidesOf = ({ size_guides: guides = [] }: Business): Pick<SizeGuides, 'guides'> => ({ guides });

const [MOST, MOST_COLUMNS, MOST_ROWS] = [30, 12, 60];

function guideIn(sent: Fields): SizeGuide {
  const cols = texts(sent, 'cols', MOST_COLUMNS);
  const rows = Array.isArray(sent.rows) ? sent.rows : [];
  if (rows.length > MOST_ROWS) refuse(400, `A size guide has ${MOST_ROWS} rows at most`);
  return {
    id: sent.id as number | undefined,
    name: text(sent, 'name') || refuse(400, 'Give each size guide a name'),
    cols,
    rows: rows.map(row => {
      // The row is wrapped because texts reads a list by the name of its field.
      const cells = texts({ row }, 'row', MOST_COLUMNS);
      // Makes each row as wide as the columns: with three columns, “S, 90” gets an empty third
      // cell, and a fourth cell is dropped.
      return cols.map((_, i) => cells[i] ?? '');
    }),
    note: text(sent, 'note'),
  };
}

/** What buyers of a product are shown. */
export const guideOf = ({ businesses }: Town, { business, more }: Listing): SizeGuide | undefined =>
  businesses
    .find(({ id }) => id === business)
    ?.size_guides?.find(({ id }) => id === Number(more?.attrs?.size_guide));
