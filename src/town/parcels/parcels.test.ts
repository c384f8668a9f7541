/*
 * Runs the land feature against a test server, from the size and price texts to the sheets, the
 * map and its taps. Before each test the server is given the same four plots and `showLand` reads
 * them, so the tests work on `QZV.parcels` as the app fills it. Operations are started by name
 * through `run` or by pressing buttons, and the results are read from the sheet's text, the map
 * layers or the requests that the server received.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installMap } from '../../map/install';
import { mapTap } from '../../map/moving/map-taps';
import { mapLayers, shapesOf } from '../../map/pins/overlay';
import type { MapPoint } from '../../map/types';
import { mk, setBox, vb } from '../../map/view';
import { installPlaces } from '../../places/install';
import { installServer } from '../../server/install';
import { SV } from '../../server/state';
import type { Html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { closeSheet } from '../../shell/sheets/sheets';
import { installTown } from '../install';
import { QZV } from '../living/state';
import { showLand } from './layer';
import { cornersOf } from './parcels';
import { kesShort, sizeText, sizeTextLong } from './size';
import type { Parcel } from './types';

// The rows lie on both sides of the two limits. 2,000 m² is 21,528 sq ft, under an acre; 40,000 m²
// is 9.88 acres and keeps two decimals; 50,000 m² is 12.355 acres, so the short text has one
// decimal and the long one still two.
test.each([
  [2000, '21,528 sq ft', '21,528 sq ft · 0.49 acre · 2,000 m²'],
  [40_000, '9.88 acres', '9.88 acres · 430,556 sq ft · 4.00 ha'],
  [50_000, '12.4 acres', '12.36 acres · 538,195 sq ft · 5.00 ha'],
])('%d square metres are %s', (metres, short, long) => {
  expect([sizeText(metres), sizeTextLong(metres)]).toEqual([short, long]);
});

// Thousands below a million, one decimal below ten million, none from there on.
test.each([
  [950_000, 'KES 950k'],
  [1_500_000, 'KES 1.5M'],
  [12_000_000, 'KES 12M'],
])('a price of %d is short for %s', (price, text) => expect(kesShort(price)).toBe(text));

/** A square plot a hundred feet wide, so many metres east of the first. */
function plot(id: number, east: number, more: Partial<Parcel>): Parcel {
  // 30.48 m is 100 feet. The metres per degree are those of `inMetres` in size.ts, so the area
  // comes back as about 929 m² or 10,000 sq ft.
  const [lat, lng, side] = [-2.293, 40.9125 + east / 111_320, 30.48];
  const [dLat, dLng] = [side / 110_574, side / (111_320 * Math.cos((lat * Math.PI) / 180))];
  return {
    id,
    title: `Plot ${id}`,
    status: 'live',
    poly: [
      [lat, lng],
      [lat, lng + dLng],
      [lat + dLat, lng + dLng],
      [lat + dLat, lng],
    ],
    ...more,
  };
}

const seller = { name: 'Zena', whatsapp: '254700000613' };
/**
 * Plot 2 has no price, and its `area_m2` of 9,000 wins over the boundary of 100 feet a side: it
 * counts as 2.22 acres and is not small. Plot 1 has its price as text, which `priceOf` turns into
 * a number.
 */
const PLOTS = [
  plot(1, 0, { code: 'A1', asking_price: '4900000', seller, verified: { advocate: 'Amina' } }),
  plot(2, 500, { status: 'under_offer', area_m2: 9000, seller }),
  plot(3, 1000, { status: 'sold', seller }),
  plot(4, 1500, { sample: true, asking_price: 8_000_000, seller }),
];

let town: ReturnType<typeof freshTown>;

openWith(installServer, installPlaces, installTown, installMap);

beforeEach(async () => {
  town = freshTown();
  await town.set({ parcels: PLOTS });
  // Must be on before `showLand`, as `parcelsLoad` asks nothing without a server.
  SV.on = true;
  await showLand();
  closeSheet();
});

const sheet = (): string => document.getElementById('sheetInner')!.innerText;

test('somebody finds a plot under an acre and writes to its seller', async () => {
  void run(call('landList'));
  await press('Under 1 acre');
  // The `s` flag lets the dots run across line breaks, so this also checks the order of the rows.
  expect(sheet()).toMatch(/Plot 1.*KES 4\.9M.*Plot 4.*sample/s);
  expect(sheet()).not.toMatch(/Plot [23]/);
  await press('Plot 1');
  // The row first flies to the land and opens the sheet later, and the advocate may come only with
  // the whole record, so the text is awaited.
  await vi.waitFor(() =>
    expect(sheet()).toMatch(/≈ 100 × 100 ft.*KES 4,900,000.*Confirmed by advocate Amina/s),
  );
  expect(QZV.selP).toBe(1);
  // Stands in for the opened window, so that the address of the message can be read from `href`.
  const page = { location: { href: '' } } as Window;
  const open = vi.spyOn(window, 'open').mockReturnValue(page);
  await press('WhatsApp');
  open.mockRestore();
  expect(decodeURIComponent(page.location.href)).toMatch(/254700000613.*I saw Plot 1 \(A1\) on/);
  await vi.waitFor(async () => {
    const told = (await town.received()).filter(({ path }) => path === 'track').map(({ body }) => body);
    // Sorted, so the order of arrival does not matter. The view sends the id as the record has it,
    // while `parcelAsked` turns it into text.
    expect(told.sort()).toEqual(['{"kind":"parcel","parcel":1}', '{"kind":"parcel_wa","parcel":"1"}']);
  });
  closeSheet();
  expect(QZV.selP).toBeNull();
});

test('a list that could not be read does not say that nothing is for sale', async () => {
  // `landList` reads the server only when no parcels are held, so the list from `beforeEach` has
  // to go first.
  QZV.parcels = [];
  town = freshTown();
  SV.on = true;
  await town.fail({ path: 'parcels', status: 500 });
  void run(call('landList'));
  await vi.waitFor(() => expect(sheet()).toContain('Could not load'));
});

test('a sample was checked by nobody, and asks the server nothing', async () => {
  // The id is text here and a number in the record; `isSame` matches the two.
  await run(call('parcelCard', '4'));
  expect(sheet()).toMatch(/SAMPLE/);
  expect(sheet()).not.toMatch(/Checked by|Report/);
  // The slash matters: the reading of the list itself has the path `parcels` and is allowed.
  expect((await town.received()).filter(({ path }) => /^parcels\/|track/.test(path))).toEqual([]);
});

/** What the labels say in a view of that width around a plot. */
function labels(around: Parcel, width: number): string[] {
  setBox(vb, mk(...cornersOf(around)[0]!, width));
  const pins = mapLayers().flatMap(({ pins = [] }) => pins);
  return pins.filter(({ kind }) => kind === 'parcel').map(({ art }) => textIn(art));
}

const textIn = (art: Html): string =>
  shapesOf(art)
    .map(shape => shape.textContent)
    .join('');

test('the map shows what is for sale: close by with a label, from afar as a dot', () => {
  const [first, second] = PLOTS as [Parcel, Parcel];
  expect(labels(first, 1)).toContain('KES 4.9M · 10,000 sq ft');
  // Without a price the label begins with the size.
  expect(labels(second, 1)).toContain('2.22 acres · under offer');
  // Here the plot is too narrow on the screen for its size to be shown, so only price and sample
  // are left.
  expect(labels(first, 39)).toContain('KES 8.0M · sample');
  // A dot has no text, hence the empty label. 700 is the last width at which land is shown, and at
  // 701 there are no pins for it.
  expect(labels(first, 700)).toContain('');
  expect(labels(first, 701)).toEqual([]);
});

test('a tap on bare ground opens the plot that it lies in', async () => {
  const corners = cornersOf(PLOTS[0]!);
  setBox(vb, mk(...corners[0]!, 3));
  // Halfway between opposite corners, so well inside the square.
  const at: MapPoint = [0, 1].map(i => (corners[0]![i]! + corners[2]![i]!) / 2) as MapPoint;
  expect(mapTap({ px: 0, py: 0, at, on: document.body })).toBe(true);
  await vi.waitFor(() => expect(sheet()).toContain('Plot 1'));
  expect(mapTap({ px: 0, py: 0, at: [at[0] - 2, at[1]], on: document.body })).toBe(false);
});
