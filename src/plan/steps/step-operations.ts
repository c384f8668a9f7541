export * from './answers';
export { v30Agent, v30AgentGo } from './desk';
export { planFind, planFit, planPut, planWish, planWrite, v30Cust, v30Swap } from './slot-sheets';
export { drawStep as planAgain, v30Next, v30Step } from './steps';
