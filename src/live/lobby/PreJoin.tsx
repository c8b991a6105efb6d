import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useNow } from '#/platform/clock';
import { useFocusHere } from '#/platform/focus/focus';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { initialsOf } from '#/session/people/initials';
import { Avatar, Button, Card, Chip, Text } from '#/ui';
import { durationMin, fmtDayLong, fmtRange } from '#/ui/dates';
import { space, useWindowClass } from '#/ui/theme';
import { timeChip } from '../rules';
import { AudioModeField } from './AudioModeField';
import { DEFAULT_CHOICES, loadChoices, saveChoices, type RoomChoices } from './choices';
import { DeviceTile } from './DeviceTile';

export type PreJoinProps = {
  lesson?: ScheduledLesson;
  counterpartName?: string;
  /** The live session runs. */
  teacherInRoom: boolean;
  staff: boolean;
  /** It isn't known yet whether the session is running, or the room is being opened. */
  pending: boolean;
  onJoin: (choices: RoomChoices) => void;
  onCancel: () => void;
};

/** The last choices, which may load late and never override what the person has chosen since. */
function useChoices() {
  const [stored, setStored] = useState(DEFAULT_CHOICES);
  const [touched, setTouched] = useState<Partial<RoomChoices>>({});
  useEffect(() => {
    void loadChoices().then(setStored);
  }, []);
  const choices = { ...stored, ...touched };
  return { choices, choose: (choice: Partial<RoomChoices>) => setTouched((now) => ({ ...now, ...choice })) };
}

/** Shows which lesson it is and with whom, and lets people choose how to enter. */
export function PreJoin({ lesson, counterpartName, teacherInRoom, staff, pending, onJoin, onCancel }: PreJoinProps) {
  const now = useNow();
  const title = useFocusHere();
  const { isLow } = useWindowClass();
  const { choices, choose } = useChoices();
  const { audioEnabled, videoEnabled, speaker, audioMode } = choices;
  const group = staff && lesson?.groupId ? 'Zajęcia grupowe' : undefined;
  const who = counterpartName || group || (staff ? 'Kursant' : 'Prowadzący');
  const when = lesson && [
    fmtDayLong(lesson.startsAt),
    fmtRange(lesson.startsAt, lesson.endsAt),
    `${durationMin(lesson)} min`,
  ];
  const plan = !staff && lesson?.topicDescription;

  return (
    <ScrollView contentContainerStyle={[styles.page, isLow && styles.low]}>
      <View style={[styles.head, isLow && styles.half]}>
        <Avatar initials={initialsOf(counterpartName || group || '?')} size={84} />
        <Text id={title} variant="screen" tone="hi" align="center" role="heading" aria-level={1}>
          {lesson?.topic?.trim() || 'Lekcja'}
        </Text>
        <Text variant="helper" tone="muted" align="center">
          {[who, ...(when ?? [])].join(' · ')}
        </Text>
        <View style={styles.chips}>
          {lesson && <Chip {...timeChip(lesson, now.getTime())} />}
          {!staff && teacherInRoom && <Chip label="nauczyciel już w pokoju" tone="positive" dot />}
        </View>
      </View>
      <View style={[styles.column, isLow && styles.half]}>
        {plan && (
          <Card kind="panel" style={styles.plan}>
            <Text variant="label" tone="muted" upper>
              Plan na dziś
            </Text>
            <Text>{plan}</Text>
          </Card>
        )}
        <View style={styles.tiles}>
          <DeviceTile
            icon={audioEnabled ? 'mic' : 'micOff'}
            caption={audioEnabled ? 'Mikrofon wł.' : 'Mikrofon wył.'}
            on={audioEnabled}
            onPress={() => choose({ audioEnabled: !audioEnabled })}
          />
          <DeviceTile
            icon="camera"
            caption={videoEnabled ? 'Kamera wł.' : 'Kamera wył.'}
            on={videoEnabled}
            onPress={() => choose({ videoEnabled: !videoEnabled })}
          />
          <DeviceTile
            icon={speaker ? 'speaker' : 'headphones'}
            caption={speaker ? 'Głośnik' : 'Słuchawka'}
            on={speaker}
            onPress={() => choose({ speaker: !speaker })}
          />
        </View>
        <AudioModeField value={audioMode} onChange={(mode) => choose({ audioMode: mode })} />
        <Button
          label={staff ? 'Dołącz i prowadź' : teacherInRoom ? 'Dołącz do lekcji' : 'Wejdź do poczekalni'}
          variant="primary"
          size="lg"
          block
          loading={pending}
          onPress={() => {
            void saveChoices(choices);
            onJoin(choices);
          }}
        />
        <Button label="Anuluj" variant="ghost" block onPress={onCancel} />
      </View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: space.xl, padding: space.lg },
  low: { flexDirection: 'row' },
  half: { flex: 1 },
  head: { alignItems: 'center', gap: space.sm },
  chips: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 6 },
  column: { width: '100%', maxWidth: 520, gap: space.md },
  plan: { gap: space.xs },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
});
