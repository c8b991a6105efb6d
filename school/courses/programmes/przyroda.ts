/*
 * Holds the nature course as plain data: two modules of three lessons, each lesson with its topics
 * and, but for the last one, a Markdown note. lessons.ts gives them ids and positions when it
 * builds the programmes, and the order written here is the order that `lessonsOf` returns.
 */
import type { Programme } from './programme.ts';

/**
 * Positions start again in each module, so `mech` and `chmury` both get 0; to order the whole
 * course, the module's place is needed as well. With no tests and nothing archived, all six count
 * as taught. `ptaki` has neither note nor description, which `PlannedLesson` allows, so code that
 * reads these fields must cope with undefined.
 */
export const przyroda: Programme = [
  {
    title: 'Na wysokości kolan',
    lessons: [
      {
        key: 'mech',
        title: 'Mech, czyli las dla mrówek',
        description: 'Dlaczego w lesie warto się położyć na brzuchu.',
        topics: ['Mchy i porosty', 'Woda w mchu'],
        note: `## Gąbka pod butem

Garść mchu torfowca utrzyma **dwadzieścia razy** tyle wody, ile sama waży. Sprawdź w kuchni:

1. Zważ suchy mech.
2. Zanurz go na minutę.
3. Zważ jeszcze raz i podziel.

> Mech nie ma korzeni. Pije całym sobą.`,
      },
      {
        key: 'pajaki',
        title: 'Pająk nie jest owadem i ma na to osiem dowodów',
        description: 'Nogi się liczy, zanim zacznie się krzyczeć.',
        topics: ['Owady i pajęczaki', 'Po co komu sieć'],
        note: `## Policz nogi

| | owad | pająk |
|---|---|---|
| nogi | 6 | 8 |
| czułki | ma | nie ma |
| skrzydła | zwykle | nigdy |

Sieć krzyżaka wytrzyma muchę w pełnym locie. Rano pająk **zjada ją** i plecie nową.`,
      },
      {
        key: 'dzdzownice',
        title: 'Dżdżownica: najcichszy rolnik świata',
        topics: ['Gleba', 'Kompost'],
        note: `## Kto przekopał ogródek

W metrze kwadratowym dobrej ziemi pracuje ich nawet trzysta. Żadna nie bierze urlopu.

- Korytarze wpuszczają do gleby **powietrze**.
- Liście, które wciągną pod ziemię, wracają jako próchnica.`,
      },
    ],
  },
  {
    title: 'Z głową w chmurach',
    lessons: [
      {
        key: 'chmury',
        title: 'Chmury, z których coś będzie',
        topics: ['Cumulus i spółka', 'Skąd ten deszcz'],
        note: `## Kalafior czy pierzyna

**Cumulus** wygląda jak kalafior i zwykle nic nie robi. Gdy urośnie wyżej niż szerzej, weź parasol.`,
      },
      {
        key: 'burza',
        title: 'Ile kilometrów stąd do burzy',
        topics: ['Błysk i grzmot', 'Jak się schować'],
        note: `## Licz do trzech

Dźwięk leci kilometr w **trzy sekundy**. Policz sekundy od błysku do grzmotu i podziel przez trzy.`,
      },
      { key: 'ptaki', title: 'Skąd gęsi wiedzą, gdzie jest Afryka', topics: ['Wędrówki ptaków'] },
    ],
  },
];
