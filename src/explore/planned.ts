/** What the explore sheet leads to and later features bring. */
export interface Planned {
  // Where everything of a category is found.
  k27Jamii(): void;
}
