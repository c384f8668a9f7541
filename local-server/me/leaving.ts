/*
 * Gives people a download of what the town holds about them, and closes their account on request.
 * Each record handed in may refuse the leaving, name what would be lost, forget its share or add
 * to the download. A deletion asks for refusals first, then for losses, and changes nothing until
 * both are settled. Then the records forget, the account and its traces in other people's notes
 * go, and files follow. The two export routes share `exports`, kept per town: one puts a key
 * there, the other looks it up.
 */
import { randomBytes } from 'node:crypto';
import type { ServerNote } from '../../src/me/types';
import { orderFacts } from '../../src/places/orders/booking-note';
import { joined } from '../../src/shell/text/text';
import { momentary } from '../accounts/momentary';
import { ownAccount } from '../accounts/rights';
import type { Ask } from '../asking/ask';
import { refuse } from '../asking/ask';
import { text, texts } from '../asking/fields';
import type { Folder } from '../asking/folder';
import { tellStaff } from '../business/owner/staff';
import { type KindOf, kindNames, kindOf } from '../concerned/kind';
import type { Concerned } from '../concerned/people';
import { paperOut } from '../server/papers';
import type { Personal } from '../store/personal';
import type { Person, Town } from '../store/town';

/** Whose data a download link gives, and until when. */
const exports = momentary<{ person: Person; until: number }>();
const EXPORT_LASTS = 15 * 60_000;

/** What the town holds about somebody, and the end of their account. */
export const leaving = (records: readonly Personal[]): Folder => ({
  routes: [
    {
      'POST me/export-link': ask => {
        // The page finds the person by this key alone, so it is 16 random bytes, written as 22
        // characters that need no escaping in a path.
        const key = randomBytes(16).toString('base64url');
        exports(ask.town).set(key, { person: ownAccount(ask), until: Date.now() + EXPORT_LASTS });
        return { url: `${ask.base}/export/${key}/` };
      },
      'POST me/delete': ask => {
        const { town, body } = ask;
        const person = ownAccount(ask);
        if (text(body, 'confirm') !== 'DELETE') refuse(400, 'Type DELETE in capital letters to confirm');
        for (const { holds } of records) {
          const why = holds?.(town, person.id);
          // The first reason found ends the request, so the order of the records decides which one
          // is read.
          if (why) refuse(409, why);
        }
        const given = body.gives_up ? texts(body, 'gives_up') : [];
        const lost = records.flatMap(({ loses }) => loses?.(town, person.id) ?? []);
        // Each loss has to come back word for word. One is refused at a time, so three sums take
        // three refusals and a fourth request, and a sum that has changed since is asked again.
        for (const what of lost) if (!given.includes(what)) refuse(409, what, 'unspent');
        // Gathered before anything is forgotten, since it is read from the bookings and orders
        // themselves.
        const told = toldOf(town, person);
        for (const { forgets } of records) forgets?.(town, person.id);
        end(town, person, told);
        // Comes last: a file stays if the town still mentions it, and the account would mention
        // its own photo.
        dropFiles(ask, person.id);
      },
    },
  ],
  pages: [
    {
      'GET /export/:key/': (c, { town }) => {
        const { person, until = 0 } = exports(town).get(c.req.param('key') ?? '') ?? {};
        // An unknown key, a link past its time and an account ended since all get the same answer.
        // The account is compared as an object, not by its id.
        if (!person || until < Date.now() || !town.people.includes(person)) return c.notFound();
        const { password: _, ...account } = person;
        const businesses = town.businesses
          .filter(({ owners }) => owners.includes(person.id))
          .map(({ papers, ...business }) => ({ ...business, papers: papers?.map(paperOut) }));
        const told = records.map(({ tells }) => tells?.(town, person.id));
        c.header('Content-Disposition', 'attachment; filename="marhalo-zandrel.json"');
        // Records that tell nothing give undefined, which Object.assign skips. Where two use the
        // same key, the later one stands.
        return c.json(Object.assign({ account, businesses }, ...told));
      },
    },
  ],
});

/** Who comes in their place, for whatever they have booked. */
const comeFor = (town: Town, id: number): Concerned[] =>
  kindNames()
    .flatMap(name => {
      const { all, people } = kindOf(name) as KindOf<unknown>;
      return all(town).flatMap(booked => people(town, booked));
    })
    .filter(one => one.as === 'comes' && one.through?.includes(id));

/** What others have read of somebody, and of those who come for them: who they are, how to call them and where they stay. */
const toldOf = (town: Town, { id, name, phone }: Person): Set<string> =>
  new Set(
    [
      ...[{ name, phone }, ...comeFor(town, id)].flatMap(one => [
        one.name ?? '',
        one.phone ? `+${one.phone}` : '',
      ]),
      ...[...(town.hires ?? []), ...(town.callouts ?? [])].flatMap(one =>
        one.person === id ? [one.place, `+${one.phone}`] : [],
      ),
      ...town.orders.map(one => (one.person === id && orderFacts(one).place) || ''),
    ].filter(one => one !== ''),
  );

/** What they wrote or asked for is in a note's words, or a call to them in its link. */
const isFrom = ({ title, link }: ServerNote, { name }: Person, told: ReadonlySet<string>): boolean =>
  (name !== '' && (title.endsWith(` ${name}`) || /^ [a-z]/.test(title.split(name, 2)[1] ?? ''))) ||
  told.has(link?.replace('tel:', '') ?? '');

/** Their photos and films go, except what still shows a business or a listing. */
function dropFiles({ town, media }: Ask, person: number): void {
  const own = Object.keys(town.uploads).filter(url => town.uploads[url] === person);
  // Has to precede the search below, or each address would be found as a key of `uploads` and no
  // file would go.
  for (const url of own) delete town.uploads[url];
  const shown = own.length ? JSON.stringify(town) : '';
  for (const url of own)
    if (!shown.includes(url)) {
      const file = url.replace('/uploads/', '');
      media.remove(file);
      // Tried for photos as well as films: `ab.jpg` asks for `ab_l.mp4`.
      media.remove(file.replace(/\.\w+$/, '_l.mp4'));
    }
}

const GO_ON = 'Its owner has left: write to Marhalo Zandrel if you go on with it';

/** Ends an account. A business that nobody runs any more is closed, and its numbers are forgotten. */
function end(town: Town, person: Person, told: ReadonlySet<string>): void {
  const { id } = person;
  for (const business of town.businesses.filter(({ owners }) => owners.includes(id))) {
    business.owners = business.owners.filter(owner => owner !== id);
    // With another owner left, the business goes on as it was.
    if (business.owners.length) continue;
    tellStaff(town, business.staff, `${business.name} is closed now`, GO_ON);
    Object.assign(business, {
      status: 'suspended',
      phone: '',
      whatsapp: '',
      payout: undefined,
      reached: undefined,
      paid_on: undefined,
      papers: undefined,
    });
    for (const item of town.items) if (item.business === business.id) item.changed = Date.now();
  }
  // Drops only parts that match as a whole: `Sunset sail · Amina Yusuf` becomes `Sunset sail`, but
  // a name inside a longer part stays.
  const without = (line: string): string => joined(...line.split(' · ').filter(part => !told.has(part)));
  // A note without a link is not taken for theirs by that, as `told` holds no empty text.
  town.notes = town.notes?.filter(note => !isFrom(note, person, told));
  for (const note of town.notes ?? []) note.body = note.body.split('\n').map(without).join('\n');
  // The bar keeps person 1 from taking the answers of person 12 along.
  for (const key in town.answers) if (key.startsWith(`${id}|`)) delete town.answers[key];
  town.sessions = town.sessions.filter(session => session.person !== id);
  town.people = town.people.filter(other => other !== person);
}
