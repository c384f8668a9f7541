/** What the living map leads to and other rooms bring. */
export interface Planned {
  actorCard(id: string): void;
  actorFollow(id: string): void;
  openClock(): void;
  openLiveSheet(): void;
  stopLive(): void;
  openLife(id: string): void;
}
