/*
 * Ties the names of the town's operations to the modules that hold them. Each import stands inside
 * a function, so it is the table that sets off the loading, not the reading of this list. Markup
 * and links use the names as strings, as in call('actorCard', id), so a new name has to be changed
 * here, in the module and wherever it is called.
 */
import { operations } from '../shell/operations-table';

export const houses = operations(
  () => import('./houses/building-sheet'),
  ['buildingCard', 'streetCard', 'laneOf', 'releaseSelection'],
);
export const looks = operations(
  () => import('./houses/look-editor'),
  ['lookEdit', 'lookPhoto', 'lookPlain', 'lookSave', 'lookUnphoto'],
);
export const walk = operations(
  () => import('./walking/walk'),
  ['endWalk', 'walkPickPin', 'walkPinAt', 'fromPhone'],
);
export const follow = operations(() => import('./walking/walk-follow'), ['walkOnGps']);
export const bar = operations(() => import('./walking/walk-bar'), ['v312Voice']);
export const directions = operations(
  () => import('./walking/directions'),
  ['xRoute', 'k29Walk', 'xDir', 'xDirSearch', 'walkFromMenu', 'xTripGo', 'xTripJetty', 'xTripLast'],
);
export const panel = operations(
  () => import('./walking/walk-panel'),
  [
    'v344W',
    'whereToAgain',
    'v344WS',
    'v344WClose',
    'v344Pick',
    'v344Go',
    'v344Boat',
    'chooseBoatClass',
    'chooseBoatKind',
    'v344BoatGo',
    'v344Donkey',
  ],
);
export const trail = operations(() => import('./heritage/trail'), ['planTrail', 'trailStop', 'endTrail']);
export const atDoor = operations(() => import('./houses/at-door'), ['k21CodeAsk', 'typeDoorCode', 'atPlate']);
export const plates = operations(() => import('./houses/door-plate'), ['k21Plate']);
/**
 * A link to a friend also ends here, with the friend's code as the argument.
 */
export const live = operations(() => import('./living/presence/live-sheet'), ['openLiveSheet']);
/**
 * Both names stand in the third argument, which gives a name together with its treatment, so the
 * plain list is empty.
 */
export const sharing = operations(() => import('./living/presence/share'), [], {
  goLive: 'taken back',
  stopLive: 'taken back',
});
/**
 * friendRemove brings the question that asks for a second tap.
 */
export const friends = operations(
  () => import('./living/presence/friends'),
  ['addFriend', 'saveOwnName', 'shareCode'],
  { friendAccept: 'taken back', friendRemove: { asks: 'Tap again to remove' } },
);
export const looking = operations(() => import('./living/presence/look-sheet'), ['openAvatar', 'pickLook'], {
  saveAvatar: 'quiet',
});
export const actorEditor = operations(
  () => import('./living/editor/editor'),
  ['actorNew', 'actorEdit', 'actorButton', 'actorRead', 'actorClear', 'actorSave', 'actorDelete'],
);
export const actorPath = operations(
  () => import('./living/editor/pick-route'),
  ['actorPickRoute', 'actorPickDone', 'actorPickUndo'],
);
export const figures = operations(() => import('./living/sheet/actor-sheet'), ['actorCard']);
/**
 * Only these two are reached by name; other modules import showMap, startRun and actorUnfollow
 * directly.
 */
export const following = operations(() => import('./living/sheet/follow'), ['actorFollow', 'actorSim']);
/**
 * openClock comes first: clockSlide and clockShow read the form that it builds.
 */
export const dayClock = operations(
  () => import('./living/sheet/day-clock'),
  ['openClock', 'clockSlide', 'clockShow', 'clockLive'],
);
/**
 * It goes on by name to openLife for an id that begins with "lf-", and to actorCard for others, so
 * both have to stay in the table.
 */
export const linkedFigure = operations(() => import('./living/sheet/linked'), ['actorLinked']);
export const livingThings = operations(() => import('./living/life/life-sheet'), ['openLife', 'flyToLife']);
export const couriers = operations(
  () => import('./living/courier/courier'),
  ['practiceOrders', 'followCourier'],
);
export const parcels = operations(() => import('./parcels/parcels'), ['parcelFly', 'parcelOpen']);
export const parcelSheet = operations(() => import('./parcels/parcel-sheet'), ['parcelCard', 'parcelAsked']);
export const land = operations(() => import('./parcels/land-list'), ['landList', 'landSize', 'sellLand']);

export const plaques = operations(
  () => import('./plaques/plaques'),
  ['scanCode', 'openScan', 'scanTyped', 'openTreasure', 'plaqueCard', 'hiddenFound'],
);

export const plaquesOnMap = operations(() => import('./plaques/layer'), ['drawPlaques']);
