/**
 * What people say in danger, in the five languages. A row is meant when something of each of its parts is said, which
 * "+" joins, and nothing that stands behind "/". The first row that is meant counts: the gravest stand first.
 *
 * - "drown-" begins a word, "-brand" ends one. "~zama" is a Kiswahili verb behind who, when and whom: "anazama".
 * - Words that only mean something together are joined by "_".
 * - Words in capitals stand for a row of `NOTIONS`.
 * - Accents and plurals need no words of their own, and a letter may be missing.
 * - "alone" before a row: nothing else is said but who, whom and how urgently (`SOON`). "maybe": either that, or it is
 *   said to be so here (`HERE`).
 */

export const NOTIONS = `
NOT: not cant cnt aint unable impossible impossibile cannot couldnt dont doesnt isnt wont hasnt havent didnt never
  stopped hardly barely trouble difficulty struggling struggles cant_even non fatica difficolta smesso piu nicht
  kein keine keinen kaum schwer schlecht pas plus peine mal ne hawezi siwezi anashindwa shida
MANY: 10 12 15 20 25 30 40 50 60 100 many lots all whole much bottle tropp- tant- tutt- intera viele zuviele ganze
  trop beaucoup plein toute boite nyingi sana mengi
CHILD: year_old yr_old -jahrige -jahriger child children kid kids baby babies toddler infant son daughter boy girl
  bambin- bimb- figli- neonat- kind kinder sohn tochter kleinkind saugling junge madchen enfant bebe fils fille
  fillette garcon mtoto watoto mwana mwanangu mwanao mwanawe mwanetu wanangu wanetu binti mvulana msichana
FAMILY: mother_in_law father_in_law suocer- schwiegermutter schwiegervater belle_mere beau_pere mkwe surfer
  swimmer diver kayaker fisherman fishermen nuotator- schwimmer taucher nageur plongeur pecheur mvuvi wavuvi
  husband wife mother mum mom mummy mommy mam nan nana dad daddy father grandma grandpa granny grandmother
  grandfather brother sister friend uncle aunt niece nephew cousin boyfriend girlfriend partner marito moglie
  madre padre mamma papa nonn- fratello sorella cugin- nipot- zio zia amic- fidanzat- mann frau vater mutter oma
  opa bruder schwester nichte neffe onkel tante freund freundin mari femme pere mere maman grand_mere grand_pere
  frere soeur neveu oncle ami amie copain copine mume mke mama baba bibi babu kaka dada shangazi mjomba binamu
  rafiki mzee mgeni parents genitori eltern wazazi papi papy mamie -partner worker workman operaio arbeiter
  ouvrier fundi colleague collega kollege collegue mwenzangu
SOMEBODY: man men woman mann frau guy guys person people tourist someone somebody he she they uomo uomini donna
  tizio tipo qualcuno persona manner typ typen jemand einer er sie leute homme type quelquun un il elle ils mtu
  watu jamaa kijana vijana
ME: me us him her my i im mi ci lo mich uns ihn mir nous
BODY: legs arms toes ribs eyes side head arm leg foot feet hand finger fingertip thumb toe knee ankle wrist
  shoulder elbow rib nose eye face neck skin testa bracci- gamb- pied- mano mani dito dita ginocchi- caviglia
  polso spalla costol- naso occhio faccia collo kopf bein beine fuss fusse zeh zehe knie knochel handgelenk
  schulter ellbogen rippe rippen nase auge gesicht haut tete bras jambe main doigt orteil genou cheville poignet
  epaule nez oeil visage mkono mikono mguu miguu kidole vidole goti bega pua jicho kichwa shingo uso
BONE: bone hip collarbone jaw skull osso bacino femore anca knochen hufte kiefer os hanche clavicule machoire
  mfupa nyonga taya
CARD: card carta karte carte kadi atm bancomat automat geldautomat distributeur mashine
HURTS: hurt hurting pain painful ache aching sore agony male dolor- schmerz- weh mal douleur maumivu ~uma ~umwa
  ~niuma ~muuma uchungu
SWOLLEN: swollen swelling swelled swell gonfi- geschwollen schwillt schwellen anschwell- gonfle gonflee gonfles
  gonflees gonfler enfle enfler ~vimba
FELL: fell fallen falling cadut- cascat- gefallen gesturzt abgesturzt runtergefallen reingefallen sturzt fallt
  tombe tombee chute ~anguka ~tumbukia ~dondoka
BURNS: burn burning burnt burned brucia bruciat- bruciando bruciano scottat- ustion- brennen brennt verbrannt
  verbrennt verbrennung brule brulee brulent ~ungua ~waka ~teketea ~choma ~chomeka ~ungulia
HOUSE: house home kitchen roof room hotel building neighbour neighbor door window stairs casa cucina tetto camera
  stanza albergo palazzo vicin- porta finestra haus kuche dach zimmer gebaude nachbar- wohnung tur fenster maison
  cuisine toit chambre immeuble voisin- porte fenetre appartement nyumba nyumbani jiko jikoni paa chumba chumbani
  jirani mlango mlangoni dirisha
HIGH: roof balcony ladder stairs tree cliff rocks scogli scogliera felsen klippe rochers wall window terrace steps
  tetto balcone scale scala albero muro finestra terrazz- dach balkon leiter treppe baum mauer fenster toit balcon
  echelle escalier arbre falaise mur fenetre paa paani ngazi mti mnazi mwembe ghorofani ghorofa ukuta
BOAT: dhau boat dhow ship ferry canoe kayak speedboat sailboat yacht jet_ski jetski paddle_board paddleboard sup
  surfboard windsurfer kitesurfer barca barche barchino gommone nave traghetto canoa boot schiff segelboot fahre
  kanu kajak bateau barque navire voilier pirogue boutre boti mashua chombo jahazi ngalawa meli dau
SEA: sea ocean water harbour channel overboard mare acqua porto canale meer wasser hafenbecken mer eau chenal
  au_large open_sea offshore bahari baharini maji majini ziwani pool piscina schwimmbad piscine kisima kisimani
  well pozzo brunnen puits
TIDE: tide tides flood marea flut hochwasser maree maji_yanajaa maji_yamejaa
RISING: rising rises rise risen coming_in comes_in came_in coming_up higher sale salendo salita steigt steigen
  gestiegen kommt_rein kommt_naher monte montent montante ~panda ~jaa ~ongezeka
SHOAL: sandbank sandbar reef rocks rock island cliff banco_di_sabbia scogli scoglio isola isolotto secca sandinsel
  riff felsen insel klippe manda takwa kiwayu banc_de_sable recif rochers rocher ile ilot kisiwa kisiwani
  mchangani mwamba miamba
SURROUNDED: cut_off surrounded encircled no_way_back cant_get_back isolati tagliati_fuori circondat- abgeschnitten
  eingeschlossen umzingelt komme_nicht_zuruck kommen_nicht_zuruck nicht_mehr_zuruck encercle encercles isoles
  coupes_du piege pieges ~zingira ~zingirwa ~tuzingira ~nizingira
LEFT: left_us left_me left_behind forgot_us forgot_me forgotten_us abandoned never_came_back didnt_come_back
  hasnt_come_back not_come_back not_coming_back never_came didnt_come left_without_us gone_without_us lasciati
  lasciato_qui lasciati_qui ci_ha_lasciat- ci_hanno_lasciat- dimenticat- abbandonat- non_e_tornat- non_torna
  vergessen zuruckgelassen nicht_abgeholt ohne_uns nicht_zuruckgekommen kommt_nicht nicht_gekommen oublies oublie
  abandonnes abandonne laisses pas_revenu pas_revenue sans_nous pas_venu ~tuacha ~niacha ~sahauliwa ~tusahau
  haijarudi hajarudi haikurudi hakurudi haijaja
DARK: dark night dusk alone cold buio notte soli freddo dunkel nacht allein kalt nuit noir seuls froid giza usiku
  peke baridi
ENGINE: engine motor motore moteur injini mashine outboard fuel petrol benzin sprit benzina essence mafuta
STOPPED: stopped wont_start cant_start cant_restart wont_restart non_parte non_riparte springt_nicht demarre_pas
  redemarre_pas broke_down broken_down fermo ferma dead died broken failed fails wont ran_out run_out out_of no
  rott- guast- avaria spent- finit- senza panne arrete mort plus kaputt ausgefallen aus leer kein ~zima ~haribika
  ~kufa ~isha ~ishiwa ~kwisha
ANIMAL: snake crocodile hippo dog jellyfish stingray bee bees wasp hornet spider centipede monkey cat urchin
  stonefish lionfish shark serpent- serpe serpente vipera scorpion- cane medus- razza api ape vespa vespe ragno
  scimmia gatto riccio squalo schlange skorpion hund qualle rochen biene bienen wespe wespen spinne affe katze
  seeigel steinfisch poisson_pierre pesce_pietra chien raie abeille guepe araignee singe chat oursin requin nyoka
  nge mbwa nyuki nyigu buibui tandu nyani paka papa
BIT: bit bite bitten stung sting attacked mors- morde punt- biss gebissen beisst stich gestochen mordu mordue
  pique piquee piqure mordre piquer ~uma ~umwa ~niuma ~muuma ~gonga ~gongwa ~chomwa ~ngatwa
EAT: ate eaten eating drank drunk drinking drinks swallow- mangiat- bevut- ingoi- gegessen getrunken trinkt
  geschluckt verschluckt mange bu boit avale ~kunywa ~nywa ~kula ~la ~meza
TOOK: took taken taking takes pres- genommen nimmt pris EAT
TOXIC: washing_liquid washing_powder washing_up_liquid washing_up laundry_pod laundry_liquid dishwasher_tablet
  toilet_cleaner white_spirit fertiliser fertilizer weedkiller rat_bait mothball sanitiser sanitizer nail_polish
  nail_varnish acetone descaler antifreeze sapone sgrassatore disinfettante diserbante topicida acetone solvente
  ammoniaca seife waschpulver weichspuler entkalker desinfektionsmittel nagellackentferner rattengift dunger
  frostschutz- savon produit_vaisselle produit_menager desinfectant engrais mort_aux_rats dissolvant detartrant
  sabuni_ya dawa_ya_panya dawa_ya_choo dawa_ya_kufulia mbolea turpentine thinner paint perfume soap shampoo
  trementina terpentin terebenthine bleach detergent cleaner cleaning chemical acid paraffin kerosene petrol
  battery magnet coin marble bead needle pesticide poison venom candeggina varechina detersiv- acido cherosene
  benzina batteria pila calamita moneta vetro velen- bleiche bleichmittel chlorreiniger putzmittel waschmittel
  spulmaschinentab- reiniger spulmittel saure petroleum benzin batterie knopfzelle knopfbatterie munze glas nadel
  gift javel lessive acide petrole essence pile aimant piece bille verre aiguille sumu jik mafuta_ya_taa
  mafuta_taa asidi betri sarafu shilingi sindano
PILLS: pill tablet medication paracetamol painkillers sleeping_pills pillol- pastigli- compress- medicin- farmac-
  tablette tabletten pille pillen schlaftabletten medikament medikamente cachet comprime medicament dawa vidonge
  tembe
THING: seat phone mobile camera wallet purse bag backpack luggage suitcase passport key keys glasses sunglasses
  ring shoe sandal hat tooth toy teddy doll card money ticket jacket drone telefon- cellulare borsa zaino valigi-
  passaporto chiav- occhiali anello scarp- cappello dente giocattol- peluche pupazzo carta soldi bigliett- handy
  tasche rucksack koffer pass reisepass schlussel brille schuh schuhe hut zahn kuscheltier karte geld telephone
  portable sac valise passeport cle cles clefs lunettes bague chaussure chapeau dent doudou jouet carte argent
  billet simu begi mkoba mfuko pasipoti pasi funguo miwani pete kiatu viatu kofia jino kadi pesa kitambulisho
  risiti tiketi
FAINTED: unconscious unresponsive passed_out passes_out blacked_out fainted fainting faints collapsed collapsing
  collapse lifeless coma incoscient- svenut- sviene collassat- perso_i_sensi priv-_di_sensi perso_conoscenza
  ohnmacht ohnmachtig bewusstlos bewusstsein umgekippt zusammengebrochen kollabiert inconscient- evanoui- malaise
  perdu_connaissance ~zimia ~zirai fahamu
BREATHES: breathe breathing breath get_air get_any_air respir- fiato atmet atmen atem luft souffle ~pumua ~hema
CHOKES: choking choked chokes strangl- suffocat- soffoc- strozz- erstick- wurgt gewurgt etouffe etouffer etrangl-
  ~kabwa ~kaba ~paliwa ~palia ~nyongwa ~nyonga
DROWNS: drown- annega- affoga affogando affogato affogata ertrink- ertrunken ertrank untergegangen noie noye noyee
  noyer noyade noient ~zama
BLEEDS: bleed- sanguin- dissangu- blutet bluten blutend blutung verblut- saigne saigner saignement hemorragie
  emorragia
FITS: seizure convuls- epilep- epilett- krampfanfall krampft degedege kifafa having_a_fit
FOLLOWS: stanno_dietro sta_dietro nous_a_suivi- m_a_suivi- ci_ha_seguit- mi_ha_seguit- hat_uns_verfolgt
  hat_mich_verfolgt feel_followed fuhle_mich_verfolgt mi_sento_seguit- sens_suivie sens_suivi being_followed
  following_me following_us followed_me followed_us follows_me follows_us followed_home following_my stalk-
  mi_segue mi_seguono ci_segue ci_seguono mi_sta_seguendo mi_stanno_seguendo inseguono insegue inseguendo
  inseguit- verfolgt verfolgen me_suit me_suivent nous_suit nous_suivent me_suivre ~nifuata ~tufuata ~nifuatilia
  ~mfuata
RAPED: rape raped raping rapist violentat- stupr- vergewaltig- violee viole viol ~bakwa ~baka ~najisi
ROBBED: thief thieves theft robbed robbery snatched nicked_my pickpocketed rubat- rubando rubano furto scippat-
  scippo borseggiat- rapina rapinat- rapinando derubat- gestohlen braque braques braquer me_voler nous_voler
  stiehlt klaut geklaut beklaut diebstahl dieb diebe ausgeraubt beraubt bestohlen vole volee voleur derobe wizi
  ~ibiwa ~iba ~niibia ~tuibia ~ibia ~pora ~porwa ~nipora uporaji
RETURNED: find returned coming_back coming_home come_home came_home come_back came_back isnt_back not_back
  get_back surfaced resurfaced aufgetaucht riemers- risalit- remonte ~ibuka trovo troviamo trova torna tornat-
  rientrat- finde finden zuruck zuruckgekommen gekommen trouve trouvons retrouve retrouver revenu revenue rentre
  rentree ~ona ~mwona ~rudi hajarudi hawajarudi haijarudi
OUT_AT_SEA: swim swimming swam schwimm- geschwommen rausgeschwommen nuot- nager nage ~ogelea BOAT snorkel- schnorchel- snorkeling reef riff fishing fisherman fishermen sailing sailed angeln
  fischen fischer pescare pescator- pesca peche pecher pecheur kuvua mvuvi wavuvi baharini
PREGNANT: pancione babybauch baby_bump 6_monat 7_monat 8_monat 9_monat 8_months 7_months 6_months 8_mois 7_mois
  pregnan- pregn- expecting trimester months_along weeks_along schwanger- schwangerschaft incinta gravidanza
  dolce_attesa enceinte grossesse mjamzito wajawazito mimba ujauzito mese_di_gravidanza sesto_mese quinto_mese
  settimo_mese ottavo_mese ssw
ABOARD: on_a on_the were_on we_are_on im_on i_am_on sind_auf bin_auf sitzen_im siamo_su siamo_sulla siamo_in
  sono_su sono_sulla est_sur suis_sur sommes_sur tuko_kwenye niko_kwenye
ROUGH_SEA: wind waves storm wellen sturm vento onde mosso vagues houle vent tempete upepo mawimbi dhoruba drunk
  betrunken ubriaco ivre amelewa
LOST_NOW: we_are_lost were_lost im_lost i_am_lost haben_uns_verlaufen hab_mich_verlaufen siamo_persi mi_sono_perso
  mi_sono_persa est_perdus suis_perdu suis_perdue tumepotea nimepotea
WISH: buy sell sale price cheap recipe lesson class course workshop insurance comprare vendita prezzo ricetta
  corso kaufen preis rezept kurs acheter vente prix recette cours nunua kununua uza kuuza bei repair repaired fix
  fixed riparare riparazione reparieren reparatur reparer reparation fundi kutengeneza
HERE: in at near behind next outside inside upstairs downstairs there is are was were has have my our his her
  their me us him i we he she they someone somebody help quick aiuto subito hilfe schnell aide secours vite msaada
  ~saidie ovunque dappertutto everywhere beach jetty market lane street town mosque school shop HOUSE BOAT SEA
  CHILD FAMILY nel nella nei mio mia nostra nostro mi ci ho ha hanno esce im am bei beim mein meine meinem unser
  unsere unserem ist hat mir uns uberall dans au chez mon ma notre est a on nous y partout kuna ndani wangu yangu
  yetu wetu hapa haraka everyone tout_le_monde tutti alle vomit- spiaggia molo mercato strada vicolo strand steg
  markt gasse strasse plage quai marche rue ruelle pwani gati soko sokoni mtaa mtaani barabarani msikiti heard
  hear gehort sentito entendu ~sikia
STORY: film movie cinema novel song poster print painting tableau quadro bild shaped grammar certificate theatre
  wimbo hadithi course corso kurs cours
SOON: right wa stiamo la le il die der medical medica medicale medizinischer please pls plz now quick quickly fast
  hurry urgent urgently immediately need come send call calling dial ring phone someone somebody anyone anybody
  everyone can you will there oh god omg this is an a the we are i am im it its my our me us in to for and subito
  presto veloce je per urgente favore prego sta male chiamate chiama chiamare qualcuno ho bisogno di mio mia un
  una sono mi ci schnell sofort bitte dringend brauche brauchen wir ich ein eine einen ist mein meine jemand rufen
  ruf uns mir vite svp plait appelez appeler besoin j ai y de mon ma nous moi au haraka sasa hivi tafadhali naomba
  nahitaji tunahitaji piga pigia mpigie wangu yangu jamani tu upesi njoo njooni CHILD FAMILY
`;

export const CRIES = `
maybe fire: fire firr ablaze flames fuoco fiamme incendi- feuer flammen brennts feu -brand / place wood camp
  campfire pit works dinner salon sauce lento grill grilled bbq barbecue dance dancer dancing show artist eater
  fly drill coral opal oven cooked cooking roasted marshmallow lamp sit around_the bivacco feu_rouge feu_vert joie
  romantic intorno attorno autour_du around_a artific- camino griglia forno spettacolo lagerfeuer kamin
  sonnenbrand spucker bois cheminee grille spectacle weinbrand peut_on faire_du_feu WISH
fire: moto + kuna HOUSE BOAT ~waka ~shika ~zima haraka ~saidie ~saidieni msikiti soko duka mtaa / ya_moto cha_moto
  vya_moto wa_moto za_moto maji_moto chakula_moto una_moto la_moto ma_moto une_moto moto_d WISH
alone fire: moto brand
fire: firefighter firemen fire_brigade fire_engine feuerwehr pompier- vigili_del_fuoco zimamoto
fire: BURNS + HOUSE BOAT everything tutto alles tout market soko shop duka curtain cable socket / calories incense
  salsa sauce piccante scharf candle burnt_out burned_out question sunburn creme wood coal gas_cooker rice food
  dinner
fire: on_fire caught_fire catches_fire preso_fuoco pris_feu is_burning are_burning burning_down sta_bruciando
  brucia_tutto brennt_es es_brennt hier_brennt ca_brule / sun sale feet skin
maybe fire: smoke fumo rauch fumee moshi / free allowed non no_smoke fish salmon meat cheese sauce cigar cigarette
  shisha hookah tobacco weed joint canna spinello bbq can_i can_we may_i may_we where_can where_to i_smoke io_fumo
  area detector londra kilimanjaro arusha WISH
fire: smell stink odore puzza riecht geruch stinkt odeur sent_le harufu ~nuka + gas gaz gesi BURNS plastic_burning
fire: gas gaz gesi cylinder bombola gasflasche bouteille mtungi + leak leaking hiss hissing perdita perde fuga
  leck undicht austritt stromt zischt fischia sibila siffle fuite fuit ~vuja explo- esplo-
fire: gasgeruch gasleck gasaustritt explosion exploded explodes esplosion- esploso esplosa explodiert a_explose
  ~lipuka mlipuko bomb bombe bomu / bath photo taste flavour flavor colour colors chocolate fizz sapori

sea: DROWNS / drowning_in work email mail paperwork sorrow chocolate sauce butter debt homework lavoro arbeit
  travail boulot caffe gelato jua table en_noyer bois_de historia WISH
sea: drowning + SEA man woman boy girl someone somebody people beach / work emails
sea: overboard going_under went_under over_board uber_bord uomo_in_mare uomo_a_mare homme_a_la_mer mayday
  coastguard coast_guard lifeboat taking_on_water taking_in_water takes_on_water wasser_im_boot imbarchiamo_acqua
  guardia_costiera capitaneria kustenwache seenot seenotrettung garde_cotes snsm rip_current / are_there is_there
sea: FELL ~rushwa + SEA BOAT / sea_wall head testa kopf tete kichwa love asleep THING
sea: SOMEBODY CHILD FAMILY + SEA + waving shouting struggling screaming help under winkt schreit saluta grida crie
  fait_signe ~piga_kelele
sea: man_in_the_water someone_in_the_water somebody_in_the_water person_in_the_water
maybe sea: sinking sank sunk affond- afond- sinkt sinken gesunken geht_unter gehen_unter geht_jemand_unter coulons
  on_coule / sun sunset sofa feeling wreck diving kitchen bathroom WISH
sea: BOAT + going_down goes_down upside_down sottosopra kieloben sink coule couler capsiz- rovesciat- ribaltat-
  capovolt- umgekippt retourne overturned turned_over flipped tipped hole leaking leaks taking_water taking_on
  fa_acqua takes_on filling flooding full_of_water imbarca falla voll_wasser lauft_voll leck prend_eau prend_l_eau
  remplit water_is_coming water_coming coming_in entra_acqua entrando_acqua wasser_kommt eau_entre ~pinduka
  ~ingia_maji ~jaa_maji ~toboka ~vuja / toy kitchen WISH
sea: capsiz- gekentert kentert chavir-
adrift: adrift drifting drifted alla_deriva la_derive derivons treiben_ab treibt_ab abgetrieben / wood diving dive
adrift: treibt treiben derive ~pelekwa ~chukuliwa ~sombwa + BOAT SEA rochers rocks scogli felsen riff reef mkondo
  mawimbi upepo / sport
adrift: hatuoni siioni hatuioni + pwani ufuo ufukwe nchi_kavu
adrift: NOT + see vedo vediamo sehe sehen vois voit voyons ~ona + shore coast riva costa ufer kuste cote rivage
  pwani
adrift: lost persi dispersi verloren perdu ~potea + at_sea in_mare auf_see auf_dem_meer en_mer baharini / THING
adrift: BOAT + ~zima ~haribika + SEA
adrift: took taken blew blown pushed portato preso trascinato getrieben mitgenommen emporte ~peleka ~chukua + wind
  current vento corrente stromung courant upepo mkondo + BOAT + back far past lontano zuruck weit loin revenir
  mbali
adrift: BOAT + on_the_reef on_the_rocks on_a_reef on_a_rock hit_a_reef hit_the_reef sugli_scogli sullo_scoglio
  auf_dem_riff auf_felsen auf_ein_riff sur_le_recif sur_les_rochers kwenye_mwamba kwenye_miamba
adrift: BOAT canoa kanu canoe kayak + portato_via portata_via taken_by carried_off weggetrieben weggerissen
  emporte emportee + corrente current stromung courant mkondo wind vento vent upepo
adrift: were_on we_are_on im_on i_am_on sind_auf bin_auf siamo_su siamo_sulla siamo_in sono_su sono_sulla est_sur
  suis_sur tuko_kwenye niko_kwenye + BOAT + ROUGH_SEA
adrift: TIDE SEA + RISING + how_do_we_get_back how_to_get_back wie_kommen_wir_zuruck wie_kommen_wir_wieder come_torniamo
  come_rientriamo comment_on_rentre comment_rentrer tunarudije tutarudije / when wann quando quand lini
adrift: walked_over walked_across walked_out rubergelaufen hinubergelaufen passati_a_piedi a_traverse_a_pied
  tulivuka_kwa_miguu + SEA + RISING back zuruck indietro
adrift: BOAT + broke_down broken_down avaria panne / WISH
sea: caught swept dragged pulled_out carried_out blown blowing pushing taking_me taking_us trascinat- gerissen
  emporte emportee porta portando pulling pulls zieht + current tide SEA wave wind corrente onda onde vento
  stromung welle wellen courant vague vent
adrift: ENGINE + STOPPED + SEA BOAT drift- floating waves reef treib- riff wellen derive vagues deriva onde
  ~pelekwa ~peleka ~tupeleka mawimbi ~sukumwa / sail vela segel- voile kuvuta WISH
adrift: TIDE SEA + RISING + stuck trapped stranded fest bloccat- incastrat- coinces coince bloque bloques ~kwama /
  when
adrift: TIDE SEA + RISING + SHOAL + we_are were im i_am standing siamo sono sind bin sitzen stehen sommes suis
  tuko niko / when wann quando quand lini
adrift: SURROUNDED + TIDE SHOAL
adrift: LEFT + BOAT captain skipper capitano kapitan capitaine nahodha guide guida + DARK SHOAL / phone mobile bag
  wallet passport camera message email telefono borsa handy tasche telephone sac simu begi
adrift: stuck stranded aground marooned trapped bloccat- incagliat- arenat- gestrandet sitzen_fest sitzt_fest
  festsitzen festgefahren aufgelaufen coince bloques echoue ~kwama + SEA BOAT tide island sandbank sandbar reef
  rocks mangrove marea isola scogli scoglio secca insel riff flut maree ile recif rochers kisiwa kisiwani
  mchangani mwamba / door zip heel finger skin throat
adrift: fest + sitzen sitze sitzt stecken stecke steckt + BOAT SHOAL
sea: CHILD FAMILY + swim swims swimming swam nuotare nuotata nuotando schwimmen geschwommen rausgeschwommen nager
  nage kuogelea ~ogelea + NOT + back returned zuruck tornat- revenu revenue rentre ~rudi see vedo sehe vois ~ona /
  lesson lessons learn teach cant_swim cannot_swim nicht_schwimmen non_sa_nuotare
  sait_pas_nager hajui_kuogelea
sea: NOT + swim swimming nuota- schwimmen nager nage ~ogelea + far deep in_the_water lontan- in_acqua weit tief
  im_wasser loin dans_eau mbali majini FELL / how_deep how_far wie_tief quanto_e_profond- quelle_profondeur
  kina_gani

life: FAINTED
life: NOT + wake waking wakeup svegli- aufwachen wacht wach aufgewacht reveille reveiller ~amka responding
  reagiert reagisce reagit / early alarm host hotel captain owner shop app message
life: haamki hajaamka hapumui hapumi hasikii_wala asphyx- atemnot atemstillstand kommt_nicht_zu_sich zu_sich
life: NOT + BREATHES / yoga breathwork class exercise snorkel tyre tire reifen matratze air_con
life: CHOKES / strange crab crevettes sauce
life: heart cuore herz coeur moyo + attack stopped stops stopping racing pounding fermato fermo impazzit- rast
  batte_forte batte_fortissimo batte_velocissimo schlagt_so_schnell bat_vite bat_tres_vite bat_trop_vite bat_fort
  ~piga_haraka stillstand steht_still arrete arret crise attacco attaque anfall mshtuko ~shikwa HURTS / view
life: went_blind gone_blind concussion commozione_cerebrale gehirnerschutterung hypoglyc- ipoglicem- unterzuckert
  my_chest his_chest her_chest no_pulse cpr reanimat- rianima- reanimier- wiederbelebung kein_puls pas_de_pouls /
  carved wooden freezer wax
life: diabet- zuckerkrank kisukari + shak- trem- zittert tremble ~tetemeka confus- verwirrt sweating NOT / menu
  sugar
life: infart- infarkt herzinfarkt herzanfall herzstillstand cardiac cardiaque cardiaco mshtuko_wa_moyo
  shtuko_la_moyo
life: chest petto torace brust poitrine thorax kifua + HURTS tight tightness pressure crushing clutching clutches
  holding stringe oppress- stretta druck enge drukt serre ~bana / wax carved wooden
life: brustschmerz- brustenge
life: CHILD + floppy limp lifeless schlaff moscio inerte tout_mou toute_molle amelegea
life: left_arm linke_arm linker_arm linken_arm braccio_sinistro bras_gauche mkono_wa_kushoto + HURTS numb taub
  intorpidit- engourdi ganzi
life: stroke ictus schlaganfall avc kiharusi / breast back backstroke breaststroke swimming stroke_of butterfly
  golf swim swimmer play two four oil donkey cat cats dog brush paint engine luck key
life: mouth face speech bocca viso faccia mund gesicht sprache bouche visage mdomo uso + droops drooping drooped
  crooked slurred slurring stort- schief hangt verwaschen tordu tordue tombante paralys- ~pinda ~pooza
life: NOT + feel lift raise move moving sente sento muove muovere spure spurt bewegen bewegt sens sent bouge
  bouger ~hisi + BODY BONE
life: NOT + moving move muove bewegt bouge ~songa get_up getting_up stand_up alzarsi aufstehen relever ~inuka +
  CHILD FAMILY she shes he hes si sich il elle / boat engine car donkey queue door window early
life: turning_blue turned_blue going_blue blue_lips lips_blue lips_are_blue labbra_blu diventa_blu blau_angelaufen
  lippen_blau lippen_sind_blau blaue_lippen levres_bleues devient_bleu tout_bleu
life: NOT + talk talking speak parla parlare spricht sprechen redet parle parler ~ongea ~sema + FAMILY CHILD /
  english french german italian swahili kiswahili inglese tedesco francese deutsch englisch anglais kingereza
  translator
life: BODY lips tongue mouth + weak numb taub intorpidit- engourdi ganzi
life: hospital hospitali ospedale krankenhaus hopital doctor medico arzt medecin daktari + quick quickly urgent
  urgently immediately haraka subito urgente schnell dringend sofort vite urgence
life: paralys- paralyz- paralizz- gelahmt FITS / mask
life: anaphyla- anafila- epipen / carries carry has_an sell buy
life: allerg- mzio vertrage vertragt + ate eaten swallowed mangiato gegessen a_mange ai_mange amekula nimekula
  wamekula / restaurant menu
life: allerg- mzio + shock schock choc reaction reazione reaktion SWOLLEN breathe breathing throat face lips
  severe grave atmen respirer respira luft / restaurant menu
life: SWOLLEN closing closes chiude schnurt ferme stuck bone fishbone spina lisca grate arete mwiba ~kwama +
  throat gola hals gorge koo kooni
life: SWOLLEN + tongue lips lip face lingua labbra faccia viso zunge lippen gesicht langue levres visage ulimi
  midomo uso
life: BLEEDS / colour color heart sanguinell-
life: blood sangue sang blut damu + MANY molto perde perdendo perd losing lost loses coming stop stopping stoppt
  ferma arrete haikomi haikatiki vomit- cough- spit- toss- sput- hust- spuck- touss- crach- ~kohoa ~tapika viel
  kommt verliert ~toka ~tokwa ~vuja / test orange analis- prelievo prise
maybe life: blood sangue blut du_sang de_sang damu / orange moon test type bank pressure diamond mary sausage
  thinners red sugar wine vino dragon drago give donate fish al_sangue analis- prelievo esam- pression- arancia
  arance druck messen abnehmen probe wurst mond spende tension prise analyse pima kupima vipimo presha sukari
  kuchangia coffee kitambaa damu_ya_mzee WISH
maybe life: poison poisoned poisoning intoxication intossicazione avvelenat- avvelena veleno vergiftet vergiftung
  vergiften empoisonn- sumu / rat rats mouse mice ivy frog food topi ratten souris panya kina_sumu wana_sumu
  wenye_sumu ina_sumu perfume green arrow WISH
life: swallowed swallowing ingoiat- inghiottit- ingerit- geschluckt verschluckt avale avalee ~meza / bird pride CARD
life: TOOK + poison veleno sumu
life: CHILD + mafuta_ya_taa
life: EAT + TOXIC / wine beer restaurant
life: PILLS + too_many zu_viele troppe troppi trop_de ~zidi
life: TOOK + PILLS + MANY CHILD / seasick seasickness malaria
life: overdos- sovradosaggio uberdosis surdose drugged spiked drogat- drogue_dans ko_tropfen
life: lip lips tongue throat mouth bocca mund bouche mdomo lippe lippen zunge hals labbra lingua gola levres
  langue gorge midomo ulimi koo + tingl- tight numb kribbel- eng taub formicol- pizzic- stringe stretta serre
  picote ~bana ~washa / sore
hurt: heart_pills heart_tablets heart_medicine heart_medication blood_thinner- blutverdunner marcumar warfarin
  anticoagul- herztablette- herzmedi- per_il_cuore pour_le_coeur dawa_za_moyo dawa_ya_moyo dawa_za_kifafa
  epilepsy_pills epilepsy_tablets insulin insulina insuline inhaler asthmaspray ventolin- epipen + run_out ran_out
  out_of no_more forgot lost left ai_plus a_plus plus_de finit- dimenticat- perso vergessen verloren leer keine
  oublie oubliee perdu ~isha ~ishiwa ~sahau ~poteza / fridge
hurt: CHILD + wont_drink not_drinking refuses_to_drink trinkt_nicht trinkt_nichts will_nicht_trinken non_beve
  ne_boit_plus ne_boit_pas veut_plus_boire veut_pas_boire vuole_bere vuole_piu_bere will_nichts_trinken
  mag_nicht_trinken refuse_de_boire hanywi hataki_kunywa
life: ins_glas_getan mis_dans_mon_verre messo_nel_bicchiere
life: drink glass bicchiere glas getrank verre kinywaji + put slipped messo getan geschuttet mis ~weka + SOMEBODY
  mi_hanno ci_hanno / ice straw lemon
police: vuole_uccidermi vuole_ammazzarmi vogliono_uccidermi er_will_mich_umbringen will_mich_toten il_veut_me_tuer
  veut_me_tuer
life: suicid- suizid- selbstmord kill_myself kill_himself kill_herself killing_myself hang_myself hanged_himself
  hurt_myself harm_myself end_my_life end_it_all to_end_it cant_go_on want_to_die wants_to_die wanna_die
  dont_want_to_live not_want_to_live uccidermi ammazzarmi uccidersi ammazzarsi voglio_morire vuole_morire
  farla_finita togliermi_la_vita mich_umbringen sich_umbringen sterben_will will_sterben piu_vivere
  envie_de_mourir nicht_mehr_leben leben_nehmen me_tuer se_tuer me_suicider veux_mourir veut_mourir en_finir
  plus_vivre ~jiua ~jinyonga nataka_kufa anataka_kufa / squad laughing laugh lachen ridere rire kucheka
life: dying morendo sterbe stirbt sterben mourant meurt meurs mourir anakufa ninakufa atakufa / dying_to dying_for
  battery plant phone engine hunger laughing fame ridere voglia lachen durst faim rire soif envie plaisir
  a_mourir_de njaa hamu injini simu espresso cappuccino need_a_coffee need_coffee brauche_kaffee
life: dead died killed morto morta ucciso tot gestorben getotet mort morte tue amefariki amekufa + FAMILY CHILD
  man woman somebody someone mtu uomo homme body / sea phone engine battery history century king sultan museum
  tired morto_di_fame
life: contractions in_labour in_labor into_labour into_labor labour_pain labour_pains labor_pains labour_started
  labor_started labour_has gone_into waters_broke water_broke waters_have_broken water_has_broken giving_birth
  give_birth gives_birth having_the_baby having_a_baby_now baby_is_coming baby_coming baby_kommt bebe_arrive
  bimbo_arriva doglie travaglio contrazion- partorire partorendo partorisce rotto_le_acque rotte_le_acque wehen
  geburt fruchtblase entbindet accouche accoucher accouchement perdu_les_eaux perd_les_eaux perdre_les_eaux
  perdu_eaux anajifungua ajifungua kujifungua uchungu_wa mke_wangu_ana_uchungu / with_us certificate photo gift
  geschenk regalo cadeau zawadi viens_accoucher days_ago
life: miscarriage miscarrying aborto fehlgeburt fausse_couche mimba_imetoka
life: ambulance ambulanz- ambulensi krankenwagen rettungswagen rettungsdienst notarzt notaufnahme pronto_soccorso
  samu paramedic emergency_room gari_la_wagonjwa
life: shock schlag scossa choc decharge ~pigwa ~rushwa + electric electrical electricity strom elettric- corrente
  elektrisch- electrique courant umeme stima
life: electrocut- stromschlag folgorat- struck_by_lightning blitz_getroffen
life: gefallen gesturzt + auf_mich auf_ihn auf_meinen_mann auf_meine_frau auf_mein_kind auf_meinen_sohn
  auf_meine_tochter
life: fell_on falls_on fallen_on caduto_su caduta_su caduto_addosso gefallen_auf tombe_sur ~angukia + SOMEBODY
  CHILD FAMILY ME / THING
life: jump jumping buttarsi springen sauter ~ruka + roof balcony window tetto balcone finestra dach balkon fenster
  toit balcon fenetre ghorofani
life: FELL + HIGH / leaf leaves picture THING
life: crollat- ecroule effondre eingesturzt caved_in ~poromoka + SOMEBODY FAMILY CHILD HOUSE HIGH / price
life: kicked calciat- getreten coup_de_sabot piga_teke ~piga_teke + donkey horse cow asino cavallo esel pferd kuh
  ane cheval vache punda farasi ng_ombe
life: hit hits kicked banged bumped smashed cracked split sbattut- sbatte batt- gestossen angeschlagen
  aufgeschlagen cogne cognee cogner heurte ~gonga ~jigonga ~pasuka + head testa kopf tete kichwa skull
life: accident incidente incidenti unfall verungluckt ajali crash crashed run_over ran_over hit_by investito
  investita uberfahren renverse_par / insurance booked course
life: snake serpent- serpe vipera schlange schlangen nyoka cobra mamba scorpion- skorpion nge + BIT HOUSE bed
  bathroom toilet shower letto bagno bett bad lit douche kitanda kitandani choo chooni / do_they are_there
  do_snakes ci_sono gibt_es
life: dizzy lightheaded faint confused schwindlig schwindelig gira_la_testa capogir- vertige vertiges
  tete_qui_tourne tete_tourne kizunguzungu + sweating sweat heat sun sudare sudo caldo sole schwitze schwitzen
  hitze sonne transpire transpirer chaleur soleil jasho joto jua
life: schlangenbiss snakebite hitzschlag heatstroke heat_stroke sunstroke colpo_di_calore coup_de_chaleur
  drunk_too_much alcohol_poisoning

police: RAPED / seed oil fromage carotte coco
police: attacked attacking ete_attaque a_attaque ont_attaque assault- aggredit- aggredend- aggression- agress-
  angegriffen uberfall- mugged mugging mugger harass- harcel- molest- groped groping grabbed_me grabbed_my
  grabbed_her touched_my touched_me locked_me touching_me palpegg- begrapscht belastigt angefasst attouchement-
  ~shambulia ~shambuliwa ~nishambulia ~vamia ~vamiwa ~nivamia ~nyanyasa ~ninyanyasa ~nishika / heart are_there
police: attack attacking attacca angriff attaque + ME SOMEBODY ANIMAL HOUSE / heart training buffet food breakfast
  panic hunger
police: hurting beats beating hitting kicking picchia schlagt verprugelt frappe bat ~piga + CHILD FAMILY / simu
  picha eggs
police: hinter_mir_her hinter_uns_her is_after_me are_after_us chasing_me chasing_us chases_me lauft_mir_nach
  jagt_mich mi_rincorr- ci_rincorr- me_poursuit me_poursuivent nous_poursuit ananikimbiza wananikimbiza
police: creepy inappropriate + CHILD FAMILY ME
police: bum butt ass breast breasts hintern po busen sedere culo seno fesses seins makalio matiti + touch- grab-
  hand angefasst gefasst mano mani toccat- main mains touche ~shika ~gusa
police: hinterher nach + lauft_uns lauft_mir
police: hinterher + lauft laufen rennt rennen folgt geht schleicht + uns mir jemand einer typ typen mann / ANIMAL
police: preso_un_pugno punched_me FOLLOWS / ANIMAL instagram facebook tiktok page account asking_for_money
  asking_money ask_for_money begging beggar chiede_soldi chiedono_soldi bettel- will_geld demande_de_l_argent
  demandent_de_l_argent mendi- anaomba_pesa wanaomba_pesa
police: kill_me kill_us kill_him kill_her uccidermi ucciderci ammazzarmi ammazzare mich_umbringen uns_umbringen
  me_tuer nous_tuer ~niua ~tuua / njaa joto hunger
police: threat threaten threatened threatening minacc- bedroht bedrohen droht menace menacee menacent ~tisha
  ~nitisha ~tishia ~nitishia ~mtishia
police: mich_schlagen hits_me hit_me hitting_me beats_me beat_me beating beaten punched slapped kicked_me hurts_me
  hurting_me picchi- mi_ha_colpit- schlagt_mich mich_geschlagen schlagt_sie schlagt_seine verprugelt prugelt
  geprugelt me_frappe me_bat a_frappe a_frappee frappe_ma frappe_sa tabass- ~nipiga ~mpiga ~tupiga ~pigwa / simu
  picha deki pasi rangi muhuri eggs sole donkey punda nani mechi goli
police: knife knives coltello coltelli messer couteau couteaux kisu ana_panga machete pistol gun pistola pistole
  waffe fusil arme bunduki + SOMEBODY thief robber attack threat- has_a ha_un con_un hat_ein mit_einem a_un
  avec_un ana wana mwizi ladro dieb voleur fight at_my / fish kitchen bread sharpen sharpened sharp chef cutlery
  fork dive diver pesce pane cucina fisch brot kuchenmesser scharf schleifen poisson pain cuisine samaki mkate
  jikoni water toy glue massage WISH
maybe police: knife knives coltello coltelli messer couteau couteaux kisu / fish kitchen pesce cucina fisch
  sharpening sharpen huitres ostriche austern oyster cuisine jikoni bread brot pane pain suisse swiss carry
  allowed WISH
maybe police: gun guns gunman gunmen gunshot gunfire shots_fired shooting shooter rifle sparat- sparano sparando
  spari schuss schusse schiesst schiesserei geschossen angeschossen coup_de_feu coups_de_feu tire_sur fusillade
  bunduki bastola risasi / kalamu shop water glue top heat massage star photo film movie spray toy cannon fort
  museum WISH
police: stabbed stabbing stabs accoltell- niedergestochen abgestochen erstochen poignard- ~chomwa_kisu ~dungwa_kisu
police: someone somebody stranger qualcuno jemand quelquun mtu + took taken grabbed preso portato mitgenommen
  emmene pris ~chukua + CHILD / photo picture
police: kidnap- abduct- hostage rapit- rapiment- sequestr- entfuhr- geisel enlevement otage ~tekwa ~teka / risk
police: enleve enlevee + CHILD FAMILY
police: burglar burglary burgled broke_in has_broken_in have_broken_in breaking_in breaks_in break_in broken_into
  broke_into door_forced forced_open sfondat- forzat- aufgebrochen force_la_porte defonce breaking_into break_into
  intruder robbers ladr- svaligiat- svaligiando scassinat- effrazione einbruch einbruche einbrecher eingebrochen
  einbrechen cambriol- effraction mwizi wezi majambazi jambazi ~vunja_mlango ~vunja_nyumba / shoes are_there bars
  grille grilles gitter inferriat- barreaux
police: SOMEBODY stranger on + trying_to tries_to forcing cercando_di cerca_di cercano_di versucht essaie essaye
  ~jaribu_ku + HOUSE get_in enter entrare reinzukommen entrer kuingia
police: man guy someone somebody stranger uomo tizio qualcuno mann typ jemand homme type quelquun inconnu mtu
  jamaa + locked_me wont_leave in_my_room in_our_room in_my_house in_our_house at_my_door at_our_door on_my_door
  on_our_door at_my_window klopft knocking_at knocking_on bussa bussano frappe_a_ma frappe_a_notre ~gonga
  outside_my in_camera nella_mia in_meinem_zimmer in_unserem_zimmer dans_ma_chambre dans_notre_chambre
  chumbani_kwangu ~ingia_ndani / massage clean cleaning
police: someone somebody stranger qualcuno jemand quelquun mtu + entering entered entrando entrat- entre
  eingedrungen bricht ~ingia + HOUSE bei_uns chez_nous
police: stranger intrus- sconosciut- fremder unbekannter inconnu mgeni_nisiyemjua + in_my in_our in_the outside
  in_casa im_haus vor_der dans_la ndani HOUSE / things food people
maybe police: stole stolen stealing steals / deal beauty show hearts a_steal steal_of
police: THING + stolen
police: murder- ermordet assassin- ~uawa / mystery spaghetti pasta
police: THING + and_ran ran_off ran_away runs_off scappat- weggerannt abgehauen enfui partis_avec ~kimbia_na
police: ROBBED / are_there will_i will_we wird_man thief_of insurance deal beauty show under daylight hearts
  oiseau avion papillon
maybe police: police polizia polizei polisi carabinieri gendarmerie gendarmes commissariat / trouble_with
  problemi_con arger_mit ennuis_avec problemes_avec weed joint joints marijuana cannabis gras kiffen erba canna
  canne spinello fumare fumer herbe bangi passport pass papers ausweis reisepass passaporto documenti passeport
  papiers pasipoti kitambulisho costume pay bribe bribes fined can_the may_the check_my search_my searches_my
  stops_me stop_me durchsuch- kontrollier- fouill- perquis- mi_ferma ci_ferma mi_controll- m_arrete anhalt
  anhalten schmiergeld bussgeld multa tangente mazzetta amende bakchich rushwa hongo faini wants_money want_money
  wants_cash want_cash will_geld will_bargeld wollen_geld vuole_soldi vuole_contanti vogliono_soldi
  veut_de_largent anataka_pesa wanataka_pesa
police: let_go lets_go lasst lasse lascia lacher lache ~achilia + NOT + ME him her
police: scared afraid frightened terrified paura angst peur ~ogopa ~namwogopa ~mwogopa + him them husband man guy
  boyfriend lui marito uomo ihm mann mari homme mume / dark water boat
police: violence violenza gewalt ukatili violent domestic_abuse missbrauch- abus- fighting fight_outside rissa
  schlagerei bagarre ~pigana ugomvi / bull film movie

missing: CHILD FAMILY + dement- demenz alzheimer- + weg gone lost left wander- sparit- scappat- parti partie
  disparu- ametoweka
missing: CHILD FAMILY + si_e_perso si_e_persa si_sono_persi e_sparit- got_lost is_lost hat_sich_verlaufen
  s_est_perdu s_est_perdue s_est_egare / dog cat hund katze cane gatto chien chat
missing: CHILD FAMILY + missing vanish- disappear- lost ran_away wandered_off wandered_away gone weggelaufen
  allontanat- ~toroka scompars- sparit- smarrit- perso persa persi verschwunden ist_weg sind_weg verloren
  verlaufen disparu- perdu perdue ~potea ~poteza ~mpoteza ~toweka / THING world city weight dog cat job weekend
  bet legs teeth interest track pain_perdu
missing: CHILD FAMILY + NOT + RETURNED / THING shop restaurant hotel food something want school
alone missing: looking searching cerc- such- cherch- ~tafuta + son daughter my_child my_kids figli- sohn tochter
  mein_kind fils fille mon_enfant mtoto mwana- binti
missing: non_lo_vedo_piu non_la_vedo_piu le_vois_plus la_vois_plus cant_see_him_anymore cant_see_her_anymore
  seh_ihn_nicht_mehr seh_sie_nicht_mehr sehe_ihn_nicht_mehr sehe_sie_nicht_mehr nicht_zuruckgekommen non_torna_piu
  pas_rentre pas_rentree didnt_come_back_from hasnt_come_back_from nicht_mehr_da haonekani hawaonekani hajarudi
  hawajarudi simwoni simuoni hatumwoni hajulikani_alipo missing_person vermisst

hurt: CHILD little_one le_petit la_petite der_kleine die_kleine il_piccolo la_piccola + ate eaten swallowed
  mangiat- ingoiat- gegessen mange avale amekula amemeza + flower plant berry berries mushroom fiore pianta bacca
  bacche fungo blume pflanze beere beeren pilz fleur plante baie baies champignon ua mmea tunda_la_mwitu uyoga
hurt: FAMILY CHILD + FELL dropped_to / love asleep behind ill pregnant THING
hurt: BODY BONE + broke broken breaks sticking_out fractur- snapped dislocated rott- frattur- spezzat- slogat-
  lussat- gebrochen gebrochenes gebrochener ausgekugelt verstaucht casse cassee deboite foule foulee ~vunjika
  ~vunja ~teguka / heart table chair clock bed sofa desk tavolo sedia letto tisch stuhl lit chaise kiti viti
  kitanda meza kochi madawati THING
hurt: SWOLLEN + BODY + fast quick ANIMAL subito schnell vite haraka
hurt: knochenbruch beinbruch armbruch frattura fracture broken_bone
hurt: BURNS boiling_water hot_oil + BODY CHILD FAMILY ME / calories incense
hurt: scalded scalding burned_by burnt_by scottatura verbrennung verbruht verbruhung brulure ustione ustioni
hurt: cut cuts slashed gash gashed deep_cut tagliat- taglio geschnitten aufgeschnitten schnittwunde schnitt coupe
  coupee entaille ~katwa ~jikata ~kata + vein vene pulsadern veines BODY deep profond- tief / hair nails dress
  chips fries fruit
hurt: ate eaten mangiato gegessen a_mange amekula nimekula + rash hives red_spots swollen macchie_rosse orticaria
  ausschlag rote_flecken boutons plaques_rouges urticaire vipele
hurt: have_malaria got_malaria ho_la_malaria avere_la_malaria habe_malaria hab_malaria ai_le_palu ai_le_paludisme
  nina_malaria ana_malaria is_hurt are_hurt got_hurt badly_hurt hurt_himself hurt_herself fatto_male fatta_male
  est_fait_mal wehgetan severe_pain terrible_pain dehydrat- nimejikata amejikata stitches stepped_on trod_on
  hook_in nail_in nail_through glass_in wound wounded injured injury injuries ferito ferita feriti ferite verletzt
  verletzte verletzung wunde blesse blessee blessure ~umia ~jeruhiwa jeraha majeruhi
hurt: ANIMAL + BIT stepped trod pestat- getreten marche_sur ~kanyaga / do_they does_it do_the free cafe ice_cream
hurt: something_bit something_stung something_bite qualcosa_mi_ha stung gestochen gebissen mordu mordue ~gongwa_na
  bit_me bit_my bitten bite_me stung_by dogbite hundebiss / mosquito mosquitoes mucken moustiques mbu
hurt: vomit- throwing_up throws_up threw_up diarrh- diarre- erbrich- erbrochen durchfall ubergibt vomi ~tapika
  ~harisha + CHILD / BOAT crossing traversee baharini seasick seasickness mal_di_mare seekrank mal_de_mer always
  sempre immer toujours sitter dry seche altalena
hurt: fever febbre fieber fievre homa + CHILD + high alta hohes hoch forte kali 39 40 41 convuls- / sitter

help: LOST_NOW + DARK battery akku batteria batterie chaji
alone lost: lost im_lost where_am_i where_are_we dove_sono dove_siamo wo_bin wo_sind perdu perdue perso persa
  verloren ~potea niko_wapi tuko_wapi ou_suis_je ou_sommes
lost: NOT sioni + find found trovo ritrovo troviamo finde finden trouve trouvons retrouve sioni ~ona + house home
  hotel guesthouse way street lane casa albergo pensione strada haus unterkunft weg maison chemin rue nyumba
  nyumbani njia hotelini / buy rent room cheap
lost: lost perso persi persa verirrt verlaufen perdu perdue ~potea + lanes alley town dark night street fort
  vicoli vicolo buio gassen altstadt dunkel ruelle ville nuit vichochoroni gizani mjini / THING tour city ruins
lost: im_lost am_lost were_lost we_are_lost got_lost lost_my_way lost_our_way no_idea_where_i keine_ahnung_wo
  aucune_idee_ou non_ho_idea_di_dove dont_know_where_i dont_know_where_we find_my_way find_our_way way_back_to
  mi_sono_pers- ci_siamo_pers- sono_persa sono_perso siamo_persi non_so_dove_sono verlaufen verirrt
  weiss_nicht_wo_ich suis_perdu- sommes_perdus sais_pas_ou_je nimepotea tumepotea nimepoteza_njia tumepoteza_njia
  sijui_niko / THING CHILD book tour

alone life: snake nyoka schlange serpente serpent / are_there gibt_es y_a_t_il
alone help: help hlp save save_me sos aiuto aiuti aiutat- aiutami aiutaci salvat- salvami hilf helft helfen sauvez
  hilfe aide aidez secours soccorso msaada saidia nisaidie tusaidie emergency emergencies emergenza emergenze
  notfall notruf urgence dharura danger pericolo gefahr hatari rescue rettung rette rettet okoa uokoaji niokoe
  niokoeni tuokoe scared afraid paura angst peur ~ogopa attack trapped locked_in 112 999 911 110 113 115 117 118
  119 1190 1195 1199 000
help: help aiuto hilfe aide secours msaada + screaming screams shouting yelling calling crying grida urla chiede
  schreit ruft crie hurle kelele ~lia
help: in_danger in_trouble in_difficolta sind_in_not ist_in_not in_schwierigkeiten en_difficulte en_detresse
  in_pericolo in_gefahr en_danger hatarini au_secours help_me_help nisaidieni tusaidieni niokoeni terrorists
  terrorist_attack riot earthquake erdbeben terremoto tremblement_de_terre tsunami tetemeko / get_in_trouble
  will_i risk risch- zone
help: trapped stuck locked_in bloccat- chius- eingesperrt eingeschlossen gefangen coince coincee enferme enfermee
  ~fungiwa ~kwama + lift elevator rubble under room bathroom toilet ascensore bagno macerie aufzug bad toilette
  ascenseur decombres choo chooni chumbani / window key zip
`;
