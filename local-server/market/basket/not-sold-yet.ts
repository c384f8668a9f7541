/*
 * Remembers what a person asked for in vain and writes them a note once a matching listing has
 * changed since. `keepWishes` fills `town.wishes`; `tend` starts `grantWishes` only while wishes
 * wait and the newest change among the listings differs from the last one looked at.
 */
import { inTurn } from '../../asking/in-turn';
import { knownIn } from '../../explore/look-through';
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

/**
 * Asking again for the same words replaces the old wish with a new time, so only later changes can
 * meet it.
 */
export function keepWishes(town: Town, person: number, missing: readonly string[]): void {
  const { wishes = [] } = town;
  const known = wishes.filter(wish => wish.person === person && !missing.includes(wish.words));
  const own = [...known, ...missing.map(words => ({ person, words, at: Date.now() }))];
  town.wishes = [...wishes.filter(wish => wish.person !== person), ...own.slice(-MOST)];
}

/** Tells whoever asked for a thing once somebody sells it. */
async function grantWishes(town: Town): Promise<void> {
  const known = await knownIn(town);
  const items = forSale(town);
  for await (const wish of inTurn(town.wishes ?? [])) {
    const { person, words, at } = wish;
    const fresh = items.filter(({ changed }) => changed > at);
    const line = found(town, known, fresh, { qty: 1, words });
    // The list may have changed during the wait; a wish that was replaced meanwhile is skipped
    // here.
    if (!line || !town.wishes?.includes(wish)) continue;
    town.wishes = town.wishes.filter(one => one !== wish);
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
  }
}

/** When the newest listing had changed that was looked at for them. */
const looked = new WeakMap<Town, number>();

export const wishTimes: Happening = {
  tend(town) {
    const newest = town.items.reduce((last, { changed }) => Math.max(last, changed), 0);
    if (!town.wishes?.length || looked.get(town) === newest) return;
    // Noted before the work starts, so the next tending does not begin a second round over the
    // same listings.
    looked.set(town, newest);
    grantWishes(town).catch(console.error);
  },
};
