import { storedJson } from '../../shell/storage/stored';

/** Listings whose rules were read on this phone. */
const agreedTo = storedJson<string[]>('qz31-ack', []);
const KEEP = 300;

/** Whether the person has agreed to the rules of a listing. */
export const k31Acked = (id: number): boolean => agreedTo.get().includes(String(id));

/** Remembers that they have. */
export function k31Ack(id: number): void {
  if (!k31Acked(id)) agreedTo.set([...agreedTo.get(), String(id)].slice(-KEEP));
}
