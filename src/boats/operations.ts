import { operations } from '../shell/operations-table';

export const onMap = operations(() => import('./map/live-boats'), ['btJettyTap', 'btBoatTap']);
export const taxi = operations(
  () => import('./taxi/taxi'),
  [
    'openBoat',
    'btTab',
    'btEnd',
    'btSwap',
    'btClass',
    'btKind',
    'btSeats',
    'btPayBy',
    'btFold',
    'btTyped',
    'btSoftRedraw',
  ],
);

export const ride = operations(() => import('./taxi/ride-view'), ['btRideView', 'btCaptainChat']);

export const ridePoll = operations(() => import('./taxi/ride-poll'), ['btPoll']);

export const rideActions = operations(
  () => import('./taxi/ride-actions'),
  ['btRequest', 'btCancel', 'btPay', 'btRate', 'btAgain', 'btShare'],
);

export const shareOffer = operations(() => import('./taxi/share-offer'), ['v343ShareAsk']);

export const sos = operations(() => import('./taxi/sos'), ['btSOS', 'btAlert', 'btSosChat']);

export const followTrip = operations(() => import('./taxi/follow-trip'), ['btFollowTrip']);

export const sharedRuns = operations(
  () => import('./taxi/runs'),
  ['btBookRun', 'btStanding', 'btStandingGo'],
);

export const boatPass = operations(
  () => import('./taxi/pass'),
  ['btBuy', 'btAmount', 'btBuyGo', 'btPayBoat'],
);
