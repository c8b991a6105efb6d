/*
 * Lays out the questions of a test as a horizontal strip of numbered cells, with the button that
 * hands the test in beside it. The state of a cell decides its colours, its spoken name and
 * whether it can be pressed. When another question becomes current, the strip scrolls to it.
 */
import { useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, View, type ScrollViewInstance } from 'react-native';
import { Button, CONTENT_MAX, Icon, Pressable, Text } from '#/ui';
import { radius, space, useTheme, type ColorKey } from '#/ui/theme';
import type { NavCell } from '../state';

/**
 * `onGo` gets the `position` of a cell, not the number `n` that is shown on it. `busy` blocks
 * handing in, while the cells stay usable.
 */
type TestNavProps = {
  cells: readonly NavCell[];
  onGo: (position: number) => void;
  onHandIn: () => void;
  busy: boolean;
};

/**
 * The scroll position is worked out from these two sizes and never measured, so the styles below
 * have to use the same ones.
 */
const CELL = 44;
const GAP = 6;
/** How much stays in view of what comes before the current question: about two cells. */
const BEFORE = 96;

/** The map of a test: what is answered, what was left out, and the way to any open question. */
export function TestNav({ cells, onGo, onHandIn, busy }: TestNavProps) {
  const strip = useRef<ScrollViewInstance>(null);
  // -1 when no cell is current; the strip then stays where it is.
  const place = cells.findIndex(({ state }) => state === 'current');
  useEffect(() => {
    // The sixth cell has place 5 and scrolls to 5 * 50 - 96 = 154. For the second, 50 - 96 is
    // negative and becomes 0.
    if (place >= 0) strip.current?.scrollTo({ x: Math.max(0, place * (CELL + GAP) - BEFORE) });
  }, [place]);

  return (
    <View style={styles.bar}>
      <ScrollView
        ref={strip}
        horizontal
        showsHorizontalScrollIndicator={false}
        role="toolbar"
        aria-label="Pytania"
        style={styles.strip}
        contentContainerStyle={styles.cells}
      >
        {cells.map((cell) => (
          <CellButton key={cell.position} {...cell} onPress={() => onGo(cell.position)} />
        ))}
      </ScrollView>
      <Button label="Oddaj" disabled={busy} onPress={onHandIn} />
    </View>
  );
}

type Look = { border: ColorKey; bg: ColorKey; text: ColorKey; said: string };
/**
 * `said` is joined straight to the number of the question, so it brings its own comma: "Pytanie 3,
 * pominięte". The record is keyed by state, so a new state won't compile without a look.
 */
const LOOKS: Record<NavCell['state'], Look> = {
  current: { border: 'accentFg', bg: 'surface', text: 'textHi', said: ', bieżące' },
  answered: { border: 'lesBg', bg: 'lesBg', text: 'lesFg', said: ', odpowiedziane' },
  skipped: { border: 'warnBd', bg: 'surface', text: 'warnFg', said: ', pominięte' },
  todo: { border: 'border', bg: 'surface', text: 'muted', said: '' },
};

function CellButton({ n, state, onPress }: NavCell & { onPress: () => void }) {
  const { c } = useTheme();
  const { border, bg, text, said } = LOOKS[state];
  const isSettled = state === 'current' || state === 'answered';
  // `hitSlop` makes the 44 high cell 48 high to the touch. A skipped cell also differs by its
  // dashed border and its dot, not by colour alone.
  return (
    <Pressable
      role="button"
      aria-label={`Pytanie ${n}${said}`}
      aria-disabled={isSettled}
      disabled={isSettled}
      hitSlop={{ top: 2, bottom: 2 }}
      onPress={onPress}
      style={[
        styles.cell,
        { borderColor: c[border], backgroundColor: c[bg], borderStyle: state === 'skipped' ? 'dashed' : 'solid' },
      ]}
    >
      <Text weight={700} tone="inherit" maxFontSizeMultiplier={1.4} style={{ color: c[text] }}>
        {n}
      </Text>
      {state === 'answered' && (
        <View style={[styles.badge, { borderColor: c.bg, backgroundColor: c.lesBd }]}>
          <Icon name="check" size={9} strokeWidth={3} color={c.lesFg} />
        </View>
      )}
      {state === 'skipped' && <View style={[styles.dot, { backgroundColor: c.warnFg }]} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center',
    gap: space.md,
    width: '100%',
    maxWidth: CONTENT_MAX + 32,
    paddingHorizontal: space.lg,
    paddingBottom: space.sm,
  },
  // It begins a little before its column, so that the scrolling cuts no cell.
  strip: { flex: 1, marginLeft: -4 },
  // Room for the marks at the edge of the cells.
  cells: { gap: GAP, paddingBottom: 4, paddingHorizontal: 4 },
  cell: {
    width: CELL,
    height: CELL,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: radius.panel,
  },
  badge: {
    position: 'absolute',
    right: -5,
    bottom: -5,
    width: 16,
    height: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: 8,
  },
  dot: { position: 'absolute', top: 4, right: 4, width: 5, height: 5, borderRadius: 2.5 },
});
