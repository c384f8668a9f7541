/** Areas of the islands by which people say where they are: name, latitude, longitude. */
export const X_AREAS: readonly [name: string, lat: number, lng: number][] = [
  ['Shela', -2.295, 40.917],
  ['Zandrel Town', -2.269, 40.902],
  ['Mkomani', -2.264, 40.9045],
  // Its jetty is nearer to the airport across the water than to its own middle.
  ['Mkomani', -2.2586, 40.9087],
  ['Langoni', -2.2725, 40.901],
  ['Manda', -2.26, 40.93],
  // The airport is nearer to the town across the water than to the middle of its own island.
  ['Manda', -2.2532, 40.9097],
  ['Ras Kitau', -2.289, 40.9265],
  ['Takwa', -2.2858, 40.9678],
  ['Mokowe', -2.2355, 40.8575],
  ['Kililana', -2.2166, 40.9166],
  ['Hindi', -2.1833, 40.8166],
  ['Mararani', -2.2905, 40.908],
  ['Matondoni', -2.2686, 40.8388],
  ['Kipungani', -2.3078, 40.8163],
  ['Pate', -2.09, 41],
  ['Faza', -2.037, 41.113],
  ['Kiwayu', -1.99, 41.29],
];

/** Square degrees. */
const FAR = 0.0025;

/** The name of the area around a place; none far from everything. */
export function areaOf(lat: number, lng: number): string | undefined {
  const away = ([, y, x]: (typeof X_AREAS)[number]): number => (y - lat) ** 2 + (x - lng) ** 2;
  const nearest = X_AREAS.reduce((best, area) => (away(area) < away(best) ? area : best));
  return away(nearest) > FAR ? undefined : nearest[0];
}
