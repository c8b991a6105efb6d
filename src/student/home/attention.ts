import { plural } from '#/ui/dates';

type AttentionItem = { kind: 'proposals' | 'messages'; count: number; title: string; subtitle: string };

/** What waits for the student besides lessons. */
export function attentionItems({ proposals, messages }: { proposals: number; messages: number }): AttentionItem[] {
  const items: AttentionItem[] = [
    {
      kind: 'proposals',
      count: proposals,
      title: 'Propozycje terminów',
      subtitle: plural(proposals, 'czeka na Twoją decyzję', 'czekają na Twoją decyzję', 'czeka na Twoją decyzję'),
    },
    {
      kind: 'messages',
      count: messages,
      title: 'Wiadomości',
      subtitle: plural(messages, 'nieprzeczytana', 'nieprzeczytane', 'nieprzeczytanych'),
    },
  ];
  return items.filter(({ count }) => count > 0);
}
