import { copyKey, offlineCopy } from './offline-copies';

/** The reads that bring the town's emergency numbers. */
const READS = ['emergency', 'health/now'];

/** They hold in the whole country, also on a phone that knows nothing yet. */
export const EVERYWHERE: readonly string[] = ['999', '112'];

/** The town's emergency numbers as this phone last saw them, on whichever screen. */
export const keptNumbers = (): { name: string; phone: string }[] =>
  READS.map(
    read => (offlineCopy(copyKey(read)!) as { numbers?: ReturnType<typeof keptNumbers> } | null)?.numbers,
  ).find(numbers => numbers?.length) ?? [];
