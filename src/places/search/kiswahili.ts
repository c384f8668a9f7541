/** What people here call things, and the English words for it, any of which fits. */
const TABLE = `
ardhi land
asali honey
bahari sea beach
boti boat
chai tea
chakula food
cherehani tailor
chumba room stay
daktari doctor
dau boat
dawa pharmacy medicine
dobi laundry
duka shop
gereji garage
hina henna
hoteli hotel
jahazi dhow sail
jua sun
kahawa coffee
kiatu shoe sandal cobbler
kikapu basket
kiongozi guide
kisiwa island
kiwanja plot
kodi rent
korosho cashew
kuchua massage
kupika cooking
kuzamia snorkel
machweo sunset
maji water
makumbusho museum
masaji massage
mashua boat sail
mgahawa restaurant
milango door
mizigo cargo
mkate bread
mkeka mat
mlango door
mlezi nanny babysitter
mpishi cook chef
msikiti mosque
mtoto babysitter child
mwongozo guide
nazi coconut
ngalawa canoe boat
ngome fort
nguo clothes
nyumba house stay
punda donkey
picha photo photographer
pwani beach
safari trip
samaki fish
shamba farm
soko market
tanga sail
trekta tractor
ufukwe beach
ufuo beach
usiku night
ushanga beads
uvuvi fishing
viatu shoes sandals cobbler
vikapu basket
visiwa islands
vyumba rooms
watoto children family
yaya nanny
ziara tour
`;

/**
 * Keys are matched exactly, so a plural needs a row of its own, as "viatu" has beside "kiatu". Of
 * two rows with the same first word, the later would replace the earlier. Without the trim, the
 * line breaks at both ends would add an empty key.
 */
export const KISWAHILI = new Map(
  TABLE.trim()
    .split('\n')
    .map(row => {
      // "kiatu shoe sandal cobbler" gives "kiatu" with ["shoe", "sandal", "cobbler"]. One blank
      // parts the words, so a meaning can't be a phrase, and a doubled blank would add an empty
      // meaning.
      const [word, ...english] = row.split(' ');
      return [word!, english] as const;
    }),
);
