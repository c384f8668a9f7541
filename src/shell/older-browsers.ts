/** What the oldest browsers that open the app lack: it begins with this, and everybody else calls it as if it were there. */
export function fillOlderBrowsers(): void {
  const { prototype } = Element;
  // Safari up to 17.3
  prototype.checkVisibility ??= function (this: Element, how) {
    return (
      this.getClientRects().length > 0 &&
      (!how?.visibilityProperty || getComputedStyle(this).visibility === 'visible')
    );
  };
  // Chrome up to 120 has it, with another word for what is asked.
  let knows = false;
  document.documentElement.checkVisibility({
    get visibilityProperty() {
      knows = true;
      return true;
    },
  });
  const { checkVisibility } = prototype;
  if (!knows)
    prototype.checkVisibility = function (this: Element, how) {
      const asked = { checkVisibilityCSS: how?.visibilityProperty, checkOpacity: how?.opacityProperty };
      return checkVisibility.call(this, asked as CheckVisibilityOptions);
    };
  // Safari up to 16.6
  URL.canParse ??= (address, base) => {
    try {
      return !!new URL(address, base);
    } catch {
      return false;
    }
  };
  // Safari up to 17.1: a canvas that gets its size is empty again.
  CanvasRenderingContext2D.prototype.reset ??= function (this: CanvasRenderingContext2D) {
    this.canvas.width = Number(this.canvas.width);
  };
  // Safari up to 16.6
  if (!('popover' in HTMLElement.prototype)) document.addEventListener('click', turnMenus);
}

/** Opens the menu whose button is tapped, and closes every other; its style is beside that of the bar. */
function turnMenus({ target }: Event): void {
  const button = (target as Element).closest('[popovertarget]');
  const wanted =
    button?.getAttribute('popovertargetaction') !== 'hide' && button?.getAttribute('popovertarget');
  for (const menu of document.querySelectorAll('[popover]'))
    menu.classList.toggle('open', menu.id === wanted && !menu.matches('.open'));
}
