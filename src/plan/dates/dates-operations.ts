export { planForPeople, proposeOthers, showDatesPlanAgain, v44Plan, v316Swap } from './dates-planner';
export { v44PlanAdd } from './lines';
