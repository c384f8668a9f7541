/** Set while back changes the screen, so that the change is not recorded as a new step forward. */
export const returning = { on: false };

export function asReturn<T>(work: () => T): T {
  returning.on = true;
  try {
    return work();
  } finally {
    returning.on = false;
  }
}
