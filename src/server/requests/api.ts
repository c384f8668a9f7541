import { hookPoint } from '../../shell/hooks';
import { timeAsked } from '../../shell/phone-clock';
import { sessionEnds } from '../account/person';
import { SV } from '../state';
import { RequestFailure, unanswered } from './failure';
import { withoutNulls } from './layers/in-form';
import type { Refused } from './reasons';
import { type Answered, type Progress, sendFiles } from './send-files';

export type Method = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';

/** What a request may bring besides its body; it travels through all layers. */
export interface RequestExtras {
  /** Used in place of a new idempotency key. */
  key?: string;
  /** Stand in place of the usual ones; an empty one is not sent. */
  headers?: Record<string, string>;
  /** Breaks the request off; that counts as no network. */
  signal?: AbortSignal;
  /** Hears how much of a form with files has gone out. */
  onProgress?: Progress;
}

export interface Api {
  <T = unknown>(method: Method, path: string, body?: unknown, extras?: RequestExtras): Promise<T>;
  readonly point: string;
}

/** Asks the server: `path` stands under its "/api/", a body goes as JSON or, given as one, as a form. */
export const api = hookPoint('api', request, [
  'in form',
  'retry',
  'outbox',
  'advert booked',
  'captain choice',
  'what it asks',
  'read cache',
  'start bundle',
  'shared reads',
  'kept copies',
  'promised',
]) as Api;

/** The request as it goes over the wire, without any layer. */
export async function request(
  method: Method,
  path: string,
  body?: unknown,
  extras: RequestExtras = {},
): Promise<unknown> {
  if (!SV.base) throw new RequestFailure('no server', 'No connection to Marhalo Zandrel');
  const token = extras.headers?.['X-QZ-Token'] ?? SV.token;
  const url = `${SV.base}/api/${path}`;
  const { signal, onProgress } = extras;
  const asForm = body instanceof FormData;
  const headers = headersOf(method, path, body !== undefined && !asForm, extras);
  const { status, ok, text } = asForm
    ? await sendFiles(url, { method, headers, body, signal }, onProgress)
    : await answerOf(url, { method, headers, body: JSON.stringify(body), signal });
  const answer = parsed(text);
  if (ok && answer !== undefined) return answer;
  // Half an answer, or the page on which a hotel's Wi-Fi asks to sign in: the town has said nothing.
  if (ok && /^\s*[<{[]/.test(text)) throw unanswered();
  if (ok) return {};
  if (status === 401 && token && token === SV.token) sessionEnds();
  const refused = (answer ?? {}) as Refused & { error?: unknown };
  const { error } = refused;
  const said = typeof error === 'string' && error ? error : `Error ${status}`;
  throw new RequestFailure('refused', said, status, refused);
}

const BUYING = /^(orders|cart|checkout)/;

function headersOf(
  method: Method,
  path: string,
  json: boolean,
  extras: RequestExtras,
): Record<string, string> {
  const headers = {
    'X-QZ-Token': SV.token,
    'X-QZ-As': SV.as,
    'X-QZ-Client': method !== 'GET' && BUYING.test(path) ? 'app' : '',
    'Idempotency-Key': extras.key ?? '',
    'Content-Type': json ? 'application/json' : '',
    ...extras.headers,
  };
  return Object.fromEntries(Object.entries(headers).filter(([, value]) => value));
}

/** An answer that breaks off on its way counts as none. */
async function answerOf(url: string, init: RequestInit): Promise<Answered> {
  const told = timeAsked();
  try {
    const answer = await fetch(url, init);
    const text = await answer.text();
    told(answer.headers.get('X-QZ-Time') ?? answer.headers.get('Date'));
    return { status: answer.status, ok: answer.ok, text };
  } catch {
    throw unanswered();
  }
}

function parsed(text: string): unknown {
  try {
    return withoutNulls(JSON.parse(text));
  } catch {
    return undefined;
  }
}

/** The full address of a media path. */
export const img = (path: string | null | undefined): string =>
  !path || /^(https?|data):/.test(path) ? (path ?? '') : (SV.base ?? '') + path;
