import { api } from '../requests/api';

interface PublicConfig {
  ask_local?: { whatsapp?: string };
}

let config: Promise<PublicConfig> | undefined;

/** A WhatsApp chat with somebody in the town who answers questions; none where nobody does. */
export async function askLocal(topic = ''): Promise<string | undefined> {
  config ??= api<PublicConfig>('GET', 'config/public').catch((): PublicConfig => ({}));
  const { whatsapp } = (await config).ask_local ?? {};
  const text = `Hello, a question from Marhalo Zandrel${topic && ` about "${topic}"`}: `;
  return whatsapp && `https://wa.me/${whatsapp.replace(/\D/g, '')}?text=${encodeURIComponent(text)}`;
}
