/*
 * Renders the four dialogs that can stand between a person and the end of a session. All four stay
 * in the tree, and each opens when `open` equals its own literal, so no two can be open together.
 * A cancel or a dismissal calls onClose alone; an agreed choice calls onClose first and then
 * onFinish or onLeave. The due date in the assignment's text comes from the query cache, and the
 * other words are fixed or built by helpers from the session and the count of unanswered
 * questions.
 */
import { useQueryClient } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';
import { assignmentsKey } from '#/learning/homework/queries';
import type { Assignment } from '#/learning/homework/types';
import type { PracticeSession } from '#/learning/sessions/types';
import { useNow } from '#/platform/clock';
import { Button, Sheet, Text } from '#/ui';
import { assignmentExitText, leaveTestText, unansweredLine, type ExitSheet } from './exit';

type ExitSheetsProps = {
  /** The one that is open. */
  open: ExitSheet | null;
  /**
   * Runs on a cancel or a dismissal, but also just before onFinish or onLeave. It may only close
   * the sheet: a handler that took it to mean "the person stays" would be wrong for each confirmed
   * choice.
   */
  onClose: () => void;
  session: PracticeSession | null;
  /** How many questions would be handed in without a response. */
  unanswered: number;
  /**
   * Shared by three sheets: the plain finish, the first choice for an assignment, and the hand-in
   * of a test. It can't tell from the call which of them was open.
   */
  onFinish: () => void;
  onLeave: () => void;
};

/** What is asked before a session is left or handed in. */
export function ExitSheets({ open, onClose, session, unanswered, onFinish, onLeave }: ExitSheetsProps) {
  const now = useNow();
  // getQueryData only looks into the cache: it neither fetches nor subscribes. A list that arrives
  // later shows up at the next render that something else causes.
  const assignments = useQueryClient().getQueryData<Assignment[]>(assignmentsKey(session?.courseId));
  // Null covers several cases alike: no list in the cache, no entry with the session's
  // assignmentId, or an entry without a due date. assignmentExitText has to have words for null,
  // too.
  const dueAt = assignments?.find(({ id }) => id === session?.assignmentId)?.dueAt ?? null;
  return (
    <>
      <ConfirmSheet
        open={open === 'confirm-finish'}
        onClose={onClose}
        title="Zakończyć sesję?"
        text="Odpowiedzi się liczą: zobaczysz wynik, a seria i opanowanie lekcji się zaktualizują."
        cancel="Odpowiadaj dalej"
        confirm="Zakończ"
        onConfirm={onFinish}
      />
      <ConfirmSheet
        open={open === 'confirm-leave-test'}
        onClose={onClose}
        title="Wyjść ze sprawdzianu?"
        text={leaveTestText(session?.deadlineAt)}
        cancel="Zostań"
        confirm="Wyjdź"
        onConfirm={onLeave}
      />
      <ChoiceSheet
        open={open === 'confirm-assignment'}
        onClose={onClose}
        title="Wyjść z zadanej powtórki?"
        text={assignmentExitText(dueAt, now)}
        primary={{ label: 'Zakończ i oddaj', onPress: onFinish }}
        secondary={{ label: 'Wyjdź — dokończysz później', onPress: onLeave }}
      />
      <ConfirmSheet
        open={open === 'hand-in'}
        onClose={onClose}
        title="Oddać sprawdzian?"
        text={`${unansweredLine(unanswered)} Po oddaniu nie da się ich uzupełnić.`}
        cancel="Wróć do pytań"
        confirm="Oddaj"
        onConfirm={onFinish}
      />
    </>
  );
}

type Choice = { label: string; onPress: () => void };

type ChoiceSheetProps = {
  open: boolean;
  onClose: () => void;
  title: string;
  text: string;
  primary: Choice;
  secondary: Choice;
};

/** Offers two ways on. */
function ChoiceSheet({ open, onClose, title, text, primary, secondary }: ChoiceSheetProps) {
  // Closes before it acts. If onPress sets which sheet is open, its word comes last and stands;
  // the other way round, onClose would wipe it out.
  const choose = ({ onPress }: Choice) => {
    onClose();
    onPress();
  };
  return (
    <Sheet
      open={open}
      onClose={onClose}
      title={title}
      wide="dialog"
      footer={
        <View style={styles.choices}>
          <Button label={primary.label} variant="primary" size="lg" block onPress={() => choose(primary)} />
          <Button label={secondary.label} size="lg" block onPress={() => choose(secondary)} />
        </View>
      }
    >
      <Text tone="text2">{text}</Text>
    </Sheet>
  );
}

type ConfirmSheetProps = {
  open: boolean;
  onClose: () => void;
  title: string;
  text: string;
  /** The buttons' words. */
  confirm: string;
  cancel: string;
  /**
   * Runs right after onClose, within the same press. The cancel button and the sheet's own
   * dismissal never get here.
   */
  onConfirm: () => void;
};

/** Asks before a step that ends or leaves a session. */
function ConfirmSheet({ open, onClose, title, text, confirm, cancel, onConfirm }: ConfirmSheetProps) {
  // Same order as in ChoiceSheet: the sheet is told to close first, so that nothing onConfirm does
  // to the sheet's state is overwritten by the close.
  const agree = () => {
    onClose();
    onConfirm();
  };
  return (
    <Sheet
      open={open}
      onClose={onClose}
      title={title}
      wide="dialog"
      footer={
        <>
          <Button label={cancel} onPress={onClose} />
          <Button label={confirm} variant="primary" onPress={agree} />
        </>
      }
    >
      <Text tone="text2">{text}</Text>
    </Sheet>
  );
}

const styles = StyleSheet.create({ choices: { flex: 1, gap: 10 } });
