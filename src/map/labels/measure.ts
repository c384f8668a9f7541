/** The typeface of the canvas labels. */
export const MC_FONT = '-apple-system, BlinkMacSystemFont, "Segoe UI", Roboto, sans-serif';

let ruler: CanvasRenderingContext2D | undefined;

/** Width of a text in pixels. */
export function mcMeasure(text: string, font: string): number {
  ruler ??= document.createElement('canvas').getContext('2d')!;
  ruler.font = font;
  return ruler.measureText(text).width;
}
