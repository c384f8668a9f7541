/** What the town's page leads to and later features bring. */
export type Planned = object;
