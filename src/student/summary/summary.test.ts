import { expect, test } from 'vitest';
import { bucketHeuristic, groupSummary } from './grouping';
import { parseOutline } from './outline';
import { listItems, splitSections, tablePairs } from './sections';

test('an outline keeps what makes sense of it', () => {
  const text = JSON.stringify({
    sections: [{ heading: 'Start', bucket: 'NOWHERE' }, { bucket: 'TODO' }, { heading: '', bucket: 'TIPS' }],
    tasks: ['', '   ', ' x', 7],
    glossary: [['a'], ['a', 'b'], ['a', 'b', 'c'], ['a', 1]],
    quote: ' Brawo! ',
  });
  expect(parseOutline(text)).toEqual({
    sections: [
      { heading: 'Start', bucket: 'WHAT' },
      { heading: '', bucket: 'TIPS' },
    ],
    tasks: [' x'],
    glossary: [['a', 'b']],
    quote: 'Brawo!',
  });
  for (const none of [null, '', 'brak', '{"tasks":["x"]}']) expect(parseOutline(none)).toBeNull();
});

test('sections begin at headings, bold lines and bold labels, but not in code', () => {
  const markdown = [
    'Cześć!',
    '## 🎯 Plan: ##',
    '### Mniejszy',
    '---',
    '**Zadania**:',
    '**Uwaga**: liczy się znak',
    '**Nie:** tutaj',
    '```',
    '# kod',
    '---',
    '```',
    '# Pusto',
  ].join('\r\n');
  expect(splitSections(markdown)).toEqual([
    { heading: '', body: 'Cześć!' },
    { heading: 'Plan', body: '### Mniejszy' },
    { heading: 'Zadania', body: '' },
    { heading: 'Uwaga', body: 'liczy się znak\n**Nie:** tutaj\n```\n# kod\n---\n```' },
    { heading: 'Pusto', body: '' },
  ]);
});

test.each([
  ['Do powtórki', '', 'TIPS'],
  ['Powtórka materiału', '', 'WHAT'],
  ['Powtórka zadań', '', 'WHAT'],
  ['📚 Zadania domowe:', '', 'TODO'],
  ['Ćwiczenia', '', 'TODO'],
  ['To do', '', 'TODO'],
  ['To dobrze Ci poszło', '', 'WHAT'],
  ['Słowniczek', '', 'REMEMBER'],
  ['Podsumowanie', '1. Napisz list', 'WHAT'],
  ['Inne', '1. **Napisz** list', 'TODO'],
  ['Inne', '| a | b |', 'REMEMBER'],
  ['Inne', '- **sinus** — stosunek', 'REMEMBER'],
  ['Inne', 'Zwykły tekst.', 'WHAT'],
])('"%s" with "%s" belongs to %s', (heading, body, bucket) => expect(bucketHeuristic(heading, body)).toBe(bucket));

test('lists and tables give up their tasks and words', () => {
  expect(listItems('Wstęp\n1. **Zrób** zadanie\n   drugie\n\nkoniec\n• dwa')).toEqual(['Zrób zadanie drugie', 'dwa']);
  expect(tablePairs('| słowo | znaczenie |\n|---|---|\n| ala | kot |\n| | pies |')).toEqual([['ala', 'kot']]);
  expect(tablePairs('| a | b |\n| c | d |')).toEqual([]);
});

test('the outline decides where a section belongs; without tasks of its own, the summary has them', () => {
  const outline = parseOutline(JSON.stringify({ sections: [{ heading: 'plan na jutro', bucket: 'TODO' }] }));
  const { buckets, tasks } = groupSummary('## 🌞 Plan na jutro:\n- czytać\n## Uwagi\nok', outline);
  expect(buckets.TODO.map(({ heading }) => heading)).toEqual(['Plan na jutro']);
  expect(buckets.WHAT).toHaveLength(1);
  expect(tasks).toEqual(['czytać']);
});
