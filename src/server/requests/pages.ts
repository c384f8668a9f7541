import { api } from './api';

/** Long lists come from the server in pages: the first of them, then those that follow the last that the phone has. */

const PAGE = 50;

export interface Pages<T> {
  /** What has come so far, in the server's order. */
  all: T[];
  /** There may be another page. */
  more: boolean;
  /** Reads on and gives what has come, nothing at the end; `many` where more is wanted than a page. */
  next(many?: number): Promise<T[]>;
}

export function pagesOf<T>(path: string, keyOf: (one: T) => string | number): Pages<T> {
  async function read(limit: number, last?: T): Promise<T[]> {
    const query = new URLSearchParams({ limit: String(limit) });
    if (last) query.set('before', String(keyOf(last)));
    const page = await api<T[]>('GET', `${path}${path.includes('?') ? '&' : '?'}${query}`);
    const known = new Set(list.all.map(keyOf));
    const fresh = page.filter(one => !known.has(keyOf(one)));
    list.all.push(...fresh);
    // A server that knows no pages sends everything at once.
    list.more = page.length === limit;
    return fresh;
  }
  const list: Pages<T> = {
    all: [],
    more: true,
    async next(many = 0) {
      if (!list.more) return [];
      const fresh = await read(Math.max(PAGE, many), list.all.at(-1));
      // A page without anything new: the last one has gone or moved, and the server has begun again.
      return !fresh.length && list.more ? read(list.all.length + PAGE) : fresh;
    },
  };
  return list;
}
