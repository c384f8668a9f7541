import { type Html, html, label } from '../../shell/markup';
import type { Word } from '../../words';
import { ARRIVE, BY_AIR, FREE } from './fill-days';
import { V30_PRESETS } from './ready-days';

const OWN: Word[] = [
  FREE,
  BY_AIR,
  ARRIVE,
  'Free time',
  'My Zandrel plan',
  ...Object.values(V30_PRESETS).flatMap(({ title, free = {} }) => [title, ...Object.values(free)]),
];

/** A text of a plan: the app's own are translated, what a guest wrote stays. */
export function slotText(text: string): Html {
  const own = OWN.find(one => one === text);
  return own ? label(own) : html`${text}`;
}
