/** What the frame's buttons lead to and later features bring. */
export interface Planned {
  v30Discover(): void;
  v30Plan(): void;
  v30Cart(): void;
  v31Biz(slug: string): void;
  quickOpen(): void;
  openAlerts(): void;
  chatList(): void;
  xSearchOpen(text?: string): void;
  xVoice(): void;
  xBoats(): void;
  hireOpen(): void;
  studioOpen(as?: string, tab?: string): void;
  xPlaceClose(): void;
  centreMe(): void;
  goHome(ms?: number): void;
}

/** Screens of operations that exist already. */
export const plannedScreens = {
  go: ['gundua', 'mpango', 'jamii', 'mimi', 'trips'],
  xCat: ['food', 'stay', 'experience', 'history', 'open', 'event'],
};
