import type { Author } from '../../../../src/community/types';
import type { Town } from '../../../store/town';

/** Who writes in the sample town. These have a picture of their own. */
const SHOWN = {
  omar: 'Captain Omar',
  kassim: 'Mzee Kassim',
  rehema: 'Bi Rehema',
  mwanaidi: 'Mwanaidi Bakari',
  halima: 'Halima Said',
  asha: 'Asha Kombo',
  zuhura: 'Mama Viungo',
  tima: 'Tima Abdalla',
  juma: 'Juma the Carver',
  lali: 'Lali the Porter',
  swaleh: 'Swaleh Ali',
  nassir: 'Nassir Fundi',
  wanjiru: 'Wanjiru K.',
  otieno: 'Otieno',
  grace: 'Grace Achieng',
  elena: 'Elena Rossi',
  paolo: 'Paolo e Giulia',
  jonas: 'Jonas W.',
  marta: 'Marta',
  priya: 'Priya & Dev',
  cafe: 'Kahawa na Keki',
  boats: 'Soko Fishermen',
  donkeys: 'Donkey Sanctuary',
  festival: 'Festival Committee',
  sail: 'Nyota Sails',
  palms: 'Upepo Guest House',
};

/** And these the first letter of their name. */
const LETTERS = {
  peter: 'Peter M.',
  sofia: 'Sofia',
  tom: 'Tom',
  lucas: 'Lucas',
  mia: 'Mia',
  brandt: 'Familie Brandt',
  bakari: 'Bakari Shee',
  zena: 'Zena',
  musa: 'Musa wa Jahazi',
  amelie: 'Amélie',
  dennis: 'Dennis',
  ruth: 'Ruth N.',
  salma: 'Salma',
  neighbour: 'Mwana Hamisi',
};

/** And these have an account: the first half of its email address. */
type Account = 'guest' | 'captain' | 'agent' | 'admin' | 'super';

export type Writer = keyof typeof SHOWN | keyof typeof LETTERS | Account;

/** The number of somebody's account; 0 for people who only write here. */
export const accountOf = (town: Town, writer: string): number =>
  town.people.find(({ email }) => email === `${writer}@zandrel.example`)?.id ?? 0;

const NAMES: Record<string, string> = { ...SHOWN, ...LETTERS };

export const guestBy = (writer: string): Author => ({
  name: NAMES[writer] ?? '',
  avatar: writer in SHOWN ? `/uploads/face-${writer}.webp` : '',
});
