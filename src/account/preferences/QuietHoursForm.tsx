import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button, Switch, Text, TimeField } from '#/ui';
import { deviceZone } from '#/ui/dates';
import { space } from '#/ui/theme';
import { formatClock, parseClock } from './rules';
import { useRecordEdits } from './saving';
import type { NotificationPreferences, PreferencesChange } from './types';

const DEFAULT_FROM = 22 * 60;
const DEFAULT_TO = 7 * 60;

type Props = {
  preferences: NotificationPreferences;
  isSaving: boolean;
  onChange: (change: PreferencesChange) => void;
};

export function QuietHoursForm({ preferences: { quietHours, timeZone }, isSaving, onChange }: Props) {
  const [phoneZone] = useState(deviceZone);
  const edit = useRecordEdits(quietHours, isSaving, (next) => onChange({ quietHours: next }));
  const { enabled } = quietHours;
  return (
    <View style={styles.form}>
      <Switch
        label="Wyciszaj powiadomienia w wybranych godzinach"
        value={enabled}
        onChange={(on) => edit({ enabled: on })}
      />
      <View style={styles.hours}>
        <Hour
          label="Od"
          disabled={!enabled}
          minutes={parseClock(quietHours.from) ?? DEFAULT_FROM}
          onChange={(minute) => edit({ from: formatClock(minute) })}
        />
        <Hour
          label="Do"
          disabled={!enabled}
          minutes={parseClock(quietHours.to) ?? DEFAULT_TO}
          onChange={(minute) => edit({ to: formatClock(minute) })}
        />
      </View>
      <View>
        <Text variant="caption" tone="muted">
          Strefa czasowa
        </Text>
        <Text>{timeZone}</Text>
      </View>
      {phoneZone && phoneZone !== timeZone && (
        <View style={styles.zone}>
          <Button
            size="sm"
            label={`Użyj strefy telefonu (${phoneZone})`}
            loading={isSaving}
            onPress={() => onChange({ timeZone: phoneZone })}
          />
        </View>
      )}
    </View>
  );
}

type HourProps = { label: string; disabled: boolean; minutes: number; onChange: (minute: number) => void };

const Hour = ({ label, ...field }: HourProps) => (
  <View style={styles.hour}>
    <Text>{label}</Text>
    <TimeField accessibilityLabel={label} {...field} />
  </View>
);

const styles = StyleSheet.create({
  form: { gap: space.md },
  hours: { flexDirection: 'row', flexWrap: 'wrap', gap: space.md },
  hour: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  zone: { alignItems: 'flex-start' },
});
