import { SV } from '../../server/state';
import type { Action } from '../../shell/operations-table';

/** What the app's address may name. Shared links, notes and the start of the app read the same rows. */

export interface Link {
  /** What the value opens; nothing when it names nothing. */
  open(value: string, asked: URLSearchParams): Action | readonly Action[] | false;
  /** What has to be there first; the catalogue comes with the server. */
  needs?: 'server' | 'catalogue' | 'town';
  /** The phone can show this one by itself. */
  known?(value: string): boolean;
  /** Only for somebody who is signed in. */
  account?: true;
  /** Its value is a business, for which the person works from then on. */
  business?: true;
  /** Parameters that only add to this one. */
  with?: readonly string[];
  /** Counts without a value too. */
  bare?: true;
  /** Opened with the app it may be the way back from another page. */
  atStart?(value: string, asked: URLSearchParams): Action | false;
}

/** Rows by their parameter; "go=search" is a parameter with this one value. */
export type Links = Record<string, Link>;

/** A folder's rows, and what it takes from every address. */
interface LinkModule {
  links: Links;
  along?(asked: URLSearchParams): void;
}

const modules: (() => Promise<LinkModule>)[] = [];

/** Adds a folder's rows; they are loaded when a link is first followed. */
export const addLinks = (load: () => Promise<LinkModule>): void => void modules.push(load);

let all: Promise<LinkModule[]> | undefined;

export function linkModules(): Promise<LinkModule[]> {
  all ??= Promise.all(modules.map(load => load()));
  all.catch(() => {
    all = undefined;
  });
  return all;
}

/** Whether the server has been asked once, whatever came of it, and whether account and catalogue are there. */
export const linkUp = { asked: false, whole: false };

/** Without signal some things open out of what the phone has. */
export const withoutSignal = (): boolean => linkUp.asked && !SV.on;
