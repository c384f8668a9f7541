import type { SharedList, TripList } from '../../../src/market/gifts/types';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { secret } from '../../asking/codes';
import { text, texts } from '../../asking/fields';
import { nextId, type Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    /** Lists of places that people pass on. */
    lists?: KeptList[];
  }
}

/** Lists of places that people make for those they travel with. */

interface KeptList extends Omit<TripList, 'link'> {
  person: number;
}

const MOST = 500;

/** The app names a listing by an id of its own or by the server's; either is the same listing. */
const thing = ({ items }: Town, name: string): string | number =>
  items.find(({ id, ref }) => [ref, `srv-${id}`, String(id)].includes(name))?.id ?? name;

const withLink = ({ base }: Ask, { person: _, ...list }: KeptList): TripList => ({
  ...list,
  link: `${base}/app/?list=${list.token}`,
});

export const listRoutes: Routes = {
  'GET lists/mine': (ask): TripList[] => {
    const { id } = signedIn(ask);
    const mine = (ask.town.lists ?? []).filter(({ person }) => person === id);
    return mine.map(list => withLink(ask, list)).reverse();
  },
  'POST lists': (ask): TripList => {
    const { town, body } = ask;
    const list: KeptList = {
      person: signedIn(ask).id,
      title: text(body, 'title') || refuse(400, 'Give the list a name'),
      items: texts(body, 'items', MOST),
      id: nextId(town),
      token: secret(),
    };
    town.lists = [...(town.lists ?? []), list];
    return withLink(ask, list);
  },
  /** Holds what is asked for; `was` is the list that the person saw, so that what came or went since then stays so. */
  'PUT lists/:id': (ask): TripList => {
    const { town, params, body } = ask;
    const { id: person } = signedIn(ask);
    const list = town.lists?.find(one => one.id === Number(params.id) && one.person === person);
    if (!list) refuse(404, 'This list is not here any more');
    const items = texts(body, 'items', MOST);
    const was = body.was === undefined ? list.items : texts(body, 'was', MOST);
    const isIn = (some: string[]) => {
      const things = new Set(some.map(one => thing(town, one)));
      return (one: string): boolean => things.has(thing(town, one));
    };
    const [wanted, known] = [isIn(items), isIn(was)];
    const kept = list.items.filter(one => wanted(one) || !known(one));
    const here = isIn(kept);
    const added = items.filter(one => !known(one) && !here(one));
    list.items = [...kept, ...added].slice(0, MOST);
    return withLink(ask, list);
  },
  'GET lists/t/:token': (ask): SharedList => {
    const { town, params } = ask;
    const list = town.lists?.find(({ token }) => token === params.token);
    if (!list) refuse(404, 'This list is not here any more');
    const { title, items, link } = withLink(ask, list);
    const { person } = list;
    return { title, items, link, by: town.people.find(({ id }) => id === person)?.name };
  },
};
