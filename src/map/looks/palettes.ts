/*
 * Holds the colours of the canvas map, one palette for each look, and two helpers that work on
 * such colours. The painters' way in is mcPal in looks.ts, which takes the palette of the current
 * look and falls back to flat when a stored look has no entry here. The sea colours are handed to
 * seaGradient as a triple, which turns them into a CSS background, while mcTint computes a lighter
 * shade of a single colour. Nothing here keeps state, so the palettes are plain shared data that
 * callers must not change.
 */
import type { LookKey } from '../types';

/** The colours in which one look paints the map. */
export interface Palette {
  /** From the middle of the sea gradient outward. */
  sea: [string, string, string];
  /** Water over the shallows along a shore, laid on in bands toward the land. */
  shoal: string;
  land: string;
  coast: string;
  sand: string;
  mang: string;
  /** By kind of green area. */
  green: [string, string, string, string, string];
  kerb: string;
  lane: string;
  track: string;
  pier: string;
  pool: string;
  house: string;
  /** Mosques. */
  house2: string;
  edge: string;
  /** None: the look has no shadows. */
  shadow?: string;
  court: string;
  tree: string;
  /**
   * In each look the colour ending in 2 is the lighter one of its pair, here as well as for palms
   * and shrubs.
   */
  tree2: string;
  palm: string;
  palm2: string;
  trunk: string;
  shrub: string;
  shrub2: string;
  bgLeaf: string;
  /**
   * The type leaves the length open, though each look lists six, so an index into it has to be
   * kept within the list's own length.
   */
  bloom: string[];
  /**
   * Ink and halo contrast with each other: dark on light in three looks, light on dark at night.
   * Change them together, or text written with both loses its outline.
   */
  ink: string;
  halo: string;
  num: string;
  numL: string;
  /** Shrubs, bougainvillea and drawn art show. */
  plants: boolean;
  serif: boolean;
  /** Night rules: deep tints and light inner lines. */
  lit: boolean;
}

/**
 * The Record type makes the compiler demand a complete palette for each LookKey. At run time the
 * key can still be any stored text, so mcPal relies on flat being present. Only clean leaves out
 * shadow, so code that reads it has to cope with undefined.
 */
export const MC_LOOKS: Record<LookKey, Palette> = {
  flat: {
    sea: ['#5aa9e0', '#2e79c2', '#1f4e8c'],
    shoal: 'rgba(150,226,226,.15)',
    land: '#ebd09c',
    coast: '#0d3a63',
    sand: '#f4dca8',
    mang: '#6fa77a',
    green: ['#a3c98f', '#b8d79c', '#c9dba6', '#d9e6b5', '#f2d18f'],
    kerb: '#c8b48c',
    lane: '#f6efe0',
    track: '#efe4cc',
    pier: '#7a5230',
    pool: '#5ec4e8',
    house: '#fdfaf3',
    house2: '#eef4ea',
    edge: '#c9b48a',
    shadow: 'rgba(92,60,20,.22)',
    court: '#a9cf93',
    tree: '#5f9e52',
    tree2: '#86bd71',
    palm: '#3d8a48',
    palm2: '#5aa75e',
    trunk: '#8a6a42',
    shrub: '#6aa457',
    shrub2: '#8cc070',
    bgLeaf: '#3f7d36',
    bloom: ['#d81b7a', '#f0609e', '#ff8a3d', '#a72fb4', '#f7f2f7', '#e53950'],
    ink: '#173a63',
    halo: '#fffaf0',
    num: '#9b8a68',
    numL: '#5a3a0a',
    plants: true,
    serif: false,
    lit: false,
  },
  old: {
    sea: ['#b7cbc2', '#a3bab1', '#8ea79e'],
    shoal: 'rgba(240,226,186,.17)',
    land: '#ead6a6',
    coast: '#5b3a1e',
    sand: '#efdfb8',
    mang: '#9fae80',
    green: ['#c7c99a', '#cdcf9f', '#d4d3a6', '#dcd9af', '#ead6a6'],
    kerb: '#8b6b45',
    lane: '#f3e6c4',
    track: '#efdfba',
    pier: '#5b3a1e',
    pool: '#9fb8b0',
    house: '#f3e3bd',
    house2: '#ecdcb4',
    edge: '#7a5634',
    shadow: 'rgba(80,50,15,.18)',
    court: '#c4c08c',
    tree: '#8c955c',
    tree2: '#a3a96e',
    palm: '#7b8a4f',
    palm2: '#93a062',
    trunk: '#6b4a2b',
    shrub: '#9aa06a',
    shrub2: '#b0b37c',
    bgLeaf: '#7b7f4a',
    bloom: ['#a8476a', '#b7647c', '#b77443', '#86507f', '#e8dccb', '#a24a3f'],
    ink: '#3b2a12',
    halo: '#f3e6c4',
    num: '#7a5634',
    numL: '#3b2a12',
    plants: true,
    serif: true,
    lit: false,
  },
  clean: {
    sea: ['#b3d0ea', '#a6c6e4', '#99bbdc'],
    shoal: 'rgba(228,242,250,.2)',
    land: '#f2efe8',
    coast: '#9fb0c2',
    sand: '#f4ecd9',
    mang: '#cfe3cf',
    green: ['#dcebd6', '#e1eedb', '#e6f0e0', '#ebf2e5', '#f4ecd9'],
    kerb: '#d6d2c8',
    lane: '#ffffff',
    track: '#fbfaf7',
    pier: '#9aa5b1',
    pool: '#a6d4ee',
    house: '#e6e2da',
    house2: '#e2e6de',
    edge: '#cfc9bd',
    court: '#d5e6cd',
    tree: '#bcd6b0',
    tree2: '#cfe2c4',
    palm: '#b4d1a7',
    palm2: '#c6dcbb',
    trunk: '#c9bba6',
    shrub: '#c9dfbf',
    shrub2: '#d6e7cd',
    bgLeaf: '#bcd6b0',
    bloom: ['#e9b8cf', '#efc7d9', '#f2cfb5', '#dcc2e0', '#f4f1f4', '#eebcc0'],
    ink: '#30465e',
    halo: '#ffffff',
    num: '#9aa3ad',
    numL: '#4a5866',
    plants: false,
    serif: false,
    lit: false,
  },
  night: {
    sea: ['#16304f', '#0f2440', '#0a1a31'],
    shoal: 'rgba(74,122,160,.1)',
    land: '#243246',
    coast: '#6f8fb8',
    sand: '#2c3a4f',
    mang: '#1f3a33',
    green: ['#22402f', '#264532', '#2a4835', '#2d4b38', '#2c3a4f'],
    kerb: '#11192a',
    lane: '#3e4d68',
    track: '#384660',
    pier: '#8a6a42',
    pool: '#2b6c8f',
    house: '#33415a',
    house2: '#2f4152',
    edge: '#4c5d7c',
    shadow: 'rgba(0,0,0,.35)',
    court: '#2a4a36',
    tree: '#2c5a3a',
    tree2: '#386b45',
    palm: '#2f6040',
    palm2: '#3c7350',
    trunk: '#5d4a33',
    shrub: '#2f5a3b',
    shrub2: '#3b6c48',
    bgLeaf: '#2b5534',
    bloom: ['#b0306e', '#c25288', '#c7743a', '#8a3a96', '#cfc6d6', '#b9404c'],
    ink: '#e6edf7',
    halo: '#0d1b2e',
    num: '#8e9cb4',
    numL: '#f0d48a',
    plants: true,
    serif: false,
    lit: true,
  },
};

/** The background of the map frame, which shows through every clear pixel of the canvas. */
export const seaGradient = ([near, mid, far]: Palette['sea']): string =>
  `radial-gradient(ellipse at 35% 30%, ${near} 0%, ${mid} 55%, ${far} 100%)`;

/**
 * Reads two hex digits at each of three fixed places, so the colour must be written as #rrggbb:
 * '#ebd09c' gives 235, 208, 156, and mcTint with f = 0.5 makes '#f5e8ce' of it. The short form
 * '#fff' or an rgba() text, as in shoal and shadow, yields NaN. For mcTint, f has to stay between
 * 0 and 1, since a channel above 255 would take three digits.
 */
const channels = (colour: string): number[] =>
  [1, 3, 5].map(i => Number.parseInt(colour.slice(i, i + 2), 16));

/** The colour moved toward white by the fraction f. */
export const mcTint = (colour: string, f: number): string =>
  `#${channels(colour)
    .map(c =>
      Math.round(c + (255 - c) * f)
        .toString(16)
        .padStart(2, '0'),
    )
    .join('')}`;
