/** What the screens of buying lead to and later features bring. */
export interface Planned {
  v336Live(item: number): void;
  v350Log(kind: string, value: string): void;
  chatStart(slug: string, name: string): void;
  trackOrder(code: string): void;
  v311Tip(code: string, business: string): void;
}
