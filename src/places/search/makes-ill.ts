import type { Word } from '../../words';
import type { CatalogueItem } from '../types';
import { otherWordFor, spoken } from './sentence/match';
import { v343Parse } from './sentence/query';
import { isAside, isSmall } from './sentence/small-words';
import { alsoCalled } from './sentence/things';

/**
 * What makes people ill, or is not halal, as they say it who cannot eat it, and as kitchens do whose dishes are without it;
 * behind the stroke stands what always holds it. "-" goes on in longer words, "_" joins several.
 */
const TABLE = `
gluten: gluten- glutin- wheat rye barley flour coeliac- celiac- farina frumento grano weizen weizenmehl roggen mehl zoliak-
  farine ble coeliaq- ngano unga siliaki / bread pizza- pasta spaghetti noodles chapati- mandazi maandazi mahamri kaimati cake- keki samosa-
  sambusa- burger- biscuit- cookie- pancake- sandwich- toast pastr- beer karai mkate
nuts: nut nuts peanut- cashew- almond- walnut- hazelnut- pistachio- noce noci frutta_secca nocciol- arachid- mandorl- anacard- pistacch-
  nuss nusse nussen erdnuss- mandel mandeln haselnuss- walnuss- noix noisette- amande- cacahuet- cacahouet- cajou pistache-
  karanga njugu korosho lozi / coconut- halwa satay
coconut: coconut- coco noix_de_coco cocco kokos- nazi / kupaka mahamri
eggs: egg eggs uovo uova ei eier oeuf oeufs yai mayai / omelet- mayo- cake- keki pancake-
milk: milk dairy lactos- latte lattosio latticin- milch milchprodukte laktos- lait laitier- laitage- maziwa casein- / cheese
  butter yog- cream cappuccino milkshake- pizza- ghee
fish: fish pesce pesci fisch fische poisson- samaki / tuna kingfish snapper sardine- anchov- seafood
shellfish: shellfish seafood frutti_di_mare fruits_de_mer prawn- shrimp- crab crabs lobster- oyster- mussel- squid octopus crustace- crostace- mollus-
  gamber- granchi- aragost- meeresfrucht- krustentier- schalentier- schaltier- muscheln garnele- krabbe- hummer crevette-
  crabe- homard- kamba kaa pweza / calamari
soya: soy soya soia soja / tofu
sesame: sesam- ufuta simsim / tahini hummus falafel halwa
haram: pork carne_di_maiale maial- schwein- viande_de_porc porc cochon nyama_ya_nguruwe nguruwe / bacon ham salami wine beer
`;

const oneOf = (words: string): string =>
  words
    .trim()
    .replace(/-(?=\s|$)/g, '\\w*')
    .replace(/\s+/g, '|');

const ROWS = Array.from(
  TABLE.matchAll(/^(\w+): ([^/]+) \/ ([^:]+)$/gm),
  ([, harm = '', says = '', more = '']) => ({
    harm,
    says: new RegExp(`^(?:${oneOf(says)})$`),
    holds: new RegExp(`\\b(?:${oneOf(`${says} ${more}`)})\\b`, 'g'),
  }),
);

/** Whoever asks for halal wants nothing that is haram. */
const HALAL = /^halal\w*$/;
const HARAM = 'haram';

const harmIn = (word: string): string | undefined =>
  HALAL.test(word) ? HARAM : ROWS.find(({ says }) => says.test(word))?.harm;

const WITHOUT =
  /^(?:without|no|ohne|keine?[mnr]?|senza|sans|pas|bila|hakuna|(?:[a-z]{1,3})?si[a-z]{0,2}o|asiye)$/;
/** What may stand between: "free from any traces of nuts", "sans œufs ni lait". */
const BETWEEN =
  /^(?:of|from|any|added|traces?|the|and|or|nor|di|del|della|dei|il|la|le|lo|e|o|ne|tracce|spuren|von|und|oder|noch|de|du|des|les|l|et|ou|ni|na|au|wala|kuwa|to|gegen|auf|a|al|alla|alle|allo|agli|ai|aux|ya|wa)$/;
/** "Nussfrei", "dairyless". */
const JOINED = /^(.{2,})(?:frei(?:e[mnrs]?)?|less)$/;

/** Whoever names these cannot eat it, and says no more. */
const ILLNESS =
  /^(?:gluten|glutine|gluteni|(?:co?eliac|zoliak|siliak|coeliaq|lactos|laktos|lattos|halal)\w*)$/;
const ALLERGIC =
  /^(.*?)(?:all?erg[iy]\w*|allergen\w*|intol+eran\w*|unvertrag\w*|anaph?yla\w*|mzio|aleji|\w+dhuru|rash|hives|ausschlag|orticaria|urticaire|vipele)$/;
/** Where no food is named beside it, it needs a doctor. */
const SIGN = /^(?:rash|hives|ausschlag|orticaria|urticaire|vipele)$/;
const EATS_NOT =
  /\b(?:(?:cant|cannot|can not|dont|do not|doesnt|does not|never|mustnt|must not|not allowed to|not supposed to)(?: \w+)? (?:eat|drink|digest|tolerate|touch)|(?:cant|cannot|mustnt) have|contains?|enthalt|enthalten|contiene|contengono|contient|contiennent|makes? \w+ (?:ill|sick)|non (?:\w+ )?(?:mangi|toller|digeri|bev)\w+|(?:mang|support|diger|toler)\w+ pas|vertrag(?:e|t|en)|sili|situmii|hali|hatuli|hawali|[sh]\w*wezi kula)\b/;

interface Token {
  at: number;
  end: number;
  word: string;
}

const TOKEN = new RegExp(
  `${TABLE.match(/\w+_\w+/g)!
    .join('|')
    .replaceAll('_', ' ')}|[\\p{L}\\p{M}’']+`,
  'giu',
);

const tokensOf = (text: string): Token[] =>
  Array.from(text.matchAll(TOKEN), ({ 0: typed, index }) => ({
    at: index,
    end: index + typed.length,
    // Without the "l" of "l’uovo".
    word: typed.includes(' ') ? typed.toLowerCase().replaceAll(' ', '_') : spoken(typed).split(' ').at(-1)!,
  }));

/** What a text says is not there, and the words that say so. */
function withoutIn(tokens: readonly Token[]): { harms: string[]; said: Set<Token> } {
  const harms: string[] = [];
  const said = new Set<Token>();
  const add = (harm: string, ...words: Token[]): void => {
    harms.push(harm);
    for (const word of words) said.add(word);
  };
  tokens.forEach((token, at) => {
    const { word } = token;
    const joined = harmIn(JOINED.exec(word)?.[1] ?? '');
    if (joined) add(joined, token);
    const isFree = word === 'free';
    // "Nut and dairy free"
    for (let back = at - 1; isFree && back >= 0; back--) {
      const harm = harmIn(tokens[back]!.word);
      if (harm) add(harm, ...tokens.slice(back, at + 1));
      else if (!/^(?:and|or)$/.test(tokens[back]!.word)) break;
    }
    if (!WITHOUT.test(word) && !(isFree && /^(?:of|from)$/.test(tokens[at + 1]?.word ?? ''))) return;
    for (let next = at + 1; next < tokens.length; next++) {
      const harm = harmIn(tokens[next]!.word);
      if (harm) add(harm, ...tokens.slice(at, next + 1));
      else if (!BETWEEN.test(tokens[next]!.word)) break;
    }
  });
  return { harms, said };
}

/** The words that say that somebody cannot eat what they name. */
function complainingIn(tokens: readonly Token[]): Token[] {
  const text = tokens.map(({ word }) => word).join(' ');
  const [phrase = '', from = 0] = [EATS_NOT.exec(text)?.[0], EATS_NOT.exec(text)?.index];
  const first = text.slice(0, from).split(' ').length - 1;
  const verbs = phrase ? tokens.slice(first, first + phrase.split(' ').length) : [];
  return [...verbs, ...tokens.filter(({ word }) => ALLERGIC.test(word))];
}

/** What somebody cannot eat, and what they say besides. */
export function illFrom(typed: string): { harms: string[]; rest: string; isNamed: boolean; isIll: boolean } {
  const tokens = tokensOf(typed);
  const { harms, said } = withoutIn(tokens);
  const complaining = complainingIn(tokens);
  for (const token of tokens) {
    const { word } = token;
    const isIll = complaining.length > 0;
    // Whoever is allergic to "penuts" is not to be shown them.
    const harm = harmIn(ALLERGIC.exec(word)?.[1] || word) ?? (isIll && harmIn(otherWordFor(word) ?? ''));
    if (!harm || !(isIll || ILLNESS.test(word))) continue;
    harms.push(harm);
    said.add(token);
  }
  // Whoever is allergic may not say to what.
  if (!harms.length && tokens.some(({ word }) => ALLERGIC.test(word) && !SIGN.test(word)))
    harms.push(ANYTHING);
  if (harms.length) for (const token of complaining) said.add(token);
  let rest = '';
  let read = 0;
  for (const { at, end } of [...said].sort((a, b) => a.at - b.at)) {
    rest += typed.slice(read, at);
    read = end;
  }
  return {
    harms: [...new Set(harms)],
    rest: (rest + typed.slice(read)).replace(/(?<!\S)-/g, '').trim(),
    isNamed: !harms.includes(ANYTHING),
    isIll: complaining.length > 0,
  };
}
const ANYTHING = 'anything';

/** What kitchens here call that which makes somebody ill. */
const IN_KITCHENS: Record<string, string | undefined> = {
  gluten: 'ngano (gluten)',
  nuts: 'karanga, korosho na njugu zote',
  coconut: 'nazi',
  eggs: 'mayai',
  milk: 'maziwa',
  fish: 'samaki',
  shellfish: 'kamba, kaa, pweza na chaza',
  soya: 'soya',
  sesame: 'ufuta (simsim)',
};

export const SHOWN_TO_KITCHEN: Word =
  'Ask the kitchen before you order: I can’t promise what is in a dish. Show them this, it says that somebody at your table is allergic: “{1}”';

/** What a guest shows the kitchen when a dish can harm one of them: "… is allergic to …, even a little is dangerous." */
export function forKitchen(typed: string): string | undefined {
  const { harms, isIll } = illFrom(typed);
  const what = harms.flatMap(harm => IN_KITCHENS[harm] ?? []).join(', ');
  return isIll && what
    ? `Mtu mmoja mezani kwetu ana mzio wa ${what}. Hata kidogo ni hatari kwake.`
    : undefined;
}

/** What is said of dishes when no kitchen has promised that they are without it. */
export const notPromised = (typed = ''): Word =>
  illFrom(typed).harms.join() === HARAM
    ? 'Nobody has said that these are halal. Ask the kitchen before you order.'
    : 'Ask the kitchen before you order: I can’t promise what is in a dish.';

/** Whoever only says what they cannot eat asks for food. */
export function wishBeside(rest: string): string {
  const { words, beside } = v343Parse(rest);
  const isSaid = words.some(word => !isSmall(word) && !isAside(word));
  return isSaid ? rest : ['where can i eat', ...beside].join(' ');
}

const saidOf = ({ name, desc, amenities = '', ftags = [] }: CatalogueItem): string =>
  `${name}. ${desc}. ${amenities.replaceAll(';', '. ')}. ${ftags.join('. ')}`;

/** "Can be made without nuts", "not gluten free": that is no promise. */
const PERHAPS =
  /\b(?:not|never|cant|cannot|can|could|may|ask|request|isnt|nicht|kann|auf wunsch|non|puo|richiesta|peut|demande|si|sio|naweza|tunaweza)\b/;

/** Whether its kitchen has said that a dish is without all of it. What is halal is marked, whatever else is written. */
export function isWithoutAll(item: CatalogueItem, harms: readonly string[]): boolean {
  const promised = saidOf(item)
    .split(/[.;!?\n]+/)
    .filter(clause => !PERHAPS.test(spoken(clause)))
    .flatMap(clause => withoutIn(tokensOf(clause)).harms);
  return harms.every(harm => (harm === HARAM ? item.halal : promised.includes(harm)));
}

/** The same dish is called so in another language. */
const isCalledSo = (word: string, wanted: readonly string[]): boolean =>
  wanted.some(one => word.startsWith(one) || alsoCalled(one).includes(word));

/** Whether a dish holds some of it, as far as it says; what was asked for by its name may be made without. */
export function holdsSome(item: CatalogueItem, harms: readonly string[], rest: string): boolean {
  const text = spoken(saidOf(item));
  // What comes out of a packet is as it is.
  const named = item.cat === 'food' ? spoken(rest).split(' ') : [];
  const wanted = named.filter(word => word && !isSmall(word));
  return ROWS.some(
    ({ harm, holds }) =>
      harms.includes(harm) && (text.match(holds) ?? []).some(word => !isCalledSo(word, wanted)),
  );
}

/** What is eaten, or is a meal besides. */
export const isEaten = (item?: CatalogueItem): boolean =>
  item !== undefined &&
  (item.cat === 'food' ||
    /groceries|farm|market|cook/.test(item.k6 ?? '') ||
    /\b(?:dinner|lunch|breakfast|meal|feast|food|cook|cake|bar)\b/i.test(item.name));

/**
 * Of a list that answers the rest of what was typed, what somebody can eat who cannot eat all: what its kitchen says is
 * without it, else what they can ask the kitchen about.
 */
export function eatable<T>(
  typed: string,
  all: readonly T[],
  itemOf: (one: T) => CatalogueItem | undefined,
): { all: readonly T[]; asksKitchen: boolean } {
  const { harms, rest } = illFrom(typed);
  if (!harms.length || !all.some(one => isEaten(itemOf(one)))) return { all, asksKitchen: false };
  const has = (passes: (item: CatalogueItem) => boolean): T[] =>
    all.filter(one => {
      const item = itemOf(one);
      return item !== undefined && passes(item);
    });
  const safe = has(item => isWithoutAll(item, harms));
  return safe.length
    ? { all: safe, asksKitchen: false }
    : { all: has(item => !holdsSome(item, harms, rest)), asksKitchen: true };
}
