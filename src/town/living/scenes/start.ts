/*
 * Hooks onto `actorsAll` so that the yoga classes follow its other actors.
 */
import { after } from '../../../shell/hooks';
import { v8EventActors } from './yoga-days';

export function startScenes(): void {
  after('actorsAll', 'yoga days', actors => [...actors, ...v8EventActors()]);
}
