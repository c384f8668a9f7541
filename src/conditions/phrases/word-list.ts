import type { Word } from '../../words';

/** What people say here, and what it means. */
export type Phrases = readonly [group: Word, pairs: readonly (readonly [phrase: string, meaning: Word])[]][];

/** The few words for a day in town. */
export const K19_WORDS: Phrases = [
  [
    'Anywhere',
    [
      ['Hujambo', 'Hello'],
      ['Karibu', 'Welcome'],
      ['Asante sana', 'Thank you very much'],
      ['Tafadhali', 'Please'],
      ['Samahani', 'Excuse me'],
    ],
  ],
  [
    'At the market',
    [
      ['Bei gani?', 'How much is it?'],
      ['Punguza kidogo', 'A little less, please'],
      ['Nipe kilo moja', 'Give me one kilo'],
      ['Ni mabichi?', 'Are they fresh?'],
    ],
  ],
  [
    'At the tailor',
    [
      ['Nishonee kanzu', 'Sew me a kanzu'],
      ['Inabana hapa', 'It is tight here'],
      ['Itakuwa tayari lini?', 'When will it be ready?'],
    ],
  ],
  [
    'On a boat',
    [
      ['Maji yamejaa', 'The tide is in'],
      ['Maji yamekupwa', 'The tide is out'],
      ['Tweka tanga', 'Hoist the sail'],
      ['Nishushe hapa', 'Let me off here'],
    ],
  ],
  [
    'At the table',
    [
      ['Nina njaa', 'I am hungry'],
      ['Chakula kitamu', 'The food is delicious'],
      ['Bila pilipili', 'Without chilli'],
      ['Nimeshiba', 'I have had enough'],
    ],
  ],
];
