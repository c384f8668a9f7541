/*
 * Shows the checklist for a coming sail and remembers what is ticked. The items come from the
 * server, while the guest's own ticks stay in storage on the device under the sail's token.
 * k33Ready merges both when it draws, and k33Tick writes each change back.
 */
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { html } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { storedJson } from '../../shell/storage/stored';
import { joined } from '../../shell/text/text';
import { serverText, wholeText } from '../../shell/text/words';
import { staying } from '../../shell/views/staying';
import type { ReadyList } from './types';

/** What to bring and to do before a sail, to tick off. */

/** What was ticked for a sail, by the keys of its list. */
const ticks = (token: string) => storedJson<Record<string, boolean>>(`qz33-ready-${token}`, {});

export async function k33Ready(token: string): Promise<void> {
  // Taken before the request, so that a slow answer does not open a sheet over a screen the guest
  // has moved on to.
  const still = staying();
  const answer = await api<ReadyList>('GET', `sails/${token}/ready`).catch(tell);
  if (!answer || !still()) return;
  const { sail, items } = answer;
  // An item shows as checked if the server says done or it was ticked here. Done ones are also
  // disabled, so they fire no change and k33Tick never runs for them.
  const ticked = ticks(token).get();
  openSheet(
    html`${sheetHead(html`Your sail is soon`, {
      sub: joined(wholeText(sail.title), sail.at, wholeText(sail.jetty), sail.captain),
    })}${items.map(
      ({ k, t, why, done }) =>
        html`<label class="check"><input type="checkbox" ${(done || ticked[k]) && 'checked'} ${done && 'disabled'} ${on(
          'change',
          'k33Tick',
          token,
          k,
          self,
        )}><span>${serverText(t)}${why && html`<small class="mut"> · ${serverText(why)}</small>`}</span></label>`,
    )}<p class="mut">Friendly advice only. Skip what you do not need.</p><div class="x-stack"><button class="btn gold wide" ${tap('closeSheet')}>All set</button></div>`,
  );
}

/**
 * Reads the stored ticks anew and replaces one key: {a: true} with b ticked becomes {a: true, b:
 * true}. Unticking stores false rather than removing the key.
 */
export const k33Tick = (token: string, key: string, box: HTMLInputElement): boolean =>
  ticks(token).set({ ...ticks(token).get(), [key]: box.checked });
