import { StyleSheet, View } from 'react-native';
import { useConversationWith } from '#/messaging/conversations/opening';
import { AskedTerm } from '#/scheduling/decisions/AskedTerm';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { studentProposalState } from '#/scheduling/proposals/rules';
import { Button, ErrorText } from '#/ui';
import { space } from '#/ui/theme';
import { useWithdrawal } from '../changes/withdrawing';
import { lessonActions } from '../lesson/actions';
import type { useLessonSheets } from '../lesson/sheets';

type Props = { lesson: ScheduledLesson; now: Date; sheets: ReturnType<typeof useLessonSheets> };

/** The same that the lesson's sheet offers, laid out on a page. */
export function DetailActions({ lesson, now, sheets }: Props) {
  const conversation = useConversationWith();
  const withdrawal = useWithdrawal(lesson);
  const { room } = sheets;
  const offered = lessonActions(lesson, now, studentProposalState(lesson)).map(({ kind }) => kind);
  const can = (kind: (typeof offered)[number]) => offered.includes(kind);
  return (
    <View style={styles.all}>
      {can('enter') && (
        <Button
          block
          variant="primary"
          size="lg"
          icon="video"
          label="Dołącz do lekcji"
          loading={room.pending}
          onPress={() => sheets.enter(lesson)}
        />
      )}
      <ErrorText live>{room.error}</ErrorText>
      <AskedTerm asked={withdrawal.asked} />
      <View style={styles.row}>
        {can('viewProposal') && (
          <Button
            variant="primary"
            icon="inbox"
            label="Zobacz propozycję"
            onPress={sheets.inbox}
            style={styles.button}
          />
        )}
        {can('pickNewTime') && (
          <Button
            variant="primary"
            icon="swap"
            label="Wybierz nowy termin"
            onPress={() => sheets.move(lesson)}
            style={styles.button}
          />
        )}
        {can('reschedule') && (
          <Button icon="swap" label="Przełóż lekcję" onPress={() => sheets.move(lesson)} style={styles.button} />
        )}
        {can('withdrawProposal') && (
          <Button
            icon="x"
            label="Wycofaj prośbę"
            loading={withdrawal.isBusy}
            disabled={withdrawal.isLocked}
            onPress={withdrawal.send}
            style={styles.button}
          />
        )}
        <Button
          icon="message"
          label="Napisz do nauczyciela"
          loading={conversation.isOpening}
          onPress={() => conversation.start(lesson.instructorId)}
          style={styles.button}
        />
      </View>
      {can('cancel') && (
        <Button block variant="ghost" icon="trash" label="Odwołaj lekcję" onPress={() => sheets.cancel(lesson)} />
      )}
      <ErrorText live>{conversation.error}</ErrorText>
      <ErrorText live>{withdrawal.error}</ErrorText>
    </View>
  );
}

const styles = StyleSheet.create({
  all: { gap: space.sm },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  // Together they are as wide as the buttons above and below.
  button: { flexGrow: 1 },
});
