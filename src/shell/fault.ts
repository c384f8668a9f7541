/** Faults of the network and of other people's scripts are none of ours. */
export const NOT_OURS =
  /script error|resizeobserver|load failed|networkerror|failed to fetch|preload css|imported module|importing a module/i;

let hear = (_error: unknown): void => {};

/** Says who else hears of faults. */
export const onFault = (work: (error: unknown) => void): void => {
  hear = work;
};

/** Something of our own broke and the screen went on without it: the developer hears of it, the user doesn't. */
export function fault(where: string, error: unknown): void {
  console.error(`${where}:`, error);
  hear(error);
}

/** Runs work whose failure must not reach the caller. */
export function guard<T>(where: string, work: () => T): T | undefined {
  try {
    return work();
  } catch (error) {
    fault(where, error);
    return undefined;
  }
}
