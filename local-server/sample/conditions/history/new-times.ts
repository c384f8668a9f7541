import type { WrittenPeriod } from './entry';

/** From the post office to the people who sit on the seafront tonight. */
export const NEW_TIMES: WrittenPeriod[] = [
  {
    slug: 'letters-and-flags',
    label: 'About 1890',
    title: 'Sultans, stamps and a fairer living',
    short: 'Three flags in five years, and the end of slavery',
    text: [
      'The sultans of Zanzibar ruled from afar, then the British did. Between them a German opened a post office, sold stamps for three years and went home.',
      'In 1907 slavery was abolished. The plantations on the mainland failed, the big families mended their houses less often, and the town had to find a fairer living. It found mangrove poles, mats, fish, and patience.',
    ],
    pictures: { 'her-german-post-office-museum': 'The post office. The red box is younger than the house' },
    stories: [
      {
        slug: 'post-office',
        label: '1888 to 1891',
        title: 'The post office of one man',
        short: 'Most of its customers wanted the stamps, not the letters',
        text: [
          'It was the first German post office on this coast. The postmaster spoke Swahili well and had few letters, so he sat on the baraza outside and was told everything anyway.',
          'Collectors now pay more for an envelope from there than the house once cost.',
        ],
        site: 'german-post-office',
        pictures: { 'her-german-post-office-museum': 'Three years of letters' },
      },
      {
        slug: 'what-people-wore',
        label: '1800s and 1900s',
        title: 'Dressed to be greeted',
        short: 'How to tell a scholar from a groom at forty steps',
        text: [
          'A man went out in a white kanzu and a stitched kofia. For a feast he added a kizibao, and a scholar an amama, wound so that it looked as if it had taken no time. A bridegroom borrowed a bisht from an uncle and gave it back with a stain.',
          'Women wore a leso at home and, from about 1900, a buibui outside. The leso speaks: along its hem runs a saying, and it is chosen for whoever will read it.',
        ],
        shop: 'kikoi|waistcoat|kanzu',
        pictures: {
          kikois: 'A kikoi for the sea, a kanzu for the street',
          sewing: 'A good cap takes a month of evenings',
        },
      },
      {
        slug: 'a-wedding',
        label: 'Then and now',
        title: 'A wedding in three parts and many visits',
        short: 'First a word is sent, then a contract, then everybody looks',
        text: [
          'It begins with kupelekea maneno, “sending the word”: older relatives call, praise the coffee and, by the way, mention a young man. The answer takes as long as the family wishes to seem surprised.',
          'The nikah is short and belongs to the men, the mosque and the pen. After that comes what everybody waits for: kupamba, when the bride sits in her gold and henna and is looked at by all married women in town. She keeps her eyes down. Nobody else does.',
        ],
        shop: '^henna|from henna',
        pictures: { henna: 'Two initials hide in the flowers', 'two-teas': 'The coffee that began it' },
      },
    ],
  },
  {
    slug: 'drums-and-scholars',
    label: 'About 1900',
    title: 'Drums, scholars and a new mosque',
    short: 'A teacher opens his door to everybody',
    text: [
      'A teacher from the Comoros came to Zandrel, healed people, and taught whoever sat down, also those whom others had turned away. He put drums and song into his lessons, which made him friends and enemies on the same evening.',
      'His mosque became a centre of learning for the whole coast. Its feast, the Prophet’s birthday, still fills every bed in town and several boats.',
    ],
    site: 'riyadha-mosque',
    pictures: { 'her-riyadha-mosque': 'The Riyadha mosque, a school for everybody' },
    stories: [
      {
        slug: 'maulid',
        label: 'Each year since',
        title: 'A week of drums',
        short: 'Canes, donkeys, relatives',
        text: [
          'For a week men dance with canes in long rows, boats race, donkeys race, and students recite until the small hours. Cousins arrive whom nobody can place. They are given a mat, and by the third day somebody remembers.',
        ],
        site: 'riyadha-mosque',
        pictures: { 'friends-dusk': 'The square fills from four o’clock on' },
      },
      {
        slug: 'sweet-things',
        label: 'For every feast',
        title: 'Halwa, and coffee against it',
        short: 'One is very sweet, the other is very bitter',
        text: [
          'Halwa is stirred for hours in a copper pan, with an oar. It came with Oman and stayed in a palm-leaf box. The coffee that goes with it has ginger and no sugar, and the seller clicks his cups so that you hear him before the corner.',
        ],
        shop: '^halwa|^coffee with|coffee pot',
        pictures: { spices: 'Cardamom first, then everything else' },
      },
      {
        slug: 'first-engine',
        label: '1930s',
        title: 'The first engine',
        short: 'It was loud, and then it was broken',
        status: 'check',
        text: [
          'Older people tell that the first boat with an engine came in the 1930s, frightened the donkeys on the seafront and had to be towed home by a jahazi. We are still looking for the year, the owner and the donkeys.',
        ],
        pictures: { engine: 'A later one. It works most days' },
      },
    ],
  },
  {
    slug: 'own-flag',
    label: '1963 to today',
    title: 'A flag of one’s own, and no cars',
    short: 'Independence, a world title, and a town that stays awake',
    text: [
      'In 1963 Kenya became independent. Roads and big ships went elsewhere, and Zandrel stayed as it was, partly by choice and partly because no lorry fits through the lanes.',
      'In 2001 the old town became a World Heritage site, as the oldest Swahili town that has never stopped being lived in. The cats took the news calmly.',
      'A new port grows on the mainland now, and phones pay for fish. Each evening the seafront is full of people who have something to discuss. This chapter is theirs, and a little yours.',
    ],
    pictures: {
      'shade-talk': 'The next chapter, under discussion',
      'jetty-jump': 'Its authors',
      'cat-town': 'Its critics',
    },
    stories: [
      {
        slug: 'world-heritage',
        label: '2001',
        title: 'The world takes note',
        short: 'A title with rules: lime, not cement',
        text: [
          'The title protects some sixteen hectares of lanes. Who mends a house there uses lime and coral as before, and no wall may outgrow its neighbours. Some owners groan, and most then sit in the coolest room of the coast.',
        ],
        site: 'zandrel-old-town',
        pictures: { 'her-zandrel-museum': 'The seafront of a World Heritage town' },
      },
      {
        slug: 'boats-by-eye',
        label: 'Today',
        title: 'Built by eye in Matondoni',
        short: 'No drawing, no ruler, and it floats',
        text: [
          'In Matondoni they still build dhows on the beach. The fundi walks through the mangroves until he meets a branch with the right bend; that is a rib. A mashua takes some months, a jahazi takes two men and most of a year.',
          'On the day of the launch the whole village pulls. Then there is rice, and advice for the captain.',
        ],
        site: 'matondoni',
        shop: 'model (dhow|jahazi)|dhow plank|old sail|sailcloth',
        pictures: {
          'item-dhow-matondoni': 'Ribs that grew into their shape',
          'hauled-boat': 'Cotton and oil go into the seams',
          'dhow-model': 'Some builders begin small, and some end small',
        },
      },
      {
        slug: 'donkeys',
        label: 'Always',
        title: 'Three thousand donkeys and the right of way',
        short: 'They carried the coral, and they have not forgotten',
        text: [
          'Everything that you see was carried here by a boat and then by a donkey: stone, water, rice, and lately washing machines. They know the way home and often go by themselves.',
          'There is a clinic on the seafront where they are treated free of charge. There is a prize for the best-kept one. The winner is led through town and is not impressed.',
        ],
        site: 'donkey-sanctuary',
        pictures: { foal: 'Born in March, already stubborn' },
      },
      {
        slug: 'your-grandmother',
        label: 'Soon',
        title: 'What your grandmother knows',
        short: 'The next entry of this book',
        status: 'check',
        text: [
          'Much of this book was told before it was written. If somebody in your family remembers a name, a song or why that door is blue, tell the team. They bring a recorder and, if asked, a cake.',
        ],
      },
    ],
  },
];
