import { operations } from '../shell/operations-table';

export const houses = operations(
  () => import('./building-sheet'),
  ['buildingCard', 'streetCard', 'laneOf', 'releaseSelection'],
);

export const looks = operations(
  () => import('./look-editor'),
  ['lookEdit', 'lookPhoto', 'lookPlain', 'lookUnphoto', 'lookSave'],
);
