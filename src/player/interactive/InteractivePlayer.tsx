import { useLocalSearchParams } from 'expo-router';
import { Keyboard, StyleSheet, View } from 'react-native';
import { routeId, type RouteParam } from '#/learning/links';
import { StaffLearnNotice } from '#/learning/StaffLearnNotice';
import { ToTab, useGoBack } from '#/platform/window/go-back';
import { useCurrentUser } from '#/session/auth';
import { CONTENT_MAX, Text, useReadOut } from '#/ui';
import { radius, space, useTheme } from '#/ui/theme';
import { Confetti } from '../parts/Confetti';
import { PlayerPage } from '../parts/PlayerPage';
import { ProgressBar } from '../parts/ProgressBar';
import { lessonShare } from './progress';
import { Step } from './Step';
import { useInteractivePlayer } from './use-player';

/** So that the bar can be seen from the start. */
const LEAST_SHARE = 0.03;

export function InteractiveLessonRoute() {
  const params = useLocalSearchParams<Partial<Record<'lessonId' | 'course', RouteParam>>>();
  const { isStaff } = useCurrentUser();
  const [lessonId, courseId] = [params.lessonId, params.course].map(routeId);
  if (isStaff) return <StaffLearnNotice />;
  if (!lessonId || !courseId) return <ToTab />;
  return <InteractivePlayer key={lessonId} courseId={courseId} lessonId={lessonId} />;
}

/** An interactive lesson from its welcome to its result. The school keeps one's place: one may leave any time. */
function InteractivePlayer({ courseId, lessonId }: { courseId: string; lessonId: string }) {
  const { c } = useTheme();
  const lesson = useInteractivePlayer(courseId, lessonId);
  const { session, step, summary, notice, notices, failure, fragments } = lesson;
  const goBack = useGoBack('/learn');
  const leave = () => {
    Keyboard.dismiss();
    goBack();
  };

  const screensOf = (id: string) => fragments.find((fragment) => fragment.id === id)?.body.screens?.length ?? 1;
  const reached = session ? lessonShare(session, screensOf, step?.kind === 'SCREENS' ? step : null) : 0;
  const share = summary ? 1 : reached;
  return (
    <PlayerPage
      onClose={leave}
      closeLabel="Zamknij lekcję"
      bar={<ProgressBar value={Math.max(LEAST_SHARE, share)} done={Math.round(100 * share)} total={100} />}
    >
      {notice && !failure && <NoticeLine key={notices}>{notice}</NoticeLine>}
      <Step lesson={lesson} courseId={courseId} lessonId={lessonId} onLeave={leave} />
      <Confetti run={summary?.quiz?.passed === true} colors={[c.lime, c.gold, c.okFg, c.infoFg, c.flame]} />
    </PlayerPage>
  );
}

/** A word on what has just happened to the lesson. */
function NoticeLine({ children }: { children: string }) {
  const { c } = useTheme();
  useReadOut(children, true);
  return (
    <View role="alert" style={[styles.line, { backgroundColor: c.infoBg, borderColor: c.infoBd }]}>
      <Text variant="caption" weight={600} tone="info" align="center">
        {children}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  line: {
    alignSelf: 'center',
    maxWidth: CONTENT_MAX,
    marginHorizontal: space.lg,
    marginBottom: space.sm,
    paddingVertical: space.sm,
    paddingHorizontal: space.md,
    borderWidth: 1,
    borderRadius: radius.panel,
  },
});
