import type { Danger } from '../places/danger/danger';
import { EVERYWHERE, townNumbers } from '../server/copies/emergency-numbers';
import type { EmergencyNumber } from '../server/types';
import { type Html, html } from '../shell/markup';
import { type Action, call } from '../shell/operations-table';
import { dial } from '../shell/parts/parts';
import { serverText } from '../shell/text/words';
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

const RESCUE = /marine|sea rescue/i;
const HOSPITAL = /hospital/i;
const POLICE = /police/i;

/** Who comes soonest, by the name of their line. */
const NEAREST: Partial<Record<Danger, RegExp>> = {
  sea: RESCUE,
  adrift: RESCUE,
  life: HOSPITAL,
  hurt: HOSPITAL,
  police: POLICE,
  missing: POLICE,
};

/** Their line, where this phone knows it; all of them where nobody knows yet who has to come. */
export const linesFor = (danger: Danger): EmergencyNumber[] =>
  (danger === 'help' ? [HOSPITAL, RESCUE, POLICE] : [NEAREST[danger]]).flatMap(
    who => townNumbers().find(({ name }) => who?.test(name)) ?? [],
  );

/** The numbers to call, each a button; whoever has only lost the way needs none. */
export function callNow(danger: Danger): Html | false {
  return (
    danger !== 'lost' &&
    html`<div class="sr-call">${linesFor(danger).map(({ name, phone }) =>
      dial(phone, html`${serverText(name)}`, serverText(name)),
    )}${EVERYWHERE.map(one => dial(one, html`Call ${one}`))}</div>`
  );
}
