import { plAll } from '../../places/catalogue/public-places';
import { shelaPlaces } from '../../places/village/printed-map';
import { after } from '../../shell/hooks';
import { html } from '../../shell/markup';
import { $, insert } from '../../shell/page';
import { tag, tags } from '../../shell/parts/parts';
import { ST } from '../../town/state';
import { surveyShapes } from '../../town/survey/shapes';
import { pInPoly } from '../geometry';
import { llXY } from '../units';

/** Who is in a building: places of the printed map, then public places, then what else surveyors have found there. */
export function v348Inside(id: string): string[] {
  const house = ST.byId.get(id);
  if (!house) return [];
  const printed = shelaPlaces().filter(place => place._pin === id || (!place.approx && place._bid === id));
  const open = plAll().filter(({ lat, lng }) => pInPoly(...llXY(lat, lng), house.pts));
  const found = surveyShapes()?.n?.find(([building]) => building === id)?.[4] ?? [];
  return [...new Set([...[...printed, ...open].map(({ name }) => name), ...found])];
}

/** The sheet of a building names all that its title does not. */
function listInside(id: string): void {
  const head = $('bldSheet')?.querySelector('.sheet-h');
  const title = head?.querySelector('h2')?.textContent;
  const others = v348Inside(id).filter(name => name !== title);
  if (!head || !others.length) return;
  insert(head, 'after', html`<h3>In this building</h3>${tags(others.map(name => tag(name)))}`);
}

export function installInside(): void {
  after('buildingCard', 'names inside', (_, id) => listInside(id));
}
