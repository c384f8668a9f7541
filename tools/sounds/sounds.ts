/** Fills a recording; `rnd` gives chance from 0 to 1, always the same for the same sound. */
type Sound = (out: Float32Array, rate: number, rnd: () => number) => void;

/** Adds a short noise that dies away: a knock on wood, a hoof on stone. */
function knock(
  out: Float32Array,
  rate: number,
  at: number,
  { pitch, loud, fades }: { pitch: number; loud: number; fades: number },
  rnd: () => number,
): void {
  const from = Math.floor(at * rate);
  for (let i = 0; i < rate * fades * 6 && from + i < out.length; i++) {
    const t = i / rate;
    const wood = Math.sin(2 * Math.PI * pitch * t) + 0.5 * Math.sin(2 * Math.PI * pitch * 2.7 * t);
    const crack = (rnd() * 2 - 1) * Math.exp(-t * 400);
    out[from + i]! += loud * (wood * Math.exp(-t / fades) * 0.5 + crack);
  }
}

/** Adds a plucked string: a burst of noise that runs round and grows softer. */
function pluck(
  out: Float32Array,
  rate: number,
  at: number,
  pitch: number,
  loud: number,
  rnd: () => number,
): void {
  const ring = Float32Array.from({ length: Math.round(rate / pitch) }, () => rnd() * 2 - 1);
  const from = Math.floor(at * rate);
  for (let i = 0; i < rate * 1.6 && from + i < out.length; i++) {
    const [here, next] = [i % ring.length, (i + 1) % ring.length];
    out[from + i]! += loud * ring[here]!;
    ring[here] = 0.4975 * (ring[here]! + ring[next]!);
  }
}

/** Noise that swells and ebbs, as water on sand. */
function water(out: Float32Array, rate: number, loud: number, wave: number, rnd: () => number): void {
  let soft = 0;
  for (let i = 0; i < out.length; i++) {
    const swell = (1 + Math.sin((2 * Math.PI * i) / rate / wave)) / 2;
    soft += (rnd() * 2 - 1 - soft) * (0.04 + 0.2 * swell ** 3);
    out[i]! += loud * soft * (0.25 + swell ** 2);
  }
}

const every = (step: number, until: number, work: (at: number, index: number) => void): void => {
  for (let at = 0.2, index = 0; at < until; at += step, index++) work(at, index);
};

/** Steps above the deepest string, as the players of this coast like them. */
const TUNE = [0, 1, 4, 5, 7, 5, 4, 1, 0, 7, 8, 7, 5, 4, 1, 0, 4, 0];

export const SOUNDS: Record<string, Sound> = {
  sea: (out, rate, rnd) => water(out, rate, 1.1, 4.5, rnd),
  adzes: (out, rate, rnd) => {
    water(out, rate, 0.15, 3, rnd);
    every(0.52, 8.6, at => knock(out, rate, at, { pitch: 410, loud: 0.4, fades: 0.03 }, rnd));
    every(0.71, 8.6, at => knock(out, rate, at + 0.13, { pitch: 290, loud: 0.28, fades: 0.05 }, rnd));
  },
  hooves: (out, rate, rnd) =>
    every(0.19, 8.8, (at, i) => {
      const near = Math.sin((Math.PI * at) / 9);
      knock(
        out,
        rate,
        at + (i % 2) * 0.03,
        { pitch: i % 2 ? 760 : 620, loud: 0.45 * near, fades: 0.012 },
        rnd,
      );
    }),
  oud: (out, rate, rnd) =>
    every(0.46, 8.2, (at, i) => pluck(out, rate, at, 146.8 * 2 ** (TUNE[i % TUNE.length]! / 12), 0.42, rnd)),
  dominoes: (out, rate, rnd) =>
    every(0.83, 8.6, (at, i) =>
      knock(out, rate, at + rnd() * 0.4, { pitch: 1150, loud: i % 4 === 3 ? 0.7 : 0.3, fades: 0.015 }, rnd),
    ),
};
