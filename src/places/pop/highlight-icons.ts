/*
 * Holds the small drawings for what a listing has, and wraps a chosen one in an svg element. Part
 * of them comes from lucide through line(), the others are paths written out here for the same 24
 * by 24 box. The names of the table are also the type that k31Icon answers with, so a new drawing
 * needs its entry here before a pattern can point to it.
 */
import {
  AirVent,
  BedDouble,
  Box,
  Check,
  Clock,
  CookingPot,
  Fish,
  Globe,
  Hand,
  MapPinned,
  Moon,
  ShieldCheck,
  Sprout,
  Star,
  TreePalm,
  Truck,
  Users,
  Utensils,
  WavesHorizontal,
  WavesLadder,
  Wifi,
} from 'lucide';
import { line } from '../../shell/icons/line-drawing';
import { type Html, ownMarkup } from '../../shell/markup';

/** What a listing has, as line drawings in a 24 × 24 box. */
export const K31_IC = {
  pool: line(WavesLadder),
  sea: line(WavesHorizontal),
  ac: line(AirVent),
  wifi: line(Wifi),
  food: line(Utensils),
  kitchen: line(CookingPot),
  roof: '<path d="M3 20.5h18M5 20.5v-8h14v8M3.5 12.5h17M8 12.5V8M16 12.5V8M5.5 8h13L16 4.5H8z"/>',
  family:
    '<circle cx="8" cy="5.8" r="2.3"/><circle cx="16.5" cy="11" r="1.8"/><path d="M4 20.5v-6a4 4 0 0 1 8 0v6M13.5 20.5v-2.8a3 3 0 0 1 6 0v2.8"/>',
  garden: line(Sprout),
  bed: line(BedDouble),
  beach: line(TreePalm),
  star: line(Star),
  hand: line(Hand),
  ship: line(Globe),
  truck: line(Truck),
  box: line(Box),
  jacket:
    '<path d="M8.5 3.5 5 6.5v14h6V11L8.5 3.5M15.5 3.5 19 6.5v14h-6V11l2.5-7.5M5 13.5h6M13 13.5h6M11 17h2"/>',
  shade:
    '<path d="M3 10.5 5.5 5h13l2.5 5.5a2.3 2.3 0 0 1-4.5 0 2.3 2.3 0 0 1-4.5 0 2.3 2.3 0 0 1-4.5 0 2.3 2.3 0 0 1-4.5 0M5 13.5v7M19 13.5v7"/>',
  clock: line(Clock),
  people: line(Users),
  shield: line(ShieldCheck),
  halal: line(Moon),
  fish: line(Fish),
  guide: line(MapPinned),
  dot: '<circle cx="12" cy="12" r="2.5"/>',
  tick: line(Check),
  snorkel:
    '<path d="M3 7.5h12.5v4a3 3 0 0 1-3 3h-1.2L9.3 12l-2 2.5H6a3 3 0 0 1-3-3zM19.5 3.5v11a5 5 0 0 1-5 5h-2.8"/>',
};

/**
 * The name can be nothing but a key of the table, so no text of a listing gets into this markup.
 * Screen readers skip the drawing, as the label beside it says the same.
 */
export const k31Ic = (name: keyof typeof K31_IC): Html =>
  ownMarkup(`<svg class="ki" viewBox="0 0 24 24" aria-hidden="true">${K31_IC[name]}</svg>`);
