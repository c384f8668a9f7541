/*
 * Turns a short list of findings in the lanes into full survey rows for a sample town. RECORDS
 * gives each finding just the fields that set it apart, while at, house and photo build its
 * position, outline and pictures. sampleSurvey then lays each record over a set of defaults, draws
 * an id from the town and puts the row in an admin's name. The rows are returned and not stored,
 * so placing them in the town is up to the caller.
 */
import type { LatLng } from '../../../src/staff/survey/types';
import { nextId, type RowOf, type Town } from '../../store/town';

type KeptSurvey = RowOf<'survey'>;

/** What admins have recorded in the lanes of Shela so far. */

type Row = Partial<KeptSurvey> & Pick<KeptSurvey, 'kind'>;

const at = (lat: number, lng: number): Pick<KeptSurvey, 'lat' | 'lng'> => ({ lat, lng });

/** A house that runs north to south, so many metres wide and deep. */
function house([lat, lng]: LatLng, wide: number, deep: number): LatLng[] {
  // Half of each side goes from metres to degrees. A house 9 wide and 7 deep gets up = 3.5 /
  // 110574 = 0.0000317 and across = 4.5 / 111230 = 0.0000405, so its first corner lies that far
  // south and west of the centre. The second divisor fits places near the equator, since a degree
  // of longitude shrinks towards the poles.
  const [up, across] = [deep / 2 / 110_574, wide / 2 / 111_230];
  // The corners run south-west, south-east, north-east, north-west, and the first is not repeated
  // at the end. Seven decimals keep about a centimetre.
  return [
    [lat - up, lng - across],
    [lat - up, lng + across],
    [lat + up, lng + across],
    [lat + up, lng - across],
  ].map(([a, b]) => [Number(a!.toFixed(7)), Number(b!.toFixed(7))]);
}

const photo = (tag: string, file: string) => ({ tag, photo: `/uploads/${file}.webp` });

/**
 * A record has either a point from at or a ring, not both. Measures in props are strings, such as
 * '1.4', and links joins its entries with a bar.
 */
const RECORDS: Row[] = [
  {
    kind: 'building',
    ref: 'S1026',
    ...at(-2.2940534, 40.915693),
    acc_m: 2.4,
    name: 'House of the Blue Shutters',
    note: 'The shutters are green now.',
    props: { use: 'guest house', floors: '3', roof: 'terrace with makuti', links: 'sm:sh-020', door_ok: 1 },
    photos: [photo('door', 'door-sea')],
  },
  {
    kind: 'building',
    ref: 'S599',
    ...at(-2.2939189, 40.9157545),
    acc_m: 3.1,
    name: 'Zafarani House + Saffron roof kitchen',
    note: '',
    props: { use: 'home', links: 'sm:sh-022|new:Saffron roof kitchen', door_ok: 1 },
    photos: [photo('door', 'door-arch')],
  },
  {
    kind: 'building',
    ring: house([-2.2927959, 40.9139047], 9, 7),
    acc_m: 3.8,
    note: 'New since the last rains.',
    props: { use: 'home', floors: '1', roof: 'iron sheet' },
  },
  {
    // The map drew it too small.
    kind: 'building',
    ref: 'S1',
    acc_m: 2.9,
    props: { use: 'hotel', floors: '2' },
    ring: [
      [-2.2944, 40.916306],
      [-2.294566, 40.916318],
      [-2.2945756, 40.916182],
      [-2.2944096, 40.91617],
    ],
  },
  {
    kind: 'street',
    name: 'Behind the gardens',
    acc_m: 4.2,
    props: { state: 'new', width_m: '1.4', surface: 'sand' },
    ring: [
      [-2.2975224, 40.9140052],
      [-2.297441, 40.914301],
      [-2.297334, 40.9146028],
    ],
  },
  {
    kind: 'street',
    ref: 'S-61',
    ...at(-2.29541, 40.9124172),
    note: 'This is somebody’s yard.',
    props: { state: 'gone' },
  },
  {
    kind: 'street',
    ref: 'S-98',
    ...at(-2.295242, 40.9125996),
    props: { state: 'wide', width_m: '1.2', surface: 'sand' },
  },
  ...[
    [-2.2926, 40.9138],
    [-2.29265, 40.91392],
    [-2.29272, 40.91406],
  ].map(
    ([lat, lng]): Row => ({ kind: 'tree', ...at(lat!, lng!), props: { tree: 'coconut', height_m: '11' } }),
  ),
  { kind: 'land', ring: house([-2.2932, 40.9156], 16, 12), props: { land: 'garden' } },
  {
    kind: 'business',
    name: 'Fundi Juma',
    ...at(-2.29411, 40.91562),
    acc_m: 5,
    props: { business_kind: 'Tailor', cat: 'shop', hours: 'mon-sat 08:00-18:00' },
  },
  { kind: 'item', ...at(-2.29402, 40.91574), props: { item: 'water tap' } },
  { kind: 'note', ...at(-2.29437, 40.91601), note: 'At high tide the last metres are under water.' },
];

export function sampleSurvey(town: Town): KeptSurvey[] {
  // The first admin in the town counts as the finder; without one the rows carry 0.
  const person = town.people.find(({ role }) => role === 'admin')?.id ?? 0;
  // The record is spread last, so what it names wins over the defaults. The water tap, for
  // example, keeps its own point and props but gets acc_m null and public false, because only
  // buildings start out public. ring has no default and stays undefined for points.
  return RECORDS.map(row => ({
    id: nextId(town),
    person,
    client_id: '',
    name: '',
    ref: '',
    note: '',
    props: {},
    public: row.kind === 'building',
    acc_m: null,
    lat: null,
    lng: null,
    photos: [],
    ...row,
  }));
}
