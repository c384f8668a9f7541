import { ownScript } from '../page';

const MAKES_ONE = "new Intl.DateTimeFormat('en', { month: 'short', timeZone: 'UTC' }); close()";

/**
 * The first date format of all takes a cheap phone a fifth of a second, in which nothing moves. Once another thread has made
 * one, the page has its own at once.
 */
export function prepareFormats(): void {
  new Worker(ownScript(URL.createObjectURL(new Blob([MAKES_ONE]))));
}
