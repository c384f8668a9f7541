import { lasting } from '../../src/places/pop/highlights';
import type { Told } from '../../src/places/types';
import type { Listing } from '../store/town';
import { MEET } from './catalog/questions';
import type { Question } from './catalog/types';
import { kindOf, sectionOf, sectionWith } from './kinds';

/** What becomes of the answers of owners: fields of the listing, and what guests read. */

const POLICY = 'pol_';

/** The questions of a listing, by the keys of their answers; without a kind, those of its section. */
export function questionsOf(item: Listing): [key: string, question: Question][] {
  const { fields = [], pol = [] } = kindOf(item.kind ?? '') ?? sectionWith(sectionOf(item)) ?? {};
  return [
    ...[...fields, MEET].map((one): [string, Question] => [one.k, one]),
    ...pol.map((one): [string, Question] => [POLICY + one.k, one]),
  ];
}

/** What nobody has answered is not told. */
const answerTo = ({ more }: Listing, key: string): unknown => more?.attrs?.[key];

function put(item: Listing, { becomes }: Question, answer: unknown): void {
  const { more, ...fields } = becomes?.(answer) ?? {};
  Object.assign(item, fields);
  if (more) item.more = { ...item.more, ...more, goods: { ...item.more?.goods, ...more.goods } };
}

/** Puts the answers into the fields that they become. What was answered `before` and is not any more leaves its field. */
export function applyAnswers(item: Listing, before?: Listing): void {
  for (const [key, question] of before ? questionsOf(before) : [])
    if (before?.more?.attrs?.[key] !== undefined) put(item, question, undefined);
  for (const [key, question] of questionsOf(item)) {
    const answer = answerTo(item, key);
    if (answer !== undefined) put(item, question, answer);
  }
}

/** The answers as guests read them, under the words of the catalogue: days come first. */
export const toldOf = (item: Listing): Told[] =>
  questionsOf(item)
    .sort(([, one], [, other]) => Number(other.t === 'date') - Number(one.t === 'date'))
    .flatMap(([key, question]) => {
      const answer = answerTo(item, key);
      if (!question.says || answer === undefined || answer === false || answer === '') return [];
      const said = wordsOf(answer, question);
      return answer === true || said.length ? { name: question.says, said } : [];
    });

function wordsOf(answer: unknown, { t, u, o, own }: Question): string[] {
  if (answer === true) return [];
  // What cannot be chosen any more does not hold any more, such as cash in the shop.
  if (Array.isArray(answer)) return answer.map(String).filter(one => !o || own || o.includes(one));
  if (t === 'dur') return [lasting(Number(answer))];
  return [u ? `${answer} ${u}` : String(answer)];
}
