/** So long somebody's work goes on before others are answered, ms. */
const SPELL = 5;

/** When the others had their turn. */
let last = 0;

/** Goes through a long list, and lets the town answer others in between. */
export async function* inTurn<T>(list: Iterable<T>): AsyncGenerator<T> {
  for (const one of list) {
    if (performance.now() - last > SPELL) {
      await new Promise<void>(done => setImmediate(done));
      last = performance.now();
    }
    yield one;
  }
}
