import './stepper.css';
import { type Html, html } from '../markup';

const NAMES = (): [Html, Html] => [html`One fewer`, html`One more`];

/** A number between "one fewer" and "one more"; `less` and `more` are what the buttons do, `of` is what is counted. */
export const stepper = (
  value: number | string,
  less: Html,
  more: Html,
  of?: Html,
  [fewer, further] = NAMES(),
): Html =>
  html`<span class="stp"><button type="button" aria-label="${fewer}" ${less}>−</button><b aria-live="polite">${value}${
    of && html` <small>${of}</small>`
  }</b><button type="button" aria-label="${further}" ${more}>+</button></span>`;
