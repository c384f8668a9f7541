const MAX = 4_294_967_295;

/** A number from 0 to 1 that is always the same for the same text (FNV-1a). */
export function mcHash(value: unknown): number {
  const text = String(value);
  let h = 2_166_136_261;
  for (let i = 0; i < text.length; i++) h = Math.imul(h ^ text.charCodeAt(i), 16_777_619);
  return (h >>> 0) / MAX;
}

/**
 * A generator that gives the same numbers from 0 to 1 for the same seed (xorshift). The second shift copies the sign
 * on purpose: packaged layouts were drawn with it.
 */
export function mcRnd(seed: number): () => number {
  let x = Math.floor(seed * MAX) | 0 || 1;
  return () => {
    x ^= x << 13;
    x ^= x >> 17;
    x ^= x << 5;
    return (x >>> 0) / MAX;
  };
}
