/** Somebody of a business who can be thanked by name. */
export interface CrewMember {
  id: number;
  name: string;
  role: string;
}
