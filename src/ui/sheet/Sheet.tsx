import { createContext, use, useState } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import type { EdgeInsets } from 'react-native-safe-area-context';
import { KeyboardSpace } from '#/platform/window/keyboard';
import { ModalWindow } from '#/platform/window/ModalWindow';
import { confirmDiscard, useUnsavedInput, type Unsaved } from '#/platform/window/unsaved';
import { Pressable } from '../controls/Pressable';
import { FormContext, useFormScope } from '../form';
import { useModalInsets } from '../page/SafeAreaView';
import { radius, space, useTheme, useWindowClass, type WindowClass } from '../theme';
import { useSheetMotion, type SheetPlace } from './sheet-motion';
import { SheetFrame, type SheetContent } from './SheetFrame';
import { TopLayer } from './TopLayer';

type SheetProps = SheetContent & {
  open: boolean;
  /** The sheet asks to be closed; it goes when `open` turns false. */
  onClose: () => void;
  /** What it is on a window with a navigation rail. Elsewhere it is a bottom sheet. */
  wide?: 'panel' | 'dialog';
  /** More than a tapped choice would be lost. What was typed, and files, ask by themselves before the sheet closes. */
  dirty?: boolean;
  /** It is all there is of its page, so it stays whatever leads there, or comes on top. */
  isPage?: boolean;
};

/** False inside a sheet that leaves: what was opened from it goes with it. */
const StaysOpen = createContext(true);

type Presence = { phase: 'open' | 'leaving' | 'gone'; opening: number };

/**
 * The one surface that opens over a screen. To go from one sheet to the next, close the first and open the second in
 * the same event: they cross, and the focus goes back to where the first was opened from.
 */
export function Sheet({ open: wanted, ...sheet }: SheetProps) {
  const open = use(StaysOpen) && wanted;
  const [{ phase, opening }, setState] = useState<Presence>({ phase: open ? 'open' : 'gone', opening: 0 });
  if (open && phase !== 'open') setState({ phase: 'open', opening: opening + 1 });
  if (!open && phase === 'open') setState({ phase: 'leaving', opening });
  if (phase === 'gone') return null;

  const leave = () => setState((now) => (now.phase === 'leaving' ? { ...now, phase: 'gone' } : now));
  // Opened again while it still leaves, it starts afresh.
  return <SheetWindow key={opening} open={open} {...sheet} onGone={leave} />;
}

function SheetWindow({
  open,
  onClose,
  onGone,
  wide = 'panel',
  dirty = false,
  isPage = false,
  ...content
}: SheetProps & { onGone: () => void }) {
  const { c } = useTheme();
  const insets = useModalInsets();
  const window = useWindowClass();
  const place = window.rail ? wide : 'bottom';
  const form = useFormScope();
  // What is on its way is kept until the reply, also when the sheet has gone.
  const holds: readonly Unsaved[] = form.isSending ? [] : dirty ? [...form.holds, 'choice'] : form.holds;
  const asks = holds.length > 0;
  useUnsavedInput(open ? holds : [], onClose, true);

  const askToClose = async () => {
    if (await confirmDiscard(holds)) onClose();
  };
  const requestClose = () => {
    if (!open) return;
    if (asks) void askToClose();
    else onClose();
  };
  const motion = useSheetMotion({ open, place, asks, onClose, onRefused: () => void askToClose(), onGone });

  return (
    <ModalWindow
      open={open}
      label={content.title ?? 'Okno'}
      onShow={motion.enter}
      onLeft={() => open && !asks && !isPage && onClose()}
      onRequestClose={requestClose}
    >
      <Animated.View style={[StyleSheet.absoluteFill, { backgroundColor: c.scrim }, motion.scrimStyle]} />
      <KeyboardSpace under={place === 'dialog' ? 0 : insets.bottom}>
        {/* Screen readers and keyboards have the close button, Back and Escape. */}
        <Pressable style={StyleSheet.absoluteFill} onPress={requestClose} accessible={false} tabIndex={-1} />
        <View
          style={[
            styles.room,
            ROOMS[place],
            place === 'dialog' && { marginLeft: insets.left, marginRight: insets.right },
          ]}
        >
          <Animated.View
            style={[
              styles.sheet,
              { backgroundColor: c.surface, borderColor: c.line },
              shape(place, window, insets, content.full),
              motion.sheetStyle,
            ]}
            onLayout={({ nativeEvent }) => motion.measure(nativeEvent.layout.height)}
          >
            <StaysOpen value={open}>
              <FormContext value={form.scope}>
                <SheetFrame {...content} open={open} place={place} drag={motion.drag} onRequestClose={requestClose} />
              </FormContext>
            </StaysOpen>
          </Animated.View>
        </View>
      </KeyboardSpace>
      <TopLayer open={open} />
    </ModalWindow>
  );
}

const ROOMS: Record<SheetPlace, ViewStyle> = {
  bottom: { justifyContent: 'flex-end' },
  panel: { alignItems: 'flex-end' },
  dialog: { justifyContent: 'center', alignItems: 'center', padding: space.xxl },
};

const panelWidth = (window: number) => Math.min(560, Math.max(420, Math.round(0.42 * window)));

/** A dialog on a high tablet would be mostly empty. */
const HIGHEST_DIALOG = 720;

function shape(
  place: SheetPlace,
  { width, height }: WindowClass,
  { left, right }: EdgeInsets,
  isFull = false,
): ViewStyle {
  if (place === 'panel') return { flex: 1, width: panelWidth(width) + right, paddingRight: right, borderLeftWidth: 1 };
  if (place === 'dialog') {
    const maxHeight = 0.9 * height;
    return {
      width: '100%',
      maxWidth: 640,
      height: isFull ? Math.min(maxHeight, HIGHEST_DIALOG) : undefined,
      maxHeight,
      borderWidth: 1,
      borderRadius: radius.card,
    };
  }
  const maxHeight = 0.92 * height;
  return {
    height: isFull ? maxHeight : undefined,
    maxHeight,
    paddingLeft: left,
    paddingRight: right,
    borderWidth: 1,
    borderBottomWidth: 0,
    borderTopLeftRadius: radius.card,
    borderTopRightRadius: radius.card,
  };
}

const styles = StyleSheet.create({
  room: { flex: 1, pointerEvents: 'box-none' },
  sheet: { flexShrink: 1, overflow: 'hidden' },
});
