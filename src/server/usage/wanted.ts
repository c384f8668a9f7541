import { storedText } from '../../shell/storage/stored';
import { api } from '../requests/api';
import { SV } from '../state';
import { sendOnTheWay } from './send';

/** What people look for, and which parts of the map they use: counted without names, and only for who said yes. */

/** "1" for yes, "0" for no; empty for who was not asked yet. */
export const mayLearn = storedText('qz-learn');

export type WantedKind = 'search' | 'search0' | 'interest' | 'walk' | 'today' | 'want';

interface WantedCount {
  k: WantedKind;
  v: string;
}

/** What people looked for and the phone has not sent yet. */
export const V350 = {
  /** What has not been sent yet, the oldest first. */
  q: [] as WantedCount[],
  timer: undefined as ReturnType<typeof setTimeout> | undefined,
};

const LONGEST = 60;
const KEEP = 40;
const AT_ONCE = 20;
const EVERY = 20_000;

/** Counts what somebody wanted. */
export function v350Log(kind: WantedKind, value: string): void {
  if (mayLearn.get() !== '1' || !value) return;
  V350.q = [...V350.q, { k: kind, v: value.slice(0, LONGEST) }].slice(-KEEP);
  V350.timer ??= setTimeout(v350Flush, EVERY);
}

/** Sends the oldest; what is left follows a little later. */
export function v350Flush(): void {
  clearTimeout(V350.timer);
  V350.timer = undefined;
  if (mayLearn.get() !== '1') V350.q = [];
  if (!V350.q.length) return;
  if (SV.on) sendOnTheWay('wanted', { events: V350.q.splice(0, AT_ONCE) });
  if (V350.q.length) V350.timer = setTimeout(v350Flush, EVERY);
}

/** The town hears what it does not have yet, without who has looked for it; not from whoever wants nothing counted. */
export function tellNotFound(text: string): void {
  if (!SV.on || mayLearn.get() === '0' || tellsWho(text)) return;
  api('POST', 'search-miss', { q: text }).catch(() => {});
}

/** A text that would tell who somebody is: a phone number, or an address for mail. */
export const tellsWho = (text: string): boolean => /@|(\d[\s()-]*){7}/.test(text);
