import { storedText } from '../shell/storage/stored';

/** Larger text for older eyes and bright sun; the map keeps its size. */

const big = storedText('qz37-big');

const show = (on: boolean): void => void document.documentElement.classList.toggle('qz-big2', on);

/** Large text, on or off; the phone remembers it. */
export function v37Big(on: boolean): void {
  show(on);
  big.set(on ? '1' : '0');
}

export const startBig = (): void => show(big.get() === '1');
