import { PV } from '../../places/catalogue/providers';
import { PL } from '../../places/catalogue/public-places';
import { shelaPlaces } from '../../places/village/printed-map';
import { v347M } from './geometry';
import type { LatLng, SurveyRecord } from './types';

/** Which names belong in a building: from the printed map, from map pins, from business pages, or new ones. */

/** A name with the keys of where it comes from: "sm:sh-012", "place:7", "biz:31" or "new:…". */
export interface BuildingName {
  n: string;
  l: string[];
}

interface Candidate extends BuildingName {
  at?: LatLng;
  src: ('sm' | 'place' | 'biz')[];
  /** Of a name of the printed map: its place, and whether that is only estimated or pinned to a building. */
  sm?: string;
  approx?: boolean;
  pin?: string;
}

export const v347Norm = (text: string): string =>
  text
    .toLowerCase()
    .replaceAll('&', 'and')
    .replace(/[^a-z0-9]/g, '');

const v347Clean = (text: string): string =>
  text
    .replace(/[|,\s]+/g, ' ')
    .trim()
    .slice(0, 100);

/** Every name that is known, by its plain form. */
export function v347Cands(): Map<string, Candidate> {
  const all = new Map<string, Candidate>();
  const add = (
    name: string,
    key: string,
    src: Candidate['src'][number],
    at?: LatLng,
  ): Candidate | undefined => {
    const plain = v347Norm(name);
    if (!plain) return undefined;
    const known = all.get(plain) ?? { n: name.trim(), l: [], src: [] };
    all.set(plain, known);
    if (!known.l.includes(key)) known.l.push(key);
    if (!known.src.includes(src)) known.src.push(src);
    known.at ??= at;
    return known;
  };
  for (const { id, name, lat, lng, approx, _pin } of shelaPlaces()) {
    const known = add(name, `sm:${id}`, 'sm');
    if (known) Object.assign(known, { at: [lat, lng], sm: id, approx: approx && !_pin, pin: _pin });
  }
  for (const { id, ref, status, name, lat, lng } of PL.list ?? [])
    if (id && !ref?.startsWith('sm:') && status !== 'hidden') add(name, `place:${id}`, 'place', [lat, lng]);
  for (const { id, name, lat, lng } of PV.list ?? [])
    if (id) add(name, `biz:${id}`, 'biz', lat != null && lng != null ? [lat, lng] : undefined);
  return all;
}

function v347LinkName(key: string, all: Iterable<Candidate>): string {
  if (key.startsWith('new:')) return key.slice(4);
  for (const { n, l } of all) if (l.includes(key)) return n;
  return key.startsWith('sm:') ? key.slice(3) : 'Name';
}

/** The names that a record holds. */
export function v347Parse({ props }: Pick<SurveyRecord, 'props'>): BuildingName[] {
  const all = [...v347Cands().values()];
  return String(props.links ?? '')
    .split('|')
    .map(group => group.split(',').flatMap(key => key.trim() || []))
    .filter(keys => keys.length)
    .map(l => ({ n: v347LinkName(l[0]!, all), l }));
}

const MOST = 12;
const LONGEST = { name: 100, links: 900 };

const keysOf = ({ l }: BuildingName): string =>
  l.map(key => (key.startsWith('new:') ? `new:${v347Clean(key.slice(4))}` : key)).join(',');

/** Whether one more name still finds room in a record. */
export const namesFit = (names: readonly BuildingName[]): boolean =>
  names.length <= MOST && names.map(keysOf).join('|').length <= LONGEST.links;

/** Names as a record keeps them. What is chosen fits: `namesFit` has seen to it. */
export const namesKept = (names: readonly BuildingName[]): { name: string; links: string } => ({
  name: names
    .map(({ n }) => n)
    .join(' + ')
    .slice(0, LONGEST.name),
  links: names.map(keysOf).join('|'),
});

export interface Suggestion extends BuildingName {
  /** Nothing for a name that is new. */
  of?: Candidate;
  /** Metres from the building, when both places are known. */
  away?: number;
}

const NEAR = 160;

/** What may be meant: by the letters typed so far, else by how near it is. */
export function v347SugList(typed: string, chosen: readonly BuildingName[], from?: LatLng): Suggestion[] {
  const wanted = v347Norm(typed);
  const all = v347Cands();
  const taken = new Set(chosen.map(({ n }) => v347Norm(n)));
  const found = [...all]
    .filter(([plain]) => !taken.has(plain))
    .map(([plain, of]) => ({ plain, of, away: from && of.at ? v347M(from, of.at) : undefined }))
    .filter(({ plain, away = NEAR }) => (wanted ? plain.includes(wanted) : away < NEAR))
    .sort(
      (a, b) =>
        Number(!a.plain.startsWith(wanted)) - Number(!b.plain.startsWith(wanted)) ||
        (a.away ?? 1e6) - (b.away ?? 1e6),
    )
    .slice(0, wanted ? 8 : 6)
    .map(({ of, away }): Suggestion => ({ n: of.n, l: of.l, of, away }));
  const name = v347Clean(typed);
  const isNew = name.length > 1 && !all.has(wanted) && !taken.has(wanted);
  return isNew ? [...found, { n: name, l: [`new:${name}`] }] : found;
}
