/*
 * Reads the fields sent for a work profile and writes them into the worker, the page and the file.
 * Two tables, ABOUT and TOLD, hold a reader for each field, the first for the worker and the
 * second for the page; a field that was not sent is skipped and keeps its old value. save runs
 * both tables and collects what they give before it writes to the worker or the page. Trades go
 * their own way through takeTrades.
 */
import { MOST_ROLES, PROFILE_PHOTOS } from '../../../src/places/limits';
import { phoneNumber } from '../../../src/shell/text/phone';
import { nameIn } from '../../accounts/names';
import { type Ask, inField, refuse } from '../../asking/ask';
import { type Fields, oneOf, record, records, text, texts, typedWhole } from '../../asking/fields';
import { ownUpload } from '../../media/uploads';
import { write } from '../../server/checked-anew';
import type { KeptWorker } from '../records';
import type { KeptWorkPage } from '../work-pages';
import { ROLES, WORK_AREAS, WORK_LANGS, WORK_ROLES } from './catalog';
import { recordsOf, takeTrades, type WorkFile } from './files';

/** Takes what somebody has changed in their work profile into the records. */

const MOST_KES = 1_000_000;
const WEEK = ['Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat', 'Sun'];

/**
 * What is not in the list is dropped silently, not refused. The order is the one sent, which
 * matters where the first one counts or the rest is cut off.
 */
const known = (all: readonly string[], chosen: string[], most = all.length): string[] =>
  chosen.filter(one => all.includes(one)).slice(0, most);

/**
 * An empty rate is read as 0 and then stored as undefined, so no rate and a rate of 0 are the
 * same. missingIn relies on this when it looks for the first rate with ??. A refusal names the
 * field, such as rates-hour.
 */
const kes = (rates: Fields, name: string): number | undefined =>
  inField(`rates-${name}`, () => typedWhole({ [name]: rates[name] || 0 }, name, 0, MOST_KES)) || undefined;

/** What a field that was sent says about the person. */
const ABOUT: Record<string, (ask: Ask, worker: KeptWorker) => Partial<KeptWorker>> = {
  name: ({ body }) => ({ name: nameIn(body) }),
  // One number is typed and serves for both, so a new phone number also replaces the one for
  // WhatsApp.
  phone({ body }) {
    const phone = phoneNumber(text(body, 'phone')) || refuse(400, 'Type your phone number');
    return { phone, whatsapp: phone };
  },
  photo: ask => ({ photo: ownUpload(ask, ask.body.photo, 'photo') }),
  bio: ({ body }) => ({ bio: text(body, 'bio', 'worker') }),
  // An emptied field means not told and becomes null, while 0 is a real answer.
  years: ({ body }) => ({ years: body.years === '' ? null : typedWhole(body, 'years', 0, 70) }),
  // Kept as one text; profileOf splits it again at the same comma and space, so the two must
  // change together.
  langs: ({ body }) => ({ languages: known(WORK_LANGS, texts(body, 'langs')).join(', ') }),
  // The worker has room for one area and gets the first known one. The reader of the same name in
  // TOLD gives the page the whole list.
  areas: ({ body }) => ({ area: known(WORK_AREAS, texts(body, 'areas'))[0] ?? '' }),
  // The sent list replaces the gallery, so a photo left out is gone from it. Pictures already in
  // the gallery pass as they are, and just the new ones go through ownUpload.
  photos: (ask, { gallery }) => ({
    gallery: texts(ask.body, 'photos', PROFILE_PHOTOS).map(one =>
      gallery.includes(one) ? one : ownUpload(ask, one, 'photo'),
    ),
  }),
  video: ask => ({ videos: ask.body.video ? [ownUpload(ask, ask.body.video, 'video')] : [] }),
};

const rolesIn = (body: Fields): string[] => known(Object.keys(ROLES), texts(body, 'roles'), MOST_ROLES);

/** And what it says on their page. */
const TOLD: Record<string, (body: Fields, page: KeptWorkPage) => Partial<KeptWorkPage>> = {
  headline: body => ({ headline: text(body, 'headline') }),
  areas: body => ({ areas: known(WORK_AREAS, texts(body, 'areas')) }),
  skills: (body, { skills }) => ({ skills: { ...skills, ...answers(body.skills as Fields, skills) } }),
  // Rates are replaced as a whole: one that is not sent along is emptied. The same holds for avail
  // below, but not for skills, which are merged.
  rates(body) {
    const rates = (body.rates ?? {}) as Fields;
    return {
      rates: {
        hour: kes(rates, 'hour'),
        day: kes(rates, 'day'),
        month: kes(rates, 'month'),
        job: kes(rates, 'job'),
        note: text(rates, 'note') || undefined,
      },
    };
  },
  avail(body) {
    const avail = (body.avail ?? {}) as Fields;
    return {
      avail: {
        days: known(WEEK, texts({ days: avail.days ?? [] }, 'days')),
        from: text(avail, 'from') || undefined,
        to: text(avail, 'to') || undefined,
        live: avail.live ? oneOf(avail, 'live', ['in', 'out', 'either']) : undefined,
        overnight: avail.overnight === true,
        short: avail.short === true,
        long: avail.long === true,
      },
    };
  },
};

/** The skills of all trades about which something was answered. */
function answers(sent: Fields, before: KeptWorkPage['skills']): KeptWorkPage['skills'] {
  // A trade that was not sent is left out here, and the spread in TOLD.skills keeps its old
  // answers.
  const trades = WORK_ROLES.filter(({ key }) => sent[key]);
  return Object.fromEntries(
    trades.map(({ key, fields }) => {
      const told = record(sent, key);
      // Within a trade, just the fields that were sent are read. If two answers are stored and one
      // is sent, the other stays; one sent empty is stored empty.
      const asked = fields.filter(({ k }) => k in told);
      const read = ({ k, t }: (typeof fields)[number]) =>
        t === 'multi' ? texts(told, k) : t === 'bool' ? told[k] === true : text(told, k);
      return [key, { ...before[key], ...Object.fromEntries(asked.map(field => [field.k, read(field)])) }];
    }),
  );
}

const references = (body: Fields): WorkFile['refs'] =>
  records(body, 'refs', 3).map(row => ({
    name: text(row, 'name'),
    phone: text(row, 'phone'),
    relation: text(row, 'relation'),
  }));

/** Who somebody is: the team has compared it with their ID. Only whoever books them reads their number, and calls the one of now. */
const CHECKED = ['name', 'photo'] as const;

/** All of it, or nothing when something in it is refused. */
export function save(ask: Ask, file: WorkFile): void {
  const { body, town } = ask;
  const { worker, page } = recordsOf(town, file);
  // Nothing is written while the tables are read, so a refusal in one field leaves worker and page
  // as they were. inField ties the refusal to the name of the field.
  const about = Object.entries(ABOUT).flatMap(([name, read]) =>
    name in body ? inField(name, () => read(ask, worker)) : [],
  );
  const told = Object.entries(TOLD).flatMap(([name, read]) =>
    name in body ? inField(name, () => read(body, page)) : [],
  );
  if ('refs' in body) file.refs = inField('refs', () => references(body));
  // Before the first check there is nothing to protect, so name and photo of a draft or waiting
  // profile are written like the rest.
  const isChecked = worker.status === 'live' || worker.status === 'paused';
  write(worker, Object.assign({}, ...about), isChecked ? CHECKED : []);
  Object.assign(page, ...told);
  if ('roles' in body) takeTrades(town, file, rolesIn(body));
}
