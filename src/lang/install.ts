import './reading.css';
import { fault } from '../shell/fault';
import { after } from '../shell/hooks';
import { addOperations } from '../shell/operations-table';
import { wordsComing } from '../shell/text/words';
import { chosenLang, speak, teamWordsSoon } from './choice';
import { startBig } from './large-text';
import * as operations from './operations';
import { firstWords } from './packs';

/** Gives the words of a stored language while they are on their way: nothing is drawn before they are there. */
export function installLang(): Promise<void> | undefined {
  addOperations(operations);
  startBig();
  after('svInit', 'team words', () => void teamWordsSoon());
  const code = chosenLang.get();
  if (!code || code === 'en') return undefined;
  return firstWords(code).then(
    () => speak(code),
    error => fault('language', error),
  );
}

export function startLang(): void {
  void wordsComing.rest?.();
  void import('./first-use').then(({ firstUse }) => firstUse());
}
