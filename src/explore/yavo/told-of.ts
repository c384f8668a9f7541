import { call } from '../../shell/operations-table';
import { k29T } from '../../shell/text/words';
import { teamTells } from './essential-lines';
import type { Reply, Way } from './reply';
import { told } from './told';
import type { Topic } from './topics';

/** Somebody of the team answers in a chat. */
export const askTeam = (question: string): Way => ['Ask the team', call('waChat', question)];

/** What is always true; a line that the team has written about it comes first. */
export async function toldOf(topic: Topic, question: string): Promise<Reply | undefined> {
  const { says, ways = [], team, chips, opens } = told()[topic] ?? {};
  if (!says) return undefined;
  return {
    says: (await teamTells(question))?.says ?? k29T(says),
    chips,
    opens,
    ways: [...ways, ...(team ? [askTeam(question)] : [])],
  };
}
