import { trail } from '../shell/back/tab-trail';
import { around } from '../shell/hooks';
import { addOperations, call, run } from '../shell/operations-table';
import { isOpen } from '../shell/sheets/sheets';
import { S } from '../shell/state';
import * as operations from './operations';
import { V342 } from './wizard/state';

/** Back leads from question to question before it leaves the wizard. */
function backInWizard(next: () => 0 | 1): 0 | 1 {
  const asks = S.tab === 'k12p' && !isOpen('sheet') && V342.step > 0 && V342.step < 4;
  if (!asks) return next();
  run(call('v342Go', V342.step - 1));
  return 1;
}

export function installPlan(): void {
  addOperations(operations);
  trail.MAIN.push('k12p');
  trail.OPEN.k12p = call('v342Again');
  around('qzBack', 'day wizard', backInWizard);
}
