/*
 * Turns the survey's records into the compact shapes that the public map draws: buildings, lanes,
 * trees, names and doors. `shapesOf` runs one reader for each sort of shape over the records of
 * the fitting kind, and a reader that returns undefined leaves its record out. The route then adds
 * a short hash of the result. The map's own lanes are decoded on first need and kept in `drawn`
 * for later requests.
 */
import { createHash } from 'node:crypto';
import townFile from '../../../src/data/town.json?raw';
import { outlinePoints } from '../../../src/map/geometry';
import { xyLL } from '../../../src/map/units';
import type { LatLng } from '../../../src/staff/survey/types';
import { stDecode } from '../../../src/town/streets/decode';
import type { SurveyShapes } from '../../../src/town/survey/types';
import type { TownFile } from '../../../src/town/types';
import type { Routes } from '../../asking/ask';
import type { Town } from '../../store/town';
import { type KeptSurvey, surveyOf } from './kept-survey';

/** What everybody's map takes over from the survey: no notes, no names of surveyors, no photos but agreed doors. */

export const shapeRoutes: Routes = {
  'GET survey/shapes': ({ town }): SurveyShapes => {
    const shapes = shapesOf(town);
    // The hash is taken before `v` is added, so it depends on the shapes alone: the same shapes
    // give the same 12 characters, and a change in them gives others.
    const v = createHash('sha1').update(JSON.stringify(shapes)).digest('base64url').slice(0, 12);
    return { v, ...shapes };
  },
};

const shapesOf = (town: Town): Omit<SurveyShapes, 'v'> => {
  const records = surveyOf(town);
  const all = <T>(kind: KeptSurvey['kind'], read: (record: KeptSurvey) => T | undefined): T[] =>
    records
      .filter(record => record.kind === kind)
      .map(read)
      .filter(shape => shape !== undefined);
  // Buildings are read three times, so one record can give an outline, names and a door, or just
  // one of these.
  return {
    b: all('building', buildingIn),
    l: all('street', laneIn),
    t: all('tree', treeIn),
    n: all('building', record => namesIn(town, record)),
    d: all('building', doorIn),
  };
};

/** A building that the map lacks gets a number of its own. */
const numberOf = ({ ref, id }: KeptSurvey): string => ref || `V${id}`;

/**
 * An outline needs at least three corners; with fewer, the record can still give names or a door.
 */
const buildingIn = (record: KeptSurvey) =>
  record.ring && record.ring.length > 2
    ? { id: numberOf(record), ring: record.ring, mosque: record.props.use === 'mosque' || undefined }
    : undefined;

let drawn: Map<string, LatLng[]> | undefined;

/** A lane as the map has it. */
function drawnLane(id: string): LatLng[] | undefined {
  // The town file is parsed once in the life of the process. A path without an id in `sid` goes by
  // its position, so the fourth one would be `P3`.
  if (!drawn) {
    const { paths, sid = [] } = (JSON.parse(townFile) as TownFile).street;
    drawn = new Map(
      paths.map((record, i) => [sid[i] || `P${i}`, outlinePoints(stDecode(record, 1)).map(xyLL)]),
    );
  }
  return drawn.get(id);
}

/** Records that only describe a lane change nothing about it. */
function laneIn(record: KeptSurvey): NonNullable<SurveyShapes['l']>[number] | undefined {
  // A lane that is gone needs only the `ref` of the one to remove; without it there is nothing to
  // take away. Otherwise the recorded line goes first, and the map's own line steps in when just a
  // width was measured for a known lane. A missing or zero width becomes undefined, so a record
  // with neither line nor width gives no shape.
  const { ref, ring, props } = record;
  if (props.state === 'gone') return ref ? { id: ref, st: 'gone', pts: [] } : undefined;
  const w = Number(props.width_m) || undefined;
  const pts = ring ?? (w && ref ? drawnLane(ref) : undefined);
  return pts && pts.length > 1
    ? { id: ref || `V-${record.id}`, st: String(props.state ?? ''), pts, w }
    : undefined;
}

const PALMS = ['palm', 'coconut', 'doum'];

/**
 * The last number is 1 for the trees in `PALMS` and 0 for others. Compared with null because 0 is
 * a valid degree.
 */
const treeIn = ({ lat, lng, props }: KeptSurvey): [number, number, number] | undefined =>
  lat === null || lng === null ? undefined : [lat, lng, Number(PALMS.includes(String(props.tree)))];

/** The corners of an outline have a middle, also when nobody tapped one. */
function pointOf({ lat, lng, ring = [] }: KeptSurvey): LatLng | undefined {
  if (lat !== null && lng !== null) return [lat, lng];
  if (!ring.length) return undefined;
  // The plain average of the corners: latitudes -2, -2, -4 and -4 give -3.
  const middle = (i: 0 | 1) => ring.reduce((sum, corner) => sum + corner[i], 0) / ring.length;
  return [middle(0), middle(1)];
}

function namesIn(town: Town, record: KeptSurvey): NonNullable<SurveyShapes['n']>[number] | undefined {
  const at = pointOf(record);
  // `sm:sh-012|new:Kitchen` gives two groups of one key each. Commas part the keys within a group,
  // and empty keys and groups fall away.
  const groups = String(record.props.links ?? '')
    .split('|')
    .map(keys => keys.split(',').filter(Boolean))
    .filter(keys => keys.length);
  if (!record.public || !at || !groups.length) return undefined;
  // A group with an `sm:` key counts as printed and gives that key's rest, here `sh-012`. Only
  // groups without one go on to `others`, where the first key alone is looked up and an unknown
  // name is dropped.
  const printed = groups.flatMap(keys => keys.find(key => key.startsWith('sm:'))?.slice(3) ?? []);
  const others = groups
    .filter(keys => !keys.some(key => key.startsWith('sm:')))
    .flatMap(([key = '']) => nameOf(town, key) ?? []);
  return [numberOf(record), ...at, printed, others];
}

function nameOf(town: Town, key: string): string | undefined {
  // Cut at the first colon only, so a new name may contain colons itself.
  const [kind, id = ''] = [key.slice(0, key.indexOf(':')), key.slice(key.indexOf(':') + 1)];
  if (kind === 'new') return id;
  return kind === 'biz' ? town.businesses.find(business => String(business.id) === id)?.name : undefined;
}

function doorIn(record: KeptSurvey): NonNullable<SurveyShapes['d']>[number] | undefined {
  const at = pointOf(record);
  // The latest photo tagged `door` wins, and without `door_ok` none is looked for.
  const door = record.props.door_ok ? record.photos.findLast(({ tag }) => tag === 'door') : undefined;
  return door && at ? [numberOf(record), ...at, door.photo] : undefined;
}
