import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useCurrentUser } from '#/session/auth';
import { FormError, QueryState, Segmented, Sheet } from '#/ui';
import { FormContext } from '#/ui/form';
import { useDuty } from './duty';
import { DutyFooter, DutyTab } from './DutyTab';
import { useSchedulingPreferences } from './preferences';
import { PreferencesFooter, PreferencesTab } from './PreferencesTab';
import { useTimeOff } from './time-off/time-off';
import { TimeOffFooter, TimeOffTab } from './time-off/TimeOffTab';

const TABS = [
  { id: 'duty', label: 'Dyżury' },
  { id: 'off', label: 'Wolne' },
  { id: 'prefs', label: 'Ustawienia' },
] as const;

type Props = { open: boolean; onClose: () => void };

/** When the signed-in teacher can be booked. What was typed is still there at the next opening. */
export function AvailabilitySheet({ open, onClose }: Props) {
  const { uid } = useCurrentUser();
  const [tab, setTab] = useState<(typeof TABS)[number]['id']>('duty');
  const duty = useDuty(uid, open);
  const timeOff = useTimeOff(uid, open && tab === 'off');
  const preferences = useSchedulingPreferences(uid, open);

  const { error } = { duty, off: timeOff, prefs: preferences }[tab];
  return (
    <Sheet
      open={open}
      onClose={onClose}
      full
      title="Dostępność"
      wide="dialog"
      notice={
        error && (
          <ScrollView style={styles.problem}>
            <FormError>{error}</FormError>
          </ScrollView>
        )
      }
      footer={
        <>
          {tab === 'duty' && <DutyFooter duty={duty} />}
          {tab === 'off' && <TimeOffFooter timeOff={timeOff} />}
          {tab === 'prefs' && <PreferencesFooter preferences={preferences} />}
        </>
      }
    >
      {/* One may look at the others while one is sent. */}
      <FormContext value={null}>
        <Segmented items={TABS} value={tab} onChange={setTab} accessibilityLabel="Co ustawić" />
      </FormContext>
      {tab === 'duty' && (
        <QueryState isLoading={duty.isLoading} error={duty.isError} onRetry={() => void duty.refetch()}>
          <DutyTab duty={duty} lessons={preferences.stored} />
        </QueryState>
      )}
      {tab === 'off' && <TimeOffTab timeOff={timeOff} />}
      {tab === 'prefs' && (
        <QueryState
          isLoading={preferences.isLoading}
          error={preferences.isError}
          onRetry={() => void preferences.refetch()}
        >
          <PreferencesTab preferences={preferences} />
        </QueryState>
      )}
    </Sheet>
  );
}

// Each lesson that went wrong has its line.
const styles = StyleSheet.create({ problem: { flexGrow: 0, maxHeight: 180 } });
