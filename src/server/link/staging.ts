import './staging.css';
import { html } from '../../shell/markup';
import { $, insert } from '../../shell/page';
import { api } from '../requests/api';

/** On a test copy of the town everybody is told that nothing is real. */
export async function stagingBanner(): Promise<void> {
  const { env } = await api<{ env?: string }>('GET', 'config/env').catch(() => ({ env: '' }));
  if (env === 'staging' && !$('qzEnv'))
    insert($('frame')!, 'append', html`<p id="qzEnv">STAGING — a test copy. No real money, no real SMS.</p>`);
}
