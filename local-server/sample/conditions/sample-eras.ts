/** The town's history in thirteen centuries: when, what it is called, how it went, and the sites that are left of it. */
export const ERAS: [when: string, title: string, text: string, ...sites: string[]][] = [
  [
    '700s and 800s',
    'Mud, thatch and a good harbour',
    'Fishermen and farmers settle where the channel is deep and the wells are sweet. Boats from Arabia and Persia wait here for the wind to turn, and while they wait, people talk, trade and marry.',
  ],
  [
    '900s to 1200s',
    'A language that smells of the sea',
    'Out of many neighbours comes one people of the coast. They speak a Bantu language with salt in it, pray towards Mecca, and begin to build with coral: first the mosque, then the tombs, at last the houses of those who can pay for lime.',
  ],
  [
    '1300s',
    'The town gets its walls',
    'Zandrel grows into a town of stone. Lanes are made as wide as a loaded donkey and just crooked enough to keep the wind and lose a stranger. The oldest mosque still in use is from this time.',
    'zandrel-old-town',
  ],
  [
    '1400s',
    'Bowls from China in the wall',
    'Towns on every island compete in porcelain, silk and good manners. Ships of the Chinese admiral Zheng He reach this coast. Hosts set the finest bowls into the plaster, where no guest can drop them.',
    'zandrel-old-town',
  ],
  [
    '1500s',
    'Cannon in the channel',
    'Portuguese ships arrive and ask for tribute, which is a polite word for it. Zandrel pays, complains, pays again, and goes on trading behind their backs. On Manda, Takwa lives behind its wall and keeps its gates narrow.',
    'takwa-ruins',
  ],
  [
    '1600s',
    'A town is left to the baobabs',
    'The people of Takwa leave their town, perhaps because the wells turned salty, perhaps because the neighbours did. Many cross to Shela. They come back to pray at the pillar tomb, and so do their descendants. By the end of the century the Portuguese have lost the coast to Oman.',
    'takwa-ruins',
  ],
  [
    '1700s',
    'The golden age',
    'Merchants build tall houses with carved doors, plaster niches and a room for every degree of guest. Women and men write long poems, and the whole town quotes them. The wealth has a dark side: enslaved people carry the stone, work the fields and are sold through the harbour.',
    'zandrel-old-town',
  ],
  [
    'About 1813',
    'The battle on the beach',
    'Pate and its allies land at Shela to take Zandrel. The story goes that the tide went out and left their boats on the sand, and the battle was lost before supper. Afterwards Zandrel asks Oman for protection, gets a governor, and finishes its fort.',
    'zandrel-old-town',
  ],
  [
    '1800s',
    'Sultans, stamps and the end of slavery',
    'The sultans of Zanzibar rule from afar. A German post office opens in 1888 and closes three years later. Britain takes over in the 1890s. Slavery is abolished in 1907; without unpaid hands the plantations fail, and the town has to find a fairer living.',
  ],
  [
    'About 1900',
    'Drums, scholars and a new mosque',
    'A teacher from the Comoros opens his school to everybody, also to those whom others turned away. Its mosque becomes a centre of learning for the whole coast, and the feast of the Prophet’s birthday still fills every bed in town.',
    'zandrel-old-town',
  ],
  [
    '1963',
    'A flag of one’s own',
    'Kenya becomes independent. Roads and big ships go elsewhere, and Zandrel stays as it was, partly by choice and partly because nobody found a way to get a lorry through the lanes. In Matondoni they go on building dhows by eye.',
    'matondoni',
  ],
  [
    '2001',
    'The world takes note',
    'The old town becomes a World Heritage site, as the oldest Swahili town that has never stopped being lived in. The cats take the news calmly.',
    'zandrel-old-town',
  ],
  [
    'Today',
    'Still loading and unloading',
    'A new port grows on the mainland, phones pay for fish, and the donkeys keep right of way. Old houses are mended with the old lime, and each evening the seafront is full of people who have something to discuss.',
    'zandrel-old-town',
    'matondoni',
  ],
];
