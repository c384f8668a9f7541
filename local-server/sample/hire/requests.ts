/*
 * Turns a table of short rows into the town's hire requests. askForHelp looks up the person who
 * asks in town.people and the wanted worker in the list it is handed, then lays the row's own
 * details over a set of defaults. Both the people and the workers must therefore exist before it
 * runs, and town.hires is replaced, not added to.
 */
import { townDay } from '../../../src/shell/calendar/dates';
import type { KeptHire, KeptWorker } from '../../hire/records';
import type { Town } from '../../store/town';

/** What the sample guest and others have asked for: a request in every state. */

type Asked = [
  by: string,
  service: string,
  worker: string,
  day: number,
  place: string,
  more: Partial<KeptHire>,
];

const HOUSE = 'Blue door behind the fort, Zandrel Town';

/**
 * A row's last part holds only what differs from the defaults in askForHelp. Without a status
 * there the request stays 'new', even when it has a reply, as the evening with Salama Yusuf does.
 * The day counts from today, so -12 is in the past and 20 is ahead.
 */
const ASKED: Asked[] = [
  [
    'guest',
    'cook',
    'Zuhura Ali',
    -12,
    HOUSE,
    {
      status: 'done',
      hours: '12:00–15:00',
      people: 6,
      reply: { kes: 2000, time: '12:00', note: '', by: 'Zuhura Ali' },
    },
  ],
  [
    'guest',
    'porter',
    'Lali Bakari',
    -3,
    'Main jetty',
    {
      status: 'cancelled',
      ended: 'cancelled',
      reply: { kes: 600, time: '16:00', note: '', by: 'Lali Bakari' },
    },
  ],
  [
    'guest',
    'henna',
    'Asha Kombo',
    2,
    HOUSE,
    {
      status: 'confirmed',
      people: 3,
      note: 'Three cousins and one bride.',
      reply: { kes: 2400, time: '15:00', note: 'Please nothing oily on the hands before', by: 'Asha Kombo' },
    },
  ],
  [
    'guest',
    'babysitter',
    'Salama Yusuf',
    4,
    HOUSE,
    {
      hours: '18:00–22:00',
      people: 2,
      note: 'Ages 3 and 6. The small one is afraid of goats.',
      est_kes: 1200,
      reply: { kes: 1200, time: '17:45', note: 'I know a song about goats', by: 'Salama Yusuf' },
    },
  ],
  [
    'guest',
    'musician',
    '',
    20,
    HOUSE,
    { note: 'Oud and drums for a birthday on the roof.', est_kes: 12_000 },
  ],
  [
    'kitchen',
    'babysitter',
    'Mwanaidi Bakari',
    3,
    'Langoni, beside the well',
    {
      hours: '9:00–13:00',
      people: 1,
      note: 'We cook for a wedding. He is four and eats everything.',
      est_kes: 2000,
    },
  ],
  [
    'captain',
    'househelp',
    'Mwanaidi Bakari',
    6,
    'Shela, the house with two palms',
    { days: 2, note: 'My sisters are coming. All of them.', est_kes: 3000 },
  ],
];

export function askForHelp(town: Town, workers: readonly KeptWorker[]): void {
  // Codes follow the position in ASKED, from HIRE1 to HIRE7, so a row put in the middle changes
  // the codes after it.
  town.hires = ASKED.map(([by, service, name, day, place, more], index) => {
    // The row's first word is the part of the email before the at sign. If nobody has that email,
    // reading guest.id below throws.
    const guest = town.people.find(({ email }) => email === `${by}@zandrel.example`)!;
    // The row's details are spread last so that they win: the house help request turns days from 1
    // into 2. An empty worker name, as for the musician, matches nobody and becomes null.
    return {
      code: `HIRE${index + 1}`,
      person: guest.id,
      service,
      date_from: townDay(day),
      days: 1,
      place,
      worker: workers.find(worker => worker.name === name)?.id ?? null,
      rate: null,
      hours: '',
      people: null,
      note: '',
      phone: guest.phone,
      est_kes: null,
      status: 'new',
      reply: null,
      hq_note: '',
      made: Date.now(),
      ...more,
    };
  });
}
