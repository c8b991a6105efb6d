import { StyleSheet, View } from 'react-native';
import { awaitsMe, canCounter, expiresLabel, hasConcreteTerm, isUnansweredChoice } from '#/scheduling/proposals/rules';
import type { PendingProposal } from '#/scheduling/proposals/types';
import { minutesFor } from '#/scheduling/terms/rules';
import { SlotPicker } from '#/scheduling/terms/SlotPicker';
import { Button, Text } from '#/ui';
import { fmtDayRange } from '#/ui/dates';
import { radius, space, useTheme } from '#/ui/theme';
import type { LessonSheetState } from '../sheet';

type Props = { proposal: PendingProposal; sheet: LessonSheetState };

/** Another term for the lesson, proposed by one side and awaiting the other. */
export function ProposalPanel({ proposal, sheet }: Props) {
  const { c } = useTheme();
  const isMine = awaitsMe(proposal, 'staff');
  const expires = expiresLabel(proposal.expiresAt, sheet.now);
  const { startsAt, endsAt } = proposal;
  const title = isMine
    ? 'Uczeń proponuje zmianę terminu'
    : isUnansweredChoice(proposal)
      ? 'Poproszono ucznia o wybór terminu'
      : 'Propozycja czeka na ucznia';

  return (
    <View style={[styles.panel, { borderColor: c.warnBd }]}>
      <Text variant="row" weight={600} tone="warn">
        {title}
      </Text>
      {hasConcreteTerm(proposal) && startsAt && endsAt ? (
        <Text weight={500}>{`Nowy termin: ${fmtDayRange(startsAt, endsAt)}`}</Text>
      ) : (
        <Text variant="caption">Uczeń wybierze termin z wolnych godzin prowadzącego.</Text>
      )}
      <Text variant="caption" tone="muted">
        {`Do decyzji obowiązuje obecny termin${expires ? ` · ${expires}` : ''}.`}
      </Text>
      {!isMine && <Withdrawal sheet={sheet} />}
      {isMine &&
        (sheet.drafts.isCountering ? (
          <Counter proposal={proposal} sheet={sheet} />
        ) : (
          <Answer proposal={proposal} sheet={sheet} />
        ))}
    </View>
  );
}

function Withdrawal({ sheet: { write, writes } }: Pick<Props, 'sheet'>) {
  return (
    <Button
      label="Wycofaj propozycję"
      variant="ghost"
      size="sm"
      block
      loading={write.busy === 'withdraw'}
      disabled={write.busy !== null}
      onPress={writes.withdraw}
    />
  );
}

function Answer({ proposal, sheet: { write, writes, edit } }: Props) {
  const shared = { size: 'sm', block: true, disabled: write.busy !== null } as const;
  return (
    <>
      <View style={styles.row}>
        <Button
          {...shared}
          label="Odrzuć"
          variant="ghost"
          loading={write.busy === 'reject'}
          onPress={writes.reject}
          style={styles.equal}
        />
        {hasConcreteTerm(proposal) && (
          <Button
            {...shared}
            label="Zaakceptuj"
            variant="primary"
            loading={write.busy === 'accept'}
            onPress={writes.accept}
            style={styles.equal}
          />
        )}
      </View>
      {canCounter(proposal) && (
        <Button {...shared} label="Zaproponuj inny termin" onPress={() => edit({ isCountering: true })} />
      )}
    </>
  );
}

function Counter({ proposal, sheet: { lesson, drafts, edit, write, writes } }: Props) {
  const isSending = write.busy === 'counter';
  return (
    <>
      <SlotPicker
        instructorId={lesson.instructorId}
        minutes={minutesFor(lesson)}
        enabled
        chosen={drafts.term}
        onChoose={(term) => edit({ term })}
        customStart={proposal.startsAt ?? lesson.startsAt}
        excludeStartsAt={proposal.startsAt}
        emptyText="W najbliższych tygodniach brak wolnych godzin w dyżurach. Wybierz własny termin."
      />
      <View style={[styles.row, styles.end]}>
        <Button
          label="Wróć"
          variant="ghost"
          size="sm"
          disabled={write.busy !== null}
          onPress={() => edit({ isCountering: false })}
        />
        <Button
          label={isSending ? 'Wysyłanie…' : 'Wyślij propozycję'}
          variant="primary"
          size="sm"
          loading={isSending}
          disabled={write.busy !== null}
          onPress={writes.counter}
        />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  panel: { gap: space.sm, padding: space.md, borderWidth: 1, borderRadius: radius.panel },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  equal: { flex: 1 },
  end: { justifyContent: 'flex-end' },
});
