/*
 * A fixed list of short tales about places and things in the sample town, ready to use as it
 * stands. Each entry names the same constant as its maker, so the mark that it is invented is
 * written in one place and changes for all of them at once.
 */
import type { HeritageStory } from '../../../../src/conditions/guides/types';

/** Told for the sample town: no real family, carver or boat stands behind them. */
const SAMPLE = 'Sample story';

/**
 * Ids are written by hand and must stay unique; moving an entry does not change its id. Position
 * and picture may be missing: the door, the house and the street have coordinates, always both,
 * while the dhow, the family and the craft have none, and the kofia has no picture either. A blank
 * line inside a body, as in the first story, separates paragraphs. That story also uses the
 * picture which doorFile('chain') names, so renaming the file touches both places.
 */
export const TOWN_STORIES: HeritageStory[] = [
  {
    id: 1,
    kind: 'door',
    title: 'The door that was carved twice',
    body: 'The first frame had lotus flowers on the left side and chain on the right, because the carver’s son finished it while his father was ill. The owner was asked whether it should be made anew. He said no: now everybody could see that two people had worked on it.\n\nLook at the middle post. The small star in it was the boy’s own idea.',
    maker: SAMPLE,
    photo: '/uploads/door-chain.webp',
    lat: -2.2703,
    lng: 40.9017,
  },
  {
    id: 2,
    kind: 'dhow',
    title: 'How a jahazi learned to wait',
    body: 'She was built to carry mangrove poles and was always early. Her captain said a boat that arrives before the tide only gets to look at the harbour. So he taught the crew to cook on the way, and since then she has come in with the water and with rice ready.',
    maker: SAMPLE,
    photo: '/uploads/dhow-model.webp',
  },
  {
    id: 3,
    kind: 'house',
    title: 'The house with a hundred niches',
    body: 'Count the zidaka in the end wall: there are ninety-nine. The grandmother who lived here told every child that there were a hundred, and that whoever found the last one might keep what was in it. Nobody ever cleaned a wall as gladly as those children.',
    maker: SAMPLE,
    photo: '/img/p/her-zandrel-museum.webp',
    lat: -2.2695,
    lng: 40.9022,
  },
  {
    id: 4,
    kind: 'street',
    title: 'Why two donkeys never meet here',
    body: 'The lane is as wide as one donkey with two baskets. For as long as anybody remembers, whoever enters from the sea calls out, and whoever comes from above waits at the well. Visitors who hear the call and step into a doorway are thanked by name, once they have told it.',
    maker: SAMPLE,
    photo: '/img/p/her-donkey-sanctuary.webp',
    lat: -2.2711,
    lng: 40.9009,
  },
  {
    id: 5,
    kind: 'family',
    title: 'The coffee seller’s two cups',
    body: 'He carried a brass pot, a coal under it, and two cups that he clicked together in one hand. We children knew from the rhythm which lane he was in. When he stopped working he gave one cup to each of his daughters. On Fridays they still click them, from roof to roof.',
    maker: SAMPLE,
    photo: '/uploads/two-teas.webp',
  },
  {
    id: 6,
    kind: 'craft',
    title: 'A kofia takes a whole Ramadan',
    body: 'The holes are stitched around a thorn, one by one, and there are more than two thousand of them. My aunt began one on the first evening and put the last stitch in when the moon was seen. She never measured a head. She shook hands, and knew.',
    maker: SAMPLE,
  },
];
