import type { Town } from '../../store/town';
import { untilSeen, type Waiting } from '../../store/waiting';
import type { Booked } from '../people';
import { bookedWith } from './proof';
import { answerBy, codeIn, settled } from './words';

/** A word waits for the other side, and what both sides say differently waits for the town's team. */
export const wordsWait = (town: Town): Waiting[] =>
  Object.entries(town.took_place ?? {}).flatMap(([key, word]): Waiting[] => {
    const code = key.split(' ')[1];
    const found = word.over ? undefined : bookedWith(town, code);
    if (!found) return [];
    const { kind, booked, proof } = found;
    const about = { ...proof.waits(town, booked), code: codeIn(booked), of: [kind, booked] as Booked };
    if (word.against) return [untilSeen({ ...about, kind: 'two words', since: word.against })];
    const ends = (): string => {
      settled(town, kind, codeIn(booked));
      return proof.stands(town, booked, word.says);
    };
    return [
      { ...about, kind: proof.free ? 'free word' : word.says, remind: [], until: answerBy(word), ends },
    ];
  });
