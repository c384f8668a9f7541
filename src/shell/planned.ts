/** Screens of operations that exist already. */
export const plannedScreens = {
  go: ['jamii', 'mimi', 'trips'],
};
