import type { Picture } from './pictures';
import { table } from './scenes/tables';

/** What the kitchens of the sample town photograph: one dish after the other, and how it leaves the house. */
export const MENU: Record<string, Picture> = {
  biryani: ['noon', table({ dishes: ['biryani', 'salad'], ground: 'cloth', colour: '#2f7f8c' })],
  box: ['morning', table({ dishes: ['box', 'juice'], ground: 'mat', colour: '#c1452f' })],
  cashews: ['noon', table({ dishes: ['cashews'], ground: 'wood' })],
  coconut: ['noon', table({ dishes: ['beans', 'chapati'], ground: 'mat' })],
  coffee: ['morning', table({ dishes: ['coffee', 'coffee'], ground: 'tray', leaves: false })],
  curry: ['noon', table({ dishes: ['curry', 'rice'], ground: 'wood' })],
  greens: ['noon', table({ dishes: ['greens', 'chapati'], ground: 'cloth', colour: '#c98743' })],
  grill: ['gold', table({ dishes: ['prawns', 'salad'], ground: 'cloth', colour: '#173a63' })],
  juice: ['noon', table({ dishes: ['juice', 'juice', 'juice'], ground: 'mat', colour: '#e0892f' })],
  mahamri: ['morning', table({ dishes: ['mahamri', 'beans'], ground: 'mat', colour: '#6f9a54' })],
  parcel: ['gold', table({ dishes: ['parcel'], ground: 'cloth', colour: '#6f9a54', leaves: false })],
  samosas: ['noon', table({ dishes: ['samosas', 'chilli'], ground: 'cloth', colour: '#d9952a' })],
  soup: ['dusk', table({ dishes: ['soup', 'chapati'], ground: 'wood' })],
  sweets: ['gold', table({ dishes: ['sweets', 'coffee'], ground: 'cloth', colour: '#d9738a' })],
};
