/** The typeface of the canvas labels. */
export const MC_FONT = '-apple-system, BlinkMacSystemFont, "Segoe UI", Roboto, sans-serif';

let ruler: CanvasRenderingContext2D | undefined;
const measured = new Map<string, number>();

/** Width of a text in pixels. The same names are drawn again and again, and measuring takes longer than drawing them. */
export function mcMeasure(text: string, font: string): number {
  const key = `${font} ${text}`;
  let width = measured.get(key);
  if (width === undefined) {
    ruler ??= document.createElement('canvas').getContext('2d')!;
    ruler.font = font;
    width = ruler.measureText(text).width;
    measured.set(key, width);
  }
  return width;
}
