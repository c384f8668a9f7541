/*
 * Draws the step for how the guests reach the town: where they come from, which way they travel,
 * and then what depends on that way. The chips send the name of a field and its value to
 * planTravel. The keys of HOW are stored as the mode, and the same keys find the offer in BOAT.
 */
import { type Html, html } from '../../shell/markup';
import { on, self, tap, value } from '../../shell/operations-table';
import type { Word } from '../../words';
import type { TripPlan } from '../trip-plan/types';
import { chip, chips, signed, tick } from './choices';

/** How the guests come to the town. */

const FROM: Word[] = ['Nairobi', 'Mombasa', 'Malindi', 'Abroad', 'Elsewhere'];

const HOW: Record<string, [sign: string, name: Word]> = {
  flight: ['✈', 'Flight to Manda (ZDL)'],
  bus: ['🚌', 'Bus or car to Mokowe'],
  own: ['🚗', 'My own way'],
  agent: ['🙋', 'Ask the team to book it'],
};

/**
 * Only these two ways have a boat to offer. For the others, or before a way is chosen, the lookup
 * gives undefined and no box is drawn.
 */
const BOAT: Record<string, Word> = {
  flight: 'Meet me at the airport with a boat to my stay',
  bus: 'A boat from Mokowe jetty to my stay',
};

export function travelStep({ travel }: TripPlan): Html {
  const { from, mode = '', boat, flight = '' } = travel;
  // The boat counts as wanted until it is refused: undefined and true both tick the box, and only
  // false clears it.
  return html`<h3>Getting here</h3>${chips(
    'Coming from',
    FROM.map(town => chip(town, from === town, tap('planTravel', 'from', town))),
  )}${chips(
    'How|travel',
    Object.entries(HOW).map(([key, name]) =>
      chip(signed(name), mode === key, tap('planTravel', 'mode', key)),
    ),
  )}${BOAT[mode] && tick(BOAT[mode], boat !== false, on('change', 'planBoat', self))}${
    mode === 'flight' &&
    html`<label class="field">Flight number and time, if you know them<input value="${flight}" maxlength="60" autocomplete="off" ${on('input', 'planFlight', value)}></label>`
  }<p class="mut">Flights and buses are booked with the airline or bus company — our team can do it for you if you ask.</p>`;
}
