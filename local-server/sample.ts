import type { UserRole } from '../src/server/types';
import { addPerson } from './accounts';
import type { Person, Town } from './town';

/** Somebody for each role; all sign in with a code. */
const PEOPLE: [login: string, name: string, role: UserRole, more?: Partial<Person>][] = [
  ['guest@zandrel.example', 'Amina Yusuf', 'client'],
  ['captain@zandrel.example', 'Salim Bwana', 'provider'],
  ['field@zandrel.example', 'Khadija Omar', 'client', { agent: true }],
  ['agent@zandrel.example', 'Fatma Shee', 'agent'],
  ['admin@zandrel.example', 'Athman Lali', 'admin'],
  ['super@zandrel.example', 'Zainab Mohamed', 'admin', { super: true }],
];

/** For hostile towns: a text that would run if a screen took it for markup. */
const HOSTILE = `"><img src=x onerror=alert(1)>'`;

/** A new town. One whose name begins with "hostile" puts the hostile text where people and servers put theirs. */
export function sampleTown(name: string): Town {
  const hostile = name.startsWith('hostile');
  const town: Town = {
    health: {
      yavo: false,
      social: {},
      sms: false,
      ai: {},
      mods: {},
      pilot: ['Shela', hostile ? HOSTILE : 'Manda'],
      card: false,
    },
    people: [],
    sessions: [],
    codes: {},
    businesses: [],
    items: [],
    orders: [],
    likes: {},
    counts: {},
    feedback: [],
    reports: [],
    errors: [],
    answers: {},
    lastId: 0,
    refusalEnd: hostile ? ` ${HOSTILE}` : '',
  };
  for (const [login, called, role, more] of PEOPLE)
    addPerson(town, login, { name: hostile ? HOSTILE : called, role, ...more });
  return town;
}
