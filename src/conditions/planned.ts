/** What the screens of tides, culture and heritage lead to and later features bring. */
export interface Planned {
  v3Apply(job: number): void;
  // The culture hub and its boards.
  funHenna(): void;
  funKids(): void;
  surpriseOffers(button: HTMLElement): void;
  meAdd(kind: string): void;
  xAlerts(): void;
  chatStart(slug: string, name: string): void;
}
