import { needName } from '../../server/account/need-account';
import { api } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { sendForm, tell } from '../../server/requests/send-form';
import { type Html, html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { typed } from '../../shell/parts/form';
import { sure } from '../../shell/parts/sure';
import { closeSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { staying } from '../../shell/views/staying';
import { chooseSailMode, reloadSails } from './list';
import { k23Open } from './sail-sheet';
import { k26Book, k26Find } from './seat-cart';
import { K23 } from './state';
import type { Sail, SailLeft, SailMode } from './types';

/** Seats on private sails are held, not paid; sails are started and change their mode here. */

/** Sends a change of a sail; one at a time. Gives the answer, or nothing when it failed or another is under way. */
async function change<T extends object = Sail>(path: string, body: object): Promise<T | undefined> {
  if (K23.busy) return undefined;
  K23.busy = true;
  try {
    return (await api('POST', path, body)) as T;
  } catch (error) {
    tell(error);
    return undefined;
  } finally {
    K23.busy = false;
  }
}

/** Shows a sail as the server has it now, in the list and as a sheet that is still open. */
function changed(sail: Sail, says: Html, still: () => boolean): void {
  toast(says);
  if (still()) void k23Open(sail.token, sail);
  void reloadSails();
}

export async function k23Hold(token: string, seats = 1): Promise<void> {
  if (k26Find(token)?.mode === 'shared') return k26Book(token, seats);
  if (!needName(call('k23Hold', token, seats))) return;
  const still = staying();
  const sail = await change(`sails/${token}/join`, { seats });
  if (!sail) return;
  changed(sail, sail.mine === 1 ? html`Your seat is held` : html`${sail.mine} seats are held`, still);
}

/** The last to leave calls the sail off, with its boat. */
export async function k23Leave(token: string, button?: HTMLElement): Promise<void> {
  const { taken = 0, mine = 0 } = K23.one ?? {};
  const isLast = taken <= mine;
  if (!sure(button, isLast ? 'Tap again: the sail is off' : 'Tap again to give up your seats')) return;
  const still = staying();
  const left = await change<SailLeft>(`sails/${token}/leave`, {});
  if (!left) return;
  toast(left.off ? html`Nobody is left: your sail is off` : html`Your seat is free for someone else`);
  if (still()) closeSheet('sheet2');
  await reloadSails();
}

/** Friends who have not paid lose their seats when others can take them. */
export async function k23Flip(token: string, mode: SailMode, button?: HTMLElement): Promise<void> {
  const { taken = 0, mine = 0 } = K23.one ?? {};
  if (mode === 'shared' && taken > mine && !sure(button, 'Tap again: guests will be told')) return;
  const still = staying();
  const sail = await change(`sails/${token}/mode`, { mode });
  if (!sail) return;
  changed(
    sail,
    sail.mode === 'shared'
      ? html`Open: others can now take the free seats`
      : html`Private: only people with your link can join`,
    still,
  );
}

/** Starts the sail that the form asks for. */
export async function k23Make(mode: SailMode, form: HTMLFormElement): Promise<void> {
  const { kind, day } = K23;
  const [at, jetty] = [typed(form, 'at'), typed(form, 'jetty')];
  const my_seats = mode === 'private' ? Number(typed(form, 'seats')) : 1;
  await sendForm(form, 'at', async () => {
    const still = staying();
    const sail = await oneTap<Sail>('sails', { kind, day, at, jetty, mode, my_seats });
    if (!sail) return;
    void reloadSails();
    if (!still()) return toast(html`Your sail is planned`);
    closeSheet('sheet2');
    chooseSailMode(mode);
    await k23Open(sail.token, sail);
  });
}
