/** What its screens lead to and later features bring. */
export interface Planned {
  qzwPublish(): void;
}
