/** What cards and sheets of places lead to and later features bring. */
export interface Planned {
  shareThing(kind: string, id: string, title: string): void;
  claimSheet(): void;
  chatStart(slug: string, name: string): void;
  toggleFollow(slug: string): void;
  addContact(name: string, phone: string, kind: string): void;
  bldFly(id: string): void;
  setLevel(level: string): void;
  // Booking, plans and the cart.
  bookFlow(id: string): void;
  requestFlow(id: string): void;
  addToPlan(id: string): void;
  openOpenSail(): void;
  openOpenFish(): void;
  k30AddPlan(): void;
  k30Cart(id: string): void;
  airportOpen(): void;
  // The quick tiles of the categories.
  k23Sail(kind: string): void;
  k30Plan(): void;
  v42Search(tab?: string): void;
  v341Home(category: string, group?: string): void;
  v342Plan(step: number): void;
  fishOpen(): void;
  openEvents(): void;
  v3Walks(): void;
  v316Bring(): void;
  v31Like(key: string, button?: Element, on?: boolean): void;
  v31Follow(slug: string, button?: Element): void;
  // Reels and sharing.
  k30Share(): void;
  k30NotFor(): void;
  k30Reels(by: string, key: string): void;
  // The server client's own.
  openExt(address: string): void;
  waTo(number: string, text: string): void;
  waChat(text?: string): void;
}
