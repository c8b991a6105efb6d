import { StyleSheet, View } from 'react-native';
import { Flame, Text } from '#/ui';
import { radius, space, useTheme } from '#/ui/theme';
import { daysLabel } from '../plurals';
import type { PracticeOverview } from '../practice/types';
import { StreakCalendar } from './StreakCalendar';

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

const styles = StyleSheet.create({
  summary: { gap: space.lg },
  head: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  badge: { width: 56, height: 56, alignItems: 'center', justifyContent: 'center', borderRadius: 28 },
  texts: { flex: 1, minWidth: 0 },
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
