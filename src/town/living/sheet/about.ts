import { type Action, call } from '../../../shell/operations-table';
import { k29T, wholeText } from '../../../shell/text/words';
import { AK_LABEL, kindOf } from '../kinds';
import type { Actor } from '../types';

/** What its sheet, its card and its tip say of a figure. */

export const emojiOf = (actor: Actor): string => actor.emoji || kindOf(actor).e;

/** The line under its name. */
export function subOf({ sub, kind }: Actor): string {
  const label = AK_LABEL[kind];
  return wholeText(sub) || (label ? k29T(label) : '');
}

/** As texts for other apps take it. */
export const plainName = ({ name }: Actor): string => wholeText(name).replaceAll("'", '');

export const shareActor = (actor: Actor): Action =>
  call('shareThing', 'actor', actor.id, k29T('{1} in Shela', plainName(actor)));
