import { wait } from '../../../shell/clock';
import { copyKey, keepOfflineCopy } from '../../copies/offline-copies';
import { SV } from '../../state';
import { inForm } from './in-form';
import { COUNTING, type Layer, type Next, ownCopy, plainRead, untimed } from './layer';
import { START_READS } from './start-reads';

/** So long after the page began to load the start is over, and so long the same answer is given again, ms. */
const START = 25_000;
const AGAIN = 10_000;
/** No read waits longer for the others. */
const PATIENCE = 3500;

type Answers = Record<string, unknown>;

/** The answers to all reads of the start, as one person may see them, or the business acted for. */
interface StartBundle {
  whose: string;
  answers: Promise<Answers>;
  /** It takes too long: until it is there, nobody waits for it. */
  late: boolean;
}

let bundle: StartBundle | undefined;
const drop = (): void => {
  bundle = undefined;
};
const whose = (): string => `${SV.token} ${SV.as}`;

/** Answers the many reads of the start with what came of one request. */
export const readTogether: Layer = async (next, method, path, body, extras) => {
  if (method !== 'GET' && !COUNTING.test(path)) {
    drop();
    return next(method, path, body, extras).finally(drop);
  }
  const name = untimed(path);
  if (!plainRead(method, body, extras) || !ofTheStart(name)) return next(method, path, body, extras);
  const answers = await inTime(bundleOf(whose(), next));
  return answers && Object.hasOwn(answers, name) ? ownCopy(answers[name]) : next(method, path);
};

const used = new Set<string>();

/** Whether a read belongs to the start; a later one of the same wants to know what is new. */
function ofTheStart(name: string): boolean {
  const age = performance.now();
  if (age > START || !navigator.onLine || !START_READS.includes(name)) return false;
  const read = `${name} ${whose()}`;
  if (used.has(read)) return age <= AGAIN;
  used.add(read);
  return true;
}

function bundleOf(person: string, next: Next): StartBundle {
  if (bundle?.whose === person) return bundle;
  const asked: StartBundle = {
    whose: person,
    late: false,
    answers: next('GET', 'start')
      .then(given => {
        const { answers: sent = {} } = (given ?? {}) as { answers?: Answers };
        const answers = Object.fromEntries(
          Object.entries(sent).map(([name, answer]) => [name, inForm(name, answer)]),
        );
        // Somebody may have signed out meanwhile.
        if (person === whose()) keepForLater(answers);
        return answers;
      })
      .catch(() => ({}))
      .finally(() => {
        asked.late = false;
      }),
  };
  bundle = asked;
  return asked;
}

/** What nobody has opened yet opens without signal too. */
function keepForLater(answers: Answers): void {
  for (const [name, answer] of Object.entries(answers)) {
    const key = copyKey(name);
    if (key) keepOfflineCopy(key, answer);
  }
}

async function inTime(asked: StartBundle): Promise<Answers | undefined> {
  if (asked.late) return undefined;
  const answers = await Promise.race([asked.answers, wait(PATIENCE)]);
  if (!answers) asked.late = true;
  return answers ?? undefined;
}
