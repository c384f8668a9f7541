/**
 * What people wish to eat, book, hire or buy, as they ask for it, and what is of that kind. The questions are written
 * as in `asked.ts`; what fits is told by the category, the kind and the name of a listing, or by what a business is.
 */

export interface Wish {
  asked: string;
  /** What it may have, or not: these words have to be said of it. */
  having?: string;
  cats: string;
  /** Without it all of these categories. */
  is?: RegExp;
  /** Those who do it are shown, and not each thing that they sell. */
  shops?: true;
  /** Under which service people of the town can be hired for it. */
  hire?: string;
  /** What may be asked next. */
  next?: 'Show all food' | 'Join an open sail (split cost)';
}

const food = { cats: 'food', shops: true, next: 'Show all food' } as const;
const sea = { cats: 'experience transport', next: 'Join an open sail (split cost)' } as const;
const trade = { cats: 'service', shops: true } as const;
const shop = { cats: 'shop', shops: true } as const;

export const WISHES = {
  eat: {
    ...food,
    asked: `where can i eat, restaurant, dinner tonight, lunch, table for four, book a table, somewhere for dinner, hungry, order food, where do locals eat, eat cheap,
      wo kann man essen, abendessen, mittagessen, tisch für vier, hunger, restaurant, dove mangiare, cena stasera, pranzo, ristorante, tavolo per quattro, où manger, dîner ce soir, déjeuner, table pour quatre,
      wapi kula, chakula cha jioni, chakula cha mchana, nina njaa, mgahawa, hoteli ya chakula,
    anywhere to eat, what is good to eat here, grilled fish, ice cream, supper, bite to eat, eat with a view, takeaway, what is open for lunch, lokal, imbiss, etwas essen, abends essen, wo gibts fisch, trattoria, mangiare qualcosa, mangiare pesce, gelato, cenare, manger quelque chose, manger du poisson, glace, souper, table avec vue, kula samaki, chakula kizuri, njaa,
    typical dish, kids menu, samosas, vegan samosas, local food to try, typisches gericht, spezialität, kinderkarte, piatto tipico, specialità, menu bambini, plat typique, spécialité, menu enfant, chakula cha kienyeji,
    italian restaurant, indian restaurant, barbecue on the beach, how late can we order, italienisches restaurant, ristorante italiano, restaurant italien, grillen am strand, bonne pizza,
    dinner on the beach for an anniversary, three course dinner, candlelight dinner, siamo vegetariani`,
    having: `seafood, lobster, octopus, crab, prawns, fish, pizza, pasta, burger, curry, biryani, rice, vegetarian, vegan, halal, romantic, rooftop, sea view, swahili food, street food,
      hummer, languste, fisch, vegetarisch, aragosta, pesce, gamberi, vegetariano, langouste, poisson, crevettes, fruits de mer, végétarien, kamba, pweza, samaki, pilau, biriani, wali`,
  },
  breakfast: {
    ...food,
    is: /cafe|bakery|breakfast/,
    asked: `breakfast, brunch, frühstück, colazione, petit déjeuner, kifungua kinywa, staftahi`,
  },
  coffee: {
    ...food,
    is: /cafe|bakery/,
    asked: `coffee, best coffee, cafe, cappuccino, cake, tea, kaffee, café, kuchen, caffè, torta, bar per un caffè, gâteau, kahawa, chai, keki,
    espresso, iced coffee, juice, smoothie, milkshake, saft, eiskaffee, succo, frullato, jus, kahawa tamu, juisi,
    something sweet, fresh juice, frischer saft, etwas süßes, succo fresco, qualcosa di dolce, jus frais, quelque chose de sucré`,
  },
  bakery: {
    ...food,
    is: /bakery/,
    asked: `bakery, bread, birthday cake, bäckerei, brot, panetteria, pane, forno, boulangerie, acheter du pain, baguette, mkate,
    cookies, pastries, sweets, kekse, süßigkeiten, biscotti, dolci, pâtisserie, gâteaux, maandazi,
    who bakes a cake, wer backt einen kuchen, torta di compleanno, chi fa una torta, gâteau d anniversaire, keki ya siku ya kuzaliwa,
    torte zum geburtstag, torte, kuchen backen`,
  },
  sleep: {
    cats: 'stay',
    asked: `hotel, room for tonight, where can we sleep, place to stay, guest house, villa, need a house for nine people, cheap room, bed for one night, hostel, apartment, resort, bungalow, how much is a night, can we sleep there,
      zimmer, unterkunft, übernachten, ferienhaus, wo schlafen, camera, dove dormire, alloggio, casa vacanze, albergo, chambre, où dormir, hébergement, une nuit, chumba, pa kulala, hoteli, malazi, nyumba ya wageni, vyumba,
    accommodation, lodge, airbnb, somewhere to stay tonight, cheap place to sleep, beach house, room with a view, pension, bett, günstiges zimmer, haus für sechs, posto letto, stanza, casa per sei persone, pensione, maison d hôtes, lit pour la nuit, logement, pa kulala leo, chumba cha bei rahisi,
    quiet room by the sea, room with air con, chambre avec clim, stanza silenziosa, ruhiges zimmer am meer, two beds, zwei einzelbetten,
    was kostet eine nacht, quanto costa una notte, combien coûte une nuit, bei ya usiku mmoja,
    unterkunft am strand, ruhige unterkunft, alloggio sulla spiaggia, logement à la plage, avete camere, haben sie zimmer, avez vous des chambres`,
    having: `pool, kitchen, garden, air con, piscina, piscine, clim`,
  },
  sail: {
    ...sea,
    is: /\b(?:sail|sunset|boats)\b/,
    asked: `dhow trip, sailing, sunset sail, sunset cruise, boat trip, sail for four, private sail, romantic boat trip, sailing course, segeln, bootsausflug, sonnenuntergang segeln, gita in barca, barca a vela, giro in dhow, corso di vela, sortie en bateau, voile, cours de voile, balade en boutre, safari ya jahazi, kusafiri kwa tanga, jahazi,
    go out on a dhow, sail at sunset, moonlight sail, dinner on a boat, propose at sunset, segelboot, auf einem dhow, uscire in barca, cena in barca, sortir en mer, dîner sur un bateau, kwenda baharini, safari ya machweo,
    hire a dhow for a wedding, jahazi kwa harusi, dhow mieten, noleggiare un dhow, louer un boutre,
    two seats on the sunset boat, plätze auf dem boot`,
  },
  fishing: {
    ...sea,
    is: /fishing/,
    asked: `fishing, sport fishing, go fishing, deep sea fishing, sailfish, fishing charter, angeln, hochseeangeln, andare a pesca, pesca d altura, aller pêcher, pêche au gros, kuvua samaki, uvuvi,
    catch a tuna, marlin, fishing with locals, fisch fangen, fischen gehen, pescare, tonno, pêcher, thon, kwenda kuvua,
    fishing with my son, gita di pesca, sortie de pêche, angelausflug`,
  },
  snorkel: {
    ...sea,
    is: /snorkel/,
    asked: `snorkelling, snorkel, diving, coral reef, scuba, see fish underwater, schnorcheln, tauchen, riff, snorkeling, immersioni, barriera corallina, plongée, masque et tuba, récif, kuzamia, matumbawe,
    see corals, rent a mask and fins, flossen und maske, korallen sehen, maschera e pinne, vedere i coralli, masque et palmes, voir les coraux`,
  },
  dolphins: {
    ...sea,
    is: /dolphin/,
    asked: `dolphins, swim with dolphins, see dolphins, whales, delfine, wale, delfini, nuotare con i delfini, dauphins, nager avec les dauphins, pomboo`,
  },
  turtles: {
    ...sea,
    is: /turtle/,
    asked: `turtles, turtle hatching, see turtles, schildkröten, tartarughe, voir des tortues, kasa,
    where do turtles nest, schildkröten schlüpfen, nidi di tartarughe, nids de tortues, mayai ya kasa`,
  },
  mangroves: {
    ...sea,
    is: /mangrove|kayak/,
    asked: `mangroves, kayak, canoe, paddle, mangroven, kajak, mangrovie, kayak, canoa, mangroves en canoë, pirogue, mikoko, mtumbwi,
    paddle board, sup, stand up paddle`,
  },
  kite: {
    cats: 'service experience',
    is: /kite/,
    asked: `kitesurfing, kite lessons, windsurf, surfing, surf lessons, kitesurf, kitesurfen, surfen, cours de kite, wimbi`,
  },
  swimLesson: {
    cats: 'service experience',
    is: /swimming/,
    hire: 'trainer',
    asked: `learn to swim, swimming lessons, schwimmkurs, schwimmen lernen, corso di nuoto, cours de natation, kujifunza kuogelea,
    who teaches my son to swim, mein kind kann nicht schwimmen, insegnare a nuotare, apprendre à nager à mon fils, kufundisha kuogelea, hajui kuogelea`,
  },
  islands: {
    ...sea,
    is: /island|kiwayu|pate|sandbank/,
    asked: `island hopping, trip to the islands, day trip, sandbank, excursion, inselhopping, tagesausflug, sandbank, gita alle isole, escursione, excursion aux îles, safari ya visiwa,
    how do i visit kiwayu, visit pate, ausflug nach pate, visitare kiwayu, visiter pate, kutembelea pate`,
  },
  todo: {
    cats: 'experience history',
    asked: `what can we do, things to do, what is there to do, whats there to do, something fun, what to see, sights, what to visit, tour of the old town, what to do when it rains, activities, where should we go, bored,
      was kann man machen, sehenswürdigkeiten, was unternehmen, was tun bei regen, cosa fare, cosa vedere, cosa visitare, cosa si può fare, que faire, que voir, que visiter, quoi faire quand il pleut, la kufanya, kufanya nini, vivutio,
    what do you recommend, most beautiful beach, which beach is best, hikes, hiking, birdwatching, walks, culture, spaziergang, wandern, schönster strand, mir ist langweilig, passeggiata, spiaggia più bella, mi annoio, promenade, plus belle plage, randonnée, je m ennuie, matembezi, pwani nzuri zaidi, sehemu za kutembelea,
    what should i not miss, meet locals, rainy day with grandma, ideas for a free day, must see, something for a rainy day, regentag, was darf ich nicht verpassen, einheimische treffen, da non perdere, giorno di pioggia, conoscere gente del posto, à ne pas manquer, jour de pluie, rencontrer des habitants, kukutana na wenyeji,
    quiet beach, quietest beach, ruhiger strand, spiaggia tranquilla, plage calme, pwani tulivu,
    which islands are worth it, is it worth going, quiet place to read, birds, vögel, uccelli, oiseaux, ndege wa porini, welche inseln lohnen sich, vale la pena, est ce que ça vaut le coup`,
  },
  museum: {
    cats: 'history',
    is: /museum|fort\b/,
    asked: `museum, museums, old things to see, museen, musei, musées, makumbusho,
    museum ticket price, entrance fee of the museum, how much is the museum, eintritt museum, biglietto del museo, prix d entrée du musée, kiingilio cha makumbusho,
    was kostet das fort, entrance to the fort, entrare al museo, entrer au musée, eintritt,
    what do i pay in the fort, im fort zahlen, keys to the museum,
    tiketi ya makumbusho`,
  },
  guide: {
    cats: 'service experience',
    is: /guide|alley walk|door walk/,
    hire: 'guide',
    asked: `guide, tour guide, guided walk, old town tour, someone to show us around, stadtführung, führer, stadtrundgang, guida turistica, visita guidata, guide touristique, visite guidée, kiongozi wa watalii, mwongoza watalii,
    local guide, someone who knows the old town, einheimischer führer, guida locale, guide local, mtu wa kututembeza,
    guide who speaks french, guide qui parle français, guida che parla italiano, guide der deutsch spricht`,
  },
  boatBuilders: {
    cats: 'experience',
    is: /dhow builders/,
    asked: `see how boats are built, dhow builders, boat yard visit, bootsbauer besuchen, vedere costruire le barche, voir construire des bateaux, kuona majahazi yakijengwa`,
  },
  cooking: {
    cats: 'experience',
    is: /\bcook\b/,
    hire: 'cookclass',
    asked: `cooking class, learn to cook, cooking lesson, kochkurs, kochen lernen, corso di cucina, lezione di cucina, cours de cuisine, kujifunza kupika, darasa la mapishi,
    learn local cooking, apprendre la cuisine, cucina locale imparare, hiesige küche lernen`,
  },
  yoga: {
    cats: 'experience service',
    is: /yoga/,
    hire: 'trainer',
    asked: `yoga, yoga class, pilates, meditation, yogastunde, lezione di yoga, cours de yoga,
    gym, fitness, personal trainer, fitnessstudio, palestra, salle de sport, mazoezi,
    sunrise yoga, yoga bei sonnenaufgang`,
  },
  massage: {
    cats: 'service experience',
    is: /massage|\bspa\b/,
    hire: 'massage',
    asked: `massage, spa, wellness, back massage, massaggio, benessere, massagen, masaji, kukandwa`,
  },
  henna: {
    cats: 'experience service',
    is: /henna/,
    hire: 'henna',
    asked: `henna, henna for my hands, henna tattoo, hina, henné, hennè`,
  },
  hair: {
    ...trade,
    is: /\bhair/,
    asked: `hairdresser, braids, haircut for women, hair salon, blow dry, friseurin, zöpfe flechten, parrucchiera, messa in piega, treccine, coiffeuse, tresses, msusi, kusuka nywele, saluni,
    my girlfriend wants braids, haare flechten, zöpfe, fare le trecce, tresser les cheveux, kusukwa`,
  },
  barber: {
    ...trade,
    is: /barber/,
    asked: `barber, beard, haircut, friseur, bart, haare schneiden, barbiere, taglio di capelli, barbier, coiffeur, barbe, kinyozi, kunyoa,
    cut my hair, shave, haarschnitt, rasieren, parrucchiere per uomo, tagliare i capelli, couper les cheveux, rasage, kukata nywele`,
  },
  beauty: {
    ...trade,
    is: /beauty|nails|makeup/,
    asked: `manicure, pedicure, nails, make up artist, beauty salon, maniküre, nägel, kosmetik, unghie, estetista, trucco, ongles, maquillage, kucha, urembo`,
  },
  tailor: {
    ...trade,
    is: /tailor/,
    hire: 'tailor',
    asked: `tailor, sew a dress, fix my trousers, mend my shirt, zipper broken, schneider, hose kürzen, kleid nähen, sarto, sarta, accorciare i pantaloni, couturier, retoucher un pantalon, fundi cherehani, kushona nguo,
    mend my dress, button came off, torn shirt, kleid flicken, knopf ab, bottone staccato, vestito strappato, bouton arraché, robe déchirée, nguo imechanika, kifungo,
    fix a zip, reißverschluss, cerniera rotta, fermeture éclair, zipu,
    have a dress made, farmi fare un vestito, kleid machen lassen, faire faire une robe`,
  },
  cobbler: {
    ...trade,
    is: /cobbler/,
    asked: `shoe repair, my sandals broke, cobbler, schuster, schuhe reparieren, sandale kaputt, calzolaio, sandali rotti, cordonnier, réparer mes sandales, fundi viatu, kiatu kimekatika`,
  },
  laundry: {
    ...trade,
    is: /laundry/,
    hire: 'laundry',
    asked: `laundry, wash our clothes, washing by tomorrow, dry cleaning, ironing, launderette, wäsche waschen, wäscherei, reinigung, lavanderia, lavare i vestiti, bucato, laverie, laver le linge, blanchisserie, dobi, kufua nguo,
    iron my shirts, clean my shoes and clothes, dirty clothes, washing machine, hemden bügeln, waschmaschine, schmutzige wäsche, stirare una camicia, lavatrice, panni sporchi, repasser une chemise, machine à laver, linge sale, kupiga pasi, nguo chafu, kufuliwa nguo,
    laver nos vêtements, laver des vêtements, lavare le magliette`,
  },
  babysitter: {
    ...trade,
    is: /babysitter|childcare/,
    hire: 'babysitter',
    asked: `babysitter, nanny, someone to watch the kids, childcare, kindermädchen, kinderbetreuung, jemand der auf die kinder aufpasst, tata, qualcuno che guardi i bambini, baby sitter, nounou, garde d enfants, yaya, mlezi wa mtoto,
    somebody to look after my daughter, watch my baby on saturday, auf meine tochter aufpassen, abends auf die kinder aufpassen, badare a mia figlia, guardare il bambino, garder ma fille, garder mon bébé, kuangalia mtoto wangu, mtu wa kulea`,
  },
  cleaner: {
    ...trade,
    is: /househelp|cleaning/,
    hire: 'househelp',
    asked: `house girl, cleaner, cleaning lady, maid, house help, housekeeper, putzfrau, haushaltshilfe, reinigungskraft, donna delle pulizie, colf, femme de ménage, aide ménagère, msaidizi wa nyumbani, dada wa kazi, mtu wa usafi`,
  },
  cook: {
    ...trade,
    is: /services cook/,
    hire: 'cook',
    asked: `private chef, a cook for our house, someone to cook for us, chef, koch für unser haus, privatkoch, cuoco a domicilio, cuoca privata, cuisinier à domicile, mpishi,
    someone who cooks for us tonight, qualcuno che cucini per noi, jemand der für uns kocht, quelqu un qui cuisine pour nous, mtu wa kutupikia`,
  },
  gardener: {
    ...trade,
    is: /gardener/,
    hire: 'gardener',
    asked: `gardener, somebody for the garden, gärtner, giardiniere, jardinier, mtunza bustani`,
  },
  watchman: {
    ...trade,
    is: /security/,
    asked: `night watchman, security guard, askari, wachmann, guardiano, gardien, mlinzi`,
  },
  vet: {
    ...trade,
    is: /\bvet\b/,
    asked: `vet, my cat is sick, my dog is ill, my goat is ill, veterinarian, tierarzt, katze krank, veterinario, gatto malato, cane malato, vétérinaire, chat malade, daktari wa mifugo, mbuzi mgonjwa, paka mgonjwa,
    goat isnt eating, cow is ill, ziege frisst nicht, capra malata, chèvre malade, mbuzi hali,
    cow doctor, daktari wa ng ombe, tierklinik`,
  },
  petCare: {
    ...trade,
    is: /services pets/,
    asked: `feed my cat while i am away, dog sitter, walk my dog, katze füttern, hundesitter, dog sitter, garder mon chat`,
  },
  electrician: {
    ...trade,
    is: /electrician/,
    hire: 'fundi',
    asked: `electrician, fix the light, socket broken, wiring, elektriker, steckdose kaputt, elettricista, presa rotta, électricien, fundi umeme, fundi wa umeme, fundi stima,
    light doesnt work, fuse, lampe geht nicht, sicherung, luce non funziona, la lampe ne marche pas, taa haiwaki`,
  },
  plumber: {
    ...trade,
    is: /plumb/,
    hire: 'fundi',
    asked: `plumber, toilet is broken, toilet blocked, leaking tap, no water in the house, shower broken, klempner, toilette verstopft, wasserhahn tropft, kein wasser, idraulico, bagno intasato, perdita d acqua, plombier, toilettes bouchées, fuite d eau, fundi bomba, fundi wa maji, bomba linavuja, choo kimeziba,
    shower doesnt drain, pipe burst, rohrbruch, dusche kaputt, doccia rotta, douche cassée, bomba limepasuka,
    the tap drips, tropfender hahn, il rubinetto perde, robinet qui goutte`,
  },
  carpenter: {
    ...trade,
    is: /carpenter/,
    asked: `carpenter, furniture made to order, fix a door, build shelves, schreiner, tischler, möbel, falegname, mobili su misura, menuisier, meubles, seremala, fundi mbao,
    repair my door, window is broken, tür reparieren, fenster kaputt, porta rotta, finestra rotta, réparer ma porte, fenêtre cassée, mlango umevunjika, dirisha limevunjika`,
  },
  builder: {
    ...trade,
    is: /mason|roofer/,
    asked: `mason, builder, roof is leaking, roofer, plaster, maurer, dach undicht, dachdecker, muratore, il tetto perde, maçon, toit fuit, mwashi, fundi wa nyumba, paa linavuja`,
  },
  painter: {
    ...trade,
    is: /painter/,
    asked: `painter for my house, paint the room, maler, zimmer streichen, imbianchino, peintre en bâtiment, fundi rangi, kupaka rangi,
    paint my boat, boot streichen`,
  },
  welder: {
    ...trade,
    is: /welder/,
    asked: `welder, welding, gate broken, schweißer, saldatore, soudeur, fundi wa kuchomelea`,
  },
  handyman: {
    ...trade,
    is: /fundi|handyman|repairs/,
    hire: 'fundi',
    asked: `handyman, fundi, something is broken in my house, repair man, handwerker, tuttofare, bricoleur, fundi wa nyumbani`,
  },
  cooling: {
    ...trade,
    is: /ac repair|cooling/,
    asked: `fridge repair, my fridge is broken, air con repair, air conditioner technician, kühlschrank kaputt, klimaanlage reparieren, frigo rotto, condizionatore rotto, frigo en panne, réparer la clim, friji imeharibika, fundi wa friji`,
  },
  phoneRepair: {
    ...trade,
    is: /phone repair/,
    asked: `phone repair, broken screen, my phone fell in the water, phone doesnt charge, handy reparieren, display kaputt, handy ins wasser gefallen, riparare il telefono, schermo rotto, telefono caduto in acqua, réparer mon téléphone, écran cassé, fundi simu, simu imeharibika, kioo cha simu,
    my phone is wet, phone wont turn on, new battery for my phone, cracked display, phone is dead, handy nass, handy geht nicht an, telefono bagnato, telefono non si accende, téléphone mouillé, téléphone ne s allume plus, simu imeanguka majini, simu haiwaki, simu imelowa,
    phone fell in the sea, handy ins meer gefallen, telefono caduto in mare, téléphone tombé dans la mer, simu imeanguka baharini`,
  },
  computers: {
    ...trade,
    is: /services it|computers/,
    asked: `laptop repair, computer help, my computer is broken, laptop kaputt, computer reparieren, riparare il computer, réparer mon ordinateur, kompyuta imeharibika, fundi kompyuta,
    laptop broken, repair a laptop, laptop reparieren, riparare il portatile, réparer un portable`,
  },
  printing: {
    ...trade,
    is: /print/,
    asked: `print my boarding pass, print documents, copy shop, photocopy, scan a document, bordkarte drucken, ausdrucken, kopieren, stampare, fotocopie, stampare la carta d imbarco, imprimer, photocopie, kuprinti, kuchapisha, fotokopi,
    print my ticket, print a form, ticket ausdrucken, stampare il biglietto, imprimer mon billet, kuprinti tiketi`,
  },
  photographer: {
    ...trade,
    is: /photographer/,
    hire: 'photographer',
    asked: `photographer, photo shoot, wedding photos, family photos, fotograf, fotoshooting, fotografo, servizio fotografico, photographe, séance photo, mpiga picha,
    passport photo, passfoto, fototessera, photo d identité, picha ya pasipoti`,
  },
  wedding: {
    ...trade,
    is: /event planner/,
    asked: `get married on the beach, wedding planner, birthday party, plan a proposal, organise a party, tent and chairs, heiraten am strand, hochzeit planen, geburtstagsfeier, sposarsi in spiaggia, organizzare un matrimonio, festa di compleanno, se marier sur la plage, organiser un mariage, fête d anniversaire, harusi, kuandaa sherehe,
    we want to get married, marry, engagement, birthday cake and balloons, verlobung, heiraten, wir wollen heiraten, sposarci, fidanzamento, nous marier, fiançailles, nataka kuoa, kuolewa, ndoa,
    chairs for a funeral, tent for a party, stühle mieten, noleggio sedie, location de chaises, viti vya kukodi,
    celebrate our engagement, we got engaged, he proposed, verlobung feiern, festeggiare il fidanzamento, fêter nos fiançailles`,
  },
  music: {
    ...trade,
    is: /music/,
    hire: 'musician',
    asked: `band for a party, taarab band, musicians, drummers, dj, musiker, band für die feier, musicisti, musiciens, bendi, wanamuziki, taarabu`,
  },
  translator: {
    ...trade,
    is: /interpreter/,
    hire: 'translator',
    asked: `translator, interpreter, translate a document, übersetzer, dolmetscher, traduttore, interprete, traducteur, interprète, mkalimani, mtafsiri,
    translate a letter, brief übersetzen, tradurre una lettera, traduire une lettre, kutafsiri barua,
    mtu wa kunitafsiria, somebody to translate for me`,
  },
  lessons: {
    cats: 'service experience',
    is: /swahili (?:lesson|in one)/,
    hire: 'tutor',
    asked: `learn swahili, swahili lessons, swahili teacher, suaheli lernen, swahilikurs, imparare lo swahili, corso di swahili, apprendre le swahili, cours de swahili, kujifunza kiswahili,
    speak a little swahili, ein bisschen suaheli, un po di swahili, un peu de swahili`,
  },
  tutor: {
    ...trade,
    is: /teacher/,
    hire: 'tutor',
    asked: `maths teacher for my son, tutor, homework help, nachhilfe, lehrer, ripetizioni, professeur particulier, mwalimu, tuisheni`,
  },
  porter: {
    ...trade,
    is: /porter/,
    hire: 'porter',
    asked: `porter, someone to carry our bags, carry luggage to the hotel, gepäckträger, koffer tragen, facchino, portare le valigie, porteur, porter nos valises, hamali, kubeba mizigo, mpagazi,
    help with our bags, help with luggage from the jetty, hilfe mit gepäck, aiuto con le valigie, aide avec les bagages, msaada wa mizigo`,
  },
  donkeyRide: {
    cats: 'service',
    is: /donkey taxi|donkey ride/,
    asked: `donkey ride, ride a donkey, esel reiten, giro sull asino, balade à dos d âne, kupanda punda`,
  },
  movers: {
    ...trade,
    is: /movers|cargo|donkey load/,
    asked: `move house, transport furniture, movers, send goods to the mainland, cargo, lorry, umzug, möbel transportieren, trasloco, trasportare mobili, déménagement, transporter des meubles, kuhama nyumba, kusafirisha mizigo,
    send wood to pate, kusafirisha mbao`,
  },
  driver: {
    ...trade,
    is: /tuktuk|driver/,
    asked: `taxi on the mainland, car with driver, tuk tuk, driver from mokowe, auto mit fahrer, autista, chauffeur, dereva wa gari, tuktuk`,
  },
  garage: {
    ...trade,
    is: /garage/,
    asked: `garage, car repair, flat tyre, puncture, generator repair, werkstatt, reifen platt, officina, gomma bucata, garagiste, pneu crevé, gereji, pancha,
    motorbike repair, motorrad reparieren, riparare la moto, réparer la moto, fundi wa pikipiki, fundi gari`,
  },
  boatMechanic: {
    ...trade,
    is: /mechanic/,
    asked: `outboard mechanic, boat engine broken, engine wont start, bootsmotor kaputt, außenborder, motore della barca rotto, meccanico, moteur du bateau en panne, mécanicien, injini ya boti imeharibika, fundi wa injini,
    outboard doesnt start, motor springt nicht an, il motore non parte, moteur ne démarre pas,
    mashine ya boti haiwaki, mashine ya boti`,
  },
  boatWork: {
    ...trade,
    is: /boatbuilder|sailmaker/,
    asked: `boat builder, repair my dhow, sail maker, my sail is torn, order a boat, bootsbauer, segelmacher, costruttore di barche, velaio, constructeur de bateaux, voilier, fundi wa mashua, tanga limechanika,
    my boat leaks, mein boot leckt, la mia barca perde acqua, mon bateau prend l eau, boti yangu inavuja,
    repair my surfboard, surfbrett reparieren`,
  },
  tools: {
    ...trade,
    is: /tool ?hire/,
    asked: `rent a drill, borrow a ladder, tool hire, hire a generator, bohrmaschine leihen, leiter leihen, noleggiare un trapano, scala, louer une perceuse, kukodi mashine`,
  },
  farm: {
    ...trade,
    is: /tractor|farmwork|farm work/,
    asked: `tractor, plough my field, farm workers, traktor, trattore, tracteur, trekta, kulima shamba, vibarua wa shamba`,
  },
  boatHire: {
    cats: 'transport experience',
    is: /hire|private speedboat/,
    asked: `rent a speedboat, hire a boat for the day, charter a boat, private boat, boot mieten, boot chartern, noleggiare una barca, barca privata, louer un bateau, bateau privé, kukodi boti,
    boat with a captain for tomorrow, private boat for the family, boat for the whole day, boot mit kapitän, boot für den ganzen tag, barca con capitano, affittare una barca, barca per tutto il giorno, bateau avec capitaine, bateau pour la journée, boti ya siku nzima, boti ya binafsi`,
  },
  cargoBoat: {
    cats: 'transport',
    is: /cargo/,
    asked: `cargo dhow, send cement to pate, frachtboot, nave cargo, jahazi la mizigo`,
  },
  groceries: {
    ...shop,
    is: /grocer|market stall|corner shop/,
    asked: `supermarket, groceries, grocery shop, buy food to cook, milk, baby milk, flour and oil, eggs, water bottles, snacks, supermarkt, lebensmittel, milch, eier, supermercato, alimentari, latte, spesa, supermarché, épicerie, lait, courses, duka la vyakula, unga, mafuta ya kupikia, maziwa, mayai, sukari,
    my baby needs milk, baby food, drinking water to buy, chips, chocolate, cigarettes, batteries, toothpaste, shampoo, babymilch, babynahrung, zigaretten, batterien, zahnpasta, latte per il bambino, pappa, sigarette, pile, dentifricio, lait pour bébé, dentifrice, maziwa ya mtoto, sigara, sabuni, mkate na maziwa,
    newspaper, litre of water, pillow, candles, meat, goat meat, paraffin, zeitung, kissen, kerzen, fleisch, giornale, cuscino, candele, carne, journal, oreiller, bougies, viande, nyama ya mbuzi, mafuta ya taa, mishumaa, gazeti, mto wa kulalia`,
  },
  vegetables: {
    ...shop,
    is: /market stall|vegetable/,
    asked: `market, fruit and vegetables, mangoes, fresh fruit, vegetable market, markt, obst und gemüse, mercato, frutta e verdura, marché, fruits et légumes, soko, matunda, mboga, maembe,
    mango, who sells mangoes, bananas, coconut, tomatoes, mangos, obst, frutta, verdura, fruits, légumes, nani anauza maembe, ndizi, nazi, nyanya,
    is there a market, y a t il un marché, gibt es einen markt, c è un mercato, kuna soko`,
  },
  spices: {
    ...shop,
    is: /spice/,
    asked: `spices, buy spices, vanilla, cloves, gewürze, spezie, épices, viungo, karafuu`,
  },
  cloth: {
    ...shop,
    is: /cloth shop|tailor/,
    asked: `kikoi, kanga, fabric, buy clothes, kanzu, kofia, scarf, dress, kleidung kaufen, stoff, tuch, comprare vestiti, stoffa, foulard, acheter des vêtements, tissu, nguo, kitambaa, leso,
    sun hat, where to buy a hat, t shirt, trousers, swimsuit, bikini to buy, forgot my swimsuit, shoes to buy, flip flops, hut kaufen, badehose, badeanzug vergessen, badeanzug kaufen, comprare un cappello, comprare un costume, dimenticato il costume, ciabatte, acheter un chapeau, acheter un maillot, oublié mon maillot, tongs, viatu, duka la nguo`,
  },
  carving: {
    ...shop,
    is: /woodcarver/,
    asked: `carved door, wood carving, carved chest, wooden box, woodcarver, geschnitzte tür, schnitzerei, truhe, porta intagliata, intaglio, baule, porte sculptée, sculpture sur bois, coffre, mlango wa kuchonga, nakshi,
    wooden souvenir, carved bowl, holzschnitzerei, legno intagliato, objet en bois, kinyago`,
  },
  jewellery: {
    ...shop,
    is: /silversmith|jewell?er/,
    asked: `jewellery, silver ring, earrings, necklace, silversmith, schmuck, ohrringe, ring, gioielli, orecchini, anello d argento, bijoux, bague, boucles d oreilles, vito, pete, hereni`,
  },
  baskets: {
    ...shop,
    is: /basket makers|weavers/,
    asked: `baskets, woven basket, mats, basket weaver, körbe, matte, cesti, cestini, stuoia, paniers tressés, natte, vikapu, mikeka,
    carpet, rug, mat for my room, teppich, tappeto, tapis, zulia,
    weave baskets, learn to weave, plait a hat, flechten lernen, intrecciare, tresser un panier, tapis tressé, nani anasuka mikeka, kusuka ukili`,
  },
  art: {
    ...shop,
    is: /art gallery/,
    asked: `paintings, art gallery, buy a painting, galerie, bild kaufen, quadri, galleria d arte, tableaux, galerie d art, picha za kuchora`,
  },
  books: {
    ...shop,
    is: /bookshop/,
    asked: `bookshop, buy a book, novel to read, quran, buchladen, buch kaufen, libreria, un libro, librairie, acheter un livre, duka la vitabu, kitabu, quran,
    second hand books, gebrauchte bücher, libri usati, livres d occasion`,
  },
  antiques: {
    ...shop,
    is: /antiques/,
    asked: `antiques, old furniture, antiquitäten, antiquariato, antiquités, vitu vya kale`,
  },
  hardware: {
    ...shop,
    is: /hardware/,
    asked: `hardware shop, cement, nails and screws, rope, paint, baumarkt, schrauben, seil, ferramenta, viti, quincaillerie, vis, corde, duka la vifaa, simenti, misumari, kamba ya boti`,
  },
  rentHome: {
    cats: 'realestate',
    is: /property rent/,
    asked: `house to rent by the month, rent a flat long term, apartment for six months, monthly rent, two bedroom house to let, wohnung mieten monatlich, langzeitmiete, casa in affitto al mese, affitto lungo, appartement à louer au mois, location longue durée, nyumba ya kupanga, chumba cha kupanga, kupanga kwa mwezi,
    louer une maison pour un mois, haus für einen monat, casa per un mese, rent a house for a month,
    wohnung für sechs monate, appartamento per sei mesi, appartement pour six mois`,
  },
  land: {
    cats: 'realestate',
    is: /property sale/,
    asked: `buy land, land for sale, plot for sale, buy a house, house for sale, grundstück kaufen, haus kaufen, comprare terreno, casa in vendita, acheter un terrain, maison à vendre, kununua ardhi, kiwanja kinauzwa, nyumba inauzwa`,
  },
  usedBoats: {
    cats: 'shop',
    is: /boat sale|boats for sale/,
    asked: `buy a boat, second hand boat, boat for sale, boot kaufen, gebrauchtes boot, comprare una barca, barca usata, acheter un bateau, bateau d occasion, kununua boti, mashua inauzwa,
    how much is a boat to buy, dhow for sale, dhau kaufen, dhow in vendita, boutre à vendre`,
  },
  boatParts: {
    cats: 'shop',
    is: /boatparts|engines parts/,
    asked: `outboard engine parts, propeller, spark plugs, spare parts for my boat, ersatzteile boot, pezzi di ricambio barca, pièces pour moteur de bateau, vipuri vya boti`,
  },
  fishingGear: {
    cats: 'shop',
    is: /store fishing|fishing gear/,
    asked: `fishing net, hooks and lines, fishing rod, fischernetz, angelhaken, rete da pesca, ami, filet de pêche, hameçons, nyavu, ndoano`,
  },
} as const satisfies Record<string, Wish>;
