import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Pressable, Sheet, Text } from '#/ui';
import { radius, roomPalette, space } from '#/ui/theme';
import type { RoomState } from '../media/room';
import { useLessonAiDetail } from './queries';
import { aiBadge, agentTranscriptionState, isPaused, parseRoomAiMode, type TranscriptionBadge } from './rules';

type TranscriptionChipProps = {
  /** Staff see why the AI can't run. */
  canManage: boolean;
  sessionId: string;
  teacherId?: string;
  room: RoomState;
};

const COLORS: Record<TranscriptionBadge['tone'], { fg: string; bg: string }> = {
  on: { fg: roomPalette.lime, bg: roomPalette.limeFaint },
  warn: { fg: roomPalette.qualityPoor, bg: roomPalette.tool },
  paused: { fg: roomPalette.text2, bg: roomPalette.tool },
  off: { fg: roomPalette.text2, bg: roomPalette.tool },
};

/** Always shows whether the lesson is being transcribed, and explains it when pressed. */
export function TranscriptionChip({ canManage, sessionId, teacherId, room }: TranscriptionChipProps) {
  const [isOpen, setOpen] = useState(false);
  const mode = parseRoomAiMode(room.metadata);
  const { data } = useLessonAiDetail(sessionId, canManage, mode);
  const { label, tooltip, tone } = aiBadge({
    mode,
    agent: agentTranscriptionState(room.people),
    paused: isPaused(room.people, teacherId),
    staff: canManage,
    detail: data?.reason ?? null,
  });
  const { fg, bg } = COLORS[tone];
  return (
    <>
      <Pressable
        role="button"
        aria-label={`${label}. Dotknij, aby dowiedzieć się więcej.`}
        onPress={() => setOpen(true)}
        hitSlop={10}
        style={[styles.pill, { backgroundColor: bg }]}
      >
        <View style={[styles.dot, { backgroundColor: fg }]} />
        <Text
          variant="label"
          tone="inherit"
          numberOfLines={1}
          maxFontSizeMultiplier={1.2}
          style={[styles.label, { color: fg }]}
        >
          {label}
        </Text>
      </Pressable>
      <Sheet open={isOpen} onClose={() => setOpen(false)} title={label} wide="dialog">
        <Text tone="muted">{tooltip}</Text>
      </Sheet>
    </>
  );
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    flexShrink: 1,
    alignItems: 'center',
    gap: 6,
    minHeight: 24,
    paddingHorizontal: space.sm,
    borderRadius: radius.panel,
  },
  dot: { width: 6, height: 6, borderRadius: 3 },
  label: { flexShrink: 1 },
});
