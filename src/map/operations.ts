/*
 * Registers the map's operations by name. Those in `views` are imported with this module; the
 * other groups pass a function that imports theirs, so their names are listed as strings and must
 * match what those modules export.
 */
import { operations, ready } from '../shell/operations-table';
import { goHome } from './moving/home';
import { setLevel, zoomStep } from './moving/transitions';

export const views = ready({ zoomStep, setLevel, goHome });

export const position = operations(() => import('./gps/gps'), ['centreMe']);

export const flights = operations(
  () => import('./moving/fly-to'),
  ['flyToItem', 'flyToBiz', 'flyToShela', 'bldFly', 'v8Fly', 'flyToPoint', 'openStreetMap', 'setView'],
);

export const search = operations(() => import('./map-search'), ['openMapSearch', 'msRes']);

export const offline = operations(() => import('./offline-pack'), ['goOffline']);

export const picker = operations(
  () => import('./picker/picker'),
  ['QZPICK', 'qzpickSet', 'qzpickMe', 'qzpickCancel'],
);
