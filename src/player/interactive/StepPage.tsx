import { useEffect, useEffectEvent, useRef, type ComponentRef, type ReactNode } from 'react';
import { StyleSheet, View, type ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { AnswerVerdict } from '#/learning/sessions/types';
import { announce } from '#/platform/reading/announce';
import { KeyboardSpace } from '#/platform/window/keyboard';
import { Button, CONTENT_MAX, Text, useReducedMotion } from '#/ui';
import { Scroller } from '#/ui/page/reveal';
import { space, useTheme, type ColorKey } from '#/ui/theme';

/** By then the verdict has its height. */
const VERDICT_SHOWN_MS = 120;

type StepPageProps = {
  /** Names what is shown. Each new view begins at its top. */
  view: string;
  /** What a screen reader says of a new view. */
  heard?: string;
  actions?: BarAction[];
  /** The response above is graded: the words on it, at the end of the page, come into view. */
  verdict?: AnswerVerdict;
  children: ReactNode;
};

/** One step of a lesson, with what one can do at its foot. */
export function StepPage({ view, heard = '', actions = [], verdict, children }: StepPageProps) {
  const insets = useSafeAreaInsets();
  const reduced = useReducedMotion();
  const page = useRef<ComponentRef<typeof ScrollView>>(null);

  const read = useEffectEvent((_shown: string) => announce(heard));
  useEffect(() => read(view), [view]);

  const showEnd = useEffectEvent(() => page.current?.scrollToEnd({ animated: !reduced }));
  const isGraded = verdict !== undefined;
  useEffect(() => {
    if (!isGraded) return;
    const timer = setTimeout(() => showEnd(), VERDICT_SHOWN_MS);
    return () => clearTimeout(timer);
  }, [isGraded]);

  return (
    <KeyboardSpace under={insets.bottom}>
      <Scroller key={view} ref={page} keyboardShouldPersistTaps="handled" contentContainerStyle={styles.column}>
        {children}
      </Scroller>
      {actions.length > 0 && <ActionBar view={view} actions={actions} verdict={verdict} />}
    </KeyboardSpace>
  );
}

export type BarAction = {
  key: string;
  label: string;
  variant: 'primary' | 'secondary' | 'ghost';
  disabled?: boolean;
  loading?: boolean;
  onPress: () => void;
};

const EDGES: Partial<Record<AnswerVerdict, ColorKey>> = { CORRECT: 'okFg', NEAR: 'warnBd', WRONG: 'dangerBd' };

type ActionBarProps = {
  /** Names what is shown above. */
  view: string;
  actions: BarAction[];
  verdict?: AnswerVerdict;
};

/** What one can do now, always in the same place. Its edge takes the colour of a verdict. */
function ActionBar({ view, actions, verdict }: ActionBarProps) {
  const { c } = useTheme();
  const insets = useSafeAreaInsets();
  const edge = c[(verdict && EDGES[verdict]) ?? 'line'];
  return (
    <View style={[styles.bar, { borderTopColor: edge, paddingBottom: space.md + insets.bottom }]}>
      <View style={styles.row}>
        {actions.map(({ key, ...button }) => (
          <Button
            key={key}
            size="lg"
            {...button}
            quickTaps={`${view} ${key}`}
            style={button.variant === 'primary' && styles.main}
          />
        ))}
      </View>
    </View>
  );
}

export const Title = ({ children }: { children: string }) => (
  <Text variant="hero" tone="hi" align="center" role="heading" style={styles.title}>
    {children}
  </Text>
);

export const Lead = ({ children }: { children: string }) => (
  <Text tone="text2" align="center" style={styles.lead}>
    {children}
  </Text>
);

export const Waiting = ({ children }: { children: string }) => (
  <View accessible role="progressbar" aria-label={children} aria-busy style={styles.waiting}>
    <Text tone="muted" align="center">
      {children}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  column: {
    flexGrow: 1,
    width: '100%',
    maxWidth: CONTENT_MAX + 32,
    alignSelf: 'center',
    gap: space.lg,
    paddingTop: 4,
    paddingHorizontal: space.lg,
    paddingBottom: space.xxl,
  },
  bar: { borderTopWidth: 1, paddingTop: space.md, paddingHorizontal: space.lg },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 10, width: '100%', maxWidth: CONTENT_MAX, alignSelf: 'center' },
  main: { flexGrow: 1 },
  waiting: { flex: 1, justifyContent: 'center' },
  title: { fontSize: 28, lineHeight: 33 },
  lead: { alignSelf: 'center', maxWidth: 340, lineHeight: 22 },
});
