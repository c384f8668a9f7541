import type { Order } from './types';

/** What the screens of buying lead to and later features bring. */
export interface Planned {
  v336Live(item: number): void;
  v350Log(kind: string, value: string): void;
  chatStart(slug: string, name: string): void;
  v3Split(order: Order): void;
  trackOrder(code: string): void;
  v44Compare(): void;
  v311Tip(code: string, business: string): void;
}
