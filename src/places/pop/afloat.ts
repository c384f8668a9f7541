import { PV } from '../catalogue/providers';

/** The restaurants on the channel, and what their businesses stand for once they are registered. */
const REFS: Record<string, string> = { floatbar: 'float-bar', tanvari: 'float-tanvari' };

/** The business that runs such a restaurant. */
export const businessAfloat = (area: string): string | undefined =>
  REFS[area] && PV.list?.find(({ ref }) => ref === REFS[area])?.slug;
