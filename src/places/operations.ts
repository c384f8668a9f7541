import { operations, ready } from '../shell/operations-table';
import { xPlace, xPlaceClose } from './place-sheet';
import { k30Like, k30Walk } from './pop-actions';
import { k30FromMap, k30Open, k30Pop, k30PopClose } from './pop-card';
import { k31Go } from './pop-gallery';
import { addContact, xSave } from './saved';

export const cards = ready({
  xPlace,
  xPlaceClose,
  xSave,
  addContact,
  k30Pop,
  k30FromMap,
  k30Open,
  k30PopClose,
  k30Like,
  k30Walk,
  k31Go,
});

export const detail = operations(() => import('./detail'), ['openDetail', 'guideAdd']);

export const business = operations(
  () => import('./business'),
  ['openShop', 'shopChat', 'openFoodNow', 'openOpenNow'],
);

export const gallery = operations(() => import('./gallery'), ['openGallery', 'galStep', 'galAt', 'galClose']);

export const village = operations(() => import('./village'), ['openShelaPlace', 'smInvite', 'openBizCard']);

export const directory = operations(
  () => import('./directory'),
  ['openShelaDirectory', 'smDirFilter', 'smDirRes'],
);

export const findIt = operations(() => import('./find-it'), ['startFindIt', 'findItEnd']);

export const credits = operations(() => import('./credits'), ['xCredits']);

export const cardButtons = operations(() => import('./card-actions'), ['v40Save']);

export const captions = operations(() => import('./pop-caption'), ['k37SharePhoto']);

export const areaCard = operations(() => import('./area-pop'), ['k30V9Pop']);

export const share = operations(() => import('./share'), ['shareThing']);

export const extras = operations(() => import('./place-extras'), ['shopChecked', 'shopOwners']);
