import { StyleSheet, View } from 'react-native';
import { useFocusHere } from '#/platform/focus/focus';
import { Icon, Pressable, Text } from '#/ui';
import { roomPalette, space } from '#/ui/theme';
import { TranscriptionChip } from '../ai/TranscriptionChip';
import type { Person } from '../media/people';
import type { RoomState } from '../media/room';
import { Clock, type ClockProps } from './Clock';
import { countPeople } from './rules';

const COLORS: Partial<Record<Person['quality'], string>> = {
  excellent: roomPalette.qualityExcellent,
  good: roomPalette.qualityGood,
  poor: roomPalette.qualityPoor,
  lost: roomPalette.qualityLost,
};

const WORDS: Record<Person['quality'], string> = {
  excellent: 'świetna',
  good: 'dobra',
  poor: 'słaba',
  lost: 'brak połączenia',
  unknown: 'nieznana',
};

/** The quality of the person's own connection. */
function Quality({ quality }: Pick<Person, 'quality'>) {
  return (
    <View
      role="img"
      aria-label={`Jakość łącza: ${WORDS[quality]}`}
      style={{ width: 8, height: 8, borderRadius: 4, backgroundColor: COLORS[quality] ?? roomPalette.muted2 }}
    />
  );
}

type HeaderProps = {
  title: string;
  clock: ClockProps;
  room: RoomState;
  staff: boolean;
  sessionId: string;
  onMinimize: () => void;
};

export function Header({ title, clock, room, staff, sessionId, onMinimize }: HeaderProps) {
  const me = room.people.find(({ isLocal }) => isLocal);
  return (
    <View style={styles.header}>
      <View style={styles.texts}>
        <Text
          id={useFocusHere()}
          variant="row"
          weight={600}
          tone="inherit"
          numberOfLines={1}
          role="heading"
          aria-level={1}
          style={{ color: roomPalette.text }}
        >
          {title}
        </Text>
        <View style={styles.facts}>
          <Clock {...clock} />
          <View style={styles.people}>
            {me && <Quality quality={room.link === 'reconnecting' ? 'lost' : me.quality} />}
            <Text variant="label" tone="inherit" style={{ color: roomPalette.text2 }}>
              {`${countPeople(room.people)} os.`}
            </Text>
          </View>
          <TranscriptionChip canManage={staff} sessionId={sessionId} teacherId={clock.teacherId} room={room} />
        </View>
      </View>
      <Pressable
        role="button"
        aria-label="Zwiń rozmowę"
        onPress={onMinimize}
        style={({ pressed }) => [styles.minimize, pressed && { opacity: 0.7 }]}
      >
        <Icon name="chevronDown" size={20} strokeWidth={2} color={roomPalette.text} />
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  texts: { flex: 1, gap: 2 },
  facts: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: space.sm, rowGap: 2 },
  people: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  minimize: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    backgroundColor: roomPalette.tool,
  },
});
