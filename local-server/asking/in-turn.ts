/** So long somebody's work goes on before others are answered, ms. */
const SPELL = 5;

/** When the others had their turn. */
let last = 0;

/** Whoever asks something else is answered first, unless they had their turn just now. */
export async function othersFirst(): Promise<void> {
  if (performance.now() - last <= SPELL) return;
  await new Promise<void>(done => setImmediate(done));
  last = performance.now();
}

/** Goes through a long list, and lets the town answer others in between. */
export async function* inTurn<T>(list: Iterable<T>): AsyncGenerator<T> {
  for (const one of list) {
    await othersFirst();
    yield one;
  }
}
