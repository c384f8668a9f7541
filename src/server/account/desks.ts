/** The desks of the town's team: whatever waits for it lies on one of them. Field agents work at the first ones only. */
const IN_FIELD = ['approvals', 'places', 'finds', 'adverts', 'reports', 'food', 'errands', 'rounds'] as const;
const IN_OFFICE = [
  ...(['calls', 'cases', 'packages', 'prices', 'days', 'hires', 'licences'] as const),
  ...(['refunds', 'safety', 'notes', 'goods', 'posts', 'stories', 'people'] as const),
] as const;
/** Only those who lead the team pay anybody out. */
const FOR_LEADERS = ['payouts'] as const;

export type Desk = (typeof IN_FIELD | typeof IN_OFFICE | typeof FOR_LEADERS)[number];

export const isInField = (desk: Desk): boolean => IN_FIELD.some(one => one === desk);
export const isForLeaders = (desk: Desk): boolean => FOR_LEADERS.some(one => one === desk);

/** Where something that people report is seen to. */
export const deskFor = ({ kind }: { kind: string }): Desk => (kind === 'safety' ? 'safety' : 'reports');

/** Who of the team has begun with something, and when, ms. */
export interface LastAt {
  by: string;
  at: number;
}

/** Somebody who waits for the team. */
export interface TeamWait {
  desk: Desk;
  /** Names it on its desk. */
  code: string;
  /** Who waits, and the number to call, with its "+", else an address; each may be empty. */
  who: string;
  phone: string;
  email?: string;
  what: string;
  since?: number;
  /** Without it, it waits until somebody has seen to it. */
  until?: number;
  /** Of a cry for help: opens it. */
  link?: string;
  /** By then somebody should have seen to it. */
  due: number;
  /** The colleague who is at it just now. */
  by?: string;
  /** Whoever was at it last, since it waits. */
  last?: LastAt;
}

/** The answer of GET team/waits: what is due first stands first. */
export interface TeamWaits {
  waits: TeamWait[];
}
