import { useEffect, useRef, useState, type ComponentRef } from 'react';
import { ActivityIndicator, Platform, StyleSheet, View, type FlatList, type TextInput } from 'react-native';
import { softKeyboard } from '#/platform/window/soft-keyboard';
import { ErrorState, SearchField, Text } from '#/ui';
import { space, useTheme, useWindowClass } from '#/ui/theme';
import { emojiData, loadEmojiData, type EmojiRecord } from '../dataset';
import { emojiRecents } from '../recents';
import { BackspaceKey } from './BackspaceKey';
import { EmojiGrid } from './EmojiGrid';
import { GroupTabs } from './GroupTabs';
import { columnsFor, headerKey, panelRows, RESULTS, sectionOf, type EmojiPanelRow } from './rows';
import { OneSkinTone, SkinTones, ToneCaption } from './SkinTones';

/**
 * All emoji once they are loaded, and the recent ones as they were when the panel opened: none moves under a finger.
 */
function usePanelData() {
  const [records, setRecords] = useState(emojiData);
  const [recents, setRecents] = useState(emojiRecents.list);
  const [hasFailed, setFailed] = useState(false);

  const load = () => {
    setFailed(false);
    loadEmojiData().then(setRecords, () => setFailed(true));
  };
  useEffect(() => {
    loadEmojiData().then(setRecords, () => setFailed(true));
    void emojiRecents.load().then(setRecents);
  }, []);

  return { records, recents, hasFailed, retry: load };
}

type EmojiPanelProps = {
  height: number;
  /** What the system covers at the bottom. */
  bottomInset: number;
  onPick: (glyph: string) => void;
  onBackspace: () => void;
  /** Called when the search field gains or loses the focus. */
  onSearchingChange: (isSearching: boolean) => void;
};

/** In a browser the Tab key leads from the search to the groups, which show as soon as the search has lost the focus. */
const HAS_TAB_KEY = Platform.OS === 'web';

/** A lower panel has no room for the bar of skin tones below the emoji. */
const MIN_WITH_BAR = 280;

/** The emoji keyboard. What is picked goes to the text above it. */
export function EmojiPanel({ height, bottomInset, onPick, onBackspace, onSearchingChange }: EmojiPanelProps) {
  const { c } = useTheme();
  const { records, recents, hasFailed, retry } = usePanelData();
  const [width, setWidth] = useState(useWindowClass().width - 2 * space.md);
  const [query, setQuery] = useState('');
  const [isSearching, setSearching] = useState(false);
  const [active, setActive] = useState(sectionOf(0));
  const [held, setHeld] = useState<EmojiRecord | null>(null);
  const grid = useRef<FlatList<EmojiPanelRow>>(null);
  const field = useRef<ComponentRef<typeof TextInput>>(null);

  const hasBar = height - bottomInset >= MIN_WITH_BAR;
  const columns = columnsFor(width);
  const rows = panelRows({ records, query, recents, columns });

  useEffect(() => softKeyboard.onHidden(() => field.current?.blur()), []);

  const search = (next: boolean) => {
    setSearching(next);
    onSearchingChange(next);
  };
  const pick = (glyph: string) => {
    emojiRecents.push(glyph);
    setHeld(null);
    onPick(glyph);
  };
  const hold = (entry: EmojiRecord) => {
    // The skin tones show only while nobody types.
    field.current?.blur();
    setHeld(entry);
  };
  const jump = (section: string) => {
    setQuery('');
    setActive(section);
    const index = rows.findIndex(({ key }) => key === headerKey(section));
    if (index >= 0) grid.current?.scrollToIndex({ index, animated: false });
  };

  return (
    <View
      role="group"
      aria-label="Panel emoji"
      style={[
        styles.panel,
        { height, backgroundColor: c.surface, borderTopColor: c.line },
        { paddingBottom: isSearching ? space.sm : Math.max(bottomInset, space.xs) },
      ]}
    >
      <View style={styles.bar}>
        <SearchField
          ref={field}
          placeholder="Szukaj emoji"
          autoCapitalize="none"
          value={query}
          onChangeText={setQuery}
          onFocus={() => search(true)}
          onBlur={() => search(false)}
          containerStyle={styles.search}
        />
        {(isSearching || !hasBar) && <BackspaceKey onPress={onBackspace} passing={isSearching} />}
      </View>
      {query.trim() === '' && (!isSearching || HAS_TAB_KEY) && (
        <GroupTabs active={active} hasRecents={recents.length > 0} hidden={isSearching} onPress={jump} />
      )}
      <View style={styles.grid} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
        {rows.length > 0 ? (
          <EmojiGrid
            ref={grid}
            rows={rows}
            columns={columns}
            hasTones={!hasBar}
            onPick={pick}
            onHold={hold}
            onSection={(section) => section !== RESULTS && setActive(section)}
          />
        ) : records.length > 0 ? (
          <Text tone="muted3" align="center" style={styles.none}>
            {`Brak emoji dla „${query.trim()}”.`}
          </Text>
        ) : hasFailed ? (
          <ErrorState compact message="Nie udało się wczytać emoji." onRetry={retry} />
        ) : (
          <ActivityIndicator color={c.muted} role="progressbar" aria-label="Ładowanie emoji" style={styles.none} />
        )}
      </View>
      {!isSearching && (hasBar || held) && (
        <View style={[styles.bar, styles.tones]}>
          {held ? (
            <OneSkinTone entry={held} width={width} onPick={pick} onCancel={() => setHeld(null)} />
          ) : (
            <>
              <ToneCaption room={width - 272}>Odcień skóry</ToneCaption>
              <SkinTones />
              <BackspaceKey onPress={onBackspace} />
            </>
          )}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { gap: space.sm, paddingTop: space.sm, paddingHorizontal: space.md, borderTopWidth: 1 },
  bar: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  search: { flex: 1 },
  grid: { flex: 1 },
  none: { padding: space.lg },
  tones: { minHeight: 44 },
});
