/** What the town keeps of a price that is paid through it. */

/** Percent. */
export const COMMISSION = 10;

/** In whole shillings. */
export const feeOf = (price: number): number => price - Math.round((price * (100 - COMMISSION)) / 100);

/** What arrives. */
export const withoutFee = (price: number): number => price - feeOf(price);
