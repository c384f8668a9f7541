import type * as shell from './shell/operations';

type Folders = typeof shell;

type InList<L> = L extends { load(): Promise<infer O> } ? O : never;
type All<U> = (U extends unknown ? (each: U) => void : never) extends (all: infer I) => void ? I : never;
type Built = All<InList<Folders[keyof Folders]>>;

/** Names that screens already call and that are built later, each beside the folder whose screens call it. */
interface Planned extends ShellPlanned {}

/** Tests and the sample screens add theirs here. */
// biome-ignore lint/suspicious/noEmptyInterface: filled by declaration merging.
export interface MoreOperations {}

/** Every operation that markup may call, made from the lists of all folders. */
export type Operations = Built & MoreOperations & Omit<Planned, keyof Built>;

import type { Planned as ShellPlanned } from './shell/planned';
