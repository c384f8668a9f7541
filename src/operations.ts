import type * as adverts from './adverts/operations';
import type * as boats from './boats/operations';
import type * as business from './business/operations';
import type * as community from './community/operations';
import type * as conditions from './conditions/operations';
import type * as discover from './discover/operations';
import type * as explore from './explore/operations';
import type * as hire from './hire/operations';
import type * as lang from './lang/operations';
import type * as map from './map/operations';
import type * as market from './market/operations';
import type * as me from './me/operations';
import type * as media from './media/operations';
import type * as places from './places/operations';
import type * as plan from './plan/operations';
import type * as server from './server/operations';
import type * as shell from './shell/operations';
import type * as staff from './staff/operations';
import type * as town from './town/operations';
import type * as wizard from './wizard/operations';

/** The lists of all folders. */
interface Folders {
  market: typeof market;
  boats: typeof boats;
  explore: typeof explore;
  community: typeof community;
  discover: typeof discover;
  lang: typeof lang;
  map: typeof map;
  shell: typeof shell;
  server: typeof server;
  media: typeof media;
  town: typeof town;
  places: typeof places;
  me: typeof me;
  plan: typeof plan;
  conditions: typeof conditions;
  business: typeof business;
  hire: typeof hire;
  wizard: typeof wizard;
  staff: typeof staff;
  adverts: typeof adverts;
}

type Each<M> = M[keyof M];
type InList<L> = L extends { load(): Promise<infer O> } ? O : never;
type All<U> = (U extends unknown ? (each: U) => void : never) extends (all: infer I) => void ? I : never;

type Built = All<InList<Each<{ [F in keyof Folders]: Each<Folders[F]> }>>>;

/** Where each name stands; a name that stands in two lists has no place left. */
type Places = All<
  Each<{
    [F in keyof Folders]: Each<{
      [L in keyof Folders[F]]: { [N in keyof InList<Folders[F][L]>]: [folder: F, list: L] };
    }>;
  }>
>;
type Twice = Each<{ [N in keyof Places]: [Places[N]] extends [never] ? N : never }>;
type None<T extends never> = T;

/** Tests and the sample screens add theirs here. */
// biome-ignore lint/suspicious/noEmptyInterface: filled by declaration merging.
export interface MoreOperations {}

declare module './shell/action' {
  interface Operations extends Built, MoreOperations {}
}

/** The table keeps one operation of a name: this does not compile when two lists hold the same. */
export type NoNameTwice = None<Twice>;
