import { V337_SH } from '../../places/categories/shelves';

/**
 * What people wish to eat, book, hire or buy, and what is of that kind: its category, its kind and its name tell, or what
 * its business is. How they ask for it stands in `tools/topics`.
 */

export interface Wish {
  /** What it may have, or not: these words have to be said of it. */
  having?: string;
  /** The first of them is meant before the others. */
  cats: string;
  /** Without it all of these categories. */
  is?: RegExp;
  /** Its things cannot stand for each other. */
  various?: true;
  /** Under which service people of the town can be hired for it. */
  hire?: string;
  /** It can do nobody harm: whoever surely asks for a plumber wants one, whatever they fear. */
  harmless?: true;
  /** What may be asked next. */
  next?: 'Show all food' | 'Join an open sail (split cost)';
}

const food = { cats: 'food', next: 'Show all food' } as const;
const sea = { cats: 'experience transport', next: 'Join an open sail (split cost)' } as const;
const trade = { cats: 'service', harmless: true } as const;
const body = { cats: 'service' } as const;
const shop = { cats: 'shop', harmless: true } as const;

/** What stands on the shelves of things that are made here. */
const MADE_HERE = new RegExp(V337_SH.flatMap(([, , words]) => words?.source ?? []).join('|'));

/** What can be had beside the answer to a question. */
export const BESIDE: Record<string, Wish | undefined> = {
  boats: { cats: 'transport', is: /shared|ferry|airport|taxi|transfer/ },
  arriving: { cats: 'transport', is: /airport|mokowe/ },
  flightTimes: { cats: 'transport', is: /airport/ },
  openSail: { cats: 'experience transport', is: /\b(?:sail|sunset)\b/ },
  seasick: { cats: 'shop', is: /pharmacy/ },
  mosquitoes: { cats: 'shop', is: /mosquito|repellent/ },
  tapWater: { cats: 'shop', is: /\bwater\b/ },
  plugs: { cats: 'shop', is: /electronics/ },
  noWater: { cats: 'service', is: /plumb/ },
  donkeys: { cats: 'service history', is: /\bvet\b|donkey sanctuary/ },
  events: { cats: 'event' },
};

/** What is done on the water. */
export const AT_SEA =
  /\b(?:sail|sails|dhow|boat|canoe|kayaks?|snorkel\w*|fishing|dolphins|sandbank|island|deck|anchor|raft|creek|mangroves?)\b/i;

/** Nobody sends others out into the rain that they speak of. */
export const OUTSIDE = new RegExp(`${AT_SEA.source}|\\b(?:beach|walk|sunset|turtle|ruins|sanctuary)\\b`, 'i');

export const WISHES = {
  eat: {
    ...food,
    // What has no kind of its own is a dish.
    is: /\b(?:meal|seafood|dish|home|restaurant|street|dinner|lunch)\b|^food (?!food|store)/,
    having: `seafood, lobster, octopus, crab, prawns, fish, pizza, pasta, burger, curry, biryani, rice, vegetarian, vegan, halal, romantic, roof, rooftop, sea view, swahili food, street food,
      hummer, languste, fisch, vegetarisch, aragosta, pesce, gamberi, vegetariano, langouste, poisson, crevettes, fruits de mer, végétarien, kamba, pweza, samaki, pilau, biriani, wali`,
  },
  romanticDinner: { ...food, cats: 'experience food', is: /\bdinner\b|restaurant/ },
  breakfast: { ...food, cats: 'food service', is: /^food.*(?:cafe|bakery)|breakfast/ },
  coffee: { ...food, is: /cafe|bakery/ },
  bakery: {
    ...food,
    is: /bakery|\bcakes?\b|\bkeki\b/,
    having: `chocolate`,
  },
  freshFish: {
    cats: 'shop food experience',
    is: /samaki|fresh fish|kingfish|catch|prawns|octopus|crab|lobster/,
  },
  sleep: {
    cats: 'stay',
    is: /stay|lodging|room|hotel|house|villa/,
    having: `pool, kitchen, garden, air con, piscina, piscine, clim`,
  },
  sail: { ...sea, is: /\b(?:sail|sunset|boats)\b/ },
  fishing: { ...sea, is: /fishing/ },
  snorkel: {
    ...sea,
    is: /snorkel/,
    having: `dive`,
  },
  dolphins: { ...sea, is: /dolphin/ },
  turtles: { ...sea, is: /turtle/ },
  mangroves: { ...sea, is: /mangrove|kayak/ },
  kite: {
    cats: 'service experience',
    is: /kite/,
    having: `surf, surfing, surfboard, windsurf, wing, planche, tavola, surfbrett`,
  },
  swimLesson: { harmless: true, cats: 'service experience', is: /swimming/, hire: 'trainer' },
  islands: { ...sea, is: /island|kiwayu|pate|sandbank/ },
  todo: {
    cats: 'experience history',
    having: `birds`,
  },
  museum: { cats: 'history', is: /museum|fort\b|ruins/ },
  guide: {
    cats: 'service experience',
    is: /^(?!.*from the jetty).*(?:guide|alley walk|door walk)/,
    hire: 'guide',
  },
  boatBuilders: { cats: 'experience', is: /dhow builders/ },
  cooking: { cats: 'experience', is: /\bcook\b/, hire: 'cookclass' },
  yoga: { cats: 'experience service', is: /yoga/, hire: 'trainer' },
  nurse: { cats: 'service', harmless: true, is: /nurse|doctor at your door/ },
  massage: { cats: 'service experience', is: /massage|\bspa\b/, hire: 'massage' },
  henna: { cats: 'service experience', is: /henna/, hire: 'henna' },
  hair: { ...body, is: /\bhair/ },
  barber: { ...body, is: /barber/ },
  beauty: { ...body, is: /beauty|nails|makeup/ },
  tailor: { ...trade, cats: 'service shop', is: /tailor|clothes .*sewn/, hire: 'tailor' },
  cobbler: { ...trade, is: /cobbler/ },
  laundry: { ...trade, is: /laundry/, hire: 'laundry' },
  babysitter: { ...trade, is: /babysitter|childcare/, hire: 'babysitter' },
  cleaner: { ...trade, is: /house ?help|cleaning/, hire: 'househelp' },
  cook: { ...trade, is: /services cook/, hire: 'cook' },
  gardener: { ...trade, is: /gardener/, hire: 'gardener' },
  watchman: { ...trade, is: /security/ },
  vet: { ...trade, is: /\bvet\b/ },
  petCare: { ...trade, is: /services pets/ },
  electrician: { ...trade, is: /electrician/, hire: 'fundi' },
  plumber: { ...trade, is: /plumb/, hire: 'fundi' },
  carpenter: { ...trade, is: /carpenter/ },
  builder: { ...trade, is: /mason|roofer/ },
  painter: { ...trade, is: /painter/ },
  welder: { ...trade, is: /welder/ },
  handyman: { ...trade, is: /fundi|handyman|repairs/, hire: 'fundi' },
  cooling: { ...trade, is: /ac repair|cooling/ },
  phoneRepair: { ...trade, is: /phone repair/ },
  computers: { ...trade, is: /services it|computers/ },
  printing: { ...trade, is: /print/ },
  photographer: { ...trade, is: /photographer|drone/, hire: 'photographer' },
  wedding: { ...trade, is: /event planner/ },
  music: { ...trade, is: /music/, hire: 'musician' },
  translator: { ...trade, is: /interpreter/, hire: 'translator' },
  lessons: { cats: 'service experience', is: /swahili (?:lesson|in one)/, hire: 'tutor' },
  tutor: {
    ...trade,
    is: /teacher/,
    having: `english, french, physics, piano`,
    hire: 'tutor',
  },
  porter: { ...trade, is: /porter/, hire: 'porter' },
  donkeyRide: { cats: 'service', is: /donkey taxi|donkey ride/ },
  movers: { ...trade, is: /movers|cargo|donkey load/ },
  driver: { ...trade, is: /tuktuk|driver/ },
  garage: { ...trade, is: /garage/ },
  boatMechanic: { ...trade, is: /^(?!.*\btow\b).*mechanic/ },
  boatWork: {
    ...trade,
    is: /boatbuilder|sailmaker/,
    having: `surfboard, kayak, surfbrett, planche, tavola`,
  },
  tools: { various: true, ...trade, is: /tool ?hire/ },
  farm: { ...trade, is: /tractor|farmwork|farm work/ },
  boatHire: { cats: 'transport experience', is: /hire|private speedboat/ },
  cargoBoat: { cats: 'transport service', harmless: true, is: /cargo/ },
  groceries: { various: true, ...shop, is: /grocer|corner shop/ },
  vegetables: { ...shop, is: /market stall|vegetable/ },
  spices: { ...shop, is: /spice/ },
  cloth: { ...shop, is: /cloth shop|tailor|\bshoes\b/ },
  carving: { ...shop, is: /woodcarver/ },
  gifts: { cats: 'shop', is: MADE_HERE },
  jewellery: { ...shop, is: /silversmith|jewell?er/ },
  baskets: { ...shop, is: /basket makers|weavers/ },
  art: { ...shop, is: /art gallery/ },
  books: { ...shop, is: /bookshop/ },
  antiques: { ...shop, is: /antiques/ },
  hardware: { various: true, ...shop, is: /hardware/ },
  rentHome: { cats: 'realestate', harmless: true, is: /property rent/ },
  land: { cats: 'realestate', is: /property sale/ },
  usedBoats: { cats: 'shop', is: /boat sale|boats for sale/ },
  boatParts: { various: true, cats: 'shop', harmless: true, is: /boatparts|engines parts/ },
  fishingGear: { various: true, cats: 'shop', is: /store fishing|fishing gear/ },
  household: {
    various: true,
    harmless: true,
    cats: 'shop',
    is: /store (?:home|kitchen|electronics)|electronics|bags accessories|furniture|mosquito net/,
  },
  care: {
    various: true,
    cats: 'shop',
    is: /skin care|hygiene|mother baby|first aid|beauty|supplements|medical|pharmacy|perfume/,
  },
  toys: { various: true, cats: 'shop', is: /\btoys?\b|\bgames?\b|\bbao\b/ },
  party: { cats: 'service', harmless: true, is: /event planner|party/ },
  errands: { cats: 'service', harmless: true, is: /services (?:delivery|accounts)/ },
  /** What a small town without cars does not have: a cinema, a tennis court. */
  elsewhere: { cats: '' },
} as const satisfies Record<string, Wish>;
