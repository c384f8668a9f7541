export { v30CalClose, v30CalMove, v30CalOpen, v30CalPick, v30PlanEvent } from './calendar';
export { v30EvPop, v30PopClose } from './entry';
export { v30CalDel, v30CalEdit, v30CalSave } from './team';
