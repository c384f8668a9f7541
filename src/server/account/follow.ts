import { call, run } from '../../shell/operations-table';
import { xOffline } from '../../shell/toast';
import { api } from '../requests/api';
import { tell } from '../requests/send-form';
import { SV } from '../state';
import { needAccount } from './need-account';

/** Follows a business or stops following it; answers whether the person follows it now. */
export async function follow(slug: string): Promise<boolean> {
  const on = !SV.following.includes(slug);
  await api(on ? 'POST' : 'DELETE', `follow/${slug}`);
  SV.following = on ? [...SV.following, slug] : SV.following.filter(other => other !== slug);
  return on;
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
