/** What was deleted can be put back for so many days. */
export const TRASH_DAYS = 30;
