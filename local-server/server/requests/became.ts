import type { Became } from '../../../src/server/types';
import type { Routes } from '../../asking/ask';

/** Tells what became of a request whose answer was lost. One that has not come in by now is not taken any more. */
export const becameRoutes: Routes = {
  'DELETE sent/:key': async ({ became, params }): Promise<Became> => {
    const answer = await became(params.key!);
    return answer?.status === 200 ? { done: true, answer: answer.body } : { done: false };
  },
};
