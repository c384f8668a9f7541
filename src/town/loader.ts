import coastFile from '../data/coast.json?url';
import townFile from '../data/town.json?url';
import type { CoastFile } from '../map/types';
import { wait } from '../shell/clock';
import { guard } from '../shell/fault';
import { stPrepare } from './model';
import { FILES } from './state';
import type { TownFile } from './types';

/** Asks for a file until it has come: after 1.5 s, then 3 s, and so on up to every 15 s. */
async function loadPart<T>(address: string): Promise<T> {
  for (let failed = 1; ; failed++) {
    try {
      const answer = await fetch(address);
      if (answer.ok) return (await answer.json()) as T;
    } catch {}
    await wait(Math.min(15_000, 1500 * failed));
  }
}

/** Fetches the town and then the coast, while the page goes on; each arrival is told once the file can be used. */
export async function loadTown(arrived: { town(): void; coast(): void }): Promise<void> {
  const town = await loadPart<TownFile>(townFile);
  FILES.QZ_STREET = town.street;
  FILES.QZ_LAYOUT = town.layout;
  // The shores are the first that can be drawn: they don't wait until the streets are ready.
  const coast = loadPart<CoastFile>(coastFile).then(file => {
    FILES.QZ_GEO_FULL = file;
    FILES.QZ_GEO_AT = performance.now();
    guard('coast file', arrived.coast);
  });
  await stPrepare();
  FILES.QZ_TOWN_AT = performance.now();
  guard('town file', arrived.town);
  await coast;
}
