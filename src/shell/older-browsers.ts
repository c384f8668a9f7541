/** What the oldest browsers that open the app lack: it begins with this, and everybody else calls it as if it were there. */
export function fillOlderBrowsers(): void {
  // Safari up to 17.3
  Element.prototype.checkVisibility ??= function (this: Element, how) {
    return (
      this.getClientRects().length > 0 &&
      (!how?.visibilityProperty || getComputedStyle(this).visibility === 'visible')
    );
  };
  // Safari up to 16.6
  URL.canParse ??= (address, base) => {
    try {
      return !!new URL(address, base);
    } catch {
      return false;
    }
  };
}
