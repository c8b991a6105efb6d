import { useRouter } from 'expo-router';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useConversationWith } from '#/messaging/conversations/opening';
import { AskedTerm } from '#/scheduling/decisions/AskedTerm';
import { goneText } from '#/scheduling/lessons/state';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { expiresLabel, studentProposalState } from '#/scheduling/proposals/rules';
import { ActionRow, Button, ErrorText, Icon, Sheet, Text, useOpened, useSettled } from '#/ui';
import { durationMin, fmtRange, relativeDayLabel } from '#/ui/dates';
import { dotted } from '#/ui/text/dotted';
import { capital } from '#/ui/text/sentences';
import { space, useTheme } from '#/ui/theme';
import { useWithdrawal } from '../changes/withdrawing';
import { lessonActionCopy, lessonActions, type ActionKind } from './actions';
import { InfoRow } from './InfoRow';
import { LessonChips } from './LessonChips';

type LessonWays = {
  onEnter: (lesson: ScheduledLesson) => void;
  onReschedule: (lesson: ScheduledLesson) => void;
  onCancel: (lesson: ScheduledLesson) => void;
  onOpenProposals: () => void;
};

type Props = LessonWays & {
  /** The lesson to show; null closes the sheet. */
  lesson: ScheduledLesson | null;
  /** It is no more: deleted, or a request that has been decided. */
  isGone: boolean;
  now: Date;
  title: string;
  teacherName?: string;
  courseTitle?: string;
  onClose: () => void;
};

/** A student's lesson and all that can be done with it now. */
export function StudentLessonSheet(props: Props) {
  const { value: shown, opening } = useOpened(props.lesson && props, props.lesson?.id ?? null);
  if (!shown?.lesson) return null;
  return <LessonSheet key={opening} {...shown} now={props.now} lesson={shown.lesson} open={props.lesson !== null} />;
}

function LessonSheet({ lesson, isGone, open, now, title, teacherName, courseTitle, onClose, ...ways }: OpenProps) {
  const { c } = useTheme();
  const router = useRouter();
  const conversation = useConversationWith({ isOpen: open, onOpened: onClose });
  const withdrawal = useWithdrawal(lesson, open, onClose);
  const { startsAt, endsAt, awaiting, topicDescription, pendingProposal } = lesson;
  const actions = isGone ? [] : lessonActions(lesson, now, studentProposalState(lesson));
  const main = actions.find(({ primary }) => primary);
  const isSettled = useSettled(actions.map(({ kind }) => kind).join());
  const copyOf = (kind: ActionKind) => lessonActionCopy(kind, teacherName, awaiting);
  const expiry = pendingProposal && expiresLabel(pendingProposal.expiresAt, now);
  const facts = [
    { label: 'Nauczyciel', value: teacherName },
    { label: 'Kurs', value: courseTitle === title ? undefined : courseTitle },
    { label: 'Opis', value: topicDescription },
    { label: 'Propozycja', value: !isGone && expiry && capital(expiry) },
  ];

  const press: Record<ActionKind, () => void> = {
    enter: () => ways.onEnter(lesson),
    pickNewTime: () => ways.onReschedule(lesson),
    reschedule: () => ways.onReschedule(lesson),
    cancel: () => ways.onCancel(lesson),
    viewProposal: ways.onOpenProposals,
    withdrawProposal: withdrawal.send,
    message: () => conversation.start(lesson.instructorId),
    details: () => {
      onClose();
      router.navigate(`/lessons/${lesson.id}`);
    },
  };
  const busy: Partial<Record<ActionKind, boolean>> = {
    message: conversation.isOpening,
    withdrawProposal: withdrawal.isBusy,
  };

  return (
    <Sheet
      open={open}
      onClose={onClose}
      title={title}
      subtitle={dotted(relativeDayLabel(startsAt, now), fmtRange(startsAt, endsAt), `${durationMin(lesson)} min`)}
    >
      {isGone ? <Text>{goneText(lesson)}</Text> : <LessonChips lesson={lesson} now={now} />}
      {!isGone && <AskedTerm asked={withdrawal.asked} />}
      <View style={styles.facts}>
        {facts.map(({ label, value }) => value && <InfoRow key={label} label={label} value={value} />)}
      </View>
      {main && (
        <View style={styles.main}>
          <Button
            block
            variant="primary"
            size="lg"
            icon={copyOf(main.kind).icon}
            label={copyOf(main.kind).title}
            onPress={press[main.kind]}
          />
          {copyOf(main.kind).subtitle && (
            <Text variant="caption" tone="muted" align="center">
              {copyOf(main.kind).subtitle}
            </Text>
          )}
        </View>
      )}
      <View style={styles.rows}>
        {actions.map(({ kind, primary, destructive }) => {
          const { title: label, subtitle, icon } = copyOf(kind);
          return (
            !primary && (
              <ActionRow
                key={kind}
                icon={icon}
                label={label}
                meta={subtitle}
                tone={destructive ? 'danger' : undefined}
                disabled={busy[kind] || (kind === 'withdrawProposal' && (withdrawal.isLocked || !isSettled))}
                onPress={press[kind]}
                right={
                  busy[kind] ? (
                    <ActivityIndicator size="small" color={c.muted} />
                  ) : (
                    <Icon name="chevronRight" size={16} color={c.muted3} />
                  )
                }
              />
            )
          );
        })}
      </View>
      <ErrorText live>{conversation.error}</ErrorText>
      <ErrorText live>{withdrawal.error}</ErrorText>
    </Sheet>
  );
}

type OpenProps = Omit<Props, 'lesson'> & { lesson: ScheduledLesson; open: boolean };

const styles = StyleSheet.create({
  facts: { gap: space.sm },
  main: { gap: 6 },
  // The tiles line up with the texts above.
  rows: { marginHorizontal: -space.md },
});
