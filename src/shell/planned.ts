/** What the frame's buttons lead to and later features bring. */
export interface Planned {
  // What the Quick screen offers.
  openScan(): void;
}

/** Screens of operations that exist already. */
export const plannedScreens = {
  go: ['jamii', 'mimi', 'trips'],
};
