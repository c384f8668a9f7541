import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { v341H } from '../../shell/parts/section-head';
import { cardRow } from '../card/card-row';
import { plainCard } from '../card/plain-card';
import { groupsOf, v45Feed } from '../home/section-list';
import { inGrid } from './state';

const MOST = 12;
/** So many of each kind, so that the row shows what there is. */
const OF_EACH = 2;

/** Who can be asked for help, on the page of the services. */
export function people(category: string): Html | false {
  if (category !== 'svc') return false;
  const { groups } = groupsOf(category, v45Feed(category));
  const cards = groups.flatMap(({ first }) => first.slice(0, OF_EACH)).slice(0, MOST);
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
