import { isTownKnown } from '../../places/catalogue/find';
import { PV, readProviders } from '../../places/catalogue/providers';
import { indexStands, whenWhole } from '../../places/search/keep-index';
import { linkUp } from '../../places/sharing/link-table';
import { SV } from '../../server/state';
import { wait } from '../../shell/clock';

/** On a first visit the listings and businesses of the town are still on their way: whoever tells of them waits here. */

const LOOK = 250;
/** A bad line gets this long, in looks. */
const LOOKS = 120;

/** Whether the phone has them, be it as it saw them last. */
const isHere = (): boolean => isTownKnown() && PV.list !== null;

/** Done when they are there, or when nobody can say them. */
export async function townCame(): Promise<void> {
  if (isHere() || !SV.base) return;
  for (let look = 0; look < LOOKS && !linkUp.asked; look++) await wait(LOOK);
  if (SV.on && !PV.list) await Promise.race([readProviders().catch(() => {}), wait(LOOK * LOOKS)]);
}

/** What has just come is indexed soon after, ms. */
const INDEXED = 5000;

/** The same, and the search finds them. */
export async function townIndexed(): Promise<void> {
  const isKnown = isHere();
  await townCame();
  await indexStands().catch(() => {});
  if (!isKnown && isHere()) await Promise.race([new Promise<void>(whenWhole), wait(INDEXED)]);
}
