export { v30CalClose, v30CalMove, v30CalOpen, v30CalPick, v30PlanEvent } from './calendar';
export { closeEventCard, v30EvPop } from './entry';
export { v30CalDel, v30CalEdit, v30CalSave } from './team';
