/** What the frame's buttons lead to and later features bring. */
export interface Planned {
  v30Plan(): void;
  trText(button: HTMLElement): void;
  v31Biz(slug: string): void;
  chatList(): void;
  xVoice(): void;
  hireOpen(service?: string): void;
  // What the Quick screen offers.
  hireService(service: string): void;
  openScan(): void;
  v4Bucket(): void;
  v3Tide(): void;
  v3Arrive(): void;
  v3Ess(): void;
  v3Stories(): void;
  v3Yard(): void;
  v3Jobs(): void;
  v3Report(): void;
  v3Gift(): void;
  v3Points(): void;
  v3Lists(): void;
}

/** Screens of operations that exist already. */
export const plannedScreens = {
  go: ['gundua', 'mpango', 'jamii', 'mimi', 'trips'],
  xCat: ['food', 'stay', 'experience', 'history', 'open', 'event'],
};
