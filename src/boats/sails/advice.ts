import { townClock, townDay } from '../../shell/calendar/dates';
import { type Html, html, nothing } from '../../shell/markup';
import { hhmm } from '../../shell/text/text';
import { getConditions } from '../../town/conditions/conditions';
import { highWater } from '../../town/conditions/high-water';
import type { SailKind } from '../types';

/** What the tide and the light of today say about a kind of sail. */

/** Today's highest water in the light, as a decimal hour; none without tide data. */
const k23Hi = (): number | undefined => highWater(townDay());

const hours = (time: string): number => Number(time.slice(0, 2)) + Number(time.slice(3)) / 60;

const VOYAGE = (): Html =>
  html`Voyages follow the monsoon: the kaskazi (north-east wind) from December to March, the kusi (south-east) from April to October.`;

const NOTE: Record<SailKind, (high: number | undefined) => Html> = {
  sunset() {
    const { sunset } = getConditions();
    const leave = hhmm(hours(sunset) - 1.6);
    return townClock() < leave
      ? html`Sunset is at ${sunset} today. Leave by ${leave} to be under sail for it.`
      : html`Sunset is at ${sunset} tomorrow. Leave by ${leave} to be under sail for it.`;
  },
  snorkel: high =>
    high === undefined
      ? html`The reef is clearest around low water.`
      : html`The reef is clearest near low water. High water is about ${hhmm(high)}, so go early or late.`,
  lunch: high =>
    high === undefined
      ? html`The sandbank shows at low water.`
      : html`The sandbank is covered around ${hhmm(high)}. Lunch there works best a few hours either side.`,
  fishing: () => html`Fish feed at first light and on the turn of the tide. Early starts catch more.`,
  day: high =>
    high === undefined
      ? html`Takwa creek needs high water.`
      : html`Takwa creek can only be reached near high water, about ${hhmm(high - 1.5)} to ${hhmm(high + 1.5)} today.`,
  voyage: VOYAGE,
};

export function k23Note(kind: string): Html {
  try {
    return (NOTE[kind as SailKind] ?? VOYAGE)(k23Hi());
  } catch {
    return nothing;
  }
}
