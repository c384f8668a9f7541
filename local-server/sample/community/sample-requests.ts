/*
 * Fills the town's help requests and the offers made on them from one nested table. askTown splits
 * each entry in two: the request goes into one list, its offers into another, tied together by the
 * request's id. Email names and shop slugs are looked up along the way, so the people and
 * businesses have to be in the town first.
 */
import type { KeptOffer, KeptRequest } from '../../community/requests/requests';
import { nextId, type Town } from '../../store/town';

/** What people of the sample town need, and what they were offered. The sample guest has none, one and three offers. */

const HOUR = 3_600_000;

interface Need extends Pick<KeptRequest, 'cat' | 'sub' | 'body' | 'area' | 'when' | 'budget'> {
  /** The first half of an email address. */
  by: string;
  /**
   * Age of the request in hours at the time of filling: 90 puts it 3 days and 18 hours back.
   */
  hours: number;
  /**
   * An undefined price is an offer that names none, as the lemon cake shows. The last element is
   * either true or left out, and is stored as accepted.
   */
  offers?: [shop: string, price: number | undefined, note: string, chosen?: true][];
  /**
   * Reaches the stored request unchanged with the rest of the entry; when left out, the request
   * has no such field.
   */
  closed?: true;
}

/**
 * Sorted by falling hours, so the stored requests run from the oldest to the newest.
 */
const NEEDS: Need[] = [
  {
    by: 'guest',
    hours: 90,
    cat: 'transport',
    sub: 'Donkey & porter',
    area: 'Shela',
    when: 'last Sunday',
    body: 'A patient donkey for my aunt’s suitcase. The suitcase has wheels. The lane does not know that.',
    budget: 600,
    offers: [['jetty-porters', 500, 'Asali carries it. She is slow and never drops anything.', true]],
    closed: true,
  },
  {
    by: 'captain',
    hours: 52,
    cat: 'shop',
    sub: 'Household & hardware',
    area: 'Shela',
    when: '',
    body: 'Sixty metres of good rope. The goat has eaten the end of mine, and now also the middle.',
    budget: 4500,
  },
  {
    by: 'guest',
    hours: 30,
    cat: 'food',
    sub: 'Home cooking & catering',
    area: 'Zandrel Town',
    when: 'Friday, after sunset',
    body: 'Dinner on a roof for six: fish, coconut rice, and something for a boy who only eats yellow things.',
    budget: 9000,
    offers: [
      ['jiko-la-majirani', 8400, 'Fish in coconut, rice, mango. Three of these are yellow.'],
      ['makaa-grill', 9500, 'We bring the charcoal and the songs. The roof must be yours.'],
      ['kahawa-na-keki', undefined, 'Not the dinner, but a lemon cake after it. Very yellow.'],
    ],
  },
  {
    by: 'nanny',
    hours: 26,
    cat: 'food',
    sub: 'Bakery & sweets',
    area: 'Langoni',
    when: 'Thursday noon',
    body: 'A birthday cake in the shape of a goat. He turns four, and he is afraid of goats. We are working on it.',
    budget: 1500,
    offers: [['kahawa-na-keki', 1400, 'A small goat, smiling, without horns.']],
  },
  {
    by: 'plumber',
    hours: 9,
    cat: 'transport',
    sub: 'Speedboat',
    area: 'Pate',
    when: 'any morning this week',
    body: 'A boat to Pate and back with a water tank for 500 litres. It travels empty and weighs like my brother.',
    budget: 6000,
  },
  {
    by: 'guest',
    hours: 5,
    cat: 'service',
    sub: 'Events & weddings',
    area: 'Shela',
    when: 'Saturday 5 pm',
    body: 'Somebody who plays the oud for one hour, softly. My parents meet his parents.',
    budget: undefined,
  },
  {
    by: 'kitchen',
    hours: 2,
    cat: 'service',
    sub: 'Internet & printing',
    area: 'Zandrel Town',
    when: '',
    body: 'Two hundred menus on paper that survives tamarind.',
    budget: 2500,
  },
];

/**
 * Both lists start anew, so earlier requests and offers are dropped and a second call does not
 * double them.
 */
export function askTown(town: Town): void {
  town.help_requests = [];
  town.help_offers = [];
  for (const { by, hours, offers = [], body, ...need } of NEEDS) {
    // Throws when nobody has this address, which stops the filling halfway; a new name in the
    // table needs its person in the town.
    const person = town.people.find(({ email }) => email === `${by}@zandrel.example`)!.id;
    // Drawn before the offers are built, because each of them stores it as its request.
    const id = nextId(town);
    // In a hostile town people write what a hostile person would.
    const said = town.refusalEnd.trim();
    const made = Date.now() - hours * HOUR;
    // When the trimmed refusalEnd has any text, it stands in for every body here and every note
    // below; names, prices and times stay the same. The offers were taken out of the entry above,
    // so they are not stored on the request a second time.
    town.help_requests.push({ ...need, id, person, made, body: said || body });
    town.help_offers.push(
      ...offers.map(
        ([slug, price, note, accepted]): KeptOffer => ({
          id: nextId(town),
          request: id,
          price,
          note: said || note,
          accepted,
          business: town.businesses.find(one => one.slug === slug)!.id,
        }),
      ),
    );
  }
}
