/*
 * Holds the maths questions, grouped by the lesson key they belong to. The helpers build the
 * question objects, and index.ts flattens the groups, giving each question an id made from its key
 * and its place in the list. Place therefore matters: a new question is best added at the end,
 * since one put in the middle shifts the ids of all that follow. The lists also feed the seeded
 * records, which take due questions from the front and mistakes from the back. A lesson whose key
 * has no list here, such as `konstrukcje`, gets no maths questions.
 */
import { flashcard, gaps, match, multi, number, order, single, text, trueFalse, type Question } from './question.ts';

/**
 * Right options are given by place, counted from 0: in the first question, 1 means 3/8. `multi`
 * takes a list of places, so [0, 2] is Ala and Celina; Darek's 6/12 is exactly half and does not
 * count. `order` lists its items already in the right order, and `match` pairs each key with its
 * value, so left sides must differ. In `gaps`, double brackets hold the answer and a bar separates
 * accepted variants, while the next argument adds wrong words or is null. `number` takes the
 * answer, then its unit, empty when there is none.
 */
export const matematyka: Record<string, Question[]> = {
  ulamki: [
    single(
      'Pizza ma 8 kawałków. Zjadasz 2, brat 3. Jaka część została?',
      ['$\\frac{5}{8}$', '$\\frac{3}{8}$', '$\\frac{3}{16}$', 'Żadna, bo na stole siedział pies'],
      1,
      'Zniknęło pięć ósmych, zostały trzy.',
    ),
    trueFalse(
      '$\\frac{1}{8} + \\frac{1}{8} = \\frac{1}{16}$',
      false,
      'To $\\frac{2}{8}$, czyli $\\frac{1}{4}$. Od dodawania kawałki się nie kurczą.',
    ),
    match(
      'Ta sama ilość pizzy, inaczej pokrojona. Połącz równe ułamki.',
      {
        '$\\frac{1}{2}$': '$\\frac{4}{8}$',
        '$\\frac{1}{4}$': '$\\frac{3}{12}$',
        '$\\frac{2}{3}$': '$\\frac{8}{12}$',
      },
      'Licznik i mianownik pomnożono przez tę samą liczbę.',
    ),
    number('Ile kawałków to $\\frac{3}{4}$ pizzy pokrojonej na dwanaście?', 9, '', 'Ćwiartka to 3 kawałki.'),
    order(
      'Masz ćwiartkę jednej pizzy i ósemkę drugiej. Jak je dodać?',
      ['Znajdź wspólny mianownik', 'Rozszerz ułamki', 'Dodaj liczniki', 'Skróć wynik, jeśli się da'],
      'LINES',
      'Najpierw trzeba pokroić tak samo, potem dopiero liczyć kawałki.',
    ),
    multi(
      'Kto zjadł więcej niż pół pizzy?',
      ['Ala: $\\frac{3}{5}$', 'Bartek: $\\frac{3}{8}$', 'Celina: $\\frac{5}{9}$', 'Darek: $\\frac{6}{12}$'],
      [0, 2],
      'Darek zjadł dokładnie pół. Połowa z 9 to 4,5, więc Celina wygrywa o włos.',
    ),
    text('Jak nazywa się liczba pod kreską ułamka?', ['mianownik'], 'Mówi, na ile części kroisz.'),
    flashcard('skrócić ułamek', 'podzielić licznik i mianownik przez tę samą liczbę'),
  ],
  procenty: [
    number(
      'Buty kosztują 200 zł. Najpierw tanieją o 50%, a przy kasie o kolejne 50%. Ile płacisz?',
      50,
      'zł',
      'Druga obniżka liczy się od nowej ceny: połowa ze 100 zł.',
    ),
    gaps(
      'Uzupełnij sposób na szybkie liczenie.',
      'Żeby policzyć 10% liczby, przesuń [[przecinek]] o jedno miejsce w [[lewo]]. 5% to [[połowa]] z tego.',
      ['prawo', 'kropkę', 'ćwiartka'],
      'Z 240 zł: 10% to 24 zł, a 5% to 12 zł.',
    ),
    single(
      'Cena wzrosła o 20%, a potem spadła o 20%. Jaka jest teraz?',
      ['Taka sama jak na początku', 'Wyższa', 'Niższa'],
      2,
      'Sprawdź na stu złotych: najpierw 120, potem 96.',
    ),
    trueFalse('25% z 80 to tyle samo, co 80% z 25.', true, 'Jedno i drugie to 20. Czasem łatwiej policzyć od końca!'),
    match(
      'Połącz procenty z ułamkami.',
      {
        '10%': '$\\frac{1}{10}$',
        '25%': '$\\frac{1}{4}$',
        '50%': '$\\frac{1}{2}$',
        '75%': '$\\frac{3}{4}$',
      },
      '',
    ),
    number('Na metce: „−70%”. Jaka część starej ceny została?', 30, '%', '100% − 70% = 30%'),
    flashcard('promil', 'jedna część z tysiąca, czyli 0,1%'),
  ],
  potegi: [
    single(
      'Królików co miesiąc jest trzy razy więcej. Zaczynasz od jednej pary. Ile par będzie po trzech miesiącach?',
      ['9', '12', '27', 'Za dużo na jeden balkon, czyli 81'],
      2,
      '$3^3 = 3 \\cdot 3 \\cdot 3 = 27$',
    ),
    number('Ile to $2^5$?', 32, '', 'Dwa, cztery, osiem, szesnaście, trzydzieści dwa.'),
    match(
      'Połącz potęgi z wynikami.',
      { '$2^3$': '8', '$3^2$': '9', '$10^0$': '1', '$5^2$': '25' },
      'Każda liczba poza zerem podniesiona do potęgi 0 daje 1.',
    ),
    trueFalse('$2^3$ to 6.', false, 'Wykładnik mówi, ile dwójek mnożysz: $2 \\cdot 2 \\cdot 2 = 8$.'),
    gaps(
      'Co się dzieje z wykładnikami potęg o tej samej podstawie?',
      'Przy mnożeniu wykładniki się [[dodaje|sumuje]], a przy dzieleniu [[odejmuje]].',
      null,
      '$a^3 \\cdot a^2 = a^5$, a $a^3 : a^2 = a$',
    ),
    multi('Co jest równe 16?', ['$2^4$', '$4^2$', '$8^2$', '$16^1$'], [0, 1, 3], '$8^2$ to już 64.'),
    order(
      'Ustaw od najmniejszej do największej.',
      ['$1^{100}$', '$2^2$', '$3^2$', '$2^4$'],
      'LINES',
      'Jedynka pozostaje jedynką, choćby ją mnożyć do wakacji.',
    ),
  ],
  pierwiastki: [
    single(
      'Ile to $\\sqrt{9 + 16}$?',
      ['7', '5', '12,5'],
      1,
      'Najpierw dodaj: $\\sqrt{25} = 5$. Osobno pierwiastkować nie wolno.',
    ),
    number(
      'Trawnik jest kwadratem o polu 49 m². Ile metrów płotka stanie dookoła?',
      28,
      'm',
      'Bok ma $\\sqrt{49} = 7$ m, a boki są cztery.',
    ),
    trueFalse('$\\sqrt{50}$ leży między 7 a 8.', true, 'Bo 50 leży między 49 a 64. I to bardzo blisko siódemki.'),
    match(
      'Połącz pierwiastki z wynikami.',
      { '$\\sqrt{4}$': '2', '$\\sqrt{81}$': '9', '$\\sqrt{1}$': '1', '$\\sqrt{144}$': '12' },
      '',
    ),
    gaps(
      'Kwadraty w obie strony.',
      'Kwadrat o boku 6 ma pole [[36]], a kwadrat o polu 64 ma bok [[8]].',
      null,
      'Pierwiastek cofa to, co zrobił kwadrat.',
    ),
    flashcard('$\\sqrt{50}$ z czynnikiem przed pierwiastkiem', '$5\\sqrt{2}$, bo $50 = 25 \\cdot 2$'),
  ],
  rownania: [
    number(
      'Trzy torebki mąki i 200 g cukru ważą razem 1700 g. Ile waży jedna torebka?',
      500,
      'g',
      'Zdejmij cukier: 1500 g. Podziel na trzy.',
    ),
    order(
      'Ułóż rozwiązanie wiersz po wierszu.',
      ['4x + 3 = x + 15', '3x + 3 = 15', '3x = 12', 'x = 4'],
      'LINES',
      'Z obu szalek znika po jednym $x$, potem po 3, a na końcu dzielisz.',
    ),
    single(
      'Od czego zaczniesz przy $2x + 6 = 14$?',
      ['Odejmę 6 tylko z lewej', 'Podzielę tylko prawą stronę przez 2', 'Odejmę 6 od obu stron'],
      2,
      'Co zdejmujesz z jednej szalki, zdejmij i z drugiej.',
    ),
    single(
      'Kot i 2 kg karmy ważą tyle, co trzy takie koty bez 6 kg. Ile waży kot?',
      ['2 kg', '4 kg', '8 kg'],
      1,
      '$k + 2 = 3k - 6$, więc $2k = 8$. Zwykły kot, karmy jeszcze nie ruszył.',
    ),
    trueFalse(
      'Waga zostaje w równowadze, gdy na obu szalkach położysz drugie tyle.',
      true,
      'Obie strony mnożysz przez 2.',
    ),
    match('Ile to $x$?', { 'x + 4 = 9': '5', '2x = 16': '8', 'x − 3 = 4': '7' }, ''),
    text('Jak krócej zapisać $x + x + x$?', ['3x', '3*x', '3·x'], 'Trzy takie same torebki to trzy razy torebka.'),
  ],
  trojkaty: [
    number('Żagiel ma 3 m u dołu i 4 m wysokości. Ile m² materiału kupić?', 6, 'm²', 'Połowa prostokąta 3 na 4.'),
    trueFalse(
      'Wysokość trójkąta zawsze leży w jego środku.',
      false,
      'W rozwartokątnym wychodzi na zewnątrz. Nadal jest wysokością, tylko poszła na spacer.',
    ),
    multi(
      'Co weźmiesz, żeby skonstruować wysokość?',
      ['cyrkiel', 'linijkę', 'ołówek', 'żagiel'],
      [0, 1, 2],
      'Żagiel zostaje na łódce.',
    ),
    text('Trójkąt z kątem większym od prostego nazywa się…', ['rozwartokątny'], ''),
    multi(
      'Co wystarczy znać, żeby policzyć pole żagla?',
      ['podstawę', 'wysokość opuszczoną na tę podstawę', 'kolor', 'siłę wiatru'],
      [0, 1],
      'Wiatr przyda się później.',
    ),
    order(
      'Ułóż zdanie, które jest prawdą.',
      ['Pole', 'trójkąta', 'to', 'połowa', 'pola', 'prostokąta'],
      'TOKENS',
      'O tej samej podstawie i wysokości.',
    ),
  ],
  pitagoras: [
    single(
      'Drabina ma 5 m, jej nogi stoją 3 m od ściany. Jak wysoko sięga?',
      ['2 m', '4 m', '8 m'],
      1,
      '$\\sqrt{25 - 9} = 4$. Kot siedzi na 4,2 m.',
    ),
    multi(
      'Z których patyków złożysz trójkąt prostokątny?',
      ['3, 4, 5', '6, 8, 10', '5, 6, 7', '5, 12, 13'],
      [0, 1, 3],
      '$25 + 36 = 61$, a $7^2 = 49$.',
    ),
    text('Jak nazywa się bok naprzeciw kąta prostego?', ['przeciwprostokątna'], 'Zawsze najdłuższy. Nazwa też.'),
    flashcard('twierdzenie Pitagorasa', '$a^2 + b^2 = c^2$ w trójkącie prostokątnym'),
  ],
  bryly: [
    number('Ile litrów zmieści pudełko 30 × 20 × 10 cm?', 6, 'l', '6000 cm³, a litr to 1000 cm³.'),
    trueFalse('Sześcian ma 12 krawędzi.', true, 'Cztery na dole, cztery na górze i cztery między nimi.'),
    single(
      'Co policzysz, kupując papier na prezent?',
      ['Objętość', 'Pole powierzchni', 'Długość wstążki'],
      1,
      'Wstążka to już krawędzie i kokarda.',
    ),
    match('Ile ścian?', { sześcian: '6', 'ostrosłup o podstawie kwadratu': '5', czworościan: '4' }, ''),
  ],
};
