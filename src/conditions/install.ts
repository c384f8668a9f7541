import { after, late } from '../shell/hooks';
import { addOperations } from '../shell/operations-table';
import * as operations from './operations';

export function installConditions(): void {
  addOperations(operations);
  after(
    'v30Feed',
    'heritage places',
    late(() => import('./heritage/in-feed'), 'heritagePlaces'),
  );
}

const readHeritage = (): void => void import('./heritage/load').then(({ v336Load }) => v336Load());

/** After the first screen, and whenever the link is up again. */
export function startConditions(): void {
  readHeritage();
  after('svInit', 'heritage', readHeritage);
}
