import { del, entries, set } from 'idb-keyval';
import { begunBy, writer } from '../../server/account/person';
import { svyCan } from '../../server/account/rights';
import { oneAfterAnother, savesItself } from '../../server/account/saves-itself';
import { type Name, type Rows, saveRows } from '../../server/changed/changed';
import { isRefused } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { RequestFailure } from '../../server/requests/failure';
import { now, randomText } from '../../shell/clock';
import { html, label } from '../../shell/markup';
import { database } from '../../shell/storage/database';
import { toast } from '../../shell/toast';
import { svyShapesRefresh } from '../../town/survey/refresh';
import { ASKED, kindOf, LOOKS } from './fields';
import { SVY } from './state';
import type { SurveyRecord } from './types';

/** What was recorded lies on the phone until the server has it: there is no signal in many lanes. */

export interface NewPhoto {
  tag: string;
  blob: Blob;
}

export type SurveyBody = Omit<SurveyRecord, 'id' | 'photos' | 'by' | 'mark'>;

interface SurveyQueueItem {
  /** Sorts in the order in which they were saved. */
  cid: string;
  /** Who recorded it. */
  person: number;
  body: SurveyBody;
  /** The record that it changes; null for a new one. */
  patch: number | null;
  /** That record as it was then; phones that waited before this was kept have none. */
  from?: SurveyRecord;
  /** What is still to be sent, in its order. */
  photos: NewPhoto[];
  /** The record on the server, once it is there. */
  sid?: number;
  /** Its surveyor knows that the server refuses it. */
  told?: boolean;
}

let store: ReturnType<typeof database> | undefined;
const queue = () => {
  store ??= database('qz-survey', 'q');
  return store;
};

const keep = (item: SurveyQueueItem): Promise<void> => set(item.cid, item, queue());

/** What the person who writes now has saved, in its order. */
async function waiting(): Promise<SurveyQueueItem[]> {
  const all = await entries<string, SurveyQueueItem>(queue());
  return all
    .map(([, item]) => item)
    .filter(({ person }) => person === writer())
    .sort((a, b) => (a.cid < b.cid ? -1 : 1));
}

let heard = (): void => {};
/** Hears when what waits, or the list of records, has changed. */
export const onSurvey = (work: () => void): void => {
  heard = work;
};

async function svyPendCount(): Promise<void> {
  SVY.pend = (await waiting().catch(() => [])).length;
  heard();
}

/** Keeps a record and begins to send; gives its key. Fails when the phone can't keep it. */
export async function svyQueue(
  body: SurveyBody,
  patch: number | null,
  photos: readonly NewPhoto[],
): Promise<string> {
  const cid = `c${now().toString(36)}${randomText(5)}`;
  const from = SVY.list.find(({ id }) => id === patch);
  await keep({ cid, person: writer()!, body, patch, from, photos: [...photos] });
  await svyPendCount();
  void svySync();
  return cid;
}

const NAMES: Record<string, Name<never>> = {
  kind: ['What it is', (kind: SurveyBody['kind']) => label(kindOf(kind)[1])],
  name: 'Name',
  ref: 'Map number',
  note: 'Note',
  public: 'Show these names on everyone’s map',
  lat: ['Place on the map', (lat: number | null) => lat?.toFixed(6)],
  lng: false,
  ring: false,
  acc_m: false,
};

const ANSWER = 'props.';

/** Each answer beside the other fields: two people may have changed one each. */
const fieldsOf = ({ props = {}, ...rest }: Partial<SurveyBody>): Rows<unknown> => ({
  ...Object.fromEntries(Object.keys(NAMES).map(name => [name, rest[name as keyof typeof rest]])),
  ...Object.fromEntries(Object.entries(props).map(([key, value]) => [ANSWER + key, value])),
});

function folded(fields: Rows<unknown>): object {
  const [answers, rest] = [true, false].map(own =>
    Object.entries(fields).filter(([name]) => name.startsWith(ANSWER) === own),
  );
  const props = Object.fromEntries(answers!.map(([name, value]) => [name.slice(ANSWER.length), value]));
  return { ...Object.fromEntries(rest!), props };
}

function nameOf(field: string, kind: SurveyBody['kind']): Name<never> {
  const question = [...ASKED[kind], ...LOOKS].find(({ key }) => ANSWER + key === field);
  return NAMES[field] ?? question?.title ?? 'More about it';
}

async function send(item: SurveyQueueItem): Promise<void> {
  const { cid, body, patch, from = {} } = item;
  if (!item.sid) {
    if (patch)
      await saveRows(
        from,
        fieldsOf(body),
        fieldsOf,
        field => nameOf(field, body.kind),
        (fields, mark) => api('PATCH', `survey/${patch}`, { ...folded(fields), mark }),
      );
    item.sid = patch ?? (await api<{ id: number }>('POST', 'survey', { ...body, client_id: cid })).id;
    await keep(item);
  }
  while (item.photos.length) {
    const { tag, blob } = item.photos[0]!;
    const form = new FormData();
    form.append('tag', tag);
    form.append('photo', blob, 'photo.jpg');
    try {
      await api('POST', `survey/${item.sid}/photos`, form, { key: `${cid}-${item.photos.length}` });
    } catch (error) {
      if (!isUnreadable(error)) throw error;
      toast(html`${calledOf(item)}: ${error.message}`, 5000);
    }
    item.photos.shift();
    await keep(item);
  }
  await del(cid, queue());
}

/** A photo that nobody can open never arrives: those behind it go on without it. */
const isUnreadable = (error: unknown): error is RequestFailure =>
  error instanceof RequestFailure && error.status === 415;

const isGone = (error: unknown): boolean => error instanceof RequestFailure && error.status === 404;

/** Whoever stood in the lane was there last: when their record was removed meanwhile, theirs becomes a new one. */
async function sendAnew(item: SurveyQueueItem): Promise<void> {
  const fresh = { ...item, patch: null, from: undefined, sid: undefined };
  await keep(fresh);
  await send(fresh);
  toast(html`${calledOf(item)}: a colleague had removed it. Yours is saved as a new record.`, 5000);
}

const calledOf = ({ body }: SurveyQueueItem): string => body.name || body.ref || '📍';

/** A record that the server refuses stays, and the next one goes on; without signal all of it waits. */
const saving = savesItself(sendAll, () => {}, writer);

async function sendAll(): Promise<void> {
  let sent = 0;
  try {
    await oneAfterAnother(await waiting(), begunBy(), async item => {
      try {
        await send(item).catch(error => {
          if (!isGone(error) || !(item.patch ?? item.sid)) throw error;
          return sendAnew(item);
        });
        sent++;
      } catch (error) {
        if (!isRefused(error)) throw error;
        if (!item.told) toast(html`${calledOf(item)}: ${error.message}`, 5000);
        await keep({ ...item, told: true });
      }
    });
  } finally {
    await svyPendCount();
    if (sent) await Promise.all([svyLoad(), svyShapesRefresh(true)]);
  }
}

export async function svySync(tapped = false): Promise<void> {
  if (svyCan() && !(await saving.now()) && tapped) toast(html`Waits for signal`);
}

/** Reads what everybody has recorded; without an answer the list stays. */
export async function svyLoad(): Promise<void> {
  const list = await api<SurveyRecord[]>('GET', 'survey').catch(() => undefined);
  if (list) SVY.list = list;
  heard();
}

/** Also what waits from an earlier day is counted and sent. */
export async function keepSending(): Promise<void> {
  await svyPendCount();
  void svySync();
}
