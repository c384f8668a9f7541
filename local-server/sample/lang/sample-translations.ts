/** What some people of the sample town wrote, put into the other languages by hand. */

type Written = readonly [en: string, sw: string, it: string, de: string, fr: string];

// ---- events ----

const EVENTS: Written[] = [
  [
    'Mats are there. The sun comes by itself.',
    'Mikeka ipo. Jua linakuja lenyewe.',
    'I tappetini ci sono. Il sole arriva da solo.',
    'Matten sind da. Die Sonne kommt von allein.',
    'Les tapis sont là. Le soleil vient tout seul.',
  ],
  [
    'Kikois, baskets, and samosas that never last until five.',
    'Vikoi, vikapu, na sambusa ambazo hazifiki kamwe saa kumi na moja.',
    'Kikoi, cesti e samosa che non arrivano mai alle cinque.',
    'Kikois, Körbe und Samosas, die nie bis fünf Uhr reichen.',
    'Des kikois, des paniers, et des samoussas qui ne tiennent jamais jusqu’à cinq heures.',
  ],
  [
    'Eleven boats, one cup, and a year of talking about it.',
    'Majahazi kumi na moja, kikombe kimoja, na mwaka mzima wa kukizungumzia.',
    'Undici barche, una coppa e un anno per parlarne.',
    'Elf Boote, ein Pokal und ein Jahr lang Gesprächsstoff.',
    'Onze bateaux, une coupe, et un an pour en parler.',
  ],
  [
    'Bare feet, no offside, and the sea as the twelfth player.',
    'Miguu mitupu, hakuna kuotea, na bahari ni mchezaji wa kumi na mbili.',
    'Piedi nudi, niente fuorigioco e il mare come dodicesimo uomo.',
    'Barfuß, ohne Abseits, und das Meer als zwölfter Spieler.',
    'Pieds nus, pas de hors-jeu, et la mer comme douzième joueur.',
  ],
  [
    'Violin, qanun, and everybody’s grandmother singing along.',
    'Fidla, kanuni, na bibi wa kila mtu akiimba pamoja.',
    'Violino, qanun e le nonne di tutti che cantano insieme.',
    'Geige, Kanun, und aller Leute Großmütter singen mit.',
    'Violon, qanun, et les grand-mères de tout le monde qui chantent avec.',
  ],
  [
    'Donkey races, poems, henna and boats, in no fixed order.',
    'Mbio za punda, mashairi, hina na majahazi, bila mpangilio maalum.',
    'Corse di asini, poesie, henné e barche, in ordine sparso.',
    'Eselrennen, Gedichte, Henna und Boote, in loser Folge.',
    'Courses d’ânes, poèmes, henné et bateaux, dans le désordre.',
  ],
];

// ---- people who can be hired ----

const BIOS: Written[] = [
  [
    'I raised four of my own and half the lane. I bring string for cat’s cradle, and I know which end of the beach is shallow. Children sleep when I tell about the hare and the hyena; parents too.',
    'Nimelea wanangu wanne na nusu ya mtaa. Naleta uzi wa kuchezea, na najua upande wa ufukwe wenye kina kifupi. Watoto hulala nikiwasimulia sungura na fisi; wazazi pia.',
    'Ho cresciuto quattro figli miei e metà del vicolo. Porto lo spago per giocare, e so da che parte la spiaggia è bassa. I bambini si addormentano con la lepre e la iena; i genitori anche.',
    'Ich habe vier eigene großgezogen und die halbe Gasse. Ich bringe Schnur für Fadenspiele mit und weiß, wo der Strand flach ist. Bei Hase und Hyäne schlafen Kinder ein; Eltern auch.',
    'J’ai élevé mes quatre enfants et la moitié de la ruelle. J’apporte de la ficelle pour jouer, et je sais où la plage est peu profonde. Les enfants s’endorment avec le lièvre et la hyène ; les parents aussi.',
  ],
  [
    'Thirty-two years at sea and still no hurry. I sail your boat as if it were my mother’s, and I say no when the wind says no.',
    'Miaka thelathini na miwili baharini na bado sina haraka. Naongoza jahazi lako kana kwamba ni la mama yangu, na upepo ukisema hapana, nami nasema hapana.',
    'Trentadue anni in mare e ancora nessuna fretta. Guido la tua barca come se fosse di mia madre, e dico di no quando lo dice il vento.',
    'Zweiunddreißig Jahre auf See und noch immer keine Eile. Ich segle dein Boot, als gehörte es meiner Mutter, und sage Nein, wenn der Wind Nein sagt.',
    'Trente-deux ans en mer et toujours pas pressé. Je mène votre bateau comme celui de ma mère, et je dis non quand le vent dit non.',
  ],
  [
    'Tell me who cannot eat what, then leave the kitchen to me. Coconut fish, pilau, mahamri at seven. The pots come back clean.',
    'Niambie nani hali nini, kisha niachie jiko. Samaki wa nazi, pilau, mahamri saa moja asubuhi. Sufuria hurudi safi.',
    'Dimmi chi non può mangiare cosa, poi lasciami la cucina. Pesce al cocco, pilau, mahamri alle sette. Le pentole tornano pulite.',
    'Sag mir, wer was nicht essen darf, und überlass mir dann die Küche. Kokosfisch, Pilau, Mahamri um sieben. Die Töpfe kommen sauber zurück.',
    'Dites-moi qui ne mange pas quoi, puis laissez-moi la cuisine. Poisson au coco, pilau, mahamri à sept heures. Les casseroles reviennent propres.',
  ],
  [
    'Two bags on the cart, one on my head, and I know a way without steps.',
    'Mizigo miwili kwenye mkokoteni, mmoja kichwani, na najua njia isiyo na ngazi.',
    'Due borse sul carretto, una in testa, e conosco una strada senza scalini.',
    'Zwei Taschen auf dem Karren, eine auf dem Kopf, und ich kenne einen Weg ohne Stufen.',
    'Deux sacs sur la charrette, un sur la tête, et je connais un chemin sans marches.',
  ],
];

// ---- the members' page ----

const POSTS: Written[] = [
  [
    'My brother’s kite has now been higher than my brother’s marks. Mum says she is proud of both.',
    'Tiara ya kaka yangu sasa imepanda juu kuliko alama zake za shule. Mama anasema anajivunia zote mbili.',
    'L’aquilone di mio fratello è salito più in alto dei suoi voti. Mamma dice che è fiera di tutti e due.',
    'Der Drachen meines Bruders war jetzt höher als seine Noten. Mama sagt, sie ist auf beides stolz.',
    'Le cerf-volant de mon frère est monté plus haut que ses notes. Maman dit qu’elle est fière des deux.',
  ],
  [
    'Low tide, nine players, one ball. We were leading until the sea came on as a substitute.',
    'Maji yamekupwa, wachezaji tisa, mpira mmoja. Tulikuwa tunaongoza hadi bahari ilipoingia kama mchezaji wa akiba.',
    'Bassa marea, nove giocatori, un pallone. Vincevamo, finché il mare non è entrato dalla panchina.',
    'Ebbe, neun Spieler, ein Ball. Wir führten, bis das Meer eingewechselt wurde.',
    'Marée basse, neuf joueurs, un ballon. Nous menions, jusqu’à ce que la mer entre en jeu.',
  ],
  [
    'Told the office that I am in a place with one bar. It does an excellent tamarind juice.',
    'Niliambia ofisi kwamba niko mahali penye “bar” moja tu. Wanatengeneza juisi nzuri sana ya ukwaju.',
    'Ho detto in ufficio che qui c’è una tacca sola. Fa un ottimo succo di tamarindo.',
    'Dem Büro habe ich gesagt, hier gebe es nur einen Balken. An dem wird hervorragender Tamarindensaft ausgeschenkt.',
    'J’ai dit au bureau qu’ici il n’y a qu’une barre. On y sert un excellent jus de tamarin.',
  ],
  [
    'Went out for ten minutes to see the sun come up. That was three hours ago. People keep handing me tea.',
    'Nilitoka dakika kumi kuona jua likichomoza. Hiyo ilikuwa saa tatu zilizopita. Watu wanaendelea kunipa chai.',
    'Sono uscita dieci minuti per vedere l’alba. Era tre ore fa. Continuano a offrirmi tè.',
    'Ich bin für zehn Minuten hinaus, um die Sonne aufgehen zu sehen. Das war vor drei Stunden. Ständig reicht mir jemand Tee.',
    'Je suis sortie dix minutes voir le soleil se lever. C’était il y a trois heures. On n’arrête pas de me tendre du thé.',
  ],
  [
    'We came for three days. Today is the ninth. The house cat has his place at the table by now, and we have ours.',
    'Tulikuja kwa siku tatu. Leo ni ya tisa. Paka wa nyumba sasa ana nafasi yake mezani, nasi tuna yetu.',
    'Siamo venuti per tre giorni. Oggi è il nono. Il gatto di casa ha ormai il suo posto a tavola, e noi il nostro.',
    'Wir kamen für drei Tage. Heute ist der neunte. Die Hauskatze hat inzwischen ihren Platz am Tisch, und wir unseren.',
    'Nous étions venus pour trois jours. C’est le neuvième. Le chat de la maison a désormais sa place à table, et nous la nôtre.',
  ],
  [
    'No car, no alarm clock, no plan. At six the donkey wakes you, by seven you have forgiven him.',
    'Hakuna gari, hakuna saa ya kengele, hakuna mpango. Saa kumi na mbili punda anakuamsha, saa moja umeshamsamehe.',
    'Niente macchina, niente sveglia, niente programmi. Alle sei ti sveglia l’asino, alle sette l’hai già perdonato.',
    'Kein Auto, kein Wecker, kein Plan. Um sechs weckt einen der Esel, um sieben hat man ihm verziehen.',
    'Pas de voiture, pas de réveil, pas de programme. À six heures l’âne vous réveille, à sept heures vous lui avez pardonné.',
  ],
  [
    'The cloves are dry, the sun has done its work. Today the whole lane smells like a feast.',
    'Karafuu zimekauka, jua limefanya kazi yake. Leo mtaa mzima unanukia sikukuu.',
    'I chiodi di garofano sono secchi, il sole ha fatto il suo lavoro. Oggi tutto il vicolo profuma di festa.',
    'Die Nelken sind trocken, die Sonne hat ihre Arbeit getan. Heute riecht die ganze Gasse nach Fest.',
    'Les clous de girofle sont secs, le soleil a fait son travail. Aujourd’hui toute la ruelle sent la fête.',
  ],
  [
    'The pipe behind the spice shop has become a fountain. The cats are charmed. I am not.',
    'Bomba nyuma ya duka la viungo limekuwa chemchemi. Paka wamefurahi. Mimi sijafurahi.',
    'Il tubo dietro il negozio di spezie è diventato una fontana. I gatti sono incantati. Io no.',
    'Das Rohr hinter dem Gewürzladen ist jetzt ein Springbrunnen. Die Katzen sind entzückt. Ich nicht.',
    'Le tuyau derrière la boutique d’épices est devenu une fontaine. Les chats sont ravis. Pas moi.',
  ],
  [
    'My cat Simba has not come back since yesterday. Orange, short tail, answers to “fish”.',
    'Paka wangu Simba hajarudi tangu jana. Rangi ya chungwa, mkia mfupi, anajibu akiitwa “samaki”.',
    'Il mio gatto Simba non torna da ieri. Arancione, coda corta, risponde se lo chiami “pesce”.',
    'Mein Kater Simba ist seit gestern nicht zurück. Orange, kurzer Schwanz, hört auf „Fisch“.',
    'Mon chat Simba n’est pas rentré depuis hier. Orange, queue courte, répond au nom de « poisson ».',
  ],
  [
    'The third lamp on the way up from the jetty is dark. Last night I greeted a door.',
    'Taa ya tatu njiani kutoka gatini haiwaki. Jana usiku nilisalimia mlango.',
    'Il terzo lampione salendo dal molo è spento. Ieri notte ho salutato una porta.',
    'Die dritte Lampe auf dem Weg vom Anleger herauf ist dunkel. Letzte Nacht habe ich eine Tür gegrüßt.',
    'Le troisième réverbère en montant de l’embarcadère est éteint. Hier soir, j’ai salué une porte.',
  ],
];

/**
 * One flat list in the order events, bios, posts: 6, 4 and 10 rows, so the bios start at index 6
 * and the posts at index 10. Within a row the place tells the language: en, sw, it, de, fr, so
 * WRITTEN[0][3] is the German for the mats. The tuple type makes a row with a language left out
 * fail to compile, but two languages swapped would pass, since all five are strings. A new group
 * of texts has to be spread in here as well, or it is not exported.
 */
export const WRITTEN: readonly Written[] = [...EVENTS, ...BIOS, ...POSTS];
