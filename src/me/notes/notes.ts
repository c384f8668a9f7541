import { NOBODY, whose } from '../../server/account/person';
import { meIsTeam } from '../../server/account/rights';
import { inTime } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import type { RequestFailure } from '../../server/requests/failure';
import { SV } from '../../server/state';
import { momentOf } from '../../shell/calendar/dates';
import { clock, now } from '../../shell/clock';
import { after, around } from '../../shell/hooks';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { S } from '../../shell/state';
import { storedJson } from '../../shell/storage/stored';
import { k29T } from '../../shell/text/words';
import { toastNews } from '../../shell/toast';
import { drawNav } from '../../shell/views/nav';
import { BT } from '../../town/boats/boat-quote';
import { isRunning } from '../../town/boats/ride-states';
import type { NotesAnswer, ServerNote } from '../types';
import { type AlertNote, V38 } from './state';

/** What has happened to the person: notes of the server, and those that the phone makes by itself. */

/** A note of the phone, as it is kept. */
interface LocalNote extends Pick<AlertNote, 'grp' | 'title' | 'body' | 'link'> {
  id: string;
  at: number;
  read: boolean;
  /** Whose it is; nobody's are for everybody on this phone. */
  who: number;
}

const kept = storedJson<LocalNote[]>('qz38-local', [], [{ id: '', title: '', link: '', at: 0, who: NOBODY }]);
const MOST = 40;

const isOwn = ({ who }: LocalNote): boolean => who === NOBODY || who === whose();

/** Changes the notes of the phone, and all that counts them. */
function keep(notes: LocalNote[]): void {
  kept.set(notes.slice(0, MOST));
  count();
}

// ---- the merged list ----

const fromPhone = ({ at, read, who: _, ...note }: LocalNote): AlertNote => ({
  ...note,
  created_at: at,
  is_read: read,
  local: 1,
});

const fromServer = ({ id, created_at, ...note }: ServerNote): AlertNote => ({
  ...note,
  id: String(id),
  created_at: momentOf(created_at) || now(),
});

/** The booking that a note tells of. */
const orderIn = ({ link }: Pick<AlertNote, 'link'>): string | undefined =>
  /[?&]order=([A-Z\d]+)/.exec(link)?.[1];

/** Puts the list together and counts what was not read. What the server tells of a booking stands for the phone's note. */
function count(): void {
  const told = new Set(V38.server.map(orderIn));
  const phones = kept.get().filter(note => isOwn(note) && !(orderIn(note) && told.has(orderIn(note))));
  S.alerts = phones.map(({ title, read }) => ({ t: title, read }));
  V38.notes = [...V38.server, ...phones.map(fromPhone)].sort((a, b) => b.created_at - a.created_at);
  V38.unread = {};
  for (const { grp, is_read } of V38.notes) if (!is_read) V38.unread[grp] = (V38.unread[grp] ?? 0) + 1;
  V38.total = Object.values(V38.unread).reduce((sum, many) => sum + many, 0);
  v38Paint();
  if (V38.server.some(({ urgent }) => urgent) || $('urgent'))
    void import('./urgent').then(({ showUrgent }) => showUrgent());
}

let painted = 0;

/** Shows the count on the bells and on the Me button, and the notes where they are open. */
function v38Paint(): void {
  if (painted !== V38.total) {
    painted = V38.total;
    drawNav();
    // What a note tells of may wait for an answer.
    if (S.tab === 'mimi') void run(call('promisedAgain', true));
    if ($('tdN')) void run(call('v331TodayBadge'));
    if ($('tdL')) void run(call('showToDoAgain'));
    if ($('stuBk')) void run(call('stuBookingsLoad'));
    if ($('v37Trip')) void run(call('tripNews'));
  }
  V38.redraw();
}

// ---- the server's ----

/** What the server is still being told: an answer from before that would bring read notes back. */
let told: Promise<unknown> = Promise.resolve();

function tellServer(path: string, body?: object): void {
  const report = api('POST', path, body).catch(() => {});
  told = Promise.all([told, report]);
}

/** What the server told last: it is not sent again. */
let last: NotesAnswer = {};

async function ask(): Promise<ServerNote[] | undefined> {
  for (;;) {
    const before = told;
    const { limit } = V38;
    await before;
    const query = [limit && `limit=${limit}`, last.mark && `mark=${last.mark}`].filter(Boolean).join('&');
    const path = query ? `me/notes?${query}` : 'me/notes';
    const answer = await api<NotesAnswer>('GET', path, undefined, inTime()).catch(() => undefined);
    if (answer?.notes) last = answer;
    if (before === told && limit === V38.limit) return answer && last.notes;
  }
}

/** Whose notes the server can be asked for. */
const asked = (): number => (SV.on && SV.user?.id) || NOBODY;

const isMessage = ({ link, is_read }: ServerNote): boolean => link.startsWith('?chat=') && !is_read;

const isAsked = ({ answer, is_read }: ServerNote): boolean => answer === true && !is_read;

/** The newest message and the newest request that were told. */
const newest = { message: 0, asked: 0 };

/** The notes come with the newest first. */
function newOf(what: keyof typeof newest, note: ServerNote | undefined): ServerNote | false {
  if (!note || note.id <= newest[what]) return false;
  newest[what] = note.id;
  return note;
}

/** Whoever does something else hears that somebody has written, or waits for an answer. */
function tellNews(notes: readonly ServerNote[]): void {
  if (newOf('message', notes.find(isMessage))) toastNews(html`💬 New message`, 3000);
  const asked = newOf('asked', notes.find(isAsked));
  if (asked) void import('./urgent').then(({ heardWanted }) => heardWanted(asked));
}

let unread = 0;
/** Servers that leave notes do not count. */
let counts = true;

/** Some servers leave no note for a message, and only count what was not read. */
async function hearChats(notes: readonly ServerNote[]): Promise<void> {
  if (!counts) return;
  const answer = await api<{ n: number }>('GET', 'chats/unread', undefined, inTime()).catch(
    ({ status }: RequestFailure) => {
      counts = status !== 404;
    },
  );
  const n = answer?.n ?? 0;
  if (n > unread && !notes.some(isMessage)) {
    pushAlert(k29T('💬 New message'), '/app/?dash=inbox');
    toastNews(html`💬 New message`, 3000);
  }
  unread = n;
}

function take(notes: readonly ServerNote[]): void {
  Object.assign(V38, { server: notes.map(fromServer), more: last.more === true, answered: true });
}

const PAGE = 50;

/** Reads older notes too; until the panel is closed they stay. */
export async function readOlder(): Promise<void> {
  const { who, limit, server } = V38;
  V38.limit = 2 * Math.max(server.length, PAGE);
  const notes = await ask();
  if (who !== V38.who) return;
  if (!notes) {
    V38.limit = limit;
    throw new Error('No answer');
  }
  take(notes);
  count();
}

const FRESH = 20_000;

/** Reads the notes again; without force only those that are older than a moment. */
export async function v38Load(force = false): Promise<void> {
  const who = asked();
  if (who !== V38.who) {
    // Who waits for the one before is none of theirs.
    $('wanted')?.remove();
    newest.asked = 0;
    [unread, counts] = [0, true];
    Object.assign(V38, { who, server: [], more: false, limit: 0, asking: false, answered: false, at: 0 });
  }
  if (who && (force || now() - V38.at >= FRESH)) {
    V38.at = now();
    V38.asking = true;
    const notes = await ask();
    if (who !== V38.who) return;
    V38.asking = false;
    // Without an answer those stay that were there, and nobody knows whether there are others.
    V38.answered = notes !== undefined;
    if (notes) {
      take(notes);
      tellNews(notes);
    }
    await hearChats(notes ?? []);
  }
  count();
}

// ---- what is done with them ----

/** Marks notes read, here and on the server; what the phone has noted of the same bookings too. */
export function v38Mark(notes: readonly AlertNote[]): void {
  const fresh = notes.filter(({ is_read }) => !is_read);
  if (!fresh.length) return;
  const ids = fresh.filter(({ local }) => !local).map(({ id }) => Number(id));
  if (ids.length) tellServer('me/notes/read', { ids });
  for (const note of fresh) note.is_read = true;
  const read = new Set(fresh.flatMap(note => [note.id, orderIn(note)]));
  const isRead = (note: LocalNote): boolean => read.has(note.id) || read.has(orderIn(note) ?? note.id);
  keep(kept.get().map(note => (isRead(note) ? { ...note, read: true } : note)));
}

/** Takes a note away for good. */
export function drop({ id, local }: AlertNote): void {
  if (!local) tellServer(`me/notes/${id}/dismiss`);
  V38.server = V38.server.filter(note => note.id !== id);
  keep(kept.get().filter(note => note.id !== id));
}

const MINUTE = 60_000;

/** Leaves the person a note on this phone, with the link that it opens. */
export function pushAlert(title: string, link = ''): void {
  const notes = kept.get();
  const text = title.replace(/^\p{Extended_Pictographic}\uFE0F?\s*/u, '');
  const [newest] = notes;
  if (newest?.title === text && now() - newest.at < MINUTE) return;
  keep([
    {
      id: `l${now()}${Math.floor(clock.random() * 99)}`,
      grp: orderIn({ link }) ? 'bookings' : 'zandrel',
      title: text,
      body: '',
      link,
      at: now(),
      read: false,
      who: whose() ?? NOBODY,
    },
    // One booking has one note: as it stands now.
    ...notes.filter(note => !orderIn(note) || orderIn(note) !== orderIn({ link })),
  ]);
}

// ---- through the day ----

const FIRST = 3000;
/** The team may be called for help, and whoever is on a boat may wait for its answer, ms. */
const SOON = 15_000;
const isNeeded = (): boolean => meIsTeam() || (BT.ride !== null && isRunning(BT.ride));

/** Looks for news from now on. */
export function startNotes(): void {
  count();
  setTimeout(() => v38Load(true), FIRST);
  setInterval(() => document.hidden || v38Load(true), MINUTE);
  setInterval(() => document.hidden || !isNeeded() || v38Load(true), SOON);
  document.addEventListener('visibilitychange', () => document.hidden || v38Load());
  // Somebody signed in or out, or the server can be reached at last.
  after('drawNav', 'notification count', () => {
    if (asked() !== V38.who) void v38Load(true);
  });
  around('clearAccount', 'notes', next => {
    const id = SV.user?.id;
    next();
    V38.server = [];
    keep(kept.get().filter(({ who }) => who !== id));
  });
}
