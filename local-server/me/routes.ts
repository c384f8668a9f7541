/*
 * Gathers what the parts of this folder offer into one Folder value, which other code can take as
 * a whole. It holds no logic of its own.
 */
import type { Folder } from '../asking/folder';
import { goes } from '../store/personal';
import { cardRecords, cardRoutes } from './cards/cards';
import { clubRoutes } from './club/club';
import { inviteTimes } from './club/invites';
import { creatorRecords, creatorRoutes, creatorTimes } from './creators/creators';
import { meRoutes } from './me';
import { helpCallRoutes } from './notes/help-calls';
import { noteRoutes, oldNotes } from './notes/notes';
import { channelRoutes } from './settings/channels';
import { memoryTimes, morningRoutes, morningTimes } from './settings/morning';
import { subscriberRoutes } from './settings/subscribers';
import { weeklyRoutes, weeklyTimes } from './settings/weekly';
import { checkInPages } from './stay/check-in';
import { elderStoryRoutes } from './stay/elder-stories';
import { stayRoutes } from './stay/stay';
import { packingRoutes } from './trips/packing';
import { sharedDayPages, timelineRoutes } from './trips/timeline';
import { walletRoutes } from './trips/wallet';
import { salesAndPicksRoutes } from './zandrel/sales-and-picks';
import { youthRoutes } from './zandrel/youth';

/**
 * A part works through this folder only as far as it is listed, and one part may need several
 * lists. Notes stand in three: noteRoutes answers requests, oldNotes trims each person to 500, and
 * `goes('notes')` names their records among the personal ones. Whoever adds a part has to look at
 * each list. creatorTimes is spread because it is itself a list of happenings.
 */
export const me: Folder = {
  routes: [
    cardRoutes,
    channelRoutes,
    clubRoutes,
    creatorRoutes,
    elderStoryRoutes,
    meRoutes,
    morningRoutes,
    noteRoutes,
    helpCallRoutes,
    packingRoutes,
    salesAndPicksRoutes,
    stayRoutes,
    subscriberRoutes,
    timelineRoutes,
    walletRoutes,
    weeklyRoutes,
    youthRoutes,
  ],
  pages: [checkInPages, sharedDayPages],
  happenings: [...creatorTimes, inviteTimes, memoryTimes, morningTimes, oldNotes, weeklyTimes],
  personal: [
    cardRecords,
    creatorRecords,
    goes('elder_stories'),
    goes('help_calls'),
    goes('notes'),
    goes('shared_days'),
  ],
};
