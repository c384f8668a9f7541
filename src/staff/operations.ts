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
