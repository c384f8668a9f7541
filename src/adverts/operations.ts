/*
 * Connects operation names with the modules that carry them out, each behind a function that
 * imports it when called.
 */
import { operations } from '../shell/operations-table';

export const promotions = operations(() => import('./promos'), ['promoGo', 'promoAdvertise']);
export const planSpace = operations(() => import('./plan-space'), ['v345PlanAd']);
/**
 * The form in book.ts and the entries call these by name, so a renamed function must change there
 * too.
 */
export const booking = operations(() => import('./book'), ['v3Promo', 'v336AdPrev', 'adSum', 'adBook']);
export const teamScreen = operations(() => import('./team/adverts'), ['v345Open'], {
  v345Flip: 'taken back',
});
export const teamEditor = operations(
  () => import('./team/editor'),
  ['v345Edit', 'v345Up', 'adWithout', 'v345Save'],
);
export const teamSheet = operations(() => import('./team/sheet'), ['promoTeam', 'promoEdit', 'promoSave'], {
  promoHide: 'taken back',
});
