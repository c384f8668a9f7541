/*
 * Joins each printed-map place with its listing and its house into one record in MC.pl, so that
 * label code finds colour, name and position ready. It reads MC.byPlace and MC.B, so the houses
 * must be laid out before it runs.
 */
import { SM_COLORS, SM_EMO } from '../../places/catalogue/tables';
import type { CatalogueItem, ShelaPlace } from '../../places/types';
import { listingsByName, shelaPlaces } from '../../places/village/printed-map';
import { hookPoint } from '../../shell/hooks';
import { isEmphasised } from '../../town/streets/link';
import { mcListed } from '../ground/houses';
import { MC } from '../mc';
import type { PlaceLabel } from '../types';

const isEstimate = (place: ShelaPlace): boolean => place.approx && !place._pin;

function labelOf(p: ShelaPlace, it?: CatalogueItem): PlaceLabel {
  // An estimated place goes without a house even if one was made for it, so its label stands at
  // the place's own point.
  const h = isEstimate(p) ? undefined : MC.byPlace.get(p.id);
  return {
    p,
    h,
    it,
    ap: isEstimate(p),
    em: isEmphasised(p, it),
    col: SM_COLORS[p.industry] ?? '#9e5a26',
    emo: SM_EMO[p.industry] ?? '📍',
    x: h ? h.c[0] : p.x,
    y: h ? h.c[1] : p.y,
    nm: p.name.length > 24 ? `${p.name.slice(0, 23)}…` : p.name,
  };
}

/** Gathers the labels of the printed-map places, and marks what the painters and labels ask of each house. */
export const mcLabelData = hookPoint('mcLabelData', (): void => {
  const listingOf = listingsByName();
  MC.pl = shelaPlaces()
    .map(place => labelOf(place, listingOf(place)))
    .sort((a, b) => Number(b.em) - Number(a.em) || a.p.no - b.p.no);
  // itemLabels skips these ids: a listing already shown by its place gets no second badge.
  MC.placeItems = new Set(MC.pl.flatMap(label => label.it?.id ?? []));
  for (const house of MC.B) {
    house.ghost = !!house.gen && !!house.place && isEstimate(house.place);
    house.listed = mcListed(house);
  }
}, ['thinning']);
