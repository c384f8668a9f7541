import { operations } from '../shell/operations-table';

export const houses = operations(
  () => import('./building-sheet'),
  ['buildingCard', 'streetCard', 'laneOf', 'releaseSelection'],
);

export const looks = operations(
  () => import('./look-editor'),
  ['lookEdit', 'lookPhoto', 'lookPlain', 'lookUnphoto', 'lookSave'],
);

export const walk = operations(() => import('./walk'), ['walkGo', 'endWalk', 'walkPickPin', 'walkPinAt']);
export const follow = operations(() => import('./walk-follow'), ['walkOnGps']);
export const bar = operations(() => import('./walk-bar'), ['v312Voice']);

export const directions = operations(
  () => import('./directions'),
  [
    'xRoute',
    'k29Walk',
    'xDir',
    'xDirSearch',
    'walkFromMenu',
    'xTripSheet',
    'xTripGo',
    'xTripJetty',
    'xTripLast',
  ],
);

export const panel = operations(
  () => import('./walk-panel'),
  [
    'v344W',
    'v344WAgain',
    'v344WS',
    'v344WClose',
    'v344Pick',
    'v344Go',
    'v344Boat',
    'v344Class',
    'v344Kind',
    'v344BoatGo',
    'v344Donkey',
  ],
);

export const trail = operations(() => import('./trail'), ['planTrail', 'trailStop', 'endTrail']);
