import { copyKey, copyTime, keepOfflineCopy, offlineCopy } from '../../server/copies/offline-copies';
import { moment, townTime } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { fitted, type Like } from '../../shell/storage/fitted';
import type { HelpTab } from './bar';
import type { HealthNow } from './types';

/** What "Help now" shows. */
export const HELP = {
  tab: 'doc' as HelpTab,
  /** Where the phone was when it was last asked. */
  here: undefined as { lat: number; lng: number } | undefined,
  /** The last answer; it stays on the phone for the day on which there is no signal. */
  last: undefined as HealthNow | undefined,
  /** When it came in this run. */
  at: 0,
  /** What is being looked for on the shelves. */
  search: '',
  /** The way to the server: being asked, answered, or no answer came. */
  line: 'asked' as 'asked' | 'answered' | 'silent',
};

const copy = (): string => copyKey('health/now')!;

/** What is read of each record: one that lacks some of it costs nobody the others, nor the numbers to call. */
const PLACE = { area: '', phone: '', hours: '', licensed: [''] };
const LIKE: Like<HealthNow> = {
  hospitals: [{ ...PLACE, slug: '', name: '', roles: [''], emergency_phone: '', emergency_hours: '' }],
  doctors: [{ ...PLACE, id: 0, title: '', by: '', who: [''] }],
  products: [{ id: 0, title: '', sub: '', by: '', slug: '', photo: '' }],
  general: [''],
};

export const keep = (answer: HealthNow): void => {
  Object.assign(HELP, { last: fitted(answer, LIKE), at: now(), line: 'answered' });
  keepOfflineCopy(copy(), answer);
};

/** The day and hour of the news that is shown; empty when nobody knows. */
export function seenOn(): string {
  const at = HELP.at || copyTime(copy());
  return at ? `(${moment(townTime(at))})` : '';
}

/** What the phone still knows of an earlier day. */
export function recall(): void {
  const seen = offlineCopy(copy());
  if (seen) HELP.last ??= fitted<HealthNow>(seen, LIKE);
}
