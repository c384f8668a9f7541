import type { WrittenPeriod } from './entry';

/** The tall houses, and the battle that ended the quarrels. */
export const GOLDEN_AGE: WrittenPeriod[] = [
  {
    slug: 'golden-age',
    label: 'About 1750',
    title: 'The golden age',
    short: 'Tall houses, long poems, and who paid for them',
    text: [
      'In the 1700s Zandrel was rich and wanted it seen, but only by guests. From the lane a house shows one door and a wall. Behind it the rooms grow finer the further one is asked in.',
      'Poets, many of them women, wrote verses of a hundred stanzas that the whole town quoted, mostly at each other. Doors were carved, bowls collected, marriages discussed for years.',
      'The wealth had a price that others paid. Enslaved people cut the coral, carried the water and worked the fields on the mainland, and many were sold through this harbour. Their songs, their dances and their descendants are as much the town as the doors are.',
    ],
    pictures: {
      'her-swahili-house-museum': 'The best room, and its wall of niches',
      chest: 'A dowry chest with a drawer that every burglar knew of',
    },
    stories: [
      {
        slug: 'the-house',
        label: '1700s',
        title: 'A house is read from the door inwards',
        short: 'How far you are let in tells what they think of you',
        text: [
          'Peddlers reach the daka, the porch with its two benches. Business is done there, and most friendships begin there too.',
          'Who is known comes into the kiwanda, the courtyard, and sees the sky again. Behind it lie the rooms, side by side and each a step higher: the first msana, the second msana, and at last the ndani, where children are born and jewels are kept.',
          'Above the ndani’s door the plaster was carved finest, although, or because, hardly anybody saw it.',
        ],
        site: 'swahili-house',
        pictures: { 'her-swahili-house-museum': 'You are in the second room: they like you' },
      },
      {
        slug: 'carved-doors',
        label: 'Since the 1700s',
        title: 'First the door, then the house',
        short: 'Chains for safety, waves for trade, a lotus for plenty',
        text: [
          'A house was begun with its door, and the wall was built around it. The fundi cut frame, lintel and centre post from teak or mahogany, and the pattern told what the family did: waves for the sea, chains for safety, a lotus for plenty.',
          'Learning it takes five years, the first of them mostly sharpening. Doors are still carved here with the same flowers. The customers’ luggage has become smaller, and so some doors have become mirrors.',
        ],
        shop: 'carved (door|chest)|zandrel door|sea chest',
        pictures: {
          ladder: 'This door is in its third wall',
          chest: 'Who carves doors makes chests when it rains',
        },
      },
      {
        slug: 'bed-and-throne',
        label: '1700s and 1800s',
        title: 'A bed with a ladder, a chair with a rank',
        short: 'Furniture that told people where to sit',
        text: [
          'The samadari came from India and was so high that the bride needed steps. Under it fitted her chests, a cradle and, in stories, a cousin who should not have been there.',
          'The kiti cha enzi stood straight, wide and uncomfortable, inlaid with bone, its seat strung with cord. It was for the guest of honour. Who was offered it declined twice and then sat down quickly.',
        ],
        shop: 'throne chair|zandrel bed',
      },
      {
        slug: 'poets',
        label: '1700s and 1800s',
        title: 'Poems that everybody owned',
        short: 'Advice to a daughter, a lament for Pate, a complaint about a neighbour',
        text: [
          'Long poems were written in Arabic letters and Swahili words, and learned by heart by people who could not read. A mother wrote advice to her daughter; it is still quoted at weddings, and still argued with on the way home.',
          'They were sung on the baraza after the last prayer. A good line was worth a cup of coffee, and a very good one was worth two, because somebody had been hit by it.',
        ],
        shop: '^poems|walker’s book',
        pictures: { books: 'Some families keep their books beside the Koran, in cloth' },
      },
      {
        slug: 'who-carried-the-stone',
        label: 'Until 1907',
        title: 'Who carried the stone',
        short: 'The other half of the golden age',
        text: [
          'No niche and no tall house of that time was built without enslaved people. Many had been taken far inland and marched to the coast. They worked in houses, on ships and on the plantations across the channel, and some were sold on from here.',
          'Slavery ended on this coast in 1907. Many people stayed, bought land together, and gave the town drums, healers, boat builders and a good part of its Swahili. This page is short because little was written down by them. If your family remembers, the team would like to listen.',
        ],
      },
    ],
  },
  {
    slug: 'battle-of-shela',
    label: 'About 1813',
    title: 'The battle on the beach',
    short: 'Lost and won by the tide, as most things are',
    text: [
      'Pate and Mombasa landed at Shela to take Zandrel. The story goes that they came on a high tide, fought until noon, and turned round to find their boats lying on dry sand.',
      'Zandrel had won, and was so frightened by it that it asked Oman for protection. Protection came with a governor, the governor with a fort, and the fort with taxes.',
    ],
    site: 'shela-battle-dunes',
    pictures: { 'long-walk': 'The beach of the battle. Children still find bones after storms' },
    stories: [
      {
        slug: 'fort',
        label: '1813 to 1821',
        title: 'The fort on the square',
        short: 'Three governors, eight years, one library',
        text: [
          'It was built of coral from the same reef as the houses, only thicker. When the danger had gone it served as a barracks, then for most of a century as a prison. Now it holds books.',
          'The square before its gate is the mkunguni. Under the almond trees sit men in kofia who know what should be done about the harbour. Sittings begin at five and are open to everybody.',
        ],
        site: 'zandrel-fort',
        shop: '\\bkofia\\b',
        pictures: {
          'her-zandrel-fort': 'High enough for a governor on a horse',
          'item-hist-fort': 'The steps, which are the town’s parliament',
        },
      },
      {
        slug: 'siyu',
        label: '1840s',
        title: 'Siyu, which would not be ruled',
        short: 'Two armies came up the creek and met the tide',
        text: [
          'On Pate the smiths and scribes of Siyu went on ruling themselves. The sultan of Zanzibar sent ships, twice. Both armies came up the creek at high water and left it on foot.',
          'In the end the fort was theirs and then the sultan’s. The hammering in the lanes went on through all of it: silver, knives, and sandals stitched with red leather.',
        ],
        site: 'siyu-fort',
        shop: '\\bsilver\\b',
        pictures: { 'her-siyu-fort': 'The fort above the creek', silver: 'Silver, hammered as it was then' },
      },
      {
        slug: 'shela-mosque',
        label: '1829',
        title: 'A white tower for Shela',
        short: 'Boats steer by it, and so do people with directions to give',
        text: [
          'Shela grew out of Takwa’s people and after the battle it grew fast. In 1829 it built a Friday mosque with a round white tower, which was a bold thing here, where callers had always gone up on the roof.',
          'Captains put it in line with the dune behind it and come in safely. It is still the first thing that you see from the channel.',
        ],
        site: 'shela-friday-mosque',
        pictures: { 'her-shela-friday-mosque': 'From the mosque downhill, then follow the donkeys' },
      },
    ],
  },
];
