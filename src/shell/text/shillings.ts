/** Whole shillings, however they are typed: "1,200 /=" is 1200, and so is "1200.00". */
export const shillings = (typed: string): number =>
  Number(typed.replace(/[.,]\d{1,2}(?=\D*$)/, '').replace(/\D/g, ''));
