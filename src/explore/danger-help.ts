import type { Danger } from '../places/danger/danger';
import { EVERYWHERE, GIVEN } from '../server/copies/emergency-numbers';
import { type Html, html, label } from '../shell/markup';
import { type Action, call } from '../shell/operations-table';
import { dial } from '../shell/parts/parts';
import type { Word } from '../words';

/** Whom to call in a danger, and the screen that helps then. */

type Way = readonly [sign: string, name: Word, open: Action, more?: Word];

/** The big buttons to call stand there, and below them the town's own lines, the nearest hospital first. */
const EMERGENCY: Way = ['⛑', 'Emergency', call('v335Health', 'sos'), 'Police, fire, ambulance'];
const DOCTOR: Way = ['🩺', 'Doctor & hospital', call('v335Health', 'doc')];
const MECHANIC: Way = ['🛠', 'Boat breakdown', call('v315Mech'), 'Call a mechanic'];
const LOST: Way = ['🧭', 'Lost in the lanes?', call('imLost')];

const WAYS: Record<Danger, readonly Way[]> = {
  fire: [EMERGENCY],
  sea: [EMERGENCY],
  adrift: [EMERGENCY, MECHANIC],
  life: [EMERGENCY],
  police: [EMERGENCY],
  missing: [EMERGENCY],
  hurt: [DOCTOR],
  lost: [LOST],
  help: [EMERGENCY],
};

export const waysOut = (danger: Danger): readonly Way[] => WAYS[danger];

/** Who comes soonest, where the operator has given their number. */
const NEAREST: Partial<Record<Danger, keyof typeof GIVEN>> = {
  sea: 'marine',
  adrift: 'marine',
  life: 'hospital',
  hurt: 'hospital',
  police: 'police',
  missing: 'police',
};

/** The numbers to call, each a button; whoever has only lost the way needs none. */
export function callNow(danger: Danger): Html | false {
  const nearest = NEAREST[danger];
  const { name, phone } = nearest ? GIVEN[nearest] : {};
  return (
    danger !== 'lost' &&
    html`<div class="sr-call">${phone && dial(phone, html`${label(name!)}`, label(name!))}${EVERYWHERE.map(
      one => dial(one, html`Call ${one}`),
    )}</div>`
  );
}
