import { k37Refresh } from '../../server/copies/catalogue-copy';
import { drawStep } from './steps';

/** Reads anew what the plan is made of, with its prices. */
export async function readPlan(): Promise<void> {
  await k37Refresh();
  drawStep();
}
