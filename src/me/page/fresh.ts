import { readAccount } from '../../server/account/account';
import { SV } from '../../server/state';
import { v38Load } from '../notes/notes';
import { renderMimi } from './page';

/** Reads the person's account and notes anew. */
export async function readMe(): Promise<void> {
  if (SV.user) await readAccount();
  await v38Load(true);
  renderMimi();
}
