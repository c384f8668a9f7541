import { after, late } from '../shell/hooks';

const readHeritage = (): void => void import('./heritage/load').then(({ v336Load }) => v336Load());

export function installConditions(): void {
  after(
    'v30Feed',
    'heritage places',
    late(() => import('./heritage/in-feed'), 'heritagePlaces'),
  );
  // The link is up, at the start or again.
  after('svInit', 'heritage', readHeritage);
}

/** After the first screen: what the phone kept shows before the server answers. */
export const startConditions = readHeritage;
