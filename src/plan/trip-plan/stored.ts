import { qzAppUrl } from '../../places/sharing/links';
import { api } from '../../server/requests/api';
import { RequestFailure } from '../../server/requests/failure';
import { SV } from '../../server/state';
import { v3Share } from '../../shell/copy';
import { type Html, html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { toast, xOffline } from '../../shell/toast';
import type { TripPlan } from '../types';
import { asPlan, changePlan, thePlan, v30PlanSave } from './plan';
import { replacing } from './replace';

/** The plan on the server, so that friends and the team can open it. */

const said = (error: unknown, otherwise: Html): void =>
  toast(error instanceof RequestFailure && error.kind === 'refused' ? html`${error.message}` : otherwise);

const onPhone = (): void => toast(html`Saved on this phone`);

interface Stored {
  token: string;
}

/** A plan that the server no longer has is stored anew. */
async function send({ inCart, wished, lent, ...data }: TripPlan): Promise<Stored> {
  const body = { data, title: data.title };
  const anew = (): Promise<Stored> => api<Stored>('POST', 'plans', body);
  if (!data.token) return anew();
  return api<Stored>('PUT', `plans/${data.token}`, body).catch(error => {
    if (error instanceof RequestFailure && error.status === 404) return anew();
    throw error;
  });
}

let sending: Promise<Stored> | undefined;

/** Stores the plan and gives its token; without signal it stays on the phone. */
export async function v30PlanStore(tell = false): Promise<string | undefined> {
  const plan = thePlan();
  if (!plan) return undefined;
  if (!SV.on) return void (tell && onPhone());
  try {
    // A second tap waits for the first.
    sending ??= send(plan).finally(() => {
      sending = undefined;
    });
    const { token } = await sending;
    // Meanwhile another plan may have taken its place.
    if (thePlan()?.token === plan.token) changePlan(one => Object.assign(one, { token, status: 'saved' }));
    if (tell) toast(html`Plan saved`);
    return token;
  } catch (error) {
    if (tell) said(error, html`Saved on this phone`);
  }
}

/** Opens the plan of a link. It takes the place of the own one, which can be taken back. */
export async function v30PlanOpen(token: string): Promise<void> {
  if (!SV.on) return void xOffline();
  try {
    const { data } = await api<{ data: unknown }>('GET', `plans/t/${encodeURIComponent(token)}`);
    const plan = asPlan(data);
    if (!plan) return toast(html`Plan not found`);
    const own = thePlan();
    // Who opens the own link loses nothing that the link does not show.
    const kept = own?.token === token ? own : { lent: true };
    await replacing(
      () => v30PlanSave({ ...kept, ...plan, token }),
      () => run(call('v30Step', 'review')),
    );
  } catch (error) {
    said(error, html`Plan not found`);
  }
}

/** Passes the plan on by its link. */
export async function v30PlanShare(): Promise<void> {
  const token = await v30PlanStore();
  if (!token) return onPhone();
  await v3Share(`${qzAppUrl()}?plan=${token}`, thePlan()?.title || 'My Zandrel plan');
}
