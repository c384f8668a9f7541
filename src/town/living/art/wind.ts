import { guard } from '../../../shell/fault';
import { $ } from '../../../shell/page';
import { getConditions } from '../../conditions/conditions';

/** Without a word on the wind, in knots. */
const BREEZE = 10;

/** The mean of the speeds that the conditions give, such as "15-20". */
export function laWind(text = guard('wind', getConditions)?.wind ?? ''): number {
  const [, least, most] = /(\d+)\s*-\s*(\d+)/.exec(text) ?? [];
  return least ? (Number(least) + Number(most)) / 2 : BREEZE;
}

/** How long one round takes: in still air, how much less for each knot, and at least, s. */
const PACES = {
  '--sail': [3.4, 0.11, 1.3],
  '--flut': [0.5, 0.017, 0.16],
  '--rock': [3.8, 0.08, 1.8],
} as const;

/** The stronger the wind, the quicker sails fill, pennants flutter and hulls rock. */
export function laApplyWind(): void {
  const layer = $('actorLayer');
  const wind = laWind();
  for (const [name, [calm, less, least]] of Object.entries(PACES))
    layer?.style.setProperty(name, `${Math.max(least, calm - less * wind).toFixed(2)}s`);
}
