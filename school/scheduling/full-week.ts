// A week as the busiest schools have it, to look at and to measure.

import { at, idOf, now } from '../base/index.ts';
import { users } from '../people/people.ts';
import { sowa } from '../people/schools.ts';
import { held, lesson } from './seed.ts';
import { timetable } from './timetable.ts';

/**
 * The commas are split together with any white space after them, so names that wrap onto the next
 * line come out without a line break.
 */
const TEACHERS = `Wanda Makowska, Borys Dzięcioł, Ludwika Pokrzywa, Teodor Bocian, Kalina Jaskółka, Olgierd Rumianek,
  Apolonia Szyszka, Zenon Karaś, Bożena Kukułka, Cyryl Jesion, Malwina Wiśnia, Roch Kasztan, Eliza Modrzew, Hugo Sowiński,
  Sabina Lipiec, Witold Bursztyn, Tekla Porzeczka, Ignacy Wiatr, Nina Zorza, Aleksy Kominek`.split(/,\s+/);
const DAYS = 5;
const TIMES = ['08:00', '09:15', '10:30', '12:00', '13:30', '14:30', '15:30', '16:30', '17:30', '18:45'];

export function fillWeek(count = 500) {
  const students = users.filter(({ school, roles }) => school === sowa && roles.includes('STUDENT'));
  const teachers = TEACHERS.map((fullName, index) => {
    const teacher = {
      id: idOf(fullName),
      account: null,
      school: sowa,
      fullName,
      email: `nauczyciel${index}@pelvan.example`,
    };
    return { ...teacher, roles: ['TEACHER' as const] };
  });
  // The shared list gets the teachers too, because a reported clash looks up names there by id.
  users.push(...teachers);

  // Days back to this week's Monday: a Wednesday (3) gives -2, and a Sunday (0) gives -6, not +1.
  const monday = -((new Date(now()).getDay() + 6) % 7);
  const lessons = Array.from({ length: count }, (_, index) => {
    const teacher = index % teachers.length;
    // One round gives each teacher one lesson. Teacher 3 in round 7 gets weekday 2 and slot 1 * 2
    // + 3 = 5, 14:30. Beyond 500 lessons, round 25 lands on the slots of round 0 again.
    const round = Math.floor(index / teachers.length);
    // Every teacher has another day's work: no hour of the school is like the next.
    const time = TIMES[(Math.floor(round / DAYS) * 2 + teacher) % TIMES.length]!;
    const one = lesson(`full-week/${index}`, at(monday + (round % DAYS), time), {
      instructorId: teachers[teacher]!.id,
      studentId: students[(index * 7) % students.length]!.id,
      minutes: index % 3 === 0 ? 45 : 60,
    });
    return Date.parse(one.endsAt) < now() ? held(one, 'ulamki') : one;
  });
  timetable(sowa).lessons.push(...lessons);
}
