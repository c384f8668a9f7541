import './door.css';
import { llXY } from '../../map/units';
import { img } from '../../server/requests/api';
import { html } from '../../shell/markup';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { ST } from '../state';
import { apart } from '../streets/distance';
import { WALK } from '../walking/walk-state';
import { surveyShapes } from './shapes';

/** A door stands so near to where the walk led, in metres. */
const NEAR = 28;

/** Whoever has arrived sees which door it is, where its owner agreed. */
export function showDoor(): void {
  const { to, name } = WALK;
  if (!to) return;
  const [door] = (surveyShapes()?.d ?? [])
    .map(([id, lat, lng, photo]) => ({ photo, away: apart(to, ST.byId.get(id)?.c ?? llXY(lat, lng)) }))
    .filter(({ away }) => away <= NEAR)
    .sort((a, b) => a.away - b.away);
  if (!door) return;
  openSheet(
    html`${sheetHead(html`This is the door`)}<img class="door-p" src="${img(door.photo)}" alt="The door of ${name}"><p class="mut">${name}. Shown with the owner’s agreement.</p>`,
  );
}
