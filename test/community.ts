import { installCommunity } from '../src/community/install';
import { installPlaces } from '../src/places/install';
import { installServer } from '../src/server/install';
import { svInit } from '../src/server/link/start';
import { SV } from '../src/server/state';
import { installShell, startShell } from '../src/shell/install';
import { readPage } from './frame';
import { freshTown } from './town';

/** What tests of the town's page share: the app with it, and a member in a town of their own. */

/** Once for each file. */
export function openCommunity(): void {
  readPage();
  installShell();
  installServer();
  installPlaces();
  installCommunity();
  startShell();
}

export async function member(name = 'guest') {
  const town = freshTown();
  const who = await town.as(`${name}@zandrel.example`);
  SV.token = who.token;
  await svInit();
  return { town, who };
}
