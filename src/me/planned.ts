/** What the Me tab leads to and later features bring. */
export type Planned = object;
