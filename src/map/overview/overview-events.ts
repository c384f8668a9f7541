import type { EventRecord } from '../../server/types';
import { townDay } from '../../shell/calendar/dates';
import { html } from '../../shell/markup';
import type { MapPoint } from '../types';
import { llXY } from '../units';
import { crowdArt, hospitalArt, v8Yogi } from './overview-art';
import { type OverviewLabel, v8Pill } from './overview-labels';

/** Where events are that have no position of their own. */
const SPOTS: [fits: RegExp, at: MapPoint][] = [
  [/yoga/, llXY(-2.3006, 40.9131)],
  [/race|regatta|dhow/, llXY(-2.293, 40.9195)],
  [/(?:)/, llXY(-2.2695, 40.903)],
];

const wordsOf = ({ kind, title }: EventRecord): string => `${kind} ${title}`.toLowerCase();

/** Where an event is. */
export const v8EvPos = (event: EventRecord): MapPoint =>
  event.lat != null && event.lng != null
    ? llXY(event.lat, event.lng)
    : SPOTS.find(([fits]) => fits.test(wordsOf(event)))![1];

/** The first events of today and the two days after. */
export const v8Live = (events: readonly EventRecord[]): EventRecord[] =>
  events.filter(({ starts, ends }) => starts <= townDay(2) && (ends || starts) >= townDay()).slice(0, 4);

const LONGEST = 26;

/** A long title ends in an ellipsis. */
function short(title: string): string {
  const letters = [...title];
  return letters.length > LONGEST
    ? `${letters
        .slice(0, LONGEST - 1)
        .join('')
        .trimEnd()}…`
    : title;
}

/** An event with its people and its name. */
export function eventLabel(event: EventRecord): OverviewLabel {
  const yoga = wordsOf(event).includes('yoga');
  const when = event.starts <= townDay() ? 'on now' : 'soon';
  const text = `${yoga ? '🧘' : '🎉'} ${short(event.title)} · ${when}`;
  const pill = v8Pill(text, 0, 16, '#c1272d');
  return {
    id: `event ${event.id}`,
    at: v8EvPos(event),
    act: `event:${event.id}`,
    rank: 3,
    art: html`<circle class="ov-halo" r="22"/>${
      yoga ? [0, 1, 2].map(place => v8Yogi(place)) : crowdArt()
    }${pill.art}`,
    box: [pill.box[0], -16, pill.box[2], pill.box[3]],
  };
}

export const hospitalLabel = (name: string, at: MapPoint): OverviewLabel => ({
  id: `hospital ${name}`,
  at,
  rank: 4,
  art: hospitalArt(),
  box: [-11, -11, 11, 11],
});
