import '../sheet/actor-sheet.css';
import { around } from '../../../map/moving/home';
import { animateVB } from '../../../map/moving/transitions';
import { M_PER_UNIT } from '../../../map/units';
import { emblem, html, label } from '../../../shell/markup';
import { call, tap } from '../../../shell/operations-table';
import { fact, facts, sheetHead } from '../../../shell/parts/parts';
import { openSheet } from '../../../shell/sheets/sheets';
import { grouped } from '../../../shell/text/text';
import type { Word } from '../../../words';
import { AK } from '../kinds';
import { actorById } from '../model/actors';
import { showMap } from '../sheet/follow';
import { actorHold } from '../sheet/hold';
import { LIFE } from './living-things';

/** What somebody learns about a living thing that they meet on the map. */

/** Which of them have been looked at since the app was opened. */
const lifeSeen = new Set<string>();

/** Their true heights in metres. */
const LIFE_H: Record<string, number> = Object.fromEntries(
  Object.entries(AK).map(([kind, { h }]) => [kind, h]),
);
const heightOf = (kind: string): number => LIFE_H[kind] ?? 1.7;

const LABELS: Record<string, Word> = {
  man: 'Person',
  woman: 'Person',
  child: 'Person',
  fisherman: 'Person',
  yogi: 'Person',
  donkey: 'Working animal',
  cat: 'Animal',
  gull: 'Bird',
  dhow: 'Boat',
  fish: 'Fish',
  turtle: 'Sea turtle',
  crab: 'Crustacean',
};
const lifeKindLabel = (kind: string): Word => LABELS[kind] ?? 'On the map';

const size = (height: number): string =>
  height < 1 ? `${Math.round(height * 100)} cm` : `${grouped(height, 2)} m`;

/** The sheet of a living thing; it stays where it is as long as that is open. */
export function openLife(id: string): void {
  const thing = LIFE.find(one => one.id === id);
  if (!thing) return;
  lifeSeen.add(id);
  const { kind, name, sub, note } = thing;
  openSheet(
    html`<div id="lifeSheet">${sheetHead(label(name), {
      picture: html`<span class="x-square ac-face">${emblem(AK[kind]?.e ?? '📍')}</span>`,
      sub: label(sub),
    })}<p class="x-text">${label(note)}</p>${facts(
      fact('Type', label(lifeKindLabel(kind))),
      fact('Drawn at', html`${size(heightOf(kind))} — true size`),
    )}<div class="x-two"><button class="btn" ${tap('flyToLife', id)}>🧍 Look closer</button><button class="btn" ${tap(
      call('closeSheet'),
      call('setView', 'street'),
    )}>↩ Back to the village</button></div><p class="mut">${lifeSeen.size} of ${LIFE.length} living things identified.</p></div>`,
  );
  actorHold(actorById(id)!);
}

/** The closest view is so many heights of the thing wide, and at least so many map units. */
const CLOSE = { heights: 3.2, least: 0.045 };

/** Flies to a living thing, which waits there until a finger comes down on the map. */
export function flyToLife(id: string): void {
  const actor = actorById(id);
  if (!actor) return;
  showMap();
  actorHold(actor);
  const height = heightOf(actor.kind) / M_PER_UNIT;
  const [x, y] = actor._held!.p;
  animateVB(around([x, y - height / 2], Math.max(CLOSE.least, CLOSE.heights * height)), 1100);
}
