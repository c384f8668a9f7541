import { storedJson } from '../../shell/storage/stored';
import type { SurveyShapes } from './types';

const kept = storedJson<SurveyShapes | null>('qz-sv', null);

let known: SurveyShapes | undefined;

/** What surveyors have measured, as far as this phone knows. */
export function surveyShapes(): SurveyShapes | undefined {
  const stored = known ? undefined : kept.get();
  if (Array.isArray(stored?.b)) known = stored;
  return known;
}

export function takeShapes(shapes: SurveyShapes): void {
  known = shapes;
  kept.set(shapes);
}

/** For tests: as after a restart. */
export function forgetShapes(): void {
  known = undefined;
}
