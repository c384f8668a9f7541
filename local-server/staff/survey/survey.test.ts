/*
 * Runs the survey through its requests, from recording a house to fetching the whole survey as a
 * zip. `surveyed` gives each test a fresh town with an admin signed in and a short way to the
 * public shapes, so what one test records does not reach the next. The expected lanes and photos
 * come from the records such a town starts with.
 */
import { unzipSync } from 'fflate';
import { expect, test } from 'vitest';
import type { SurveyRecord } from '../../../src/staff/survey/types';
import type { SurveyShapes } from '../../../src/town/survey/types';
import { freshTown } from '../../testing/fresh-town';
import { PHOTO } from '../../testing/photo';

/**
 * One link is printed on the map and the other is a new name, so the test sees both lists filled.
 * There is no `door_ok`, which the first test relies on.
 */
const HOUSE = {
  kind: 'building',
  ref: 'S7',
  public: true,
  lat: -2.29,
  lng: 40.91,
  acc_m: 3,
  props: { links: 'sm:sh-012|new:Mwana’s kitchen' },
};

const photo = (tag: string): FormData => {
  const form = new FormData();
  form.append('tag', tag);
  form.append('photo', new File([PHOTO], 'photo.jpg'));
  return form;
};

async function surveyed() {
  const { ask, signIn } = freshTown();
  const admin = await signIn('admin@zandrel.example');
  const shapes = async () => (await ask<SurveyShapes>('GET api/survey/shapes')).body;
  return { ask, signIn, admin, shapes };
}

test('a record that is sent twice is there once, and the map shows a door only with consent', async () => {
  const { ask, admin, shapes } = await surveyed();
  const before = await shapes();
  const sent = { ...HOUSE, client_id: 'c1' };
  const { id } = (await ask<{ id: number }>('POST api/survey', sent, admin)).body;
  // The same `client_id` has to give back the first id instead of a second record.
  expect((await ask<{ id: number }>('POST api/survey', sent, admin)).body.id).toBe(id);
  await ask(`POST api/survey/${id}/photos`, photo('door'), admin);
  const after = await shapes();
  expect(after.v).not.toBe(before.v);
  expect(after.n).toContainEqual(['S7', -2.29, 40.91, ['sh-012'], ['Mwana’s kitchen']]);
  // The door photo is already stored at this point; only the consent is missing.
  expect(after.d?.some(([house]) => house === 'S7')).toBe(false);

  const agreed = { ...HOUSE, props: { ...HOUSE.props, door_ok: 1 } };
  // The photo is not sent again: a change leaves the stored photos alone, so the door appears
  // through `door_ok` by itself.
  await ask(`PATCH api/survey/${id}`, agreed, admin);
  expect((await shapes()).d?.some(([house]) => house === 'S7')).toBe(true);
  expect(JSON.stringify(await shapes())).not.toMatch(/note|Athman/);
});

test('a lane whose width alone was measured comes with its line', async () => {
  const { shapes } = await surveyed();
  const lanes = new Map((await shapes()).l!.map(lane => [lane.id, lane]));
  // The record brings the width but no line, so `pts` must come from the map's own drawing.
  expect(lanes.get('S-98')).toMatchObject({ w: 1.2, pts: expect.arrayContaining([expect.any(Array)]) });
  expect(lanes.get('S-61')).toEqual({ id: 'S-61', st: 'gone', pts: [] });
});

test('surveyors take the whole survey home; nobody else reads it', async () => {
  const { ask, admin, signIn } = await surveyed();
  expect((await ask('GET api/survey', undefined, await signIn('agent@zandrel.example'))).status).toBe(403);
  const records = (await ask<SurveyRecord[]>('GET api/survey', undefined, admin)).body;
  const { zip } = (await ask<{ zip: string }>('POST api/survey/export-link', {}, admin)).body;
  const files = unzipSync(new Uint8Array(await (await fetch(zip)).arrayBuffer()));
  const map = JSON.parse(new TextDecoder().decode(files['survey.geojson']));
  expect(map.features).toHaveLength(records.length);
  // Nothing is uploaded in this test, so both photos belong to the starting records.
  expect(Object.keys(files).filter(name => name.startsWith('photos/'))).toHaveLength(2);
  // Sixteen minutes, one more than the link lasts.
  await ask('POST test/wait', { ms: 16 * 60_000 });
  expect((await fetch(zip)).status).toBe(404);
});
