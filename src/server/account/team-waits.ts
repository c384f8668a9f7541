import { now } from '../../shell/clock';
import { type Action, call } from '../../shell/operations-table';
import type { Word } from '../../words';
import { api } from '../requests/api';
import { SV } from '../state';
import type { Desk, TeamWait, TeamWaits } from './desks';
import { meIsTeam } from './rights';

/** What waits for the team of the town, as it was read last. */

type Known = readonly [name: Word, icon: string, opens: (one: Pick<TeamWait, 'code' | 'phone'>) => Action];

/** What lies on each desk, and what opens it. */
export const DESKS: Record<Desk, Known> = {
  approvals: ['New in town', 'check', () => call('xTeam')],
  places: ['Fix on the map', 'map', () => call('meReview')],
  finds: ['Clean-up or sound', 'leaf', () => call('funTeamFun')],
  adverts: ['Paid advert', 'horn', () => call('v3PromoQ')],
  reports: ['Report', 'mail', () => call('v3FieldIn')],
  safety: ['Safety desk', 'shield', () => call('v3FieldIn')],
  food: ['Meal', 'dele', () => call('v346Team', 'board')],
  errands: ['Errand', 'kikapu', () => call('v346Team', 'errands')],
  rounds: ['Delivery', 'box', () => call('v343Rounds')],
  calls: ['Call them', 'phone', ({ phone }) => call('k33Care', phone)],
  cases: ['Booking', 'doc', ({ code }) => call('v3Case', code)],
  packages: ['Package', 'download', () => call('k25Reqs')],
  prices: ['Package price', 'tag', () => call('k32Pkgs')],
  days: ['Heritage day', 'minaret', () => call('heritageDays')],
  hires: ['Local hire', 'kofia', () => call('hireTeam', 'hires')],
  licences: ['Licence help', 'scroll', () => call('k25LicTeam')],
  refunds: ['Money to send back', 'coin', () => call('k26Refunds')],
  payouts: ['Call to confirm a payout', 'phone', () => call('v7Pay')],
  notes: ['Written to the team', 'bug', () => call('v35Problems')],
  goods: ['Old thing to check', 'dele', () => call('shopTeam')],
  posts: ['Post to read', 'book', () => call('k30Held')],
  stories: ['Story to read', 'book', () => call('k27Held')],
  people: ['Work profile to check', 'kofia', () => call('hireTeam', 'people')],
};

/** A desk that the server has had since this page was opened: whoever waits there can be called all the same. */
const NEW_DESK: Known = [
  'Waits for the team',
  'bell',
  ({ phone }) => (phone ? call('k33Care', phone) : call('teamWaits')),
];

export const deskOf = ({ desk }: Pick<TeamWait, 'desk'>): Known => DESKS[desk] ?? NEW_DESK;

/** What was read is for the person who read it. */
const READ = { at: 0, by: 0, waits: [] as TeamWait[] };
const FRESH = 2000;

export const whatWaits = (): readonly TeamWait[] => (meIsTeam() && READ.by === SV.user!.id ? READ.waits : []);

/** Other tools that do the work of a desk, too. */
const ALSO: Partial<Record<string, Desk>> = { v345Open: 'adverts' };

/** How much waits behind a tool. */
export const waitsBehind = ([tool, ...more]: Action | readonly Action[]): number =>
  whatWaits().filter(one => {
    const [name, ...which] = deskOf(one)[2](one);
    return ALSO[String(tool)] === one.desk || (name === tool && (!more.length || more[0] === which[0]));
  }).length;

/** Reads it again, and tells whether it is something else now. */
export async function readWaits(): Promise<boolean> {
  const by = SV.user?.id ?? 0;
  if (!SV.on || !meIsTeam() || (READ.by === by && now() - READ.at < FRESH)) return false;
  if (READ.by !== by) READ.waits = [];
  Object.assign(READ, { at: now(), by });
  const { waits = [] } = await api<Partial<TeamWaits>>('GET', 'team/waits').catch(() => READ);
  const changed = JSON.stringify(waits) !== JSON.stringify(READ.waits);
  READ.waits = waits;
  return changed;
}
