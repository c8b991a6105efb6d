import { StyleSheet, View, type ViewStyle } from 'react-native';
import { useNow } from '#/platform/clock';
import { Flame, Text } from '#/ui';
import { radius, space, useTheme, type Palette } from '#/ui/theme';
import { daysLabel } from '../plurals';
import { streakGrid, type StreakCell } from './rules';
import type { PracticeOverview } from './types';

type Streak = PracticeOverview['streak'];

/** What keeps the streak alive, and the longest one so far. */
function streakNote({ days, best, todayDone }: Streak): string {
  const note = todayDone
    ? 'Dziś zaliczone'
    : days > 0
      ? 'Dziś jeszcze bez sesji — jedna podtrzyma serię'
      : 'Zacznij serię jedną sesją dziennie';
  return best > 0 ? `${note} · rekord ${daysLabel(best)}` : note;
}

/** The streak, the days that make it, and the points that came with them. */
export function StreakSummary({ overview: { streak, points, days } }: { overview: PracticeOverview }) {
  const { c } = useTheme();
  return (
    <View style={styles.summary}>
      <View style={styles.head}>
        <View style={[styles.badge, { backgroundColor: streak.todayDone ? c.flameBg : c.fill }]}>
          <Flame size={34} lit={streak.todayDone || streak.days > 0} />
        </View>
        <View style={styles.texts}>
          <Text variant="hero" tone="inherit" style={{ color: streak.days > 0 ? c.flame : c.muted2 }}>
            {daysLabel(streak.days)}
          </Text>
          <Text variant="caption" tone="muted">
            {streakNote(streak)}
          </Text>
        </View>
      </View>
      <StreakCalendar days={days} />
      <View style={styles.tiles}>
        <Points label="Dziś" value={`+${points.today}`} />
        <Points label="W tym tygodniu" value={String(points.week)} />
      </View>
    </View>
  );
}

function Points({ label, value }: { label: string; value: string }) {
  const { c } = useTheme();
  return (
    <View accessible style={[styles.tile, { backgroundColor: c.fill }]}>
      <Text variant="label" upper tone="muted3">
        {label}
      </Text>
      <Text variant="section" weight={700} tone="inherit" style={{ color: c.gold }}>
        {value}
        <Text variant="caption" tone="muted">
          {' pkt'}
        </Text>
      </Text>
    </View>
  );
}

const WEEKDAYS = ['pn', 'wt', 'śr', 'cz', 'pt', 'sb', 'nd'];

function colorsOf(c: Palette, { value, today }: StreakCell): ViewStyle {
  const look: ViewStyle =
    value === null
      ? { borderColor: c.line, borderStyle: 'dashed' }
      : value
        ? { backgroundColor: c.flame, borderColor: c.flame }
        : { backgroundColor: c.fill, borderColor: c.line };
  return today ? { ...look, borderColor: c.textHi, borderWidth: 2 } : look;
}

/** Five weeks of learning, day by day: `days` are the last 35, today at the end. */
function StreakCalendar({ days }: { days: readonly boolean[] }) {
  const { c } = useTheme();
  const learnt = days.filter(Boolean).length;
  return (
    <View accessible role="img" aria-label={`Dni z nauką w ostatnich 5 tygodniach: ${learnt} z 35`} style={styles.grid}>
      <View style={styles.week}>
        {WEEKDAYS.map((day) => (
          <Text key={day} variant="label" tone="muted3" align="center" style={styles.column}>
            {day}
          </Text>
        ))}
      </View>
      {streakGrid(days, useNow()).map((week, index) => (
        <View key={index} style={styles.week}>
          {week.map((cell, day) => (
            <View key={WEEKDAYS[day]} style={[styles.column, styles.cell, colorsOf(c, cell)]} />
          ))}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  summary: { gap: space.lg },
  head: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  badge: { width: 56, height: 56, alignItems: 'center', justifyContent: 'center', borderRadius: 28 },
  texts: { flex: 1, minWidth: 0 },
  grid: { gap: 5 },
  week: { flexDirection: 'row', gap: 5 },
  column: { flex: 1 },
  cell: { height: 22, borderWidth: 1, borderRadius: 6 },
  tiles: { flexDirection: 'row', gap: space.sm },
  tile: {
    flex: 1,
    minHeight: 64,
    justifyContent: 'center',
    paddingVertical: space.sm,
    paddingHorizontal: space.md,
    borderRadius: radius.panel,
  },
});
