import { V3_ESS } from '../../data/essentials';
import { essentials } from '../../places/essentials';
import { call } from '../../shell/operations-table';
import { serverText } from '../../shell/text/words';
import { soughtIn } from './offers';
import { type Reply, saying } from './reply';
import { saysAll } from './same-word';

/** What every visitor should know: the lines of the essentials, as the team wrote them last. */

const MOST = 2;

async function lines(fits: (line: string) => boolean): Promise<Reply | undefined> {
  const all = (await essentials()).flatMap(section => section.lines);
  const says = saying(...all.filter(fits).slice(0, MOST).map(serverText));
  return says ? { says, ways: [['Zandrel essentials', call('v3Ess')]] } : undefined;
}

/** The lines that a pattern finds. */
export const essential = (line: RegExp): Promise<Reply | undefined> => lines(one => line.test(one));

/** Lines that come with the app. */
const packaged = new Set<string>(V3_ESS.flatMap(section => section.lines));

/** What the team has written itself about all that a question names. */
export async function teamTells(question: string): Promise<Reply | undefined> {
  const words = soughtIn(question);
  const says = (line: string): boolean =>
    !packaged.has(line) && saysAll(`${line} ${serverText(line)}`, words);
  return words.length ? lines(says) : undefined;
}
