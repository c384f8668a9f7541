import { plKey } from '../../places/catalogue/public-places';
import type { PublicPlace } from '../../places/types';
import type { EventRecord } from '../../server/types';
import { townDay } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { k29T } from '../../shell/text/words';
import type { MapPoint } from '../types';
import { llXY } from '../units';
import { isOn, isOver } from './event-hours';
import { crowdArt, hospitalArt, v8DhowArt, v8Yogi } from './overview-art';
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

/** The first events of today and the two days after that are not over. */
export const v8Live = (events: readonly EventRecord[]): EventRecord[] =>
  events.filter(event => event.starts <= townDay(2) && !isOver(event)).slice(0, 4);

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

/** What is to be seen of an event: on the water nobody stands about. */
const EVENT_ART: [fits: RegExp, art: () => Html][] = [
  [/yoga/, () => html`${[0, 1, 2].map(v8Yogi)}`],
  [/regatta|dhow/, () => v8DhowArt(false)],
  [/(?:)/, crowdArt],
];

/** An event with its name, and with its people while it goes on. */
export function eventLabel(event: EventRecord): OverviewLabel {
  const about = wordsOf(event);
  const title = short(event.title);
  const on = isOn(event);
  const words = on ? k29T('{1} · on now', title) : k29T('{1} · soon', title);
  return {
    id: `event ${event.id}`,
    at: v8EvPos(event),
    act: `event:${event.id}`,
    rank: 3,
    mark: {
      art: html`<circle class="ov-halo swells" r="22"/>${on && EVENT_ART.find(([fits]) => fits.test(about))![1]()}`,
      box: [-18, -16, 18, 4],
    },
    name: v8Pill(`${about.includes('yoga') ? '🧘' : '🎉'} ${words}`, 0, 16, '#c1272d'),
  };
}

export const hospitalLabel = (place: PublicPlace): OverviewLabel => ({
  id: `hospital ${place.name}`,
  at: llXY(place.lat, place.lng),
  act: `place:${plKey(place)}`,
  rank: 4,
  mark: { art: hospitalArt(), box: [-11, -11, 11, 11] },
});
