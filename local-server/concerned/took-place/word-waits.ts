/*
 * Turns each word that is still open into something that waits: for the other side until a set
 * time, after which ends settles it, or, once the two sides disagree, for the team without such a
 * time.
 */
import type { Town } from '../../store/town';
import { untilSeen, type Waiting } from '../../store/waiting';
import type { Booked } from '../people';
import { bookedWith, factsOf, guestIn } from './proof';
import { answerBy, codeIn, questionOf, settled } from './words';

/** A word waits for the other side, and what both sides say differently waits for the town's team. */
export const wordsWait = (town: Town): Waiting[] =>
  Object.entries(town.took_place ?? {}).flatMap(([key, word]): Waiting[] => {
    // The key holds the kind and the code with a space between, so the second piece finds the
    // booking; a word whose booking is gone waits for nobody.
    const found = word.over ? undefined : bookedWith(town, key.split(' ')[1]);
    if (!found) return [];
    const { kind, booked, proof } = found;
    const { title: what, client } = factsOf(town, found);
    const { person = 0, link } = guestIn(town, found);
    const code = codeIn(booked);
    const about = { ...client, person, link, what, code, of: [kind, booked] as Booked };
    if (word.against) return [untilSeen({ ...about, kind: 'two words', since: word.against })];
    const ends = (): string => {
      settled(town, kind, code);
      return word.says === 'had' ? '' : proof.missed(town, booked, word.says);
    };
    const until = answerBy(word);
    return [untilSeen({ ...about, ...questionOf([kind, booked] as never, word), until, ends })];
  });
