/** Over once whoever opens the app has been greeted: the tour waits for it. */
export const greeting = { over: Promise.resolve() };

export const greet = (after: number, how: 'k26TourMaybe' | 'offerApp' | 'greetAnew'): unknown =>
  setTimeout(() => void import('./welcome').then(welcome => welcome[how]()), after);

/** So long after the greeting the tour begins, unless the server took too long, ms. */
const TOUR_AFTER = 2500;
const TOUR_UNTIL = 60_000;

export function tourSoon(): void {
  if (performance.now() < TOUR_UNTIL) void greeting.over.then(() => greet(TOUR_AFTER, 'k26TourMaybe'));
}
