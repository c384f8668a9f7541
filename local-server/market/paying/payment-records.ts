import { type Personal, stays } from '../../store/personal';
import { isAhead } from './prompts';

/**
 * Payments stay in the books. The number stays with those for which money can still come, or whose thing can still end,
 * so that it can go back.
 */
export const paymentRecords = (list: 'payments' | 'prompts', number: 'by' | 'phone'): Personal => ({
  ...stays(list),
  forgets(town, person) {
    for (const one of town[list] ?? []) {
      const open = one.steps.some(({ money }) => money) || ('pays' in one && isAhead(town, one));
      if (one.person === person && !open) Object.assign(one, { [number]: '' });
    }
  },
});
