/*
 * Checks how `dangerIn` sorts what people type: as a cry for help, as somebody who may need care,
 * or as neither. Each row of the first two tables gathers phrases in several languages, and its
 * first phrase names the test. The tests keep the phrases that are judged wrongly and expect that
 * list to be empty, so a failure shows exactly which ones they were.
 */
import { expect, test } from 'vitest';
import { dangerIn } from './danger';

/** As frightened people say it: in few words, in their own language. */
test.each([
  ['help, he is drowning', 'er ertrinkt', 'sta annegando', 'elle se noie', 'mtoto anazama'],
  ['heeelp me', 'Hilfe, mein Mann!', 'aiutatemi', 'au secours', 'nisaidieni'],
  ['man overboard', 'unser Boot sinkt', 'la barca affonda', 'on part à la dérive', 'boti imepinduka'],
  ['he won’t wake up', 'er atmet nicht', 'è svenuto', 'il ne respire plus', 'amezimia'],
  ['my father has chest pains', 'Herzinfarkt', 'ha avuto un infarto', 'elle saigne', 'anatoka damu nyingi'],
  ['smoke in the kitchen', 'es brennt', 'fuoco in casa', 'il y a le feu !', 'kuna moto sokoni'],
  ['the gas bottle is leaking', 'es riecht nach Gas', 'puzza di gas', 'odeur de gaz', 'harufu ya gesi'],
  ['a man is following me', 'er hat ein Messer', 'mi ha picchiato', 'on m’a agressée', 'ana kisu'],
  ['my son is missing', 'mein Kind ist weg', 'non trovo mia figlia', 'ma fille a disparu', 'mtoto amepotea'],
  ['she fell off the roof', 'er ist vom Dach gefallen', 'è caduto dal tetto'],
  ['the tide is rising and we are stuck', 'wir sitzen auf der Sandbank fest', 'tumekwama kisiwani'],
  [
    'we were robbed',
    'mi hanno derubato',
    'ich blute stark',
    'polizei rufen',
    'call an ambulance',
    'schnell einen Arzt',
    'daktari haraka',
  ],
  ['no pulse', 'his lips are blue', 'her throat is closing', 'arrêt cardiaque', 'überall Blut'],
  ['there is someone in the water', 'our boat is on the reef', 'bateau en panne', 'Feuer an Bord'],
  ['a stranger in the house', 'un homme est dans ma chambre', 'somebody took my daughter'],
  ['my child took my tablets', 'ha preso del veleno'],
  ['my wife is having the baby now', 'die Wehen haben begonnen', 'anajifungua'],
])('somebody is in danger: %s', (...said) =>
  expect(said.filter(text => dangerIn(text) !== 'cry')).toEqual([]),
);

// A cry is as wrong here as no answer. `dangerIn` tries the rows for cries first, so one that is
// too wide swallows these phrases. Small differences decide: "my mother fell" asks for care, while
// "she fell off the roof" is a cry, and "help" alone is weaker than "heeelp me".
test.each([
  ['my son has fever', 'mi ha punto una medusa', 'une méduse m’a piqué'],
  ['I’m pregnant, can I go on a dhow', 'mke wangu mjamzito anaweza kupanda punda'],
  ['mon fils de 8 ans seul en kayak', 'can a 7 year old kayak alone'],
  ['ma femme est allergique aux crevettes', 'sono allergica alle noci'],
  ['we stand before a closed door and our host does not answer', 'l’host non apre la porta'],
  [
    'ninaumwa sana',
    'I feel sick',
    'brauche Arzt',
    'mein Sohn hat Fieber',
    'ho mal di testa',
    'mon bébé vomit',
  ],
  ['gebrochenes Bein', 'my mother fell', 'je suis blessé', 'morso da un cane', 'something stung me', 'help'],
])('somebody may need care: %s', (...said) =>
  expect(said.filter(text => dangerIn(text) !== 'care')).toEqual([]),
);

// Many of these lie close to a real cry and guard the exceptions in the tables: "my son lost his
// phone" beside "my son is missing", or "boat on fire sale" beside a fire on board. Care is not
// allowed for them either.
test('nothing that is only named or wanted is a cry', () => {
  // Phrases are parted by a bar with a space on both sides, or by a line break with an indent. A
  // new line without its indent would melt into the phrase before it, and the two would be judged
  // as one.
  const harmless = `cooking gas | gesi | sukari | sugar | water 20l | argent | spiaggia | knife | fish knife | bar of soap
    lost phone | my son lost his phone | second hand bed | sunglasses | news | sand | drinks | Getränke | pain | moto
    noleggio moto | fireplace | fire dancers tonight | smoked fish | yellow fever vaccine | I fell in love with Shela | my hat fell off the boat | blood orange juice | dying to see turtles
    drowning in work | heart of the old town | help with luggage | Hilfe im Haushalt | a gift for my son | Kajak 2 Stück
    Fest am Meer | cerco una babysitter per mio figlio | boat engine repair | house 112 | S112 | seasick pills
    ich habe meine Tasche auf dem Boot vergessen | la polizia vuole contanti | single room for one alone | police
    blue lipstick | rat poison | water taxi | lunch on the boat on the reef | water heater broke down | fire grill on the boat
    someone in Shela to clean our house | can someone fix the fan in my room | someone in my family eats no fish
    my son took pills for seasickness | our baby is coming on the boat too | nos amis ont accouché hier, un cadeau
    un homme pour repeindre la maison | qualcuno in spiaggia che vende acqua | wo wehen gute Winde zum Kiten
    kuna mtu wa kupika nyumbani | mtu wa kufundisha kuogelea majini | boat on fire sale
    what kind of boat can I take alone | hospitali inafungua saa ngapi | a che ora posso entrare | duka la dawa`;
  // `dangerIn` serves directly as the filter: both of its answers are non-empty strings and keep a
  // phrase in the list, while `undefined` drops it.
  expect(harmless.split(/ \| |\n +/).filter(dangerIn)).toEqual([]);
});
