export {
  doPlan,
  mpAll,
  mpArea,
  mpBound,
  mpLiked,
  mpNights,
  mpParty,
  mpPick,
  mpRemove,
  mpStyle,
  renderMpango,
  swapStep,
} from './plan-tab';
export { saveTripPlan, submitPlan } from './submit';
