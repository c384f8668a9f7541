/** The screen of the wizard: 0 start, 1 when, 2 who and pace, 3 what they love, 4 the plan. */
export const V342 = { step: 0 };
