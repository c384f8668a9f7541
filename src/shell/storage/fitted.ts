/**
 * What the phone kept may have any form: whoever reads it says what it looks like. An answer of the server needs no such
 * likeness: what it lacks is filled in where it arrives (`src/server/requests/layers/in-form.ts`). Help now has one all the
 * same: there the numbers to call wait for no file.
 */

export const kind = (value: unknown): string =>
  value === null ? 'null' : Array.isArray(value) ? 'list' : typeof value;

/** As much of its form as whoever reads it relies on. */
export type Like<T> = T extends readonly (infer Entry)[]
  ? readonly Like<Entry>[]
  : T extends object
    ? { readonly [Field in keyof T]?: Like<T[Field]> }
    : T;

/**
 * A value in the form of a sample. Where it has another, the sample's own stands in its place, and lists lose such
 * entries: `fitted(kept, { day: '', stops: [{ name: '', minutes: 0 }] })`. An empty list takes any entries, an
 * empty record any fields, and null takes anything.
 */
export function fitted<T>(value: unknown, like: Like<T>): T {
  if (like === null || like === undefined) return value as T;
  if (Array.isArray(like)) {
    if (!Array.isArray(value)) return [] as T;
    const [one] = like;
    const fits = (entry: unknown): boolean =>
      one === undefined ? entry !== null : kind(entry) === kind(one);
    return value.filter(fits).map(entry => fitted(entry, one)) as T;
  }
  const same = kind(value) === kind(like);
  if (typeof like !== 'object') return (same ? value : like) as T;
  const known = (same ? value : {}) as Record<string, unknown>;
  const parts = Object.entries(like).map(([name, part]) => [name, fitted(known[name], part)]);
  return { ...known, ...Object.fromEntries(parts) } as T;
}
