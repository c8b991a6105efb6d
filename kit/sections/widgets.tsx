import { View } from 'react-native';
import { useFontScale } from '#/platform/reading/font-scale';
import type { WidgetData, WidgetLesson, WidgetSnapshot } from '#/widgets/data/types';
import { renderSnapshot } from '#/widgets/drawing/snapshot';
import Part from '../Part';

/** Wednesday. */
const now = new Date(2027, 2, 3, 14, 10).getTime();
const HOUR_MS = 3_600_000;

const lesson = (hours: number, who: string, topic: string | null, more: Partial<WidgetLesson> = {}): WidgetLesson => {
  const startsAt = now + hours * HOUR_MS;
  return {
    id: `${hours}`,
    startsAt: new Date(startsAt).toISOString(),
    endsAt: new Date(startsAt + 0.75 * HOUR_MS).toISOString(),
    who,
    topic,
    status: 'PLANNED',
    mine: true,
    ...more,
  };
};

const day = [
  lesson(-5, 'Hanna Kruk', 'Ułamki', { status: 'COMPLETED' }),
  lesson(-3, 'Antoni Mazurek', 'Procenty w sklepie', { status: 'NO_SHOW' }),
  lesson(-0.5, 'Zofia Lipka', 'Twierdzenie Pitagorasa, czyli skąd się biorą kąty proste'),
  lesson(1, 'Maksymilian Brzęczyszczykiewicz-Nowak', 'Równania', { moved: true }),
  lesson(2, 'Grupa', null),
  lesson(3, 'Iga Rosa', 'Potęgi'),
];

const show = (data: Partial<WidgetData> = {}): WidgetSnapshot => ({
  kind: 'data',
  offline: false,
  data: {
    staff: true,
    lessons: day,
    pending: 3,
    unread: 1,
    fetchedAt: new Date(now).toISOString(),
    tenantTid: 'sowa',
    ...data,
  },
});

const states: Record<string, WidgetSnapshot> = {
  'A full day': show(),
  'Only a lesson in some days': show({ lessons: [lesson(98, 'Zofia Lipka', 'Bryły')], pending: 0, unread: 12 }),
  'Out of date': show({ fetchedAt: '', lessons: [...day.slice(0, 2), lesson(98, 'Zofia Lipka', 'Bryły')] }),
  'No lessons': show({ lessons: [], pending: null, unread: null }),
  'Out of date, no lessons': show({ lessons: [], fetchedAt: '' }),
  'Signed out': { kind: 'signedOut' },
  'No connection': { kind: 'error', message: 'Brak połączenia. Otwórz aplikację, aby odświeżyć.' },
};

/** The smallest size that app.config.ts allows, and one that a person may choose. */
const sizes = {
  NextLesson: [
    [180, 160],
    [260, 190],
  ],
  DayPlan: [
    [250, 240],
    [260, 290],
  ],
  Counters: [
    [180, 160],
    [250, 190],
  ],
} as const;

export default function Widgets() {
  const scale = useFontScale();
  return Object.entries(states).map(([state, snapshot]) => (
    // On a phone, too, a widget is drawn anew when the size of texts changes.
    <Part key={state + scale} name={state}>
      {Object.entries(sizes).map(([name, both]) =>
        both.map(([width, height]) => (
          <View key={name + width} style={{ width, height, overflow: 'hidden' }}>
            {renderSnapshot(name, snapshot, now)}
          </View>
        )),
      )}
    </Part>
  ));
}
