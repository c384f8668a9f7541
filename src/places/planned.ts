/** What place cards and sheets lead to and later features bring. */
export interface Planned {
  openDetail(id: string): void;
  openShop(slug: string): void;
  openShelaPlace(id: string): void;
  shareThing(kind: string, id: string, title: string): void;
  xRoute(x: number, y: number, name: string): void;
  xSave(key: string): void;
  claimSheet(): void;
  waTo(number: string, text: string): void;
}
