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
  life: [EMERGENCY, DOCTOR],
  police: [EMERGENCY],
  missing: [EMERGENCY],
  hurt: [DOCTOR],
  lost: [LOST],
  help: [EMERGENCY, LOST],
};

export const waysOut = (danger: Danger): readonly Way[] => WAYS[danger];

/** Who can come, by the name of their line, and for whom. */
const HOSPITAL = { name: /hospital/i, when: 'Ill, hurt or bitten: {1}' } as const;
const RESCUE = { name: /marine|sea rescue/i, when: 'In trouble on the water: {1}' } as const;
const POLICE = { name: /police/i, when: 'Followed, threatened or robbed: {1}' } as const;

const NEAREST: Partial<Record<Danger, typeof HOSPITAL | typeof RESCUE | typeof POLICE>> = {
  sea: RESCUE,
  adrift: RESCUE,
  life: HOSPITAL,
  hurt: HOSPITAL,
  police: POLICE,
  missing: POLICE,
};

/** All lines that this phone knows, whoever comes soonest first: what was understood may be wrong. */
export const linesFor = (danger: Danger): (EmergencyNumber & { when: Word })[] =>
  [...new Set([NEAREST[danger], HOSPITAL, POLICE, RESCUE])].flatMap(who => {
    const line = who && townNumbers().find(({ name }) => who.name.test(name));
    return line ? { ...line, when: who.when } : [];
  });

/** The numbers to call, each a button; whoever has only lost the way needs none. */
export function callNow(danger: Danger): Html | false {
  const lines = linesFor(danger).map(({ name, phone }) =>
    dial(phone, html`${serverText(name)}`, serverText(name)),
  );
  const everywhere = EVERYWHERE.map(one => dial(one, html`Call ${one}`));
  // Nobody calls the hospital first because of a fire.
  const all = NEAREST[danger] ? [...lines, ...everywhere] : [...everywhere, ...lines];
  return danger !== 'lost' && html`<div class="sr-call">${all}</div>`;
}
