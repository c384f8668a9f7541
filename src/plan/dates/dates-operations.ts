export { v44Again, v44Other, v44People, v44Plan, v316Swap } from './dates-planner';
export { v44PlanAdd } from './lines';
