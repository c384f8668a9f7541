/**
 * What people call things in the five languages, and the English words under which the town lists them: any of these
 * fits. Words that only mean something together are joined by "_".
 */
const TABLE = `
ac conditioning: aircon air_con air_conditioning air_conditioner klimaanlage condizionatore aria_condizionata climatisation climatiseur climatiseurs clim kiyoyozi fundi_wa_ac
airport: flughafen flugzeug flug aeroporto aereo volo aeroport avion vol uwanja_wa_ndege ndege flight plane
bank: atm cash geld geldautomat bargeld bancomat soldi contanti prelevare banque argent especes distributeur benki pesa
bakery bread: backerei panetteria panificio forno boulangerie
basket: korb korbe cesto cesti cestino panier paniers kikapu vikapu
beach: strand strande spiaggia spiagge plage plages pwani ufuo ufukwe fukwe bahari
bed: bett betten letto letti lit lits kitanda vitanda
beads: perlen perline perles ushanga
bicycle: bike fahrrad fahrrader bici bicicletta biciclette velo velos baiskeli
biryani: biriani biriyani
boat: boot boote schiff barca barche bateau bateaux boti mashua dau ngalawa ferry fahre traghetto kivuko feri bac
book books: buch bucher libro libri livre livres kitabu vitabu
bread: loaf loaves laib laibe pagnotta pagnotte miche miches pains brot pane mkate mikate
breakfast: petit_dej fruhstuck fruhstucken colazione petit_dejeuner kiamsha_kinywa kifungua_kinywa staftahi
buy: kaufen comprare compro acheter achete kununua nunua
canoe: kanu canoa ngalawa pirogue
cargo: fracht carico fret mizigo
carved carving: geschnitzt geschnitzte geschnitzter geschnitztes schnitzerei intagliato intagliata intagliati intaglio scolpito scolpita sculpte sculptee sculptes kuchongwa nakshi
cashew: cashewkerne anacardi cajou korosho
children family: kids child kinder kindern kind familie bambini bambino bambina famiglia enfants enfant famille watoto mtoto familia
cleaning househelp: cleaner clean putzen putzt putzfrau reinigung pulire pulizia pulizie nettoyer nettoyage menage usafi kusafisha
clothes: kleidung kleider vestiti vetements nguo
coconut: kokosnuss cocco coco nazi
coffee cafe: kaffee caffe kahawa
cook chef: caterer catering buffet partyservice traiteur koch kochin cuoco cuoca cuisinier mpishi
cooking cook: cooking_class cooking_classes cooking_lesson cours_de_cuisine corso_di_cucina kochkurs
cooking: kochen cucinare cucina cuisiner cuisine kupika mapishi
cream: sunscreen sonnencreme sonnenschutz creme crema crema_solare creme_solaire krimu
dhow sail: cruise cruises boat_trip boat_trips boat_tour gita_in_barca gite_in_barca giro_in_barca giri_in_barca bootsausflug bootstour bootsfahrt sortie_en_bateau tour_en_bateau balade_en_bateau dhow dhows jahazi majahazi mashua dhau dhaus boutre boutres tanga sailing segeln segeltour vela veleggiare voile
dinner: supper abendessen cena cenare diner souper chajio chakula_cha_jioni
doctor clinic: arzt arztin arzte zahnarzt medico dottore dottoressa dentista medecin docteur dentiste dentist daktari sick ill krank malato malata malade mgonjwa
dolphins: delfin delfine delfini dauphin dauphins pomboo
dorm: hostel ostello jugendherberge auberge_de_jeunesse dormitory backpackers
donkey: esel asino asini ane anes punda
door: tur turen porta porte mlango milango
emergency: help notfall notruf hilfe unfall emergenza aiuto incidente urgence urgences secours accident dharura msaada ajali
events music: concert concerts concerto concerti konzert konzerte tamasha
events: veranstaltungen veranstaltung eventi evento evenements evenement fete sherehe matukio
experience transport trip: sortie trip trips ausflug ausfluge gita gite escursione excursion excursions safari
experience: something_fun something_to_do anything_to_do qualcosa_di_divertente things_to_do what_to_do cosa_fare was_machen was_tun que_faire kufanya_nini aktivitaten activities attivita activites si_fa si_puo_fare what_can_we_do what_can_i_do what_is_there_to_do kann_man_machen kann_man_tun kann_man_unternehmen peut_on_faire la_kufanya
farm: bauernhof fattoria ferme shamba
fish: fisch fische pesce pesci poisson poissons samaki
fishing: angeln fischen pesca pescare peche pecher uvuvi kuvua
food: lebensmittel cibo nourriture chakula
fort: festung forte forti fortezza forteresse ngome
fridge: refrigerator friji jokofu kuhlschrank frigo frigorifero refrigerateur
fruit: obst fruchte frutta fruits matunda
garage: werkstatt officina gereji
groceries grocery: supermarket supermarkt supermercato supermarche minimarket
guide: reisefuhrer fremdenfuhrer guida guide kiongozi mwongozo
haircut barber: taglio_capelli taglio_di_capelli coupe_de_cheveux haarschnitt haare_schneiden kunyoa_nywele kunyoa
hairdresser barber: friseur parrucchiere barbiere coiffeur kinyozi msusi haircut
hat: cappello cappelli chapeau chapeaux sonnenhut kofia
henna: hina henne
hire rent: rent mieten affittare louer location kukodi
hire: noleggio noleggiare verleih ausleihen
honey: honig miele miel asali
hospital: krankenhaus klinik ospedale hopital hospitali
hotel: hoteli albergo albergi hotels unterkunft alloggio hebergement malazi
house: haus hauser ferienhaus casa case maison maisons nyumba
ice_cream: gelato gelati eis eisdiele glace glaces aiskrimu
island: insel inseln isola isole ile iles kisiwa visiwa
juice: juices saft safte succo succhi spremuta spremute jus juisi
kite: kitesurfing kitesurf kitesurfen kiten kiting
land plot: grundstuck terreno terrain ardhi kiwanja viwanja
lesson teacher: class classes learn lernen kurs unterricht imparare corso apprendre cours lezione lezioni lecon lecons kujifunza somo
lost: verloren verlorenes fundburo oggetti_smarriti smarrito perso objets_trouves perdu vilivyopotea
laundry: washing wasche wascherei waschen lavanderia bucato blanchisserie lessive dobi kufua
lodging room: room rooms zimmer camera camere stanza chambre chambres chumba vyumba camere_ospiti chambre_amis chambres_amis vyumba_vya_wageni
lodging: sleep accommodation ubernachten ubernachtung schlafen dormire pernottare dormir loger kulala kukaa
lunch box: packed_lunch lunchpaket pranzo_al_sacco panier_repas
lunch: mittagessen pranzo pranzare dejeuner chakula_cha_mchana
market: markt mercato marche soko
massage: masaji massaggio massaggi massagen kuchua kukanda
massage spa yoga: wellness benessere bien_etre ustawi
mat: matte stuoia natte mkeka mikeka
mosque: moschee moschea mosquee msikiti misikiti
mosquito: moskito moskitos mosquitoes mosquitos mucke mucken zanzara zanzare moustique moustiques mbu
movers: trasloco umzug demenagement kuhama_nyumba house_moving
museum: museo musei musee musees makumbusho
nanny babysitter: yaya mlezi mtoto kindermadchen tata nounou
nappies: diapers windeln pannolini couches nepi
oil: ol ole olio oli huile huiles mafuta
postcards: cartes_postales postikadi postkarten cartoline
pharmacy: apotheke farmacia pharmacie dawa duka_la_dawa chemist medicine medikamente medicament medicaments
parcel: parcels package packages paket pakete pacco pacchi colis kifurushi vifurushi mzigo
photo photographer: foto fotograf fotografo photographe picha piga_picha mpiga_picha
plumber: klempner idraulico plombier fundi_wa_maji
electrician: elektriker elettricista electricien fundi_umeme fundi_wa_umeme
pool: piscine piscina schwimmbad bwawa
porter: mizigo suitcase suitcases luggage gepack koffer valigia valigie bagagli valise valises bagages hamali trager facchino
plasters: pflaster cerotto cerotti pansement pansements plasta
police: polizei polizia polisi
prayer: gebet gebetszeiten preghiera preghiere priere prieres swala sala salah
quiet: quietest quieter calm calmest lonely empty ruhig ruhige ruhiger ruhigste ruhigster ruhigsten tranquillo tranquilla tranquille calme tulivu kimya
receipt: invoice quittung beleg rechnung ricevuta scontrino fattura recu facture risiti stakabadhi
ride: reiten ritt ausritt cavalcata cavalcare passeggiata balade promenade monter kupanda
rent: miete affitto loyer kodi kupanga
restaurant: resto restos table tisch tavolo meza beer wine cocktail alcohol bier wein alkohol birra vino alcolici biere vin alcool bia mvinyo pombe dinner supper lunch restaurants abendessen mittagessen cena cenare pranzo pranzare ristorante ristoranti diner souper dejeuner mgahawa migahawa mkahawa chajio chakula_cha_jioni chakula_cha_mchana
restaurant food: eat eating hungry essen hunger mangiare mangia manger kula njaa fame faim
saved: favourites favorites wishlist preferiti salvati favoriten merkliste gemerkt favoris vipendwa
sandal shoe shoes cobbler: schuhe sandalen scarpe sandali chaussures sandales kiatu viatu
sea: bahari meer mare mer
screen: bildschirm display schermo ecran kioo
seafood: meeresfruchte frutti_di_mare fruits_de_mer
shop: laden geschaft geschafte negozio negozi boutique magasin magasins duka maduka shopping einkaufen souvenir souvenirs
snorkel: schnorcheln schnorchel kuzamia
speedboat: motoscafo schnellboot speedboot vedette_rapide boti_ya_kasi motorboat motorboot barca_a_motore bateau_a_moteur
spice: gewurze spezie epices viungo
steel: misumari msumari chiodi chiodo clous clou
sun: sonne sole soleil jua
sunset: sonnenuntergang tramonto coucher_du_soleil coucher_de_soleil machweo
swim: schwimmen nuotare nager kuogelea
tailor: schneider schneiderin sarto sarta couturier couturiere fundi_cherehani cherehani
soap: sapone seife savon sabuni
tamarind: tamarindo tamarindi tamarinde tamarin ukwaju
taxi: teksi
tea: tee te the_noir chai
tide: kujaa kupwa tides gezeiten ebbe flut marea maree marees maji_kujaa maji_kupwa low_water high_water
tray: trei trays
translator interpreter: ubersetzer ubersetzerin dolmetscher traduttore interprete traducteur mtafsiri mkalimani
treasure hunts: schatzsuche schatzsuchen schatzjagd schnitzeljagd caccia_al_tesoro chasse_au_tresor kusaka_hazina
town: city citta stadt ville mji
toothbrush: brosse_a_dents mswaki zahnburste spazzolino
toilet: toilette toiletten toilettes klo wc bagno gabinetto choo vyoo restroom bathroom
tour guide: ziara
tour walk: rundgang stadtfuhrung stadtrundgang visita_guidata visite_guidee guided_tour guided_walk city_tour town_tour walking_tour
torch: flashlight taschenlampe torcia lampe_de_poche lampe_torche tochi kurunzi
tractor: traktor trattore tracteur trekta
turtle: schildkroten schildkrote tartarughe tartaruga tortue tortues kasa
umbrella: regenschirm schirm ombrello ombrelli parapluie mwavuli
vegetable: vegetables vegetarian vegan vegane veggie gemuse vegetarisch vegetarisches vegetariano vegetariana vegano verdure verdura legumes vegetarien vegetarienne mboga
vegetarian: vegan vegane vegetarisch vegetarisches vegetariano vegetariana vegano vegetarien vegetarienne
view: aussicht vista vue mandhari
wallet: portafoglio brieftasche reisemappe portefeuille pochi
water: wasser acqua eau maji
wedding: married marry marriage hochzeit heiraten matrimonio sposarsi sposarci nozze mariage marier harusi kuoana
weather: tempo temps wetter wettervorhersage regen meteo pioggia pluie hali_ya_hewa mvua forecast rain
wifi: wlan internet mtandao intaneti
`;

/** Words that belong together are one, and look like two. */
export const TIE = '\u00a0';

/** The English words for each word. */
export const OTHER_WORDS = new Map<string, string[]>();
// Runs once, when the module is loaded, and the pattern below needs the map it fills. The table
// begins and ends with a line break, so without trim() the first and last row would be empty, and
// an empty row has no right side to walk through: the loop would throw. A row is read from right
// to left: “bakery bread: … forno …” makes “forno” a key with the list bakery, bread. Going from
// top to bottom sets the order of the English words in a list and of the keys in the map.
for (const row of TABLE.trim().split('\n')) {
  // The first “: ” parts the English words from what people say, and single spaces part the words
  // on either side. The cast checks nothing: a row without “: ” leaves said undefined and stops
  // the module from loading, a second “: ” would drop whatever follows it, and two spaces side by
  // side would make a key of the empty word. So a new row needs exactly one “: ” and one space
  // between words.
  const [english, said] = row.split(': ').map(words => words.split(' ')) as [string[], string[]];
  for (const one of said) {
    // A phrase can't stand in the table with plain spaces, as the split above would take it apart.
    // Its key gets the same no-break space that tie() puts into a text, so “uwanja_wa_ndege” is
    // found by a tied text, but neither with “_” nor with plain spaces. Every “_” has to go, not
    // just the first. A tied text can then be split at plain spaces without breaking the phrase.
    const word = one.replaceAll('_', TIE);
    // A word may stand in several rows, and each adds its English words behind those already
    // there: “cena” gets dinner from one row and restaurant from a later one, so its list is
    // dinner, restaurant. Setting only this row's words would lose the earlier meaning. Nothing
    // takes out duplicates: a word written twice in one row would list its English words twice. A
    // word can also lead to itself, as “guide” does, which stands on both sides of its row.
    OTHER_WORDS.set(word, [...(OTHER_WORDS.get(word) ?? []), ...english]);
  }
  // English words become keys too, with an empty list when no row has given them a meaning so far;
  // get() thus tells a known word, whose list may be empty, from an unknown one, which gives
  // undefined. has() guards what is already there: “rent” is also said in the row “hire rent” and
  // by now holds hire, rent, which a bare set would wipe out. An empty list isn't final: “haircut”
  // starts with one, and the later row of hairdresser and barber adds both.
  for (const word of english) if (!OTHER_WORDS.has(word)) OTHER_WORDS.set(word, []);
}

/**
 * Taken from the finished map, so it has to come after the loop; a phrase put into the map later
 * would not be tied. Keys of one word are left out, as they have no space to join. Map keys are
 * unique, so “chakula_cha_jioni”, which stands in the rows of dinner and restaurant, gives one
 * alternative in the pattern and not two.
 */
const tied = [...OTHER_WORDS.keys()].filter(word => word.includes(TIE));
/**
 * Phrases are typed with plain spaces, so TIE is turned back into them here. Alternatives are
 * tried in the order of the map, but the closing word boundary sends “air conditioning” past “air
 * con”, which would end inside a word. Matches don't overlap and the leftmost wins: “city tour en
 * bateau” ties “city tour” and leaves “en bateau” loose. Case counts and the table has no accents,
 * so a text must come in small letters without them. Phrases go in unescaped: a new one must hold
 * no sign with a meaning in patterns.
 */
const TIED = new RegExp(`\\b(?:${tied.join('|').replaceAll(TIE, ' ')})\\b`, 'g');

/** Makes one word of those that only mean something together. */
export const tie = (text: string): string => text.replace(TIED, words => words.replaceAll(' ', TIE));
