import '../../shell/parts/steps.css';
import { needAccount } from '../../server/account/need-account';
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { type Html, html } from '../../shell/markup';
import { call, self, tap } from '../../shell/operations-table';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { itemBySrv } from '../catalogue/find';
import { MARKS } from './load';

/** Short tags that guests give listings: they help the next ones choose. */

const isMine = (id: number, tag: string): boolean => MARKS.all?.mine[id]?.includes(tag) ?? false;

/** The tags of a listing, for its page. */
export const k25MarksHTML = (id?: number): Html | false =>
  MARKS.all !== undefined &&
  id !== undefined &&
  html`<fieldset class="chooser" data-marks="${id}"><legend>Was it… <small class="mut">(your marks help the next guest)</small></legend>${Object.entries(
    MARKS.all.tags,
  ).map(
    ([tag, name]) =>
      html`<button type="button" aria-pressed="${String(isMine(id, tag))}" ${tap('k25Mark', id, tag, self)}>${serverText(name)}</button>`,
  )}</fieldset>`;

/** Tags whose last tap has no answer yet. */
const underWay = new Set<string>();

/** Gives a listing a tag, or takes it back. */
export async function k25Mark(id: number, tag: string, button: HTMLElement): Promise<void> {
  const key = `${id} ${tag}`;
  if (underWay.has(key) || !needAccount(call('openDetail', itemBySrv(id)?.id ?? ''))) return;
  const on = button.ariaPressed !== 'true';
  underWay.add(key);
  try {
    await api('POST', `items/${id}/mark`, { tag, on });
    button.ariaPressed = String(on);
    const { mine } = MARKS.all!;
    mine[id] = [...(mine[id] ?? []).filter(one => one !== tag), ...(on ? [tag] : [])];
    toast(on ? html`Marked. Thank you.` : html`Mark removed`);
  } catch (error) {
    tell(error);
  } finally {
    underWay.delete(key);
  }
}
