import { storedJson } from '../../shell/storage/stored';

/** Listings whose rules were read on this phone. */
const agreedTo = storedJson<string[]>('qz31-ack', []);
const KEEP = 300;

export const k31Acked = (id: number): boolean => agreedTo.get().includes(String(id));

export function k31Ack(id: number): void {
  if (!k31Acked(id)) agreedTo.set([...agreedTo.get(), String(id)].slice(-KEEP));
}
