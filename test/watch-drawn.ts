/**
 * A value that is missing leaves one of three words on the screen: "NaN", "undefined" or "[object Object]". Whatever is
 * drawn is looked through for them, and `drewMissing` hears of it. Runs in a page of its own, too, so it needs nothing else.
 */
export function watchDrawn(): void {
  const { set, ...rest } = Object.getOwnPropertyDescriptor(Element.prototype, 'innerHTML')!;
  Object.defineProperty(Element.prototype, 'innerHTML', {
    ...rest,
    set(markup: unknown) {
      const text = String(markup);
      const at = text.search(/\b(?:NaN|undefined)\b|\[object /);
      if (at >= 0) drewMissing(text.slice(Math.max(0, at - 80), at + 40));
      set!.call(this, markup);
    },
  });
}

declare global {
  /** Hears what stands around such a word. */
  var drewMissing: (around: string) => void;
}
