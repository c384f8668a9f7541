/** What cooks of the sample town share: business, dish, drawing, for how many, what one needs, how it is done. */
export const RECIPES: {
  /**
   * Slug of the business. shareFinds swaps it for the business id and throws if there is none, so
   * it must match exactly.
   */
  shop: string;
  title: string;
  /**
   * Bare name without folder or ending: 'dish-grill' becomes '/uploads/dish-grill.webp'.
   */
  photo: string;
  /**
   * Passed on to the stored recipe as it is, together with the title.
   */
  serves: number;
  /** The listing of their cooking class. */
  lesson?: string;
  /**
   * Joined with line breaks when stored, so five entries make a text of five lines. An entry with
   * a line break of its own would read as two ingredients.
   */
  ingredients: string[];
  /**
   * Joined in the same way, in this order and without numbers, so the order of the list is the
   * only thing that tells the cook what comes first.
   */
  steps: string[];
}[] = [
  {
    shop: 'jiko-la-majirani',
    title: 'Samaki wa kupaka',
    photo: 'dish-grill',
    serves: 4,
    lesson: 'Cook with the neighbours',
    ingredients: [
      'One changu of a kilo and a half, cut open flat',
      'Thick milk of one coconut',
      'Two limes',
      'Four cloves of garlic, a thumb of ginger',
      'Turmeric, a green chilli, salt',
    ],
    steps: [
      'Rub the fish with lime, salt, garlic and ginger, and let it rest while the charcoal turns grey.',
      'Simmer the coconut milk with turmeric and chilli until a spoon leaves a trace.',
      'Grill the fish skin side down. Turn it once, and only when it lets you.',
      'Brush it with the sauce again and again. Whoever counts the times is not yet hungry.',
    ],
  },
  {
    shop: 'kahawa-na-keki',
    title: 'Mahamri',
    photo: 'dish-mahamri',
    serves: 6,
    ingredients: [
      'Half a kilo of flour',
      'Four spoons of sugar, a spoon of yeast',
      'A cup of warm coconut milk',
      'Ten pods of cardamom, pounded',
      'Oil to fry',
    ],
    steps: [
      'Knead everything until the dough stops sticking to your hand. Cover it and go to see a neighbour.',
      'Roll out circles, cut each into four.',
      'Fry them in hot oil and splash a little over the top: then they fill with air.',
      'Eat them warm, with beans in coconut or with nothing.',
    ],
  },
  {
    shop: 'makaa-grill',
    title: 'Coconut curry of the day’s fish',
    photo: 'dish-curry',
    serves: 4,
    ingredients: [
      'A kilo of whatever the boats brought',
      'Two onions, three tomatoes',
      'Milk of one coconut, the thin and the thick',
      'A spoon of pilau spice, tamarind, salt',
    ],
    steps: [
      'Brown the onions slowly. This is the whole secret, so do not tell anyone.',
      'Add spice, tomatoes and the thin milk; let it cook down by half.',
      'Lay the fish in, pour the thick milk over it, and take it off the fire when the flesh turns white.',
    ],
  },
];
