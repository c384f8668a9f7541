/** What goes with what in the sample town, and who offers it: listings by their titles. */

export type Context = 'house' | 'room' | 'sea' | 'land' | 'service';

export interface Offer {
  /**
   * Requests carry this key, and built looks up cook and help by it with no fallback, so those two
   * have to stay in the list.
   */
  key: string;
  label: string;
  goes: Context[];
  /** It comes every day of a stay, not once. */
  daily?: true;
  /**
   * Compared letter for letter with the titles of listings: one that is renamed no longer counts
   * as this offer until its new title is added here.
   */
  titles: string[];
}

export const OFFERS: Offer[] = [
  {
    key: 'cook',
    label: 'Cook',
    daily: true,
    goes: ['house'],
    titles: ['A cook for your house', 'Dinner cooked in your kitchen'],
  },
  { key: 'help', label: 'House help', daily: true, goes: ['house'], titles: ['House help for the morning'] },
  {
    key: 'lunch',
    label: 'Lunch',
    goes: ['sea', 'land'],
    titles: ['Lunch basket for the boat', 'Picnic carried to the sand'],
  },
  {
    key: 'guide',
    label: 'Guide',
    goes: ['sea', 'land', 'room'],
    titles: ['Guide for a day, any island', 'Guide from the jetty to your door'],
  },
  {
    key: 'photographer',
    label: 'Photographer',
    goes: ['sea', 'land', 'house'],
    titles: ['Family photos on the dunes'],
  },
  {
    key: 'babysitter',
    label: 'Babysitter',
    goes: ['house', 'room', 'service'],
    titles: ['Evening babysitter', 'Beach morning for children', 'Somebody to watch the children'],
  },
  {
    key: 'massage',
    label: 'Massage',
    goes: ['house', 'room'],
    titles: ['Massage in your own house', 'Back and shoulders, half an hour'],
  },
  {
    key: 'music',
    label: 'Music',
    goes: ['house', 'sea'],
    titles: ['Taarab band for an evening', 'Drummers for a welcome'],
  },
];

/**
 * An unknown key counts as not daily. In a package of three nights a cook is therefore charged
 * three times and a massage once.
 */
export const comesDaily = (key: string): boolean => OFFERS.some(offer => offer.key === key && offer.daily);
