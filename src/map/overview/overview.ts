import './overview.css';
import { plAll } from '../../places/catalogue/public-places';
import { EVENTS, readEvents } from '../../places/events';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { wait } from '../../shell/clock';
import { after, around } from '../../shell/hooks';
import { nothing } from '../../shell/markup';
import { $ } from '../../shell/page';
import { inSlices } from '../../shell/slices';
import { S } from '../../shell/state';
import { readOutToday } from '../../town/boats/out-today';
import { renderArrivals, renderMap } from '../commit';
import { wholeMap } from '../engine';
import { MC } from '../mc';
import { type MapLayer, type Pin, showsIslands } from '../pins/overlay';
import { vb, vis } from '../view';
import { featuredDhow, type Landing, sailsAhead, type Today, v9Sunset } from './now-pills';
import { eventLabel, hospitalLabel, v8Live } from './overview-events';
import { airportLabel, islandLabels, type OverviewLabel, v8Towns, withRoom } from './overview-labels';
import { installWays, v8Planes, v8Runway, v8Water } from './overview-ways';
import { v9Float, v9Layer } from './rafts';

/** From a certain width on, the map shows the islands as a whole: names, boats and planes in place of the pins. */

/** From which width on the map is an overview, and what that tells. */
export const V8 = {
  /** Widest view that still shows the town in detail, in map units. */
  OV: 40,
  /** The fish that boats bring, and the boats that take guests together. */
  catches: [] as Today['catches'],
  sails: [] as Today['sails'],
};

/** Whether the map is seen from far away. */
export const v8Ov = (): boolean => vb[2] > V8.OV;

/** Changes once for each fifth of a doubling of the width: names find their room anew. */
const v9Zb = (): number => Math.round(5 * Math.log2(vb[2]));

/** Beyond these widths there is no room: for events, for what travels on the channel, for villages. */
const EVENTS_W = 200;
const TRAFFIC_W = 330;
const VILLAGES_W = 500;

const hospitals = (): OverviewLabel[] =>
  plAll()
    .filter(({ cat, kind, name }) => cat === 'health' && /hospital/i.test(`${kind} ${name}`))
    .map(hospitalLabel);

const asPin = ({ id, at, mark, name, act, under = id }: OverviewLabel): Pin => ({
  kind: act ? 'ov' : 'mark',
  id: act ?? id,
  at,
  art: mark?.art ?? nothing,
  name: name && { ...name, slides: true },
  namedWith: under,
});

/** All names on the overview in their order, a few at a time. */
function labelGroups(k: number): (() => OverviewLabel[])[] {
  const near = vb[2] <= TRAFFIC_W;
  return [
    () => islandLabels(k),
    ...(near ? [() => [airportLabel()], v9Float, hospitals] : []),
    ...v8Towns().map(town => () => town().filter(({ rank }) => rank === 0 || vb[2] <= VILLAGES_W)),
    ...(near ? [() => v9Sunset({ ...V8, events: EVENTS.all }, k), featuredDhow] : []),
    ...(vb[2] <= EVENTS_W ? v8Live(EVENTS.all).map(event => () => [eventLabel(event)]) : []),
  ];
}

/** To measure a text for the first time takes a slow phone long: it is done a few names at a time before any is needed. */
export function measureNames(): Promise<void> {
  const groups = labelGroups(vis(vb)[4]);
  return inSlices(() => {
    groups.pop()?.();
    return groups.length > 0;
  });
}

/** All that stands on the overview, the lowest layer first. */
function overviewLayers(): MapLayer[] {
  const k = vis(vb)[4];
  const near = vb[2] <= TRAFFIC_W;
  const labels = withRoom(
    labelGroups(k).flatMap(group => group()),
    k,
  );
  return [
    { name: 'runway', art: v8Runway(1 / k) },
    ...(near ? [{ name: 'boats', art: v8Water() }] : []),
    { name: 'overview names', pins: labels.map(asPin) },
    ...(near ? [{ name: 'planes', art: v8Planes() }] : []),
  ];
}

/** Layers whose names the overview places itself. */
const OWN_NAMES = ['names', 'waters'];

/** Whether the overlay was last built as an overview, and for which width. */
const built = { overview: false, bucket: 0 };

let waiting: ReturnType<typeof setTimeout> | undefined;
const SETTLED = 160;

const isSeen = (): boolean => v8Ov() && !MC.moving && S.tab === 'ramani' && !document.hidden;

/** Builds the overview anew when it is shown: what it tells has changed. */
function v8Draw(): void {
  if (isSeen()) renderMap();
}

function follow(): void {
  clearTimeout(waiting);
  if (v8Ov() !== built.overview) renderMap();
  else if (built.overview && v9Zb() !== built.bucket) waiting = setTimeout(v8Draw, SETTLED);
}

async function v8LoadEvents(): Promise<void> {
  if (!SV.on) return;
  const [catches, sails] = await Promise.all([
    api<Landing[]>('GET', 'catches').catch(() => V8.catches),
    sailsAhead(),
    readEvents(),
    readOutToday().catch(() => {}),
  ]);
  Object.assign(V8, { catches, sails });
  v8Draw();
}

export function installOverview(): void {
  installWays();
  showsIslands.give(v8Ov);
  around('heritageSVG', 'overview', next => (v8Ov() ? [] : next()));
  around('placesSVG', 'overview', (next, part) => (v8Ov() ? [] : next(part)));
  after('mapLayers', 'overview', layers => {
    Object.assign(built, { overview: v8Ov(), bucket: v9Zb() });
    $('mapsvg')!.classList.toggle('v8o', built.overview);
    return built.overview
      ? [...layers.filter(({ name }) => !OWN_NAMES.includes(name)), ...overviewLayers()]
      : [...layers, v9Layer()];
  });
  after('applyVB', 'overview', follow);
  after('dropFeed', 'overview', () => {
    if (isSeen()) void renderArrivals();
  });
}

const FIRST_EVENTS = 1800;
const PATIENCE = 2500;
const EVENTS_EVERY = 15 * 60_000;
const MINUTE = 60_000;

export function startOverview(): void {
  // A slow line, or one that comes later, finds the events too.
  after('svInit', 'events', () => {
    if (performance.now() > FIRST_EVENTS) void v8LoadEvents();
  });
  // They let the map go first, unless a bad line keeps it waiting.
  setTimeout(() => void Promise.race([wholeMap, wait(PATIENCE)]).then(v8LoadEvents), FIRST_EVENTS);
  setInterval(() => void v8LoadEvents(), EVENTS_EVERY);
  setInterval(v8Draw, MINUTE);
}
