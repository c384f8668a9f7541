/*
 * Holds the sample doors and recognises their photos. The table serves two readers: shareFinds
 * shows the doors but skips the why, while readDoor compares a photo with the stored pictures and
 * answers with style and why.
 */
import type { DoorStyle } from '../../../../src/conditions/culture/types';
import { pictureIn } from '../../../media/known-pictures';
import { PICTURES } from '../../files';

/** Doors that people of the sample town have found: the drawing, what its carving tells, and where it stands. */
export const DOORS: [
  picture: string,
  style: string,
  why: string,
  who: string,
  note: string,
  lat: number,
  lng: number,
][] = [
  [
    'chain',
    'Swahili',
    'a chain runs along the frame and a rosette stands at its head',
    'Halima S.',
    'The chain keeps the luck inside, says the boy who lives there.',
    -2.2697,
    40.9019,
  ],
  [
    'arch',
    'Indian (Gujarati)',
    'the lintel is an arch and the panels have brass bosses',
    'Priya',
    'An arch like a rising sun. Merchants lived here.',
    -2.2712,
    40.9009,
  ],
  [
    'dark',
    'Omani',
    'a straight heavy lintel and a thick post in the middle',
    'Omar',
    'Darkened with oil every Ramadan.',
    -2.2681,
    40.9013,
  ],
  [
    'sea',
    'Modern',
    'the carving is old, the paint is not',
    'Elena',
    'Painted like the boat.',
    -2.2938,
    40.9142,
  ],
  ['green', 'Swahili', 'diamonds along the whole frame', 'Jonas', 'The cat comes with it.', -2.2724, 40.9003],
  [
    'open',
    'Not sure',
    '',
    'Mwanaidi',
    'Open doors mean: come and greet. I greeted, and there was tea.',
    -2.2929,
    40.9136,
  ],
];

/**
 * Both shareFinds and readDoor build the name here, so the picture shown and the picture compared
 * are the same file.
 */
export const doorFile = (picture: string): string => `door-${picture}.webp`;

/** What is known of the carving in a photo, when it is one of these. */
export async function readDoor(photo: Uint8Array): Promise<DoorStyle> {
  // Keeps the order of DOORS, so a position in this list is also the row of the door:
  // 'door-arch.webp' is at 1 and gives the Gujarati style. Without a match the position is -1,
  // there is no row, and the answer is an empty object. A door that has no why, like the open one,
  // ends the same way even when it is recognised.
  const files = DOORS.map(([picture]) => doorFile(picture));
  const found = await pictureIn(photo, files, name => PICTURES.read(name));
  const [, style = '', why] = DOORS[files.indexOf(found ?? '')] ?? [];
  return why ? { style, why } : {};
}
