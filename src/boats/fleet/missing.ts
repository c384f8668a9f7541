import type { OwnBoat } from './types';

/** What the team needs before it can check a boat. */
export type Need = 'jackets' | 'photos' | 'registration' | 'captain' | 'licence' | 'id';

export interface Missing {
  need: Need;
  /** Whose papers they are. */
  person?: number;
}

/** What a boat still needs, as the phone and the server both see it. */
export function missingOf({
  lifejackets,
  photos,
  docs,
  crew,
}: Pick<OwnBoat, 'lifejackets' | 'photos' | 'docs' | 'crew'>): Missing[] {
  const there = (papers: OwnBoat['docs'], kind: string): boolean =>
    papers.some(doc => doc.kind.startsWith(kind) && doc.status !== 'rejected');
  const captains = crew.filter(({ role }) => role === 'captain');
  const needs: [need: Need, isMissing: boolean, person?: number][] = [
    ['jackets', lifejackets < 1],
    ['photos', !photos.length],
    ['registration', !there(docs, 'boat_reg')],
    ['captain', !captains.length],
    ...captains
      .filter(({ papers }) => papers !== 'ok')
      .flatMap(({ id, docs }): typeof needs => [
        ['licence', !there(docs, 'licence'), id],
        ['id', !there(docs, 'id_'), id],
      ]),
  ];
  return needs.flatMap(([need, isMissing, person]) => (isMissing ? { need, person } : []));
}

/** Something that only the server knows of: its own words, and the tab on which it is given. */
export interface Said {
  said: string;
  tab: number;
}

/** What the sentences of servers that send no keys stand for; the first name in them is that of a person. */
const SENTENCES: [sentence: RegExp, stands: Need | number][] = [
  [/^How many life-jackets/, 'jackets'],
  [/^Photos of the boat/, 'photos'],
  [/^The boat registration/, 'registration'],
  [/^A captain\b/, 'captain'],
  [/^(.+)['’]s captain licence/, 'licence'],
  [/^(.+)['’]s ID$/, 'id'],
  [/licence|registration|insurance/i, 3],
  [/captain|crew/i, 4],
  [/photo/i, 2],
  [/activit/i, 5],
  [/^/, 1],
];

/** What a server says is missing. */
export function asMissing(sent: Missing | string, { crew }: Pick<OwnBoat, 'crew'>): Missing | Said {
  if (typeof sent !== 'string') return sent;
  const [sentence, stands] = SENTENCES.find(([one]) => one.test(sent))!;
  if (typeof stands === 'number') return { said: sent, tab: stands };
  const [, name] = sentence.exec(sent)!;
  const person = crew.find(one => one.name === name)?.id;
  return name && !person ? { said: sent, tab: 4 } : { need: stands, person };
}
