import type { ActorFacts } from '../../../../src/town/living/types';

/** What businesses of the sample town have put on everybody's map. */
export const SAMPLE_ACTORS: [business: string, actor: ActorFacts][] = [
  [
    'salim-and-brothers',
    {
      id: 'u-nets',
      kind: 'fisherman',
      name: 'Salim mends the nets',
      sub: 'On the sand beside the jetty',
      note: 'He has a knot for every fish, and a story for every hole. Ask him which wind comes tomorrow.',
      times: '09:30-12:00',
      days: 'sat-thu',
      path: [[-2.2947, 40.9164]],
      speed: 0,
      act: { t: 'shop', ref: 'salim-and-brothers', label: 'Sail with Salim' },
    },
  ],
  [
    'nyota-sails',
    {
      id: 'u-stars',
      kind: 'dhow',
      name: 'Nyota, out for the stars',
      sub: 'Lamps off once she is past the mangroves',
      note: 'No music and no motor: the sail, the water, and more stars than you have names for.',
      times: '19:30-21:30',
      path: [
        [-2.2955, 40.9182],
        [-2.2915, 40.9198],
        [-2.2875, 40.9185],
      ],
      pause: 120,
      speed: 1.2,
      act: { t: 'shop', ref: 'nyota-sails', label: 'Come along tonight' },
    },
  ],
  [
    'soko-mama',
    {
      id: 'u-mangoes',
      kind: 'stall',
      name: 'Soko Mama',
      sub: 'First mangoes, last gossip',
      note: 'Apple mangoes, ngowe mangoes, and limes for your fish. She chooses better than you do.',
      path: [[-2.26978, 40.90232]],
      act: { t: 'shop', ref: 'soko-mama', label: 'See what is ripe' },
    },
  ],
  [
    'kahawa-na-keki',
    {
      id: 'u-tray',
      kind: 'woman',
      name: 'The cake tray',
      sub: 'From the oven to the seafront',
      note: 'Cardamom cake, still warm. Wave, and she stops.',
      times: '15:30-18:00',
      path: [
        [-2.2703, 40.9021],
        [-2.2722, 40.9021],
      ],
      pause: 60,
      act: { t: 'shop', ref: 'kahawa-na-keki', label: 'Order a cake' },
    },
  ],
];
