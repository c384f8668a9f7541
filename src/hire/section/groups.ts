/*
 * Sorts listings and people into one shared set of groups. A listing is matched by patterns on its
 * words, a person by the id of their main service; in both cases the table is searched from the
 * top and the first hit wins.
 */
import type { Word } from '../../words';

/** How the section of services is divided: people and listings share these groups. */

type ServiceGroup = [key: string, name: Word, listings: RegExp, services: string];

/**
 * Order decides: “house help who also cooks” fits both home and chef and lands in home. The
 * patterns have no i flag, so text must come in lower case. The last pattern fits any text, so
 * `more` has to stay at the end.
 */
const V337_SVC: ServiceGroup[] = [
  [
    'home',
    'Babysitters & house help',
    /babysit|nanny|house ?help|housekeep|garden/,
    'babysitter househelp gardener',
  ],
  ['chef', 'Chefs & cooking', /chef|cook|cater|meal|breakfast|dinner/, 'cook cookclass'],
  ['porter', 'Porters & bags', /porter|bag|luggage|donkey|cart/, 'porter'],
  ['guide', 'Guides & translators', /guide|tour|walk|translat|interpret/, 'guide translator'],
  [
    'beauty',
    'Massage, henna & fitness',
    /massage|spa|henna|hair|beauty|salon|nail|barber|yoga|fitness|trainer|swim/,
    'massage henna trainer',
  ],
  ['clean', 'Laundry & cleaning', /laundr|clean|wash|dhobi|iron/, 'laundry cleanup'],
  [
    'fix',
    'Tailors, builders & repairs',
    /tailor|fundi|repair|sew|fix|build|mason|plumb|electric|carpent|mechanic/,
    'tailor fundi builder mechanic',
  ],
  [
    'event',
    'Photos, music & lessons',
    /photo|video|music|taarab|band|lesson|tutor|teach|class/,
    'photographer musician tutor',
  ],
  ['boat', 'Captains', /captain|skipper|crew/, 'captain'],
  ['more', 'More', /^/, ''],
];

export const GROUPS: readonly { key: string; name: Word }[] = V337_SVC.map(([key, name]) => ({ key, name }));

/**
 * The key must be one from the table; an unknown one throws.
 */
export const groupName = (group: string): Word => V337_SVC.find(([key]) => key === group)![1];

/** The group of a listing by its words. */
export const groupOfListing = (text: string): string => V337_SVC.find(([, , words]) => words.test(text))![0];

/** The group of somebody by what they mainly do. */
export const groupOfService = (service: string): string =>
  V337_SVC.find(([, , , services]) => services.split(' ').includes(service))?.[0] ?? 'more';
