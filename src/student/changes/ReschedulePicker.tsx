import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { hasFailed, isWaiting } from '#/api/read';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { SlotPicker } from '#/scheduling/terms/SlotPicker';
import {
  Banner,
  ErrorState,
  FormButtons,
  FormError,
  Labeled,
  OptionRow,
  Sheet,
  Skeleton,
  Text,
  useOpened,
  Button,
} from '#/ui';
import { fmtDayRange, fmtDayTime } from '#/ui/dates';
import { space } from '#/ui/theme';
import { useRescheduling } from './rescheduling';
import { overText, proposalText, lateRequestIntroText, NO_FREE_SLOTS_TEXT } from './rules';

type Ways = {
  /** Offered where a late move finds no free term. */
  onCancelInstead: () => void;
  onRequestInstead: () => void;
};

type Props = Ways & {
  /** The lesson to move; null closes the sheet. */
  lesson: ScheduledLesson | null;
  /** It was deleted, or the request decided. */
  isGone: boolean;
  onClose: () => void;
};

/** Asks for another term, for one lesson or its series, or answers a teacher who asks the student to choose. */
export function ReschedulePicker({ lesson, ...rest }: Props) {
  const { value: shown, opening } = useOpened(lesson, lesson?.id ?? null);
  return shown && <RescheduleForm key={opening} {...rest} lesson={shown} open={lesson !== null} />;
}

const EMPTY_TEXT = 'Nauczyciel nie ma wolnych godzin w najbliższych tygodniach. Możesz zaproponować własny termin.';

function RescheduleForm({
  lesson,
  isGone,
  open,
  onClose,
  ...ways
}: Props & { lesson: ScheduledLesson; open: boolean }) {
  const [isSeries, setSeries] = useState(false);
  const moving = useRescheduling({ lesson, open, isSeries, onSent: onClose });
  const { mode, minutes, term, choose, preview, outcome, write } = moving;
  const { startsAt, endsAt, topic, instructorId, seriesId } = lesson;
  const isAnswer = mode === 'pick';
  const over = overText(lesson, isGone);

  return (
    <Sheet
      open={open}
      onClose={onClose}
      wide="dialog"
      full
      title={isAnswer ? 'Wybierz nowy termin' : 'Przełóż lekcję'}
      subtitle={`${topic?.trim() || 'Lekcja'} · ${fmtDayRange(startsAt, endsAt)}`}
      notice={
        <>
          {outcome && !over && (
            <Text variant="caption" tone="muted">
              {outcome}
            </Text>
          )}
          <FormError>{write.errorWhile(over === null)}</FormError>
        </>
      }
      footer={
        <FormButtons
          label={isAnswer ? 'Wyślij termin' : 'Wyślij prośbę'}
          busyLabel="Wysyłanie…"
          isBusy={write.busy !== null}
          disabled={mode === null || over !== null}
          onCancel={onClose}
          onSend={moving.send}
        />
      }
    >
      {over ? (
        <Text tone="muted">{over}</Text>
      ) : (
        <>
          {/* The lesson may leave its series after that was chosen. */}
          {(seriesId || isSeries) && !isAnswer && (
            <Labeled label="Zakres zmiany">
              {[false, true].map((series) => (
                <OptionRow
                  key={String(series)}
                  selected={isSeries === series}
                  title={series ? 'Ta i następne' : 'Tylko ta lekcja'}
                  onPress={() => {
                    setSeries(series);
                    choose(null);
                  }}
                />
              ))}
            </Labeled>
          )}
          {mode === null && isWaiting(preview) && <Skeleton rows={2} />}
          {mode === null && hasFailed(preview) && (
            <ErrorState
              compact
              message="Nie udało się sprawdzić warunków przełożenia."
              onRetry={() => void preview.refetch()}
            />
          )}
          {mode === 'late' && (
            <Banner tone="warn" icon="clock">
              {lateRequestIntroText(preview.data?.lateCancelWindowHours)}
            </Banner>
          )}
          {mode && (
            <SlotPicker
              // Another scope may allow other terms.
              key={mode}
              instructorId={instructorId}
              minutes={minutes}
              enabled={open}
              chosen={term}
              onChoose={choose}
              customStart={startsAt}
              excludeStartsAt={startsAt}
              allowCustom={mode !== 'late'}
              emptyContent={mode === 'late' ? <NoFreeTerms {...ways} /> : undefined}
              emptyText={EMPTY_TEXT}
            />
          )}
          {mode === 'proposal' && !outcome && (
            <Text variant="caption" tone="muted">
              {proposalText(fmtDayTime(startsAt))}
            </Text>
          )}
        </>
      )}
    </Sheet>
  );
}

function NoFreeTerms({ onCancelInstead, onRequestInstead }: Ways) {
  return (
    <View style={styles.ways}>
      <Text>{NO_FREE_SLOTS_TEXT}</Text>
      <Button block variant="danger" label="Odwołaj lekcję" onPress={onCancelInstead} />
      <Button block label="Poproś o nowy termin" onPress={onRequestInstead} />
    </View>
  );
}

const styles = StyleSheet.create({ ways: { gap: space.md } });
