import { countsThings, isThing, type Sentence, take, typedAs, withNoun } from './in-english';

/** How many come, and how many of them are children. */

export interface Party {
  people?: number;
  kids?: number;
}

const AGES =
  /\b(?:of )?(?:\d+ (?:(?:and|or|to) )?)+(?:year|month old|old)(?: old)?\b|\b(?:of )?year (?:\d+ ?)+\b|(?<=\b(?:child|relative) )of \d+ month\b|(?<=\bchild )under 1?\d(?! (?:kes|usd|eur|gbp))\b|\baged (?:year )?\d+(?: (?:(?:and|to) )?\d+)*\b/;

/** "Our son (8)", "2 kids, 4 and 7". */
const IN_BRACKETS =
  /(?<=\b(?:(?:child|relative|people) (?:\||whos|who is|is|ist)|\d child) )(?:\d\d? (?:and |\| (?=1?\d ))?)+(?=\||$)/;

/** "Size 42" is one pair, who turns 50 is one, too, and a 60th birthday is no day of the month. */
const NUMBERS = /\b(?:(?:size|turns) \d+|\d+(?:st|nd|rd|th)? (?:birthday|floor))\b/;

/** An age says nothing of how many come; what was said of them, as it was typed. */
export function agesIn(sentence: Sentence): string[] {
  return [AGES, IN_BRACKETS, NUMBERS].flatMap(pattern => {
    const told: string[] = [];
    for (let found = take(sentence, pattern); found; found = take(sentence, pattern))
      told.push(withNoun(sentence, found, true).text);
    return told;
  });
}

/** After "for" also hours are counted. */
const HOURS = '(?! (?:kilo|litre|dozen|piece|hour|minute|child|couple)\\b)';
const LITTLE = '(?:(?:small|little|young|kleinen?|piccol[oi]|petits?) )?';

const KIDS = new RegExp(
  `\\b(?:and |with |for |per )?(\\d+|a) ${LITTLE}child\\b|\\b(?:and |with )?child (\\d+)\\b`,
);
const ADULTS = /\b(?:for )?(\d+|a) adult\b|\b(?:for )?adult (\d+)\b/;
/** "An adult and two teenagers" are three. */
const OTHERS = /(?<=\badult )(?:and )?(\d+) people\b/;
/** "Due grandi e tre piccoli"; "große" has become "size" by then. */
const BIG_AND_SMALL =
  /\b(\d+) (?:big|grandi|grands|size) (?:and )?(\d+) (?:small|little|piccoli|petits|kleine)\b/;
/** Whoever comes with friends is one more. */
const WITH =
  /\b(?:with|me and) (?:my |our )?(\d+|a) (?:other )?(?:friend|people)\b|\b(\d+) friend and me\b|\bme and (\d+)(?= (?:\||·)| ?$)/;
const ALL = new RegExp(
  `\\b(?:we are |for |per )?(\\d+|a)(?: of)? (?:people|friend)\\b|\\b(?:for )?people (\\d+)\\b|\\b(?:we are|we|for|per) (?:the )?(\\d+)\\b${HOURS}|\\b(?:in|a|ta(?:ble|volo) (?:of|from|a)) (\\d+) (?=·|\\||$)`,
);
const COUPLE = /\b(?:for |we are )?(?:(\d+) |a )?couple\b/;
const ALONE = /\b(?:alone|by myself|solo|sola|seule?|(?:just|only|nur|juste|que) me|allein|peke yangu)\b/;

/** "Mum, dad and three kids" are five; a gift for a wife is for nobody who comes. */
const RELATIVE = /\b(?:(\d+) relatives?|relative)\b/;

/** "For 3 rooms" says nothing of who comes. */
function takeAll(sentence: Sentence): RegExpExecArray | null {
  const found = ALL.exec(sentence.english);
  return found?.[3] && !found[0].startsWith('we') && countsThings(sentence, found)
    ? null
    : take(sentence, ALL);
}

const count = (found: RegExpExecArray | null): number | undefined =>
  found ? Number(found.slice(1).find(Boolean)) || 1 : undefined;

export function partyIn(sentence: Sentence): Party {
  // For "2 or 3" there has to be room for three.
  take(sentence, /\b\d+ (?:to|or) (?=\d+ (?:people|adult|friend|child)\b)/);
  const [, big, small] = take(sentence, BIG_AND_SMALL) ?? [];
  if (small) return { people: Number(big) + Number(small), kids: Number(small) };
  // "For 2 and a child" are three, "we are 4, two kids" are four.
  // "With my wife and our son" are three.
  const withMe =
    /\b(?:relatives? and me|(?:me(?: \|)?(?: and)?|with) (?:[\p{L}\d]+ ){0,2}relatives?)\b/u.test(
      sentence.english,
    );
  const more = /\d+ (?:people )?(?:and|with) (?:\d+|a) child\b/.test(sentence.english);
  const isMine = /\bme and (?:[a-z]+ ){0,2}(?:\d+|a) child\b|\bchild and me\b/.test(sentence.english);
  let relatives = 0;
  for (let one = take(sentence, RELATIVE); one; one = take(sentence, RELATIVE)) relatives += count(one)!;
  const isFamily = relatives > 1 || (relatives > 0 && KIDS.test(sentence.english));
  const others = count(take(sentence, OTHERS)) ?? 0;
  const grownUps = count(take(sentence, ADULTS));
  const adults = grownUps
    ? grownUps + others
    : withMe && relatives
      ? relatives + 1
      : isFamily
        ? relatives
        : undefined;
  const mates = count(take(sentence, WITH));
  const couples = COUPLE.exec(sentence.english);
  const some = couples ? 2 * (Number(couples[1]) || 1) : undefined;
  const all = mates ? mates + 1 : (count(takeAll(sentence)) ?? some);
  if (some) take(sentence, COUPLE);
  const grown = adults ?? (more || some ? all : undefined);
  const children = KIDS.exec(sentence.english);
  const isCot = children?.[0].startsWith('with a ') && isThing(sentence, children);
  let kids = isCot ? undefined : count(take(sentence, KIDS));
  // "1 child, 1 infant".
  for (let more = take(sentence, KIDS); kids && more; more = take(sentence, KIDS)) kids += count(more)!;
  // Whoever comes with children comes, too.
  const led = kids && (isMine || children?.[0].startsWith('with ')) ? kids + 1 : kids;
  // "One of us is vegan" counts nobody anew.
  while (take(sentence, /\b\d+ people\b/));
  const people = grown ? Math.max(all ?? 0, grown + (kids ?? 0)) : (all ?? led);
  return { people: people ?? (ALONE.test(sentence.english) ? 1 : undefined), kids };
}

const MY = '(?:my|our|mon|ma|mes|nos|notre|mein\\w*|unser\\w*|mi[ao]|miei|mie|nostr[aoie])';
const COMPANY = new RegExp(
  `\\b(?:me and|with (?:the )?${MY})(?: (?!·)\\p{L}+){1,2}|\\p{L}+ and me\\b|\\b(?:with|and) (?:the |our |my )?(?:friend|child|adult)\\b`,
  'u',
);

/** Who else comes, where nobody can know how many that are: "me and my cousins". */
export function companyIn(sentence: Sentence): string[] {
  const found = COMPANY.exec(sentence.english);
  return found ? [typedAs(sentence, found)] : [];
}
