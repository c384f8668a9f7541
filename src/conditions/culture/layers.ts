import { renderMap } from '../../map/commit';
import type { Pin } from '../../map/pins/overlay';
import { llXY } from '../../map/units';
import { vb, vis } from '../../map/view';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { now } from '../../shell/clock';
import { html } from '../../shell/markup';
import { funStoriesLoad } from '../shop-pictures/stories';
import { FUN } from './state';
import type { CultureSound } from './types';

/** Sounds and stories on the map. */

const FRESH = 3 * 60_000;

/** Asks for the sounds, at most every three minutes unless it must be now. */
export async function funLayersLoad(force = false): Promise<void> {
  if (!SV.on || (!force && now() - FUN.nAt < FRESH)) return;
  FUN.nAt = now();
  FUN.sounds = await api<CultureSound[]>('GET', 'sounds').catch(() => []);
  renderMap();
}

/** Wider views, in map units, show none; so far outside the view they are still drawn. */
const WIDEST = 90;
const AROUND = 20;

const pin = (id: string, lat: number, lng: number, emoji: string, says: string): Pin => ({
  kind: 'fun',
  id,
  at: llXY(lat, lng),
  says,
  box: [-14, -14, 14, 14],
  art: html`${emoji === '📖' && html`<circle r="14" fill="none" stroke="#d9487a" stroke-width="2"/>`}<circle r="11" fill="#fff" stroke="#8a1f24" stroke-width="1.6"/><text class="emo" y="4.4" font-size="12">${emoji}</text>`,
});

function pins(): Pin[] {
  const sounds = FUN.sounds.map(({ id, lat, lng, title }) => pin(`sound:${id}`, lat, lng, '🔊', title));
  const stories = FUN.stories.flatMap(({ lat, lng, name }, at) =>
    lat === undefined || lng === undefined ? [] : [pin(`story:${at}`, lat, lng, '📖', name)],
  );
  const [x, y, w, h] = vis(vb);
  return [...sounds, ...stories].filter(
    ({ at }) => at[0] > x - AROUND && at[0] < x + w + AROUND && at[1] > y - AROUND && at[1] < y + h + AROUND,
  );
}

/** Adds them to the places of the map. */
export function withCulture(places: Pin[]): Pin[] | undefined {
  void funLayersLoad();
  void funStoriesLoad();
  return vb[2] > WIDEST ? undefined : [...places, ...pins()];
}
