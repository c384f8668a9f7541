/** What its screens lead to and later features bring. */
export interface Planned {
  /** Many products at once, for the business acted for. */
  qzwBulk(as: string): void;
  // What is seen on photos fills the steps.
  qzwStartPhoto(picked: HTMLInputElement): void;
  qzwAiPhoto(button: HTMLElement): void;
  /** The size guide of a product. */
  qzwSgPick(): void;
}
