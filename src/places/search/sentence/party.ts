import { ENGLISH } from './english-words';
import { countsThings, isThing, type Sentence, take, typedAs, withNoun, wordBehind } from './in-english';

/** How many come, and how many of them are children. */

export interface Party {
  people?: number;
  /** Those among them who are under twelve, as far as their ages were said. */
  kids?: number;
}

const AGES =
  /\b(?:of )?(?:\d+ (?:(?:and|or|to) )?)+(?:year|month old|old)(?: old)?\b|\b(?:of )?year (?:\d+ ?)+\b|(?<=\b(?:child|relative) )(?:of )?\d+ month\b|(?<=\bchild )under 1?\d(?! (?:kes|usd|eur|gbp))\b|\baged (?:year )?\d+(?:(?: \| \d\d?)+ and \d\d?\b|(?: (?:(?:and|to) )?\d+)*\b)/;

/** "Our son (8)", "2 kids, 4 and 7". */
const IN_BRACKETS =
  /(?<=\b(?:(?:child|relative|people) (?:\||of|turns|who is|is|ist|are|sind|sono|ont)|\d child) )(?:\d\d? (?:and |\| (?=1?\d ))?)+(?:(?=\||$)|(?<=and )(?=[a-z]))/;

/** "Size 42" is one pair, nails of 5 cm are so long, a mattress of "5 by 6" and a yacht of 12 metres as well, who turns 50 is one, too, and a 60th birthday is no day of the month. */
const NUMBERS =
  /\b(?:(?:size|turns) \d+|(?:metre|of) \d+ (?:for|per) \d+(?= ?(?:\||$))|\d+ (?:for|per) \d+ (?:centi)?metre|\d+ centimetre|centimetre \d+|(?<=\b(?:a|of|from) )\d+ metre|\d+(?:st|nd|rd|th)? (?:birthday|floor))\b/;

/** "Two adults and a four year old". */
const A_CHILD = /\b(?:a|my) \d+ (?:year )?old\b(?= ?(?:\||·|$)| (?:and|with|to|on|for)\b)/;

/** "Kids 7, 9 and 12" are three. */
const EACH_AGE =
  /(?<!\d )\bchild (?:aged |of )?((?:\d\d? (?:\| )?)+and \d\d?\b)(?! (?:adult|people|friend|relative))/;

/** An age says nothing of how many come. */
interface Ages {
  /** What was said of them, as it was typed. */
  told: string[];
  /** How many are under twelve, and how many are children and older. */
  young: number;
  grown: number;
}

export function agesIn(sentence: Sentence): Ages {
  const ages: Ages = { told: [], young: 0, grown: 0 };
  const add = (text: string, said: string): void => {
    ages.told.push(text);
    const years = said.includes('month') ? [0] : (said.match(/(?<!\bunder )\b\d+/g) ?? []).map(Number);
    ages.young += years.filter(age => age < 12).length;
    ages.grown += years.filter(age => age >= 12 && age < 18).length;
  };
  const listed = EACH_AGE.exec(sentence.english);
  if (listed) {
    add(typedAs(sentence, listed), listed[1]!);
    const count = `${listed[1]!.match(/\d+/g)!.length} child`;
    sentence.english = sentence.english.replace(listed[0], count.padEnd(listed[0].length, '·'));
  }
  sentence.english = sentence.english.replace(A_CHILD, all => 'a child'.padEnd(all.length, '·'));
  for (const pattern of [AGES, IN_BRACKETS])
    for (let found = take(sentence, pattern); found; found = take(sentence, pattern)) {
      // "Married 10 years" is nobody's age.
      const isAge =
        !/^(?:of )?\d+ year$/.test(found[0]) ||
        /\b(?:child|relative) (?:\| )?$/.test(sentence.english.slice(0, found.index));
      add(withNoun(sentence, found, true).text, isAge ? found[0] : '');
    }
  for (let found = take(sentence, NUMBERS); found; found = take(sentence, NUMBERS))
    ages.told.push(withNoun(sentence, found, true).text);
  return ages;
}

/** "Two small children", "four hungry friends". */
const HOW = '(?:(?!(?:and|for|from|per|the|with|star|bedroom)\\b)[a-z]{3,} )?';
/** So many of them: "for 2 adults", "kids: 2", "with my three friends". */
const some = (who: string): RegExp =>
  new RegExp(
    `\\b(?:(?:and|with|for|per|we are) )?(?:(?:the|my) )*(?:(\\d+|a) (?:of my )?${HOW}(?:${who})|(?:${who}) (\\d+))\\b`,
  );

const KIDS = some('child');
const ADULTS = some('adult');
const FRIENDS = some('friend|other people');
/** "An adult and two teenagers" are three. */
const OTHERS = /\band (?:my )?(\d+|a) people\b/;
/** "Mum, dad and three kids" are five. */
const RELATIVES =
  /\b(?:(\d+) relatives?|(?<!\bof (?:(?:the|my|mia|mon) )*)relative|his(?= (?:and\b|[|·]|$)))\b/;
/** "Due grandi e tre piccoli"; "große" has become "size" by then. */
const BIG_AND_SMALL =
  /\b(\d+) (?:big|grandi|grands|size) (?:and )?(\d+) (?:small|little|piccoli|petits|kleine)\b/;
/** After "for" also hours and rooms are counted. */
const ALL = new RegExp(
  [
    `\\b(?:we are |for |per )?(?:(?:(\\d+) ${HOW}|a )people|(\\d+) ${HOW}seat|people (?:kama )?(\\d+))\\b`,
    '\\b(?:we are|we|for|per|altogether) (?:the |and |les )?(?<bare>\\d{1,3})\\b(?! (?:kilo|litre|dozen|piece|plate|hour|minute|couple|pair)\\b)',
    '\\b(?:in|a|ta(?:ble|volo) (?:of|from|a)) (?<alone>\\d+)(?! (?:people|seat|metre|kilo)) ',
  ].join('|'),
);
const COUPLE = /\b(?:for |we are )?(?:(\d+) |a )?(?:couple|pair(?! of\b))\b/;
const ALONE = /\b(?:alone|by myself|solo|sola|seule?|(?:just|only|nur|juste|que)(?: for)? me|allein|peke)\b/;

/** Who speaks comes along; whoever stays with the children while their parents are out is another one. */
const ME =
  /\b(?:(?<!\b(?:stay|sit|sta|stia|reste|bleibt) )with|me(?: \|)?(?: and)?) (?:[\p{L}\d]+ ){0,3}(?:relatives?|friend|child|(?:other )?people)\b|\b(?:relatives?|friend|child|people) (?:and|\|) me\b/u;
/** "For 2 and a child" are three, "we are 4, two kids" are four. */
const AND_KIDS = /(?:\d+ (?:people )?|couple )(?:and|with|plus) (?:my )?(?:\d+|a) child\b/;
/** "A family of 4 with two kids" are four, too. */
const WHOLE = /^(?:fami|group|grupp|kundi|kikundi|party|comitiva)/;
/** "We are 7 with three kids" are seven, "we are two with a kid" are three: a couple speaks of itself. */
const WE_WITH_KIDS = /\bwe are (\d+) (?:people )?(?:with|and) (?:my )?(\d+|a) child\b/;
const WITH = /\b(?:with|mit|con|avec|na)\b/;

const count = (found: RegExpExecArray | null): number =>
  found ? Number(found.slice(1).find(Boolean)) || 1 : 0;

function takeAll(sentence: Sentence, who: RegExp): RegExpExecArray[] {
  const all: RegExpExecArray[] = [];
  for (let one = take(sentence, who); one; one = take(sentence, who)) all.push(one);
  return all;
}

const sum = (found: readonly RegExpExecArray[]): number => found.reduce((all, one) => all + count(one), 0);

const countAll = (sentence: Sentence, who: RegExp): number => sum(takeAll(sentence, who));

/**
 * "We are 7, three kids, my sister with two kids": whoever has said how many there are tells then whose they are. "My two
 * kids, my sister with two kids" are four.
 */
function tellsWhose(english: string, [all, ...some]: readonly RegExpExecArray[]): boolean {
  const we = english.search(/\bwe are \d|\b\d+ people\b/);
  const names = (from: number, to?: number): boolean => /\brelative/.test(english.slice(from, to));
  return (
    all !== undefined &&
    some.length > 0 &&
    we >= 0 &&
    we <= all.index &&
    !/\bmy\b/.test(all[0]) &&
    !names(we, all.index) &&
    names(all.index, some[0]!.index) &&
    sum(some) <= count(all)
  );
}

/** Whether who says "we are" so many has counted the children that are named next. */
function withKids(sentence: Sentence, english: string): boolean {
  const found = WE_WITH_KIDS.exec(english);
  const [all, kids] = (found ?? []).slice(1).map(one => Number(one) || 1);
  return found !== null && all! > 2 && kids! < all! && WITH.test(typedAs(sentence, found));
}

/** How words end that name several of something: each "for" tells the language. */
const SEVERAL: Partial<Record<string, RegExp>> = { for: /s$/, pour: /[sx]$/, fur: /[enrs]$/, per: /[ie]$/ };

/** "For 3 dresses" says nothing of who comes, "for 3 pensioners" and "for 3 sea view" do. */
function forThings(sentence: Sentence, found: RegExpExecArray): boolean {
  const word = wordBehind(sentence, found);
  const several = SEVERAL[typedAs(sentence, found).split(' ')[0]!];
  const known = ENGLISH.get(word);
  return known ? known === 'family' : (several?.test(word) ?? countsThings(sentence, found));
}

function allIn(sentence: Sentence): number {
  const found = ALL.exec(sentence.english);
  if (!found) return 0;
  const { bare, alone } = found.groups!;
  const isOfThings = bare
    ? !found[0].startsWith('we are') && forThings(sentence, found)
    : alone !== undefined && isThing(sentence, found);
  return isOfThings ? 0 : count(take(sentence, ALL));
}

export function partyIn(sentence: Sentence, { young, grown }: Ages): Party {
  // For "2 or 3" there has to be room for three.
  take(sentence, /\b\d+ (?:to|or) (?=\d+ (?:people|adult|friend|child)\b)/);
  sentence.english = sentence.english.replace(
    /\b((?:for|per|we are) )\d+ (?:to|or) (?=\d+\b)/,
    (all, before: string) => before.padStart(all.length, '·'),
  );
  const [, big, small] = take(sentence, BIG_AND_SMALL) ?? [];
  if (small) return { people: Number(big) + Number(small), kids: Number(small) };
  // Whoever needs two men hires them.
  const hired = /\bneed \d+ people\b/.exec(sentence.english);
  if (hired && !isThing(sentence, hired))
    sentence.english = sentence.english.replace(/(\bneed \d+ )people\b/, '$1worker');
  // "Two hundred guests".
  sentence.english = sentence.english.replace(/\b(\d) hundred(?= people\b)/g, (all, count) =>
    `${count}00`.padStart(all.length, '·'),
  );
  const { english } = sentence;
  const adults = countAll(sentence, ADULTS);
  const company = countAll(sentence, RELATIVES) + countAll(sentence, FRIENDS) + countAll(sentence, OTHERS);
  const child = KIDS.exec(english);
  const isCot = child?.[1] === 'a' && isThing(sentence, child);
  const children = isCot ? [] : takeAll(sentence, KIDS);
  const isTold = tellsWhose(english, children);
  const kids = sum(isTold ? children.slice(0, 1) : children);
  const others = isTold ? 0 : company;
  const pair = COUPLE.exec(sentence.english);
  // "Ein paar Eier" are no couple, and neither are two pairs of shoes.
  const isFew = pair?.[0].endsWith('pair') && (Number(pair[1]) > 1 || isThing(sentence, pair));
  const couple = isFew ? 0 : 2 * count(take(sentence, COUPLE));
  const all = allIn(sentence) || couple;
  // "One of us is vegan" counts nobody anew.
  while (take(sentence, /\b\d+ people\b/));
  const me = !adults && !isTold && ME.test(english) ? 1 : 0;
  const named = adults + others + kids;
  const isWhole =
    withKids(sentence, english) ||
    sentence.said.some(
      ([word, at]) => WHOLE.test(word) && /^(?:we are|family of) \d/.test(english.slice(at)),
    );
  // A gift for a wife is for nobody who comes.
  const isGift = others === 1 && named + me === 1;
  const people = Math.max(
    all + (AND_KIDS.test(english) && !isWhole ? kids : 0),
    named && !isGift ? named + me : 0,
    ALONE.test(english) ? 1 : 0,
  );
  // "My son (8) and my daughter (15)": one of them is a child on a boat.
  return { people: people || undefined, kids: Math.max(kids - grown, people ? young : 0) || undefined };
}

const COMPANY =
  /\b(?:me and|with (?:the )?(?:my|mia|mon))(?: (?!·)\p{L}+){1,2}|\b(?:my|mia|mon|him|her) (?:\p{L}+ )?and me\b|\b(?:with|and) (?:the |my )?(?:friend|child|adult)\b|\b(?:my|with(?: the)?|and|en)(?: whole)? family\b/u;

/** Who else comes, where nobody can know how many that are: "me and my cousins". */
export function companyIn(sentence: Sentence): string[] {
  const found = COMPANY.exec(sentence.english);
  return found ? [typedAs(sentence, found)] : [];
}
