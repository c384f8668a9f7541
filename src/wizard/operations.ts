import { operations } from '../shell/operations-table';

export const wizard = operations(() => import('./wizard'), ['qzwOpen', 'qzwPick']);

export const panel = operations(() => import('../shell/panel/panel'), ['qzwClose']);

export const steps = operations(() => import('./steps/render'), ['qzwGo', 'qzwNext']);

export const kind = operations(() => import('./steps/kind'), ['qzwFind', 'qzwAllKinds']);

export const name = operations(() => import('./steps/name'), ['qzwTitle', 'qzwText']);

export const amenities = operations(() => import('./steps/amenities'), ['qzwAm', 'qzwAmSug', 'qzwAmAdd']);

export const publish = operations(() => import('./steps/publish'), ['qzwPublish']);

export const actions = operations(
  () => import('./steps/actions'),
  ['qzwPreview', 'qzwDup', 'qzwHide', 'qzwDel', 'qzwDelLive'],
);

export const finish = operations(() => import('./steps/finish'), ['qzwFinGo']);

export const writing = operations(() => import('./writing/writing'), ['qzwSay', 'qzwAi', 'qzwAiAll']);

export const speech = operations(() => import('./writing/speech'), ['qzwMic']);

export const sameName = operations(() => import('./steps/same-name'), ['qzwPage', 'qzwMove']);

export const answers = operations(
  () => import('./fields/answers'),
  ['qzwAnswer', 'qzwSet', 'qzwChoose', 'qzwTick', 'qzwOwn'],
);

export const media = operations(
  () => import('./media/adding'),
  ['qzwAddPh', 'qzwPh', 'qzwAddVid', 'qzwClipDel', 'qzwShareReels'],
);

export const captions = operations(() => import('./media/captions'), ['qzwCapType', 'qzwCapAI']);

export const place = operations(
  () => import('./steps/place'),
  ['qzwArea', 'qzwSetLL', 'qzwGps', 'qzwBizPin', 'qzwPickMap'],
);

export const seasons = operations(() => import('./price/seasons'), ['qzwSeason', 'qzwSeasonDay']);

export const outsideCalendar = operations(
  () => import('./price/outside-calendar'),
  ['qzwIcSave', 'qzwIcCopy'],
);
