/** What a boat has caught, or expects to. */
export interface Catch {
  id: number;
  /** The listing that stands for it. */
  item_id: number;
  species: string;
  by: { name: string };
  photo: string;
  landing: string;
  /** When it is landed: YYYY-MM-DD HH:MM in town time. */
  ready_at: string;
  /** Its fisherman has said that it is ashore; until then the hour is a guess. */
  landed?: boolean;
  price_kg: number;
  /** Kilos that are still free; null when nobody counts them. */
  left_kg: number | null;
  /** Which boat brought it, and how fresh it is: of what lies in the cold room. */
  boat?: string;
  grade?: Grade;
  mine: boolean;
  /** Goes back when its fisherman says that it comes later. */
  mark?: string;
}

/** "A" was landed today. */
export type Grade = 'A' | 'B';
