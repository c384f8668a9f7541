import './reading.css';
import { SV } from '../server/state';
import { fault } from '../shell/fault';
import { after, late } from '../shell/hooks';
import { wordsOf } from '../shell/line';
import { addOperations } from '../shell/operations-table';
import { missing } from '../shell/text/words';
import { chosenLang, restOfWords, speak, teamWordsSoon } from './choice';
import { startBig } from './large-text';
import * as operations from './operations';
import { firstWords, wordsFor } from './packs';

/** Gives the words of a stored language while they are on their way: nothing is drawn before they are there. */
export function installLang(): Promise<void> | undefined {
  addOperations(operations);
  wordsOf.give(wordsFor);
  startBig();
  after('svInit', 'team words', () => {
    void teamWordsSoon();
    // Those that did not come while there was no signal.
    if (begun) void restOfWords();
  });
  after(
    'problemParts',
    'missing words',
    late(() => import('./fill-page'), 'withMissingWords'),
  );
  const code = chosenLang.get();
  if (!code || code === 'en') return undefined;
  return firstWords(code).then(
    () => speak(code),
    error => fault('language', error),
  );
}

const REPORT_EVERY = 20_000;
let begun = false;

export function startLang(): void {
  begun = true;
  void restOfWords();
  setInterval(() => {
    if (SV.on && missing.size) void import('./missing').then(({ reportMissing }) => reportMissing());
  }, REPORT_EVERY);
}

/** Whoever cannot read the first screen does not wait for what else a slow line has to bring. */
export const askLang = (): Promise<void> => import('./first-use').then(({ firstUse }) => firstUse());
