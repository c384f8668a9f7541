import { operations } from '../shell/operations-table';

export const calendar = operations(() => import('./calendar/months'), ['v30CalLoad']);

export const dayWizard = operations(
  () => import('./wizard/wizard-operations'),
  [
    'v30Plan',
    'v342Plan',
    'v342Again',
    'v342Go',
    'v342Ready',
    'v342Own',
    'v342Days',
    'v342From',
    'v342To',
    'v342Count',
    'v342Pace',
    'v342Love',
    'v342Make',
    'v342Swap',
    'v342Set',
    'v342Free',
    'v342Book',
  ],
);

export const tripPlan = operations(
  () => import('./trip-plan/plan-operations'),
  ['v30PlanStore', 'v30PlanOpen', 'v30PlanShare', 'v30PlanToCart', 'v30PlanFromCart'],
);

export const stepPlanner = operations(
  () => import('./steps/step-operations'),
  [
    'v30Step',
    'v30Next',
    'v30Num',
    'planChoose',
    'planDay',
    'planType',
    'planNotes',
    'planNeed',
    'planTick',
    'planSkip',
    'planTravel',
    'planFlight',
    'planBoat',
    'planStay',
    'planClear',
    'planRefill',
    'v30Swap',
    'planFind',
    'planPut',
    'planWrite',
    'v30Cust',
    'planWish',
    'planFit',
    'v30Agent',
    'v30AgentGo',
  ],
);
