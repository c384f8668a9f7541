import { hookPoint } from './hooks';
import { type Html, html } from './markup';
import { $, draw } from './page';
import { sayPart } from './screen-reader';
import { toRead } from './text/reading-time';

let hiding: ReturnType<typeof setTimeout> | undefined;
const isSaid = (): boolean => $('toast')?.classList.contains('on') ?? false;

/** A short message near the top of the screen, for `ms` or until it can be read; a new one takes the place of the one showing. */
export function toast(message: Html, ms = 2400): void {
  const strip = $('toast');
  if (!strip) return;
  draw(strip, message);
  sayPart(strip);
  strip.classList.add('on');
  clearTimeout(hiding);
  hiding = setTimeout(() => strip.classList.remove('on'), toRead(strip.textContent, ms));
}

const AGAIN = 500;

/** The same for what comes by itself: it waits until the answer to a tap has been read. */
export function toastNews(message: Html, ms?: number): void {
  if (isSaid()) setTimeout(() => toastNews(message, ms), AGAIN);
  else toast(message, ms);
}

/** Takes away the message that is showing, or only that one: another may have come since. */
export function hush(one?: Html): void {
  const strip = $('toast');
  if (!one || strip?.textContent === one.text) strip?.classList.remove('on');
}

/** Tells that the action needs the internet; always answers no, so that callers can end with it. */
export const xOffline = hookPoint('xOffline', (): false => {
  toast(html`📶 No connection — this needs the internet. Try again when you have signal.`, 3500);
  return false;
}, ['reconnect first']);
