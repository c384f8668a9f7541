import { now } from '../../shell/clock';
import { fitted } from '../../shell/storage/fitted';
import type { Word } from '../../words';
import { settings } from '../link/settings';
import { api } from '../requests/api';
import { SV } from '../state';
import type { EmergencyNumber } from '../types';
import { copyKey, copyTime, offlineCopy } from './offline-copies';

/** They hold in the whole country, also on a phone that knows nothing yet. */
export const EVERYWHERE: readonly string[] = ['999', '112'];

interface Given extends EmergencyNumber {
  sign: string;
  name: Word;
}

/** Numbers that the operator may give with the app: a phone that has never had signal knows these. */
export const GIVEN = {
  police: { sign: '👮', name: 'Zandrel Police Station', phone: settings.police },
  marine: { sign: '⚓', name: 'Marine rescue / KMA hotline', phone: settings.marine },
  hospital: { sign: '🏥', name: 'Zandrel County Hospital', phone: settings.hospital },
  safety: { sign: '🛟', name: 'Marhalo Zandrel safety desk', phone: settings.safety },
} satisfies Record<string, Given>;

/** The reads that bring the town's emergency numbers; the second one also says who treats people. */
const READS = ['emergency', 'health/now'] as const;

const keyOf = (read: (typeof READS)[number]): string => copyKey(read)!;
const readAt = (read: (typeof READS)[number]): number => copyTime(keyOf(read)) ?? 0;

/** The numbers of an answer, whatever else stands there. */
const listed = (answer: unknown): EmergencyNumber[] =>
  fitted<{ numbers: EmergencyNumber[] }>(answer, { numbers: [{ name: '', phone: '' }] }).numbers.filter(
    ({ phone }) => phone,
  );

/** The town's numbers as this phone last saw them, on whichever screen. */
const kept = (): EmergencyNumber[] =>
  READS.toSorted((a, b) => readAt(b) - readAt(a))
    .map(read => listed(offlineCopy(keyOf(read))))
    .find(numbers => numbers.length) ?? [];

/** Whom to call in this town, as an answer says it. An unknown number is worse than none, so who has none is left out. */
export function townNumbers(answer?: object): (EmergencyNumber & { sign?: string })[] {
  const given: Given[] = Object.values(GIVEN).filter(({ phone }) => phone);
  const numbers = answer ? listed(answer) : kept();
  return [...given, ...numbers.filter(({ name }) => !given.some(own => own.name === name))];
}

const WEEK = 7 * 24 * 3_600_000;

/** Whoever needs them has no signal then, so they are on the phone before anybody asks. */
export function keepNumbers(): void {
  if (SV.on && now() - readAt('health/now') > WEEK) api('GET', 'health/now').catch(() => {});
}
