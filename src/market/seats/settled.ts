/** Whether enough people come along on what strangers share is settled so many hours before it begins. */
export const SETTLED_BEFORE = 3;
