/*
 * Lays out the Quick screen as data: sections of tiles, each with the operation that its tap runs.
 * The hook point starts from the list at the end, and features put their sections in at the named
 * steps. Sections with nothing to show are dropped by the reader of the list; those with a place
 * are always drawn, and the rest form the long list, from which the shortcuts are picked, too.
 */
import type { Word } from '../../words';
import { hookPoint } from '../hooks';
import { type Html, html } from '../markup';
import { type Action, call, tap } from '../operations-table';

/** What people do most, as tiles. Features add theirs by steps. */

export interface QuickTile {
  /** Icon name. */
  icon: string;
  /** Its English name is also the key under which uses and shortcuts are kept. */
  name: Word;
  /**
   * Runs along with quickUsed, which counts the tap under the tile's name.
   */
  action: Action;
}

export interface QuickSection {
  title?: Word;
  /**
   * May be empty: the section is then shown only if it has something to stand under them.
   */
  tiles: QuickTile[];
  /** What stands under its tiles. */
  more?: Html | false;
  /** Always shown, over the shortcuts or at the foot; the others are the long list behind them. */
  place?: 'top' | 'foot';
}

/**
 * The same name in two sections is one shortcut with one count, and the first such tile is taken.
 * Repeated tiles therefore have to agree in icon and action, as both of Boat taxi do.
 */
export const tile = (icon: string, name: Word, action: Action): QuickTile => ({ icon, name, action });

const experiences: QuickSection = {
  title: 'Experiences',
  tiles: [
    tile('sunset', 'Sunset sail', call('k23Sail', 'sunset')),
    tile('dhow', 'Sail', call('v341Home', 'boats')),
    tile('anchor', 'Private sail', call('k23Sail', 'sunset', '', 'private')),
    tile('boat', 'Boat taxi', call('openBoat')),
    tile('fish', 'Fishing', call('openOpenFish')),
    tile('lotus', 'Yoga', call('hireService', 'trainer')),
    tile('compass', 'Tour guides', call('hireService', 'guide')),
    tile('siwa', 'Events', call('openEvents')),
    tile('door', 'Culture', call('funHub')),
  ],
};

/**
 * None of these is in the default order, so they join the shortcuts only when tapped or chosen.
 * One tap on Essentials puts it before a Boat taxi that was never tapped.
 */
const planAndGo: QuickSection = {
  title: 'Plan & go',
  tiles: [
    tile('tide', 'Tide & boats', call('v3Tide')),
    tile('plane', 'Arrival day', call('v3Arrive')),
    tile('scroll', 'Essentials', call('v3Ess')),
    tile('walk', 'Audio walks', call('v3Walks')),
  ],
};

const getAround: QuickSection = {
  title: 'Get around',
  tiles: [
    tile('boat', 'Boat taxi', call('openBoat')),
    tile('dhow', 'Sail', call('v341Home', 'boats')),
    tile('fish', 'Fishing', call('openOpenFish')),
    tile('dhow', 'Hire a boat', call('xBoatHire')),
    tile('plane', 'Airport boat', call('airportOpen')),
    tile('walk', 'Walk me', call('xDir')),
  ],
};

/**
 * Names are compared whole, so Sunset has a count and a place of its own, apart from Sunset sail.
 */
const zandrelNow: QuickSection = {
  title: 'Zandrel now',
  tiles: [
    tile('tide', 'Tides', call('openTide')),
    tile('minaret', 'Prayer times', call('openPrayer')),
    tile('sunset', 'Sunset', call('funSunset')),
    tile('siwa', 'Events', call('openEvents')),
    tile('fish', 'Fresh fish', call('fishOpen')),
    tile('clock', 'Shela by the hour', call('openClock')),
    tile('search', 'Search map', call('xSearchOpen')),
    tile('plus', 'Add to the map', call('actorNew')),
  ],
};

const doAndBuy: QuickSection = {
  title: 'Do & buy',
  tiles: [
    tile('shopzandrel', 'Shop Zandrel', call('shopZandrel')),
    tile('kofia', 'Services', call('hireOpen')),
    tile('door', 'Culture', call('funHub')),
    tile('scroll', 'Plan with Yavo', call('go', 'mpango')),
    tile('house', 'Shela directory', call('openShelaDirectory')),
    tile('tag', 'Land for sale', call('landList')),
  ],
};

/**
 * Offline map is the sixteenth name of the default order and 15 tiles stand first, so a newcomer
 * finds it there only when a tile before it, such as Festival, is missing.
 */
const help: QuickSection = {
  title: 'Help',
  tiles: [
    tile('buoy', 'Emergency', call('openSOS')),
    tile('chat', 'WhatsApp us', call('waChat')),
    tile('download', 'Offline map', call('goOffline')),
    tile('plaque', 'Scan a plaque', call('openScan')),
    tile('bell', 'Alerts', call('openAlerts')),
  ],
};

const stories: QuickSection = {
  title: 'Zandrel stories',
  tiles: [
    tile('door', 'Stories', call('v3Stories')),
    tile('dhow', 'Dhow yard', call('v3Yard')),
    tile('fish', 'Tonight’s catch', call('v3Fish')),
    tile('people', 'Jobs', call('v3Jobs')),
    tile('donkey', 'Report', call('v3Report')),
  ],
};

const giveAndKeep: QuickSection = {
  title: 'Give & keep',
  tiles: [
    tile('gift', 'Gift a trip', call('v3Gift')),
    tile('star', 'My points', call('v3Points')),
    tile('doc', 'Trip lists', call('v3Lists')),
    tile('download', 'Offline pack', call('v3Offline')),
  ],
};

/**
 * Without tiles there is nothing to count or to choose here. Its button alone keeps the section
 * from being dropped, and its place keeps it out of the long list.
 */
const bucketList = (): QuickSection => ({
  tiles: [],
  more: html`<button class="btn wide" ${tap('v4Bucket')}>✨ The Zandrel bucket list</button>`,
  place: 'foot',
});

/** The sections of the Quick screen from top to bottom. */
export const quickSections = hookPoint(
  'quickSections',
  (): QuickSection[] => [
    experiences,
    planAndGo,
    getAround,
    zandrelNow,
    doAndBuy,
    help,
    stories,
    giveAndKeep,
    bucketList(),
  ],
  [
    'basket',
    'festival',
    'book again',
    'plan my day',
    'my business',
    'control panel',
    'team',
    'money of the team',
    'super admin',
    'help now',
    'list something',
  ],
);
