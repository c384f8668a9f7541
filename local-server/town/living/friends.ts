import type { FriendEntry } from '../../../src/town/living/presence/types';
import { tryAt } from '../../accounts/tries';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { reference } from '../../asking/codes';
import { text } from '../../asking/fields';
import { noteTo } from '../../me/notes/notes';
import type { Person, Town } from '../../store/town';

declare module '../../store/town' {
  interface Person {
    /** By it friends find them. */
    friend_code?: string;
  }

  interface Town {
    /** Who asked whom to be seen on the map, and who said yes. */
    friendships?: Friendship[];
  }
}

/** Who may see whom on the map: one asks by the other's code, and the other says yes. */

interface Friendship {
  /** Who asked. */
  person: number;
  friend: number;
  accepted: boolean;
}

const friendships = (town: Town): Friendship[] => town.friendships ?? [];

const between = (town: Town, one: number, other: number): Friendship | undefined =>
  friendships(town).find(
    ({ person, friend }) => (person === one && friend === other) || (person === other && friend === one),
  );

export const areFriends = (town: Town, one: number, other: number): boolean =>
  between(town, one, other)?.accepted === true;

/** The code by which friends find somebody; made when it is first needed. */
export function friendCode(town: Town, person: Person): string {
  while (!person.friend_code) {
    const code = reference('', 6);
    if (!town.people.some(({ friend_code }) => friend_code === code)) person.friend_code = code;
  }
  return person.friend_code;
}

/** Their name; who has not told one is known by their code. */
export const nameOf = (town: Town, person: Person): string => person.name || friendCode(town, person);

function entryOf(town: Town, me: number, { person, friend, accepted }: Friendship): FriendEntry[] {
  const other = town.people.find(({ id }) => id === (person === me ? friend : person));
  if (!other) return [];
  const status = accepted ? 'friends' : person === me ? 'sent' : 'asks_you';
  return [{ id: other.id, name: nameOf(town, other), status }];
}

/** What the person of the request has to do with the one of the path. */
function mine(ask: Ask): Friendship {
  const { id } = signedIn(ask);
  return between(ask.town, id, Number(ask.params.id)) ?? refuse(404, 'You are not connected any more');
}

export const friendRoutes: Routes = {
  'GET friends': (ask): FriendEntry[] => {
    const { id } = signedIn(ask);
    return friendships(ask.town)
      .filter(({ person, friend }) => person === id || friend === id)
      .flatMap(one => entryOf(ask.town, id, one));
  },
  'POST friends': (ask): Pick<FriendEntry, 'status' | 'name'> => {
    const { town, body } = ask;
    const me = signedIn(ask);
    const code = text(body, 'code').toUpperCase();
    if (code === friendCode(town, me)) refuse(409, 'This is your own code: give it to a friend');
    const right = tryAt(town, 'friend', me.id);
    const other =
      town.people.find(({ friend_code }) => friend_code === code) ??
      refuse(404, 'Nobody has this code. Ask your friend to read it to you again');
    right();
    const known = between(town, me.id, other.id);
    if (!known) {
      const title = `${nameOf(town, me)} would like to be your friend on the map`;
      noteTo(town, other, { grp: 'messages', title, body: '', link: '?go=friends' });
    }
    // Two who ask each other are friends.
    if (known) known.accepted ||= known.friend === me.id;
    else town.friendships = [...friendships(town), { person: me.id, friend: other.id, accepted: false }];
    return { status: known?.accepted ? 'friends' : 'sent', name: nameOf(town, other) };
  },
  'POST friends/:id/accept': ask => {
    const asked = mine(ask);
    if (asked.friend !== ask.person!.id && !asked.accepted) refuse(403, 'Your friend has to say yes');
    asked.accepted = true;
  },
  'DELETE friends/:id': ask => {
    const over = mine(ask);
    ask.town.friendships = friendships(ask.town).filter(one => one !== over);
  },
};
