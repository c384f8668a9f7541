import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { v341H } from '../../shell/parts/section-head';
import { cardRow } from '../card/card-row';
import { plainCard } from '../card/plain-card';
import { groupsOf, v45Feed } from '../home/section-groups';
import { inGrid, V341 } from './state';

const MOST = 12;
/** So many of each kind, so that the row shows what there is. */
const OF_EACH = 2;

/** The groups of people who meet a need. */
const MEETING: Record<string, string[]> = {
  home: ['home', 'chef', 'clean'],
  build: ['fix'],
  boat: ['boat'],
  move: ['porter'],
  beauty: ['beauty'],
  teach: ['guide', 'event'],
};

/** Who can be asked for help, on the page of the services; all who meet the chosen need. */
export function people(category: string): Html | false {
  if (category !== 'svc') return false;
  const { sub } = V341;
  const { groups } = groupsOf(category, v45Feed(category));
  const fitting = sub ? groups.filter(({ key }) => MEETING[sub]?.includes(key)) : groups;
  const cards = fitting.flatMap(({ first }) => (sub ? first : first.slice(0, OF_EACH))).slice(0, MOST);
  return (
    cards.length > 0 &&
    html`${v341H('People you can ask for', html`<button ${tap('hireOpen')}>See all</button>`)}${cardRow(
      'svc_people',
      category,
      [],
      { first: cards.map(plainCard), whole: inGrid() },
    )}`
  );
}
