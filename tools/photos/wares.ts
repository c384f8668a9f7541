import type { Picture } from './pictures';
import * as b from './scenes/benches';
import * as g from './scenes/goods';
import { front } from './scenes/houses';
import * as m from './scenes/mainland';
import * as w from './scenes/workshops';
import * as v from './scenes/woven';

/** What traders of the sample town photograph: their tools, their goods, their work. */
export const WARES: Record<string, Picture> = {
  barber: ['morning', w.barber],
  baskets: ['morning', v.baskets],
  beauty: ['morning', b.beautyTable],
  blocks: ['noon', w.blocks],
  camera: ['gold', b.cameraTable],
  classroom: ['morning', w.classroom],
  eggs: ['morning', b.eggs],
  engine: ['noon', m.outboard],
  fans: ['noon', v.fans],
  field: ['gold', m.field],
  'first-aid': ['noon', b.firstAid],
  goats: ['gold', m.goats],
  handcart: ['morning', w.handcart],
  'hauled-boat': ['morning', m.hauledBoat],
  keys: ['gold', b.keys],
  ladder: [
    'noon',
    front({ wall: 'lime', at: 0.72, roof: 110, makuti: true, blind: true, props: [m.ladder] }),
  ],
  laptop: ['morning', b.desk],
  mats: ['morning', v.mats],
  nets: ['morning', m.nets],
  paint: ['noon', b.paints],
  'phone-bench': ['noon', b.phones],
  sacks: ['morning', w.sacks],
  'sail-loft': ['morning', b.sailLoft],
  sandals: ['morning', v.sandals],
  sewing: ['gold', w.sewing],
  'small-boat': ['gold', m.smallBoat],
  soap: ['morning', b.soaps],
  tap: ['noon', w.waterTap],
  toolbox: ['morning', b.tools],
  tractor: ['morning', m.tractor],
  tuktuk: ['noon', m.tuktuk],
  vegetables: ['morning', b.vegetables],
  welding: ['dusk', w.welding],
  wiring: ['noon', b.wiring],
  // The shelves of the shops.
  beads: ['morning', g.beads],
  'blue-basket': ['noon', g.blueBasket],
  books: ['gold', g.books],
  bowls: ['morning', g.bowls],
  chest: ['gold', g.chests],
  coffee: ['morning', g.coffee],
  'dhow-model': ['morning', g.dhowModel],
  gadgets: ['morning', g.gadgets],
  'hair-care': ['morning', g.hairCare],
  honey: ['morning', g.honey],
  kikois: ['morning', g.kikois],
  painting: ['noon', g.painting],
  'red-basket': ['morning', g.redBasket],
  remedies: ['noon', g.remedies],
  repellent: ['morning', g.repellent],
  rope: ['noon', g.rope],
  silver: ['noon', g.silver],
  spices: ['noon', g.spices],
  'sun-care': ['noon', g.sunCare],
};
