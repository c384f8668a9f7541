/*
 * Keeps, for each person, the words that nobody could sell them, and goes through these wishes
 * whenever the town is tended. A wish stays in `town.wishes` until its note is written.
 */
import { noteTo } from '../../me/notes/notes';
import type { Happening } from '../../store/happenings';
import type { Town } from '../../store/town';
import { forSale, found } from './on-sale';

declare module '../../store/town' {
  interface Town {
    wishes?: KeptWish[];
  }
}

/** What somebody asked for and nobody sold. */
interface KeptWish {
  person: number;
  words: string;
  at: number;
}

/** So many of each person stay. */
const MOST = 500;

export function keepWishes(town: Town, person: number, missing: readonly string[]): void {
  const { wishes = [] } = town;
  const known = wishes.filter(wish => wish.person === person && !missing.includes(wish.words));
  const own = [...known, ...missing.map(words => ({ person, words, at: Date.now() }))];
  // The limit cuts only this person's wishes, oldest first: 498 kept and 5 new ones lose the first
  // 3.
  town.wishes = [...wishes.filter(wish => wish.person !== person), ...own.slice(-MOST)];
}

/** Tells whoever asked for a thing once somebody sells it. */
function grantWishes(town: Town): void {
  if (!town.wishes?.length) return;
  const items = forSale(town);
  // The filter also sends: true keeps a wish waiting, false drops it after its note, so it is not
  // told twice.
  town.wishes = town.wishes.filter(({ person, words, at }) => {
    const fresh = items.filter(({ changed }) => changed > at);
    const line = found(town, fresh, { qty: 1, words });
    if (!line) return true;
    const { id, title, by } = line.item;
    noteTo(
      town,
      { id: person },
      {
        grp: 'zandrel',
        title: `${title} is here now`,
        body: `You asked for it: ${by} has it.`,
        link: `/app/?item=${id}`,
      },
    );
    return false;
  });
}

export const wishTimes: Happening = { tend: grantWishes };
