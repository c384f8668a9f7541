import type { Html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { toast, xOffline } from '../../shell/toast';
import { api } from '../requests/api';
import { tell } from '../requests/send-form';
import { SV } from '../state';
import { needAccount } from './need-account';

/** Follows a business or stops following it, and tells that it is done; what waits for a signal says so itself. */
export async function follow(slug: string, done?: (on: boolean) => Html): Promise<void> {
  const on = !SV.following.includes(slug);
  const sent = await api<{ queued?: true } | undefined>(on ? 'POST' : 'DELETE', `follow/${slug}`);
  SV.following = on ? [...SV.following, slug] : SV.following.filter(other => other !== slug);
  if (done && !sent?.queued) toast(done(on));
}

/** The button on a business's page. */
export async function toggleFollow(slug: string): Promise<void> {
  const page = call('openShop', slug);
  if (!needAccount(page)) return;
  if (!SV.user) return void xOffline();
  try {
    await follow(slug);
    await run(page);
  } catch (error) {
    tell(error);
  }
}
