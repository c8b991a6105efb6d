import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icon, IconButton, Pressable, Text } from '#/ui';
import { space, useTheme } from '#/ui/theme';
import type { Message } from '../messages/types';
import { clampPinIndex, nextPinIndex, pinSnippet } from './rules';

const MAX_TICKS = 10;

type Props = {
  /** Never empty. */
  pins: readonly Message[];
  myId?: string;
  onJump: (pin: Message) => void;
  onOpenList: () => void;
};

/** Holds the bar's place until the pins are loaded, so that nothing below jumps. */
export function PinnedBarToCome() {
  const { c } = useTheme();
  return <View style={[styles.bar, { borderBottomColor: c.line, backgroundColor: c.surface }]} />;
}

/** One pinned message at a time, above the thread. */
export function PinnedBar({ pins, myId, onJump, onOpenList }: Props) {
  const { c } = useTheme();
  const [chosen, setChosen] = useState(0);
  const count = pins.length;
  const index = clampPinIndex(chosen, count);
  const pin = pins[index]!;
  const snippet = pinSnippet(pin);
  const [sender] = (pin.senderId !== myId && pin.senderName?.trim().split(/\s+/)) || [];
  const ticks = Math.min(count, MAX_TICKS);
  return (
    <View style={[styles.bar, { borderBottomColor: c.line, backgroundColor: c.surface }]}>
      <Pressable
        role="button"
        aria-label={`Przypięta wiadomość ${index + 1} z ${count}: ${snippet}`}
        accessibilityHint="Przewija do wiadomości"
        onPress={() => onJump(pin)}
        style={styles.main}
      >
        <View style={[styles.ticks, { gap: ticks > 5 ? 1 : 2 }]}>
          {Array.from({ length: ticks }, (_, tick) => (
            <View
              key={tick}
              style={[styles.tick, { backgroundColor: tick === Math.min(index, ticks - 1) ? c.accentFg : c.border }]}
            />
          ))}
        </View>
        <Icon name="pin" size={14} strokeWidth={2} color={c.muted} />
        <View style={styles.texts}>
          <Text variant="label" tone="accent">
            Przypięte
          </Text>
          <Text variant="caption" numberOfLines={1}>
            {sender ? `${sender}: ${snippet}` : snippet}
          </Text>
        </View>
      </Pressable>
      {count > 1 && (
        <Pressable
          role="button"
          aria-label={`Następna przypięta, ${index + 1} z ${count}`}
          onPress={() => setChosen(nextPinIndex(index, count))}
          style={styles.next}
        >
          <Text variant="label" tone="muted">{`${index + 1} z ${count}`}</Text>
        </Pressable>
      )}
      <IconButton ghost icon="list" label="Wszystkie przypięte" onPress={onOpenList} />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', minHeight: 52, paddingHorizontal: space.md, borderBottomWidth: 1 },
  main: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: space.sm, minHeight: 44 },
  ticks: { alignSelf: 'stretch', width: 3, paddingVertical: 3 },
  tick: { flex: 1, borderRadius: 2 },
  texts: { flex: 1, minWidth: 0 },
  next: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
});
