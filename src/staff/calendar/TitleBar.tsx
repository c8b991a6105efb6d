import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { announce } from '#/platform/reading/announce';
import { Button, IconButton, Pressable, Text, useFontScale } from '#/ui';
import { fontSize, height, space, useTheme, useWindowClass } from '#/ui/theme';
import { fitTitle, titleOf } from './rules';

const FONT_SCALE = 1.3;

type Props = {
  days: readonly Date[];
  hasToday: boolean;
  onToday: () => void;
  /** Turns to the next page (1) or the one before (−1). */
  onTurn: (pages: 1 | -1) => void;
  onAvailability: () => void;
  onCreate: () => void;
};

export function TitleBar({ days, hasToday, onToday, onTurn, onAvailability, onCreate }: Props) {
  const { c } = useTheme();
  const { rail, isLow } = useWindowClass();
  const fontScale = useFontScale();
  const [room, setRoom] = useState(Infinity);
  // A phone has little room beside the buttons, so they stand closer.
  const gap = rail ? space.sm : space.xs;
  const size = rail ? height.iconBtn : 40;
  const variant = rail ? 'screen' : 'section';
  const title = titleOf(days);
  const heard = useRef(title);
  useEffect(() => {
    if (heard.current !== title) announce(title);
    heard.current = title;
  }, [title]);
  // Two lines have less room under the "Dziś".
  const fit = fitTitle(title, room / Math.min(fontScale, FONT_SCALE), fontSize[variant], hasToday ? 13 : 16);

  return (
    <View
      style={[
        styles.row,
        {
          gap,
          paddingTop: rail && !isLow ? space.md : space.xs,
          backgroundColor: c.bg,
        },
      ]}
    >
      <Pressable
        role="button"
        aria-label="Wróć do dziś"
        accessibilityValue={{ text: title }}
        onPress={onToday}
        onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.width)}
        style={styles.title}
      >
        {hasToday && (
          <Text variant="micro" upper tone="accent" maxFontSizeMultiplier={1.2}>
            Dziś
          </Text>
        )}
        <Text
          variant={variant}
          tone="hi"
          numberOfLines={2}
          maxFontSizeMultiplier={FONT_SCALE}
          style={{ fontSize: fit.size, lineHeight: Math.round(fit.size * 1.2) }}
        >
          {fit.text}
        </Text>
      </Pressable>
      {!hasToday && <Button size="sm" label="Dziś" onPress={onToday} style={styles.today} />}
      <View style={[styles.buttons, { gap }]}>
        <IconButton icon="chevronLeft" label="Wcześniej" size={size} onPress={() => onTurn(-1)} />
        <IconButton icon="chevronRight" label="Później" size={size} onPress={() => onTurn(1)} />
        <IconButton icon="clock" label="Dostępność" size={size} onPress={onAvailability} />
        <IconButton icon="plus" label="Nowa lekcja" size={size} primary onPress={onCreate} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  // The header below it folds under it.
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    zIndex: 2,
    paddingHorizontal: space.md,
    paddingBottom: space.xs,
  },
  // On the narrowest windows the buttons go below it.
  title: { flexGrow: 1, flexShrink: 1, flexBasis: 80, minHeight: 44, justifyContent: 'center' },
  buttons: { flexDirection: 'row', flexWrap: 'wrap' },
  today: { alignSelf: 'center' },
});
