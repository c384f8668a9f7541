/*
 * Gathers the routes of this folder's topics, from history and hunts to walks and health, into one
 * object with the happenings and the personal records. It has no logic of its own: each topic
 * keeps its handlers and its data, and this object passes them on together.
 */
import type { Folder } from '../asking/folder';
import { goes } from '../store/personal';
import { cleanUpRoutes } from './culture/clean-ups';
import { findRoutes } from './culture/finds';
import { sharedByBusinesses } from './culture/from-businesses';
import { findRecords } from './culture/kept';
import { seaRoutes } from './guides/sea';
import { storyRoutes } from './guides/stories';
import { guideRoutes } from './guides/town-guides';
import { healthRoutes } from './help/health';
import { seaTodayRoutes } from './help/sea';
import { walkHomeRoutes, walkTimes } from './help/walk-home';
import { dayTripRoutes, dayTripTimes } from './heritage/day-trips';
import { siteRoutes } from './heritage/sites';
import { historyRoutes } from './history/history';
import { huntRoutes } from './hunts/hunts';
import { phraseRoutes } from './phrases/phrases';
import { conditionsRoutes } from './sheets/conditions';
import { keepRoutes, trailRecords } from './today/keep';
import { walkRoutes } from './walks/walks';

/**
 * A new topic has to be imported and listed here to be part of the folder. Routes stand in
 * alphabetical order. A topic that keeps something about a person also belongs under `personal`,
 * as the trails do with their functions for telling and forgetting.
 */
export const conditions: Folder = {
  routes: [
    cleanUpRoutes,
    conditionsRoutes,
    dayTripRoutes,
    findRoutes,
    guideRoutes,
    healthRoutes,
    historyRoutes,
    huntRoutes,
    keepRoutes,
    phraseRoutes,
    seaRoutes,
    seaTodayRoutes,
    sharedByBusinesses,
    siteRoutes,
    storyRoutes,
    walkHomeRoutes,
    walkRoutes,
  ],
  happenings: [dayTripTimes, walkTimes],
  personal: [goes('fishing_logs'), findRecords, trailRecords],
};
