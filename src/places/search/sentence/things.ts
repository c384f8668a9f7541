/**
 * What people call things, in English, German, Italian, French and Kiswahili. A word stands in one row only: what means two
 * things here stands nowhere. In brackets are the English words under which the town lists a thing, where that is not its
 * first name. Words that only mean something together are joined by "_".
 */
const TABLE = `
accident (emergency): crash unfall incidente
accountant (accounts): bookkeeping bookkeeper buchhalter buchhaltung commercialista contabile comptable comptabilite mhasibu uhasibu
ache: hurts hurt hurting aching sore painful schmerz schmerzen schmerzt weh wehtut fa_male dolore dolori douleur douleurs inauma linauma kinauma unauma yanauma maumivu back_pain chest_pain tooth_pain stomach_pain in_pain pain_in pain_relief
activity (experience): experience something_fun something_to_do anything_to_do qualcosa_di_divertente things_to_do what_to_do cosa_fare was_machen was_tun que_faire kufanya_nini aktivitaten activities attivita activites si_fa si_puo_fare what_can_we_do what_can_i_do what_is_there_to_do kann_man_machen kann_man_tun kann_man_unternehmen peut_on_faire la_kufanya cha_kufanya vya_kufanya ya_kufanya mambo_ya_kufanya shughuli cose_da_fare choses_a_faire quoi_faire unternehmungen to_do
aeroplane (airport): plane planes airplane flight flights fly flying flieger flugzeug flug fluge aereo volo voli volare avion avions ndege vol
air_con (ac air_con): air_conditioning air_conditioner aircon ac klimaanlage aria_condizionata condizionatore climatisation climatiseur clim kiyoyozi climatiseurs fundi_wa_ac
airport: airstrip flughafen flugplatz aeroporto aeroport uwanja_wa_ndege
allergy: allergic allergies allergisch allergie allergia allergico allergica allergique mzio intolerance intolerant unvertraglichkeit intolleranza intollerante
alone: allein alleine sola seul seule peke
anchor: anker ancora_della_barca ancre nanga
angry: rude unfriendly unhoflich unverschamt frech maleducato scortese impoli malpoli
animal: animals tier tiere animale animali animaux wanyama mnyama
anniversary: jahrestag hochzeitstag anniversario
antique (antiques): antiques antik antiquitaten antichita antiquariato antiquites brocante flohmarkt trodel flea_market vintage old_things vitu_vya_kale
apartment (lodging rent): flat appartement appartamento wohnung ferienwohnung fleti mietwohnung monthly_rent
appointment: termin appuntamento rendez_vous miadi
arm: arme braccio bras mkono
artwork (paintings art): bild bilder watercolour aquarell acquerello aquarelle art painting paintings gallery kunst gemalde galerie arte quadro quadri dipinto dipinti galleria tableau tableaux sanaa mchoro michoro picha_ya_kuchora artist artists
ashore (mokowe): mainland festland terraferma continent bara
automobile: car cars auto autos wagen macchina voiture voitures gari drive driving by_road minibus van
baby_food: baby_formula formula babynahrung babybrei omogeneizzato petit_pot lait_en_poudre
bag: bags handbag backpack rucksack tasche taschen handtasche borsa borse zaino zaini sac sacs begi mabegi mkoba
bait: koder esca appat chambo
bakery (bakery bread): baker backerei backer panetteria panificio boulangerie boulanger forno konditorei pasticceria patisserie fornaio fornaia mwokaji bakeries
ball: balls pallone ballon mpira_wa_kuchezea
balloon: balloons luftballon palloncini ballons
banana: bananas banane bananen banani ndizi
bandage (nurse first_aid): bandages verband medicazione pansement_medical bendeji
bank: banca banque benki
barber (haircut barber): barbiere barbier kinyozi haircut haarschnitt taglio_di_capelli coupe_de_cheveux kunyoa taglio_capelli haare_schneiden kunyoa_nywele
basket (basket palm): baskets korb korbe cesto cesti cestino cestini panier paniers kikapu vikapu
bat: bats fledermaus fledermause pipistrello pipistrelli chauve_souris popo
bathe: baden baignade baigner bagnarsi
battery: batteries batterie akku pila pile piles betri
beach: beaches seaside strand strande spiaggia spiagge plage plages pwani ufuo ufukwe ufukweni fukwe
beads: perlen perline perles ushanga
bean: beans bohnen fagioli haricots maharage
beard: bart barba barbe ndevu
bed: beds bett betten letto letti lit lits kitanda vitanda
bee: wasp wasps hornet biene bienen wespe wespen ape api vespa abeille guepe nyuki nyigu
beef: rindfleisch manzo boeuf nyama_ya_ngombe
beer (beer restaurant): floating_bar beers bier biere birra birre bia
belly: stomach tummy bauch magen pancia stomaco ventre estomac tumbo
bicycle: bike bikes bicycles cycling cycle push_bike mountain_bike mountainbike fahrrad fahrrader rad rader leihrad mietrad radtour radfahren bici bicicletta biciclette velo velos bicyclette bicyclettes vtt baiskeli
bird: birds vogel vogeln uccello uccelli oiseau oiseaux bird_watching birdwatching vogelbeobachtung birdwatchen birding ndege_pori
birthday: geburtstag compleanno kuzaliwa bday b_day
biryani: biriani biriyani
bite: bitten bites stung sting stings insektenstich gebissen gestochen morso puntura mordu pique piqure ameniuma ameumwa nimeumwa
blanket: decke coperta couverture blanketi
bleed: bleeding blood blutet bluten blut sangue sanguina sang saigne saigner damu
board_game (board): board_games spieleabend brettspiel brettspiele gioco_da_tavolo jeu_de_societe bao chess schach scacchi echecs card_game playing_cards kartenspiel carte_da_gioco jeu_de_cartes karata
boarding_pass (boarding pass): boarding_passes bordkarte bordkarten carta_imbarco carta_di_imbarco carte_embarquement
boat (boat transport): boats ferry ferries dinghy skiff vessel ship boot boote schiff schiffe fahre barca barche traghetto bateau bateaux barque barques pirogue navette boti mashua meli feri kivuko bac
bookshop (books): bookstore buchladen buchhandlung libreria librairie duka_la_vitabu
bottle: bottles flasche bottiglia bouteille chupa
bowl: bowls schussel schale ciotola ciotole bol bols bakuli
bowling: kegeln
box: kiste schachtel scatola cassa boite kisanduku
boxing: boxe boxen ndondi
bracelet: bangle armband braccialetto bangili
braids: plaits braid braiding cornrows zopfe flechten treccine trecce tresses tresser nattes kusuka kusukwa
bread (bread bakery): loaf brot brotchen pane mkate mikate pagnotta laib baguette loaves laibe pagnotte miche miches pains pain
break: broke broken breaks smashed snapped busted kaputt defekt gebrochen abgebrochen geht_nicht zerbrochen rotto rotta rotti rotte guasto guasta casse cassee en_panne limevunjika imevunjika umevunjika imeharibika limeharibika haifanyi_kazi doesnt_work not_working stopped_working
breakfast: brunch fruhstuck fruhstucken colazione petit_dejeuner petit_dej kifungua_kinywa staftahi kiamsha_kinywa
bricks: brick blocks ziegel mattoni briques matofali tofali
brush: burste spazzola brosse
bucket: eimer secchio seau ndoo
bug: bugs insect insects insekt insekten insetto insetti insecte insectes wadudu mdudu cockroach cockroaches kakerlake kakerlaken scarafaggio scarafaggi cafard cafards mende
build: built construction bauen gebaut costruire costruito construire construit kujenga ujenzi
burger: burgers hamburger hamburgers
burn: burnt burned burns scalded verbrannt scottato scottata ustione brulure brule ameungua nimeungua
bus (tuktuk): buses coach reisebus autobus corriera pullman autocar basi matatu
business: firma azienda entreprise biashara
butcher: metzger macellaio macelleria boucher boucherie bucha
butter: burro beurre siagi
button: buttons knopf bottone bottoni bouton_de_chemise kifungo
buy (shop): kaufen comprare compro acheter achete kununua nunua
cabbage: kohl cavolo chou kabichi
cake: cakes kuchen torte torta gateau gateaux keki
camp: camping campsite tent zelt zelten campen tenda campeggio camper hema
cancel: cancelled cancellation call_off stornieren storniert stornierung absagen abgesagt annullare annullato annullata disdire cancellare annuler annule annulee annulation kughairi imefutwa imeghairiwa
candle: candles kerze kerzen candela candele bougie bougies mshumaa mishumaa
cap (hat): hats hut mutze cappello cappelli chapeau chapeaux kofia hat
captain: skipper boatman kapitan bootsfuhrer capitano barcaiolo capitaine batelier nahodha
card: cards karte karten kreditkarte carta carte kadi
cardamom (masala spice): kardamom cardamomo cardamome iliki
carer (nurse): caregiver altenpflegerin altenpfleger badante aide_soignante
cargo: fracht carico fret
carpenter: fundi_wa_mbao joiner schreiner tischler falegname menuisier seremala carpentry tischlerei falegnameria menuiserie fundi_wa_mlango
carrot: carrots karotten mohren carota carote carottes karoti
carry: tragen schleppen trasportare kubeba tragt
carving (carved carving): carved geschnitzt geschnitzte geschnitzter geschnitztes schnitzerei intagliato intagliata intagliati intaglio scolpito scolpita sculpte sculptee sculptes kuchongwa nakshi
cash (bank): money geld soldi denaro argent fric pesa hela withdraw_money withdraw_cash geld_abheben prelevare_soldi retirer_de_argent kutoa_pesa bargeld contanti especes liquide taslimu atm geldautomat bancomat prelevare distributeur
cashew: cashew_nuts cashews cashewnusse cashewkerne anacardi anacardo cajou noix_de_cajou korosho
cassava: mihogo muhogo maniok manioca manioc
cat: cats kitten katze katzen gatto gatti gattino chatte chaton paka cat_food chat chats cat_sitter
caterer (cook chef): catering buffet partyservice traiteur
cement: zement cemento ciment saruji simenti
certificate: urkunde zeugnis certificato certificat attestation cheti
chair: chairs stuhl stuhle sedia sedie chaise chaises viti kiti stool stools hocker sgabello tabouret
charcoal: holzkohle carbonella charbon mkaa carbone makaa
charge: charger charging recharge aufladen ladegerat ladekabel ricaricare ricarica caricatore caricabatterie recharger chargeur kuchaji chaja usb_cable
cheat: cheated scam scammed ripped_off tricked betrogen abgezockt reingelegt truffa truffato fregato fregati arnaque arnaquer escroquerie tapeli nimetapeliwa amenidanganya
cheese: kase formaggio fromage jibini
chest: truhe baule cassapanca coffre sanduku
chicken: huhn hahnchen pollo poulet kuku
children (children family): kids child kinder kindern kind bambini bambino bambina enfants enfant watoto mtoto
chips: fries pommes patatine_fritte frites chipsi vibanzi
chocolate: schokolade cioccolato cioccolata chocolat chokoleti hot_chocolate
christian: christ christen cristiano cristiani chretien mkristo
christmas: weihnachten natale noel krismasi
church: kirche chiesa eglise kanisa
cigarette: cigarettes tobacco zigarette zigaretten tabak sigaretta sigarette tabacco clope tabac sigara
clean (cleaning househelp): cleaning tidy sauber putzen saubermachen pulito pulita pulire pulisce pulizie propre nettoyer menage safi kusafisha usafi putzt putzfrau reinigung pulizia nettoyage cleaner house_help msafishaji househelp housekeeper maid haushaltshilfe putzhilfe colf femme_de_menage domestica mfanyakazi_wa_nyumbani cleaned gereinigt puliscono nettoie nettoient
clinic (hospital doctor): klinik ambulatorio clinica clinique zahanati
cloth: kitenge vitenge fabric textile stoff tuch stoffa tessuto tissu kitambaa kanga leso
clothes: clothing garment outfit klamotten kleidung vestiti abbigliamento vetements habits fringues nguo mavazi kleider
cloves: clove nelken chiodi_di_garofano clous_de_girofle karafuu
cobbler (cobbler shoe): schuster schuhmacher calzolaio ciabattino cordonnier fundi_wa_viatu
coconut: coconuts kokosnuss kokos cocco coco nazi dafu madafu
coffee (coffee cafe): coffee_shop coffees kaffee espresso cappuccino caffe cafe kahawa
cold: freezing kalt freddo freddi froid froide baridi
complain: complaint beschweren beschwerde reclamo reclamare lamentarmi plainte plaindre malalamiko kulalamika nalalamika
computer: laptop rechner portatile ordinateur ordi kompyuta
concert (events music): konzert concerto tamasha concerts concerti konzerte
condom: condoms kondom kondome preservativo preservativi preservatif preservatifs kondomu
contract: vertrag contratto contrat mkataba
cook (cook chef): cuoco_privato chef_prive koch kochin cuoco cuoca cuisinier mpishi chef chefs privatkoch private_chef private_cook
cooking (cooking cook): kochen cucinare cucina cuisiner cuisine kupika mapishi kocht gekocht cucinato anapika wanapika
cooking_class (cooking cook): cooking_classes cooking_lesson cours_de_cuisine corso_di_cucina kochkurs swahili_cooking cucina_swahili swahili_kochen cuisine_swahilie mapishi_ya_kiswahili cookery kochen_lernen learn_to_cook imparare_a_cucinare apprendre_a_cuisiner darasa_la_mapishi kujifunza_kupika
copy (printing): photocopy photocopies fotokopie fotokopien kopieren fotocopia fotocopie photocopie nakala
coral (snorkel snorkelling): corals reef koralle korallen riff corallo coralli barriera corail coraux recif matumbawe
corner: ecke angolo coin
cot: crib babybett kinderbett gitterbett culla lettino lit_bebe
courier (delivery): errand errands kurier botengang corriere_espresso fattorino coursier mjumbe
course (lesson teacher): learn learning teach teaches taught lernen beibringen imparare insegnare insegni apprendre enseigner kujifunza kufundisha lesson lessons kurs unterricht lezione lezioni corso lecon lecons somo darasa class classes cours sprachkurs language_course language_lesson language_lessons unterrichtet unterrichten lehrt insegna insegnano enseigne enseignent
cow: cows kuh vache mucca ngombe
crab: crabs krabbe krabben granchio granchi crabe crabes kaa krebs krebse
cream: ointment lotion salbe crema pomata creme pommade krimu
crisps: potato_chips kartoffelchips patatine
croissant: croissants hornchen cornetto cornetti
crying: weint piange pleure analia
culture: heritage cultural kultur kulturell cultura culturale culturel utamaduni
cumin (masala spice): kreuzkummel cumino bizari turmeric kurkuma curcuma manjano pepper peppercorns pfeffer pepe poivre pilipili_manga cinnamon zimt cannella cannelle mdalasini
cup: cups mug mugs tasse tassen tazza tazze tasses kikombe vikombe
current: currents stromung corrente courant mkondo
curry: curries
curtain: curtains vorhang vorhange tenda_da_finestra rideau rideaux pazia mapazia
cut (barber hairdresser): slashed geschnitten schnitt schneiden taglio tagliato tagliare tagliata coupe coupee couper kukata amejikata nimejikata schneidet
dance: dancing danced tanzen tanz ballare ballo danser danse kucheza_ngoma dansi
danger: dangerous risky unsafe gefahrlich gefahr pericoloso pericolosa pericolo dangereux dangereuse hatari
dark: dunkel finster buio noir_dehors sombre giza
deep: altura alto_mare hochsee haute_mer tief profondo profonda profond profonde
delayed: verspatet verspatung ritardo retard amechelewa imechelewa tutachelewa
deliver: delivery delivered a_la_maison nach_hause a_domicile a_domicilio liefern lieferung geliefert consegna consegnare consegnate consegnato consegnata livrer livraison livree livrees livrez livre_moi livre_a livre_au livre_chez kuletewa mnaleta leteeni brought gebracht portato apporte
dentist (doctor clinic): zahnarzt dentista dentiste
deposit: anzahlung caparra acconto acompte arrhes
dhow_builder (builders boatbuilder): dhow_building dhow_builders boatyard boat_yard bootsbauer cantiere_navale chantier_naval shipyard fundi_wa_boti
diabetes: diabetic diabetiker zuckerkrank diabete diabetico diabetique kisukari
diaper (nappies): diapers nappy nappies windel windeln pannolino pannolini couches nepi pampers
dictionary: worterbuch dizionario dictionnaire kamusi
dinner (restaurant meal dish seafood): supper abendessen abendbrot silvesteressen cenone cena cenare cenetta diner chajio chakula_cha_jioni souper
dirty: filthy dreckig schmutzig sporco sporca sporchi crade chafu kichafu mchafu uchafu
discount: rabatt sconto remise reduction punguzo
dish: gericht piatto
dive (snorkelling): diving scuba tauchen taucher tauchen_lernen learn_to_dive learn_diving imparare_a_fare_immersioni apprendre_la_plongee kujifunza_kupiga_mbizi tauchkurs tauchgang tauchschein immersione immersioni plongee kuzamia kupiga_mbizi
doctor (doctor clinic): physician arzt arztin medico dottore dottoressa medecin docteur toubib daktari arzte artz artzt doktor doctro docter
dog (dog pets): dogs puppy hund hunde cane cani cagnolino chien chiens mbwa dog_food dog_sitter dog_walker
dolphin: dolphins delfin delfine delfino delfini dauphin dauphins pomboo
donkey: donkeys esel asino asini anes punda ane
door: doors tur turen porta mlango milango porte
dorm: hostel ostello jugendherberge auberge_de_jeunesse dormitory backpackers dortoir schlafsaal
drain (plumber): drains sink blocked_drain abfluss spule waschbecken lavandino lavello scarico evier lavabo sinki
dress: frock kleid abito kaftan gauni dera robe robes
drill: bohrmaschine trapano perceuse
drink: drinks drinking trinken getrank getranke bere bevanda bevande boire boisson boissons kunywa kinywaji vinywaji
driver: fahrer chauffeur autista dereva
drown: drowning drowned ertrinkt ertrinken annega annegando noie anazama amezama kuzama
drug: drugs droge drogen droga droghe drogue
drum: drums trommler batteur tambours tamburino drumming drummer trommel trommeln tamburo tamburi percussions tambour ngoma
drunk: betrunken besoffen ubriaco ubriachi ivre bourre amelewa mlevi
dry_cleaning (laundry): reinigung_der_kleidung lavasecco pressing
duty: zoll dogana douane forodha
ear: ears ohr ohren orecchio orecchie oreille oreilles sikio masikio
earring: earrings ohrring ohrringe orecchino orecchini boucle_oreille boucles_oreilles hereni herini
easter: ostern pasqua paques pasaka
eat (food): hungry hunger starving hungrig fame faim njaa eating meal essen isst mangiare mangiamo manger mangeons kula tule mangia
egg: eggs eier uovo uova oeuf oeufs mayai yai
elderly: senior seniors senioren anziani anziano anziana agee ages mzee wazee older_people
electrician: elektriker elettricista electricien fundi_umeme fundi_wa_umeme elektrik fuse fuses sicherung sicherungen fusibile fusibili fusible fusibles fyuzi court_circuit kurzschluss corto_circuito short_circuit
electricity: electric strom elettricita electricite umeme stima
embassy: consulate botschaft konsulat ambasciata consolato ambassade consulat ubalozi
emergency: notfall notruf hilfe emergenza aiuto urgence urgences secours dharura msaada ajali
empty: leer vuoto vide tupu
engine: outboard aussenborder aussenbordmotor fuoribordo hors_bord motor motore moteur injini
english: englisch inglese anglais kiingereza
entry: entrance admission eintritt eingang ingresso entrata entree kiingilio
event (events): events veranstaltung veranstaltungen evento eventi evenement evenements matukio tukio whats_on
exchange: changing exchange_rate wechseln wechselkurs tauschen cambiare cambio kubadilisha
expensive: overpriced pricey teuer caro cara cari costoso ghali
explain: erklaren spiegare expliquer kueleza
extend: verlangern prolungare prolonger kuongeza_siku
eye: eyes auge augen occhio occhi oeil yeux jicho macho
eyebrow (beauty): eyebrows augenbraue augenbrauen sopracciglia sourcils sourcil nyusi eyelashes lashes wimpern ciglia_finte cils kope
faint: fainted unconscious passed_out ohnmacht ohnmachtig bewusstlos svenuto svenuta evanoui evanouie amezimia
fall: fell fallen gefallen gesturzt sturz caduto caduta cascato tombe tombee chute ameanguka nimeanguka kuanguka
family (children family): familie famiglia famille familia
fan: ventilator ventilatore ventilateur feni
far: weit lontano lontana loin mbali
farm: bauernhof fattoria ferme shamba
film: video videos filmen filmare filmer
finger: fingers thumb dito dita doigt doigts kidole vidole
fins: flippers flossen pinne palmes
fire: feuer brennt incendio fuoco feu incendie moto_unawaka
first_aid: verbandskasten verbandkasten
fish (fish seafood): fishes fisch fische pesce pesci poisson poissons samaki
fisherman: fishermen fischer pescatore pescatori pecheur pecheurs mvuvi wavuvi
fishing: angeln fischen pesca pescare pecher kuvua uvuvi peche
fishing_line (line hooks): fishing_rod fishing_rods fishing_tackle angelschnur angelrute lenza canna_da_pesca canne_a_peche fil_de_peche mshipi fishing_hook fish_hook fish_hooks angelhaken haken ami_da_pesca hamecon hamecons ndoana
fix (repair repairs mechanic boatbuilder sailmaker welder fundi): fixed fixing repair repairs repaired mend mended patch patches patched reparieren reparatur flicken riparare riparazione aggiustare sistemare reparer reparation kutengeneza kurekebisha repariert flickt geflickt ripara riparano riparato riparata aggiusta aggiustano aggiustato aggiustata repare repares reparent reparee
flood: flooding flooded overflow overflowing uberschwemmt uberschwemmung allagato allagata inonde inondation mafuriko kimefurika
floor: boden pavimento sakafu
flour: mehl farina farine unga
flower: flowers blumen fiori fleurs maua rose roses rosen bouquet blumenstrauss mazzo_di_fiori bouquet_de_fleurs
food: cibo nourriture bouffe chakula vyakula lebensmittel
foot: feet fuss fusse piede piedi mguu miguu
football: soccer fussball calcio mpira kandanda
forbidden: illegal prohibited verboten vietato proibito interdit interdite marufuku
forget: forgot forgotten vergessen dimenticato oublie nimesahau kusahau
fort: fortress festung fortezza forteresse ngome forte forti
french: franzosisch francese francais francophone kifaransa
fresh: raw roh crudo cru frisch frische frischer frischen frisches fresco fresca freschi frais fraiche freshi mbichi wabichi mabichi
fridge: refrigerator freezer kuhlschrank gefrierschrank frigo frigorifero frigidaire friji jokofu refrigerateur
fruit: fruits obst fruchte frutta matunda frucht
fuel: petrol gasoline diesel benzin sprit benzina gasolio essence carburant petroli dizeli
furniture: mobel mobili meubles fanicha samani
game: match partita spiel mechi
garage: werkstatt officina gereji
garden: garten giardino jardin bustani
gardener: cut_grass gardening gartner giardiniere jardinier mtunza_bustani jardinage giardinaggio hedge hecke siepe weeding unkraut desherber kupalilia grass_cutting
garlic: knoblauch aglio ail
gas: bombola gaz gesi cooking_gas gesi_ya_kupikia gas_cylinder gasflasche
gate: tor cancello portail lango
generator: generators stromgenerator generatore elettrogeno electrogene groupe_electrogene jenereta stromaggregat
german: deutsch deutschsprachig tedesco allemand kijerumani
gift (jewellery beads palm kikoi carvings perfume paintings): gifts present presents geschenk geschenke mitbringsel regalo regali regalino cadeau cadeaux zawadi souvenir souvenirs andenken ricordo ricordi kumbukumbu pensierino
ginger: ingwer zenzero gingembre tangawizi
glass: trinkglas glaser bicchiere bicchieri verre verres glasi
glasses: spectacles brille occhiali lunettes miwani
gluten: glutenfrei glutine
gluten_free: senza_glutine sans_gluten
goat: goats ziege capra chevre mbuzi goat_meat ziegenfleisch
gold: dhahabu
gratis: kostenlos umsonst gratuito gratuita gratuit gratuite bure
greet: grussen salutare saluer kusalimia
grill: grilled barbecue bbq gegrillt grillen griglia grigliata grillade kuchoma
groceries (groceries grocery): grocery alimentari epicerie
ground_floor: erdgeschoss ebenerdig parterre pianterreno piano_terra rez_de_chaussee ghorofa_ya_chini downstairs
group: gruppe gruppo groupe kikundi
guesthouse (lodging): guest_house bnb b_b homestay lodge lodging accommodation pension unterkunft gastehaus herberge alloggio pensione affittacamere hebergement logement auberge gite_etape maison_hotes malazi nyumba_ya_wageni bed_and_breakfast gesti
guide (guide walks): guides fuhrer fuhrerin reisefuhrer stadtfuhrer fremdenfuhrer guida kiongozi mwongozo ranger tour_guide tour_guides
guitar: guitarist gitarre gitarrist chitarra chitarrista guitare guitariste gitaa
gun: pistole pistola pistolet bunduki
gym: fitness fitnessstudio palestra salle_de_sport
haggle: haggling bargain negotiate handeln feilschen contrattare trattare marchander negocier kupunguza
hair (barber hairdresser): haar haare capelli cheveux nywele
hair_dye (hair hairdresser): hair_colour haarfarbe strahnen tinta_per_capelli coloration meches
hairdresser (hairdresser barber): hairstylist friseur friseurin frisor parrucchiere parrucchiera coiffeur coiffeuse msusi saluni salon beauty_salon
halal: halali
halwa: halua haluwa helwa
hammer: martello marteau nyundo
handmade (carvings palm beads): handicraft crafts handgemacht kunsthandwerk artigianato fatto_a_mano artisanat fait_main craft handicrafts handwerk
handyman (fundi): fundi handwerker tuttofare bricoleur craftsman technician techniker tecnico technicien odd_jobs
harbour: harbor port jetty pier dock quay wharf hafen steg anleger porto molo pontile quai ponton embarcadere gati bandarini
head: kopf testa tete kichwa
heart: herz cuore coeur moyo
heat: hitze chaleur
heavy: schwer pesante pesanti lourd lourde nzito mzito mizito
henna: hena henne hina hennatattoo
hinge: hinges scharnier scharniere cerniera_della_porta charniere bawaba
hire (hire rent): rental rented lease mieten ausleihen leihen verleih verleihen vermietung vermieten noleggiare noleggio affittare louer location kukodi miete vermietet noleggia noleggiano affitta affittano loue louent
history: geschichte storia histoire historia historic historical historisch storico historique kihistoria
hole: loch buco trou tundu shimo
holiday: feiertag festivo ferie jour_ferie sikukuu likizo
honey: honig miele miel asali
hospital: krankenhaus spital ospedale hopital hosto hospitali
host: landlord landlady gastgeber vermieter wirt padrone_di_casa proprietario hote proprietaire mwenyeji mwenye_nyumba
hot: heiss caldo calda calde chaud chaude joto
hotel (hotel lodging): hotels albergo alberghi hoteli albergi
house (house lodging): houses villa haus hauser ferienhaus casa maison maisons nyumba case cottage cottages bungalow casetta maisonnette hauschen holiday_home holiday_homes holiday_house
ice: eiswurfel ghiaccio glacon glacons barafu
ice_cream: gelato gelati eis eisdiele glace glaces aiskrimu
identity: id_card personalausweis ausweis carta_identita documenti carte_identite papiers kitambulisho
immigration: einwanderung immigrazione uhamiaji
infected: infection entzundet entzundung infetto infettato infezione infecte infectee
insurance: insured versicherung versichert assicurazione assicurato assurance assure bima
internet (wifi): wifi wlan wi_fi intaneti mtandao remote_work homeoffice smart_working teletravail
interpreter (translator interpreter): translator translate dolmetscher ubersetzer ubersetzen traduttore interprete tradurre traducteur traduire mkalimani mtafsiri kutafsiri ubersetzerin translation ubersetzung traduzione traduction tafsiri ubersetzt translated traduce traducono tradotto traduit traduisent
invoice (receipt): receipt rechnung quittung beleg fattura ricevuta scontrino facture recu risiti stakabadhi
iron (laundry): ironing bugeln stirare repasser pasi repassage bugelt gebugelt ironed stira stirano
island: insel inseln isola isole ile iles kisiwa visiwa
italian: italienisch italiano italiana italien kiitaliano
itch: itching itchy juckt juckreiz prurito prude demangeaison demangeaisons gratte anajikuna kuwashwa
jacket: coat jacke mantel giacca veste manteau koti
jam: marmelade marmellata confiture jemu
jellyfish: qualle quallen medusa meduse
jet_ski: jetski moto_dacqua
jewellery: jewelry schmuck gioielli gioiello bijou bijoux vito jeweller jeweler juwelier gioielliere gioielleria bijoutier bijouterie goldschmied orafo sonara
job: jobs arbeit arbeiten stelle lavoro lavorare travail travailler boulot emploi kazi ajira
juice: smoothie saft succo spremuta jus juisi juices safte succhi spremute cold_drink cold_drinks soft_drink soft_drinks
kayak: canoeing kajak kanu canoa canoe_kayak mtumbwi canoe
kebab: skewers spiedini brochettes mishkaki
kettle: wasserkocher bollitore bouilloire birika
key: keys schlussel chiave chiavi clef cles ufunguo funguo
kikoi (kikoi cloth): kikois vikoi
kiss: kissing kussen baciarsi bacio bisou embrasser kubusu
kitchen: kuche jikoni con_cucina cucina_attrezzata avec_cuisine cuisine_equipee mit_kuche kitchenette kochnische angolo_cottura
kite: kitesurf kitesurfing kitesurfen kiten kiteboarding kiting
knee: knees knie ginocchio genou genoux goti
knife: messer coltello couteau kisu
ladder: leiter scaletta echelle
lamp (lamp lantern): lamps bulb lampe lampada lampadina ampoule taa balbu
land (land plot): plot grundstuck terreno terrain ardhi kiwanja viwanja farmland farm_land farm_for_sale shamba_la_kuuza
language: sprache lingua langue lugha
lantern (lantern): lanterns laterne laternen lanterne taa_ya_fanusi fanusi
laundry: fua_nguo teppichreinigung washing wasche waschen wascherei lavanderia bucato lavare lessive laverie laver kufua dobi blanchisserie carpet_cleaning wascht gewaschen washes washed lava lavano lavato lave lavent linge
lawyer: anwalt rechtsanwalt avvocato wakili
leak: leaks leaking drips dripping tropft undicht leckt perde gocciola fuit fuite coule linavuja kinavuja inavuja
leather: leder cuoio cuir
leg: bein gamba jambe
lemon: lemons lime limes zitrone zitronen limette limetten limone limoni citron citrons ndimu limau
lens: lenses linse kontaktlinsen lenti lentilles
letter: brief lettera lettre barua
library: bibliothek biblioteca bibliotheque maktaba
lice: laus lause pidocchi poux chawa
licence: license fuhrerschein licenza patente leseni
lifejacket: life_jacket life_jackets life_vest schwimmweste schwimmwesten rettungsweste giubbotto_salvagente giubbotti_salvagente gilet_de_sauvetage gilets_de_sauvetage jaketi_la_kuokoa
lobster: lobsters hummer languste aragosta langouste homard
locals: einheimische einheimischen gente_del_posto habitants habitant wenyeji
lock (carpenter): locked schloss verschlossen serratura chiuso_a_chiave serrure enferme kufuli nimefungiwa locksmith
look_after (nanny babysitter): kinder_huten babysit babysitter babysitters babysitting nanny childminder kindermadchen babysitterin tata nounou yaya mlezi watch_my watch_our watch_the_children watch_the_kids mind_my baby_sitter sitter childcare child_care kinderbetreuung babysitterdienst aufpassen aufpasst guardare_i_bambini badare baby_sitting garde_enfants garder_les_enfants garderie kulea_watoto bambinaia passt_auf_die_kinder garde_les_enfants guarda_i_bambini
lost: lost_property lost_passport lost_my_passport lost_our_passports perso_il_passaporto reisepass_verloren pass_verloren perdu_mon_passeport nimepoteza_pasipoti lost_phone lost_my_phone handy_verloren perso_il_telefono perdu_mon_telephone nimepoteza_simu lost_keys lost_my_keys lost_wallet lost_my_wallet lost_bag lost_my_bag lose losing verloren verlor perso persa perdere smarrito smarrita perdu perdue perdre nimepoteza amepotea kimepotea imepotea verlorenes fundburo oggetti_smarriti objets_trouves vilivyopotea
loud: noisy noise laut larm rumore rumoroso bruit bruyant kelele
luggage (porter): carry_my_bag carry_my_bags carry_our_bags portare_le_borse tragt_meine_taschen porter_mes_sacs kubeba_mabegi baggage suitcase suitcases gepack koffer valigia valigie bagaglio bagagli valise valises bagage bagages mzigo mizigo sanduku_la_nguo
lunch (restaurant meal dish seafood lunch_box): mittagessen pranzo pranzare dejeuner chakula_cha_mchana
lunch_box (box): packed_lunch lunchpaket pranzo_al_sacco panier_repas boat_lunch pranzo_in_barca mittagessen_an_bord dejeuner_a_bord chakula_botini
mahamri: mandazi
maize: corn mais mahindi
makeup: make_up trucco schminken maquillage kupambwa makeup_artist visagistin truccatrice maquilleuse kupamba
malaria: paludisme
mango: mangos mangoes mangue mangues embe maembe manghi
mangrove: mangroves mangroven mangrovia mangrovie mikoko
map: maps stadtplan landkarte mappa piantina cartina ramani
market: markets markt mercato marche soko sokoni food_market farmers_market vegetable_market
marry (wedding): married marriage wedding weddings heiraten verheiratet hochzeit sposarsi sposati sposarci matrimonio nozze marier maries mariage harusi ndoa kuoa kuolewa kuoana bride bridal braut sposa mariee bibi_harusi
masala: spice_mix gewurzmischung
mask: goggles taucherbrille maschera masque
mason: mjenzi bricklayer maurer muratore macon mwashi
massage: massages massaggio massaggi massagen masaji kukanda kukandwa masseur masseuse massaggiatore kuchua massiert massieren massaggia
mat: matte stuoia natte mkeka mikeka carpet carpets rug rugs teppich teppiche tappeto tappeti tapis zulia
matches: lighter streichholzer feuerzeug fiammiferi accendino allumettes briquet kiberiti
maths: math matematica mathe mathematik mathematiques hesabu hisabati
mattress: matratze materasso matelas godoro
meat: fleisch carne viande nyama
mechanic: mechaniker meccanico mecanicien makanika car_mechanic
medical_visit (doctor): house_call home_visit hausbesuch visita_a_domicilio visite_a_domicile
meet: treffen incontrare rencontrer kukutana
menu: speisekarte menue menyu
message: nachricht messaggio ujumbe
model (models): model_boat model_dhow schiffsmodell modellino maquette model_jahazi
milk: milch latte lait maziwa
mirror: spiegel specchio miroir kioo_cha_kujiangalia kioo_cha_kujitazama
missing: vermisst verschwunden scomparso scomparsa sparito sparita disparu disparue haonekani
monkey: monkeys affe affen scimmia scimmie singe singes tumbili nyani
moon: mond luna lune mwezi_angani
mosque: mosques moschee moschea mosquee msikiti misikiti
mosquito: mosquitoes mosquitos mozzies mossies mucke mucken moskito moskitos stechmucken zanzara zanzare moustique moustiques mbu
mosquito_net: moskitonetz moskitonetze zanzariera moustiquaire chandarua muckennetz
motorbike: motorcycle moped scooter motorrad motorino roller mobylette pikipiki bodaboda boda
mould: moldy schimmel muffa moisi
mouse: mice rat rats maus ratte topo topi souris panya
movers: move_furniture move_house trasloco umzug demenagement kuhama_nyumba house_moving moving_house removal removals umziehen mobelpacker traslocare traslochi demenager demenageur demenageurs kuhamisha kuhama
museum: museums museen museo musei musee musees makumbusho exhibition ausstellung mostra_darte exposition maonyesho
music: musik musica musique muziki taarab
musician (music): band bands musicians musiker musicista musicisti musicien musiciens mwanamuziki wanamuziki banda_musicale dj
muslim: muslims muslime moslem musulmano musulmani musulman musulmane mwislamu waislamu
nail: fingernail nagel unghia unghie ongle ongles kucha manicure manikure manucure pedicure pedikure smalto vernis nail_polish nagellack
necklace: halskette kette collana collier mkufu
needle: nadel ago_da_cucito aiguille sindano
neighbour: neighbours nachbar nachbarn vicini voisin voisins jirani majirani
net: netz netze rete filet wavu nyavu
newspaper: zeitung giornale gazeta gazeti
notebook: exercise_book heft quaderno cahier daftari
novel (book books): guide_book guidebook paperback buch bucher roman libro libri livre livres bouquin kitabu vitabu books thriller krimi krimis giallo gialli polar polars roman_policier romanzo romanzi hadithi comic comics manga mangas fumetti fumetto bande_dessinee
number: nummer numero namba nambari
nurse: krankenschwester infermiera infermiere infirmiere infirmier muuguzi nesi pfleger
oar: oars paddles ruder remo remi rames kasia makasia
octopus: tintenfisch polpo poulpe pweza krake pieuvre
office: buro ufficio bureau ofisi
oil: ol olio huile mafuta ole oli huiles
old_town: altstadt centro_storico citta_vecchia vieille_ville mji_mkongwe mji_wa_kale
onion: onions zwiebel zwiebeln cipolla cipolle oignon oignons vitunguu
order: bestellung bestellen bestellt ordine ordinare ordinato commande commander oda kuagiza
outdoors: draussen al_aperto dehors en_plein_air nje
oyster: oysters auster austern ostrica ostriche huitres
pacifier: dummy schnuller ciuccio tetine
painkiller: painkillers schmerzmittel schmerztabletten antidolorifico antidolorifici antidouleur
paint: painted painter streichen maler verniciare pitturare imbianchino peindre peintre peinture rangi kupaka_rangi anstreicher vernice streicht gestrichen dipingere dipinge vernicia peint peignent
paint_brush: paint_brushes pinsel pennello pinceau
papaya: papayas pawpaw papaie papayes papai
paper: papier carta_da_scrivere karatasi
parasol: sun_umbrella sonnenschirm ombrellone
parcel (parcel delivery cargo): package parcels paket pacco pacchi colis kifurushi packages pakete vifurushi
parking: parken parkplatz parcheggio parcheggiare garer kuegesha
parrot: parrots papagei pappagallo perroquet kasuku
party (planner party): parties feier feiern feste fete sherehe birthday_party party_planner event_planner partyplaner
passion_fruit: maracuja passionsfrucht frutto_della_passione fruits_de_la_passion pasheni karakara grenadille
passport: reisepass passaporto passeport pasipoti
password: passwort kennwort mot_de_passe nywila
pasta: spaghetti noodles nudeln nouilles tambi
pay: paid paying payment payments zahlen bezahlen bezahlt zahlung pagare pagato paga pago pagamento payer paye payee paiement kulipa nimelipa malipo lipa
peanut: peanuts erdnuss erdnusse arachidi cacahuetes arachides karanga
perfume: parfum profumo marashi manukato
pet (pets): pets haustier haustiere animale_domestico animali_domestici animal_de_compagnie animaux_de_compagnie
pets_ok: pets_allowed pet_allowed pet_friendly takes_pets take_pets accepts_pets dogs_allowed dog_allowed dog_friendly haustiere_erlaubt haustier_erlaubt tiere_erlaubt tiere_willkommen hunde_erlaubt hund_erlaubt animali_ammessi cani_ammessi cane_ammesso animaux_acceptes animaux_admis chiens_acceptes chien_accepte chiens_admis wanyama_wanaruhusiwa wanyama_karibu mbwa_anaruhusiwa
pharmacy: chemist drugstore apotheke farmacia pharmacie famasi duka_la_dawa heart_tablets heart_pills herztabletten pastiglie_per_il_cuore comprimes_pour_le_coeur vidonge_vya_moyo blood_pressure_tablets blood_pressure_pills blutdrucktabletten medicine medication medicines meds medikament medikamente medizin medicina farmaco farmaci medicament medicaments dawa eye_drops cough_syrup
phone: phones mobile smartphone cellphone iphone handy telefon telefono cellulare telephone simu
photo (photo photographer): photographer fotograf fotografo photographe mpiga_picha photos picture pictures photograph foto fotos fotografieren fotografare fotografie photographier picha piga_picha fotografiert fotografa photographie
pickle: pickles chutney achari
picnic: picknick pique_nique
pill: pills tablet tablets tablette tabletten pillola pastiglia pastiglie compressa compresse comprime comprimes cachet cachets pilule vidonge seasickness seasick seekrank seekrankheit mal_di_mare mal_de_mer motion_sickness sea_legs sea_sick sea_sickness
pillow: pillows kissen kopfkissen cuscino cuscini oreiller oreillers
pineapple: ananas nanasi
pizza: pizzas pizze pizzen piza
plaster (plaster mason): verputzen putz intonaco enduit lipu plastering
plasters: pflaster cerotto cerotti pansement pansements plasta
plate: plates teller piatti assiette assiettes sahani
play: playground spielen spielplatz giocare parco_giochi jouer aire_de_jeux kucheza
plough: arare pflugen labourer kulima
plug: socket sockets plugs adapter adaptor stecker steckdose steckdosen adattatore spina prise prises adaptateur soketi plagi
plumber: klempner idraulico plombier fundi_wa_maji fundi_bomba fundi_wa_bomba toilet_repair septic
poison: poisonous poisoned venomous gift_im_essen giftig vergiftet veleno velenoso velenosi avvelenato empoisonne venimeux venimeuse sumu
police: cops polizei polizia carabinieri polisi
pool: swimming_pool schwimmbad piscina piscine bwawa
porter: mchukuzi hamali trager facchino
post: mail postamt francobolli ufficio_postale bureau_de_poste posta
postcard: postcards postkarte postkarten cartolina cartoline carte_postale cartes_postales postikadi
postpone: reschedule move_my_booking verschieben umbuchen spostare rimandare reporter decaler kuahirisha
pot: pots topf topfe kochtopf pentola pentole casserole marmite sufuria frying_pan pan pfanne padella poele kikaango
potato: potatoes kartoffel kartoffeln patata patate pommes_de_terre viazi
pram: stroller buggy pushchair kinderwagen passeggino poussette
prawn: prawns shrimp shrimps garnele garnelen gambero gamberi gamberetti crevette crevettes uduvi gambas
pray (prayer): prayer prayers praying beten gebet gebete preghiera preghiere pregare priere prieres prier sala swala kusali gebetszeiten salah
pregnant: pregnancy schwanger incinta enceinte mjamzito mimba
prescription: rezept_vom_arzt ricetta_medica ordonnance
priest: pfarrer prete pretre padri
print: printed printing printer drucken ausdrucken stampare stampa imprimer impression kuchapisha kuprinti druckt gedruckt stampato imprime
problem: problems trouble issue problema probleme souci tatizo shida
programme: programm programma
property (property): real_estate immobilien immobilie immobiliare immobilier
propose: proposal engaged engagement heiratsantrag verlobung verlobt fidanzamento fidanzati fiancailles
quiet: quieter peaceful calm silent ruhig ruhige ruhiger ruhiges tranquillo tranquilla silenzioso silenziosa calme tulivu kimya quietest calmest lonely ruhigste ruhigster ruhigsten tranquille
quran: koran corano coran
rabbit: rabbits kaninchen coniglio lapin sungura
race: rennen gara regata regatta course_de_bateaux mbio mashindano
rain (weather): rains regentag regentage raining rainy regen regnet verregnet pioggia piove piovoso pluie pleut pleuvoir mvua ikinyesha inanyesha storm thunderstorm gewitter sturm temporale tempesta orage tempete dhoruba
ramadan: ramadhani ramadhan
rash: pimples blisters ausschlag pusteln pickel sfogo brufoli boutons upele
reading_glasses: lesebrille occhiali_da_lettura lunettes_de_lecture
refund: money_back refunded ruckerstattung geld_zuruck rimborso rimborsare remboursement rembourse rembourser kurudishiwa marejesho
register: registration registrieren anmelden registrare iscriversi inscrire enregistrer kusajili kujisajili
rent (rent hire): loyer kodi affitto kupanga
repellent: spray muckenspray insektenspray repellente antizanzare anti_moustique anti_moustiques dawa_ya_mbu muckenschutz
reservation: reservations booking bookings booked buchung buchungen gebucht prenotazione prenotazioni prenotato reservations_faites nafasi_niliyohifadhi nimehifadhi reserve reserved reserver prenotare reservieren
restaurant: restaurants restorant lokal ristorante ristoranti trattoria resto restos mgahawa mkahawa migahawa gasthaus gaststatte osteria takeaway take_away asporto da_asporto a_emporter imbiss
rice: reis riso riz wali mchele
ride: reiten ritt ausritt cavalcata cavalcare monter kupanda balade_a_dos
ring: rings bague anello pete
rob: robbed steal stole stolen theft thief thieves burglar gestohlen geklaut dieb diebstahl rubato rubata rubare ladro furto vole vole_mon voleur ameiba nimeibiwa wameiba mwizi wizi
romantic (sunset): romantisch romantico romantica romantique kimapenzi
roof: dach dachterrasse tetto toit paa roofer dachdecker couvreur
room (lodging room): rooms bedroom zimmer schlafzimmer camere stanza stanze chambre chambres chumba vyumba camera camere_ospiti chambre_amis chambres_amis vyumba_vya_wageni
rooster: cockerel hahn gallo coq jogoo
rope: seil tau corda corde kamba
rubbish: trash garbage litter waste mull abfall spazzatura rifiuti immondizia ordures dechets poubelle taka takataka
ruin: ruins ruinen rovine rovina ruines magofu
safe: safety sicher sicherheit sicuro sicura sicurezza securite salama usalama
saffron: safran zafferano zafarani
sail (sail sunset): sailing sailed dhow dhows dau segeln segeltour segel segelboot dhau vela veleggiare voile voilier boutre jahazi tanga cruise cruises boat_trip boat_trips boat_tour gita_in_barca gite_in_barca giro_in_barca giri_in_barca bootsausflug bootstour bootsfahrt sortie_en_bateau tour_en_bateau balade_en_bateau majahazi dhaus boutres catamaran katamaran catamarano yacht yachts segeltorn boat_ride boat_rides balade_en_dhow
salad: salat insalata salade saladi
salt: salz sale_da_cucina chumvi
samosa: samosas samoussa samoussas sambusa sambuza
sand: sabbia sable mchanga_wa_pwani
sandbank: sandbar banc_de_sable fungu_la_mchanga sandbanks banco_di_sabbia
sandwich: panino panini
sardine: sardines sardinen sardina
saved: favourites favorites wishlist preferiti salvati favoriten merkliste gemerkt favoris vipendwa
scarf: headscarf shawl schal kopftuch foulard velo_in_testa sciarpa echarpe mtandio
school: schools schule scuola ecole shule
scissors: schere forbici ciseaux mkasi
scorpion: scorpions skorpion skorpione scorpione scorpioni nge
screen: display bildschirm schermo ecran skrini kioo
screw: screws schraube schrauben vite_da_legno vis skrubu
sea: ocean meer ozean mare oceano mer bahari baharini
seafood: meeresfruchte frutti_di_mare fruits_de_mer
season: saison jahreszeit stagione msimu
seat: seats sitzplatz kiti_cha_boti
sell: for_sale zu_verkaufen zum_verkauf in_vendita a_vendre sells selling sold verkaufen verkauft vendere vende vendo vendono vendre vend vendu kuuza nauza anauza inauzwa yanauzwa wanauza vendesi
send: sending schicken senden verschicken spedire mandare inviare envoyer expedier kutuma nimetuma kumtumia
sew (tailor): sewing genaht cucire cucito coudre couture kushona stitch nahen cucitura recoudre raccommoder zip zipper reissverschluss cerniera fermeture_eclair zipu cuce cuciono coud cousu
sewing_machine: nahmaschine macchina_da_cucire machine_a_coudre
shade: schatten ombra ombre kivuli
sharks: shark haie squalo squali requin requins
shampoo: shampoing
shave (barber): shaving rasur rasieren rasatura rasage raser kunyolewa
sheet: sheets bettwasche lenzuola lenzuolo draps shuka
shelf: shelves regal mensola scaffale etagere rafu
shell: shells seashell seashells muschel muscheln conchiglia conchiglie coquillage coquillages kombe
shilling: shillings schilling schillinge scellini shilingi
shirt: shirts hemd hemden camicia camicie chemise chemises shati mashati tshirt t_shirt t_shirts
shoe (sandal shoe shoes cobbler): makubadhi boots shoes schuh schuhe scarpa scarpe chaussure chaussures kiatu viatu sandal sandals flip_flop flip_flops flipflop flipflops sandalen sandali ciabatte infradito sandale tongs ndala ndara sandales
shop: shops store stores geschaft geschafte negozio negozi boutique magasin magasins duka maduka laden shopping einkaufen
shoulder: shoulders schulter schultern spalla spalle epaule epaules bega mabega
shower: dusche duschen doccia douche bafu
sick (doctor clinic): ill unwell sick_of krank malato malata malade mgonjwa anaumwa naumwa fever fieber hat_fieber hat_hohes_fieber febbre fievre homa cough coughing husten hustet tosse tousse toux kikohozi anakohoa diarrhoea diarrhea durchfall diarrea diarrhee kuhara anahara anaharisha kuharisha vomit vomiting vomits throwing_up throws_up threw_up puking kotzt erbrechen erbricht ubergibt vomito vomita vomitato vomir vomi vomissements anatapika kutapika dizzy dizziness schwindlig schwindel vertigini vertige vertiges kizunguzungu feel_bad uebel sto_male nausea nauseous nausee kichefuchefu headache headaches kopfschmerzen mal_di_testa mal_de_tete maumivu_ya_kichwa
silver: silber argento en_argent
sim: sim_card sim_karte esim simkarte laini_ya_simu
size: grosse_xl taglia taille_xl saizi
skin: haut pelle peau ngozi
skirt: jupe sketi
sleep (lodging): sleeping schlafen ubernachten dormire pernottare dormir kulala ubernachtung loger kukaa
slow: langsam lento lenta lent lente polepole
smell: smells stinks stinky stinkt riecht puzza odore pue odeur sent_mauvais kinanuka harufu
smoke: smoking rauchen fumare fumer kuvuta_sigara
snake: snakes schlange schlangen serpente serpenti serpent serpents nyoka
snorkel: snorkelling snorkeling snorkling schnorcheln schnorchel snokeli
soap: seife sapone savon sabuni
socks: socken calzini calze chaussettes soksi
solar_panel (solar): solar_panels solar solarzelle solaranlage pannello_solare pannelli_solari panneau_solaire panneaux_solaires paneli
soup: suppe zuppa soupe supu
spa (massage spa yoga): wellness benessere bien_etre ustawi facial
speak: speaks speaking spricht sprechen redet parla parlano parlare parle parler parlent wanaongea anaongea kuongea
speaker: speakers loudspeaker lautsprecher cassa_acustica enceinte_de_musique microphone mikrofon microfono spika
speedboat: motoscafo schnellboot speedboot vedette_rapide boti_ya_kasi motorboat motorboot barca_a_motore bateau_a_moteur speed_boat speed_boats bateau_prive barca_privata privates_boot
spice: spices gewurz gewurze spezia spezie epice epices viungo kiungo chilli chili
spicy: scharf piccante pilipili
spider: spiders spinne spinnen ragno ragni araignee araignees buibui
spoon: loffel cucchiaio cuillere kijiko
sport (sports yoga): sports sportlich michezo
squid: calamari kalmar kalmare calamaro calmar calamars ngisi
stain: fleck flecken macchia tache doa stain_remover
stairs: steps staircase treppe treppen scale scala gradini escalier escaliers ngazi
stamp: stempel timbro timbri tampon_du_passeport muhuri mihuri
star: stars sterne stern stelle_in_cielo etoiles nyota
steak: steaks bistecca
steel: misumari msumari chiodi chiodo clous clou
stop: haltestelle fermata arret kituo
stuck: stranded festgesteckt gestrandet bloccati bloccato coince coinces bloque tumekwama amekwama
student: students schuler studente etudiant mwanafunzi
studio_flat (rent): bilocale monolocale bedsit
sugar: zucker zucchero sucre sukari
suit (tailor): anzug completo_su_misura costume_sur_mesure suti
sun: sonne sole soleil jua
sun_hat (hat): straw_hat sonnenhut strohhut cappello_da_sole cappello_di_paglia chapeau_de_soleil chapeau_de_paille kofia_ya_jua
sunbed: sunbeds liegestuhl lettino_da_spiaggia transat transats
sunburn: sunburnt sonnenbrand scottatura coup_de_soleil coups_de_soleil
suncream (cream): sunscreen sun_cream sonnencreme sonnenschutz crema_solare creme_solaire
sunglasses: sonnenbrille occhiali_da_sole lunettes_de_soleil miwani_ya_jua
sunrise: dawn sonnenaufgang alba lever_du_soleil macheo alfajiri
sunset: sundown watch_the_sunset see_the_sunset sonnenuntergang tramonto coucher_du_soleil coucher_de_soleil machweo
supermarket (grocery): supermarkt supermercato supermarche minimarket
surf: surfing surfen surfbrett surfboard tavola_da_surf planche_de_surf surfbretter surfboards tavole_da_surf planches_de_surf ubao_wa_surf paddleboard sup stand_up_paddle windsurf windsurfing windsurfen planche_a_voile wind_surfing
surprise: surprises uberraschung uberraschen sorpresa sorprendere surprendre kushangaza
swahili: suaheli kiswahili souahili
swallow: swallowed verschluckt ingoiato ingerito avale amemeza
sweet: sweets dessert susses nachtisch dolce dolci sucreries tamu
swim: swimming swam schwimmen schwimmt nuotare nuoto nager natation kuogelea
swimming_lesson (swimming): swim_teacher swimming_teacher swimming_lessons swim_lessons learn_to_swim schwimmkurs schwimmunterricht schwimmen_lernen schwimmlehrer corso_di_nuoto lezioni_di_nuoto imparare_a_nuotare cours_de_natation apprendre_a_nager mwalimu_wa_kuogelea kujifunza_kuogelea
swimsuit: swimwear bikini badeanzug badehose costume_da_bagno maillot maillot_de_bain swimming_trunks
swollen: swelling geschwollen gonfio gonfia gonfle enfle amevimba kimevimba umevimba
table (restaurant): tables tisch tische tavolo tavoli meza
tailor: made_to_measure su_misura sur_mesure seamstress schneider schneiderin sarto sarta couturier couturiere cherehani tailleur mshonaji fundi_cherehani fundi_nguo fundi_wa_nguo dressmaker anderungsschneiderei fundi_wa_kushona fundi_wa_kushona_nguo
tamarind: tamarindo tamarindi tamarinde tamarin ukwaju
tampon: tampons sanitary_pads damenbinden assorbenti serviettes_hygieniques taulo_za_kike
tap: faucet wasserhahn rubinetto robinet bomba
taxi: taxis tuktuk tuk_tuk teksi
tea: chai_ya teetasse tee te the_noir chai
teacher: lehrer lehrerin insegnante maestro maestra professeur prof mwalimu tutor tutoring nachhilfe ripetizioni soutien_scolaire cours_particuliers
television: tv telly fernseher televisione tele televiseur televisheni runinga
tent_hire (tent): marquee festzelt turubai gazebo
throat: hals_weh gola gorge koo
thunfisch: tonno thon jodari
ticket: tickets fahrkarte fahrschein eintrittskarte biglietto biglietti billet billets tiketi
tide: tides gezeiten ebbe flut marea maree kujaa kupwa marees maji_kujaa maji_kupwa low_water high_water
tiles (mason): tile tiler fliese fliesen fliesenleger piastrella piastrelle piastrellista carrelage carreleur vigae
timetable: schedule fahrplan orari_delle_barche ratiba
tip: tipping trinkgeld mancia pourboire bakshishi
tired: erschopft mude stanco stanca fatigue fatiguee amechoka nimechoka
toilet: toilets loo restroom washroom bathroom klo toilette toiletten wc bagno gabinetto toilettes choo vyoo
tomato: tomatoes tomaten pomodoro pomodori tomate tomates nyanya
tool: tools werkzeug werkzeuge attrezzo attrezzi outil outils zana
tooth: teeth zahn zahne dente denti dent dents jino meno
toothbrush: brosse_a_dents mswaki zahnburste spazzolino
toothpaste: zahnpasta dentifricio dentifrice dawa_ya_meno paste
torch: flashlight taschenlampe torcia lampe_de_poche tochi lampe_torche kurunzi
tourist: tourists touristen turisti turista touristes touriste watalii mtalii
towel: beach_towel strandtuch telo_mare serviette_de_plage towels handtuch handtucher asciugamano asciugamani serviette serviettes taulo
town: city citta stadt ville mji
toy: toys spielzeug giocattolo giocattoli jouet jouets doll dolls puppe puppen bambola poupee mwanasesere
tractor: traktor trattore tracteur trekta
train: zug treno treni
transfer: wire uberweisung uberwiesen bonifico virement
tray: trei trays
treasure (treasure hunts): hunts schatzsuche schatzsuchen schatzjagd schnitzeljagd caccia_al_tesoro chasse_au_tresor kusaka_hazina
tree: baum albero arbre mti miti
trip (experience transport trip): trips excursion outing ausflug ausfluge fahrt fahrten gita gite escursione sortie safari ziara excursions uscita travel
trousers: pants jeans hose hosen pantaloni pantalon suruali
truck (lorry cargo): lorry trucks lastwagen lkw camion lori
turtle: turtles schildkrote schildkroten tartaruga tartarughe tortue tortues kasa sea_turtle sea_turtles tortue_de_mer tartaruga_marina meeresschildkrote
twist: twisted sprained sprain verstaucht verknackst umgeknickt slogata slogato storta foulee foule entorse ameteguka
tyre (puncture): flat_tyre flat_tire puncture tire reifen gomma pneu tairi
umbrella: regenschirm ombrello parapluie mwavuli schirm ombrelli
underwear: unterwasche mutande sous_vetements chupi
uniform (tailor clothes): uniforms uniformen divisa divise sare
urchin: seeigel riccio_di_mare ricci_di_mare oursin oursins
used: second_hand secondhand gebraucht gebrauchte gebrauchter gebrauchtes usato usata usati mitumba
vaccine: vaccines vaccination vaccinations jab jabs impfung impfungen impfen vaccino vaccini vaccinazione vaccin vaccins chanjo
vegan (vegetable vegetarian): vegetarian veggie vegetarisch vegetarier vegane veganes vegetariano vegetariana vegano vegetariani vegetarien vegetarienne vegetalien vegetarisches without_meat no_meat meatless ohne_fleisch fleischlos senza_carne sans_viande bila_nyama
vegetable: vegetables gemuse verdura verdure ortaggi legumes mboga greengrocer gemusehandler fruttivendolo ortolano obststand primeur fruit_and_vegetables obst_und_gemuse frutta_e_verdura fruits_et_legumes matunda_na_mboga
vet: veterinarian tierarzt veterinario veterinaire animal_doctor daktari_wa_wanyama daktari_wa_mifugo medico_degli_animali dog_vaccination
view: views aussicht ausblick meerblick vista panorama vue mandhari blick sicht mit_blick ausblicke
violence: violent gewalt violenza violent_mari ukatili fight fighting schlagerei rissa bagarre ugomvi hit beating punched schlagt geschlagen picchiato picchia frappe frappee amenipiga anapiga kunipiga
visa: visum visto viza
voucher: gutschein buono_regalo bon_cadeau vocha
wait: waiting warten aspettare aspettiamo attendre attend attendons tunasubiri kusubiri
waiter: kellner kellnerin cameriere cameriera serveur serveuse mhudumu
wake: woken wakes wakeup wecken weckt geweckt svegliare svegliarmi sveglia reveiller reveil reveille kuamka niamshe
walk: walking stroll spazieren spaziergang zu_fuss laufen passeggiata passeggiare a_piedi camminare promenade balade marcher a_pied kutembea matembezi kwa_miguu
walking_tour (tour walk): tour tours rundgang stadtfuhrung stadtrundgang visita_guidata visite_guidee guided_tour guided_walk city_tour town_tour town_walk old_town_walk fuhrung fuhrungen private_tour
wall: mauer muro mur ukuta
wallet: purse geldbeutel portemonnaie brieftasche portafoglio portefeuille pochi reisemappe
wardrobe: cupboard schrank kleiderschrank armadio armoire kabati
warehouse: lagerhalle magazzino entrepot ghala
washing_powder: detergent detersivo waschpulver waschmittel sabuni_ya_kufulia
watchman (watchman security): guard guards security_guard wachter nachtwachter guardiano sorvegliare vigilante gardien gardiennage mlinzi askari
water: wasser acqua eau maji trinkwasser acqua_potabile eau_potable maji_ya_kunywa
watermelon: watermelons wassermelone wassermelonen anguria angurie cocomero pasteque pasteques tikiti
wave: waves welle wellen onda onde vague vagues wimbi mawimbi
wear: wearing anziehen tragen_kleidung vestirmi indossare mettermi habiller porter_vetement kuvaa nivae
weather: forecast wetter wettervorhersage tempo_fa meteo temps_fait hali_ya_hewa tempo temps
weave: weaving weaver geflochten intrecciare intrecciato tresse_en_paille kusuka_ukili
wedding_planner (wedding planner): hochzeitsplanerin hochzeitsplaner organisatrice mpangaji_wa_harusi
weed: marijuana cannabis joint kiffen spinello marijuana_legale bangi
welder: welding schweisser saldatore soudeur kuchomelea weld schweisst schweissen salda saldare soude souder
wetsuit: neoprenanzug muta_da_sub combinaison_de_plongee
whale: whales wal wale balena balene baleine baleines nyangumi
wheelchair: rollstuhl sedia_a_rotelle carrozzina fauteuil_roulant kiti_cha_magurudumu
who_sells: do_you_sell does_anyone_sell anybody_sell anyone_sell verkauft_jemand wer_verkauft chi_vende qui_vend nani_anauza wanauza_wapi
wind: windy windig vento ventoso venteux upepo
window: windows fenster finestra finestre fenetre dirisha
wine (restaurant): wein vino vin mvinyo divai alcohol booze liquor spirits alkohol alcolici alcol alcool pombe cocktail
wiring (wiring electrician): cable cables wire_cable kabel cavo waya
wood: timber wooden holz holzern legno bois mbao
worry: worried besorgt preoccupato preoccupata inquiet inquiete wasiwasi
wound: injured injury verletzt wunde verletzung ferito ferita blesse blessee blessure plaie jeraha ameumia kidonda
wrong: falsch falsche sbagliato sbagliata errore mauvais trompe nimekosea error fehler erreur hitilafu
yoga: pilates
yoghurt: yogurt joghurt yaourt mtindi
`;

/** Words that belong together are one, and look like two. */
export const TIE = '\u00a0';

/**
 * One row of the table. The row "bakery (bakery bread): baker ..." becomes the name "bakery", the
 * names "bakery", "baker" and so on, and the listed words "bakery" and "bread". There is a single
 * object for each row, and every word of the row leads to that object in THINGS, so two words mean
 * the same thing exactly when their objects are identical. Code that copied a thing would break
 * such comparisons, and a change to one would be seen through all of its words, which is why the
 * lists are readonly.
 */
export interface Thing {
  /**
   * The first word of the row just as the table writes it, with "_" left in: "ice_cream" here,
   * while the first of the names has TIE in that place. So a comparison with this field uses the
   * spelling of the table, as small-words does with "activity", and a lookup in THINGS takes the
   * first of the names instead.
   */
  name: string;
  /** All that it is called. */
  names: readonly string[];
  /** The English words under which the town lists it. */
  listed: readonly string[];
}

/**
 * A row must be on one line, with a colon, one space and at least one further name; a line of any
 * other shape, like the empty first one, is passed over without an error. Names are parted by
 * exactly one space, as a second one would make an empty name. Without brackets the listed words
 * fall back to the row's own name. With them they replace it, so a row that is also listed under
 * its own name repeats it there, as "air_con (ac air_con)" does: "ac" and "air con", the latter
 * tied. Words in brackets don't become names of the thing.
 */
const ROWS = Array.from(
  TABLE.matchAll(/^(\S+)(?: \((.+)\))?: (.+)$/gm),
  ([, name = '', listed = name, others = '']): Thing => ({
    name,
    names: [name, ...others.split(' ')].map(word => word.replaceAll('_', TIE)),
    listed: listed.split(' ').map(word => word.replaceAll('_', TIE)),
  }),
);

/** The things by each word for them. */
export const THINGS: ReadonlyMap<string, Thing> = new Map(
  ROWS.flatMap(thing => thing.names.map(word => [word, thing] as const)),
);

/**
 * Built from the keys of THINGS, so it has to come after them. TIE becomes a plain space because
 * the text to be searched is still untied. The names go in unescaped, so they must hold no signs
 * that mean something in a pattern. The leftmost match wins: "visita a domicilio" is tied as a
 * whole, though "a domicilio" is a name of its own in an earlier row. Among names that begin at
 * the same place, the one further up in the table is tried first, not the longest. The word
 * boundaries keep a name from being found inside a longer word, and rely on text without accents.
 */
const TIED = new RegExp(
  `\\b(?:${[...THINGS.keys()]
    .filter(word => word.includes(TIE))
    .join('|')
    .replaceAll(TIE, ' ')})\\b`,
  'g',
);

/** Makes one word of those that only mean something together. */
export const tie = (text: string): string => text.replace(TIED, words => words.replaceAll(' ', TIE));

/** The thing of that name, one of it or many. */
export const thingCalled = (word: string): Thing | undefined =>
  THINGS.get(word) ?? THINGS.get(word.replace(/s$/, ''));

/** Who did it and when, in front of a Kiswahili verb. */
const PERSON = /^(?:(?:ni|u|a|tu|m|wa|i|zi|li|ya|ki|vi)(?:na|li|ta|me)|ku)(?=.{4})/;

/** What of a word is the same in its forms: "boats", "prenotare" and "prenotata", "kupoteza" and "nimepoteza". */
export const rootOf = (word: string): string =>
  word.replace(PERSON, '').replace(/(?<=.{4})(?:ing|en|es|er|e|n|o|a|i)$|(?<=.{3})s$/, '');

/** Short roots are too much alike to stand for other forms of their word. */
const SHORT = 5;

/**
 * Filled when the module loads, so it must stand below rootOf and the pattern that this uses.
 * Different words can end up with the same root, and then the one further down in the table keeps
 * it: "pasta" and "paste" both become "past", which leads to the row of "toothpaste". Short roots
 * like this are stored too, but thingMeant never asks for them. A new row can therefore change
 * what an unlisted form of a longer word leads to, even where no word stands twice.
 */
const byRoot = new Map([...THINGS].map(([word, thing]) => [rootOf(word), thing]));

/** The thing that a word names, in whatever form. */
export function thingMeant(word: string): Thing | undefined {
  // At most one beginning and one ending go off, and at least four letters stay, or three before a
  // plain "s". "nimepoteza" loses "nime" and "a" and becomes "potez". Where nothing can be taken
  // off, the root is the word itself.
  const root = rootOf(word);
  // The table's own word goes first, also without a final "s"; the root is only a guess for what
  // is not found that way. It needs at least six letters. "prenotata" is in no row, but its root
  // "prenotat" is also that of "prenotato", so it is a reservation. "pasto" becomes "past", only
  // four letters, and gives undefined; without the check on length it would be toothpaste. A word
  // from which nothing was taken off is not tried again. alsoCalled goes through here and so knows
  // other forms, while listedAs looks up the exact word only.
  return thingCalled(word) ?? (root !== word && root.length > SHORT ? byRoot.get(root) : undefined);
}

/** What else people call the same thing, in the five languages. */
export const alsoCalled = (word: string): readonly string[] => thingMeant(word)?.names ?? [];

/** Under which English words the town lists what is called so, besides the word itself. */
export const listedAs = (word: string): string[] =>
  THINGS.get(word)?.listed.filter(one => one !== word) ?? [];
