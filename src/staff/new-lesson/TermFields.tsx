import { StyleSheet, View } from 'react-native';
import { announce } from '#/platform/reading/announce';
import { Button, DateTimeField, Labeled, Segmented, Stepper, Text } from '#/ui';
import { addDays, fmtDayShort, fmtDayTime, fmtRange } from '#/ui/dates';
import { useIsSending } from '#/ui/form';
import { radius, space, useTheme } from '#/ui/theme';
import type { LessonPlan } from './planning';

const REPEATS = [
  { id: 'once', label: 'Raz' },
  { id: 'weekly', label: 'Co tydzień' },
  { id: 'biweekly', label: 'Co 2 tygodnie' },
] as const;

const ENDS = [
  { id: 'count', label: 'Po N lekcjach' },
  { id: 'open', label: 'Bez końca' },
] as const;

/** When the lesson is, how long it takes, and whether it comes again. */
export function TermFields({ plan }: { plan: LessonPlan }) {
  const { draft, edit } = plan;
  const { start, minutes, repeat, isEndless, count } = draft;
  return (
    <>
      <Labeled label="Początek">
        <DateTimeField value={start} onChange={(next) => edit({ start: next })} />
      </Labeled>
      <Labeled label="Długość">
        <Stepper
          label="Długość"
          value={minutes}
          onChange={(next) => edit({ minutes: next })}
          min={15}
          max={240}
          step={15}
          suffix="min"
        />
      </Labeled>
      <Labeled label="Powtarzaj">
        <Segmented
          items={REPEATS}
          value={repeat}
          onChange={(next) => edit({ repeat: next })}
          accessibilityLabel="Powtarzaj"
        />
      </Labeled>
      {repeat !== 'once' && (
        <Labeled label="Koniec cyklu">
          <Segmented
            items={ENDS}
            value={isEndless ? 'open' : 'count'}
            onChange={(end) => edit({ isEndless: end === 'open' })}
            accessibilityLabel="Koniec cyklu"
          />
          {!isEndless && (
            <Stepper
              label="Liczba lekcji"
              value={count}
              onChange={(next) => edit({ count: next })}
              min={2}
              max={52}
              suffix="lekcji"
            />
          )}
        </Labeled>
      )}
      <InTheWay plan={plan} />
    </>
  );
}

/** A hint, not a refusal: the school may still agree to two lessons at once. */
function InTheWay({ plan: { inTheWay, draft, edit } }: { plan: LessonPlan }) {
  const { c } = useTheme();
  const isSending = useIsSending();
  if (!inTheWay) return null;
  const { startsAt, endsAt } = inTheWay;
  const beginAt = (start: Date) => {
    edit({ start });
    announce(fmtDayTime(start));
  };
  return (
    <View style={[styles.hint, { backgroundColor: c.moveBg, borderColor: c.warnBd }]}>
      <Text variant="caption" tone="warn">
        {`Prowadzący ma wtedy lekcję ${fmtDayShort(startsAt)} ${fmtRange(startsAt, endsAt)}.`}
      </Text>
      <View style={styles.buttons}>
        <Button label="Zaraz po tej lekcji" size="sm" disabled={isSending} onPress={() => beginAt(new Date(endsAt))} />
        <Button
          label="Ten sam czas jutro"
          size="sm"
          disabled={isSending}
          onPress={() => beginAt(addDays(draft.start, 1))}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  hint: { gap: space.sm, padding: space.md, borderWidth: 1, borderRadius: radius.panel },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
});
