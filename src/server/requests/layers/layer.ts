import type { Method, RequestExtras } from '../api';

/** The rest of a request's way, as a layer around it sees it. */
export type Next = (method: Method, path: string, body?: unknown, extras?: RequestExtras) => Promise<unknown>;

/** A step around each request: it may answer itself, pass it on changed, or work on what comes back. */
export type Layer = (next: Next, ...asked: Parameters<Next>) => Promise<unknown>;

/** A read that is the same for everybody who asks at that moment; one with extras, also empty ones, is asked anew. */
export const plainRead = (method: Method, body?: unknown, extras?: RequestExtras): boolean =>
  method === 'GET' && body === undefined && !extras;

/** Callers may change their answers, so each gets its own. */
export const ownCopy = <T>(answer: T): T => structuredClone(answer);

/** Writes that only count or look something up change nothing that is read. */
export const COUNTING = /^(learn|funnel|presence|news|view|client-errors|i18n|ads\/|promos\/)/;

/** The same address without the time that some screens put behind it. */
export const untimed = (path: string): string =>
  path.replace(/([?&])t=\d+(&|$)/, (_, before, behind) => (behind ? before : ''));
