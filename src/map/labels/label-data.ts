import { SM_COLORS, SM_EMO } from '../../places/catalogue/tables';
import type { ShelaPlace } from '../../places/types';
import { shelaPlaces, smMatchItem } from '../../places/village/printed-map';
import { hookPoint } from '../../shell/hooks';
import { placeEmph } from '../../town/streets/link';
import { mcListed } from '../ground/houses';
import { MC } from '../mc';
import type { PlaceLabel } from '../types';

const isEstimate = (place: ShelaPlace): boolean => place.approx && !place._pin;

function labelOf(p: ShelaPlace): PlaceLabel {
  const h = isEstimate(p) ? undefined : MC.byPlace.get(p.id);
  const it = smMatchItem(p);
  return {
    p,
    h,
    it,
    ap: isEstimate(p),
    em: placeEmph(p),
    col: SM_COLORS[p.industry] ?? '#9e5a26',
    emo: SM_EMO[p.industry] ?? '📍',
    x: h ? h.c[0] : p.x,
    y: h ? h.c[1] : p.y,
    nm: p.name.length > 24 ? `${p.name.slice(0, 23)}…` : p.name,
  };
}

/** Gathers the labels of the printed-map places, and marks what the painters and labels ask of each house. */
export const mcLabelData = hookPoint('mcLabelData', (): void => {
  MC.pl = shelaPlaces()
    .map(labelOf)
    .sort((a, b) => Number(b.em) - Number(a.em) || a.p.no - b.p.no);
  MC.placeItems = new Set(MC.pl.flatMap(label => label.it?.id ?? []));
  for (const house of MC.B) {
    house.ghost = !!house.gen && !!house.place && isEstimate(house.place);
    house.listed = mcListed(house);
  }
}, ['thinning']);
