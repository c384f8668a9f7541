import { trail } from '../shell/back/tab-trail';
import { greeting } from '../shell/first-use/greeting';
import { after, around, before, late } from '../shell/hooks';
import { addOperations, call, run } from '../shell/operations-table';
import { isOpen } from '../shell/sheets/sheets';
import { S } from '../shell/state';
import * as operations from './operations';
import { V342 } from './wizard/state';

/** The app was opened on something, or somebody uses it already: nobody is greeted over that. */
let busy = false;
let greeted = (): void => {};

/** Back leads from question to question before it leaves the wizard. */
function backInWizard(next: () => 0 | 1): 0 | 1 {
  const asks = S.tab === 'k12p' && !isOpen('sheet') && V342.step > 0 && V342.step < 4;
  if (!asks) return next();
  run(call('v342Go', V342.step - 1));
  return 1;
}

export function installPlan(): void {
  busy = location.search + location.hash !== '';
  addOperations(operations);
  trail.MAIN.push('k12p');
  trail.OPEN.k12p = call('v342Again');
  around('qzBack', 'day wizard', backInWizard);
  addLinks(() => import('./links'));
  addEventListener('pointerdown', () => (busy = true), { once: true, capture: true });
  if (!busy) greeting.over = new Promise(done => (greeted = done));
  installTrip();
}

function installTrip(): void {
  before(
    'accountGone',
    'plans',
    late(() => import('./kept'), 'forgetPlansOf'),
  );
  after(
    'mimiBlocks',
    'trip',
    late(() => import('./trip/on-me'), 'withTrip'),
  );
  after('sheetRestored', 'trip', () => {
    if ($('k32t')) void run(call('k32Plan'));
  });
}

const GREET_AFTER = 350;

/** After the first picture of the map. */
export function startPlan(): void {
  void import('./stay').then(({ partyOfStay }) => visitParty.give(partyOfStay));
  setTimeout(() => greet().finally(greeted), GREET_AFTER);
}

async function greet(): Promise<void> {
  if (busy) return;
  const { k32Welcome } = await import('./trip/welcome');
  if (!busy) await k32Welcome();
}
