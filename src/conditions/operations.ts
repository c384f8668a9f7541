import { operations } from '../shell/operations-table';

export const tide = operations(() => import('./sheets/tide'), ['openTide']);

export const prayer = operations(() => import('./sheets/prayer'), ['openPrayer']);

export const safety = operations(
  () => import('./sheets/safety'),
  ['openSOS', 'imLost', 'sendAnom', 'nextCleanUp'],
);

export const heritage = operations(() => import('./heritage/hub'), ['v334Hub']);

export const heritageBook = operations(() => import('./heritage/book'), ['v336Her', 'v336Topic']);

export const site = operations(() => import('./heritage/site'), ['v334Site', 'v334More']);

export const siteActions = operations(
  () => import('./heritage/site-actions'),
  ['v334Plan', 'v334Go', 'v334Share', 'v334Book', 'v334Suggest', 'v334SuggestGo'],
);

export const siteBlock = operations(() => import('./heritage/block'), ['v335More']);

export const heritageDay = operations(
  () => import('./heritage/day-trip'),
  ['v335Trip', 'v335Set', 'v335Ppl', 'v335Day', 'v335Note', 'v335TripGo'],
);

export const today = operations(() => import('./today/today'), ['v349Today', 'todayAgain']);

export const ownStory = operations(
  () => import('./today/own-story'),
  ['v349Orders', 'v349Find', 'v349Share', 'v349Taste'],
);

export const home = operations(
  () => import('./today/home'),
  ['v349Home', 'v349HomePick', 'v349HomeS', 'v349HomeSet', 'v349HomeForget'],
);

export const phrasebook = operations(() => import('./phrases/phrasebook'), ['openPhrasebook']);
export const culture = operations(() => import('./culture/hub'), ['funHub']);

export const cultureGate = operations(() => import('./culture/gate'), ['funNeed']);

export const sunset = operations(() => import('./culture/sunset'), ['funSunset', 'funSunsetSet']);

export const spots = operations(() => import('./culture/spots'), ['funSpots']);

export const seaCalendar = operations(() => import('./culture/sea'), ['funSea']);

export const festival = operations(() => import('./culture/festival'), ['funFestOpen']);

export const doors = operations(
  () => import('./culture/doors'),
  ['funDoors', 'funDoorView', 'funDoorAdd', 'funDoorStyle', 'funDoorSave'],
);

export const sounds = operations(
  () => import('./culture/sounds'),
  ['funSounds', 'funSoundView', 'funRec', 'funSoundPicked', 'funSoundSave'],
);

export const cleanUps = operations(
  () => import('./culture/clean-ups'),
  ['funClean', 'funCleanAdd', 'funCleanSave'],
);

export const cultureTeam = operations(() => import('./culture/team-queue'), ['funTeamFun', 'funTeamSet']);

export const reports = operations(() => import('./culture/reports'), ['funReport', 'funDel']);

export const photoSlot = operations(() => import('./culture/photo-slot'), ['funSlot']);

export const greetings = operations(() => import('./culture/greetings'), ['funGreet', 'funGreetGo']);

export const stories = operations(
  () => import('./culture/story-viewer'),
  ['funStory', 'v31Story', 'storyStep', 'v31StClose'],
);

export const storyPost = operations(() => import('./culture/story-post'), ['funStoryPost', 'funStorySave']);

export const recipes = operations(
  () => import('./culture/recipes'),
  ['funRecipes', 'funRecipe', 'funRecipeAdd', 'funRecipeSave'],
);

export const donkeys = operations(
  () => import('./culture/donkeys'),
  ['funDonkeys', 'funDonkeyAdd', 'funDonkeySave'],
);
