// Diagrams as lessons have them. Each has a title, its grid row by row, and its arrows.

import { expect, test } from 'vitest';
import { diagramCandidates, pickFit } from './fit';
import { laid, looksLikeOne } from './layout/mix-ups';
import { distanceTo } from './layout/shapes';

const DIAGRAMS = `
droga ustawy
Projekt ustawy
Sejm
Senat
Prezydent | Trybunał Konstytucyjny
Dziennik Ustaw
Projekt ustawy → Sejm: wniesienie; Sejm → Senat: uchwalenie; Senat → Sejm: poprawki; Senat → Prezydent: przekazanie
Prezydent → Sejm: weto; Prezydent → Trybunał Konstytucyjny: wniosek o zbadanie; Prezydent → Dziennik Ustaw: podpis

obieg azotu
| Azot w powietrzu
Bakterie brodawkowe
Azotany w glebie | Rośliny | Zwierzęta
| Destruenci
Azot w powietrzu → Bakterie brodawkowe: wiązanie; Bakterie brodawkowe → Azotany w glebie: nitryfikacja
Azotany w glebie → Rośliny: pobieranie; Rośliny → Zwierzęta: zjadanie; Zwierzęta → Destruenci: odchody i szczątki
Rośliny → Destruenci: opadłe liście; Destruenci → Azotany w glebie: rozkład
Azotany w glebie → Azot w powietrzu: denitryfikacja

azot w glebie
| Atmosfera
Bakterie | | Zwierzęta
Gleba | Rośliny
Atmosfera → Bakterie: wiązanie; Bakterie → Gleba: amoniak; Gleba → Rośliny: azotany; Rośliny → Zwierzęta: pokarm
Zwierzęta → Gleba: odchody; Gleba → Atmosfera: denitryfikacja

logowanie
Formularz logowania
Czy hasło poprawne? | Komunikat o błędzie
Strona główna | Konto zablokowane
Formularz logowania → Czy hasło poprawne?: wyślij; Czy hasło poprawne? → Strona główna: tak
Czy hasło poprawne? → Komunikat o błędzie: nie; Komunikat o błędzie → Formularz logowania: spróbuj ponownie
Komunikat o błędzie → Konto zablokowane: po 3 próbach

obieg wody
Chmury | Góry
| Rzeka
Ocean | Wody gruntowe
Ocean → Chmury: parowanie; Chmury → Góry: opady; Góry → Rzeka: spływ; Rzeka → Ocean: ujście
Góry → Wody gruntowe: wsiąkanie; Wody gruntowe → Ocean: odpływ podziemny

obieg węgla
| CO₂ w atmosferze
Rośliny | Zwierzęta | Ocean
Gleba | Paliwa kopalne
CO₂ w atmosferze → Rośliny: fotosynteza; Rośliny → CO₂ w atmosferze: oddychanie; Rośliny → Zwierzęta: pokarm
Zwierzęta → CO₂ w atmosferze: oddychanie; Rośliny → Gleba: obumieranie; Gleba → Paliwa kopalne: miliony lat
Paliwa kopalne → CO₂ w atmosferze: spalanie; CO₂ w atmosferze → Ocean: rozpuszczanie
Ocean → CO₂ w atmosferze: uwalnianie

pętla while
Start
i < 10? | Koniec
Wykonaj ciało | i = i + 1
Start → i < 10?; i < 10? → Wykonaj ciało: tak; Wykonaj ciało → i = i + 1; i = i + 1 → i < 10?: wróć
i < 10? → Koniec: nie

warunki
| Wczytaj x
| Czy x dodatnie?
Liczba dodatnia | | Czy x = 0?
| Zero | Liczba ujemna
Wczytaj x → Czy x dodatnie?; Czy x dodatnie? → Liczba dodatnia: tak; Czy x dodatnie? → Czy x = 0?: nie
Czy x = 0? → Zero: tak; Czy x = 0? → Liczba ujemna: nie

stany skupienia
Ciało stałe | Ciecz | Gaz
Ciało stałe → Ciecz: topnienie; Ciecz → Ciało stałe: krzepnięcie; Ciecz → Gaz: parowanie; Gaz → Ciecz: skraplanie
Ciało stałe → Gaz: sublimacja; Gaz → Ciało stałe: resublimacja

stany skupienia, ciecz wyżej
| Ciecz
Ciało stałe | | Gaz
Ciało stałe → Ciecz: topnienie; Ciecz → Ciało stałe: krzepnięcie; Ciecz → Gaz: parowanie; Gaz → Ciecz: skraplanie
Ciało stałe → Gaz: sublimacja; Gaz → Ciało stałe: resublimacja

klient serwer
Przeglądarka | Serwer
Pamięć podręczna | Baza danych
Przeglądarka → Serwer: żądanie HTTP; Serwer → Przeglądarka: odpowiedź; Serwer → Baza danych: zapytanie SQL
Baza danych → Serwer: wiersze; Przeglądarka → Pamięć podręczna: zapis; Pamięć podręczna → Przeglądarka: odczyt

krwiobieg
Płuca
Prawy przedsionek | Lewy przedsionek
Prawa komora | Lewa komora
| Narządy ciała
Prawy przedsionek → Prawa komora; Prawa komora → Płuca: tętnica płucna; Płuca → Lewy przedsionek: żyły płucne
Lewy przedsionek → Lewa komora; Lewa komora → Narządy ciała: aorta; Narządy ciała → Prawy przedsionek: żyła główna

trójpodział władzy
| Sejm i Senat
Rząd | | Prezydent
| Sądy i trybunały
Sejm i Senat → Rząd: wotum zaufania; Rząd → Sejm i Senat: projekty ustaw; Prezydent → Sejm i Senat: weto
Sejm i Senat → Sądy i trybunały: ustawy; Sądy i trybunały → Sejm i Senat: kontrola ustaw; Prezydent → Rząd: powołuje
Prezydent → Sądy i trybunały: mianuje sędziów

git
Katalog roboczy | Poczekalnia
Repozytorium zdalne | Repozytorium lokalne
Katalog roboczy → Poczekalnia: git add; Poczekalnia → Repozytorium lokalne: git commit
Repozytorium lokalne → Repozytorium zdalne: git push; Repozytorium zdalne → Repozytorium lokalne: git fetch
Repozytorium zdalne → Katalog roboczy: git pull; Repozytorium lokalne → Katalog roboczy: git checkout

zamówienie
Koszyk | Płatność
Wysyłka | Odmowa
Dostawa | Zwrot
Koszyk → Płatność: zapłać; Płatność → Odmowa: brak środków; Odmowa → Płatność: spróbuj ponownie
Płatność → Wysyłka: opłacone; Wysyłka → Dostawa: kurier; Dostawa → Zwrot: 14 dni; Zwrot → Koszyk: wymiana

stała temperatura ciała
Temperatura ciała | Podwzgórze
Mięśnie | Gruczoły potowe
Temperatura ciała → Podwzgórze: sygnał; Podwzgórze → Gruczoły potowe: za ciepło; Podwzgórze → Mięśnie: za zimno
Gruczoły potowe → Temperatura ciała: chłodzenie; Mięśnie → Temperatura ciała: drżenie ogrzewa

insulina
| Poziom cukru we krwi
Trzustka
Insulina | | Glukagon
| Wątroba
Poziom cukru we krwi → Trzustka: za wysoki lub za niski; Trzustka → Insulina: za wysoki; Trzustka → Glukagon: za niski
Insulina → Wątroba: magazynuj glukozę; Glukagon → Wątroba: uwolnij glukozę; Wątroba → Poziom cukru we krwi: wyrównanie

automat biletowy
Czeka | Moneta przyjęta
Zwrot monet | Bilet wydany
Czeka → Moneta przyjęta: moneta; Moneta przyjęta → Moneta przyjęta: moneta
Moneta przyjęta → Bilet wydany: wybór biletu; Moneta przyjęta → Zwrot monet: anuluj; Bilet wydany → Czeka: gotowe
Zwrot monet → Czeka: gotowe

genetyka
Mama Aa | Tata Aa
AA | Aa | aa
Mama Aa → AA: A; Tata Aa → AA: A; Mama Aa → Aa: A lub a; Tata Aa → Aa: a lub A; Mama Aa → aa: a; Tata Aa → aa: a

scrum
Backlog produktu | Planowanie sprintu
| Sprint
Retrospektywa | Przegląd
Backlog produktu → Planowanie sprintu: priorytety; Planowanie sprintu → Sprint: zadania
Sprint → Sprint: codzienne spotkanie; Sprint → Przegląd: gotowy przyrost; Przegląd → Backlog produktu: uwagi klienta
Przegląd → Retrospektywa; Retrospektywa → Planowanie sprintu: usprawnienia

adres strony
Komputer
Serwer DNS dostawcy | Serwer główny
Serwer strony
Komputer → Serwer DNS dostawcy: jaki adres ma pelikan.pl?; Serwer DNS dostawcy → Serwer główny: zapytanie
Serwer główny → Serwer DNS dostawcy: adres serwera domeny; Serwer DNS dostawcy → Komputer: 192.0.2.7
Komputer → Serwer strony: żądanie strony; Serwer strony → Komputer: strona HTML

szukanie binarne
| Środek przedziału
Szukana mniejsza | Znaleziona | Szukana większa
Środek przedziału → Szukana mniejsza: x < t[m]; Środek przedziału → Szukana większa: x > t[m]
Środek przedziału → Znaleziona: x = t[m]; Szukana mniejsza → Środek przedziału: lewa połowa
Szukana większa → Środek przedziału: prawa połowa

bohaterowie Lalki
Izabela Łęcka | | Starski
| Wokulski
Rzecki | | Ochocki
Wokulski → Izabela Łęcka: kocha; Izabela Łęcka → Wokulski: gardzi; Izabela Łęcka → Starski: flirtuje
Rzecki → Wokulski: przyjaźń; Wokulski → Ochocki: wspiera; Starski → Wokulski: rywal

bohaterowie Wesela
Król | Horacy
Balladyna | Alina
Matka | Kostryn
Król → Balladyna: żeni się; Balladyna → Alina: zabija; Matka → Balladyna: wychowuje; Matka → Alina: wychowuje
Balladyna → Kostryn: romans; Kostryn → Balladyna: spisek

węglowodory
Alkan | Alken | Alkin
Halogenoalkan | Alkohol
Kwas karboksylowy | Aldehyd
Alkan → Alken: odwodornienie; Alken → Alkan: uwodornienie; Alken → Alkin: odwodornienie; Alkan → Halogenoalkan: + Cl₂
Halogenoalkan → Alkohol: + NaOH; Alken → Alkohol: + woda; Alkohol → Alken: odwodnienie; Alkohol → Aldehyd: utlenianie
Aldehyd → Kwas karboksylowy: utlenianie

skały
| Magma
Skały magmowe | | Skały przeobrażone
| Skały osadowe
Magma → Skały magmowe: krzepnięcie; Skały magmowe → Skały osadowe: wietrzenie
Skały osadowe → Skały przeobrażone: ciśnienie; Skały przeobrażone → Magma: topnienie
Skały magmowe → Skały przeobrażone: ciśnienie i temperatura; Skały przeobrażone → Skały osadowe: wietrzenie

stany wątku
Nowy
Gotowy | Wykonywany
Zablokowany | Zakończony
Nowy → Gotowy: start(); Gotowy → Wykonywany: przydział procesora; Wykonywany → Gotowy: koniec kwantu czasu
Wykonywany → Zablokowany: czeka na dane; Zablokowany → Gotowy: dane gotowe; Wykonywany → Zakończony: koniec

rekurencja
silnia(3)
silnia(2)
silnia(1)
silnia(3) → silnia(2): 3 · silnia(2); silnia(2) → silnia(1): 2 · silnia(1); silnia(1) → silnia(2): zwraca 1
silnia(2) → silnia(3): zwraca 2

rząd i parlament
Sejm | Senat
Rada Ministrów | Prezydent
Sejm → Senat: ustawa; Senat → Sejm: poprawki; Sejm → Prezydent: do podpisu; Prezydent → Sejm: weto
Sejm → Rada Ministrów: wotum nieufności; Rada Ministrów → Sejm: projekt

logowanie z kodem
Login | Hasło | Kod SMS
| Błąd | Panel
Login → Hasło: dalej; Hasło → Kod SMS: poprawne; Hasło → Błąd: błędne; Błąd → Hasło: spróbuj ponownie
Kod SMS → Panel: zgodny; Kod SMS → Błąd: wygasł

logowanie w pionie
Ekran logowania
Sprawdzenie hasła
Konto użytkownika | Błąd
Ekran logowania → Sprawdzenie hasła: zaloguj; Sprawdzenie hasła → Konto użytkownika: poprawne
Sprawdzenie hasła → Błąd: niepoprawne; Błąd → Ekran logowania: spróbuj ponownie

reset hasła
Użytkownik
Serwer
Poczta
Użytkownik → Serwer: zapomniałem hasła; Serwer → Poczta: link; Poczta → Użytkownik: kliknij link
Serwer → Użytkownik: nowe hasło

HTTP i cache
Przeglądarka | CDN | Serwer
Przeglądarka → CDN: GET; CDN → Przeglądarka: 200 z pamięci; CDN → Serwer: nie ma w pamięci; Serwer → CDN: plik

układ pokarmowy
Jama ustna
Przełyk
Żołądek | Trzustka
Jelito cienkie | Wątroba
Jelito grube
Jama ustna → Przełyk: połykanie; Przełyk → Żołądek; Żołądek → Jelito cienkie: treść pokarmowa
Trzustka → Jelito cienkie: enzymy; Wątroba → Jelito cienkie: żółć; Jelito cienkie → Jelito grube: resztki

inflacja
Płace rosną | Koszty rosną
Popyt rośnie | Ceny rosną
Płace rosną → Koszty rosną: droższa praca; Koszty rosną → Ceny rosną: marża; Ceny rosną → Płace rosną: żądania płacowe
Płace rosną → Popyt rośnie: więcej pieniędzy; Popyt rośnie → Ceny rosną: braki towaru

bank centralny
NBP | Banki
Państwo | Gospodarstwa domowe
NBP → Banki: stopa procentowa; Banki → NBP: rezerwa; Banki → Gospodarstwa domowe: kredyt
Gospodarstwa domowe → Banki: odsetki; Gospodarstwa domowe → Państwo: podatki; Państwo → Gospodarstwa domowe: usługi

obieg pieniądza
Gospodarstwa | Firmy
| Państwo
Gospodarstwa → Firmy: praca; Firmy → Gospodarstwa: płace; Firmy → Państwo: podatki; Państwo → Firmy: dotacje
Gospodarstwa → Państwo: podatki; Państwo → Gospodarstwa: zasiłki

Antygona
Kreon | Antygona
Ismena | Hajmon
Kreon → Antygona: skazuje; Antygona → Kreon: sprzeciw; Antygona → Ismena: prośba o pomoc; Ismena → Antygona: odmowa
Hajmon → Antygona: kocha; Kreon → Hajmon: ojciec

Zbrodnia i kara
Raskolnikow | Sonia
Lichwiarka | Porfiry
Raskolnikow → Lichwiarka: zabija; Porfiry → Raskolnikow: podejrzewa; Sonia → Raskolnikow: ratuje
Raskolnikow → Sonia: wyznaje winę

praca nad kodem
Kod | Testy
Produkcja | Przegląd
Kod → Testy: push; Testy → Kod: błąd; Testy → Przegląd: zielone; Przegląd → Kod: uwagi
Przegląd → Produkcja: zatwierdzone

klimat
CO₂ | Temperatura
Lód | Albedo
CO₂ → Temperatura: ogrzewa; Temperatura → Lód: topi; Lód → Albedo: mniej bieli
Albedo → Temperatura: ogrzewa jeszcze bardziej; Temperatura → CO₂: oceany oddają gaz

zwrot towaru
Klient
Sklep
Producent
Klient → Sklep: reklamacja; Sklep → Klient: zwrot pieniędzy; Sklep → Producent: wadliwy towar
Producent → Sklep: nowy towar

prawa Newtona
Siła | Przyspieszenie
Masa | Tarcie
Siła → Przyspieszenie: zwiększa; Masa → Przyspieszenie: zmniejsza; Tarcie → Siła: osłabia; Masa → Tarcie: zwiększa

uczenie się
Nauka | Powtórka
Test | Przerwa
Nauka → Powtórka: po 1 dniu; Powtórka → Test: po tygodniu; Test → Nauka: błędy; Test → Przerwa: zaliczone
Przerwa → Nauka: nowy temat
`;

/** What a phone of 360 dp leaves for a diagram. */
const WIDTH = 306;

const isArrow = (line: string) => line.includes('→');

function diagramOf(text: string) {
  const [title = '', ...lines] = text.trim().split('\n');
  const nodes = lines
    .filter((line) => !isArrow(line))
    .flatMap((line, row) => line.split('|').map((cell, col) => ({ id: cell.trim(), label: cell.trim(), row, col })))
    .filter(({ id }) => id);
  const edges = lines.filter(isArrow).flatMap((line) =>
    line.split('; ').map((arrow) => {
      const [, from = '', to = '', label] = /^(.+?) → (.+?)(?:: (.+))?$/.exec(arrow) ?? [];
      return { from, to, label };
    }),
  );
  return { title, diagram: { nodes, edges } };
}

/** Labels that touch the line of another arrow: a phone has no better place for them. */
const CROWDED: Record<string, string[]> = {
  zamówienie: ['brak środków'],
  'stała temperatura ciała': ['za ciepło'],
  'automat biletowy': ['moneta'],
  genetyka: ['a lub A'],
  scrum: ['gotowy przyrost'],
  'uczenie się': ['po tygodniu', 'nowy temat'],
};

const drawn = DIAGRAMS.split('\n\n').map((text) => {
  const { title, diagram } = diagramOf(text);
  return { title, edges: pickFit(diagramCandidates(diagram), WIDTH).layout.edges };
});

test.each(drawn)('$title: each label belongs to one arrow', ({ title, edges }) => {
  const unclear = edges.filter(({ labelBox, points, from, to }) => {
    if (!labelBox) return false;
    const others = edges.filter((other) => other.from !== from || other.to !== to);
    const nearest = Math.min(...others.map((other) => distanceTo(other.points, labelBox)));
    return nearest < 0.01 || nearest < distanceTo(points, labelBox) - 0.01;
  });
  expect(unclear.map(({ label }) => label)).toEqual(CROWDED[title] ?? []);
});

test.each(drawn)('$title: arrows between different boxes share no line', ({ edges }) => {
  const shared = edges.flatMap((a, index) =>
    edges
      .slice(index + 1)
      .filter((b) => new Set([a.from, a.to, b.from, b.to]).size === 4 && looksLikeOne(laid(a.points), laid(b.points)))
      .map((b) => [a.label, b.label]),
  );
  expect(shared).toEqual([]);
});
