import { storedJson } from '../../shell/storage/stored';
import type { ItemRecord } from './item-record';

/** The rules that were read on this phone, each with what it said then. */
const agreedTo = storedJson<string[]>('qz31-ack', []);
const KEEP = 300;

/** What a listing's rules say, in any language, as a short number. */
function saying({ attrs = {}, made_to_order }: ItemRecord): string {
  const rules = Object.entries(attrs).filter(([key]) => key.startsWith('pol_') || key === 'min_nights');
  let sum = 0;
  for (const letter of JSON.stringify([rules.sort(), Boolean(made_to_order)]))
    sum = (Math.imul(sum, 31) + letter.codePointAt(0)!) | 0;
  return (sum >>> 0).toString(36);
}

/** Whether the person has agreed to the rules of a listing, as they are now. */
export const k31Acked = (id: number, now: ItemRecord): boolean =>
  agreedTo.get().includes(`${id}:${saying(now)}`);

/** Remembers that they have. */
export function k31Ack(id: number, now: ItemRecord): void {
  const others = agreedTo.get().filter(one => one.split(':')[0] !== String(id));
  agreedTo.set([...others, `${id}:${saying(now)}`].slice(-KEEP));
}
