/*
 * Holds firstAid to what people may write, in several languages, and to its answer when no row
 * fits. The checks look for a telling word of the advice and not for its name, so a text in AID
 * can be reworded only as long as that word stays.
 */
import { expect, test } from 'vitest';
import { firstAid } from './first-aid';

// Sayings that belong together are split at the upright strokes and checked one by one. /chest/
// fits the texts of breathless, lifeless and drowning alike, so that line accepts any of them.
test.each([
  ['mtoto amepaliwa | er erstickt | he is choking on a grape', /blows/],
  [
    'he is not breathing | non respira più | er ist ohnmächtig | on l’a sortie de l’eau, noyée | haamki',
    /chest/,
  ],
  ['seizure | ana degedege', /into their mouth/],
  ['nimeumwa na nyoka | a snake bit my foot', /keep still/],
  [
    'medusa brucia tantissimo cosa metto | piqué par une méduse | stepped on something in the water and my foot is on fire',
    /sea water/,
  ],
  ['poisson mangé à midi maintenant tout le visage rouge | her lips are swollen', /allergy/],
  ['mia figlia ha bevuto il detersivo | too many pills', /vomit/],
  ['the cut is bleeding a lot | anatoka damu nyingi', /cloth/],
  ['shock électrique | he got an electric shock', /power/],
  ['boiling water on her arm | Verbrühung', /running water/],
  ['mio marito ha un dolore al petto', /heart/],
  ['dizzy from the sun | Hitzschlag', /shade/],
  ['he fell from the roof | è caduto dalle scale e gli fa male la schiena', /neck or back/],
  ['durchfall seit 3 tagen und jetzt ist blut dabei | natapika sana', /rehydration/],
  ['husband shaking and hot since yesterday | mtoto ana homa | ho la febbre', /malaria/],
  ['gas smell in the kitchen', /windows/],
  ['vergewaltigt', /three days/],
  ['a man is following me', /where people are/],
  ['on nous a volé le sac avec les cartes', /blocked now/],
])('whoever says “%s” hears what to do until help comes', (said, says) => {
  // Sayings that fail stay in the list, so the message names them; no advice at all counts as a
  // failure too.
  expect(said.split(' | ').filter(one => !says.test(firstAid(one) ?? ''))).toEqual([]);
});

test('who names nothing that is known hears what holds in such a danger', () => {
  expect(firstAid('the boat drifts', 'adrift')).toMatch(/life jacket/);
  expect(firstAid('the boat drifts')).toBeUndefined();
});
