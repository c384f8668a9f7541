import type { Word } from '../words';

/** What every visitor should know, as long as the team has not written it anew. */
export const V3_ESS: { title: Word; lines: Word[] }[] = [
  {
    title: 'Getting here',
    lines: [
      'Flights land at Manda airstrip. A boat takes you to Zandrel town or on to Shela: book it here with your flight number.',
      'By road, buses stop at Mokowe jetty on the mainland, and boats cross from there.',
    ],
  },
  {
    title: 'Money',
    lines: [
      'Carry some cash: banks and ATMs are in town, with few or none in Shela and the villages.',
      'M-Pesa is taken almost everywhere. This app takes M-Pesa or card.',
    ],
  },
  {
    title: 'Emergency & health',
    lines: [
      'Call 999 or 112.',
      'The county hospital is in town; there are pharmacies in town and clinics in Shela.',
      'Quick → Emergency shows help points on the map.',
    ],
  },
  {
    title: 'Respect',
    lines: [
      'This is a Muslim town: cover shoulders and knees in the streets, and keep swimwear for the beach.',
      'Ask before you photograph people.',
      'In Ramadan, don’t eat, drink or smoke in the street by day. On Fridays shops close briefly for midday prayers.',
    ],
  },
  {
    title: 'Getting around',
    lines: [
      'The old town has almost no cars: you walk, or go by donkey or boat.',
      'Give way to donkeys in the narrow streets.',
      'Agree on a boat’s price first, or book in the app, and ask for a life jacket.',
    ],
  },
  {
    title: 'Sea & tides',
    lines: [
      'The shore path between town and Shela floods near high tide: see Tide & boats.',
      'There are no lifeguards, and the channel has currents.',
    ],
  },
  {
    title: 'Water & power',
    lines: [
      'Drink bottled or filtered water.',
      'Power cuts happen: a small torch helps in the narrow streets at night.',
    ],
  },
];
