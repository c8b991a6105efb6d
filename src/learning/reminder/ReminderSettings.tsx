import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { readAfterFailure } from '#/api/cache';
import { openAppSettings } from '#/platform/links';
import { lacksPushPermission, registerPushWithReason } from '#/session/push';
import { Banner, Button, Card, ErrorText, Switch, Text, TimeField } from '#/ui';
import { space } from '#/ui/theme';
import { useReminder } from './queries';
import {
  clampReminderMinutes,
  DEFAULT_REMINDER_TIME,
  hmToMinutes,
  LATEST_REMINDER_MINUTES,
  LATEST_REMINDER_TIME,
  minutesToHm,
  reminderSummary,
} from './rules';

/** Whether, and when, the student is reminded to learn. `bare` leaves out the card around it. */
export function ReminderSettings({ bare = false }: { bare?: boolean }) {
  const { reminder, isReady, isFailed, refetch, save, error } = useReminder();
  const [isMuted, setMuted] = useState(false);
  const { enabled, time } = reminder;
  const minutes = clampReminderMinutes(hmToMinutes(time) ?? hmToMinutes(DEFAULT_REMINDER_TIME) ?? 0);

  const toggle = async (next: boolean) => {
    setMuted(false);
    void save(next, minutesToHm(minutes));
    if (!next) return;
    const result = await registerPushWithReason().catch(() => null);
    setMuted(result !== null && lacksPushPermission(result));
  };

  const settings = (
    <View style={styles.settings}>
      <Switch
        label="Przypomnienie o nauce"
        value={enabled}
        disabled={!isReady}
        onChange={(next) => void toggle(next)}
      />
      <Text variant="caption" tone="muted">
        {enabled
          ? `${reminderSummary(reminder)}. Jedna sesja wystarczy, żeby seria rosła.`
          : 'Jedno powiadomienie dziennie o wybranej godzinie. Pomaga utrzymać serię.'}
      </Text>
      {!isReady && !isFailed && <View style={styles.time} />}
      {enabled && (
        <View style={[styles.row, styles.time]}>
          <View style={styles.texts}>
            <Text>Godzina</Text>
            <Text variant="caption" tone="muted3">
              {`najpóźniej ${LATEST_REMINDER_TIME}`}
            </Text>
          </View>
          <TimeField
            minutes={minutes}
            step={5}
            max={LATEST_REMINDER_MINUTES}
            disabled={!isReady}
            accessibilityLabel="Godzina przypomnienia"
            onChange={(picked) => void save(true, minutesToHm(clampReminderMinutes(picked)))}
          />
        </View>
      )}
      {isMuted && enabled && (
        <Banner
          tone="warn"
          icon="bellOff"
          live="polite"
          action={openAppSettings && { label: 'Otwórz ustawienia', onPress: openAppSettings }}
        >
          Powiadomienia są wyłączone w ustawieniach telefonu — przypomnienie nie dotrze.
        </Banner>
      )}
      <ErrorText live>{error}</ErrorText>
      {isFailed && !error && (
        <View style={styles.row}>
          <View style={styles.texts}>
            <ErrorText live>Nie udało się pobrać ustawienia.</ErrorText>
          </View>
          <Button
            label="Ponów"
            variant="ghost"
            size="sm"
            onPress={() => readAfterFailure(refetch)}
            style={styles.button}
          />
        </View>
      )}
    </View>
  );
  return bare ? settings : <Card kind="panel">{settings}</Card>;
}

const styles = StyleSheet.create({
  settings: { gap: space.sm },
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  // Has its place until it is known whether there is one.
  time: { minHeight: 46 },
  texts: { flex: 1 },
  button: { alignSelf: 'center' },
});
