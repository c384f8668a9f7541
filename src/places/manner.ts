import { own } from '../shell/own';

/** The need that it meets, by which services are grouped. */
type Group = 'home' | 'build' | 'boat' | 'garage' | 'farm' | 'move' | 'biz' | 'beauty' | 'teach' | 'health';

type How =
  /** Somebody is there for their client all the while: for one at a time. */
  | 'in person'
  /** They are called when something is wrong, and wanted now. */
  | 'urgent'
  /** Guests ask for it on their days here; nobody on holiday wants a plank replaced. */
  | 'for guests'
  /** Once for all who are there: they say how many that are, and nobody wants two of it at a time. */
  | 'for a party';

type Manner = readonly [Group, ...How[]];

/** How each kind of work is done. The wizard offers none that has no row here. */
export const SERVICES = {
  babysitter: ['home', 'in person', 'for guests'],
  househelp: ['home', 'in person'],
  cook: ['home', 'in person', 'for guests', 'for a party'],
  gardener: ['home', 'in person'],
  security: ['home', 'in person'],
  cleaning: ['home', 'in person'],
  laundry: ['home'],
  pets: ['home', 'in person'],
  fundi: ['build', 'in person'],
  electrician: ['build', 'in person'],
  plumber: ['build', 'in person', 'urgent'],
  carpenter: ['build', 'in person'],
  mason: ['build', 'in person'],
  painter: ['build', 'in person'],
  welder: ['build'],
  roofer: ['build', 'in person'],
  ac_repair: ['build', 'in person'],
  phone_repair: ['build'],
  boatbuilder: ['boat'],
  mechanic: ['boat', 'in person', 'urgent'],
  sailmaker: ['boat'],
  garage: ['garage'],
  toolhire: ['garage'],
  tractor: ['farm', 'in person'],
  farmwork: ['farm', 'in person'],
  porter: ['move'],
  donkey_taxi: ['move', 'for guests'],
  donkey_load: ['move'],
  cargo: ['move'],
  movers: ['move', 'in person'],
  delivery: ['move'],
  tuktuk: ['move', 'in person'],
  driver: ['move', 'in person'],
  printing: ['biz'],
  it: ['biz', 'in person'],
  accounts: ['biz'],
  photographer: ['biz', 'in person', 'for a party'],
  drone: ['biz', 'in person'],
  event_planner: ['biz'],
  music: ['biz', 'in person'],
  interpreter: ['biz', 'in person'],
  massage: ['beauty', 'in person', 'for guests'],
  beauty: ['beauty', 'in person', 'for guests'],
  hairdresser: ['beauty', 'in person'],
  barber: ['beauty', 'in person'],
  makeup: ['beauty', 'in person'],
  nails: ['beauty', 'in person', 'for guests'],
  tailor: ['beauty'],
  guide: ['teach', 'in person', 'for guests'],
  teacher: ['teach', 'in person'],
  trainer: ['teach', 'in person', 'for guests'],
} satisfies Record<string, Manner>;

/** All of it is urgent, and so is what a newer town may add to it. */
export const CARE = {
  clinic: ['health'],
  doctor: ['health', 'in person'],
  nurse: ['health', 'in person'],
  lab: ['health'],
  vet: ['health', 'in person'],
} satisfies Record<string, Manner>;

const WORK: Record<string, Record<string, Manner>> = { services: SERVICES, care: CARE };

/** A listing, as far as its kind is known: "services.cook". */
interface Kind {
  k6?: string;
}

function mannerOf({ k6 = '' }: Kind): Manner | undefined {
  const [section = '', type = ''] = k6.split('.');
  return own(own(WORK, section) ?? {}, type);
}

export const workGroup = (item: Kind): Group | undefined => mannerOf(item)?.[0];

export const isDoneSo = (item: Kind, how: How): boolean => mannerOf(item)?.includes(how) ?? false;
