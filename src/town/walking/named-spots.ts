import { mcPlaceXY } from '../../map/ground/place-at';
import type { MapPoint } from '../../map/types';
import { llXY } from '../../map/units';
import { PL_CAT, PL_EMO } from '../../places/catalogue/place-types';
import { plAll, plKey } from '../../places/catalogue/public-places';
import { SM_EMO } from '../../places/catalogue/tables';
import { shelaPlaces } from '../../places/village/printed-map';
import { joined } from '../../shell/text/text';
import { k29T, serverText, wholeText } from '../../shell/text/words';
import { jetties, jettyXY } from '../boats/jetties';
import { HERITAGE, herXY } from '../heritage/heritage';
import { xXY } from '../streets/distance';
import { surveyShapes } from '../survey/shapes';
import type { WalkTarget } from './walk-search';

/** A place with a name: a printed-map place, a jetty, a heritage site, a public place or a listing. */
interface NamedSpot extends Omit<WalkTarget, 'x' | 'y'> {
  at: () => MapPoint | null;
  /** What it is also called: its kind. */
  also?: string;
  area?: string;
  /** Its number on the printed map. */
  no?: number;
  /** What it is, by its id. */
  sm?: string;
  her?: string;
  plc?: string;
}

/** Every place with a name that is no listing. */
export function* namedSpots(): Generator<NamedSpot> {
  for (const place of shelaPlaces())
    yield {
      n: place.name,
      s: joined(k29T('No. {1}', place.no), 'Shela'),
      e: SM_EMO[place.industry] ?? '📍',
      at: () => mcPlaceXY(place),
      area: 'Shela',
      no: place.no,
      sm: place.id,
    };
  const landing = k29T('Jetty');
  for (const jetty of jetties())
    yield {
      n: wholeText(jetty.name),
      s: landing,
      e: '⚓',
      at: () => jettyXY(jetty),
      also: `${jetty.name} ${landing} boat`,
    };
  for (const site of HERITAGE)
    yield { n: site.n, s: k29T('Heritage'), e: '🏛', at: () => herXY(site), her: site.n };
  for (const place of plAll()) {
    const { name, area, kind = '' } = place;
    const n = wholeText(name);
    const type = PL_CAT[place.cat];
    const what = type ? k29T(type) : '';
    const also = `${name} ${what} ${kind} ${serverText(kind)}`;
    const e = place.emoji || (PL_EMO[place.cat] ?? '📍');
    yield { n, s: joined(what, area), e, at: () => xXY(place), also, area, plc: plKey(place) };
  }
  for (const [id, lat, lng, , names = []] of surveyShapes()?.n ?? [])
    for (const n of names) yield { n, s: k29T('House {1}', id), e: '🏠', at: () => llXY(lat, lng) };
}
