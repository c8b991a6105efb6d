import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ScreenHead } from '#/content/screens/ScreenHead';
import { ScreenReading, ScreenView } from '#/content/screens/ScreenView';
import { WholeNoteView } from '#/content/screens/WholeNoteView';
import type { LessonFragment, PracticeSession } from '#/learning/sessions/types';
import { useFocusHere } from '#/platform/focus/focus';
import { Button, Enter, Text } from '#/ui';
import { sentences } from '#/ui/text/sentences';
import { space } from '#/ui/theme';
import { screensPrimaryLabel } from './progress';
import { StepPage, type BarAction } from './StepPage';
import { anchorIn, isMarkedOn, type ScreensStep } from './steps';
import type { InteractivePlayerState } from './use-player';

const LOOK_AGAIN = 'Spójrz jeszcze raz na zaznaczone miejsce.';

const LookAgain = () => (
  <Text id={useFocusHere()} weight={600} tone="warn">
    {LOOK_AGAIN}
  </Text>
);

/** The way from the screen before, within one fragment. */
function useDirection({ fragmentId, screenIndex }: ScreensStep) {
  const [seen, see] = useState<{ fragmentId: string; screenIndex: number; direction?: 'next' | 'prev' }>({
    fragmentId,
    screenIndex,
  });
  if (seen.fragmentId !== fragmentId) see({ fragmentId, screenIndex });
  else if (seen.screenIndex !== screenIndex)
    see({ fragmentId, screenIndex, direction: screenIndex > seen.screenIndex ? 'next' : 'prev' });
  return seen.direction;
}

type ScreensProps = {
  lesson: InteractivePlayerState;
  session: PracticeSession;
  step: ScreensStep;
  fragment: LessonFragment;
};

/** The screens of a fragment, one at a time or all as one note. */
export function Screens({ lesson, session, step, fragment }: ScreensProps) {
  const { wholeNote, fragments, busy } = lesson;
  const { title, body } = fragment;
  const direction = useDirection(step);
  const screens = body.screens ?? [];
  const count = screens.length;
  const index = Math.max(0, Math.min(step.screenIndex, count - 1));
  const screen = screens[index];
  const anchor = anchorIn(body, step.highlightAnchorId)?.id;
  const isMarked = isMarkedOn(screen, anchor);
  const intro = index === 0 && !step.highlightAnchorId;
  const place = `Ekran ${index + 1} z ${count}`;

  const show = (screenIndex: number) => () => lesson.setStep({ ...step, screenIndex });
  const back: BarAction = {
    key: 'back',
    label: 'Wstecz',
    variant: 'ghost',
    disabled: wholeNote || index === 0,
    onPress: show(index - 1),
  };
  const on: BarAction =
    wholeNote || index >= count - 1
      ? {
          // A new topic begins at its title, not at the way past it: the pressed button has gone.
          key: `exit ${fragment.id}`,
          label: screensPrimaryLabel(session, step),
          variant: 'primary',
          loading: busy,
          onPress: () => lesson.screensExitNow(step),
        }
      : { key: `next ${fragment.id}`, label: 'Dalej', variant: 'primary', onPress: show(index + 1) };

  return (
    <StepPage
      view={`S-${fragment.id}-${index}-${wholeNote}`}
      heard={wholeNote ? title : sentences(intro && title, place, isMarked && LOOK_AGAIN)}
      actions={count > 1 ? [back, on] : [on]}
    >
      <View style={styles.head}>
        {wholeNote ? (
          <Text variant="row" weight={600} tone="hi" numberOfLines={1} role="heading" style={styles.fill}>
            {title}
          </Text>
        ) : (
          <View style={styles.fill}>
            <ScreenHead current={index + 1} total={count} />
          </View>
        )}
        <Button
          size="sm"
          variant="ghost"
          label={wholeNote ? 'Ekranami' : 'Cała notatka'}
          onPress={lesson.toggleWholeNote}
        />
      </View>
      {wholeNote ? (
        <ScreenReading>
          <WholeNoteView title={title} body={body} />
        </ScreenReading>
      ) : (
        <>
          {isMarked && <LookAgain />}
          {screen && (
            <Enter key={`${screen.id}-${anchor ?? ''}`} direction={direction}>
              <ScreenView
                screen={screen}
                highlightAnchor={anchor}
                intro={intro ? { title, part: fragments.indexOf(fragment) + 1, parts: fragments.length } : null}
                fragmentTitle={title}
              />
            </Enter>
          )}
        </>
      )}
    </StepPage>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  fill: { flex: 1 },
});
