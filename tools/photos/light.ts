type Rgb = [number, number, number];

const rgb = (hex: string): Rgb => [1, 3, 5].map(at => Number.parseInt(hex.slice(at, at + 2), 16)) as Rgb;

const text = (colour: number[]): string =>
  `#${colour
    .map(part =>
      Math.round(Math.min(255, Math.max(0, part)))
        .toString(16)
        .padStart(2, '0'),
    )
    .join('')}`;

export const mix = (from: string, to: string, share: number): string => {
  const end = rgb(to);
  return text(rgb(from).map((part, i) => part + (end[i]! - part) * share));
};

/** A colour as a light of another colour shows it. */
export const under = (colour: string, light: string): string => {
  const tint = rgb(light);
  return text(rgb(colour).map((part, i) => (part * tint[i]!) / 255));
};

/** The hour of a picture: all its colours pass through the light and the shadow. */
export interface Light {
  sky: string[];
  sun: string;
  /** Height of the sun over the horizon as a share of the sky; none when it is not in the picture. */
  low?: number;
  light: string;
  shadow: string;
  sea: [far: string, near: string];
  glint: string;
  /** Lamps are lit. */
  lamps?: boolean;
}

export const LIGHTS = {
  dawn: {
    sky: ['#7fa8c4', '#f3c9b0', '#fde6c4'],
    sun: '#fff1cf',
    low: 0.16,
    light: '#ffe9d2',
    shadow: '#9b92b8',
    sea: ['#c9c2bd', '#5b93a3'],
    glint: '#fff0d4',
  },
  morning: {
    sky: ['#6db7cc', '#c9e4d8', '#fbf0d3'],
    sun: '#fffbe8',
    light: '#fff8e8',
    shadow: '#a3a7cc',
    sea: ['#7cc4bf', '#1f8d98'],
    glint: '#e9fbef',
  },
  noon: {
    sky: ['#2f97c1', '#7cc7d6', '#d3efe6'],
    sun: '#ffffff',
    light: '#fffef6',
    shadow: '#93a5cf',
    sea: ['#58c3bd', '#0f7f97'],
    glint: '#f2fffa',
  },
  gold: {
    sky: ['#5f9fa8', '#f4cf8b', '#fbb568'],
    sun: '#fff3c4',
    low: 0.3,
    light: '#ffe2ad',
    shadow: '#a27f99',
    sea: ['#f0b878', '#2f7f86'],
    glint: '#ffe9b0',
  },
  dusk: {
    sky: ['#37417c', '#b5607f', '#f58a5b', '#fcc27a'],
    sun: '#ffd98a',
    low: 0.07,
    light: '#f9bfa0',
    shadow: '#6d5a93',
    sea: ['#e98d6b', '#3b4a80'],
    glint: '#ffd59a',
    lamps: true,
  },
  night: {
    sky: ['#101a40', '#1f3566', '#3f6390'],
    sun: '#f8f1d8',
    low: 0.66,
    light: '#8ba0e0',
    shadow: '#4656a0',
    sea: ['#4a74a0', '#142552'],
    glint: '#dfe9f5',
    lamps: true,
  },
} satisfies Record<string, Light>;

export type Hour = keyof typeof LIGHTS;
