/**
 * All that weighs for or against a thing that may be meant. What one of them moves, only whole wishes show: `npm run
 * try:wishes`, before and after.
 */
export const WEIGHTS = {
  // ---- what stands beside each other ----
  /** What fits so nearly as well as the best will do for the sum. */
  asGood: 0.95,
  /** What somebody does is called in many ways; a hammock is no room. */
  muchMore: 0.25,
  noMore: 0.15,

  // ---- what somebody is after ----
  /** It holds fewer than come. */
  tooSmall: 0.4,
  /** It is only told of. */
  notHere: 0.2,
  ofOtherKind: 0.6,
  /** What is named first is what is asked for: a donkey for ten bags of cement. */
  later: 0.8,
  /** A listing has a price and a day; whoever does it has to be asked. */
  bySomebody: 0.6,
  /** It speaks of the time of day that was named, or lasts as long. */
  asSaid: 0.15,
  /** A tray of thirty for who wants thirty. */
  justSo: 0.4,
  /** A wooden bowl is no wooden door. */
  anotherThing: 0.5,

  // ---- what is called so ----
  half: 0.5,
  /** What lacks more than this only comes near. */
  much: 1 / 3,
  /** Whoever types a whole name is after that thing, whatever else its words may mean. */
  wholeName: 3,
  /** What has the text in its name as it stands comes before what only has its words. */
  inName: 0.1,
  phraseInName: 0.2,

  /** Who does it comes before one of the things that are done, and a place after what can be had there. */
  byGroup: {
    food: 0.05,
    shop: -0.06,
    mkt: -0.05,
    farm: -0.05,
    bsale: -0.1,
    prop: -0.1,
    people: 0.02,
    businesses: -0.2,
    places: -0.25,
  },

  // ---- what a word tells ----
  /** Each further word that it answers. */
  each: 0.15,
  /** "Carved door" is a door. */
  byItsName: 0.25,
  /** How well it names a thing: as what it is, by its kind, in its name, or only in what is said about it. */
  isIt: 1,
  onlyCalled: 0.9,
  bothKindAndName: 0.84,
  isItsKind: 0.8,
  inItsName: 0.7,
  inItsKind: 0.5,
  saidWell: 0.2,
  said: 0.1,
  /** A word that says how, with whom or where tells things apart, and names none. */
  aside: 0.15,
  around: 0.5,

  // ---- where it is ----
  /** So much speaks for what is there, and against what is or leads elsewhere. */
  there: 0.3,
  elsewhere: 0.6,
  /** What one can walk to comes first, but for what lies where it was asked for. */
  overWater: 0.2,
};
