/*
 * Writes down ten sites of Zandrel Town and Shela as constants and gathers them in TOWN_SITES, the
 * one export. From there they go, ahead of the island sites, into KNOWN_SITES, and SITES copies
 * eleven list fields from each; marks, photos, history, visit, fee and the like stay on the full
 * record. Optional fields are left out where there is nothing to tell, so a reader must expect
 * undefined. A slug links a site to its walk in TOURS and to the history entries that name it, so
 * a renamed slug has to change there too.
 */
import { drawn, type KnownSite, uploaded } from './site';

/** The sites that one reaches on foot. */

const OLD_TOWN: KnownSite = {
  slug: 'zandrel-old-town',
  name: 'Zandrel Old Town',
  kind: 'Stone town',
  period: '14th century',
  area: 'Zandrel Town',
  zone: 'town',
  unesco: true,
  summary:
    'Coral walls, carved doors and lanes as wide as a donkey. People have lived here for more than seven hundred years and see no reason to stop.',
  photo: drawn('her-zandrel-museum'),
  lat: -2.269,
  lng: 40.901,
  marks: ['World Heritage', 'Lived in without a break', 'No cars'],
  photos: [
    drawn('her-zandrel-museum'),
    uploaded('ladder'),
    uploaded('shade-talk'),
    drawn('her-zandrel-fort'),
  ],
  history: [
    'The town grew from its well and its mosque outwards. Coral was cut on the reef at low tide, burnt to lime on the beach and built into walls half a metre thick, because a thick wall is the cheapest kind of shade.',
    'A house shows little to the lane: a bench, a door, and behind the door a corner, so that nobody can look in. Inside, one room leads to the next, and each is a little more private than the last. Families added a floor when a daughter married, and a bridge over the lane when there was no floor left to add.',
    'Trade made the town rich and proud, and much of that wealth was carried by enslaved people, whose quarters lay at its edge. When slavery ended, many of them stayed, and their songs and crafts are as much part of the place as the doors.',
    'The lanes were never widened, so no car ever came. It was not planned as a blessing, but it has been taken as one.',
  ],
  timeline: [
    { y: '1300s', t: 'The first stone houses and the oldest mosque still in use' },
    { y: '1700s', t: 'Tall houses, plaster niches and long poems' },
    { y: '1821', t: 'The fort is finished, and a market settles in front of it' },
    { y: '2001', t: 'The old town becomes a World Heritage site' },
  ],
  visit:
    'Come at seven, when the bread is out, or at five, when everybody is. Cover shoulders and knees, greet first, and ask before you photograph anybody.',
  fee: 'Free: it is a town',
  getting: { how: 'From the jetty straight on; the first lane is the main one' },
  offers: ['Dawn photo walk', 'Swahili in one morning', 'Henna and stories'],
};

/**
 * The year 1821 stands in period, history and timeline here, in the timeline of OLD_TOWN and in
 * the fort slide of the old town walk. All are plain text and none is derived from another, so a
 * new date means editing each. The eight years of the summary are 1821 less 1813.
 */
const FORT: KnownSite = {
  slug: 'zandrel-fort',
  name: 'Zandrel Fort',
  kind: 'Fort',
  period: '1821',
  area: 'Zandrel Town',
  zone: 'town',
  summary:
    'Three governors needed eight years to build it, and the town took about as long to stop being afraid of it. Today it holds a library, and the loudest thing inside is the ceiling fan.',
  photo: drawn('her-zandrel-fort'),
  lat: -2.2693711,
  lng: 40.9021219,
  marks: ['On the main square', 'Library inside'],
  photos: [drawn('her-zandrel-fort'), drawn('item-hist-fort')],
  history: [
    'After the battle of Shela the town asked Oman for protection. Protection arrived with a governor, and the governor wanted a fort. It was begun about 1813 and finished in 1821.',
    'When the danger had passed, the walls found other work. For most of the 20th century they held a prison, and older people still lower their voices when they walk by.',
    'Since the 1990s it has belonged to everybody: exhibitions in the rooms, schoolchildren in the yard, and on the steps in front the parliament of those who know better.',
  ],
  timeline: [
    { y: '1813', t: 'Work begins, soon after the battle' },
    { y: '1821', t: 'The last battlement is plastered' },
    { y: '1910', t: 'The fort becomes a prison' },
    { y: '1984', t: 'The prisoners leave, the builders come' },
  ],
  visit: 'Saturday to Thursday, 08:00 to 18:00. Climb to the wall walk late in the afternoon.',
  fee: 'Free; exhibitions ask for KES 200',
};

/**
 * No fee is written down, while the other nine sites here have one; the field then reads as
 * undefined, which is not the same as free. The title 'Three museums with one guide' also stands
 * in SWAHILI_HOUSE, so a new name for that listing has to be spelled alike in both places.
 */
const MUSEUM: KnownSite = {
  slug: 'zandrel-museum',
  name: 'Zandrel Museum',
  kind: 'Museum',
  period: '1892',
  area: 'Zandrel Town',
  zone: 'town',
  summary:
    'A merchant’s house on the seafront, where model dhows sail in glass cases and an ivory wedding horn waits for somebody with enough breath.',
  photo: drawn('item-hist-museum'),
  lat: -2.2674211,
  lng: 40.9023554,
  marks: ['On the seafront'],
  photos: [drawn('item-hist-museum'), drawn('her-swahili-house-museum')],
  history: [
    'The house was built for a merchant, lent to a British officer and never quite given back. Its balcony was the best place to see who arrived, which is a useful thing in a house of officials.',
    'The siwa, the great side-blown horn, called people together for weddings, accessions and wars. It was blown only by men who had inherited the right to do so, and the sound carried to Manda.',
  ],
  timeline: [
    { y: '1892', t: 'The house is finished' },
    { y: '1971', t: 'It opens as a museum' },
  ],
  visit: 'Start upstairs: the balcony has the best breeze. An hour is enough, two are better.',
  offers: ['Three museums with one guide'],
};

/**
 * The picture name ends in '-museum' and the slug does not. The path follows from the argument of
 * drawn() alone, here '/app/img/p/her-german-post-office-museum.webp', so renaming the slug leaves
 * the picture in place, but parts the site from its walk under 'german-post-office' in TOURS.
 */
const POST_OFFICE: KnownSite = {
  slug: 'german-post-office',
  name: 'German Post Office Museum',
  kind: 'Museum',
  period: '1888',
  area: 'Zandrel Town',
  zone: 'town',
  summary:
    'For three years letters from here carried a German stamp. Then Berlin gave up the coast, and collectors have been happy ever since.',
  photo: drawn('her-german-post-office-museum'),
  lat: -2.2725,
  lng: 40.9024,
  photos: [drawn('her-german-post-office-museum')],
  history: [
    'The agency opened in November 1888, to tie the little sultanate of Witu on the mainland to the steamers. It closed in March 1891, after the coast had been bartered for an island in the North Sea.',
    'The house belonged to a local family before, and it still looks like one: a bench outside, a cool hall, and behind it two rooms with photographs.',
  ],
  timeline: [
    { y: '1888', t: 'The first letter leaves' },
    { y: '1891', t: 'The last one does' },
  ],
  visit: 'Mornings are surest. If it is closed, ask next door; somebody has the key.',
  fee: 'KES 200',
};

/**
 * Its two photos come from different folders: drawn() points to
 * '/app/img/p/her-swahili-house-museum.webp', uploaded('chest') to '/uploads/chest.webp'. With the
 * wrong helper the path would still compile and lead to the other folder. The period is free text,
 * '18th century' here and '1892' for the museum, so it cannot be sorted as a number.
 */
const SWAHILI_HOUSE: KnownSite = {
  slug: 'swahili-house',
  name: 'Swahili House Museum',
  kind: 'Museum',
  period: '18th century',
  area: 'Zandrel Town',
  zone: 'town',
  summary:
    'A family house put back as it was, from the rope beds to the coconut grater. You leave with firm opinions about your own kitchen.',
  photo: drawn('her-swahili-house-museum'),
  lat: -2.2689,
  lng: 40.9012,
  marks: ['Furnished as lived in'],
  photos: [drawn('her-swahili-house-museum'), uploaded('chest')],
  history: [
    'The wall of niches, zidaka, held bowls from China, books and lamps. It also carried the weight of the floor above on many small arches, so it was beauty with a job.',
    'The innermost room belonged to the lady of the house. Births, deaths and the counting of money took place there, and none of it was discussed on the porch.',
  ],
  visit: 'A guide from the quarter explains every object, and a few of the neighbours.',
  fee: 'KES 500',
  offers: ['Three museums with one guide'],
};

/**
 * The gifts flag and the words about gifts in fee are two separate facts: no code here reads one
 * from the other, so both must change together. In this list the flag is set here and in DONKEYS.
 * The timeline takes '1880s' as a year because y is text; its entries are written oldest first.
 */
const RIYADHA: KnownSite = {
  slug: 'riyadha-mosque',
  name: 'Riyadha Mosque',
  kind: 'Mosque and college',
  period: '1900',
  area: 'Zandrel Town',
  zone: 'town',
  summary:
    'Founded by a teacher from the Comoros who taught everybody, also those whom others sent away. At Maulid the whole coast comes to say thank you, with drums.',
  photo: drawn('her-riyadha-mosque'),
  lat: -2.2758,
  lng: 40.9013,
  marks: ['In use', 'Heart of the Maulid festival'],
  photos: [drawn('her-riyadha-mosque')],
  history: [
    'Habib Swaleh came to the town as a young healer and settled at its southern edge, among people who had been enslaved. He taught them beside the sons of the old families, which not all of the old families enjoyed.',
    'Around the lessons grew a mosque, and around the mosque a college whose students come from the whole of East Africa. The praises sung here for the Prophet’s birthday made the town’s Maulid known far beyond the sea.',
  ],
  timeline: [
    { y: '1880s', t: 'Lessons under a roof of palm' },
    { y: '1900', t: 'The mosque is built of coral and lime' },
  ],
  visit:
    'Visitors are welcome outside the prayers. Dress for a mosque, leave your shoes, and ask at the door.',
  fee: 'Free; gifts go to the college',
  gifts: true,
};

/**
 * The thin flag is set by hand and not worked out from the length of the text: DONKEYS and
 * FRIDAY_MOSQUE also have a single paragraph of history and do not carry it. The year 1370 in that
 * paragraph fits the '14th century' of period. The history entry 'oldest-mosque' names this site
 * by its slug.
 */
const PWANI: KnownSite = {
  slug: 'pwani-mosque',
  name: 'Pwani Mosque',
  kind: 'Mosque',
  period: '14th century',
  area: 'Zandrel Town',
  zone: 'town',
  summary:
    'The oldest mosque of the town, small and white beside the fort. Seven centuries of foreheads have polished its floor.',
  photo: drawn('her-pwani-mosque'),
  lat: -2.2711,
  lng: 40.9021,
  photos: [drawn('her-pwani-mosque')],
  history: [
    'An inscription beside the niche is read as the year 1370. The sea stood nearer then: "pwani" means "at the shore", and the boats lay a few steps from the washing place.',
  ],
  visit: 'A place of prayer, not of visits. Look from the lane, or ask one of the elders on the bench.',
  fee: 'Free',
  thin: true,
};

/**
 * Marks and timeline are left out, not given as empty arrays. The first of the photos is the same
 * picture as photo, written twice, because photo goes along into the list of all sites while
 * photos stays with the full record; a new main picture therefore has to be entered in both.
 */
const DONKEYS: KnownSite = {
  slug: 'donkey-sanctuary',
  name: 'Donkey Sanctuary',
  kind: 'Clinic for donkeys',
  period: '1987',
  area: 'Zandrel Town',
  zone: 'town',
  summary:
    'Everything in town was carried by a donkey: the coral, the water, the bride’s bed. Here the carriers are looked after, free of charge and with great patience on both sides.',
  photo: drawn('her-donkey-sanctuary'),
  lat: -2.268,
  lng: 40.9015,
  photos: [drawn('her-donkey-sanctuary'), drawn('item-hist-donkey')],
  history: [
    'It began in 1987 with one vet and a queue. Worms, sores and bad saddles are fewer since then, and each spring the best-kept donkey of the town wins a prize that its owner talks about for a year.',
  ],
  visit: 'Weekday mornings, when the vet is in and the foals are showing off.',
  fee: 'Free; a gift buys hay',
  gifts: true,
  offers: ['Morning round with the vet'],
};

/**
 * From here on zone is 'shela' and no longer 'town'. Area is the name as people read it and zone
 * the lower-case key, and nothing checks that they agree. Latitudes are negative because the coast
 * lies south of the equator: -2.2945 against -2.269 for the old town is 0.0255 degrees, or about
 * 2.8 km further south.
 */
const FRIDAY_MOSQUE: KnownSite = {
  slug: 'shela-friday-mosque',
  name: 'Shela Friday Mosque',
  kind: 'Mosque',
  period: '1829',
  area: 'Shela',
  zone: 'shela',
  summary:
    'A minaret like a sugarloaf, white from far out at sea. Captains steer by it, and so do guests who have taken the wrong lane.',
  photo: drawn('her-shela-friday-mosque'),
  lat: -2.2945,
  lng: 40.91626,
  marks: ['In use', 'Seen from the sea'],
  photos: [drawn('her-shela-friday-mosque')],
  history: [
    'After the battle on its beach the village grew fast and built as if to make up for the noise. Of its mosques this is the one for Fridays, finished in 1829. Minarets are rare on this coast, and this one is unusual even among them: round, narrowing, and taller than it needed to be.',
  ],
  visit: 'Admire it from the lane outside the prayers. The best view is from the water.',
  fee: 'Free',
};

/**
 * The one site here with approx set, so its coordinates are not to be taken as an exact spot.
 * SITES copies lat and lng but not that flag. The photo in the gallery is spread into a new object
 * to add similar: true; the main photo comes from a separate call and does not carry it.
 */
const DUNES: KnownSite = {
  slug: 'shela-battle-dunes',
  name: 'Battle dunes of Shela',
  kind: 'Battlefield',
  period: 'About 1813',
  area: 'Shela',
  zone: 'shela',
  summary:
    'Here the men of Pate came ashore, and here, the story goes, the tide left them. Now the dunes keep the village’s sweet water and the last word.',
  photo: drawn('item-kip-beach'),
  lat: -2.2975,
  lng: 40.9125,
  approx: true,
  thin: true,
  photos: [{ ...drawn('item-kip-beach'), similar: true }],
  history: [
    'Pate and Mombasa landed together to take the town. What happened next is told in every house, and in every house a little differently; all agree on the tide. After strong winds the sand still shows bones. Leave them, and tell an elder.',
  ],
  visit: 'Walk on the beach side: the dunes filter the drinking water of the whole island.',
  fee: 'Free',
};

/**
 * The order here is the order of the sites in KNOWN_SITES and SITES, and it differs from the order
 * of the constants: POST_OFFICE is declared fourth and listed seventh. The array must stay below
 * the constants, since reading a const before its declaration throws when the module loads. A new
 * site reaches the app's lists once it is entered here, as the constants themselves are not
 * exported.
 */
export const TOWN_SITES: KnownSite[] = [
  OLD_TOWN,
  FORT,
  MUSEUM,
  SWAHILI_HOUSE,
  RIYADHA,
  PWANI,
  POST_OFFICE,
  DONKEYS,
  FRIDAY_MOSQUE,
  DUNES,
];
