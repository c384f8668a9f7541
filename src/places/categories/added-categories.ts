/*
 * Describes categories as data: a pattern over the fine kind decides what belongs, and further
 * patterns split that into groups. v39Is in belongs.ts looks a category up by its key and tests
 * kinds on what v343K gives for the entry; a key found here is answered by this table alone,
 * without the section rules or v331Pass. Categories may overlap: store.farm matches both mkt and
 * farm, so such a listing is shown in both.
 */
import type { Word } from '../../words';

/** Categories of the island's everyday trade; listings belong to them by the server's fine kind. */

export type SubGroup = [key: string, label: Word, words?: RegExp];

/**
 * The patterns are shared and tested again and again, so they must stay without the g or y flag:
 * with one, test() remembers where it stopped and the next kind could fail wrongly. An anchor
 * matters as well: in food, the $ inside the lookahead shuts out exactly food.fish and
 * food.groceries, while a longer kind that merely begins like them would pass.
 */
interface AddedCategory {
  name: Word;
  /** The kinds that belong to it; without them no listing does. */
  kinds?: RegExp;
  /** Their patterns are tried on the kind. */
  subs: SubGroup[];
  /**
   * Needed even where kinds is missing and subs is empty, as in grp.
   */
  lead: Word;
}

/** Categories of everyday trade, beside those of visitors. */
export const V343_C: Record<string, AddedCategory> = {
  food: {
    name: 'Food',
    kinds: /^food\.(?!(fish|groceries)$)/,
    subs: [
      ['kitchen', 'Zandrel kitchens', /^food\.(meal|seafood|dish|home)$/],
      ['snack', 'Snacks & sweets', /^food\.(snack|sweet|bakery)$/],
      ['bkf', 'Breakfast', /^food\.breakfast$/],
      ['drink', 'Drinks', /^food\.(drink|juice)$/],
      ['box', 'Food for a trip', /^food\.box$/],
      ['take', 'Take home', /^food\.takehome$/],
      ['rest', 'Restaurants & cafés', /^food\.(restaurant|cafe|street)$/],
      ['chef', 'Chefs & catering', /^food\.(chef|catering)$/],
    ],
    lead: 'Zandrel kitchens run by women’s groups: Swahili meals, seafood, snacks and sweets. You order, they cook, our team checks, packs and delivers. Restaurants are listed with directions and their best dishes.',
  },
  mkt: {
    name: 'Markets & vendors',
    kinds: /^store\.(market|groceries|kitchen|farm)$/,
    subs: [
      ['market', 'Market stalls', /^store\.market/],
      ['day', 'Day to day', /^store\.(groceries|kitchen)/],
      ['farm', 'Farm & sea', /^store\.farm/],
    ],
    lead: 'Mama mbogas, supermarkets, farmers and fishermen. You order from the vendor; Marhalo Zandrel brings it.',
  },
  prop: {
    name: 'Property',
    kinds: /^property\./,
    subs: [
      ['rent', 'To rent', /^property\.rent_(house|room)/],
      ['sale', 'For sale', /^property\.sale_(house|land)/],
      ['com', 'Commercial', /commercial/],
    ],
    lead: 'Homes, rooms and shops to rent. Property for sale shows once the team has seen the papers.',
  },
  bsale: {
    name: 'Boats & boat parts',
    kinds: /^(store\.(boat_sale|boatparts|fishing)|services\.(boatbuilder|mechanic|sailmaker))$/,
    subs: [
      ['sale', 'Boats for sale', /boat_sale/],
      ['parts', 'Parts & engines', /boatparts/],
      ['gear', 'Fishing gear', /fishing/],
      ['yard', 'Builders & repairs', /^services\./],
    ],
    lead: 'Boats, engines and gear sold between people here, and the yards that build and mend them.',
  },
  farm: {
    name: 'Farm & mainland',
    kinds: /^(services\.(tractor|farmwork|garage|cargo)|store\.farm)$/,
    subs: [
      ['tractor', 'Tractor', /tractor/],
      ['work', 'Farm work', /farmwork/],
      ['garage', 'Garage', /garage/],
      ['cargo', 'Cargo', /cargo/],
      ['produce', 'Produce', /^store\.farm/],
    ],
    lead: 'Mpeketoni, Hindi, Witu and Mokowe: tractors, farm work, garages and what the farms grow.',
  },
  grp: {
    name: 'Groups & co-ops',
    subs: [],
    lead: 'Women’s groups, youth groups and co-operatives. Buying here pays the people who made it.',
  },
};
