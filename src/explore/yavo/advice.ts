import type { Word } from '../../words';
import { told } from './told';
import { type Topic, topicsOf } from './topics';
import { worryIn } from './worries';

/** What may be asked beside a cry, and stands with its answer. */
const BESIDE_HELP: readonly Topic[] = ['animalBite', 'arrested', 'lostThing', 'lostCard'];

export const besideHelp = (question: string): Topic | undefined =>
  [...topicsOf(question), worryIn(question)].find(topic => topic && BESIDE_HELP.includes(topic));

/** What else is known to whoever is in such a danger. */
export function adviceIn(question: string): Word | undefined {
  const topic = besideHelp(question);
  return topic && told()[topic]?.says;
}
