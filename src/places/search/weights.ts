/**
 * All that weighs for or against a thing that may be meant. What one of them moves, only whole wishes show: `npm run
 * try:wishes`, before and after.
 */
export const WEIGHTS = {
  // ---- what stands beside each other ----
  /** What costs so many times more than was said does not even come near, unless the others are something else. */
  farOver: 2.5,
  another: 0.45,
  /** What fits so nearly as well as the best will do for the sum. */
  asGood: 0.8,
  /** So much less well does it fit that is as good. */
  about: 0.05,
  more: 0.09,
  /** What somebody does is called in many ways; a hammock is no room. */
  muchMore: 0.25,
  noMore: 0.15,

  // ---- what somebody is after ----
  /** From here on it was meant, and below the next it hardly is. */
  sure: 0.65,
  perhaps: 0.25,
  /** So much its name says, beside its kind. */
  named: 0.8,
  /** From here on its words leave no doubt, whatever the sentence is likely about. */
  wholly: 0.9,
  /** It holds fewer than come. */
  tooSmall: 0.4,
  /** A room for five is for two who find no other. */
  tooLarge: 0.1,
  tooDear: 0.3,
  /** It is only told of. */
  notHere: 0.2,
  ofOtherKind: 0.6,
  /** What is named first is what is asked for: a donkey for ten bags of cement. */
  later: 0.85,
  /** An hour's work is the same, whatever it is called: the cheaper one comes first. */
  byTheHour: 3,
  /** A listing has a price and a day; whoever does it has to be asked. */
  bySomebody: 0.2,
  /** It speaks of the time of day that was named, is sold by the dozen, or lasts as long: paid by the hour, slept in at night. */
  asSaid: 0.15,
  /** A tray of thirty for who wants thirty; six fish are no kilos. */
  justSo: 0.4,
  notCounted: 0.1,
  /** Who names an hour sits down to eat. */
  table: 0.15,
  /** Fifty samosas are fetched or brought: this speaks against a table, and from that on it was asked for. */
  onlyThere: 0.4,
  brought: 0.2,
  /** So much speaks for who speaks their language, and against who does not. */
  inTheirs: 0.4,
  /** What somebody does beside their work comes second. */
  besideWork: 0.8,
  /** A wooden bowl is no wooden door. */
  anotherThing: 0.5,

  // ---- what is called so ----
  half: 0.5,
  /** What lacks more than this only comes near. */
  much: 1 / 3,
  /** Whoever types a whole name is after that thing, whatever else its words may mean. */
  wholeName: 3,
  /** What has the text in its name as it stands comes before what only has its words. */
  inName: 0.2,
  /** A beach is a beach, and a beach hotel is none. */
  justThat: 0.18,
  /** It is of the kind that is likely meant, and has another name. */
  onlyAlike: 0.1,

  /** Who does it comes before one of the things that are done, and a place after what can be had there. */
  byGroup: { people: 0.15, businesses: -0.1, places: -0.3 },

  // ---- what a word tells ----
  /** How well it names a thing: as what it is, in its name, by its kind, or only in what is said about it. */
  isIt: 1,
  inItsName: 0.85,
  isItsKind: 0.7,
  inItsKind: 0.6,
  saidWell: 0.25,
  said: 0.1,
  /** Three coconuts are no curry. */
  countedInName: 0.5,
  countedElsewhere: 0.2,
  /** "Goat pilau" is pilau, and "Pilau masala" is not. */
  itself: 8,
  /** A word that says how, with whom or where tells things apart, and names none. */
  aside: 0.15,
  around: 0.4,

  // ---- where it is ----
  /** So much speaks for what is there, and against what is or leads elsewhere. */
  there: 0.3,
  elsewhere: 1,
  /** What one can walk to comes first, but for what lies where it was asked for. */
  overWater: 0.3,

  // ---- its kind ----
  /** Who buys a torch wants no net: it has to be named. */
  various: 0.4,
  /** Henna is painted on hands first, and told of second. */
  second: 0.95,
  /** Whoever needs a tailor begins with "Tailor by tomorrow", and not with "Trousers taken up". */
  unsaid: 0.97,
  /** Who sells such things may have it. */
  soldThere: 0.7,
  /** Kinds that are less likely are not thought of. */
  hardly: 0.02,
};
