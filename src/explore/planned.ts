/** What the explore sheet leads to and later features bring. */
export type Planned = {};
