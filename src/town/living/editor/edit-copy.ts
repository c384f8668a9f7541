import { keptDraft } from '../../../server/account/kept-draft';
import { now } from '../../../shell/clock';
import type { Actor } from '../types';

/** The figure that the editor works on; `_new` until it is saved for the first time. */
type EditCopy = Actor & { _new?: boolean };

const blank = (): EditCopy => ({
  id: `u-${now().toString(36)}`,
  kind: 'man',
  name: '',
  sub: '',
  note: '',
  times: '',
  days: '',
  path: [],
  _new: true,
});

export let AED: EditCopy = blank();

export const phone = keptDraft<EditCopy>('qz-figure');

/** Begins with a copy of a figure, or with a new one; what was left of it goes on. */
export function workOn(actor?: Actor): void {
  AED = phone.begin(actor?.id ?? 'new') ?? (actor ? structuredClone(actor) : blank());
}
