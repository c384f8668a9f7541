/** What can be recorded in the lanes. */
export const SURVEY_KINDS = ['building', 'land', 'business', 'tree', 'item', 'note', 'street'] as const;
export type SurveyKind = (typeof SURVEY_KINDS)[number];
