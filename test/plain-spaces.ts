/** Amounts hold together by a space that does not break. Tests read it, and write it, as any other. */
export function plainSpaces(): void {
  const readers = [
    [Node.prototype, 'textContent'],
    [HTMLElement.prototype, 'innerText'],
    [Element.prototype, 'ariaLabel'],
  ] as const;
  for (const [owner, name] of readers) {
    const { get, ...rest } = Object.getOwnPropertyDescriptor(owner, name)!;
    Object.defineProperty(owner, name, {
      ...rest,
      get() {
        return get!.call(this)?.replaceAll('\u00A0', ' ');
      },
    });
  }
}
