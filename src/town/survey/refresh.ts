import { renderMap } from '../../map/commit';
import { labelsDue } from '../../map/labels/labels';
import { MC } from '../../map/mc';
import { mcInvalidate } from '../../map/tiles/tile-cache';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { now } from '../../shell/clock';
import { actorsAll } from '../living/model/actors';
import { stReset } from '../streets/model';
import { withSurveys } from './merge';
import { renewTown } from './renew';
import { surveyShapes, takeShapes } from './shapes';
import type { SurveyShapes } from './types';

const PAUSE = 300_000;
let askedAt = 0;

/** Fetches what surveyors have measured since; everybody's map follows. */
export async function svyShapesRefresh(atOnce = false): Promise<void> {
  if (!SV.on || (!atOnce && now() - askedAt < PAUSE)) return;
  askedAt = now();
  const shapes = await api<SurveyShapes>('GET', `survey/shapes?t=${askedAt}`).catch(() => undefined);
  if (!Array.isArray(shapes?.b) || shapes.v === surveyShapes()?.v) return;
  takeShapes(shapes);
  withSurveys();
  // A town that nobody has seen yet is built with it.
  if (!MC.ready) return stReset();
  await renewTown();
  // Figures find their ways again, through the new lanes.
  for (const actor of actorsAll()) actor._r = undefined;
  mcInvalidate();
  labelsDue();
  renderMap();
}

const LOOK_EVERY = 60_000;
let looking = false;

export function keepShapesFresh(): void {
  void svyShapesRefresh(true);
  if (looking) return;
  looking = true;
  setInterval(() => document.hidden || void svyShapesRefresh(), LOOK_EVERY);
}
