import { type Html, html } from '../../shell/markup';
import type { ShareView } from './types';

/** Whoever has booked it answers for all of them. */
export const tooWindy = ({ people: [host] }: Pick<ShareView, 'people'>): Html =>
  html`Too windy: ${host?.name ?? ''} chooses another day, or everybody gets their money back.`;
