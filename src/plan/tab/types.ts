export interface DayStep {
  /** HH:MM; the check-in's star only sorts it behind others of its time. */
  t: string;
  /** The listing's app id; none for work. */
  id?: string;
  what: 'stay' | 'work' | 'breakfast' | 'activity' | 'dinner';
  /** How often it was swapped. */
  swaps: number;
}

export interface DayPlan {
  /** The day that it is for, YYYY-MM-DD. */
  date: string;
  steps: DayStep[];
  stayId?: string;
}
