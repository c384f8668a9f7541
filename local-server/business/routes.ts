/*
 * Gathers what the business folder gives to the server into one object: pages, timed happenings,
 * personal records and routes. It has no logic of its own beyond one call to goes; the work is
 * done by the modules that it imports. A set of routes exported by one of them becomes part of
 * this folder through its place in the list below.
 */
import type { Folder } from '../asking/folder';
import { wordRoutes } from '../concerned/took-place/word-routes';
import { goes } from '../store/personal';
import { bizEditRoutes } from './agents/editor';
import { vendorRoutes } from './agents/vendors';
import { boardRoutes } from './board/board';
import { bookingRoutes } from './bookings';
import { closingRoutes } from './close-business';
import { dayBookRoutes } from './day-book/day-book';
import { earnerTimes } from './ledger/entries';
import { ledgerRoutes } from './ledger/ledger-routes';
import { checklistRoutes } from './licences/checklist';
import { licenceHelpRoutes } from './licences/help';
import { licenceNumberRoutes } from './licences/numbers';
import { licenceReportRoutes } from './licences/report';
import { openingRoutes } from './open-business';
import { ownListRoutes } from './own-lists';
import { waitingTimes } from './owner/all-promises';
import { dashboardPage } from './owner/dashboard';
import { exportRoutes } from './owner/exports';
import { extraRoutes, meeterTimes } from './owner/extras';
import { jobRecords, jobRoutes } from './owner/jobs';
import { planRoutes } from './owner/plan-routes';
import { planTimes } from './owner/plans';
import { priceRoutes } from './owner/prices';
import { promises } from './owner/promised';
import { referralRoutes } from './owner/referrals';
import { staffRecords, staffRoutes } from './owner/staff';
import { toDoRoutes } from './owner/to-do';
import { weekRoutes } from './owner/week';
import { bizPageRoutes } from './page/page';
import { businessPaperTimes, paperRoutes } from './papers/papers';
import { businessRoutes } from './profile';
import { writerRoutes } from './profile-writer';
import { videoRoutes } from './videos';

/**
 * A new module needs both its import and its entry here. The entries of happenings are single
 * values except businessPaperTimes, which is a list and has to be spread. Under personal,
 * 'licence_help' is given by its name through goes, while the other three come ready made from
 * their modules. wordRoutes is the one set of routes here that lives outside the business folder.
 */
export const business: Folder = {
  pages: [dashboardPage],
  happenings: [...businessPaperTimes, earnerTimes, meeterTimes, planTimes, waitingTimes],
  personal: [promises, goes('licence_help'), jobRecords, staffRecords],
  routes: [
    bizEditRoutes,
    bizPageRoutes,
    boardRoutes,
    bookingRoutes,
    businessRoutes,
    checklistRoutes,
    closingRoutes,
    dayBookRoutes,
    exportRoutes,
    extraRoutes,
    toDoRoutes,
    jobRoutes,
    ledgerRoutes,
    licenceHelpRoutes,
    licenceNumberRoutes,
    licenceReportRoutes,
    openingRoutes,
    ownListRoutes,
    planRoutes,
    priceRoutes,
    referralRoutes,
    staffRoutes,
    paperRoutes,
    vendorRoutes,
    videoRoutes,
    weekRoutes,
    wordRoutes,
    writerRoutes,
  ],
};
