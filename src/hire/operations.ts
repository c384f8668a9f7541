/*
 * Ties operation names to the modules that carry them out. Each call hands `operations` a function
 * with a dynamic import, so building this table does not load those modules; one is loaded when
 * its function is called. The list holds plain names, and the optional record holds names with a
 * mode or with a question to show. In ./requests and ./service the names are exports, so renaming
 * one there means renaming it here and wherever `tap`, `on` or `call` uses it as a string.
 */
import { operations } from '../shell/operations-table';

export const hireHome = operations(() => import('./home'), ['hireOpen']);
/** The search and the assistant know who can be hired. */
export const people = operations(() => import('./section/people'), ['v337People']);
export const hireService = operations(() => import('./service'), ['hireService', 'v4Tick', 'womenOnly']);
export const hireWorker = operations(() => import('./worker'), ['hireWorker']);
export const hireMedia = operations(() => import('./media'), [], { v4Media: 'quiet' });
export const hireCompare = operations(() => import('./compare'), ['v4Compare']);
export const hireForm = operations(() => import('./form'), ['hireForm', 'hireSend']);
export const hireHelp = operations(() => import('./add-help'), ['bookHelp']);
/**
 * k26Reqs and hireMine reach the same function. k26ReqNo sits behind both “No thanks” and “Take it
 * back” on a request card, so its question has to make sense for either button.
 */
export const hireRequests = operations(() => import('./requests'), ['k26Reqs', 'hireMine', 'hireWhere'], {
  k26ReqBook: 'taken back',
  k26ReqNo: { asks: 'Tap again to close it' },
  k26ReqCancel: { asks: 'Tap again to cancel' },
});
export const hireAsks = operations(() => import('./asks'), ['k26Asks'], {
  k26Answer: 'taken back',
  declineHireAsk: { asks: 'Tap again to cancel' },
});
export const workPage = operations(() => import('./work/work-page'), ['v328WorkPage', 'askWorker']);

export const callOuts = operations(
  () => import('./work/call-out'),
  ['v329Callout', 'v329CalloutGo', 'v329CallSee'],
  {
    v329Take: 'taken back',
    giveCallOutBack: { asks: 'Tap again to cancel' },
    callOff: { asks: 'Tap again to cancel' },
  },
);

export const workStars = operations(() => import('./work/stars'), ['v329Rate', 'v329RateGo']);

export const hireOffice = operations(() => import('./office/team'), ['hireTeam'], { hireTeamSet: 'asks' });

export const hireRates = operations(() => import('./office/rates'), ['hireRatesSave']);

export const hireRegister = operations(
  () => import('./office/register'),
  ['hireReg', 'hireRegPhoto', 'hireRegSave'],
);

/**
 * No question is set here, because v337WLive asks for a yes itself before it sends anything.
 */
export const sampleWorkers = operations(() => import('./section/live'), ['v337WLive']);

export const hireLive = operations(() => import('./office/people'), [], {
  hireChange: 'next step',
  hireLive: 'next step',
});

export const ownWork = operations(() => import('./work/own-profile'), [], {
  v328Work: 'quiet',
  wkGo: 'quiet',
  wkSaveSeen: 'quiet',
});

/**
 * `as const` keeps the names as literal types through the spread; without it they could widen to
 * plain strings.
 */
export const workAnswers = operations(
  () => import('./work/profile-answers'),
  [
    ...(['wkField', 'wkTick', 'wkOne', 'wkRole', 'wkRef', 'wkPhoto', 'wkPhotos', 'wkPhDel'] as const),
    ...(['wkVideo', 'wkNoVideo', 'wkDoc'] as const),
  ],
  { wkDocDel: { asks: 'Tap again to remove' } },
);

export const freeNow = operations(() => import('./work/at-once'), ['wkEvening', 'wkCrewFind'], {
  wkNow: 'quiet',
  wkPref: 'quiet',
  wkDays: 'quiet',
  wkCrew: 'quiet',
  wkVideoCall: 'next step',
});

export const shifts = operations(
  () => import('./work/shifts'),
  ['v329Jobs', 'v329Shop', 'qzwJobs', 'jbPost'],
  {
    jbApply: { asks: 'Tap again: they get a message from you' },
    jbCannot: { asks: 'Tap again: they will be told' },
    jbAct: 'asks',
  },
);

export const earnings = operations(() => import('./work/earnings'), ['v329Earn', 'eaAdd', 'v329Courses'], {
  eaDel: 'taken back',
});
