import { now } from '../../shell/clock';
import { storedJson, storedKeys, storedText } from '../../shell/storage/stored';
import { whose } from '../account/person';
import { inForm } from '../requests/layers/in-form';
import { untimed } from '../requests/layers/layer';
import { SV } from '../state';

/** Reads whose last answers help without signal. */
const TOWN =
  /^(emergency|qcard\/info|essentials|walks|events|bundles|jobs|catches|tides|boats\/runs|builds|heritage|races|promos|deals|featured|collections|sea\/snorkel|health\/now|fishing\/report|hire\/services)$/;
/** The same, but the answer is one person's, or that of the business a team member acts for. */
const OWN =
  /^(wiz\/(drafts|items\/\d+)|orders|me\/vouchers|me\/points|me\/(sails|packages|requests)|errands\/mine|me\/(stay|wallet|timeline|packing|qcards)|me\/muted|me\/deliveries|lists\/mine|provider\/week|chats(\/\d+\?limit=\d+)?)$|^provider\/today/;

/** Lists of the person's own bookings say it themselves. */
const own = new Set<string>();
export const keepsCopy = (path: string): void => void own.add(path);

/** Of these only the newest are kept: days of a business, and conversations. */
const MANY = /^.*:(provider\/today\?|chats\/)/;
const MOST = 14;

const ownPrefix = (id: number): string => `qz-c:@${id}:`;

/** Where the copy of a read belongs; none when it is not kept. */
export function copyKey(address: string): string | undefined {
  const path = untimed(address);
  if (TOWN.test(path)) return `qz-c:${path}`;
  const id = own.has(path) || OWN.test(path) ? whose() : undefined;
  return id === undefined ? undefined : `${ownPrefix(id)}${SV.as}:${path}`;
}

export const offlineCopy = (key: string): unknown =>
  inForm(key.replace(/^qz-c:(@\d+:[^:]*:)?/, ''), storedJson<unknown>(key, null).get());

/** When each of them was read, ms. */
const times = storedJson<Record<string, number>>('qz-c-at', {});

/** When a copy was read, ms; none when nobody knows. */
export const copyTime = (key: string): number | undefined => times.get()[key];

/** `at` is when it was read, ms. */
export function keepOfflineCopy(key: string, answer: unknown, at = now()): void {
  storedJson<unknown>(key, null).set(answer);
  times.set({ ...times.get(), [key]: at });
  const alike = MANY.exec(key)?.[0];
  if (alike) forget(storedKeys(alike).sort().slice(0, -MOST));
}

/** Removes what was kept of a person's own reads. */
export const forgetOwnCopies = (id: number): void => forget(storedKeys(ownPrefix(id)));

function forget(keys: string[]): void {
  if (!keys.length) return;
  for (const key of keys) storedText(key).remove();
  const left = Object.entries(times.get()).filter(([key]) => !keys.includes(key));
  if (left.length) times.set(Object.fromEntries(left));
  else times.remove();
}
