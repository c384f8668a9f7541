/** What its screens lead to and later features bring. */
export type Planned = object;
