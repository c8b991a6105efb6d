/*
 * Pins down how typed text is read when its signs have two meanings: `<` as less-than or a tag,
 * `*` as a product or emphasis, `$` as a price or a formula. Notes go through `read`, which splits
 * them into blocks and joins the text of their runs, so only the words are compared and not their
 * styling. Short texts go through `plainText`, with a flag for text set as code. A change to one
 * rule easily breaks a case in another group, so the tables are best run together.
 */
import { expect, test } from 'vitest';
import { looksLikeCode } from './code/text';
import { inlineRuns } from './inline/note-markup';
import { plainText } from './inline/short-markup';
import { markdownBlocks } from './sanitizer/sanitize';

/** A note as it is read, without its looks. */
const read = (typed: string) =>
  markdownBlocks(typed)
    .map((block) => ('text' in block ? inlineRuns(block.text).map(({ text }) => text) : [`(${block.kind})`]).join(''))
    .join('\n');

// Each row has what was typed and what is shown. Rows often mix both meanings on purpose: in `Cena
// 20$, więc $x = 3$.` the first dollar is a price and must not pair with the second, which opens a
// formula. `2**3**2` keeps its stars between digits, while `H**2**O` loses them. An exponent
// without raised characters falls back to brackets, as in `10^(-3,5)`. A line break in a paragraph
// is read as a space, but `<br>` as a new line.
test.each([
  // Mathematics
  ['Jeśli $a<b \\Rightarrow a+c<b+c$, to dodajemy.', 'Jeśli a<b ⇒ a+c<b+c, to dodajemy.'],
  ['Zbiór $\\{x: x<a \\lor x>b\\}$ jest sumą.', 'Zbiór {x: x<a \\lor x>b} jest sumą.'],
  ['$$x<p \\Rightarrow\nx^2<q$$ dla $i<s $', 'x<p ⇒ x²<q dla $i<s $'],
  ['Gdy a<b i b<c, to a<c. Gdy x<p oraz y>q, nic.', 'Gdy a<b i b<c, to a<c. Gdy x<p oraz y>q, nic.'],
  ['Wzór **$x<b$** i `$<b>$`, a <b>$y<i$</b>', 'Wzór x<b i $<b>$, a y<i'],
  ['$\\frac{9{,}8}{2}$ i $\\sqrt{2{,}25}$, $\\frac{\\sin{x}}{x}$', '(9,8)/2 i √(2,25), (\\sinx)/x'],
  ['$|x-1|<a$ oraz $\\sqrt[3]{0{,}125}=\\frac{1}{2}$', '|x-1|<a oraz ³√(0,125)=1/2'],
  ['$10^{-3{,}5}$ i $x_{1{,}2}$', '10^(-3,5) i x_(1,2)'],
  ['Dla |x|<a mamy x<b, gdy a <b>nie jest</b> 0', 'Dla |x|<a mamy x<b, gdy a nie jest 0'],
  ['Skoro a<b i a=5, to b>5. Dla 0 <a <b <1 jest b-a>0.', 'Skoro a<b i a=5, to b>5. Dla 0 <a <b <1 jest b-a>0.'],
  ['gdy a < b + c i b <a + c.\nDla i<s/2 mamy 2i<s, a s>0', 'gdy a < b + c i b <a + c. Dla i<s/2 mamy 2i<s, a s>0'],
  ['Pole to a*b, a obwód 2*(a+b); 2**3 to *nie* 2 ** 2.', 'Pole to a*b, a obwód 2*(a+b); 2**3 to nie 2 ** 2.'],
  ['Rozdzielność: (a*b)*c = a*(b*c), funkcja *f*(*x*)', 'Rozdzielność: (a*b)*c = a*(b*c), funkcja f(x)'],
  [
    '**a)**2 **b)**3, **c)**x**2 = 4 i **Zad. 1**2 pkt **Zad. 2**3 pkt',
    'a)2 b)3, c)x**2 = 4 i Zad. 12 pkt Zad. 23 pkt',
  ],
  [
    'Wzór: (a+b)**2, **pole = a**2**, x**(n+1) + x**(n-1), 2**n + 2**m',
    'Wzór: (a+b)**2, pole = a**2, x**(n+1) + x**(n-1), 2**n + 2**m',
  ],
  ['Układ 2**x** + 3**y** = 5 z zadań 9, **10) i 11)**', 'Układ 2x + 3y = 5 z zadań 9, 10) i 11)'],
  // Spelling
  ['Rz**e**k**a**, **o**k**o** i k**si**ą**ż**k**a**, ale 2**3**2', 'Rzeka, oko i książka, ale 2**3**2'],
  ['Kr**ó**l, **rz**e**ż**ucha, leka**rz**, ale print(2**n**m)', 'Król, rzeżucha, lekarz, ale print(2**n**m)'],
  // Physics and chemistry
  ['Jeśli v<s/t, pociąg się spóźni.', 'Jeśli v<s/t, pociąg się spóźni.'],
  ['$10^3$ to 10<sup>3</sup>, a pole w m<sup>2</sup>', '10³ to 10³, a pole w m²'],
  ['H<sub>2</sub>SO<sub>4</sub>, SO<SUB>4</SUB><sup>2-</sup>', 'H₂SO₄, SO₄²⁻'],
  ['x<sup>ab</sup> i a<sub class="i">w</sub>, <sup>ab', 'x^(ab) i a_(w), ab'],
  ['OH<sup>−</sup>, 20<sup>o</sup>C, 2<sup><b>10</b></sup>, 8<sup>00</sup>', 'OH⁻, 20°C, 2¹⁰, 8⁰⁰'],
  ['Prędkość: 20 m·s<sup>-1</sup>, $v<c$ <br>Koniec', 'Prędkość: 20 m·s⁻¹, v<c\nKoniec'],
  ['Woda wrze w 100$^\\circ$C, obwód to 2$\\pi$r.', 'Woda wrze w 100°C, obwód to 2πr.'],
  // Prices
  ['Książka kosztuje 20$, a zeszyt 3$.', 'Książka kosztuje 20$, a zeszyt 3$.'],
  ['Od 20$–30$ do 5$ (czyli 5$) i 7$/h lub 8$/h', 'Od 20$–30$ do 5$ (czyli 5$) i 7$/h lub 8$/h'],
  ['Cena: **20$**, kurs: 1$=4 zł, 10$ = 40 zł', 'Cena: 20$, kurs: 1$=4 zł, 10$ = 40 zł'],
  ['Cena 20$, więc $x = 3$.', 'Cena 20$, więc x = 3.'],
  ['100$+23$ = 123$, 3$·5 = 15$ i 3$×5=15$, bo 1$≈4 zł', '100$+23$ = 123$, 3$·5 = 15$ i 3$×5=15$, bo 1$≈4 zł'],
  ['5$\\cdot x$, 10$^3$, H$_2$O, 2$x$ i 3$\\frac{1}{2}$', '5· x, 10³, H₂O, 2x i 3 1/2'],
  // Programming
  ['Okrąg: x**2 + y**2 = r**2, **pole** = bok ** 2 i h ** 2', 'Okrąg: x**2 + y**2 = r**2, pole = bok ** 2 i h ** 2'],
  ['Operator ** to **potęga**, H**2**O i **H**2O', 'Operator ** to potęga, H2O i H2O'],
  ['To ** ważne ** dla klasy **8**', 'To ważne dla klasy 8'],
  [
    'Kod PHP zaczyna się od <?php i dalej idzie tekst.\nTo ważne.',
    'Kod PHP zaczyna się od <?php i dalej idzie tekst. To ważne.',
  ],
  ['Komentarz zaczyna <!-- i trwa > dalej', 'Komentarz zaczyna <!-- i trwa > dalej'],
  ['Komentarz <!-- a\n > b --> znika, <!DOCTYPE html> i <?xml version="1.0"?> też', 'Komentarz znika, i też'],
])('a note: %s', (typed, shown) => {
  // Removed comments and tags can leave two spaces side by side; runs of spaces are made one, so
  // the table doesn't depend on them. Line breaks still count.
  expect(read(typed).replace(/ +/g, ' ')).toBe(shown);
});

// These hold pairs of stars that emphasis rules could take for markup, such as the two in
// `COUNT(*), COUNT(*)` or the pointers in `*p=*q`. Losing one would change the code.
test.each([
  ['pole = a*b; obwod = 2*(a+b);'],
  ['SELECT COUNT(*), SUM(a*b)'],
  ['SELECT COUNT(*), COUNT(*) FROM t;'],
  ['SELECT *,COUNT(*) FROM (t)'],
  ['SELECT t.*, u.* FROM t, u;'],
  ['pole = (a+b)*(c+d)*(e+f);'],
  ['*p=*q; (*p)+(*q)'],
  ['char *s; char* t;'],
  ['print("*", "*")'],
  ['def f(*args, **kwargs): g(*args,**kwargs)'],
  ['x = (2 ** 3 + 4 ** 2)'],
  ['import java.util.*;import java.io.*;'],
])('a text set as code stays as it is: %s', (typed) => {
  // Makes sure that the row is recognised as code at all, apart from what `plainText` does with
  // it.
  expect(looksLikeCode(typed)).toBe(true);
  expect(plainText(typed, true)).toBe(typed);
});

// The flag alone doesn't keep the stars. A title in stars loses them, and so does `(*a*)`, while
// the product inside backticks keeps its star and loses only the backticks.
test.each([
  ['*Pan Tadeusz* (1834)', 'Pan Tadeusz (1834)'],
  ['`a*b` (iloczyn), **nie** (*a*)', 'a*b (iloczyn), nie (a)'],
])('but words are marked there, too: %s', (typed, shown) => {
  expect(plainText(typed, true)).toBe(shown);
});

// Without the flag products still have to survive: `a*b` and `2*(a+b)` stay whole in one sentence.
// A star as an exponent stays too, while `*albo*` between two prices loses its stars. Emphasis may
// also begin inside a word, as in `pod*pis*`.
test.each([
  ['Czy a*b to zawsze 2*(a+b)?', 'Czy a*b to zawsze 2*(a+b)?'],
  ['Ile to 2 ** 3 + 4 ** 2?', 'Ile to 2 ** 3 + 4 ** 2?'],
  ['Kto napisał *Pana Tadeusza*?', 'Kto napisał Pana Tadeusza?'],
  ['Czy $z^*$, $w^{*}$ kosztuje 10$ *albo* 12$?', 'Czy z^*, w^(*) kosztuje 10$ albo 12$?'],
  ['Co daje x**2 + y**2, gdy ** to **potęga**?', 'Co daje x**2 + y**2, gdy ** to potęga?'],
  ['*Lalka*/*Ogniem i mieczem*, pod*pis*', 'Lalka/Ogniem i mieczem, podpis'],
])('a question: %s', (typed, shown) => {
  // No second argument here: this is the reading for ordinary text.
  expect(plainText(typed)).toBe(shown);
});
