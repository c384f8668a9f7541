/*
 * Turns the translated town history into a lookup from English text to the text of one language.
 * The translations hold no English keys: a row belongs to an era purely by its position, and a
 * cell to its field in the same way. The lookup function walks the English eras, takes the row
 * with the same index in the chosen language, and pairs date, title and text one by one before
 * joining the pairs into one object. Adding, removing or moving an English era therefore means
 * doing the same in all four languages, or later rows attach to the wrong text without an error.
 */
import { ERAS } from './sample-eras';

/**
 * The order must match the one in which eraWords unpacks an English era, since cells are matched
 * by index: for 'de', era 0 and cell 1, the English title of the first era leads to 'Lehm, Stroh
 * und ein guter Hafen'. The tuple makes the compiler insist on three strings a row, but nothing
 * checks the number of rows. With fewer rows than eras, or a language that has no key here, the
 * lookup throws, because the exclamation marks in eraWords vanish at run time; surplus rows are
 * ignored. If two English strings are equal, the later pair wins.
 */
type Told = [when: string, title: string, text: string];

/** The town's history as its translators tell it, era by era in the order of the English. */
const TOLD: Record<string, Told[]> = {
  it: [
    [
      'VIII e IX secolo',
      'Fango, paglia e un buon porto',
      'Pescatori e contadini si stabiliscono dove il canale è profondo e i pozzi sono dolci. Le barche dall’Arabia e dalla Persia aspettano qui che il vento giri, e intanto la gente chiacchiera, commercia e si sposa.',
    ],
    [
      'Dal X al XIII secolo',
      'Una lingua che sa di mare',
      'Da tanti vicini nasce un solo popolo della costa. Parla una lingua bantu con un po’ di sale, prega verso la Mecca e comincia a costruire in corallo: prima la moschea, poi le tombe, infine le case di chi può pagare la calce.',
    ],
    [
      'XIV secolo',
      'La città ha le sue mura',
      'Zandrel diventa una città di pietra. I vicoli sono larghi quanto un asino carico e storti quanto basta per trattenere il vento e far perdere un forestiero. La moschea più antica ancora in uso è di quest’epoca.',
    ],
    [
      'XV secolo',
      'Ciotole cinesi nel muro',
      'Le città di ogni isola gareggiano in porcellana, seta e buone maniere. Le navi dell’ammiraglio cinese Zheng He raggiungono questa costa. I padroni di casa murano le ciotole più belle nell’intonaco, dove nessun ospite può farle cadere.',
    ],
    [
      'XVI secolo',
      'Cannoni nel canale',
      'Arrivano le navi portoghesi e chiedono un tributo, che è una parola gentile. Zandrel paga, protesta, paga di nuovo e continua a commerciare alle loro spalle. A Manda, Takwa vive dietro le sue mura e tiene strette le porte.',
    ],
    [
      'XVII secolo',
      'Una città lasciata ai baobab',
      'La gente di Takwa lascia la sua città, forse perché i pozzi sono diventati salati, forse perché lo sono diventati i vicini. Molti passano a Shela. Tornano a pregare alla tomba col pilastro, e così fanno i loro discendenti. A fine secolo i portoghesi hanno perso la costa, che passa all’Oman.',
    ],
    [
      'XVIII secolo',
      'L’età dell’oro',
      'I mercanti costruiscono case alte con porte intagliate, nicchie di stucco e una stanza per ogni grado di ospite. Donne e uomini scrivono lunghi poemi, e tutta la città li cita. La ricchezza ha un lato oscuro: persone ridotte in schiavitù portano le pietre, lavorano i campi e vengono vendute attraverso il porto.',
    ],
    [
      'Verso il 1813',
      'La battaglia sulla spiaggia',
      'Pate e i suoi alleati sbarcano a Shela per prendere Zandrel. Si racconta che la marea si ritirò lasciando le loro barche sulla sabbia, e che la battaglia fu persa prima di cena. Poi Zandrel chiede protezione all’Oman, riceve un governatore e finisce il suo forte.',
    ],
    [
      'XIX secolo',
      'Sultani, francobolli e la fine della schiavitù',
      'I sultani di Zanzibar governano da lontano. Un ufficio postale tedesco apre nel 1888 e chiude tre anni dopo. Negli anni 1890 subentra la Gran Bretagna. La schiavitù è abolita nel 1907; senza braccia gratuite le piantagioni falliscono, e la città deve trovare un modo più giusto di vivere.',
    ],
    [
      'Verso il 1900',
      'Tamburi, studiosi e una nuova moschea',
      'Un maestro venuto dalle Comore apre la sua scuola a tutti, anche a chi era stato respinto altrove. La sua moschea diventa un centro di studi per tutta la costa, e la festa per la nascita del Profeta riempie ancora ogni letto della città.',
    ],
    [
      '1963',
      'Una bandiera tutta nostra',
      'Il Kenya diventa indipendente. Le strade e le grandi navi vanno altrove, e Zandrel resta com’era, un po’ per scelta e un po’ perché nessuno ha trovato il modo di far passare un camion nei vicoli. A Matondoni si continuano a costruire dhow a occhio.',
    ],
    [
      '2001',
      'Il mondo se ne accorge',
      'La città vecchia diventa Patrimonio dell’umanità, come la più antica città swahili che non ha mai smesso di essere abitata. I gatti prendono la notizia con calma.',
    ],
    [
      'Oggi',
      'Si carica e si scarica ancora',
      'Sulla terraferma cresce un nuovo porto, il pesce si paga col telefono e gli asini hanno sempre la precedenza. Le case antiche si riparano con la calce di una volta, e ogni sera il lungomare è pieno di gente che ha qualcosa da discutere.',
    ],
  ],
  de: [
    [
      '8. und 9. Jahrhundert',
      'Lehm, Stroh und ein guter Hafen',
      'Fischer und Bauern lassen sich nieder, wo die Fahrrinne tief und das Brunnenwasser süß ist. Boote aus Arabien und Persien warten hier, bis der Wind dreht, und solange sie warten, wird geredet, gehandelt und geheiratet.',
    ],
    [
      '10. bis 13. Jahrhundert',
      'Eine Sprache, die nach Meer riecht',
      'Aus vielen Nachbarn wird ein Volk der Küste. Es spricht eine Bantusprache mit Salz darin, betet Richtung Mekka und beginnt mit Korallenstein zu bauen: erst die Moschee, dann die Gräber, zuletzt die Häuser derer, die sich Kalk leisten können.',
    ],
    [
      '14. Jahrhundert',
      'Die Stadt bekommt ihre Mauern',
      'Zandrel wird eine Stadt aus Stein. Die Gassen sind so breit wie ein beladener Esel und gerade krumm genug, um den Wind zu halten und einen Fremden zu verlieren. Die älteste Moschee, die noch genutzt wird, stammt aus dieser Zeit.',
    ],
    [
      '15. Jahrhundert',
      'Schalen aus China in der Wand',
      'Die Städte aller Inseln wetteifern um Porzellan, Seide und gute Manieren. Schiffe des chinesischen Admirals Zheng He erreichen diese Küste. Gastgeber setzen die feinsten Schalen in den Putz, wo kein Gast sie fallen lassen kann.',
    ],
    [
      '16. Jahrhundert',
      'Kanonen in der Fahrrinne',
      'Portugiesische Schiffe kommen und bitten um Tribut, was ein höfliches Wort dafür ist. Zandrel zahlt, klagt, zahlt wieder und handelt hinter ihrem Rücken weiter. Auf Manda lebt Takwa hinter seiner Mauer und hält die Tore schmal.',
    ],
    [
      '17. Jahrhundert',
      'Eine Stadt bleibt den Baobabs',
      'Die Leute von Takwa verlassen ihre Stadt, vielleicht weil die Brunnen salzig wurden, vielleicht weil die Nachbarn es wurden. Viele ziehen hinüber nach Shela. Sie kommen zum Beten an das Pfeilergrab zurück, und ihre Nachfahren auch. Am Ende des Jahrhunderts haben die Portugiesen die Küste an Oman verloren.',
    ],
    [
      '18. Jahrhundert',
      'Das goldene Zeitalter',
      'Kaufleute bauen hohe Häuser mit geschnitzten Türen, Stucknischen und einem Zimmer für jeden Rang von Gast. Frauen und Männer schreiben lange Gedichte, und die ganze Stadt zitiert sie. Der Reichtum hat eine dunkle Seite: Versklavte Menschen tragen die Steine, bestellen die Felder und werden über den Hafen verkauft.',
    ],
    [
      'Um 1813',
      'Die Schlacht am Strand',
      'Pate und seine Verbündeten landen in Shela, um Zandrel einzunehmen. Man erzählt, die Ebbe habe ihre Boote auf dem Sand liegen lassen, und die Schlacht sei vor dem Abendessen verloren gewesen. Danach bittet Zandrel Oman um Schutz, bekommt einen Gouverneur und baut sein Fort fertig.',
    ],
    [
      '19. Jahrhundert',
      'Sultane, Briefmarken und das Ende der Sklaverei',
      'Die Sultane von Sansibar regieren aus der Ferne. 1888 öffnet ein deutsches Postamt, drei Jahre später schließt es. In den 1890er-Jahren übernimmt Großbritannien. 1907 wird die Sklaverei abgeschafft; ohne unbezahlte Hände scheitern die Plantagen, und die Stadt muss sich redlicher ernähren.',
    ],
    [
      'Um 1900',
      'Trommeln, Gelehrte und eine neue Moschee',
      'Ein Lehrer von den Komoren öffnet seine Schule für alle, auch für die, die anderswo abgewiesen wurden. Ihre Moschee wird ein Zentrum der Gelehrsamkeit für die ganze Küste, und das Fest zum Geburtstag des Propheten füllt bis heute jedes Bett der Stadt.',
    ],
    [
      '1963',
      'Eine eigene Flagge',
      'Kenia wird unabhängig. Straßen und große Schiffe führen anderswohin, und Zandrel bleibt, wie es war, teils aus freien Stücken und teils, weil niemand einen Lastwagen durch die Gassen bekam. In Matondoni baut man Dhaus weiter nach Augenmaß.',
    ],
    [
      '2001',
      'Die Welt wird aufmerksam',
      'Die Altstadt wird Welterbe, als älteste Swahili-Stadt, die nie aufgehört hat, bewohnt zu sein. Die Katzen nehmen es gelassen.',
    ],
    [
      'Heute',
      'Noch immer wird ein- und ausgeladen',
      'Auf dem Festland wächst ein neuer Hafen, Fisch bezahlt man mit dem Telefon, und die Esel haben weiterhin Vorfahrt. Alte Häuser werden mit dem alten Kalk ausgebessert, und jeden Abend ist die Uferpromenade voller Leute, die etwas zu besprechen haben.',
    ],
  ],
  fr: [
    [
      'VIIIe et IXe siècles',
      'De la boue, du chaume et un bon port',
      'Pêcheurs et paysans s’installent là où le chenal est profond et l’eau des puits douce. Les bateaux d’Arabie et de Perse y attendent que le vent tourne, et pendant ce temps on parle, on commerce et on se marie.',
    ],
    [
      'Du Xe au XIIIe siècle',
      'Une langue qui sent la mer',
      'De nombreux voisins naît un seul peuple de la côte. Il parle une langue bantoue avec un peu de sel, prie vers La Mecque et commence à bâtir en corail : d’abord la mosquée, puis les tombes, enfin les maisons de ceux qui peuvent payer la chaux.',
    ],
    [
      'XIVe siècle',
      'La ville reçoit ses murs',
      'Zandrel devient une ville de pierre. Les ruelles ont la largeur d’un âne chargé et sont juste assez tordues pour garder le vent et perdre un étranger. La plus ancienne mosquée encore en usage date de cette époque.',
    ],
    [
      'XVe siècle',
      'Des bols de Chine dans le mur',
      'Les villes de chaque île rivalisent de porcelaine, de soie et de bonnes manières. Les navires de l’amiral chinois Zheng He atteignent cette côte. Les hôtes scellent les plus beaux bols dans le plâtre, là où aucun invité ne peut les faire tomber.',
    ],
    [
      'XVIe siècle',
      'Des canons dans le chenal',
      'Des navires portugais arrivent et demandent un tribut, pour le dire poliment. Zandrel paie, se plaint, paie encore et continue de commercer dans leur dos. À Manda, Takwa vit derrière son mur et garde ses portes étroites.',
    ],
    [
      'XVIIe siècle',
      'Une ville laissée aux baobabs',
      'Les gens de Takwa quittent leur ville, peut-être parce que les puits sont devenus salés, peut-être à cause des voisins. Beaucoup traversent vers Shela. Ils reviennent prier à la tombe au pilier, et leurs descendants aussi. À la fin du siècle, les Portugais ont perdu la côte au profit d’Oman.',
    ],
    [
      'XVIIIe siècle',
      'L’âge d’or',
      'Les marchands bâtissent de hautes maisons aux portes sculptées, aux niches de stuc, avec une pièce pour chaque rang d’invité. Femmes et hommes écrivent de longs poèmes, et toute la ville les cite. Cette richesse a sa part d’ombre : des personnes réduites en esclavage portent la pierre, travaillent les champs et sont vendues par le port.',
    ],
    [
      'Vers 1813',
      'La bataille sur la plage',
      'Pate et ses alliés débarquent à Shela pour prendre Zandrel. On raconte que la marée s’est retirée en laissant leurs bateaux sur le sable, et que la bataille était perdue avant le dîner. Ensuite Zandrel demande la protection d’Oman, reçoit un gouverneur et achève son fort.',
    ],
    [
      'XIXe siècle',
      'Des sultans, des timbres et la fin de l’esclavage',
      'Les sultans de Zanzibar règnent de loin. Un bureau de poste allemand ouvre en 1888 et ferme trois ans plus tard. La Grande-Bretagne prend la suite dans les années 1890. L’esclavage est aboli en 1907 ; sans bras non payés, les plantations font faillite, et la ville doit trouver une façon plus juste de vivre.',
    ],
    [
      'Vers 1900',
      'Des tambours, des savants et une nouvelle mosquée',
      'Un maître venu des Comores ouvre son école à tous, même à ceux que d’autres avaient refusés. Sa mosquée devient un centre de savoir pour toute la côte, et la fête de la naissance du Prophète remplit encore tous les lits de la ville.',
    ],
    [
      '1963',
      'Un drapeau à soi',
      'Le Kenya devient indépendant. Les routes et les grands navires vont ailleurs, et Zandrel reste comme elle était, un peu par choix et un peu parce que personne n’a réussi à faire passer un camion dans les ruelles. À Matondoni, on continue de construire des dhows à l’œil.',
    ],
    [
      '2001',
      'Le monde en prend note',
      'La vieille ville entre au patrimoine mondial, comme la plus ancienne ville swahilie qui n’a jamais cessé d’être habitée. Les chats accueillent la nouvelle avec calme.',
    ],
    [
      'Aujourd’hui',
      'On charge et on décharge toujours',
      'Un nouveau port grandit sur le continent, on paie le poisson par téléphone, et les ânes gardent la priorité. Les vieilles maisons se réparent avec la chaux d’autrefois, et chaque soir le front de mer est plein de gens qui ont quelque chose à discuter.',
    ],
  ],
  sw: [
    [
      'Karne ya 8 na ya 9',
      'Udongo, makuti na bandari nzuri',
      'Wavuvi na wakulima wanakaa pale mkondo ulipo na kina na visima vina maji matamu. Majahazi ya Arabuni na Uajemi yanasubiri hapa upepo ugeuke, na wakati wa kusubiri watu wanazungumza, wanafanya biashara na wanaoana.',
    ],
    [
      'Karne ya 10 hadi ya 13',
      'Lugha yenye harufu ya bahari',
      'Kutoka kwa majirani wengi wanatokea watu wamoja wa pwani. Wanasema lugha ya Kibantu yenye chumvi ndani yake, wanasali kuelekea Maka, na wanaanza kujenga kwa mawe ya matumbawe: kwanza msikiti, kisha makaburi, mwisho nyumba za wenye uwezo wa kununua chokaa.',
    ],
    [
      'Karne ya 14',
      'Mji unapata kuta zake',
      'Zandrel inakuwa mji wa mawe. Vichochoro vina upana wa punda mwenye mzigo, na vimepinda kiasi cha kuhifadhi upepo na kumpoteza mgeni. Msikiti mkongwe zaidi unaotumika hadi leo ni wa wakati huu.',
    ],
    [
      'Karne ya 15',
      'Bakuli za China ukutani',
      'Miji ya kila kisiwa inashindana kwa kauri, hariri na adabu njema. Merikebu za amiri wa Kichina Zheng He zinafika pwani hii. Wenyeji wanazipachika bakuli nzuri zaidi ukutani, ambapo hakuna mgeni anayeweza kuziangusha.',
    ],
    [
      'Karne ya 16',
      'Mizinga mkondoni',
      'Merikebu za Wareno zinafika na kuomba kodi, ambalo ni neno la heshima tu. Zandrel inalipa, inalalamika, inalipa tena, na inaendelea na biashara nyuma ya migongo yao. Kisiwani Manda, Takwa inaishi nyuma ya ukuta wake na milango yake ni myembamba.',
    ],
    [
      'Karne ya 17',
      'Mji unaachiwa mibuyu',
      'Watu wa Takwa wanauacha mji wao, labda kwa sababu visima viliingia chumvi, labda kwa sababu ya majirani. Wengi wanavuka hadi Shela. Wanarudi kuomba dua kwenye kaburi la mnara, na wazao wao pia. Mwisho wa karne Wareno wameipoteza pwani kwa Omani.',
    ],
    [
      'Karne ya 18',
      'Enzi ya dhahabu',
      'Wafanyabiashara wanajenga nyumba ndefu zenye milango ya nakshi, vidaka vya plasta na chumba kwa kila daraja la mgeni. Wanawake na wanaume wanatunga tenzi ndefu, na mji mzima unazikariri. Utajiri huu una upande wa giza: watu waliotiwa utumwani wanabeba mawe, wanalima mashamba na wanauzwa kupitia bandari.',
    ],
    [
      'Karibu 1813',
      'Vita vya ufukweni',
      'Pate na washirika wake wanashuka Shela ili kuiteka Zandrel. Inasimuliwa kwamba maji yalikupwa na kuacha mashua zao mchangani, na vita vilishindwa kabla ya chakula cha usiku. Baadaye Zandrel inaomba ulinzi wa Omani, inapata liwali, na inamaliza ngome yake.',
    ],
    [
      'Karne ya 19',
      'Masultani, stempu na mwisho wa utumwa',
      'Masultani wa Zanzibar wanatawala kutoka mbali. Posta ya Wajerumani inafunguliwa mwaka 1888 na kufungwa miaka mitatu baadaye. Waingereza wanachukua utawala katika miaka ya 1890. Utumwa unakomeshwa mwaka 1907; bila mikono isiyolipwa mashamba makubwa yanaanguka, na mji unalazimika kutafuta riziki ya haki zaidi.',
    ],
    [
      'Karibu 1900',
      'Ngoma, wanazuoni na msikiti mpya',
      'Mwalimu kutoka Komoro anafungua madrasa yake kwa kila mtu, hata kwa waliokataliwa kwingine. Msikiti wake unakuwa kituo cha elimu cha pwani nzima, na Maulidi ya Mtume bado yanajaza kila kitanda mjini.',
    ],
    [
      '1963',
      'Bendera yetu wenyewe',
      'Kenya inapata uhuru. Barabara na meli kubwa zinaenda kwingine, na Zandrel inabaki kama ilivyokuwa, kwa kupenda kwake na pia kwa sababu hakuna aliyeweza kupitisha lori vichochoroni. Matondoni wanaendelea kuunda majahazi kwa macho tu.',
    ],
    [
      '2001',
      'Dunia inatambua',
      'Mji mkongwe unakuwa Urithi wa Dunia, kama mji mkongwe zaidi wa Waswahili ambao haujawahi kuacha kukaliwa. Paka wanapokea habari hizo kwa utulivu.',
    ],
    [
      'Leo',
      'Bado tunapakia na kupakua',
      'Bandari mpya inakua bara, samaki wanalipiwa kwa simu, na punda bado wana haki ya njia. Nyumba za zamani zinatengenezwa kwa chokaa ya zamani, na kila jioni ukingo wa bahari unajaa watu wenye jambo la kujadili.',
    ],
  ],
};

/** The rows of a language, by the English text. */
export const eraWords = (language: string): Record<string, string> =>
  Object.fromEntries(
    ERAS.flatMap(([when, title, text], era) =>
      [when, title, text].map((english, i) => [english, TOLD[language]![era]![i]!]),
    ),
  );
