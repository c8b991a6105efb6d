import { StyleSheet, View } from 'react-native';
import { UNAVAILABILITY_KINDS, timeOffLabel, unavailabilityKindLabel } from '#/scheduling/availability/time-off';
import {
  Button,
  Chip,
  ChoiceChip,
  DateField,
  ErrorState,
  Input,
  Labeled,
  Segmented,
  Text,
  useFontScale,
  ListRow,
} from '#/ui';
import { fmtDayShort, plural } from '#/ui/dates';
import { useFirstLoad } from '#/ui/first-load';
import { dotted } from '#/ui/text/dotted';
import { space } from '#/ui/theme';
import { HoursFields } from '../HoursFields';
import { CollidingLessons } from './CollidingLessons';
import { lastDayFor, MAX_DAYS, withFirstDay, withLastDay } from './rules';
import type { TimeOff } from './time-off';

const LENGTHS = [
  { id: 'days', label: 'Całe dni' },
  { id: 'hours', label: 'Wybrane godziny' },
] as const;

export function TimeOffTab({ timeOff }: { timeOff: TimeOff }) {
  const { form, edit, note, setNote, isLoading, isError, isDone, refetch } = timeOff;
  const { from, to, isWholeDays, hours, kind } = form;
  // Each "Usuń" below the lessons would be pushed away when they come.
  const isFirstLoad = useFirstLoad(isLoading, `${from.getTime()}–${to.getTime()}`);
  // In large type one goes below the other.
  const day = { flexGrow: 1, flexBasis: 130 * useFontScale() };
  return (
    <>
      <Text variant="caption" tone="muted">
        Wolne nie kasuje lekcji. O każdą kolidującą zdecydujesz niżej.
      </Text>
      <View style={{ gap: 6 }}>
        <View style={styles.row}>
          <View style={day}>
            <Labeled label="Od">
              <DateField value={from} onChange={(picked) => edit(withFirstDay(form, picked))} accessibilityLabel="Od" />
            </Labeled>
          </View>
          <View style={day}>
            <Labeled label="Do (włącznie)">
              <DateField
                value={to}
                minimumDate={from}
                onChange={(picked) => edit(withLastDay(form, picked))}
                accessibilityLabel="Do (włącznie)"
              />
            </Labeled>
          </View>
        </View>
        <Text variant="caption" tone="muted3">
          {`Najwyżej ${MAX_DAYS} dni naraz, czyli do ${fmtDayShort(lastDayFor(from))}.`}
        </Text>
      </View>
      <Segmented
        items={LENGTHS}
        value={isWholeDays ? 'days' : 'hours'}
        onChange={(length) => edit({ isWholeDays: length === 'days' })}
        accessibilityLabel="Długość wolnego"
      />
      {!isWholeDays && <HoursFields hours={hours} onChange={(changed) => edit({ hours: changed })} />}
      <View style={styles.row}>
        {UNAVAILABILITY_KINDS.map((one) => (
          <ChoiceChip
            key={one.kind}
            label={one.label}
            selected={one.kind === kind}
            onPress={() => edit({ kind: one.kind })}
          />
        ))}
      </View>
      <Input
        isKept
        value={note}
        onChangeText={setNote}
        placeholder="Notatka (opcjonalnie)"
        accessibilityLabel="Notatka"
      />
      {isDone && <Chip label="zapisano" tone="positive" />}
      {isError && (
        <ErrorState compact message="Nie udało się sprawdzić lekcji w tym czasie." onRetry={() => void refetch()} />
      )}
      <CollidingLessons timeOff={timeOff} />
      {isLoading && (
        <Text variant="caption" tone="muted">
          Sprawdzanie lekcji w tym czasie…
        </Text>
      )}
      {!isFirstLoad && <PlannedTimeOff timeOff={timeOff} />}
    </>
  );
}

export function TimeOffFooter({ timeOff }: { timeOff: TimeOff }) {
  const { colliding, isKnown, isDone, isSaving, busy, save } = timeOff;
  const decisions = colliding.length > 0 ? ` i ${plural(colliding.length, 'decyzję', 'decyzje', 'decyzji')}` : '';
  return (
    <Button
      label={isSaving ? 'Zapisywanie…' : `Zapisz wolne${decisions}`}
      variant="primary"
      style={{ flex: 1 }}
      disabled={!isKnown || isDone || busy !== null}
      loading={isSaving}
      onPress={save}
    />
  );
}

/** Time off that lies ahead, each with a way to take it back. */
function PlannedTimeOff({ timeOff: { planned, busy, remove } }: { timeOff: TimeOff }) {
  if (planned.length === 0) return null;
  return (
    <Labeled label="Zaplanowane wolne">
      {planned.map((period, index) => (
        <ListRow
          key={period.id}
          title={`${fmtDayShort(period.startsAt)} → ${fmtDayShort(Date.parse(period.endsAt) - 1)}`}
          subtitle={dotted(timeOffLabel(period), unavailabilityKindLabel(period.kind), period.note)}
          right={
            <Button
              label="Usuń"
              variant="ghost"
              size="sm"
              loading={busy === period.id}
              disabled={busy !== null}
              onPress={() => remove(period)}
            />
          }
          last={index === planned.length - 1}
        />
      ))}
    </Labeled>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
});
