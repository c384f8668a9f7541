/** Two digits that stand in the app which waits, and which the page in the browser asks for: a link alone signs nobody in. */
export const digitsOf = (handoff: string): string =>
  String((Number.parseInt(handoff.slice(0, 8), 16) % 90) + 10);
