import { Card, MarkdownLite } from '#/ui';
import Part from '../Part';

const TEXT = `## Podsumowanie lekcji 🎉
Ania **dobrze** radzi sobie z postacią kanoniczną, myli jeszcze \`delta\` ze współczynnikiem.
**Na następny raz:**
- zadania 4–6 ze zbioru
- powtórka wzorów skróconego mnożenia, najlepiej krótko i codziennie
1) najpierw przykłady
2) potem test
| Temat | Wynik |
|---|---|
| Funkcja liniowa | 92% |
| | bez oceny |`;

export default function Markdown() {
  return (
    <>
      <Part name="MarkdownLite" stack>
        <MarkdownLite text={TEXT} />
      </Part>
      <Part name="Compact, in a card" stack>
        <Card kind="panel">
          <MarkdownLite compact text={TEXT} />
        </Card>
      </Part>
    </>
  );
}
