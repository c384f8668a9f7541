/** Every operation that markup may call: `src/operations.ts` makes it from the lists of all folders. */
// biome-ignore lint/suspicious/noEmptyInterface: filled by declaration merging.
export interface Operations {}

/** What a button does, as data: a name of the table and its arguments. */
export type Action = readonly [name: string, ...args: unknown[]];

/** Stands for the element that was tapped, or for the value of the field that changed. */
export const self = { $: 'self' } as const;
export const value = { $: 'value' } as const;

type Marked<T> = T extends Element
  ? typeof self
  : T extends string
    ? T | (string extends T ? typeof value : never)
    : T;
export type Name = keyof Operations & string;
export type ArgsOf<K extends Name> = Operations[K] extends (...args: infer A) => unknown
  ? { [I in keyof A]: Marked<A[I]> }
  : never;

/** An action as data, for tables, records and buttons that do several things. */
export const call = <K extends Name>(name: K, ...args: ArgsOf<K>): Action => [name, ...(args as unknown[])];

export const asList = (action: Action | readonly Action[]): readonly Action[] =>
  typeof action[0] === 'string' ? [action as Action] : (action as readonly Action[]);
