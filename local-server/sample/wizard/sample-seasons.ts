/** The seasons of the town, by the months in which they begin and end. */

export interface Season {
  title: string;
  first: number;
  last: number;
  body: string;
  /** One of the winds by which boats sail. */
  wind?: true;
}

export const SEASONS: Season[] = [
  {
    title: 'Kaskazi',
    ...{ first: 11, last: 3, wind: true },
    body: 'warm north-east wind, clear water, dhows from the north.',
  },
  {
    title: 'Kusi',
    ...{ first: 4, last: 9, wind: true },
    body: 'strong south-east wind, rough outside the reef, calm in the channel.',
  },
  {
    title: 'Matlai',
    ...{ first: 10, last: 10, wind: true },
    body: 'light winds between the two, the best weeks for diving.',
  },
  {
    title: 'Mango season',
    ...{ first: 12, last: 2 },
    body: 'Apple mangoes from Manda, by the basket. Nobody counts how many you eat on the way home.',
  },
  {
    title: 'Whale sharks off Kiwayu',
    ...{ first: 11, last: 2 },
    body: 'They pass slowly, and so should you. Boats leave at first light.',
  },
  {
    title: 'Turtles come ashore',
    ...{ first: 4, last: 8 },
    body: 'They nest on the quiet beaches of Manda Toto. Guides take a few people at a time, without lamps.',
  },
];

const MONTHS = [
  ...['January', 'February', 'March', 'April', 'May', 'June'],
  ...['July', 'August', 'September', 'October', 'November', 'December'],
];

/** The months of a season in words. */
export const monthsOf = ({ first, last }: Season): string =>
  first === last ? MONTHS[first - 1]! : `${MONTHS[first - 1]} to ${MONTHS[last - 1]}`;

const has = ({ first, last }: Season, month: number): boolean =>
  first <= last ? month >= first && month <= last : month >= first || month <= last;

/** What it is the time for between two days. */
export const seasonsDuring = (from: string, to: string): Season[] =>
  SEASONS.filter(season => [from, to].some(day => has(season, Number(day.slice(5, 7)))));
