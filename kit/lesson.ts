/** A note as teachers write them, with a bit of everything. */
export const LESSON = `# Pętla \`for\` w języku C

Pętla **powtarza instrukcje** tyle razy, ile trzeba. Zamiast pisać to samo *dziesięć razy*, piszemy to raz. Więcej w
[opisie pętli](https://pl.wikipedia.org/wiki/P%C4%99tla_(informatyka) "Wikipedia") albo na <https://pl.wikipedia.org>.
Pytania: [sekretariat](mailto:sekretariat@szkola.pl).

## Z czego się składa

1. **Początek** — \`int i = 0\`, wykonuje się raz.
2. **Warunek** — \`i < 10\`, sprawdzany przed każdym obrotem:
   - prawda: wykonuje się wnętrze pętli,
   - fałsz: program idzie dalej, także wtedy, gdy wnętrze nie wykonało się ani razu.
     - Dlatego pętla może nic nie zrobić.
3. **Krok** — \`i++\`, po każdym obrocie.

\`\`\`c
for (int i = 0; i < 10; i++) {
    printf("Obrót numer %d z dziesięciu, a suma wynosi na razie %d\\n", i + 1, suma); // od 1 do 10
}
\`\`\`

> **Uwaga.** Średnik zaraz po nawiasie kończy pętlę:
>
> \`for (int i = 0; i < 10; i++);\`

### Ile to obrotów?

Suma liczb od $1$ do $n$ to $S_n = \\frac{n(n+1)}{2}$, a jej średnia $\\frac{n+1}{2}$. Dla $n = 10$ mamy $S_{10} = 55$.
Pole koła to $\\pi r^2$, kąt prosty ma $90^{\\circ}$, a kurs kosztuje od 20$ do 30$.

- [x] Przeczytałem notatkę
- [ ] Napisałem własną pętlę, która liczy od dziesięciu do zera i na końcu wypisuje „Start!”
- [ ] Sprawdziłem ją

---

Mnożenie \`a * b\`, tablica tab[i][j], linia 1<br>linia 2.`;
