import { api, img } from '../../server/requests/api';
import { html } from '../../shell/markup';
import { sheetHead } from '../../shell/parts/parts';
import { openWaiting } from '../../shell/sheets/sheet-stack';
import { openSheet, stillOpen } from '../../shell/sheets/sheets';
import { say } from '../../shell/speech/voice';
import { phraseRows } from './rows';
import type { Phrases } from './word-list';

/** The first words of a visitor. A phrase as it stands here is also the name of its recording. */
const V330_PHR: Phrases = [
  [
    'Greetings',
    [
      ['Jambo / Hujambo', 'Hello / How are you?'],
      ['Sijambo', 'I’m fine (answer to Hujambo)'],
      ['Habari gani?', 'What’s the news? (how are you)'],
      ['Nzuri', 'Good / fine'],
      ['Shikamoo', 'Respectful greeting to an elder'],
      ['Marahaba', 'The elder’s answer to Shikamoo'],
      ['Salaam aleikum', 'Peace be upon you'],
      ['Marhalo', 'Welcome / come in'],
      ['Asante (sana)', 'Thank you (very much)'],
      ['Kwaheri', 'Goodbye'],
    ],
  ],
  [
    'Getting around',
    [
      ['Iko wapi…?', 'Where is…?'],
      ['Ngapi?', 'How much / how many?'],
      ['Bei gani?', 'What is the price?'],
      ['Pole pole', 'Slowly, take it easy'],
      ['Twende', 'Let’s go'],
      ['Simama hapa', 'Stop here'],
      ['Jeti', 'The jetty'],
      ['Ufuko / pwani', 'The beach / the coast'],
      ['Maji kupwa', 'Low tide'],
      ['Maji kujaa', 'High tide'],
    ],
  ],
  [
    'Food & market',
    [
      ['Chakula', 'Food'],
      ['Maji', 'Water'],
      ['Chai', 'Tea'],
      ['Samaki', 'Fish'],
      ['Bila sukari', 'Without sugar'],
      ['Ni tamu sana', 'It’s delicious'],
      ['Nataka hii', 'I want this one'],
      ['Punguza kidogo', 'Lower the price a little'],
      ['Sitaki, asante', 'I don’t want it, thank you'],
      ['Hesabu, tafadhali', 'The bill, please'],
    ],
  ],
  [
    'Polite & help',
    [
      ['Tafadhali', 'Please'],
      ['Samahani', 'Sorry / excuse me'],
      ['Hodi!', 'May I come in? (said at a door)'],
      ['Sielewi', 'I don’t understand'],
      ['Unaongea Kiingereza?', 'Do you speak English?'],
      ['Nisaidie', 'Help me'],
      ['Daktari', 'Doctor'],
      ['Polisi', 'Police'],
      ['Hakuna matata', 'No problem'],
      ['Inshallah', 'God willing'],
    ],
  ],
];

/** Phrases as people of the town spoke them, to the paths of their clips. */
let clips: Partial<Record<string, string>> = {};

/** Kiswahili phrases for visitors, some of them spoken. */
export async function v330Phrases(): Promise<void> {
  const loading = openWaiting();
  clips = await api<typeof clips>('GET', 'phrases/audio').catch(() => ({}));
  if (!stillOpen(loading)) return;
  const recorded = Object.keys(clips);
  openSheet(
    html`${sheetHead(html`🗣️ Kiswahili phrases`, {
      sub: recorded.length
        ? html`Tap the speaker to hear it. Phrases marked 🎙 were recorded by people in Zandrel.`
        : html`Tap the speaker to hear it. Your phone reads them aloud — a Zandrel voice is better, and the team is recording them.`,
    })}${phraseRows(V330_PHR, recorded)}`,
  );
}

/** Says a phrase: as somebody of the town spoke it, else with the phone's voice, and then only the first of two ways. */
export function v330Say(phrase: string): void {
  const clip = clips[phrase];
  const spoken = (): void => say(phrase.split('/')[0]!.replace(/[()]/g, '').trim());
  if (clip) void new Audio(img(clip)).play().catch(spoken);
  else spoken();
}
