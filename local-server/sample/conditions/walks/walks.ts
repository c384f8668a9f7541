import type { AudioWalk } from '../../../../src/conditions/walks/types';

/** The audio walks of the sample town: through the old town, along the shore, and one that is not ready yet. */
export const WALKS: AudioWalk[] = [
  {
    id: 1,
    title: 'Seven hundred years before lunch',
    title_sw: 'Miaka mia saba kabla ya chakula cha mchana',
    area: 'Zandrel Town',
    minutes: 60,
    status: 'live',
    stops: [
      {
        name: 'The fort and its square',
        text: 'Stand with your back to the big door. For eighty years people went through it without wanting to; now they go in to read the paper. The trees in front were planted for shade, and the benches came by themselves. Whatever happens in town is known here a quarter of an hour earlier. When you have heard enough, walk down towards the water.',
        text_sw:
          'Simama ukiupa mgongo mlango mkubwa. Kwa miaka mingi watu waliingia humu bila kupenda; leo huingia kusoma gazeti. Miti ya mbele ilipandwa kwa ajili ya kivuli. Likitokea jambo mjini, hapa hujulikana mapema. Ukitosheka, shuka kuelekea baharini.',
        lat: -2.26937,
        lng: 40.90212,
      },
      {
        name: 'The house on the seafront',
        text: 'White walls, wooden verandas, and a door that looks at the sea, because that is where the guests came from. Inside hang dhows no longer than your arm, built by men who also built the long ones. Listen for a moment: ropes, an engine, somebody calling a name across the water. This has been the sound of the seafront for a very long time.',
        text_sw:
          'Kuta nyeupe, baraza za mbao, na mlango unaotazama bahari, kwa kuwa wageni walitoka huko. Ndani zimetundikwa jahazi ndogo, zilizoundwa na mafundi wa jahazi kubwa. Sikiliza kidogo: kamba, injini, mtu akiita jina ng’ambo ya maji.',
        lat: -2.26742,
        lng: 40.90236,
      },
      {
        name: 'Where the donkeys rest',
        text: 'No car has ever been down this lane, so the donkeys carry the sand, the cement, the water and, on some days, the bride’s furniture. The old and the tired ones are looked after here. You may say hello. They may not answer. If one comes up behind you in the lane, step to the wall: it has the right of way, and it knows.',
        text_sw:
          'Gari halijawahi kupita njia hii, kwa hiyo punda hubeba mchanga, saruji na maji. Wazee na waliochoka hutunzwa hapa. Wasalimie. Punda akija nyuma yako, sogea ukutani: njia ni yake, naye anajua.',
        lat: -2.268,
        lng: 40.9015,
      },
      {
        name: 'A house that looks inwards',
        text: 'From the lane there is only a wall and a bench. That bench is the front room: guests sit there, and the house behind stays private. Inside, each room is a little quieter than the one before, and the last has plaster niches as fine as lace. Coral keeps the heat out. So does knowing everybody who passes.',
        text_sw:
          'Kutoka njiani unaona ukuta na baraza tu. Baraza ndiyo sebule: wageni huketi hapo, na nyumba hubaki ya siri. Ndani, kila chumba kina utulivu zaidi ya kilichotangulia, na cha mwisho kina vidaka vilivyonakshiwa.',
        lat: -2.2689,
        lng: 40.9012,
      },
      {
        name: 'The mosque by the water',
        text: 'It is small, old and in use, so we stay outside. Look at the corner of the lane instead: the stone is worn round by shoulders, baskets and donkeys. Five times a day the town slows down here for a few minutes. If you hear the call now, take out one ear of your headphones.',
        text_sw:
          'Ni mdogo, wa zamani na unatumika, kwa hiyo tunabaki nje. Tazama kona ya njia: jiwe limelainishwa na mabega, vikapu na punda. Mara tano kwa siku mji hutulia kidogo hapa. Ukisikia adhana, vua kipokea sauti kimoja.',
        lat: -2.2711,
        lng: 40.9021,
      },
      {
        name: 'The post office that lasted three years',
        text: 'From 1888 to 1891 one could send a letter from here to Berlin. It took about two months, and the answer took longer than the office did. The stamps are worth more today than the building was then. Our walk ends here, but the lane goes on, and the second door on the left usually smells of coffee.',
        text_sw:
          'Kuanzia 1888 hadi 1891 barua zilitumwa Berlin kutoka hapa. Zilichukua miezi miwili hivi, na majibu yalichelewa kuliko ofisi yenyewe. Matembezi yetu yanaishia hapa, lakini njia inaendelea.',
        lat: -2.2725,
        lng: 40.9024,
      },
    ],
  },
  {
    id: 2,
    title: 'The sea wall, end to end',
    title_sw: 'Ukingo wa bahari, mwanzo hadi mwisho',
    area: 'Zandrel Town',
    minutes: 45,
    status: 'live',
    stops: [
      {
        name: 'The main jetty',
        text: 'Everything that the town eats, wears and argues about arrives here. Count the things that are carried on one head: the record of this year is a mattress with a boy on it. Keep the water on your left and walk slowly; the men with handcarts have brakes, but they don’t like to use them.',
        lat: -2.2692,
        lng: 40.9032,
      },
      {
        name: 'Sails under repair',
        text: 'A sail lives for about three seasons. Then it is patched, and then it is patched again, until somebody can no longer say which part was the sail. If there is canvas on the ground, walk around it and not over it. It is somebody’s engine.',
        lat: -2.2703,
        lng: 40.9032,
      },
      {
        name: 'The cats’ breakfast',
        text: 'When the first boats land, the cats are already sitting in a row. They are thin, long and polite, and they look like the ones on very old paintings from the Nile. Whether they came with the traders nobody has written down. Ask a cat.',
        lat: -2.2714,
        lng: 40.903,
      },
      {
        name: 'The steps at low tide',
        text: 'Look down. If you see green steps, the sea is low, and the path along the shore is dry. If you see none, it is high, and the boys are jumping in. Old people tell the hour by these steps, and they are seldom wrong by more than a cup of tea.',
        lat: -2.2726,
        lng: 40.9029,
      },
      {
        name: 'Where boats are pulled out',
        text: 'Twice a month, with the highest water, a boat is pulled up here. It takes twenty men, one song and a very long rope. The song has a verse for every man who doesn’t pull. Then the hull is scraped, oiled and painted, and goes back with the next high water.',
        lat: -2.2739,
        lng: 40.9027,
      },
      {
        name: 'The last bench',
        text: 'Here the town ends, and the path to Shela begins. Sit down. On the other side lies Manda, with its mangroves and, further in, a town that was left three hundred years ago. If the tide is low, you can go on along the water. If not, a boat will pass before you have finished your thought.',
        lat: -2.2752,
        lng: 40.9026,
      },
    ],
  },
  {
    id: 3,
    title: 'Shela at dusk',
    area: 'Shela',
    minutes: 30,
    status: 'hidden',
    stops: [
      {
        name: 'The white tower',
        text: 'Sailors steer by it, and so does everybody who has had a long dinner.',
        lat: -2.2945,
        lng: 40.91626,
      },
      {
        name: 'The foot of the dunes',
        text: 'Take your shoes off here. Everybody does, sooner or later.',
        lat: -2.2975,
        lng: 40.9125,
      },
    ],
  },
];
