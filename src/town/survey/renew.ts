import { packagedLayout, painted } from '../../map/ground/town-model';
import { MC } from '../../map/mc';
import { inSlices } from '../../shell/slices';
import { FILES, ST } from '../state';
import { streets } from '../streets/model';

/** What of the canvas map is the town. */
const PAINTED = [
  'ready',
  'L',
  'LG',
  'vbox',
  'B',
  'BG',
  'byId',
  'byPlace',
  'plants',
  'pid',
  'layoutUsed',
  'extraArt',
  'mask',
  'pl',
  'placeItems',
] as const;

interface Town {
  streets: typeof ST;
  painted: Pick<typeof MC, (typeof PAINTED)[number]>;
}

/** The town in use. Whatever makes a town replaces these values and never changes them. */
const inUse = (): Town => ({
  streets: { ...ST },
  painted: Object.fromEntries(PAINTED.map(key => [key, MC[key]])) as Town['painted'],
});

function use(town: Town): void {
  Object.assign(ST, town.streets);
  Object.assign(MC, town.painted);
}

function* anew(): Generator<void> {
  ST.linked = false;
  yield* streets(FILES.QZ_STREET!);
  yield* painted(packagedLayout());
}

/** Builds the town afresh, a little at a time, beside the one in use, and then puts it in its place. */
export async function renewTown(): Promise<void> {
  const steps = anew();
  let next = inUse();
  await inSlices(() => {
    const old = inUse();
    use(next);
    try {
      const { done } = steps.next();
      next = inUse();
      return !done;
    } finally {
      use(old);
    }
  });
  use(next);
}
