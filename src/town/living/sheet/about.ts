import { type Action, call } from '../../../shell/operations-table';
import { k29T, wholeText } from '../../../shell/text/words';
import { isPublished } from '../editor/sources';
import { AK_LABEL, kindOf } from '../kinds';
import { actorActive } from '../model/schedule';
import { QZV } from '../state';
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

/** A figure that only this phone knows has no link that others could open. */
const onlyHere = ({ id }: Actor): boolean =>
  [...QZV.local, ...QZV.temp].some(own => own.id === id) && !isPublished(id);

export const shareActor = (actor: Actor): Action | undefined =>
  actor.live || onlyHere(actor)
    ? undefined
    : call('shareThing', 'actor', actor.id, k29T('{1} in Shela', plainName(actor)));

/** Whether it is to be seen at the hour that the map shows. */
export const isOut = (actor: Actor): boolean => kindOf(actor).fixed === true || actorActive(actor);
