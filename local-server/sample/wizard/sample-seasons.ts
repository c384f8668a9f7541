/*
 * Lists the seasons and yearly events of the town, with months counted from 1 to 12. The three
 * entries marked wind share out the year, each month falling in exactly one of them; the others
 * may overlap freely.
 */
import type { RowOf } from '../../store/town';

/**
 * SEASONS leaves the id out, so whoever stores the rows has to add it. Months stand in rising
 * order even across New Year, as in 1, 2, 3, 11, 12.
 */
type KeptSeason = RowOf<'seasons'>;

/** The seasons of the town. */
export const SEASONS: Omit<KeptSeason, 'id'>[] = [
  {
    title: 'Kaskazi',
    months: [1, 2, 3, 11, 12],
    wind: true,
    body: 'warm north-east wind, clear water, dhows from the north.',
  },
  {
    title: 'Kusi',
    months: [4, 5, 6, 7, 8, 9],
    wind: true,
    body: 'strong south-east wind, rough outside the reef, calm in the channel.',
  },
  {
    title: 'Matlai',
    months: [10],
    wind: true,
    body: 'light winds between the two, the best weeks for diving.',
  },
  {
    title: 'Mango season',
    months: [1, 2, 12],
    body: 'Apple mangoes from Manda, by the basket. Nobody counts how many you eat on the way home.',
  },
  {
    title: 'Whale sharks off Kiwayu',
    months: [1, 2, 11, 12],
    body: 'They pass slowly, and so should you. Boats leave at first light.',
  },
  {
    title: 'Turtles come ashore',
    months: [4, 5, 6, 7, 8],
    body: 'They nest on the quiet beaches of Manda Toto. Guides take a few people at a time, without lamps.',
  },
];
