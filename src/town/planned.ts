/** What the living map leads to and other rooms bring. */
export interface Planned {
  actorNew(): void;
  actorEdit(id: string): void;
  openLiveSheet(): void;
  stopLive(): void;
  parcelCard(id: string): void;
  landList(): void;
  sellLand(): void;
}
