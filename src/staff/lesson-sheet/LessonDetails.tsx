import { StyleSheet, View } from 'react-native';
import { isWaiting } from '#/api/read';
import { useEnterRoom } from '#/live/queries';
import { lessonSubject } from '#/scheduling/brief/rules';
import { TopicDecisions } from '#/scheduling/brief/TopicDecisions';
import { AskedTerm } from '#/scheduling/decisions/AskedTerm';
import { LessonChip } from '#/scheduling/lessons/LessonChip';
import { LessonHistoryList } from '#/scheduling/lessons/LessonHistoryList';
import { hasEnded } from '#/scheduling/lessons/state';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { awaitsMe, proposalChip } from '#/scheduling/proposals/rules';
import { useLessonSeries } from '#/scheduling/series/queries';
import { describeRrule } from '#/scheduling/series/rules';
import { useCurrentUser } from '#/session/auth';
import { useCourses } from '#/session/people/directory';
import { initialsOf } from '#/session/people/initials';
import { NAME_TO_COME } from '#/session/people/name-to-come';
import { Button, Chip, Section, Text, ErrorText, Avatar } from '#/ui';
import { useFirstLoad } from '#/ui/first-load';
import { space } from '#/ui/theme';
import { AfterLesson, BeforeLesson, useAreTextsWaiting } from './BeforeAndAfter';
import { ProposalPanel } from './ProposalPanel';
import { isAhead, isPlanned } from './rules';
import type { LessonSheetProps, LessonSheetState } from './sheet';
import { Topic } from './Topic';

type Props = Pick<LessonSheetProps, 'studentName' | 'instructorName' | 'courseTitle' | 'topicInfo' | 'onClose'> & {
  sheet: LessonSheetState;
  open: boolean;
};

/** What staff see of a lesson when they open it. */
export function LessonDetails({ sheet, open, studentName, instructorName, courseTitle, topicInfo, onClose }: Props) {
  const { lesson, now, can } = sheet;
  const { status, awaiting, seriesId, pendingProposal, cancelNote } = lesson;
  const isHeld = status === 'COMPLETED';
  const isComing = isAhead(lesson, now);
  // What stands at the end waits for the texts above it.
  const isFirstLoad = useFirstLoad(useAreTextsWaiting(lesson, isComing, isHeld) || sheet.asked.isWaiting);

  return (
    <View style={styles.blocks}>
      <View style={styles.chips}>
        <LessonChip lesson={lesson} now={now} />
        {awaiting && pendingProposal && !awaitsMe(pendingProposal, 'staff') && (
          <Chip label={proposalChip(pendingProposal, 'staff')} tone="warn" />
        )}
        {seriesId && <Chip label="lekcja z cyklu" tone="muted" />}
      </View>
      {awaiting && <AskedTerm asked={sheet.asked} />}
      {can.join && <RoomButton sheet={sheet} isOpen={open} onEntered={onClose} />}
      {isPlanned(lesson) && pendingProposal && <ProposalPanel proposal={pendingProposal} sheet={sheet} />}
      <Facts lesson={lesson} studentName={studentName} instructorName={instructorName} courseTitle={courseTitle} />
      {status === 'CANCELLED' && cancelNote && (
        <Section title="Notatka do odwołania" bare first>
          <Text>{cancelNote}</Text>
        </Section>
      )}
      {!awaiting && <Topic sheet={sheet} topicInfo={topicInfo} />}
      {isComing && <BeforeLesson lesson={lesson} studentName={studentName} />}
      {!awaiting && lessonSubject(lesson) && (isHeld || hasEnded(lesson, now)) && (
        <Section title="Tematy po lekcji" bare first>
          <TopicDecisions lesson={lesson} held />
        </Section>
      )}
      {isComing && !isFirstLoad && <TopicDecisions lesson={lesson} held={false} />}
      {isHeld && <AfterLesson lessonId={lesson.id} />}
      {!awaiting && !isFirstLoad && (
        <Section title="Historia" bare first>
          {sheet.hasHistory ? (
            <LessonHistoryList lessonId={lesson.id} />
          ) : (
            <Button label="Pokaż historię zmian" icon="clock" size="sm" onPress={sheet.showHistory} />
          )}
        </Section>
      )}
    </View>
  );
}

type RoomButtonProps = { sheet: LessonSheetState; isOpen: boolean; onEntered: () => void };

/** The way into the lesson's video room. The sheet stays until the call has opened, or shows why it didn't. */
function RoomButton({ sheet: { lesson, write, leave }, isOpen, onEntered }: RoomButtonProps) {
  const { enter, pending, error } = useEnterRoom(isOpen);
  const open = async () => {
    if (await enter(lesson)) onEntered();
  };
  const press = () => {
    write.clearProblem();
    leave(() => void open());
  };
  return (
    <View style={{ gap: 6 }}>
      <Button
        label="Otwórz pokój"
        variant="primary"
        size="lg"
        icon="video"
        block
        loading={pending}
        disabled={write.busy !== null}
        onPress={press}
      />
      <ErrorText live>{error}</ErrorText>
    </View>
  );
}

type FactsProps = Pick<Props, 'studentName' | 'instructorName' | 'courseTitle'> & { lesson: ScheduledLesson };

/** Who takes part, in which course and series. */
function Facts({ lesson, studentName, instructorName, courseTitle }: FactsProps) {
  const me = useCurrentUser();
  const courses = useCourses();
  const course = courseTitle ?? (lesson.courseId && courses.isLoading && NAME_TO_COME);
  const series = useLessonSeries(lesson.awaiting ? null : lesson.seriesId);
  const rule = series.data ? describeRrule(series.data.rrule, series.data.dtStart) : isWaiting(series) && NAME_TO_COME;
  const student = studentName ?? (lesson.studentId ? 'Uczeń' : 'Zajęcia grupowe');
  const teacher = instructorName ?? (lesson.instructorId === me.uid ? me.name || 'Ja' : 'Prowadzący');
  return (
    <View style={styles.rows}>
      <Fact label="Uczeń">{student}</Fact>
      <Fact label="Prowadzi">{teacher}</Fact>
      {course && <Fact label="Kurs">{course}</Fact>}
      {rule && <Fact label="Cykl">{rule}</Fact>}
    </View>
  );
}

function Fact({ label, children }: { label: string; children: string }) {
  return (
    <View accessible style={styles.row}>
      <Avatar size={28} initials={initialsOf(children)} />
      <View style={styles.texts}>
        <Text variant="micro" upper tone="muted2">
          {label}
        </Text>
        <Text weight={500}>{children}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  blocks: { gap: space.lg },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  rows: { gap: space.sm },
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  texts: { flex: 1 },
});
