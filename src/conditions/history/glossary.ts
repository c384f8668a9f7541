/** What the words of the town mean; a hyphen stands for a space. */
export const K36_WORDS: Record<string, string> = {
  amama: 'Cotton headdress tied with a cord',
  bisht: 'Formal cape from Arabia, worn over the kanzu',
  buibui: 'Full-length black cover worn by women in public',
  kizibao: 'Embroidered waistcoat',
  kofia: 'Embroidered cap worn by men',
  kanzu: 'Long white gown worn by men',
  leso: 'The Zandrel name for the kanga',
  daka: 'Entrance porch with stone benches',
  baraza: 'Stone bench by a door, shop or mosque',
  msana: 'Long narrow room of a stone house',
  ndani: 'The innermost room',
  kiwanda: 'Inner courtyard',
  zidaka: 'Carved plaster niches in the walls',
  wikio: 'Upper room bridging the street between two houses',
  boriti: 'Mangrove pole used as timber',
  makuti: 'Palm-thatch roof',
  samadari: 'High bridal bed of Indian design',
  'kiti-cha-enzi': '“Chair of power”, inlaid with bone or ivory',
  mashua: 'Small wooden sailing boat',
  jahazi: 'Medium dhow with one or two masts',
  mtepe: 'Sewn boat with coconut-matting sails',
  kaskazi: 'North-east monsoon, November to April',
  kusi: 'South-east monsoon, April to October',
  siwa: 'Side-blown ceremonial horn',
  'kupelekea-maneno': '“Sending the word”: proposing marriage',
  kupamba: 'The bride shown to the married women',
  nikah: 'The marriage contract',
  mkomani: 'The original stone town behind the seafront',
  mkunguni: 'The square outside Zandrel Fort, named after its Indian almond trees',
  fundi: 'Master craftsman',
};

/** A word as it stands in a text. */
export const spoken = (key: string): string => key.replaceAll('-', ' ');

/** Finds a word of the glossary as a whole word. */
export const wordPattern = (key: string): RegExp =>
  new RegExp(`(?<![\\p{L}\\d])${spoken(key)}(?![\\p{L}\\d])`, 'iu');

/** The words of the glossary that occur in a text. */
export const glossaryIn = (text: string): string[] =>
  Object.keys(K36_WORDS).filter(key => wordPattern(key).test(text));
