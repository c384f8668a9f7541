/** What boats lead to and later features bring. */
export type Planned = {};
