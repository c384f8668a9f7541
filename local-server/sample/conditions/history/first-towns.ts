import type { WrittenPeriod } from './entry';

/** From the first huts by the channel to the cannon of the Portuguese. */
export const FIRST_TOWNS: WrittenPeriod[] = [
  {
    slug: 'first-towns',
    label: 'About 800',
    title: 'A harbour before a town',
    short: 'Fishermen, sweet wells and boats that wait for the wind',
    text: [
      'Before there was a town there was a good place to wait. The channel is deep, the reef breaks the swell, and behind the beach one finds sweet water two arms down. Fishermen and farmers built here with poles and makuti, and boats from Arabia and Persia lay beside theirs.',
      'They came with the kaskazi and had to stay until the kusi blew. Half a year is long. People learned each other’s words for fish, for debt and for mother-in-law, and out of that grew a language and a people of the coast.',
      'The oldest walls on these islands are from that time: small mosques of coral, first built in wood and then, on the same spot, in stone.',
    ],
    pictures: {
      'small-boat': 'A boat on the beach, as on every morning since',
      moonrise: 'Captains steered by the moon and by stars with three names each',
    },
    stories: [
      {
        slug: 'two-winds',
        label: 'Every year',
        title: 'Two winds and a calendar',
        short: 'One brought the world here, the other took it home',
        text: [
          'From November on the kaskazi blows from the north-east and fills the harbour. In April it stops, the sea turns over in its bed, and then the kusi blows the other way until October.',
          'Whoever missed the second wind stayed for another half year. Some families of the town began with a captain who had counted the days wrongly.',
          'Sails, weddings and loans are still planned around the two. Only the school holidays are not, and everybody thinks that this is a mistake.',
        ],
        pictures: { 'sail-loft': 'A lateen sail, cut for both winds' },
      },
      {
        slug: 'sewn-boats',
        label: 'Until about 1900',
        title: 'The boats that were sewn',
        short: 'No nails, a great deal of string, and sails of matting',
        text: [
          'The mtepe had not one nail in her. Her planks were sewn together with cord of coconut fibre, the holes were plugged, and the whole boat gave a little when a wave struck. Her sail was a mat.',
          'She leaked, and her crew bailed, and she went as far as Zanzibar. A sewn boat could be taken apart, mended on any beach and put together again by people who had never seen a smithy.',
          'The last ones sailed about a hundred years ago. The knots are still known: look at how a fisherman here ties his basket trap.',
        ],
        pictures: { rope: 'Cord of coconut fibre: it swells in water and holds' },
        shop: '^rope\\b',
      },
      {
        slug: 'shanga',
        label: '700s to 1400s',
        title: 'Shanga, a town below the sand',
        short: 'Mosque upon mosque upon mosque',
        text: [
          'On the far side of Pate a town lies in the bush, grey and quiet. People dug below its Friday mosque and found another, and below that one more, down to a few post holes beside a well.',
          'In six hundred years the village of the post holes became a town of coral houses with tombs before the gates. Then the people left. Nobody wrote down why, so everybody on Pate has an explanation.',
        ],
        site: 'shanga-ruins',
      },
      {
        slug: 'manda-town',
        label: '800s to 1500s',
        title: 'Manda, the neighbour across the water',
        short: 'Older than Zandrel, and not shy to say so',
        text: [
          'Across the channel lay a town with a sea wall of coral blocks so heavy that people still ask who carried them. It had fine bowls from Persia when Zandrel was a few roofs of makuti.',
          'For centuries the two eyed each other over a mile of water. One had the better walls, the other had the better well. The well won.',
        ],
        site: 'manda-town-ruins',
        pictures: { 'her-manda-town-ruins': 'What the sea and the fig trees left of Manda' },
      },
    ],
  },
  {
    slug: 'stone-town',
    label: 'About 1350',
    title: 'The town turns to stone',
    short: 'Coral, lime and lanes as wide as a loaded donkey',
    text: [
      'Who could pay for lime now built in coral. The houses stood close, so that one shaded the other, and the lanes between them became as wide as a loaded donkey. This oldest quarter is called mkomani, and it still has no room for anything wider.',
      'Reef coral is soft when it is cut and hardens in the air. Old coral was burnt to lime, and the lime was left to rest for months. A fundi who hurried it was not asked a second time.',
      'The oldest mosque that is still in use is of this time, and so is the habit of building the next storey only once a son marries.',
    ],
    pictures: {
      ladder: 'Old doors outlive their walls',
      'cat-wall': 'A coral wall with its keeper',
    },
    stories: [
      {
        slug: 'coral-and-poles',
        label: 'Since the 1300s',
        title: 'Why all rooms are three steps wide',
        short: 'A mangrove decides how people live',
        text: [
          'Ceilings rest on boriti, the poles of the red mangrove. A straight one is hardly longer than three steps, so no room is wider. That is why the houses are long, cool and narrow, and why beds were built high: one slept above and stored below.',
          'Poles also went to Arabia by the shipload. Houses in towns without a single tree have the same narrow rooms, measured by a swamp near Matondoni.',
        ],
        pictures: { 'item-mangrove-plant': 'The red mangrove, which measures all rooms' },
      },
      {
        slug: 'oldest-mosque',
        label: '14th century',
        title: 'The mosque beside the fort',
        short: 'It was old when the fort was new',
        text: [
          'It stands low, white and a little crooked, because the street has risen around it for six hundred years. There is no minaret: the caller went up on the roof, and the town was small enough.',
          'Along its wall runs a baraza. Whoever sits there before the prayer hears the news, and who sits there after it hears the corrections.',
        ],
        site: 'pwani-mosque',
        pictures: { 'her-pwani-mosque': 'The Pwani mosque: shoes off, voice down' },
      },
      {
        slug: 'old-town',
        label: 'From the 1300s to today',
        title: 'Lanes that lose strangers',
        short: 'It was a plan, and it still works',
        text: [
          'The lanes bend to break the wind, to throw shade, and to make a stranger ask. Who asks is known by evening, and that was the purpose.',
          'Here and there a wikio bridges the lane: a room above your head that joins two houses, so that sisters could visit each other without dressing to go out.',
        ],
        site: 'zandrel-old-town',
        pictures: { 'shade-talk': 'Where lanes meet, so does the town' },
      },
    ],
  },
  {
    slug: 'bowls-and-silk',
    label: 'About 1450',
    title: 'Bowls from China in the wall',
    short: 'The islands compete in porcelain and good manners',
    text: [
      'Now every island had its town, and every town had its sultan or somebody who behaved like one. They sent each other gifts and, between the gifts, small armies.',
      'Ships of the Chinese admiral Zheng He came up this coast. The finest bowls went into the zidaka, the plaster niches at the end of the room, where every guest saw them and no guest could drop them.',
    ],
    pictures: {
      bowls: 'Bowls for looking at; there were others for soup',
      'her-swahili-house-museum': 'A wall of niches in the Swahili House',
    },
    stories: [
      {
        slug: 'pate-sultans',
        label: '1300s to 1800s',
        title: 'Pate and its proud family',
        short: 'Silver ladders, says the chronicle. Silver ladders!',
        text: [
          'The Nabahani of Pate held the north of the islands for centuries. Their own chronicle says that in good years they climbed into bed on ladders of silver. It was written by the family.',
          'Their harbour filled with mud, their quarrels with Zandrel did not end, and now tobacco grows in the halls. It likes the lime.',
        ],
        site: 'pate-nabahani',
        pictures: { 'her-nabahani-ruins-pate': 'Tobacco between the walls of the Nabahani' },
      },
      {
        slug: 'the-horn',
        label: '1600s',
        title: 'The horn that makes a sultan',
        short: 'Blown from the side, heard on three islands',
        text: [
          'A siwa is as tall as a child and is blown through a hole in its side. Pate had one of ivory, Zandrel one of brass. Without it no ruler was installed, no wedding of a great family was complete, and no neighbour slept.',
          'Only certain men had the right to sound it. They were paid in cloth, and everybody else had an opinion on how they played.',
        ],
        site: 'zandrel-museum',
        pictures: { 'item-hist-museum': 'The museum, where the horn now rests' },
      },
      {
        slug: 'baskets-for-everything',
        label: 'Since anybody remembers',
        title: 'A basket for everything',
        short: 'Palm leaf, two fingers wide, thirty metres long',
        text: [
          'Traders wrote about gold and ivory. What they carried it in they did not mention: baskets and mats, plaited from the young leaf of the doum palm while the talk went on.',
          'The strip grows in the hand and is then sewn round and round. The patterns have names: fish bone, the sultan’s eye, “let them talk”. Most are made by women who sell together, so that the price is theirs.',
        ],
        shop: '(leaf|beach|lidded|laundry) basket|\\bmkeka\\b|\\bukili\\b|plaited',
        pictures: {
          baskets: 'A good basket outlives two sets of handles',
          mats: 'It begins as a button and ends as a floor',
          'blue-basket': 'Dyed bands are a matter of taste, and of dispute',
        },
      },
    ],
  },
  {
    slug: 'cannon',
    label: 'About 1500',
    title: 'Cannon in the channel',
    short: 'Portugal asks for tribute, which is a polite word for it',
    text: [
      'Portuguese ships came round the south of Africa, found a coast full of towns that had traded with each other for ages, and declared it discovered. They had cannon. Zandrel paid in 1506 before the first shot.',
      'For almost two hundred years tribute went out by the front door and trade by the back. Captains learned which creeks are too shallow for a galleon; it is knowledge that a small mashua still uses.',
    ],
    pictures: { 'her-zandrel-museum': 'Every visitor saw the town like this first, invited or not' },
    stories: [
      {
        slug: 'takwa',
        label: '1500 to 1700',
        title: 'Takwa, a hundred houses and one direction',
        short: 'Nearly every door looked north, towards Mecca',
        text: [
          'Behind a wall on Manda some hundred families lived for two hundred years, fished, farmed and prayed in a mosque with a pillar on its north wall. A creek led to the gate, and only at high tide.',
          'Then they left, perhaps because the wells turned salty. They crossed the channel and founded Shela, and twice a year their grandchildren’s grandchildren come back to pray for rain.',
        ],
        site: 'takwa-ruins',
        pictures: {
          'her-takwa-ruins': 'The mosque of Takwa with its pillar',
          'item-hist-takwa': 'The pillar tomb bears a date: 1094, which is 1683',
        },
      },
      {
        slug: 'what-they-left',
        label: '1500s and 1600s',
        title: 'What the Portuguese left behind',
        short: 'Some cannon, a card game and the word for table',
        status: 'check',
        text: [
          'By 1700 Oman had driven them off this part of the coast. They left words: meza for table, leso for a kerchief. Women sewed six kerchiefs together and wore them, and so the kanga was born, or so they say in Zandrel, where it is still called leso.',
          'They also left maize and cassava. Nobody thanked them, but everybody had lunch.',
        ],
        shop: '\\bkangas?\\b|\\bleso\\b',
        pictures: { kikois: 'Cloth is still chosen slowly here' },
      },
    ],
  },
];
