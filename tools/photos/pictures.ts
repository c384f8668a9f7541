/*
 * Gathers the scene tables into one map from a key such as "dish:soup" to an hour and a draw
 * function. Scene makers called with options run when this module loads and only return functions;
 * the painting waits until page.ts looks up a key and hands the function a Brush. Page.ts also
 * takes the random seed from the whole key and the format from the part before the colon, so
 * renaming a key changes the picture as well as its name. Small adapters in between let props
 * stand in a lane, whose positions are known only while it is drawn.
 */
import { type Brush, each } from './brush';
import { DONKEYS, DOORS } from './culture';
import { FACES } from './faces';
import { LABELS } from './labels';
import type { Hour } from './light';
import { fish, octopus } from './living';
import { LOGOS } from './logos';
import { MENU } from './menu';
import { POSTS } from './posts';
import { corner, front, lane } from './scenes/houses';
import * as p from './scenes/props';
import { archway, courtyard, roof, roofs, room, sill } from './scenes/rooms';
import { mirrored } from './scenes/scene';
import {
  beach,
  boatyard,
  dunes,
  hammock,
  jetty,
  mangroves,
  port,
  regatta,
  sailing,
  seafront,
  speeding,
  whalebones,
} from './scenes/shore';
import { haul, quietHour, table } from './scenes/tables';
import { festival, fort, mosque, ruins, square, yoga } from './scenes/town';
import { civic, gallery, plot, shop, stable, taxi } from './scenes/trades';
import { STICKERS } from './stickers';
import { WARES } from './wares';

/**
 * The hour picks the light that page.ts puts into the Brush before it calls the function. The
 * space to draw in depends on the kind in the key: 100 units square for faces and logos, 64 for
 * stickers, WIDTH by HEIGHT for the rest. The tables import this as a type only, which vanishes at
 * run time, so their import of this module and its import of them make no cycle when loading.
 */
export type Picture = [Hour, (b: Brush) => void];

/**
 * Fixes colour and size now and leaves the place to the sign that carries the fish, which supplies
 * the brush, x and y. Mind the order: colour comes first here but last in fish. So
 * painted('#5f8fa8', 0.5), called at x and y, runs fish(b, x, y, 0.5, '#5f8fa8').
 */
const painted =
  (colour: string, size: number) =>
  (b: Brush, x: number, y: number): void =>
    fish(b, x, y, size, colour);

/** The listings. */
const LISTINGS: Record<string, Picture> = {
  'sail-sunset': ['gold', sailing({ size: 2.2, palms: true })],
  'sail-manda': ['noon', sailing({ at: 0.6, size: 1.8, others: 2, cloth: '#f6e3b8', mirror: true })],
  'food-swahili-mama': ['morning', table({ dishes: ['rice', 'fish', 'beans', 'greens', 'mango'] })],
  'fish-board': ['morning', haul],
  'stay-fort-house': ['gold', roof({ view: 'village', bed: '#c1452f' })],
  'hist-fort': ['gold', fort({})],
  'hist-museum': ['morning', gallery({ show: 'horn' })],
  'hist-donkey': ['morning', stable({ many: 4 })],
  'hist-takwa': ['gold', ruins({})],
  'dhow-matondoni': ['morning', boatyard],
  'kip-beach': ['noon', beach({ who: p.walker(452, 'kanga', '#e0723a', 1, false, 0) })],
  'pate-tour': [
    'morning',
    ruins({ pillar: false, crops: true, who: p.walker(420, 'kanzu', undefined, 1.1, false, 0) }),
  ],
  'kiwayu-escape': ['dawn', dunes({ wall: 'cream' })],
  'mangrove-plant': [
    'morning',
    mangroves({ planting: true, who: p.walker(320, 'kanga', '#c1452f', 1.3, false, 0) }),
  ],
  'fish-open': ['dawn', sailing({ at: 0.36, size: 1.7, others: 0, cloth: '#e9c9a0', leap: true })],
  'fish-charter': ['noon', speeding('#2f6f8f')],
  'stay-velora': ['noon', courtyard({ wall: 'lime' })],
  'stay-zandrel-house': ['dusk', seafront({ boats: 2 })],
  'stay-shella-banda': ['morning', mirrored(room({ wall: 'cream', spread: '#2f7f8c', seat: true }))],
  'port-zandrel': ['dusk', port],
  'mokowe-jetty': [
    'morning',
    jetty({
      boats: ['#c1452f', '#2f6f7a', '#e0a03a'],
      who: p.walker(300, 'kanzu', undefined, 1.2, false, 0),
    }),
  ],
  'acc-0001': [
    'gold',
    archway({ wall: 'lime', view: 'dhow', props: [p.glasses(120, 10, '#c9dc8a', '#f3f2b8')] }),
  ],
  'acc-0002': ['gold', hammock('#2f7f8c')],
  'acc-0003': ['morning', roof({ view: 'sea', bed: '#e0a03a' })],
  'fnb-0001': ['morning', table({ dishes: ['coffee', 'cake'], ground: 'wood' })],
  'fnb-0002': ['dusk', table({ dishes: ['prawns', 'fish', 'chapati'], ground: 'wood' })],
  'exp-0001': ['dusk', sailing({ at: 0.42, size: 2.3, others: 1, cloth: '#f6d9b0' })],
  'exp-0002': [
    'morning',
    lane({
      walls: ['rose', 'lime'],
      end: 'palms',
      flowers: '#d9487a',
      // The walker's x is taken at -0.3 across, while size and ground line are taken at 0 across,
      // all at the same 3.2 away. The lane helpers further down cannot be called in this table:
      // they are constants not yet set while it is being built, so such a call would throw as the
      // module loads.
      who: (b, at) =>
        p.walker(at(-0.3, 3.2)[0], 'kanzu', undefined, at(0, 3.2)[2], false, 0)(b, at(0, 3.2)[1]),
    }),
  ],
  'evt-0001': ['gold', festival({})],
  'trn-0001': ['noon', taxi],
  'trn-0002': ['noon', speeding('#d94f3d')],
  'srv-0001': ['morning', quietHour('#a8c7b8')],
  'prp-0001': ['morning', corner({ wall: 'coral', shutter: '#8a5a3a' })],
  're-shela-plot': ['gold', plot({})],
};

/**
 * Turns a place in a lane, given as two plain numbers, into the function that a lane expects as
 * its who. The prop comes in as a maker and not as a finished drawing, because its x and size are
 * unknown until the lane passes in its at function. For personInLane(0.35, 2.7, 'kanzu'), at(0.35,
 * 2.7) yields x, y and size; the walker is then made with x and size and drawn at y.
 */
const inLane =
  (across: number, away: number, prop: (x: number, size: number) => (b: Brush, y: number) => void) =>
  (b: Brush, at: (across: number, away: number) => [number, number, number]): void => {
    // The order of the triple matters: all three are numbers, so a swap would compile and merely
    // misplace or missize the prop.
    const [x, y, size] = at(across, away);
    // Two calls in a row: the first makes the prop for this x and size, the second paints it on
    // the ground line y. Nothing is kept between drawings.
    prop(x, size)(b, y);
  };
/**
 * Donkeys take 0.8 of the lane's size, so a place with size 1.5 gives 1.2. Without a load,
 * undefined is handed on, as the plain donkey of place 92 also does. The mirror flag comes after
 * the load, so mirroring an unladen donkey means writing undefined for the load first.
 */
const donkeyInLane = (across: number, away: number, load?: 'baskets' | 'blocks' | 'rider', mirror = false) =>
  inLane(across, away, (x, size) => p.punda(x, load, size * 0.8, mirror, 0));
/**
 * People take the lane's size unchanged, which makes it the measure for the other two helpers with
 * their 0.8. A missing colour goes on as undefined, the same value the tables write out for many
 * walkers in a kanzu.
 */
const personInLane = (across: number, away: number, robe: 'kanzu' | 'kanga' | 'buibui', colour?: string) =>
  inLane(across, away, (x, size) => p.walker(x, robe, colour, size, false, 0));
/**
 * The argument order differs from the other two: for kitty the 0 stands second, before the coat,
 * and the size comes last. The coat is required here, though some cats elsewhere in the tables are
 * made without one.
 */
const catInLane = (across: number, away: number, coat: string) =>
  inLane(across, away, (x, size) => p.kitty(x, 0, coat, false, size * 0.8));

/** The printed-map places, by their numbers. Whoever knows the names will find them in the pictures. */
const SHELA: Record<number, Picture> = {
  1: ['morning', dunes({})],
  2: ['noon', beach({ tide: 'right', house: 'lime' })],
  3: ['morning', table({ dishes: ['mahamri', 'coffee', 'juice'], ground: 'cloth', colour: '#5b8f9a' })],
  4: ['dawn', jetty({ town: true })],
  5: [
    'gold',
    front({ wall: 'cream', at: 0.5, near: 1.25, props: [p.stairs(320), p.kitty(190, 44, '#6f6268')] }),
  ],
  6: [
    'noon',
    courtyard({ wall: 'rose', tree: 'bush', flowers: '#f0a03a', pool: false, props: [p.coffee(300, 0, 1)] }),
  ],
  7: ['dawn', sill({ wall: 'lime', shutter: '#2f6f8f', props: [p.coffee(200, 0, 0.8)] })],
  8: [
    'noon',
    shop({
      goods: 'ropes',
      wall: 'coral',
      awning: '#e0a03a',
      props: [p.punda(150, 'blocks', 1.3, false, 0)],
    }),
  ],
  9: ['morning', mosque({})],
  10: [
    'gold',
    front({
      wall: 'lime',
      at: 0.3,
      blind: true,
      props: [p.secondDoor(440, '#2f6f7a'), p.plant(560, 'bloom', 70)],
    }),
  ],
  11: [
    'dusk',
    front({
      wall: 'ochre',
      at: 0.32,
      open: true,
      props: [
        p.coffee(390, 46, 0.6),
        p.lantern(330, 260),
        p.walker(480, 'kanzu', undefined, 1.7),
        p.walker(560, 'kanzu', undefined, 1.7, true),
      ],
    }),
  ],
  12: ['noon', table({ dishes: ['curry', 'rice', 'fish', 'chapati'], ground: 'mat', colour: '#c1452f' })],
  13: ['gold', shop({ goods: 'beads', wall: 'lime', awning: '#d9738a' })],
  14: ['morning', civic({ wall: 'lime', trim: '#5f9a8f', sign: 'cross' })],
  15: ['dusk', shop({ goods: 'silver', wall: 'rose', awning: '#5b6fa8' })],
  16: [
    'morning',
    sill({ wall: 'rose', shutter: '#8a5a3a', view: 'roofs', props: [p.vase(210, 0, '#e0708a')] }),
  ],
  17: [
    'gold',
    corner({ wall: 'rose', props: [p.spices(70, ['#8a5a3a', '#a8703f'], ['#c98f4c', '#8a5a3a'])] }),
  ],
  18: ['morning', lane({ walls: ['mint', 'lime'], end: 'palms', who: catInLane(0.3, 2.1, '#8a6f60') })],
  19: ['dusk', roof({ view: 'minaret', bed: '#7b4a78' })],
  20: [
    'noon',
    front({
      wall: 'lime',
      at: 0.34,
      door: '#2f6f8f',
      shutters: { colour: '#2f6fa8' },
      props: [p.flowers(560, 160, 170, '#e0457a'), p.kitty(470, 44)],
    }),
  ],
  21: [
    'gold',
    archway({
      wall: 'ochre',
      view: 'garden',
      props: [p.bowls(70, 0, '#8a4b2c', '#c1683f'), p.plant(560, 'palm', 70, 0)],
    }),
  ],
  22: ['dawn', roofs(['cream', 'rose', 'ochre'])],
  23: ['night', lane({ walls: ['coral', 'lime'], bridge: true, who: personInLane(0.35, 2.7, 'kanzu') })],
  24: ['morning', shop({ goods: 'kikoi', wall: 'cream', awning: '#2f7f8c' })],
  25: ['dusk', table({ dishes: ['pizza', 'juice'], ground: 'wood' })],
  26: ['morning', square({ who: p.fruitSeller(150, '#2f7f8c', 1.4) })],
  27: [
    'noon',
    shop({ goods: 'store', wall: 'sky', awning: '#c1452f', props: [p.kitty(570, 18, '#4a4048')] }),
  ],
  28: ['dusk', corner({ wall: 'lime', makuti: true, props: [p.bats(12)] })],
  29: [
    'gold',
    sill({
      wall: 'cream',
      shutter: '#c1683f',
      props: [p.kitty(220, 0, '#e09a4c', false, 1.5), p.kitty(320, 0, '#5a5058', true, 1.4)],
    }),
  ],
  30: [
    'dusk',
    courtyard({
      wall: 'cream',
      pool: false,
      props: [p.floorMat(240, '#c1452f'), p.luteAt(330, 1.2, -20, 1.2)],
    }),
  ],
  31: [
    'morning',
    front({
      wall: 'sky',
      at: 0.7,
      near: 1.15,
      props: [p.flowers(130, 190, 150, '#f4ead6'), p.walker(290, 'kanga', '#c1452f')],
    }),
  ],
  32: [
    'night',
    archway({ wall: 'rose', view: 'village', props: [p.luteAt(90, 1.4, 0, 0.2), p.lantern(560, 380, 1.5)] }),
  ],
  33: [
    'gold',
    front({ wall: 'ochre', at: 0.3, roof: 104, props: [p.drums(440, '#b5532f', '#2f7f8c', '#e0a03a')] }),
  ],
  34: ['noon', roof({ view: 'sea', bed: '#2f7f8c', makuti: true })],
  35: [
    'morning',
    lane({
      walls: ['lime', 'rose'],
      end: 'minaret',
      to: 0.58,
      who: personInLane(-0.3, 2.5, 'kanga', '#e0a03a'),
    }),
  ],
  36: ['gold', mirrored(room({ wall: 'rose', spread: '#c1452f' }))],
  37: ['morning', shop({ goods: 'carvings', wall: 'lime', awning: '#6f9a54' })],
  38: ['noon', corner({ wall: 'cream', shutter: '#5b6fa8', props: [p.washingLine(250, 330, 650, 6, 44)] })],
  39: ['dawn', courtyard({ wall: 'sky', props: [p.washingLine(300, 60, 580, 7, 40)] })],
  40: ['gold', lane({ walls: ['ochre', 'cream'], end: 'sea', to: 0.42, flowers: '#f0a03a' })],
  41: [
    'noon',
    civic({ wall: 'cream', trim: '#8a5a3a', who: p.walker(420, 'kanzu', undefined, 1.2, false, 0) }),
  ],
  42: ['dusk', roofs(['rose', 'coral', 'lime'], [p.bird(330, 20, '#3a3444', false, 2.4)])],
  43: [
    'morning',
    front({
      wall: 'lime',
      roof: 120,
      at: 0.4,
      door: '#5f7f5a',
      props: [p.bird(200, 318), p.bird(240, 318, '#cfd6dc', true), p.bird(430, 318), p.bird(500, 48)],
    }),
  ],
  44: [
    'noon',
    sill({
      wall: 'mint',
      shutter: '#5f8f5a',
      view: 'roofs',
      props: [p.bird(420, 0, '#2f8f8a', true, 1.5), p.vase(210, 0, '#f0892f')],
    }),
  ],
  45: [
    'gold',
    shop({
      goods: 'books',
      wall: 'mint',
      awning: '#7b4a78',
      props: [p.kitty(90, -6, '#e09a4c', false, 1.2)],
    }),
  ],
  46: [
    'noon',
    front({
      wall: 'coral',
      at: 0.34,
      near: 1.3,
      blind: true,
      props: [
        p.sign(350, 170, '#f3e2c0', (b, x, y) => octopus(b, x, y + 2, 0.34)),
        p.oars(430, '#c1452f', '#fbf4e4'),
      ],
    }),
  ],
  47: [
    'morning',
    corner({
      wall: 'sky',
      door: '#2f6f8f',
      shutter: '#2f6f8f',
      props: [p.sign(500, 170, '#fbf1da', painted('#5f8fa8', 0.5))],
    }),
  ],
  48: ['dusk', lane({ walls: ['rose', 'coral'], end: 'sea', who: personInLane(-0.2, 2.8, 'buibui') })],
  49: ['gold', roof({ view: 'sea', bed: '#5b6fa8', tea: false, props: [p.kitty(480, 0)] })],
  50: [
    'dawn',
    front({
      wall: 'lime',
      at: 0.62,
      arch: true,
      blind: true,
      near: 1.2,
      door: '#6b3f2a',
      props: [p.sign(270, 190, '#2f7f8c', painted('#f0b04f', 0.5)), p.oars(160, '#2f7f8c')],
    }),
  ],
  51: ['gold', whalebones],
  52: ['noon', sill({ wall: 'sky', shutter: '#fbf1da', props: [p.glasses(220, 0, '#f0a03a', '#d9532f')] })],
  53: [
    'morning',
    corner({ wall: 'ochre', door: '#6b3f2a', props: [p.oars(90, '#2f7f8c', '#fbf4e4', '#c1452f')] }),
  ],
  54: [
    'dawn',
    lane({ walls: ['cream', 'sky'], end: 'sea', to: 0.6, who: donkeyInLane(0, 2.9, 'baskets', true) }),
  ],
  55: ['gold', sill({ wall: 'coral', shutter: '#2f6f7a', props: [p.anchorAt(230, 0.9, 4)] })],
  56: [
    'noon',
    front({
      wall: 'sky',
      at: 0.4,
      near: 1.3,
      blind: true,
      props: [p.anchorAt(400, 1.5), p.plant(480, 'palm', 60)],
    }),
  ],
  57: ['dawn', beach({ palms: 3, house: 'cream' })],
  58: [
    'morning',
    civic({
      wall: 'cream',
      trim: '#2f7f8c',
      sign: 'book',
      // A who may paint a whole group, as long as it takes the brush and the ground line like a
      // single walker does. The index alternates the robes and spreads the last argument: x 190
      // gets a kanzu and 0, 240 a kanga and 5, 410 a kanzu and 10, 470 a kanga and 15.
      who: (b, y) =>
        each([190, 240, 410, 470], (x, i) =>
          p.walker(x, i % 2 ? 'kanga' : 'kanzu', '#2f7f8c', 0.86, false, i * 5)(b, y),
        ),
    }),
  ],
  59: ['dusk', mirrored(room({ wall: 'mint', spread: '#e0a03a' }))],
  60: ['gold', front({ wall: 'lime', at: 0.36, roof: 108, makuti: true, props: [p.ball(480)] })],
  61: [
    'noon',
    front({
      wall: 'mint',
      at: 0.24,
      props: [
        p.floorMat(330, '#d9738a'),
        p.spices(320, ['#e3c48b', '#c99a52'], ['#d9738a', '#e3c48b']),
        p.walker(460, 'kanga', '#7b4a78'),
        p.walker(530, 'kanga', '#e0723a'),
        p.spices(580, ['#2f7f8c', '#e3c48b']),
      ],
    }),
  ],
  62: ['gold', front({ wall: 'cream', at: 0.66, roof: 90, props: [p.tree(120), p.kitty(240, -30)] })],
  63: ['morning', square({ stall: false, well: true })],
  64: ['gold', courtyard({ wall: 'lime', tree: 'bush', flowers: '#f4ead6' })],
  65: ['night', corner({ wall: 'cream', flowers: '#f4ead6' })],
  66: [
    'morning',
    roof({
      view: 'village',
      bed: '#6f9a54',
      tea: false,
      props: [p.plant(470, 'leaves', 52, 12), p.plant(530, 'leaves', 46, 4)],
    }),
  ],
  67: ['noon', shop({ goods: 'juice', wall: 'ochre', awning: '#6f9a54' })],
  68: [
    'gold',
    front({
      wall: 'rose',
      at: 0.64,
      blind: true,
      door: '#7b4a3a',
      props: [p.flowers(130, 150, 210, '#d92f5a'), p.plant(300, 'bloom', 60)],
    }),
  ],
  69: ['morning', courtyard({ wall: 'mint', flowers: '#f0a8b4' })],
  70: ['noon', archway({ wall: 'ochre', view: 'garden' })],
  71: ['gold', square({ who: p.walker(190, 'kanzu', undefined, 1.4, false, 0) })],
  72: [
    'morning',
    mosque({
      tower: 'square',
      wall: 'mint',
      // Three walkers share the ground line y that the mosque passes in. They differ only in x and
      // in the last argument, which runs 0, 4, 8 for 350, 390 and 436.
      who: (b, y) =>
        each([350, 390, 436], (x, i) => p.walker(x, 'kanzu', undefined, 0.8, false, i * 4)(b, y)),
    }),
  ],
  73: [
    'dawn',
    lane({ walls: ['lime', 'cream'], end: 'wall', flowers: '#d9487a', who: catInLane(-0.4, 2, '#e09a4c') }),
  ],
  74: [
    'night',
    front({
      wall: 'rose',
      at: 0.36,
      arch: true,
      blind: true,
      near: 1.1,
      props: [p.lantern(420, 270, 1.5), p.lantern(500, 240, 1.2), p.lantern(575, 280, 1.4)],
    }),
  ],
  75: ['dawn', roof({ view: 'minaret', bed: '#d9738a' })],
  76: [
    'noon',
    front({ wall: 'coral', at: 0.52, door: '#6b5a4a', shutters: { open: false, colour: '#8a8f86' } }),
  ],
  77: [
    'gold',
    front({
      wall: 'cream',
      at: 0.3,
      near: 1.2,
      blind: true,
      door: '#5a3a2a',
      props: [p.walker(440, 'kanzu'), p.coffee(330, 46, 0.6)],
    }),
  ],
  78: ['night', shop({ goods: 'lamps', wall: 'cream', awning: '#c1452f' })],
  79: ['morning', room({ wall: 'ochre', spread: '#6f9a54', seat: true })],
  81: ['noon', sill({ wall: 'ochre', shutter: '#c1452f', view: 'sea', props: [p.kawa(240, '#c1452f', 0)] })],
  82: [
    'morning',
    corner({
      wall: 'mint',
      shutter: '#8a5a3a',
      props: [p.spices(90, ['#8a5a3a', '#a8703f'], ['#fbf4e4', '#e8dcc8']), p.kitty(560, -30)],
    }),
  ],
  83: [
    'gold',
    courtyard({ wall: 'ochre', pool: false, props: [p.mortar(330), p.plant(420, 'bloom', 56, 0)] }),
  ],
  84: [
    'noon',
    front({
      wall: 'lime',
      at: 0.64,
      near: 1.2,
      blind: true,
      door: '#2f7a5c',
      props: [p.tray(270, 46, 46), p.tray(200, 46, 32), p.kitty(560, 46)],
    }),
  ],
  85: [
    'dawn',
    sill({
      wall: 'sky',
      shutter: '#5f7f8f',
      view: 'roofs',
      props: [p.bowls(220, 0, '#2f7f8c', '#e0a03a', '#c1452f')],
    }),
  ],
  86: ['dusk', corner({ wall: 'sky', flowers: '#e0557a', props: [p.walker(120, 'kanga', '#e0a03a')] })],
  87: ['night', roof({ view: 'minaret', bed: '#5b6fa8' })],
  88: ['dawn', yoga({ roof: true })],
  89: ['night', mirrored(dunes({ wall: 'rose' }))],
  90: ['gold', dunes({ wall: 'rose', who: p.punda(190, 'rider', 1.2, false, 10) })],
  91: ['night', roofs(['lime', 'cream', 'sky'])],
  92: ['morning', front({ wall: 'ochre', at: 0.7, roof: 110, props: [p.punda(230, undefined, 1.7)] })],
  93: ['noon', mirrored(dunes({ wall: 'ochre', baobab: true }))],
  94: [
    'gold',
    lane({ walls: ['lime', 'coral'], end: 'palms', to: 0.44, who: donkeyInLane(0.2, 2.3, 'blocks') }),
  ],
  95: ['gold', stable({ many: 3, who: p.walker(566, 'kanga', '#2f7f8c', 1.4, true, 0) })],
  96: [
    'noon',
    front({
      wall: 'lime',
      at: 0.28,
      blind: true,
      door: '#a8703f',
      props: [p.secondDoor(470, '#c98743', 220)],
    }),
  ],
  97: ['morning', front({ wall: 'rose', at: 0.5, roof: 82, arch: true, props: [p.stairs(320, 8)] })],
  98: [
    'gold',
    corner({
      wall: 'mint',
      props: [
        p.walker(440, 'kanga', '#d9738a', 1.2),
        p.walker(500, 'kanzu', undefined, 0.9),
        p.walker(540, 'kanga', '#e0a03a', 0.7),
      ],
    }),
  ],
  99: ['gold', quietHour('#d9b8a8')],
  100: [
    'morning',
    shop({ goods: 'ropes', wall: 'lime', awning: '#2f6f8f', props: [p.anchorAt(84, 1.5, 0)] }),
  ],
  101: ['dusk', archway({ wall: 'cream', view: 'dhow', props: [p.plant(100, 'palm', 76, 0)] })],
};

/**
 * The full names serve as ids, spaces and commas included, so the first key is "her:Zandrel Fort".
 * In make.ts such a key is looked up whole in QZ_PHOTOS to find the file's path; a spelling that
 * differs there by one letter finds no row and throws. A new row here therefore needs its twin
 * there.
 */
const HERITAGE: Record<string, Picture> = {
  'Zandrel Fort': ['morning', fort({ tree: false, many: 5, wall: 'cream' })],
  'Zandrel Museum': ['gold', seafront({ boats: 1, high: 104, walls: ['lime', 'cream'] })],
  'German Post Office Museum': ['morning', gallery({ show: 'post' })],
  'Swahili House Museum': ['noon', room({ wall: 'lime', spread: '#7b4a78' })],
  'Riyadha Mosque': [
    'morning',
    mosque({ tower: 'twin', wall: 'lime', who: p.walker(380, 'kanzu', undefined, 1.2, false, 0) }),
  ],
  'Pwani Mosque': ['gold', mosque({ tower: 'none', wall: 'cream' })],
  'Donkey Sanctuary': ['noon', stable({ many: 2, who: p.hay(330) })],
  'Shela Friday Mosque': ['gold', mosque({ who: p.walker(360, 'kanzu', undefined, 1.1, false, 0) })],
  'Takwa Ruins': ['morning', ruins({ mirror: true })],
  'Manda Town ruins': ['noon', ruins({ pillar: false, coast: true })],
  'Siyu Fort': ['dusk', fort({ wall: 'rose', many: 3, tree: false, creek: true })],
  'Nabahani ruins, Pate': ['gold', ruins({ wall: 'ochre', mirror: true, pillar: false, crops: true })],
};

/**
 * These ids already begin with the kind, so the finished keys read "ev:ev1" and so on. Several
 * rows reuse a scene from the other tables with other options, and even equal options would give
 * different chance details, because the seed comes from the key. The regatta stands without a call
 * since it is itself the draw function.
 */
const EVENTS: Record<string, Picture> = {
  ev1: ['noon', fort({ many: 15, bunting: true, tree: false })],
  ev2: [
    'night',
    mosque({
      tower: 'twin',
      wall: 'lime',
      // Two cycles of different length keep the row from looking stamped. The flag flips with
      // every walker, and the last argument runs 0, 6, 12 and starts again. Together they repeat
      // only after six, so the walker at 530 matches the first and the one at 590 the second. The
      // comparison with 0 turns the remainder into a real boolean.
      who: (b, y) =>
        each([90, 150, 210, 330, 390, 450, 530, 590], (x, i) =>
          p.walker(x, 'kanzu', undefined, 1, i % 2 > 0, (i % 3) * 6)(b, y),
        ),
    }),
  ],
  ev3: ['gold', regatta],
  ev4: ['dawn', yoga({})],
  ev5: ['noon', festival({ race: true })],
  ev6: ['dusk', festival({ drums: true })],
};

/**
 * The prefix keeps equal ids apart: both the menu and the logos have a "coffee", which become
 * "dish:coffee" and "logo:coffee". Page.ts and make.ts split the key at the colon again, so
 * neither a kind nor an id should hold one. Two equal keys would not fail in the map; the later
 * row would silently replace the earlier.
 */
const keyed = (kind: string, rows: Record<string, Picture>): [string, Picture][] =>
  Object.entries(rows).map(([id, picture]) => [`${kind}:${id}`, picture]);

/**
 * Brings the place numbers to three digits: 7 becomes "sh-007", 42 "sh-042" and 101 "sh-101", and
 * the kind added below makes the first "sm:sh-007". Object.entries gives the numbers as strings,
 * which is why padStart works on them directly. The numbers may have gaps: 81 follows 79, and no
 * key arises for 80.
 */
const numbered = Object.fromEntries(
  Object.entries(SHELA).map(([no, picture]) => [`sh-${no.padStart(3, '0')}`, picture]),
);

/** Every picture by its key; those of posts, wares and dishes belong to the local server's sample town. */
export const PICTURES = new Map<string, Picture>([
  ...keyed('item', LISTINGS),
  ...keyed('sm', numbered),
  ...keyed('her', HERITAGE),
  ...keyed('ev', EVENTS),
  ...keyed('post', POSTS),
  ...keyed('ware', WARES),
  ...keyed('dish', MENU),
  ...keyed('face', FACES),
  ...keyed('logo', LOGOS),
  ...keyed('sticker', STICKERS),
  ...keyed('door', DOORS),
  ...keyed('donkey', DONKEYS),
  ...keyed('label', LABELS),
]);
