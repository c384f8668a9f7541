import { HELD } from '../places/listing-state';
import { keptEach, keptIds, kept as keptOf } from '../server/account/kept';
import { type Beginner, begunBy, NOBODY, whose, writer } from '../server/account/person';
import { type Saving, savesItself, stillHere } from '../server/account/saves-itself';
import { changedTo } from '../server/changed/changed';
import { copyKey, keepOfflineCopy } from '../server/copies/offline-copies';
import { whyRefused } from '../server/requests/answer';
import { api } from '../server/requests/api';
import { RequestFailure } from '../server/requests/failure';
import { fieldOf, sendFields } from '../server/requests/field-by-field';
import { tellLater } from '../server/requests/not-taken';
import { signInFirst } from '../server/requests/send-form';
import { now } from '../shell/clock';
import { hookPoint } from '../shell/hooks';
import { html } from '../shell/markup';
import { call, run } from '../shell/operations-table';
import { k26Bar } from '../shell/parts/undo-bar';
import { k29T } from '../shell/text/words';
import { drawAgain } from '../shell/views/draw-again';
import type { Word } from '../words';
import type { TableChanges } from './bulk/types';
import { qzwSess } from './state';
import { named } from './steps/title';
import type { ListingDraft } from './types';

/**
 * Every change of a draft is saved by itself, a moment after it was made; what others see already changes only when its
 * person says so. Each listing has one queue for as long as the page lives, whatever opens and closes.
 */

/** Fields of a draft; `attrs` holds only the answers that changed. */
export type Changes = Partial<ListingDraft>;

/** What is shown of a listing and cannot be sent as it is. */
interface Half extends Changes {
  /** What stands beside a button that has not taken it yet, by its field. */
  typed?: Record<string, string>;
}

interface Queue {
  /** Whoever changes it: the next one on this phone has a queue of their own. */
  by: Beginner;
  phone: ReturnType<typeof placesOf>;
  /** The listing that the changes began with, as the server had it. */
  from: ListingDraft;
  /** The draft as it is shown. */
  draft: ListingDraft;
  /** Still to be sent, or on the way to the server. */
  pending: Changes;
  /** Sent, and perhaps arrived without an answer. */
  unanswered: Changes;
  /** The server did not take it, and said why, field by field; the reasons stay while it is tried again. */
  refused: Changes;
  why: Record<string, string>;
  /** Typed into what others see: it waits for its button. */
  held: Changes;
  half: Half;
  /** What has a way of its own to be saved, by its name: the options of a product, the calendar of another site. */
  beside: Map<Word, Beside>;
  saving: Saving;
}

interface Beside {
  /** Fails as a request does; what is saved holds no longer. */
  save(): Promise<unknown>;
  /** Its person has left it. */
  drop(): void;
  /** Why the server did not take it, and what it says. */
  why?: string;
  words?: string;
  /** Its person has said so, or nobody sees it yet: it is on its way. */
  agreed?: boolean;
}

/** What becomes of a draft's changes, for whoever shows it. */
export type SaveNews =
  | 'held'
  | 'saving'
  | 'saved'
  | 'settled'
  | 'no signal'
  | 'no answer'
  /** Another tab has changed or sent it. */
  | 'elsewhere'
  | NotTaken;

export interface NotTaken {
  refused: string;
  fields: string[];
}

/** After the last key that was pressed; before the next request: ms. */
const PAUSE = 700;
const SOON = 300;

const queues = new Map<ListingDraft, Queue>();

/** The queue of a listing for whoever writes now. */
const queueFor = (id: number): Queue | undefined =>
  [...queues.values()].find(({ draft, by }) => draft.id === id && by() === writer());

const KEPT = 'qzw-pending-';
const REFUSED = 'qzw-refused-';

/** Where the phone has what the server has not confirmed of a listing. */
function placesOf(id: number, by: Beginner = writer) {
  const own = <T>(key: string, absent: T) => keptOf(key + id, absent, undefined, undefined, by);
  return {
    pending: own<Changes>(KEPT, {}),
    held: own<Changes>(HELD, {}),
    /** Tried again when its listing is opened, and not before. */
    refused: own<Changes>(REFUSED, {}),
    half: own<Half>('qzw-half-', {}),
    /** What they began with. */
    from: own<ListingDraft | null>('qzw-from-', null),
    /** Somebody else has changed the same, and its person has not chosen yet which of the two stays. */
    asks: own('qzw-asks-', false),
  };
}

/** Gives whether somebody sees it. */
let tell = (_draft: ListingDraft, _news: SaveNews): unknown => false;
export const onSaveNews = (work: typeof tell): void => {
  tell = work;
};

/** The town has all that was typed into the steps of a listing. */
export const listingSaved = hookPoint('listingSaved', (_id: number): void => {});

// ---- changes ----

const isEmpty = (changes: Changes): boolean => Object.keys(changes).length === 0;

/** One set of changes over another; answers are taken one by one. */
const over = <T extends Changes>(below: T, above: Changes): T => ({
  ...below,
  ...above,
  ...(below.attrs && above.attrs && { attrs: { ...below.attrs, ...above.attrs } }),
});

const lacking = <T extends object>(all: T, keys: object): T =>
  Object.fromEntries(Object.entries(all).filter(([key]) => !(key in keys))) as T;

/** What is left of changes once newer ones have come. */
function apart(changes: Changes, { attrs: answers = {}, ...newer }: Changes): Changes {
  const { attrs = {}, ...rest } = changes;
  const left = lacking(attrs, answers);
  return { ...lacking(rest, newer), ...(Object.keys(left).length > 0 && { attrs: left }) };
}

const ANSWER = 'attrs.';

/** The answers beside the other fields. */
export const flat = ({ attrs = {}, ...rest }: Changes): Record<string, unknown> => ({
  ...rest,
  ...Object.fromEntries(Object.entries(attrs).map(([key, value]) => [ANSWER + key, value])),
});

/** What a change is about, each by one name: the longitude goes with the latitude. */
const fieldsIn = (changes: Changes): string[] => Object.keys(flat(changes)).filter(name => name !== 'lng');

/** The same as a change again. */
export function folded(all: Record<string, unknown>): Changes {
  const answers = Object.entries(all).filter(([name]) => name.startsWith(ANSWER));
  const rest = Object.entries(all).filter(([name]) => !name.startsWith(ANSWER));
  return {
    ...Object.fromEntries(rest),
    ...(answers.length > 0 && {
      attrs: Object.fromEntries(answers.map(([name, value]) => [name.slice(ANSWER.length), value])),
    }),
  };
}

// ---- the record of a draft ----

/** A draft as the server has it, with everything over it that the server does not have yet. */
function lay(queue: Queue, answer: ListingDraft): void {
  const { refused, pending, held, half } = queue;
  Object.assign(queue.draft, [refused, pending, held, half].reduce<ListingDraft>(over, answer));
  const copy = copyKey(`wiz/items/${answer.id}`);
  if (copy) keepOfflineCopy(copy, answer);
}

function forgetKept(id: number): void {
  for (const place of Object.values(placesOf(id))) place.remove();
}

/** This person's listings with changes that only the phone has, and what they wait for: their button, or a choice. */
export const unsent = (): (ListingDraft & { held: boolean; asks: boolean })[] =>
  [...new Set([KEPT, HELD, REFUSED].flatMap(keptIds))].flatMap(id => {
    const phone = placesOf(id);
    const draft = phone.from.get();
    const held = over(phone.refused.get(), phone.held.get());
    if (!draft) return [];
    return [
      { ...over(over(draft, phone.pending.get()), held), held: !isEmpty(held), asks: phone.asks.get() },
    ];
  });

/** The same for one of them. */
export function isLeft(id: number, by?: Beginner): boolean {
  const { pending, held, refused } = placesOf(id, by);
  return [pending, held, refused].some(place => !isEmpty(place.get()));
}

/** What was typed into the table of many products and not sent yet, by their listings. */
export const tableWords = (by?: Beginner) => keptEach<TableChanges>('qz-bulk-rows', by);

/** The steps of a product go on with that: each word waits in one place alone. */
export function takeFromTable(draft: ListingDraft): void {
  const table = tableWords();
  const { a, ...typed } = table.of(draft.id) ?? {};
  const changes = { ...typed, ...(a && { attrs: a }) } as Changes;
  if (!isEmpty(changes)) qzwQueue(changes, draft);
  table.put(draft.id);
}

/** Listings with changes that are still to be sent, and that nothing sends yet. */
export const leftBehind = (): number[] => keptIds(KEPT).filter(id => !queueFor(id));

/** The one record of a draft, made true by an answer of the server. What another day or tab has left unsent goes out now. */
export function keepDraft(answer: ListingDraft): ListingDraft {
  const queue = queueFor(answer.id) ?? newQueue(answer);
  const { from } = queue.phone;
  if (!from.get()) queue.from = answer;
  if (isLeft(answer.id)) from.set(queue.from);
  lay(queue, answer);
  void qzwFlush(queue.draft);
  return queue.draft;
}

function newQueue(answer: ListingDraft): Queue {
  const by = begunBy();
  const phone = placesOf(answer.id, by);
  const queue: Queue = {
    by,
    phone,
    from: phone.from.get() ?? answer,
    draft: { ...answer },
    unanswered: {},
    why: {},
    beside: new Map(),
    saving: savesItself(
      () => send(queue),
      why => tell(queue.draft, why),
      by,
    ),
  } as Queue;
  // What waits lies on the phone alone: the same listing may be open in another tab.
  for (const name of ['pending', 'held', 'refused', 'half'] as const)
    Object.defineProperty(queue, name, {
      get: phone[name].get,
      set(changes: Changes) {
        isEmpty(changes) ? phone[name].remove() : phone[name].set(changes);
        isLeft(answer.id, by) ? phone.from.set(queue.from) : phone.from.remove();
      },
    });
  // What others see does not change by itself some other day.
  if (isShown(answer)) Object.assign(queue, { held: over(queue.refused, queue.held), refused: {} });
  else queue.why = Object.fromEntries(fieldsIn(queue.refused).map(field => [field, '']));
  queues.set(queue.draft, queue);
  for (const place of [phone.from, phone.held]) place.elsewhere(() => void follow(queue));
  return queue;
}

/** Another tab has changed what waits of a listing that is open here, has sent it or left it. */
async function follow(queue: Queue): Promise<void> {
  const { draft, phone } = queue;
  if (qzwSess?.it !== draft) return;
  const from = phone.from.get();
  if (from) {
    queue.from = from;
    lay(queue, from);
  } else await readDraft(draft.id).catch(() => {});
  tell(draft, 'elsewhere');
}

/** Reads a draft from the server; never older than what was saved last. */
export async function readDraft(id: number): Promise<ListingDraft> {
  const queue = queueFor(id);
  const from = queue?.from;
  try {
    // A browser holds back whoever reads an address to which something is being sent.
    const answer = await api<ListingDraft>('GET', `wiz/items/${id}?t=${now()}`, undefined, {});
    // What was saved meanwhile is newer.
    return keepDraft(queue && queue.from !== from ? queue.from : answer);
  } catch (error) {
    if (error instanceof RequestFailure && error.status === 404) forgetKept(id);
    throw error;
  }
}

/** It is gone for good. */
export function forgetDraft(draft: ListingDraft): void {
  queues.delete(draft);
  forgetKept(draft.id);
}

/** The fields of a draft that the server has refused, and what is saved beside them, each with the reason. */
export function refusals(draft: ListingDraft): [field: string, why: string][] {
  const { why = {}, beside = [] } = queueOf(draft) ?? {};
  return [
    ...Object.entries(why),
    ...[...beside].flatMap(([name, one]): [string, string][] => (one.why ? [[name, one.why]] : [])),
  ];
}

/** What of a draft shows and the server has refused, with the first of its reasons. */
export function notTaken(draft: ListingDraft): NotTaken | undefined {
  const { refused = {}, why = {}, beside } = queueOf(draft) ?? {};
  const fields = Object.keys(flat(refused)).filter(name => why[name]);
  const reason = why[fields[0] ?? ''] ?? [...(beside?.values() ?? [])].find(one => one.why)?.why;
  return reason ? { refused: reason, fields: fields.filter(name => why[name] === reason) } : undefined;
}

// ---- saving ----

const queueOf = (draft: ListingDraft | null | undefined): Queue | undefined =>
  draft ? queues.get(draft) : undefined;

/** Others see it, or look at it for the town: half a price must not be in force. */
export const isShown = ({ status }: ListingDraft): boolean => status !== 'draft';

/** What of a listing waits for its button: changes of its fields, `from` what they were, and what is saved beside them. */
export function heldOf(
  draft: ListingDraft | null | undefined,
): { held: Changes; from: ListingDraft; beside: Word[] } | undefined {
  const queue = queueOf(draft);
  if (!queue) return undefined;
  const held = over(queue.refused, queue.held);
  const beside = [...queue.beside].flatMap(([name, { agreed }]) => (agreed ? [] : name));
  return isEmpty(held) && !beside.length ? undefined : { held, from: queue.from, beside };
}

/** Whether something of a listing shows that would be lost with the wizard. */
export const isUnsent = (draft: ListingDraft | null): boolean =>
  heldOf(draft) !== undefined || !isEmpty(queueOf(draft)?.half ?? {});

/** Sends what was held: its person has said so. Tells whether the server has all of it. */
export async function saveHeld(draft = qzwSess?.it): Promise<boolean> {
  const queue = queueOf(draft);
  if (!queue) return true;
  queue.pending = over(queue.pending, queue.held);
  queue.held = {};
  for (const one of queue.beside.values()) one.agreed = true;
  return (await qzwSaved(draft)) && !queue.beside.size;
}

/** The same for one thing beside its fields. */
export async function saveBeside(draft: ListingDraft, name: Word): Promise<void> {
  const { beside, saving } = queueOf(draft)!;
  beside.get(name)!.agreed = true;
  tell(draft, 'held');
  await saving.now();
  if (whose() === NOBODY) signInFirst();
}

/** Something beside the fields waits to be saved, too; without `one` it does no longer. */
export function holdBeside(draft: ListingDraft, name: Word, one?: Beside): void {
  const queue = queueOf(draft);
  if (!queue) return;
  if (one) queue.beside.set(name, one);
  else if (!queue.beside.delete(name)) return;
  tell(draft, 'held');
  if (one?.why) tellRefused(queue);
  if (one?.agreed) queue.saving.soon(PAUSE);
}

/** Its person has left what was held. */
export function dropHeld(draft: ListingDraft): void {
  const queue = queueOf(draft);
  if (!queue) return;
  for (const [name, one] of queue.beside) {
    if (one.agreed) continue;
    one.drop();
    queue.beside.delete(name);
  }
  Object.assign(queue, { refused: {}, why: {}, held: {}, half: {} });
  tellRefused(queue);
  lay(queue, queue.from);
}

/** A field that was never filled in and one that is empty again say the same. */
const said = (value: unknown): string => JSON.stringify(value ?? '').replace(/^\[\]$/, '""');

/** What was chosen back is no change, unless the server has been sent something else meanwhile. */
function changesIn({ from, pending, unanswered }: Queue, changes: Changes): Changes {
  const before = flat(from);
  const sent = flat(over(unanswered, pending));
  const isNew = ([name, value]: [string, unknown]): boolean =>
    name in sent || said(value) !== said(before[name]);
  return fieldsOf(changes)
    .filter(part => Object.entries(flat(part)).some(isNew))
    .reduce(over, {});
}

/** Changes a listing, the open one when none is named; a draft, or what its person has `agreed` to, is saved a moment later. */
export function qzwQueue(changes: Changes, draft = qzwSess?.it, agreed = false): void {
  const queue = queueOf(draft);
  if (!queue) return;
  queue.refused = apart(queue.refused, changes);
  queue.why = lacking(queue.why, flat(changes));
  const holds = isShown(queue.draft) && !agreed;
  const held = apart(queue.held, changes);
  queue.held = holds ? over(held, changesIn(queue, changes)) : held;
  if (!holds) queue.pending = over(queue.pending, changes);
  Object.assign(queue.draft, over(queue.draft, changes));
  tell(queue.draft, holds ? 'held' : 'saving');
  if (!holds) queue.saving.soon(PAUSE);
}

/** Shows what cannot be sent as it is; whatever is undefined has been sent, or emptied. */
export function qzwHold(changes: Half, draft = qzwSess?.it): void {
  const queue = queueOf(draft);
  if (!queue) return;
  const before = queue.half;
  const all = Object.entries({ ...before, ...changes }).filter(([, value]) => value !== undefined);
  queue.half = Object.fromEntries(all);
  Object.assign(queue.draft, over(queue.draft, queue.half));
  if (!isEmpty(before) || !isEmpty(queue.half)) tell(queue.draft, 'held');
}

export const typedOf = (draft?: ListingDraft | null): Record<string, string> =>
  queueOf(draft)?.half.typed ?? {};

/** Keeps what stands beside a button until that takes it; an empty text no longer. */
export function holdTyped(texts: Record<string, string>, draft = qzwSess?.it): void {
  const typed = Object.entries({ ...typedOf(draft), ...texts }).filter(([, text]) => text);
  qzwHold({ typed: typed.length ? Object.fromEntries(typed) : undefined }, draft);
}

const isSaved = ({ pending, beside }: Queue): boolean =>
  isEmpty(pending) && ![...beside.values()].some(({ agreed }) => agreed);

/** Sends the changes, one request at a time; false when no answer came. */
export async function qzwFlush(draft = qzwSess?.it): Promise<boolean> {
  const queue = queueOf(draft);
  return !queue || isSaved(queue) || queue.saving.now();
}

/** Sends all changes and waits for them; tells whether the server has every one of them. */
export async function qzwSaved(draft = qzwSess?.it): Promise<boolean> {
  const queue = queueOf(draft);
  if (!queue) return true;
  // Perhaps it is taken by now; if not, the reason is told again.
  queue.pending = over(queue.refused, queue.pending);
  queue.refused = {};
  while (!isSaved(queue)) if (!(await queue.saving.now())) return false;
  return isEmpty(queue.refused);
}

/** Sends at once what waits in all queues. */
export const qzwFlushAll = (): void => {
  for (const { draft } of queues.values()) void qzwFlush(draft);
};

async function send(queue: Queue): Promise<boolean> {
  if (!isEmpty(queue.pending) && !(await sendChanges(queue))) return false;
  for (const one of queue.beside.values()) {
    if (!one.agreed) continue;
    stillHere(queue.by);
    one.why = await whyRefused(one.save());
    one.agreed = false;
  }
  tellRefused(queue);
  if (!isEmpty(queue.pending)) queue.saving.soon(SOON);
  return true;
}

async function sendChanges(queue: Queue): Promise<boolean> {
  const { draft } = queue;
  let news: 'saved' | 'settled' | undefined;
  const sendPart = async (part: Changes): Promise<void> => {
    const [answer, how] = await save(queue, part);
    news = news === 'settled' ? news : how;
    Object.assign(queue, { from: answer, unanswered: {}, why: lacking(queue.why, flat(part)) });
  };
  const failure: unknown = await sendFields(
    { get: () => queue.pending, set: left => Object.assign(queue, { pending: left }), by: queue.by },
    sendPart,
    (part, error) => refuse(queue, part, error),
    { split: fieldsOf, join: over },
    // What others see changes as a whole, or not at all.
    isShown(draft),
  ).catch(error => error);
  if (news) {
    lay(queue, queue.from);
    tell(draft, news);
  }
  if (failure === NOT_OPEN) {
    chooseLater(queue);
    return false;
  }
  if (failure) {
    queue.unanswered = over(queue.unanswered, queue.pending);
    throw failure;
  }
  queue.phone.asks.remove();
  if (!isLeft(draft.id, queue.by)) listingSaved(draft.id);
  return true;
}

function refuse(queue: Queue, part: Changes, error: RequestFailure): void {
  const fields = fieldsIn(part);
  const named = fields.filter(field => field.split('.')[0] === fieldOf(error));
  for (const field of named.length ? named : fields) queue.why[field] = error.message;
  queue.refused = over(queue.refused, apart(part, queue.pending));
}

/** Each answer is a field of its own, and a place is one. */
const fieldsOf = ({ attrs = {}, lat, lng, ...rest }: Changes): Changes[] => [
  ...Object.entries(rest).map(([name, value]) => ({ [name]: value })),
  ...(lat === undefined ? [] : [{ lat, lng }]),
  ...Object.entries(attrs).map(([name, value]) => ({ attrs: { [name]: value } })),
];

/** What was not taken is told in the wizard, and wherever its person is once that has closed. */
function tellRefused({ by, draft, refused, beside }: Queue): void {
  const left = notTaken(draft);
  if (!left && !isEmpty(refused)) return;
  const why = left && !tell(draft, left) ? left.refused : '';
  const said = [refused, ...[...beside.values()].map(({ words }) => words)];
  void tellLater(`listing ${draft.id}`, named(draft.title) || k29T('Your listing'), said, why, by);
}

/** Its person is asked which of two changes stays, and that only with the listing before them. */
const NOT_OPEN = new Error('somebody else has changed this listing');

/** Sends changes with the mark of what they began with; "settled" when somebody else had changed the listing since. */
async function save(queue: Queue, changes: Changes): Promise<[ListingDraft, 'saved' | 'settled']> {
  const { id } = queue.draft;
  for (let news: 'saved' | 'settled' = 'saved'; ; news = 'settled')
    try {
      const body = { ...changes, mark: queue.from.mark };
      return [await api<ListingDraft>('PATCH', `wiz/items/${id}`, body), news];
    } catch (error) {
      const now = changedTo(error) as ListingDraft | undefined;
      if (!now) throw error;
      const isOpen = qzwSess && (!qzwSess.it || qzwSess.it.id === id);
      const { settleListing } = await import('./two-editors');
      const chosen = await settleListing(
        queue.from,
        changes,
        now,
        queue.unanswered,
        isOpen ? undefined : () => Promise.reject(NOT_OPEN),
      );
      if (!chosen) throw error;
      // It holds also when another field is refused and the rest goes again.
      Object.assign(changes, chosen);
      queue.pending = over(queue.pending, chosen);
      queue.from = now;
    }
}

function chooseLater({ by, phone, draft: { id, title } }: Queue): void {
  phone.asks.set(true);
  if (by() !== writer()) return;
  drawAgain('mimi', call('renderMimi'));
  k26Bar(
    html`“${title}” has been changed meanwhile`,
    'Choose',
    () => void run(call('qzwOpen', { id })),
    12_000,
  );
}
