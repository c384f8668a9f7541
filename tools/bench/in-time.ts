/** Gives up on something that a busy machine, or a fault, keeps from ending, and says what it was. */
export async function inTime<T>(work: Promise<T>, what: string, seconds: number): Promise<T> {
  let giveUp: NodeJS.Timeout | undefined;
  const late = new Promise<never>((_, fail) => {
    giveUp = setTimeout(() => fail(new Error(`${what}: not within ${seconds} s`)), seconds * 1000);
  });
  return Promise.race([work, late]).finally(() => clearTimeout(giveUp));
}
