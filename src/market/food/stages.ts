import type { Word } from '../../words';
import type { FoodRole, FoodStage } from './types';

/** The way of a kitchen's order, and who may take it a step further. The local server checks by the same table. */

/** The stages in their order; "declined" stands apart. */
export const V346_STAGE: [key: FoodStage, name: Word][] = [
  ['new', 'Sent to the kitchen'],
  ['accepted', 'Accepted'],
  ['cooking', 'Cooking'],
  ['ready', 'Ready'],
  ['checked', 'Checked by our team'],
  ['packed', 'Packed'],
  ['onway', 'On the way'],
  ['delivered', 'Delivered'],
];

export interface Move {
  from: FoodStage;
  to: FoodStage;
  button: Word;
  who: FoodRole[];
  /** What the move has to bring along. */
  needs?: 'reason' | 'note' | 'photo' | 'runner' | 'code';
}

/** Flour or gas can end at any moment until it is ready: its guest hears why, and has the money back. */
const cannotCook = (from: FoodStage): Move => ({
  from,
  to: 'declined',
  button: "We can't cook this",
  who: ['kitchen', 'team'],
  needs: 'reason',
});

/** Nobody begins to cook or sets out before it is known whether and where it is wanted. */
export const mustBeSure = (to: FoodStage): boolean => to === 'cooking' || to === 'onway';

export const MOVES: Move[] = [
  { from: 'new', to: 'accepted', button: 'Accept the order', who: ['kitchen', 'team'] },
  cannotCook('new'),
  { from: 'accepted', to: 'cooking', button: 'Start cooking', who: ['kitchen', 'team'] },
  cannotCook('accepted'),
  {
    from: 'cooking',
    to: 'ready',
    button: 'Ready — take the photo',
    who: ['kitchen', 'team'],
    needs: 'photo',
  },
  cannotCook('cooking'),
  { from: 'ready', to: 'checked', button: 'Checked: right items, hot, clean', who: ['team'] },
  { from: 'ready', to: 'cooking', button: 'Send back to the kitchen', who: ['team'], needs: 'note' },
  {
    from: 'checked',
    to: 'packed',
    button: 'Sealed — take the photo',
    who: ['team', 'runner'],
    needs: 'photo',
  },
  { from: 'packed', to: 'onway', button: 'On the way', who: ['team', 'runner'], needs: 'runner' },
  { from: 'packed', to: 'declined', button: 'It cannot be delivered', who: ['team'], needs: 'reason' },
  {
    from: 'onway',
    to: 'delivered',
    button: 'Delivered — enter the code',
    who: ['team', 'runner'],
    needs: 'code',
  },
  { from: 'onway', to: 'packed', button: 'Nobody opens: bring it back', who: ['team', 'runner'] },
];
