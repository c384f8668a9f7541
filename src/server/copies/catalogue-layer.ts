import type { Method, RequestExtras } from '../requests/api';
import type { Next } from '../requests/layer';

/** The catalogue's copy and its merge come after the first picture. */
export const catalogue = () => import('./catalogue-copy');

/** The full catalogue read becomes a question for what has changed. */
export function keepCatalogue(
  next: Next,
  method: Method,
  path: string,
  body?: unknown,
  extras?: RequestExtras,
): Promise<unknown> {
  if (method !== 'GET' || path !== 'items?limit=500') return next(method, path, body, extras);
  return catalogue().then(({ readCatalogue }) => readCatalogue());
}
