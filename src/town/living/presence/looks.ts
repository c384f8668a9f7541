import type { AvatarLook } from '../types';

/** What somebody's figure can be made of, in the order of the choices. */

export const AV_SKIN = ['#f1d0b0', '#c68a5a', '#8d5524', '#5a3416'] as const;
export const AV_OUT = ['kanzu', 'buibui', 'tshirt', 'dress', 'kikoi'] as const;
export const AV_COL = [
  '#2b5da0',
  '#c1272d',
  '#2ead4b',
  '#f9c200',
  '#8e44ad',
  '#e67e22',
  '#1c2430',
  '#f4f1e8',
] as const;
export const AV_HAT = ['none', 'kofia', 'cap', 'scarf'] as const;

/** The look of whoever has not chosen one. */
export const FIRST_LOOK: Required<AvatarLook> = {
  skin: '#8d5524',
  outfit: 'kanzu',
  color: '#2b5da0',
  hat: 'kofia',
};
