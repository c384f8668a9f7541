/** Over once whoever opens the app has been greeted: the tour waits for it. */
export const greeting = { over: Promise.resolve() };
