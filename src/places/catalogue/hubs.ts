/** The named places of the archipelago; a listing without a position stands at the one of its area. */
export const HUBS: readonly (readonly [key: string, name: string, lat: number, lng: number])[] = [
  ['zandrel', 'Zandrel Town', -2.269, 40.902],
  ['shela', 'Shela', -2.2935, 40.915],
  ['mkomani', 'Mkomani', -2.264, 40.9045],
  ['langoni', 'Langoni', -2.2725, 40.901],
  ['manda', 'Manda', -2.26, 40.93],
  ['ras-kitau', 'Ras Kitau', -2.289, 40.9265],
  ['takwa', 'Takwa', -2.2858, 40.9678],
  ['mokowe', 'Mokowe', -2.2355, 40.8575],
  ['matondoni', 'Matondoni', -2.2686, 40.8388],
  ['kipungani', 'Kipungani', -2.3078, 40.8163],
  ['pate', 'Pate', -2.09, 41],
  ['kiwayu', 'Kiwayu', -1.99, 41.29],
];
