export interface Airline {
  name: string;
  about: string;
  /** Where it flies; a remark may follow in brackets: "Mombasa (seasonal)". */
  to: string[];
  /** May be empty, like the logo. */
  web: string;
  logo: string;
}

/** The answer of GET airlines. */
export interface Airlines {
  airlines: Airline[];
  /** Guests may see them. */
  public: boolean;
  /** Whoever asks is of the team. */
  team: boolean;
  /** When the list was last saved; may be empty. */
  checked: string;
  mark?: string;
}
