import { installCommunity } from '../src/community/install';
import { installPlaces } from '../src/places/install';
import { installServer } from '../src/server/install';
import { svInit } from '../src/server/link/start';
import { SV } from '../src/server/state';
import { openWith } from './frame';
import { freshTown } from './town';

/** What tests of the town's page share: the app with it, and a member in a town of their own. */

/** Once for each file. */
export const openCommunity = (): Promise<void> => openWith(installServer, installPlaces, installCommunity);

export async function member(name = 'guest') {
  const town = freshTown();
  const who = await town.as(`${name}@zandrel.example`);
  SV.token = who.token;
  await svInit();
  return { town, who };
}
