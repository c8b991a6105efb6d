import { useEffect, useEffectEvent, useRef, type ComponentRef, type ReactNode } from 'react';
import { StyleSheet, type ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { AnswerVerdict } from '#/learning/sessions/types';
import { announce } from '#/platform/reading/announce';
import { KeyboardSpace } from '#/platform/window/keyboard';
import { CONTENT_MAX, useReducedMotion } from '#/ui';
import { Scroller } from '#/ui/page/reveal';
import { space } from '#/ui/theme';
import { ActionBar, type BarAction } from './ActionBar';

/** By then the verdict has its height. */
const VERDICT_SHOWN_MS = 120;

type StepPageProps = {
  /** Names what is shown. Each new view begins at its top. */
  view: string;
  /** What a screen reader says of a new view. */
  heard?: string;
  actions?: BarAction[];
  /** The answer above is graded: the words on it, at the end of the page, come into view. */
  verdict?: AnswerVerdict;
  children: ReactNode;
};

/** One step of a lesson, with what one can do at its foot. */
export function StepPage({ view, heard = '', actions = [], verdict, children }: StepPageProps) {
  const insets = useSafeAreaInsets();
  const reduced = useReducedMotion();
  const page = useRef<ComponentRef<typeof ScrollView>>(null);

  useEffect(() => announce(heard), [heard]);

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
});
