/** What the team tells the assistant: the answer of GET admin/settings. */
export interface YavoGuide {
  /** How it talks. */
  yavo_tone: string;
  /** Facts and house rules, one a line. */
  yavo_guide: string;
  mark?: string;
}
