/** A month pass is valid for so many days, and gives so many percent on top. */
export const MONTH_PASS = { days: 31, bonus: 10 };
