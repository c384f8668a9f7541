import type { Phrases } from './word-list';

/** The phrasebook. */
export const PHRASES: Phrases = [
  [
    'Greetings',
    [
      ['Shikamoo', 'A respectful greeting to elders'],
      ['Marahaba', 'The answer to Shikamoo'],
      ['Habari za asubuhi?', 'Good morning, how are you?'],
      ['Nzuri', 'Fine'],
      ['Jina langu ni …', 'My name is …'],
      ['Kwaheri', 'Goodbye'],
    ],
  ],
  [
    'Courtesy',
    [
      ['Asante sana', 'Thank you very much'],
      ['Tafadhali', 'Please'],
      ['Samahani', 'Excuse me'],
      ['Hodi?', 'May I come in?'],
      ['Naweza kupiga picha?', 'May I take a photo?'],
    ],
  ],
  [
    'Getting around',
    [
      ['Jeti iko wapi?', 'Where is the jetty?'],
      ['Nimepotea', 'I am lost'],
      ['Kulia', 'Right'],
      ['Kushoto', 'Left'],
      ['Moja kwa moja', 'Straight on'],
      ['Ni mbali?', 'Is it far?'],
    ],
  ],
  [
    'Food & shopping',
    [
      ['Bei gani?', 'How much is it?'],
      ['Punguza kidogo', 'A little less, please'],
      ['Naomba maji', 'Some water, please'],
      ['Naomba chai ya tangawizi', 'A ginger tea, please'],
      ['Bila nyama', 'Without meat'],
      ['Chakula kitamu', 'The food is delicious'],
      ['Naomba bili', 'The bill, please'],
    ],
  ],
  [
    'Sea & tide',
    [
      ['Maji makubwa', 'High tide'],
      ['Maji madogo', 'Low tide'],
      ['Bahari imetulia', 'The sea is calm'],
      ['Upepo mkali', 'Strong wind'],
      ['Tunaondoka saa ngapi?', 'What time do we leave?'],
    ],
  ],
  [
    'Numbers',
    [
      ['Moja, mbili, tatu', 'One, two, three'],
      ['Nne, tano, sita', 'Four, five, six'],
      ['Saba, nane, tisa', 'Seven, eight, nine'],
      ['Kumi, ishirini, mia', 'Ten, twenty, hundred'],
    ],
  ],
];
