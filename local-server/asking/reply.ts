import type { HttpBindings } from '@hono/node-server';
import type { Context } from 'hono';
import type { ContentfulStatusCode } from 'hono/utils/http-status';
import { hash, personWith, sessionOf } from '../accounts/accounts';
import { doneBy } from '../concerned/doer';
import { type Answer, becameOf, once } from '../store/once';
import type { OpenTown } from '../store/open-town';
import { type Ask, isChange, Refusal, type Routes, refuse, TextFile } from './ask';
import type { Fields } from './fields';

/** Answers one request; whatever a write changed is saved before its answer leaves. Of a refusal, that is the wrong try. */
export async function reply(c: Context, open: OpenTown, answer: Routes[keyof Routes]): Promise<Response> {
  const { town, running, store } = open;
  const { tries } = town;
  const token = c.req.header('X-QZ-Token') ?? '';
  const person = personWith(town, token);
  const kept = (key: string): string => `${person?.id ?? ''}|${key}`;
  const [body, asked] = await readBody(c);
  const as = c.req.query('as') ?? c.req.header('X-QZ-As') ?? '';
  const ask: Ask = {
    town,
    person,
    checked: sessionOf(town, token)?.checked === true,
    base: c.req.url.split('/api/')[0]!,
    token,
    as,
    params: c.req.param(),
    query: c.req.query(),
    body,
    media: store.media,
    papers: store.papers,
    browser: c.req.header('User-Agent') ?? '',
    from: (c.env as Partial<HttpBindings> | undefined)?.incoming?.socket.remoteAddress ?? '',
    became: key => becameOf(town, running, kept(key)),
  };
  const run = async (): Promise<Answer> => {
    try {
      return { status: 200, body: (await doneBy(person?.id, () => answer(ask))) ?? {} };
    } catch (error) {
      return failure(error, town.refusalEnd);
    }
  };
  const { method, path } = c.req;
  const key = method !== 'GET' && c.req.header('Idempotency-Key');
  // Lists, plans and sails have tokens too, but theirs are no secret of an account.
  const signsIn = (given: unknown): boolean =>
    sessionOf(town, String((given as { token?: unknown } | null)?.token ?? '')) !== undefined;
  const given = key
    ? await once(town, running, kept(key), hash(`${method} ${path} ${asked}`), run, signsIn)
    : await run();
  if ((isChange(method, answer) && given.status < 400) || town.tries !== tries) await open.save();
  if (given.again) c.header('Idempotent-Replayed', 'true');
  return send(c, given);
}

export const send = (c: Context, { body, status }: Answer): Response =>
  body instanceof TextFile
    ? c.body(body.text, 200, { 'Content-Type': body.type })
    : c.json(body as object, status as ContentfulStatusCode);

/** Only forms bring files. */
export const isForm = (c: Context): boolean =>
  c.req.header('Content-Type')?.startsWith('multipart/form-data') === true;

/** Levels; what lies deeper could not be written to the town's file. */
const DEEPEST = 30;

/** The fields that were sent, and their text as it came; forms have none. */
async function readBody(c: Context): Promise<[Fields, string]> {
  if (c.req.method === 'GET') return [{}, ''];
  try {
    if (isForm(c)) return [await c.req.parseBody(), ''];
    const sent = await c.req.text();
    const fields: unknown = sent ? JSON.parse(sent) : {};
    if (typeof fields === 'object' && fields && !Array.isArray(fields) && !isDeep(fields))
      return [fields as Fields, sent];
  } catch {
    // Not JSON, or a broken form.
  }
  return refuse(400, 'The request could not be read');
}

const isDeep = (value: unknown, left = DEEPEST): boolean =>
  !left ||
  (typeof value === 'object' && value !== null && Object.values(value).some(one => isDeep(one, left - 1)));

const BROKEN = 'Something went wrong on the town’s server';

export function failure(error: unknown, end = ''): Answer {
  if (error instanceof Refusal)
    return { status: error.status, body: { ...error.more, error: error.message + end } };
  console.error(error);
  return { status: 500, body: { error: BROKEN + end } };
}
