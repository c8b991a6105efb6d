import { Keyboard } from 'react-native';
import { useGoBack } from '#/platform/window/go-back';
import { SafeAreaView } from '#/ui';
import { useTheme } from '#/ui/theme';
import { Confetti } from '../parts/Confetti';
import { ProgressBar } from '../parts/ProgressBar';
import { TopBar } from '../parts/TopBar';
import { lessonShare } from './copy/progress';
import { NoticeLine } from './page/NoticeLine';
import { useInteractivePlayer } from './use-interactive-player';
import { Step } from './views/Step';

const SIDES = ['top', 'right', 'left'] as const;
/** So that the bar can be seen from the start. */
const LEAST_SHARE = 0.03;

/** An interactive lesson from its welcome to its result. The school keeps the student's place, so one may leave any time. */
export function InteractivePlayer({ courseId, lessonId }: { courseId: string; lessonId: string }) {
  const { c } = useTheme();
  const lesson = useInteractivePlayer(courseId, lessonId);
  const { session, step, summary, notice, failure, fragments } = lesson;
  const goBack = useGoBack('/learn');
  const leave = () => {
    Keyboard.dismiss();
    goBack();
  };

  const screensOf = (id: string) => fragments.find((fragment) => fragment.id === id)?.body.screens?.length ?? 1;
  const reached = session ? lessonShare(session, screensOf, step?.kind === 'SCREENS' ? step : null) : 0;
  const share = summary ? 1 : reached;
  return (
    <SafeAreaView edges={SIDES} style={{ flex: 1, backgroundColor: c.bg }}>
      <TopBar onClose={leave} closeLabel="Zamknij lekcję">
        <ProgressBar value={Math.max(LEAST_SHARE, share)} done={Math.round(100 * share)} total={100} />
      </TopBar>
      {notice && !failure && <NoticeLine>{notice}</NoticeLine>}
      <Step lesson={lesson} courseId={courseId} lessonId={lessonId} onLeave={leave} />
      <Confetti run={summary?.quiz?.passed === true} colors={[c.lime, c.gold, c.okFg, c.infoFg, c.flame]} />
    </SafeAreaView>
  );
}
