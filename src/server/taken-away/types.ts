/** What can become of something promised: it stands, its boat works again by then, its guest chooses another day, it is called off, others do it, or it ends unless the town's team changes its mind. */
export type Way = 'keep' | 'repair' | 'day' | 'off' | 'others' | 'unsure';

/** Somebody counts on what a business is about to take away: the list comes with the refusal `promised`. */
export interface CountsOn {
  /** Under this the answer says which way it goes: { promised: { [code]: way } }. */
  code: string;
  what: string;
  who: string;
  /** To call them, in international digits; may be empty. */
  phone: string;
  /** What goes back to them when it is called off. */
  back: number;
  ways: Way[];
  /** They have to come to another place then. */
  where?: string;
}
