import type { SosPlace } from '../../../src/boats/taxi/types';
import { townClock } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import { staffOf } from '../../accounts/rights';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { secret } from '../../asking/codes';
import { degrees, type Fields } from '../../asking/fields';
import { begin } from '../../store/at-it';
import type { Person, Town } from '../../store/town';
import { STAY, untilSeen, type Waiting } from '../../store/waiting';
import { endCall, notesOf, noteTo, openCall } from './notes';

declare module '../../store/town' {
  interface Town {
    help_calls?: HelpCall[];
  }
}

/** Somebody calls for help: it stands on the screens of all who are called until one of them answers. */
export interface HelpCall {
  /** Names it for whoever called: they may have no account. */
  code: string;
  /** What it opens for those who are called; the same call made again has the same. */
  link: string;
  what: string;
  /** Whoever calls; 0 without an account. */
  person: number;
  /** The number that they left. */
  phone?: string;
  asked: number[];
  made: number;
  /** What those who are called read. */
  says: Record<'title' | 'body', string>;
  /** Who has answered. */
  by?: string;
  /** Who had answered and could not come. */
  cannot?: number[];
  /** Whoever called was told that nobody answers. */
  late?: true;
}

/** Then whoever called reads whom to call instead, ms. */
const ANSWERED_WITHIN = 5 * 60_000;
const DAY = 86_400_000;

const callsIn = (town: Town): HelpCall[] => town.help_calls ?? [];

const openWith = (town: Town, link: string): HelpCall | undefined =>
  callsIn(town).find(call => call.link === link && !call.by);

/** Where somebody in need is, and how sure their phone is of it. Whatever it says of that, the call goes out. */
export const placeIn = (body: Fields): SosPlace => ({
  lat: degrees(body, 'lat', 90),
  lng: degrees(body, 'lng', 180),
  acc: Math.round(Number(body.acc)) || undefined,
});

export const placeText = ({ lat, lng, acc, at }: SosPlace): string =>
  joined(`${lat}, ${lng}${at ? ` (${townClock(at)})` : ''}`, acc && `within ${acc} m`);

const MINUTE = 60;

/** When a call was made that comes late: the phone counts while its app is open, and its clock may have been wrong. */
export function tappedText(body: Fields): string {
  const [ago, byClock] = [Number(body.ago) || 0, Number(body.by_clock) || 0];
  const at = (seconds: number): string => townClock(Date.now() - seconds * 1000);
  if (Math.abs(byClock - ago) < MINUTE) return ago < MINUTE ? '' : `Tapped at ${at(ago)}`;
  return byClock > ago && byClock * 1000 < DAY
    ? `By the phone’s clock tapped at ${at(byClock)}`
    : `Tapped before ${at(ago)}`;
}

const answeredBy = (name: string): string => `${name} has answered your call for help`;

/** Whom to call instead, or who comes, no longer stands on the screen of whoever called. */
function settled({ notes = [] }: Town, { person, what, by = '' }: HelpCall): void {
  for (const note of notes)
    if (note.person === person && note.urgent === 'answer')
      if (note.body === what || note.title === answeredBy(by)) note.urgent = undefined;
}

/** Calls people to help. Whoever still has the same call unanswered reads there what is new. */
export function callForHelp(
  town: Town,
  people: readonly Pick<Person, 'id'>[],
  { link, title, body }: Record<'link' | 'title' | 'body', string>,
  call: Pick<HelpCall, 'what' | 'person' | 'phone'>,
): HelpCall {
  const before = openCall(town, link);
  for (const { id } of people) {
    const note = before.find(({ person }) => person === id);
    if (note) Object.assign(note, { title, body });
    else noteTo(town, { id }, { grp: 'business', title, body, link, urgent: 'call' });
  }
  const same = openWith(town, link);
  const made = Date.now();
  if (same) {
    settled(town, same);
    return Object.assign(same, call, { says: { title, body } }, same.late && { made, late: undefined });
  }
  const asked = people.map(({ id }) => id);
  const kept: HelpCall = { ...call, link, says: { title, body }, code: secret(), asked, made };
  town.help_calls = [...callsIn(town).filter(one => one.made > made - DAY), kept];
  return kept;
}

/** Whoever has a call unanswered reads there what is new; nobody is called by it. */
export function tellMore(town: Town, { link, body }: Record<'link' | 'body', string>): void {
  for (const note of openCall(town, link)) note.body = body;
  for (const call of callsIn(town)) if (call.link === link) call.says.body = body;
}

/** The call of whoever has its code, for a day. */
export const callWith = (town: Town, code?: string): HelpCall =>
  callsIn(town).find(call => call.code === code && call.made > Date.now() - DAY) ??
  refuse(404, 'This call for help is over');

/** Whoever called needs nobody any more; they may say it twice. */
export function callTakenBack(town: Town, which: { code?: string } | { link: string }): void {
  const call = callsIn(town).findLast(one =>
    'link' in which ? one.link === which.link : one.code === which.code,
  );
  if (!call) return;
  town.help_calls = callsIn(town).filter(one => one !== call);
  endCall(town, call.link);
  settled(town, call);
  for (const note of town.notes ?? [])
    if (note.link === call.link && note.urgent === 'mine') note.urgent = undefined;
  for (const id of call.asked)
    noteTo(town, { id }, { grp: 'business', title: STAY, body: call.what, link: '' });
}

/**
 * After that whoever called is told; a call to the team goes on waiting for it. Once somebody of it has answered, the others
 * go on seeing it for a day: who answers in the night may fall asleep again.
 */
export function helpCallsWait(town: Town): Waiting[] {
  const team = staffOf(town);
  const isForTeam = ({ asked }: HelpCall): boolean => team.some(({ id }) => asked.includes(id));
  return callsIn(town).flatMap(call => {
    const { code, person, phone, what, made: since, by, late, link: work } = call;
    if ((by || late) && !isForTeam(call)) return [];
    const about = { code, person, phone, what, since };
    if (by) return since > Date.now() - DAY ? untilSeen({ kind: 'answered', ...about }) : [];
    return untilSeen({
      kind: 'help',
      ...about,
      link: '?go=emergency',
      work,
      until: late ? Number.POSITIVE_INFINITY : since + ANSWERED_WITHIN,
      ends() {
        call.late = true;
        return '';
      },
    });
  });
}

const nameOf = (ask: Ask): string => signedIn(ask).name || 'Somebody';

export const helpCallRoutes: Routes = {
  'POST me/notes/:id/answer': ask => {
    const { town, params } = ask;
    const { phone } = signedIn(ask);
    const name = nameOf(ask);
    const note = notesOf(ask).find(({ id, urgent }) => id === Number(params.id) && urgent === 'call');
    if (!note) return refuse(409, 'Somebody has answered already');
    for (const one of openCall(town, note.link)) one.body = joined(`${name} has answered`, one.body);
    endCall(town, note.link);
    const call = openWith(town, note.link);
    if (!call) return;
    call.by = name;
    begin(town, signedIn(ask), 'calls', call.code);
    // With it they can still say that they cannot come, wherever they are in the app.
    Object.assign(note, { urgent: 'mine', is_read: false });
    settled(town, call);
    tellCaller(town, call, answeredBy(name), phone ? `+${phone}` : '');
  },
  // The others are called again, and whoever called hears it.
  'POST me/notes/:id/cannot': ask => {
    const { town, params } = ask;
    const { id: me } = signedIn(ask);
    const note = notesOf(ask).find(({ id, urgent }) => id === Number(params.id) && urgent === 'mine');
    const call = callsIn(town).findLast(({ link, by }) => by && link === note?.link);
    if (!note || !call) return refuse(409, 'This call for help is over');
    note.urgent = undefined;
    settled(town, call);
    const cannot = [...(call.cannot ?? []), me];
    const others = call.asked.filter(id => !cannot.includes(id));
    // Without anybody else to call, whoever called reads at once whom to call instead.
    const made = Date.now() - (others.length ? 0 : ANSWERED_WITHIN);
    Object.assign(call, { by: undefined, late: undefined, made, cannot });
    for (const id of others)
      noteTo(town, { id }, { grp: 'business', ...call.says, link: call.link, urgent: 'call' });
    tellCaller(town, call, `${nameOf(ask)} cannot come`, others.length ? 'The others are called again' : '');
  },
};

const tellCaller = (town: Town, { person }: HelpCall, title: string, body: string): void =>
  noteTo(town, { id: person }, { grp: 'bookings', title, body, link: '', urgent: 'answer' });
