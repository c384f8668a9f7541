/** Background, fill, dark, light, accent. Some listings take a palette by its place in the table. */
export const K28_PAL = {
  sand: ['#f1e6d0', '#b07a34', '#7d5521', '#e3c486', '#8a1f24'],
  sea: ['#dfeaf2', '#2c6396', '#173a63', '#93bbdb', '#c9972b'],
  mint: ['#e2eee6', '#3d8a69', '#205a43', '#a3cfb8', '#c8703a'],
  rose: ['#f4e4dd', '#b5503f', '#8a1f24', '#e6a898', '#173a63'],
  plum: ['#ece4ef', '#7a5590', '#4d3460', '#c5abd2', '#c9972b'],
  gold: ['#f7edd2', '#c9972b', '#8a6412', '#eed591', '#173a63'],
  clay: ['#f5e5d5', '#c8703a', '#8f4a20', '#ecb890', '#2f8f6b'],
  ink: ['#e9e8e2', '#4f5560', '#23272e', '#b9bdc3', '#c9972b'],
} as const;

export type PaletteKey = keyof typeof K28_PAL;
