// What the people of the school have written to each other. The letter before a line says who: Kacper, Zofia, Jadwiga,
// Oliwia, Antek or Hania. 📎 names a file that went with it, 📌 marks a line that was pinned.
export type Talk =
  | [daysAgo: number, time: string, lines: string]
  /** Said today. */
  | [minutesAgo: number, line: string];

/** Forty days of maths between a teacher and a girl of the eighth class. */
export const zofia: Talk[] = [
  [
    41,
    '17:05',
    `Z Dzień dobry! To ja, Zofia z klasy 8. Czy tu można pytać o wszystko?
     K Dzień dobry, Zosiu! O wszystko, byle miało choć jedną liczbę.
     Z To świetnie. Ile lat ma Pana kot?
     K Siedem. I już umie więcej z geometrii niż ja: zawsze wybiera najkrótszą drogę do miski.
     Z 😹`,
  ],
  [
    40,
    '16:20',
    `Z Czy pierwiastek z dwóch naprawdę nigdy się nie kończy?
     K Nigdy. Dlatego piszemy √2 i idziemy na obiad. 📌
     Z A ktoś sprawdził do końca?
     K Do końca się nie da, ale jest dowód. Zmieści się na serwetce.
     Z Poproszę serwetkę na lekcję.
     K Przyniosę dwie. Jedną na dowód, drugą na sernik.`,
  ],
  [
    38,
    '18:40',
    `K Jak idzie z potęgami?
     Z Dwa do zera to jeden, a ja tego nie czuję.
     K Podziel 8 przez 2, potem jeszcze raz i jeszcze raz. 📌
     Z 4, 2, 1… Aaa! To po prostu następny schodek.
     K Właśnie tak. Piwnica jest niżej: tam mieszkają potęgi ujemne.`,
  ],
  [
    34,
    '15:55',
    `Z Mama pyta, czy jutro lekcja jest o 16:00, czy o 17:00.
     K O 17:00. Przed Tobą mam jeszcze Antka i jego trójkąty.
     Z Pozdrowienia dla trójkątów!
     K Przekażę. Najbardziej ucieszy się prostokątny, zawsze trzyma kąt.`,
  ],
  [
    33,
    '19:10',
    `Z Utknęłam na zadaniu 6. Wychodzi mi, że pociąg jedzie minus 40 km/h.
     K To się zdarza pociągom, które wracają po parasol.
     Z Serio?
     K Prawie. Zamieniłaś miejscami start i metę. Odejmij w drugą stronę.
     Z Teraz 40. Ten pociąg jest bardzo wolny.
     K To skład z arbuzami. Nie wolno nim trząść.`,
  ],
  [
    31,
    '16:30',
    `K Sprawdziłem Twoją kartkówkę. 17 na 20!
     Z Tak!!! A gdzie te trzy punkty?
     K Jeden uciekł w zadaniu 2, dwa w zadaniu 5. Szukaj minusa, udaje plamę po herbacie.
     Z To naprawdę była plama po herbacie 🫣
     K W takim razie 18. Za uczciwość herbaty.`,
  ],
  [
    29,
    '16:45',
    `Z Czy liczba pi ma urodziny?
     K 14 marca. Tort jest okrągły z przepisu. 📌
     Z A ile świeczek?
     K Trzy i trochę. To trochę zdmuchuje się najdłużej.`,
  ],
  [
    28,
    '17:45',
    `Z Czy można dostać zadanie dodatkowe?
     K Nikt mnie o to jeszcze nie pytał. Już szukam!
     K Żółw idzie 3 metry na minutę, a sałata leży 27 metrów dalej. Kiedy zje?
     Z Za 9 minut.
     K A jeśli po drodze śpi co trzecią minutę?
     Z Chwila, rysuję żółwia.
     Z Za 13 minut! Po ośmiu pracowitych ma 24 metry, a spał już cztery razy.
     K Brawo. Żółw też bije brawo, ale powoli.`,
  ],
  [
    26,
    '18:15',
    `Z Tata mówi, że w życiu nie używał delty.
     K A wybierał kiedyś, z której strony objechać korek?
     Z Codziennie.
     K No to używał. Tylko nie mówił jej po imieniu.`,
  ],
  [
    24,
    '16:05',
    `K Pamiętasz o linijce na jutro? 📌
     Z Mam dwie. Jedna ma tylko 28 cm, bo Burek był głodny. 📎linijka
     K Świetnie, zmierzymy nią długość głodu.
     Z 🐶📏`,
  ],
  [
    21,
    '20:02',
    `Z Przepraszam, że tak późno. Czy 0,999… to naprawdę 1?
     K Naprawdę. Napisz 1/3 jako 0,333… i pomnóż przez 3. 📌
     Z Czyli to ta sama liczba, tylko w przebraniu?
     K W bardzo długim płaszczu. Dobranoc, Zosiu!
     Z Dobranoc. Już nie zasnę.`,
  ],
  [
    19,
    '15:40',
    `Z Spóźnię się pięć minut, autobus stoi za rolkarzami.
     K Spokojnie, zacznę od narysowania osi. To zajmuje mi dokładnie pięć minut.
     Z Już biegnę!
     K Nie biegnij, idź ze stałą prędkością. Przyda się w zadaniu 1.`,
  ],
  [
    17,
    '17:20',
    `K Dla chętnych: ile przekątnych ma dwunastokąt?
     Z 54! 📌
     K Szybko! Narysowałaś wszystkie?
     Z Narysowałam 11 i się zgubiłam. Potem znalazłam wzór.
     K Tak powstała połowa matematyki.`,
  ],
  [
    15,
    '18:30',
    `Z Umiem już procenty. Sprawdziłam na babci.
     K Babcia podrożała?
     Z Jej pierogi. Z 20 zrobiło się 26, czyli o 30% więcej.
     K Bezbłędnie. Inflacja, którą popieram.
     Z Przyniosę Panu 10%.
     K To 2,6 pieroga. Wezmę trzy, zaokrąglam w stronę przyjaźni.`,
  ],
  [
    13,
    '19:00',
    `K Zosiu, zostawiłaś w pokoju lekcyjnym kątomierz na tablicy.
     Z Narysowany?
     K Tak. Wszyscy próbują go podnieść.
     Z Mission accomplished 🕵️‍♀️`,
  ],
  [
    12,
    '16:50',
    `Z Czy na sprawdzianie będą zadania z treścią?
     K Trzy. W jednym występuje sowa. 📌
     Z Dobra czy zła?
     K Sowa jest neutralna. Zła jest woda, która wylewa się z wanny.
     Z Nienawidzę tej wanny.
     K Wszyscy jej nienawidzimy. Dlatego nauczymy się ją zakręcać.`,
  ],
  [
    10,
    '19:25',
    `Z Zrobiłam cały zestaw! Oprócz 7, 8 i 9.
     K Czyli 70%. Co się stało z resztą?
     Z Siódemka zjadła dziewiątkę.
     K Klasyk. Na lekcji uratujemy chociaż ósemkę.`,
  ],
  [
    8,
    '17:00',
    `K Jak się czujesz przed sprawdzianem?
     Z Jak funkcja rosnąca.
     K To najlepsza odpowiedź, jaką dostałem w tym roku.
     Z A po sprawdzianie jak parabola: było w dół, będzie w górę.
     K Sprawdzę od ręki. Odpoczywaj!`,
  ],
  [
    6,
    '16:35',
    `K Sprawdzian: 27 na 30. Gratulacje! 📌
     Z AAAAAA 🎉🎉🎉
     K Wanna też gratuluje.
     Z Powiedziałam mamie. Jest tort. 📎tort
     K Pokrój na równe części i prześlij ułamek.`,
  ],
  [
    4,
    '18:05',
    `Z Wysyłam zadanie z trójkątem. Czy tak może być? 📎trojkat
     K Pięknie narysowane. Dopisz tylko, który kąt jest prosty.
     Z Ten, który nie ma problemów 😎
     K Zaliczam żart, kąt jeszcze nie.`,
  ],
  [
    3,
    '17:30',
    `K Tu jest parabola, o której mówiliśmy. 📎parabola 📌
     Z Wygląda jak uśmiech.
     K Bo a jest dodatnie. Gdy a jest ujemne, parabola ma poniedziałek.
     Z Zapamiętam to do końca życia.`,
  ],
  [
    2,
    '16:10',
    `Z Burek znowu zjadł linijkę. Zostało 19 cm.
     K Zapisuj wyniki, zrobimy z tego wykres.
     Z Oś X: dni. Oś Y: żal.
     K Funkcja malejąca. Burek: rosnący.`,
  ],
  [
    1,
    '18:45',
    `Z Czy jutro kończymy trójkąty?
     K Tak! Weź coś, co jest trójkątem. 📎zadania 📌
     Z Może być pizza?
     K Pizza jest trójkątem tylko do pierwszego kęsa. Lepiej ekierka.
     Z Ekierka po siostrze. Jeden róg obgryziony, więc prawie czworokąt.`,
  ],

  [31, 'Z Dzień dobry! Czy mam przynieść też kartki w kratkę?'],
  [24, 'K Tak, najlepiej cały blok. Wysokości lubią wychodzić poza trójkąt.'],
  [19, 'Z Spakowane 🎒 Coś jeszcze?'],
  [11, 'K Dobry humor.'],
  [9, 'K I weź cyrkiel. Ten, który jeszcze kręci.'],
];

/**
 * Antek writes first, so he counts as the creator of the conversation. The three lines of the
 * first talk fall at 15:30:00, 15:31:40 and 15:33:20. Indexes run on across talks: the first line
 * of the second talk is number 3, and its message id is made from that number. No unread is given
 * for this conversation, so each line is read by the other person a minute after it was sent.
 */
export const antek: Talk[] = [
  [
    9,
    '15:30',
    `A Panie Kacprze, czy trójkąt może mieć dwa kąty proste?
     K Na kartce nie. Na globusie tak.
     A To ja poproszę sprawdzian na globusie.`,
  ],
  [
    1,
    '17:10',
    `K Pamiętaj o zadaniu 4.
     A Pamiętam. Ono o mnie też.`,
  ],
];

/**
 * One talk of three lines, at 18:20:00, 18:21:40 and 18:23:20. Each is read after a minute, so
 * before the next one is written. The times count from today, so the talk stays five days old
 * whenever the school is seeded, and its text should speak of days only in relation to that.
 */
export const hania: Talk[] = [
  [
    5,
    '18:20',
    `H Dzień dobry, przed następną lekcją jestem u dentysty. Czy zdążę na drugą połowę?
     K Zdążysz, zaczniemy od powtórki. Powodzenia!
     H Dziękuję. Ząb też.`,
  ],
];

/**
 * Named after the teacher, while the first line and therefore the creation belong to Zofia. Only Z
 * and O may write here, because the conversation has just these two members. The 🐍 at the end
 * stays in the body: the line pattern takes off nothing but 📎 with a name and 📌.
 */
export const oliwia: Talk[] = [
  [
    7,
    '16:15',
    `Z Mój program mówi „IndentationError” i nie chce ze mną gadać.
     O Brakuje mu spacji. Python lubi, gdy wszystko stoi w rządku.
     Z Jak moja babcia! Działa 🐍`,
  ],
];

/**
 * The days in the text must agree with the numbers. "Za pięć dni" said 4 days ago means tomorrow,
 * the same day that the announcements call "pojutrze" 1 day ago. The entry of 47 minutes ago has
 * to stay last, because unread counts from the end of the list and not by time: it is the one line
 * that Kacper and Oliwia have not seen. It is also always the newest, since yesterday's talk ends
 * at 12:38:20.
 */
export const staffRoom: Talk[] = [
  [
    4,
    '08:10',
    `J Dzień dobry! Za pięć dni drzwi otwarte, szukam kogoś do stoiska z łamigłówkami.
     K Biorę. Mam sześć wież Hanoi i jedną, która się chwieje.
     O Ja przyniosę węża. Tego w Pythonie.
     J Ulżyło mi.`,
  ],
  [
    1,
    '12:35',
    `O Czy ktoś widział kabel do rzutnika?
     K Służy jako przykład krzywej otwartej, sala 2.
     O Już zamykam tę krzywą.`,
  ],
  [47, 'J Kawa jest. Ekspres znowu liczy tylko do czterech, więc piąta gratis.'],
];

/**
 * Both writers are the two members that seed names one by one, so a line by anybody else would
 * come from outside the group. Jadwiga's line at 10:00:00 creates it and Kacper's follows at
 * 10:01:40. The numbers of the joke add up: 23 people and one seat make 24.
 */
export const trip: Talk[] = [
  [
    6,
    '10:00',
    `J Planetarium potwierdziło 24 miejsca.
     K Weźmiemy 23 osoby i jedno miejsce na zachwyt.`,
  ],
];

/**
 * K has to write these, being the only sender of the channel. The writer also decides where a
 * student finds a message: placeOf looks for a direct conversation between him and the student, so
 * for Zofia that is her talk with Kacper. The 📌 goes into the channel's pins and not into those of
 * the direct conversation, and pinsFor lists it after the latter. A plain string without line
 * breaks is simply a talk of one line.
 */
export const course: Talk[] = [
  [16, '14:00', 'K Od jutra ćwiczymy równania. Zeszyt, ołówek i jedna niewiadoma na osobę. 📌'],
  [
    5,
    '14:30',
    'K Na najbliższych zajęciach rozwiązujemy zadania konkursowe. Kto znajdzie błąd w moim, dostaje naklejkę z sową.',
  ],
];

/**
 * The time of this line is used twice, as the creation of the conversation and as its archivedAt.
 * Putting another talk before it would move both. A new message here is answered with 409.
 */
export const chess: Talk[] = [[70, '12:00', 'K Kurs skończony, król bezpieczny. Dziękuję za wszystkie partie!']];

/**
 * Jadwiga has no direct conversation with a student in the seed, so placeOf finds no pair for this
 * line and falls back to the announcements. There the thread is sorted by time, and 20 days ago
 * puts it between the announcements of 30 and 12 days ago.
 */
export const wholeSchool: Talk[] = [
  [20, '09:00', 'J Nowy regulamin biblioteki: książki można już wąchać bez kolejki.'],
];

/**
 * Oldest first, as the first entry dates the conversation and the last one is left unread for each
 * person with an account. Jadwiga wrote that last one herself, so isUnread does not count it for
 * her. "Pojutrze" said 1 day ago means tomorrow and must keep pace with the open day in the staff
 * room: 2 - 1 and 5 - 4 both give 1.
 */
export const announcements: Talk[] = [
  [30, '10:00', 'J Akademia Sowa ma nowe sale. W jednej okno wychodzi na prawdziwą sowę.'],
  [12, '11:30', 'J Planujemy ferie. Ułamki też odpoczną.'],
  [1, '11:00', 'J Pojutrze drzwi otwarte: ciasto upiekła pani dyrektor.'],
];
