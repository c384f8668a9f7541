import { operations } from '../shell/operations-table';

export const approvals = operations(
  () => import('./approvals/approvals'),
  ['xTeam', 'xTeamSet', 'xTeamNo', 'xTeamBack', 'k31Few'],
);

export const boat = operations(() => import('./approvals/boat'), ['xTeamBoat']);

export const alert = operations(() => import('./alert'), ['xTeamAlert', 'xTeamAlertGo']);

export const roles = operations(
  () => import('./roles'),
  ['xTeamRole', 'xTeamRoleGo', 'xAdmins', 'xAdminSet'],
);

export const media = operations(
  () => import('./media/manager'),
  ['mediaManage', 'mmCover', 'mmDrop', 'mmDropClip', 'mmEdit', 'mmAdd', 'mmClip', 'mmSave', 'mmSocial'],
);

export const week = operations(() => import('./week'), ['k31Week']);

export const problems = operations(() => import('./problems/problems'), ['v35Problems', 'problemDone']);

export const content = operations(
  () => import('./content/content'),
  ['modOpen', 'modFind', 'modPick', 'modShow', 'modAsk', 'modAct', 'modBack', 'modWhy', 'modGo', 'modLog'],
);

export const placeEditor = operations(
  () => import('./places/editor'),
  [
    ...(['xTeamPlace', 'xTeamPlaceGPS', 'xTeamPlacePick', 'xTeamPlaceSave', 'v327PlEdit'] as const),
    ...(['v327PlPh', 'v327PlDrop', 'v327PlPin', 'v327PlSave'] as const),
  ],
);

export const placeList = operations(
  () => import('./places/list'),
  ['xTeamPlaces', 'xTeamPlacesList', 'xTeamPlaceMove', 'xTeamPlaceHide'],
);

export const mapEditing = operations(() => import('./places/editing'), ['meStart', 'meStop']);

export const printedPlaces = operations(() => import('./places/printed'), ['meSm', 'meSmSave']);

export const placeInbox = operations(
  () => import('./places/inbox'),
  ['meReview', 'meApprove', 'meSugg', 'meShow'],
);

export const survey = operations(
  () => import('./survey/survey'),
  ['svyStart', 'svyStop', 'svyMore', 'svyFollow'],
);

export const surveyButton = operations(() => import('./survey/button'), ['svyButton']);

export const surveyPoints = operations(
  () => import('./survey/capture'),
  ['svyPoint', 'svyPointTap', 'v347Note', 'svyCorner', 'svyCornerTap', 'svyUndo', 'svyOutline'],
);

export const surveyEnd = operations(() => import('./survey/finish'), ['svyFinish']);

export const surveyMove = operations(() => import('./survey/move'), ['svyMove']);

export const surveyQueue = operations(() => import('./survey/queue'), ['svySync']);

export const surveyForm = operations(
  () => import('./survey/form'),
  ['svyKind', 'svyAddPhotos', 'svySave', 'svyDelete', 'v347Sug', 'v347Add', 'v347Del'],
);

export const surveyBuildings = operations(
  () => import('./survey/buildings'),
  ['v347Name', 'v347Again', 'v347Inside', 'svyPickBuilding', 'v347TodoGo'],
);

export const surveyNames = operations(() => import('./survey/to-place'), ['v347Todo']);

export const surveyLanes = operations(
  () => import('./survey/lanes'),
  ['v347Street', 'v347LanePick', 'v347LaneHere', 'v347LineNew', 'v347LineTap', 'v347LineOff', 'v347Rec'],
);

export const surveyList = operations(
  () => import('./survey/list'),
  ['svyList', 'svyEdit', 'svyGoTo', 'svyExport', 'v347Copy'],
);
