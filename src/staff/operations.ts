/*
 * Ties the names of the team's operations to the modules that hold them. Each entry gives a
 * function that imports its module, so reading this table loads none of them; the code comes when
 * the function is called. Markup and hooks elsewhere use the names as plain strings, through tap,
 * on and call, so a name here has to match both the export of its module and the places that use
 * it. Names with a special way of running stand in the third argument with that way, and not in
 * the list as well.
 */
import { operations } from '../shell/operations-table';

/**
 * The three decisions are marked as ones that can be taken back, while k31Few asks.
 */
export const approvals = operations(() => import('./approvals/approvals'), ['xTeam'], {
  xTeamSet: 'taken back',
  xTeamNo: 'taken back',
  xTeamBack: 'taken back',
  k31Few: 'asks',
});

export const boat = operations(() => import('./approvals/boat'), ['xTeamBoat']);

export const alert = operations(() => import('./alert'), ['xTeamAlert', 'xTeamAlertGo']);

export const standstill = operations(() => import('./standstill'), ['teamStandstill', 'standstillGo']);

/**
 * xTeamRoleGo is what the role form submits; xAdminSet serves both buttons of the admin sheet,
 * with 1 or 0.
 */
export const members = operations(() => import('./members'), ['xTeamRole', 'xTeamRoleGo', 'xAdmins'], {
  xAdminSet: 'asks',
});

/**
 * The names used by the tiles, the file pickers and the buttons of the media sheet. A new button
 * there needs its operation listed here, too.
 */
export const media = operations(
  () => import('./media/manager'),
  ['mediaManage', 'mmCover', 'mmDrop', 'mmDropClip', 'mmEdit', 'mmAdd', 'mmClip', 'mmSocial'],
  { mmSave: 'quiet' },
);

export const week = operations(() => import('./week'), ['k31Week']);

export const problems = operations(() => import('./problems/problems'), ['v35Problems'], {
  problemDone: 'asks',
});

export const content = operations(
  () => import('./content/content'),
  ['modOpen', 'modFind', 'modPick', 'modShow', 'modBack', 'modWhy', 'modGo', 'modLog'],
  { modAsk: 'taken back', modAct: 'taken back' },
);

/**
 * The names come in two lists spread into one; as const keeps them as literal types instead of
 * plain strings. v327PlEdit is also opened from the map, by the row of a public place.
 */
export const placeEditor = operations(
  () => import('./places/editor'),
  [
    ...(['xTeamPlace', 'xTeamPlaceGPS', 'xTeamPlacePick', 'xTeamPlaceSave', 'v327PlEdit'] as const),
    ...(['v327PlPh', 'dropPlacePhoto'] as const),
  ],
  { v327PlPin: 'quiet', v327PlSave: 'next step' },
);

export const placeList = operations(
  () => import('./places/list'),
  ['xTeamPlaces', 'xTeamPlacesList', 'xTeamPlaceMove'],
  { xTeamPlaceHide: 'taken back' },
);

/**
 * Only start and stop are operations; editMap and reachIn are exported by the same module but are
 * not reached by name.
 */
export const mapEditing = operations(() => import('./places/editing'), ['meStart', 'meStop']);

/**
 * meSm is opened with a place's id from the list of what lies at a tapped point.
 */
export const printedPlaces = operations(() => import('./places/printed'), ['meSm', 'meSmSave']);

/**
 * meReview is the Inbox button in the bar shown while the map is edited.
 */
export const placeInbox = operations(() => import('./places/inbox'), ['meReview', 'meShow'], {
  meApprove: 'taken back',
  meSugg: 'taken back',
});

export const survey = operations(
  () => import('./survey/survey'),
  ['svyStart', 'svyStop', 'svyMore', 'svyFollow'],
);

/**
 * Kept apart from the survey itself: the hook on drawNav runs svyButton, which would otherwise
 * load the whole survey module with it.
 */
export const surveyButton = operations(() => import('./survey/button'), ['svyButton']);

export const surveyPoints = operations(
  () => import('./survey/capture'),
  ['svyPoint', 'svyPointTap', 'v347Note', 'svyCorner', 'svyCornerTap', 'svyUndo', 'svyOutline'],
);

export const surveyEnd = operations(() => import('./survey/finish'), ['svyFinish']);

export const surveyMove = operations(() => import('./survey/move'), ['svyMove']);

/**
 * The list is empty because the one operation has a special way of running; it still has to be
 * given.
 */
export const surveyQueue = operations(() => import('./survey/queue'), [], { svySync: 'quiet' });

/**
 * svyDelete brings its own words for the question, in place of the plain 'asks'.
 */
export const surveyForm = operations(
  () => import('./survey/form'),
  ['svyKind', 'svyKeep', 'svyAddPhotos', 'svyGo', 'svySave'],
  { svyDelete: { asks: 'Tap again to remove' } },
);

export const surveyChooser = operations(
  () => import('./survey/name-chooser'),
  ['v347Sug', 'v347Add', 'v347Del'],
);

export const surveyBuildings = operations(
  () => import('./survey/buildings'),
  ['v347Name', 'nameBuildingAgain', 'v347Inside', 'svyPickBuilding', 'v347TodoGo'],
);

export const surveyNames = operations(() => import('./survey/to-place'), ['v347Todo']);

export const surveyLanes = operations(
  () => import('./survey/lanes'),
  ['v347Street', 'v347LanePick', 'v347LaneHere', 'v347LineNew', 'v347LineTap', 'v347LineOff', 'v347Rec'],
);

export const surveyList = operations(
  () => import('./survey/list'),
  ['svyList', 'svyEdit', 'svyGoTo', 'v347Copy'],
  { svyExport: 'quiet' },
);

export const townEvents = operations(
  () => import('./planning/events'),
  ['k32TeamEvents', 'k32EvEdit', 'k32EvSave'],
);

export const arrivals = operations(() => import('./planning/arrivals'), ['k32TeamArr', 'k32TeamComing']);

export const lateFlights = operations(
  () => import('./planning/late-flights'),
  ['k32TeamFlight', 'changeFlightNote', 'saveFlightNote'],
);

export const turns = operations(() => import('./planning/turns'), ['k32TeamTurns'], {
  markTurnDone: 'quiet',
});

export const gaps = operations(() => import('./planning/gaps'), ['k32TeamGaps']);

/**
 * k32Pkgs is also the target of the link go=prices, so renaming it means changing the links, too.
 */
export const packageAsks = operations(
  () => import('./planning/packages'),
  ['k32Pkgs', 'k32PkgAns', 'pricePackage'],
);

export const heritageDays = operations(
  () => import('./planning/heritage-days'),
  ['heritageDays', 'heritagePrice', 'heritagePriceGo'],
);

/**
 * waitsAgain and meAgain are run by hooks when a sheet is restored or closed or the bar is drawn;
 * teamWaits is also reached by a link.
 */
export const waits = operations(() => import('./waits'), ['teamWaits', 'waitsAgain', 'meAgain'], {
  beginWait: 'quiet',
});

export const care = operations(
  () => import('./planning/care'),
  ['k33Care', 'k33CareFind', 'k33CareNow', 'k33CareParse', 'dropCareLine', 'k33CareSend'],
);

export const catchIntake = operations(() => import('./planning/catch'), ['k33Catch', 'addCatch']);

export const skills = operations(() => import('./planning/skills'), ['k33Skills', 'saveSkill']);

export const funderReport = operations(() => import('./reports/report'), ['v3Funder']);
/**
 * v3FieldIn is what the link go=reports opens.
 */
export const fromPeople = operations(() => import('./reports/from-people'), ['v3FieldIn', 'fieldAbout'], {
  fieldDone: 'quiet',
});
export const partnerPromos = operations(
  () => import('./reports/promos'),
  ['v3PromoQ', 'promoNo', 'promoNoGo'],
  { promoDecide: 'taken back' },
);
/**
 * Holding can be taken back; caseRight asks first, with words that say the people concerned will
 * be told.
 */
export const caseFile = operations(() => import('./reports/case'), ['v3Case', 'caseFind', 'caseRefund'], {
  caseHold: 'taken back',
  caseRight: { asks: 'Tap again: they will be told' },
});
export const townMoney = operations(() => import('./reports/money'), ['v5Money', 'v5Agents', 'v5Lost']);
/**
 * officeAgain is run when a restored sheet contains the panel's elements.
 */
export const controlPanel = operations(() => import('./reports/panel'), ['v7Panel', 'officeAgain']);
/**
 * Both steps that move money ask first, each with its own words.
 */
export const payouts = operations(() => import('./reports/payouts'), ['v7Rec', 'v7Pay'], {
  payoutsGo: { asks: 'Send all payouts now?' },
  payoutConfirm: { asks: 'Tap again: the money goes there' },
});

/**
 * The same module is also imported directly after the first screen, to start the ideas.
 */
export const ideasAnswer = operations(() => import('./ideas/ask'), [], { k29Ideas: 'quiet' });
export const ideas = operations(() => import('./ideas/compose'), ['k29Send', 'k29Fill', 'k29Prev', 'k29Go'], {
  k29Stop: { asks: 'Tap again to cancel' },
});

/**
 * The module is also imported directly once the account is known, if a view was already chosen.
 */
export const viewAs = operations(() => import('./view-as/view-as'), ['v9ViewSheet', 'v9ViewAs']);
export const yavoSettings = operations(
  () => import('./view-as/yavo'),
  ['v9Yavo', 'v9YavoSave', 'v30Contacts'],
  { v9YavoTry: 'quiet' },
);

export const insights = operations(() => import('./upkeep/insights'), ['v35Insights']);
export const dataCheck = operations(() => import('./upkeep/data-check'), ['k25Check']);
export const cleanUp = operations(() => import('./upkeep/clean-up'), ['v325Clean'], { v325Do: 'asks' });
export const sampleData = operations(() => import('./upkeep/samples'), ['v3Samples'], {
  v3SamplesGo: 'asks',
});
export const makeLive = operations(() => import('./upkeep/live'), ['v336Live']);
export const siteAgent = operations(() => import('./upkeep/site-agent'), ['v345Agent'], { v345Ask: 'quiet' });
export const levels = operations(() => import('./upkeep/levels'), ['v34Levels', 'levelsSave']);
export const drafts = operations(() => import('./upkeep/drafts'), ['v30Drafts']);
export const visits = operations(() => import('./upkeep/visits'), ['v322Vendors', 'v322Call', 'v322CallGo']);
export const tray = operations(
  () => import('./upkeep/tray'),
  ['v36Tray', 'v36TrayUp', 'v36TraySel', 'v36TrayFind', 'v36TrayDrop'],
  { v36TrayGive: 'quiet' },
);
/**
 * v344Waiting is run after the category blocks are drawn, for those the team check lets through.
 */
export const waitingMarks = operations(() => import('./upkeep/waiting'), ['v344Waiting']);
