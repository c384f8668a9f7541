/** The seats of a boat: "1A" is the one at the left of the bow. Before the columns in `gap` there is an aisle. */
export interface SeatPlan {
  rows: number;
  cols: number;
  gap: number[];
}

/** The seats on one departure, and those that are sold. */
export interface SeatMap {
  map: SeatPlan;
  taken: string[];
}

/** Whether the tide lets a boat leave at each of its times on one day. */
export interface TideTimes {
  tide_need: boolean;
  times: { time: string; ok: boolean }[];
}

/** How many people go along on one day, and how many it takes. */
export interface SharedSeats {
  shared: boolean;
  taken: number;
  seats?: number;
  min?: number;
  /** Children under 12 among them, by start time; "" for none. */
  kids?: Record<string, number>;
}

/** When the coming days are good for a boat trip. */
export interface BestHours {
  boat: boolean;
  best: { date: string; time: string; why: string }[];
}
