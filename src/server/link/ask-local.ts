import { townConfig } from './town-config';

/** A WhatsApp chat with somebody in the town who answers questions; none where nobody does. */
export async function askLocal(topic = ''): Promise<string | undefined> {
  const { whatsapp } = (await townConfig()).ask_local ?? {};
  const text = `Hello, a question from Marhalo Zandrel${topic && ` about "${topic}"`}: `;
  return whatsapp && `https://wa.me/${whatsapp.replace(/\D/g, '')}?text=${encodeURIComponent(text)}`;
}
