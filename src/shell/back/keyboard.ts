/** Where the keyboard stands, for whoever takes it away for a while. */
export interface Stand {
  element: Element;
  /** Gives it back there, or to the button that does the same when that was drawn anew; false when neither is there. */
  back(): boolean;
}

const seen = (element: Element): boolean => element.isConnected && element.checkVisibility();

export function stand(element = document.activeElement ?? document.body): Stand {
  const does = element.getAttribute('data-tap');
  const same = (): Element | undefined =>
    does === null ? undefined : [...document.querySelectorAll(`[data-tap="${CSS.escape(does)}"]`)].find(seen);
  return {
    element,
    back() {
      const there = seen(element) ? element : same();
      (there as HTMLElement | undefined)?.focus({ preventScroll: true });
      return there !== undefined && there === document.activeElement;
    },
  };
}
