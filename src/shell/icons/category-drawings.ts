import {
  BookOpen,
  Briefcase,
  CirclePlus,
  Cog,
  Heart,
  House,
  type IconNode,
  Sailboat,
  Scissors,
  Sprout,
  Truck,
  Wrench,
} from 'lucide';
import { type Html, ownMarkup } from '../markup';
import { line } from './line-drawing';

/** Words of a category's title and its drawing; the first row that fits counts. */
const DRAWINGS: [words: string[], drawing: IconNode][] = [
  [['clean', 'cook', 'house', 'home'], House],
  [['boat', 'dhow', 'engine'], Sailboat],
  [['farm', 'garden', 'plant'], Sprout],
  [['business', 'office', 'account', 'paper'], Briefcase],
  [['learn', 'explor', 'teach', 'class', 'guide'], BookOpen],
  [['fix', 'build', 'plumb', 'electr', 'carpent'], Wrench],
  [['repair', 'machine', 'mechanic', 'garage'], Cog],
  [['move', 'carry', 'deliver', 'donkey', 'porter'], Truck],
  [['look good', 'hair', 'henna', 'beauty', 'tailor', 'barber'], Scissors],
  [['health', 'doctor', 'nurse', 'care', 'baby'], Heart],
];

/** The line drawing of a category tile without a picture. */
export function categoryDrawing(title: string): Html {
  const small = title.toLowerCase();
  const found = DRAWINGS.find(([words]) => words.some(word => small.includes(word)));
  return ownMarkup(
    `<svg class="ki k14-i" viewBox="0 0 24 24" aria-hidden="true">${line(found?.[1] ?? CirclePlus)}</svg>`,
  );
}
