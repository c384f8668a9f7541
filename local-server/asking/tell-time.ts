import type { MiddlewareHandler } from 'hono';

export const TIME = 'X-QZ-Time';

/** Phones have clocks that somebody set by hand: each answer says what time it is. */
export const tellTime: MiddlewareHandler = async (c, next) => {
  await next();
  c.header(TIME, String(Date.now()));
};
