import type { TideTable } from './tides';

/** The lanes that the sea covers: the shore path between town and Shela. */
export const SHORE_LANES: readonly string[] = ['L-26'];

/** At or below this height of the sea they are dry, metres. A town's tide table may say another one. */
export const SHORE_DRY = -0.3;

/** Whether a sea of that height is low: people can walk along the shore. Whatever calls the sea low asks here. */
export const isLow = (metres: number, table: TideTable | null): boolean =>
  metres <= (table?.walk_max ?? SHORE_DRY);

/** The high waters and the low ones. At neaps the sea may turn before it is low: nobody is told of that one. */
export const turnsOf = (table: TideTable | null): TideTable['extremes'] =>
  (table?.extremes ?? []).filter(({ type, m }) => type === 'high' || isLow(m, table));
