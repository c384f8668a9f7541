/*
 * Turns the survey state in SVY into two extra map layers: one with shapes, then one with pins.
 * Both are built anew from SVY on each call of withSurvey, which hands the given layers back
 * untouched while survey mode is off. Recorded places are held as latitude and longitude, so they
 * pass through llXY before they are drawn, while the outlines of the town's own buildings and
 * lanes are drawn from their points without it. Taps on recorded marks lead to the operation
 * svyEdit.
 */
import { outlinePoints } from '../../map/geometry';
import { markTaps } from '../../map/moving/map-taps';
import type { MapLayer, Pin } from '../../map/pins/overlay';
import type { MapPoint } from '../../map/types';
import { llXY, M_PER_UNIT } from '../../map/units';
import { fx } from '../../map/view';
import { type Html, html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { ST } from '../../town/state';
import { kindOf } from './fields';
import { SVY } from './state';

/** What was recorded and what is being drawn, on the map. */

const path = (points: readonly Readonly<MapPoint>[], closed: boolean): string =>
  `${points.map(([x, y], i) => `${i ? 'L' : 'M'}${fx(x)} ${fx(y)}`).join('')}${closed ? 'Z' : ''}`;

/** The building or lane that the open record is about. */
function v347SVG(): Html | undefined {
  // The id is sought among the buildings first, and among the lanes only when no building has it.
  // An empty or unknown id draws nothing.
  const building = SVY.sel ? ST.byId.get(SVY.sel) : undefined;
  const lane = building || !SVY.sel ? undefined : ST.sById.get(SVY.sel);
  if (!building && !lane) return undefined;
  const shape = building ? path(outlinePoints(building.pts), true) : path(lane!.pts, false);
  return html`<path class="svy-sel ${lane && 'lane'}" d="${shape}"/>`;
}

function fixMark(): Html | undefined {
  if (!SVY.fix) return undefined;
  const [x, y] = llXY(SVY.fix.lat, SVY.fix.lng);
  // The accuracy is in metres and the drawing in map units, hence the division for the radius.
  return html`<circle class="svy-acc" cx="${fx(x)}" cy="${fx(y)}" r="${fx(SVY.fix.acc / M_PER_UNIT)}"/>`;
}

/**
 * A street is a line and stays open; a ring of another kind is closed back to its first corner.
 */
const shapes = (): Html[] =>
  SVY.list.flatMap(({ id, kind, ring }) =>
    ring
      ? html`<g class="pin" data-svy="${id}"><path class="svy-r ${kind === 'street' && 'lane'}" d="${path(
          ring.map(at => llXY(...at)),
          kind !== 'street',
        )}"/></g>`
      : [],
  );

/**
 * Only records without a ring become pins, since shapes draws the others. The test against null
 * lets a coordinate of 0 through.
 */
const points = (): Pin[] =>
  SVY.list.flatMap(({ id, kind, ring, lat, lng }) =>
    !ring && lat != null && lng != null
      ? {
          kind: 'svy',
          id: String(id),
          at: llXY(lat, lng),
          always: true,
          art: html`<circle class="svy-d" r="9"/><text class="svy-e" y="3.6">${kindOf(kind)[0]}</text>`,
        }
      : [],
  );

export function withSurvey(layers: MapLayer[]): MapLayer[] {
  if (!SVY.on) return layers;
  const corners = SVY.corners.map(([lat, lng]) => llXY(lat, lng));
  // Two corners make only a stroke, so an outline closes from its third corner on. A line never
  // closes, however many points it has.
  const closed = SVY.mode === 'outline' && corners.length > 2;
  return [
    ...layers,
    {
      name: 'survey',
      art: html`${shapes()}${v347SVG()}${fixMark()}${
        corners.length > 1 && html`<path class="svy-new ${closed && 'area'}" d="${path(corners, closed)}"/>`
      }`,
    },
    {
      name: 'survey points',
      pins: [
        ...points(),
        ...corners.map((place, i) => ({
          kind: 'corner',
          id: String(i),
          at: place,
          always: true,
          art: html`<circle class="svy-k" r="7"/><text class="svy-e" y="3.2">${i + 1}</text>`,
        })),
        ...(SVY.fix
          ? [
              {
                kind: 'surveyor',
                id: '',
                at: llXY(SVY.fix.lat, SVY.fix.lng),
                always: true,
                art: html`<circle class="svy-me" r="7"/>`,
              },
            ]
          : []),
      ],
    },
  ];
}

/** A record on the map opens with a tap. */
export const recordTaps = (): void => {
  // Outside survey mode a tap on a record does nothing.
  markTaps.svy = id => (SVY.on ? call('svyEdit', id) : undefined);
};
