/** What its screens lead to and later features bring. */
// biome-ignore lint/suspicious/noEmptyInterface: filled as screens are made.
export interface Planned {}
