import { LANGUAGES } from '../../src/shell/text/languages';

/** What the owner of a business speaks with guests. */
export const SPOKEN = Object.fromEntries(
  (['sw', 'en', 'ar', 'it', 'de', 'fr', 'es'] as const).map(code => [code, LANGUAGES[code][1]]),
);

/** What guests like to know, and the words that speak of it. */
export const AMENITIES: Record<string, RegExp> = {
  'Life jackets': /life ?jacket|jaketi/i,
  Shade: /\bshade|kivuli/i,
  'Wi-Fi': /wi-?fi|intaneti|internet/i,
  Breakfast: /breakfast|kifungua kinywa/i,
  'Sea view': /sea view|mandhari ya bahari/i,
  Rooftop: /roof|paa\b|darini/i,
  Halal: /halal/i,
  Vegetarian: /vegetarian|mboga/i,
  'Children welcome': /child|famil|watoto/i,
  'Card payment': /\bcards?\b|\bkadi\b/i,
  Delivery: /deliver|kuletea|tunaleta/i,
  'No steps': /no steps|wheelchair|bila ngazi/i,
};
