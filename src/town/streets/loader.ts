import coastFile from '../../data/coast.json?url';
import townFile from '../../data/town.json?url';
import type { CoastFile } from '../../map/types';
import { guard } from '../../shell/fault';
import { inTurn, untilItComes } from '../../shell/line';
import { storedText } from '../../shell/storage/stored';
import { FILES } from '../state';
import type { TownFile } from '../types';

const loadPart = <T>(address: string): Promise<T> =>
  untilItComes(async () => {
    const text = await inTurn(async () => {
      const answer = await fetch(address);
      return answer.ok && answer.text();
    });
    return text ? (JSON.parse(text) as T) : undefined;
  });

/** Who has been here before has what surveyors had measured by then. */
const keptSurveys = async (): Promise<void> => {
  if (storedText('qz-sv').get()) await import('../survey/merge').then(m => m.withSurveys()).catch(() => {});
};

/**
 * Fetches the shores, which alone make the first picture of the map, and then the town, while the page goes on. Each
 * arrival is told once the file can be used; what `coast` gives is waited for before the streets are made ready.
 */
export async function loadTown(arrived: { coast(): unknown; town(): void }): Promise<void> {
  const [coast, townComes] = [loadPart<CoastFile>(coastFile), loadPart<TownFile>(townFile)];
  FILES.QZ_GEO_FULL = await coast;
  FILES.QZ_GEO_AT = performance.now();
  const drawn = guard('coast file', arrived.coast);
  const measured = keptSurveys();
  const [town, { stPrepare }] = await Promise.all([townComes, untilItComes(() => import('./model'))]);
  await drawn;
  await measured;
  FILES.QZ_STREET = town.street;
  FILES.QZ_LAYOUT = town.layout;
  await stPrepare();
  FILES.QZ_TOWN_AT = performance.now();
  guard('town file', arrived.town);
}
