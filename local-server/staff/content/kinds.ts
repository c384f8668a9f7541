import { momentOf } from '../../../src/shell/calendar/dates';
import type { ContentKind } from '../../../src/staff/content/types';
import { promosIn, setLive } from '../../adverts/kept';
import { type Parts, partsOf } from '../../business/parts';
import { teamSays } from '../../business/standing';
import { type KeptPost, type KeptReply, postsIn, repliesIn } from '../../community/posts';
import type { Party } from '../../concerned/kind';
import { type Approval, cultureOf, type KeptCleanUp, type KeptSound } from '../../conditions/culture/kept';
import { putUp } from '../../conditions/guides/stories';
import { ratedAnew, saidIn } from '../../discover/comments/said';
import { workersOf } from '../../hire/records';
import { placesIn } from '../../places/public/kept-places';
import type { Town } from '../../store/town';

/** Where each kind of thing that people publish is kept, and how it is hidden. */

export interface Facts {
  id: number;
  text: string;
  who: string;
  /** Who hears what became of it. */
  owners: number[];
  /** When it was published; 0 when nobody knows. */
  at: number;
  photo?: string | null;
}

/** One list of the town. */
interface Shelf<T> {
  /** The list itself, what is hidden included. */
  list(town: Town): T[];
  facts(one: T, town: Town): Facts;
  /** What nobody has published yet is nobody's business. */
  published?(one: T): boolean;
  /** For things that have such a state: else a hidden one is taken out of its list and kept elsewhere. */
  state?: { hidden(one: T): boolean; set(town: Town, one: T, hidden: boolean): void };
  /** Its own people have taken it off, and have a reason: only they show it again. */
  rests?(one: T, town: Town): boolean;
  /** What else to do when it comes or goes. */
  changed?(town: Town, one: T): void;
  /** Others may count on it: what cannot go on without it ends with a word, and what stands in the books is only hidden. */
  party?(one: T): Party;
  /** Takes out what goes with it, and gives what puts it back. */
  parts?(town: Town, one: T): Parts;
}

/** The same for any list: what goes in is what came out of it. */
export type AnyShelf = Shelf<unknown>;
const shelf = <T>(of: Shelf<T>): AnyShelf => of as AnyShelf;

const nameOf = (town: Town, id: number | undefined): string =>
  town.people.find(person => person.id === id)?.name ?? '';

const businessOf = (town: Town, id: number) => town.businesses.find(business => business.id === id);

const isRun = (town: Town, id: number): boolean => Boolean(businessOf(town, id)?.owners.length);

const ofBusiness = (town: Town, id: number): Pick<Facts, 'who' | 'owners'> => {
  const business = businessOf(town, id);
  return { who: business?.name ?? '', owners: business?.owners ?? [] };
};

const written = (town: Town, one: KeptPost | KeptReply): Pick<Facts, 'who' | 'owners' | 'at'> => ({
  who: nameOf(town, one.person) || (one.by?.name ?? ''),
  owners: [one.person],
  at: one.made,
});

/** What waits for the team counts as hidden. */
const approval = <T extends { status: Approval }>(): Shelf<T>['state'] => ({
  hidden: ({ status }) => status !== 'live',
  set(_, one, hidden) {
    one.status = hidden ? 'hidden' : 'live';
  },
});

const found = (one: { id: number; who: string; person?: number; at: number }) => ({
  id: one.id,
  who: one.who,
  at: one.at,
  owners: one.person ? [one.person] : [],
});

const KINDS: Partial<Record<ContentKind, AnyShelf[]>> = {
  post: [
    shelf({
      list: postsIn,
      facts: (post, town) => ({
        id: post.id,
        text: post.body,
        photo: post.media[0]?.url,
        ...written(town, post),
      }),
      state: {
        hidden: ({ hidden }) => hidden === true,
        set(_, post, hidden) {
          post.hidden = hidden || undefined;
        },
      },
    }),
  ],
  comment: [
    shelf({
      list: repliesIn,
      facts: (reply, town) => ({
        id: reply.made,
        text: reply.body || (reply.sticker ?? ''),
        photo: reply.photo,
        ...written(town, reply),
      }),
    }),
  ],
  review: [
    shelf({
      list: saidIn,
      facts: said => ({
        id: said.id,
        text: `${'★'.repeat(said.stars ?? 0)} ${said.body}`.trim(),
        photo: said.photo,
        who: said.name,
        owners: [said.person],
        at: momentOf(said.created_at.slice(0, 16)),
      }),
      changed: ratedAnew,
    }),
  ],
  listing: [
    shelf({
      list: town => town.items,
      published: ({ status }) => status !== 'draft',
      facts: (item, town) => ({
        id: item.id,
        text: item.title,
        at: item.changed,
        photo: item.photos?.[0],
        ...ofBusiness(town, item.business),
      }),
      state: {
        hidden: ({ status }) => status === 'hidden',
        set(_, item, hidden) {
          item.status = hidden ? 'hidden' : 'live';
          // What the team has hidden waits for the team when its owner wants to show it again.
          item.more = { ...item.more, approved: !hidden };
          item.changed = Date.now();
        },
      },
      rests: ({ status, more, business }, town) =>
        status === 'hidden' && more?.approved !== false && isRun(town, business),
      party: ({ id }) => `listing ${id}`,
      parts: ({ items }, { id }) => ({ parts: items.filter(item => item.parent_id === id) }),
    }),
  ],
  business: [
    shelf({
      list: town => town.businesses,
      facts: ({ id, name, owners, logo }, town) => ({
        id,
        text: name,
        owners,
        at: 0,
        photo: logo,
        who: nameOf(town, owners[0]),
      }),
      state: {
        hidden: ({ status }) => status === 'suspended',
        set({ items }, business, hidden) {
          teamSays(business, hidden ? 'suspended' : 'live');
          for (const item of items) if (item.business === business.id) item.changed = Date.now();
        },
      },
      rests: ({ id, status, stopped }, town) => status === 'suspended' && !stopped && isRun(town, id),
      party: ({ id }) => `business ${id}`,
      parts: partsOf,
    }),
  ],
  story: [
    shelf({
      list: town => cultureOf(town).stories,
      facts: ({ id, business, caption, photo, at }, town) => ({
        id,
        text: caption,
        photo,
        at,
        ...ofBusiness(town, business),
      }),
    }),
    // What people tell of doors and dhows is read by the team first.
    shelf({
      list(town) {
        town.town_stories ??= [];
        return town.town_stories;
      },
      facts: ({ id, title, person, photo }, town) => ({
        id,
        text: title,
        photo,
        owners: [person],
        who: nameOf(town, person),
        at: 0,
      }),
      state: {
        hidden: ({ waits }) => waits === true,
        set: (town, story, hidden) => putUp(town, story, !hidden),
      },
    }),
  ],
  recipe: [
    shelf({
      list: town => cultureOf(town).recipes,
      facts: ({ id, business, title, photo }, town) => ({
        id,
        text: title,
        photo,
        at: 0,
        ...ofBusiness(town, business),
      }),
    }),
  ],
  door: [
    shelf({
      list: town => cultureOf(town).doors,
      facts: door => ({ ...found(door), text: door.note, photo: door.photo }),
    }),
  ],
  sound: [
    shelf<KeptSound>({
      list: town => cultureOf(town).sounds,
      facts: sound => ({ ...found(sound), text: sound.title }),
      state: approval(),
    }),
  ],
  cleanup: [
    shelf<KeptCleanUp>({
      list: town => cultureOf(town).cleanups,
      facts: one => ({ ...found(one), text: `${one.village}: ${one.note}`, photo: one.photo }),
      state: approval(),
    }),
  ],
  place: [
    shelf({
      list: placesIn,
      // What the town and its surveyors have put on the map is no one's post.
      published: ({ person, survey, ref }) => person > 0 && !survey && !ref,
      facts: ({ id, name, person, photos, made }, town) => ({
        id,
        text: name,
        photo: photos?.[0],
        at: made,
        who: nameOf(town, person),
        owners: [person],
      }),
      state: {
        hidden: ({ status }) => status !== 'live',
        set(_, place, hidden) {
          place.status = hidden ? 'hidden' : 'live';
        },
      },
    }),
  ],
  event: [
    shelf({
      list: town => town.events,
      facts: ({ id, title, photo }) => ({ id, text: title, photo, who: '', owners: [], at: 0 }),
      state: {
        hidden: ({ status }) => status === 'hidden',
        set(_, event, hidden) {
          event.status = hidden ? 'hidden' : undefined;
        },
      },
    }),
  ],
  catch: [
    shelf({
      list(town) {
        town.catches ??= [];
        return town.catches;
      },
      facts({ id, item, landing, lands }, town) {
        const fish = town.unlisted?.find(one => one.id === item);
        // It is often posted before it is landed.
        const at = Math.min(lands, fish?.changed ?? lands);
        return {
          id,
          text: `${fish?.title ?? ''} · ${landing}`,
          at,
          photo: fish?.photos?.[0],
          ...ofBusiness(town, fish?.business ?? 0),
        };
      },
      state: {
        hidden: ({ closed }) => closed === true,
        set(_, one, hidden) {
          one.closed = hidden || undefined;
        },
      },
      party: ({ item }) => `listing ${item}`,
    }),
  ],
  request: [
    shelf({
      list(town) {
        town.help_requests ??= [];
        return town.help_requests;
      },
      facts: ({ id, body, person, made }, town) => ({
        id,
        text: body,
        owners: [person],
        who: nameOf(town, person),
        at: made,
      }),
    }),
  ],
  promo: [
    shelf({
      list: promosIn,
      // Nobody has seen yet what a business is still booking.
      published: ({ booked }) => !booked || booked.ran === true,
      facts: ({ id, title, image, advertiser, booked }, town) => ({
        id,
        text: title,
        photo: image,
        who: advertiser,
        at: 0,
        owners: businessOf(town, booked?.business ?? 0)?.owners ?? [],
      }),
      state: {
        hidden: ({ status }) => status === 'hidden',
        set: (town, promo, hidden) => setLive(town, promo, !hidden),
      },
      party: ({ id }) => `advert ${id}`,
    }),
    // Packages of several listings at one price.
    shelf({
      list: town => town.offers?.bundles ?? [],
      facts: ({ id, title }) => ({ id, text: title, who: '', owners: [], at: 0 }),
    }),
  ],
  worker: [
    shelf({
      list: workersOf,
      facts: ({ id, name, account, photo }) => ({
        id,
        text: name,
        who: name,
        owners: account ? [account] : [],
        at: 0,
        photo,
      }),
      published: ({ status }) => status !== 'draft' && status !== 'waiting',
      state: {
        hidden: ({ status }) => status === 'removed',
        set(_, worker, hidden) {
          worker.status = hidden ? 'removed' : 'live';
        },
      },
      party: ({ id }) => `worker ${id}`,
    }),
  ],
};

export const shelvesOf = (kind: ContentKind): AnyShelf[] => KINDS[kind] ?? [];
