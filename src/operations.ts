import type * as boats from './boats/operations';
import type * as business from './business/operations';
import type { Planned as BusinessPlanned } from './business/planned';
import type * as community from './community/operations';
import type { Planned as CommunityPlanned } from './community/planned';
import type * as conditions from './conditions/operations';
import type { Planned as ConditionsPlanned } from './conditions/planned';
import type * as discover from './discover/operations';
import type { Planned as DiscoverPlanned } from './discover/planned';
import type * as explore from './explore/operations';
import type { Planned as ExplorePlanned } from './explore/planned';
import type * as hire from './hire/operations';
import type { Planned as HirePlanned } from './hire/planned';
import type * as lang from './lang/operations';
import type * as map from './map/operations';
import type * as market from './market/operations';
import type { Planned as MarketPlanned } from './market/planned';
import type * as me from './me/operations';
import type { Planned as MePlanned } from './me/planned';
import type * as places from './places/operations';
import type { Planned as PlacesPlanned } from './places/planned';
import type * as plan from './plan/operations';
import type { Planned as PlanPlanned } from './plan/planned';
import type * as server from './server/operations';
import type * as shell from './shell/operations';
import type { Planned as ShellPlanned } from './shell/planned';
import type * as staff from './staff/operations';
import type { Planned as StaffPlanned } from './staff/planned';
import type * as town from './town/operations';
import type * as wizard from './wizard/operations';
import type { Planned as WizardPlanned } from './wizard/planned';

type Lists<M> = M[keyof M];
type InList<L> = L extends { load(): Promise<infer O> } ? O : never;
type All<U> = (U extends unknown ? (each: U) => void : never) extends (all: infer I) => void ? I : never;

/** The lists of all folders. */
type Built = All<
  InList<
    | Lists<typeof market>
    | Lists<typeof boats>
    | Lists<typeof explore>
    | Lists<typeof community>
    | Lists<typeof discover>
    | Lists<typeof lang>
    | Lists<typeof map>
    | Lists<typeof shell>
    | Lists<typeof server>
    | Lists<typeof town>
    | Lists<typeof places>
    | Lists<typeof me>
    | Lists<typeof plan>
    | Lists<typeof conditions>
    | Lists<typeof business>
    | Lists<typeof hire>
    | Lists<typeof wizard>
    | Lists<typeof staff>
  >
>;

/** Names that screens already call and that are built later, each beside the folder whose screens call it. */
type Planned = MarketPlanned &
  ShellPlanned &
  PlacesPlanned &
  PlanPlanned &
  MePlanned &
  ExplorePlanned &
  DiscoverPlanned &
  CommunityPlanned &
  ConditionsPlanned &
  BusinessPlanned &
  HirePlanned &
  WizardPlanned &
  PlanPlanned &
  StaffPlanned;

/** Tests and the sample screens add theirs here. */
// biome-ignore lint/suspicious/noEmptyInterface: filled by declaration merging.
export interface MoreOperations {}

/** Every operation that markup may call, made from the lists of all folders. */
export type Operations = Built & MoreOperations & Omit<Planned, keyof Built>;
