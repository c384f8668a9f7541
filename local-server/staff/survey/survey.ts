/*
 * Keeps the records that surveyors make in the lanes and hands them out as one zip. The record
 * routes check the right, read the body through `fieldsIn`, and pass additions, changes and
 * deletions on to `followSurvey`, so that the public places keep up. The export takes two steps: a
 * route stores a key with an end time, and the page then finds that key and packs photos and
 * GeoJSON. Both parts of the zip name photos through `photoName`, which ties them together.
 */
import { randomBytes } from 'node:crypto';
import { strToU8, zipSync } from 'fflate';
import { html } from 'hono/html';
import { SURVEY_KINDS } from '../../../src/staff/survey/kinds';
import type { LatLng, SurveyRecord } from '../../../src/staff/survey/types';
import { allowed, surveyor } from '../../accounts/rights';
import { type Ask, type Routes, refuse } from '../../asking/ask';
import { degrees, flag, oneOf, text } from '../../asking/fields';
import type { Pages } from '../../asking/folder';
import { marked, stillAs } from '../../asking/mark';
import { page } from '../../asking/page';
import { keepPhoto, readPicture } from '../../media/uploads';
import { followSurvey } from '../../places/public/kept-places';
import { type Personal, stays } from '../../store/personal';
import { nextId, type Town } from '../../store/town';
import { type KeptSurvey, surveyOf } from './kept-survey';

declare module '../../store/town' {
  interface Town {
    /** Where the whole survey can be fetched for a while. */
    survey_exports?: { key: string; until: number }[];
  }
}

/** What admins record in the lanes. */

export const surveyRoutes: Routes = {
  'GET survey': (ask): SurveyRecord[] => {
    allowed(ask, surveyor);
    return surveyOf(ask.town).toReversed().map(recordFor(ask.town));
  },
  'POST survey': (ask): { id: number } => {
    const person = allowed(ask, surveyor).id;
    const client_id = text(ask.body, 'client_id');
    // A phone that has lost the answer sends the record again.
    const known = client_id && surveyOf(ask.town).find(record => record.client_id === client_id);
    // Answers with the first id and leaves the kept record as it is; a change has to come through
    // PATCH.
    if (known) return { id: known.id };
    const record: KeptSurvey = { ...fieldsIn(ask), id: nextId(ask.town), person, client_id, photos: [] };
    surveyOf(ask.town).push(record);
    followSurvey(ask.town, record);
    return { id: record.id };
  },
  'PATCH survey/:id': (ask): { id: number } => {
    const record = recordOf(ask);
    // It may have waited for signal since yesterday: say which one.
    const called = record.name || record.ref;
    // Held against `written(record)`, the same view that `recordFor` marks when it sends a record
    // out. If the two differed, unchanged records would look changed.
    stillAs(
      ask.body,
      written(record),
      undefined,
      called ? `“${called}” has been changed meanwhile` : undefined,
    );
    // `fieldsIn` leaves `ring` out when none was sent, so the old outline has to be cleared first
    // or it would stay. The id, person, `client_id` and photos are not among the fields and
    // survive. If `fieldsIn` refuses, nothing has been assigned yet.
    Object.assign(record, { ring: undefined }, fieldsIn(ask));
    followSurvey(ask.town, record);
    return { id: record.id };
  },
  'DELETE survey/:id': ask => {
    const record = recordOf(ask);
    followSurvey(ask.town, record, true);
    ask.town.survey = surveyOf(ask.town).filter(one => one !== record);
  },
  'POST survey/:id/photos': async ask => {
    const record = recordOf(ask);
    const tag = text(ask.body, 'tag');
    // The picture is awaited before the push, so an upload that fails leaves no entry behind.
    record.photos.push({ tag, photo: await keepPhoto(ask, ask.body.photo) });
  },
  'POST survey/export-link': (ask): { zip: string } => {
    allowed(ask, surveyor);
    const key = randomBytes(18).toString('base64url');
    // Ended links are cleared away whenever a new one is made; those still open go on working
    // beside it.
    const open = (ask.town.survey_exports ?? []).filter(({ until }) => until > Date.now());
    ask.town.survey_exports = [...open, { key, until: Date.now() + EXPORT_LASTS }];
    return { zip: `${ask.base}/survey-export/${key}` };
  },
};

const EXPORT_LASTS = 15 * 60_000;

export const surveyPages: Pages = {
  'GET /survey-export/:key': (c, open) => {
    const link = open.town.survey_exports?.find(({ key }) => key === c.req.param('key'));
    // An unknown key and an ended one get the same answer. The time is checked here because an
    // ended link stays in the list until the next export is asked for.
    if (!link || link.until < Date.now())
      return c.html(page('This link has ended', html`<p>Ask for the export again in the app.</p>`), 404);
    const photos = surveyOf(open.town).flatMap(record =>
      record.photos.flatMap(({ tag, photo }, at) => {
        const bytes = readPicture(open.store, photo);
        // A picture that cannot be read is left out of the zip. `at` still counts it, so the names
        // of the others go on matching those in the GeoJSON.
        return bytes ? [[photoName(record, tag, at, photo), bytes] as const] : [];
      }),
    );
    // Level 0 stores the files without compressing them, which saves work on photos that are
    // already compressed.
    const files = { 'survey.geojson': strToU8(geoJson(open.town)), ...Object.fromEntries(photos) };
    return c.body(new Uint8Array(zipSync(files, { level: 0 })), 200, {
      'Content-Type': 'application/zip',
      'Content-Disposition': 'attachment; filename="survey.zip"',
    });
  },
};

/** The map keeps what was measured; whoever did it takes their name along. */
export const surveyPersonal: Personal = stays('survey');

/**
 * Checks the right before it looks, so the routes that use it need no check of their own.
 */
const recordOf = (ask: Ask): KeptSurvey => {
  allowed(ask, surveyor);
  const id = Number(ask.params.id);
  return (
    surveyOf(ask.town).find(record => record.id === id) ?? refuse(404, 'This record is not here any more')
  );
};

/**
 * The thumbnail's name is derived from the photo's: `a.jpg` becomes `a_t.jpg`. `by` is undefined
 * when the person is no longer in the town.
 */
const recordFor =
  (town: Town) =>
  (record: KeptSurvey): SurveyRecord => ({
    id: record.id,
    ...marked(written(record)),
    photos: record.photos.map(({ tag, photo }) => ({ tag, thumb: photo.replace(/\.(\w+)$/, '_t.$1') })),
    by: town.people.find(({ id }) => id === record.person)?.name,
  });

/**
 * Leaves out what a surveyor does not edit. As photos are not part of it, a new photo does not
 * make somebody else's open edit count as outdated.
 */
const written = ({ id, person, client_id, photos, ...record }: KeptSurvey) => record;

const MOST_POINTS = 400;

function fieldsIn({ body }: Ask): Omit<KeptSurvey, 'id' | 'person' | 'client_id' | 'photos'> {
  const { lat, lng, ring, acc_m } = body;
  // `!= null` lets 0 count as a place. A point or an outline is enough, but one of them has to be
  // there; with an outline alone, `lat` and `lng` are kept as null.
  const placed = lat != null || lng != null;
  if (!placed && !ring) refuse(400, 'Say where it is on the map');
  return {
    kind: oneOf(body, 'kind', SURVEY_KINDS),
    name: text(body, 'name'),
    ref: text(body, 'ref'),
    note: text(body, 'note', 'long'),
    props: propsIn(body.props),
    public: flag(body, 'public'),
    acc_m: typeof acc_m === 'number' && acc_m >= 0 ? acc_m : null,
    lat: placed ? degrees(body, 'lat', 90) : null,
    lng: placed ? degrees(body, 'lng', 180) : null,
    ...(ring ? { ring: ringIn(ring) } : {}),
  };
}

function ringIn(ring: unknown): LatLng[] {
  if (!Array.isArray(ring) || ring.length < 2 || ring.length > MOST_POINTS)
    return refuse(400, `A line has 2 to ${MOST_POINTS} points`);
  // `degrees` reads a named field from an object, so each number is wrapped in one. A corner that
  // is no list goes in as undefined and meets the same check.
  return ring.map(corner => {
    const [lat, lng] = Array.isArray(corner) ? corner : [];
    return [degrees({ lat }, 'lat', 90), degrees({ lng }, 'lng', 180)];
  });
}

/**
 * Up to 40 entries are taken and the 41st refuses the request. Keys are cut to 30 characters, so
 * two long keys that begin alike become one and the later value stays. Numbers remain numbers;
 * everything else is read as text.
 */
function propsIn(props: unknown): KeptSurvey['props'] {
  if (props == null) return {};
  const entries = typeof props === 'object' ? Object.entries(props) : [];
  if (entries.length > 40) refuse(400, 'This is more than a record holds');
  return Object.fromEntries(
    entries.map(([key, value]) => [
      key.slice(0, 30),
      typeof value === 'number' ? value : text({ key: value }, 'key', 'long'),
    ]),
  );
}

/**
 * The first photo of record 12 with the tag `front door` becomes `photos/12-1-frontdoor.jpg`. The
 * position keeps two photos with the same tag apart, and a slash in a tag cannot open another
 * folder.
 */
const photoName = ({ id }: KeptSurvey, tag: string, at: number, photo: string): string =>
  `photos/${id}-${at + 1}-${tag.replace(/\W/g, '')}.${photo.split('.').at(-1)}`;

/**
 * GeoJSON puts the longitude first, the other way round from the records.
 */
const lngLat = ([lat, lng]: LatLng): [number, number] => [lng, lat];

function geometry({ kind, ring, lat, lng }: KeptSurvey): object {
  if (!ring) return { type: 'Point', coordinates: [lng, lat] };
  const line = ring.map(lngLat);
  if (kind === 'street') return { type: 'LineString', coordinates: line };
  // A GeoJSON polygon has to end where it began, so the first corner is repeated: four recorded
  // corners give five positions.
  return { type: 'Polygon', coordinates: [[...line, line[0]]] };
}

const geoJson = (town: Town): string =>
  JSON.stringify(
    {
      type: 'FeatureCollection',
      features: surveyOf(town).map(record => {
        // `props` is spread first below, so an entry in it called `name` or `kind` cannot replace
        // the record's own.
        const { id, kind, name, ref, note, props, acc_m, photos } = record;
        return {
          type: 'Feature',
          id,
          geometry: geometry(record),
          properties: {
            ...props,
            kind,
            name,
            ref,
            note,
            acc_m,
            photos: photos.map(({ tag, photo }, at) => photoName(record, tag, at, photo)),
          },
        };
      }),
    },
    null,
    1,
  );
