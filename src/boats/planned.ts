/** What boats lead to and later features bring. */
export interface Planned {
  v44Flight(): void;
}
