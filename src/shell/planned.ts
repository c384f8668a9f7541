/** What the frame's buttons lead to and later features bring. */
export interface Planned {
  v30Plan(): void;
  trText(button: HTMLElement): void;
  v31Biz(slug: string): void;
  quickOpen(): void;
  chatList(): void;
  xVoice(): void;
  hireOpen(): void;
  studioOpen(as?: string, tab?: string): void;
}

/** Screens of operations that exist already. */
export const plannedScreens = {
  go: ['gundua', 'mpango', 'jamii', 'mimi', 'trips'],
  xCat: ['food', 'stay', 'experience', 'history', 'open', 'event'],
};
