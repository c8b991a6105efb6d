import { act, waitFor } from '@testing-library/react';
import { useState } from 'react';
import { expect, test } from 'vitest';
import { user } from '../../../school/people/people.ts';
import { be, onScreen, school } from '../../../test/school';
import { fetchGroups, searchStudents, searchTeam, usePeopleSearch, type PeopleKind } from './queries';
import { defaultLessonTeacher, groupLessonTarget, lessonParticipant, lessonTeacherPool } from './rules';

await be('kacper');

test('students are found page after page, staff apart from them', async () => {
  const first = await searchStudents('dia', undefined, 1);
  const second = await searchStudents('dia', first.next ?? undefined, 1);
  const names = [...first.items, ...second.items].map(({ name }) => name);
  expect(names).toEqual(['Lidia Babka', 'Nadia Jemioła']);
  expect(second.next).toBeFalsy();

  const kacper = user('kacper');
  expect((await searchTeam('ka')).items).toContainEqual({
    id: kacper.id,
    name: 'Kacper Wilczek',
    email: kacper.email,
    roles: ['TEACHER'],
  });
});

test('staff without a name go by their address', async () => {
  const nameless = { id: 'a', fullName: ' ', email: 'a@pelvan.example', roles: ['TEACHER'] };
  const body = JSON.stringify({ items: [nameless, { id: 'b' }] });
  school.control.fail({ path: '/users', status: 200, body, headers: { 'Content-Type': 'application/json' } });
  expect((await searchTeam('')).items.map(({ name }) => name)).toEqual(['a@pelvan.example', '—']);
});

test('until the next hits are there, the last ones show as what they are', async () => {
  const screen = onScreen(() => {
    const [{ kind, text }, ask] = useState<{ kind: PeopleKind; text: string }>({ kind: 'students', text: 'nobody' });
    return { ...usePeopleSearch(kind, text), ask };
  });
  const shown = () => {
    const { shownKind, isSearching, items } = screen.current;
    return [shownKind, isSearching, items.map(({ name }) => name)];
  };
  await waitFor(() => expect(shown()).toEqual(['students', false, []]));

  act(() => screen.current.ask({ kind: 'students', text: 'Lipka' }));
  expect(shown()).toEqual(['students', true, []]);
  await waitFor(() => expect(shown()).toEqual(['students', false, ['Zofia Lipka']]));

  act(() => screen.current.ask({ kind: 'team', text: 'Wilczek' }));
  expect(shown()).toEqual(['students', true, ['Zofia Lipka']]);
  await waitFor(() => expect(shown()).toEqual(['team', false, ['Kacper Wilczek']]));
});

test('a lesson is for the chosen student, or for a group that exists', async () => {
  const groups = await fetchGroups();
  const [group] = groups;
  const { id = '', courseId, instructorId } = group ?? {};
  expect(lessonParticipant('student', 's', id, groups)).toEqual({ studentId: 's' });
  expect(lessonParticipant('student', '', id, groups)).toBeNull();
  expect(lessonParticipant('group', 's', id, groups)).toEqual({ groupId: id });
  expect(lessonParticipant('group', 's', 'gone', groups)).toBeNull();
  expect(groupLessonTarget(groups, id)).toEqual({ courseId, instructorId });
  expect(groupLessonTarget(groups, 'gone')).toBeNull();
});

test('a lesson can be given by the course’s teachers and whoever gives it now', () => {
  expect(lessonTeacherPool(['a', 'b'], 'c')).toEqual(['c', 'a', 'b']);
  expect(lessonTeacherPool(['a', 'b'], 'b')).toEqual(['a', 'b']);
  expect(defaultLessonTeacher(['a', 'b'], 'b', 'd')).toBe('b');
  expect(defaultLessonTeacher(['a', 'b'], 'c', 'd')).toBe('d');
  expect(defaultLessonTeacher(['a', 'b'], 'c', '')).toBe('');
  expect(defaultLessonTeacher(['a'], '', '')).toBe('a');
});
