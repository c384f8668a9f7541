/** What the server start leads to and later features bring. */
export interface Planned {
  careTwoStep(): void;
}
