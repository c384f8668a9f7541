import { after, around, before, late } from '../shell/hooks';
import { addOperations } from '../shell/operations-table';
import { withWish } from './captains/chosen';
import { installJettyPins } from './map/jetty-pins';
import * as operations from './operations';
import { boatFields } from './pages/boat-fields';

export function installBoats(): void {
  addOperations(operations);
  installPages();
  installBooking();
}

const blocks = () => import('./pages/place-blocks');

/** The pages of boats, where their trips and jetties are looked at. */
function installPages(): void {
  after('mergeServerItems', 'boat fields', boatFields);
  after('xPlaceHTML', 'on the boat', late(blocks, 'onTheBoat'));
  after('xPlaceHTML', 'boats from here', late(blocks, 'boatsFromHere'));
  around(
    'v30Grid',
    'boats row',
    late(() => import('./pages/discover-row'), 'withBoats'),
  );
  after('svInit', 'boats that sell trips', () => {
    setTimeout(() => void import('./pages/fleet').then(({ v327Fleet }) => v327Fleet()), FLEET_AFTER);
  });
}

const FLEET_AFTER = 2500;

const aboard = () => import('./booking/aboard');
const note = () => import('./booking/aboard-note');

/** What booking a trip of a boat asks, and what its business reads. */
function installBooking(): void {
  after('timesLeft', 'before a flight', late(aboard, 'beforeFlight'));
  after('v42BookHTML', 'people and food on board', late(aboard, 'peopleAndFood'));
  after('v42BookHTML', 'children on board', late(aboard, 'childrenOnBoard'));
  before('v42CartAdd', 'people and food on board', late(note, 'notePeopleAndFood'));
  before('v42CartAdd', 'children on board', late(note, 'noteChildren'));
}
