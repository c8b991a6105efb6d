import { StyleSheet, View } from 'react-native';
import { AskedTerm } from '#/scheduling/decisions/AskedTerm';
import { awaitsMe, canCounter, expiresLabel, hasConcreteTerm, isUnansweredChoice } from '#/scheduling/proposals/rules';
import type { PendingProposal } from '#/scheduling/proposals/types';
import { minutesFor } from '#/scheduling/terms/rules';
import { SlotPicker } from '#/scheduling/terms/SlotPicker';
import { Button, Text, useReveal } from '#/ui';
import { fmtDayRange } from '#/ui/dates';
import { radius, space, useTheme } from '#/ui/theme';
import type { LessonSheetState } from './sheet';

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
      <AskedTerm asked={sheet.asked}>
        {hasConcreteTerm(proposal) && startsAt && endsAt ? (
          <Text weight={500}>{`Nowy termin: ${fmtDayRange(startsAt, endsAt)}`}</Text>
        ) : (
          <Text variant="caption">Uczeń wybierze termin z wolnych godzin prowadzącego.</Text>
        )}
      </AskedTerm>
      <Text variant="caption" tone="muted">
        {`Do decyzji obowiązuje obecny termin${expires ? ` · ${expires}` : ''}.`}
      </Text>
      {/* What is asked for decides which there are, and where they stand. */}
      {sheet.asked.isKnown && <Answers proposal={proposal} sheet={sheet} />}
    </View>
  );
}

function Answers(props: Props) {
  const { proposal, sheet } = props;
  if (!awaitsMe(proposal, 'staff'))
    return <Button label="Wycofaj propozycję" variant="ghost" size="sm" block {...sheet.button('withdraw')} />;
  return sheet.drafts.isCountering ? <Counter {...props} /> : <Decision {...props} />;
}

function Decision({ proposal, sheet: { asked, write, button, edit } }: Props) {
  const isSeries = asked.series !== null;
  const shared = { size: 'sm', block: true } as const;
  return (
    <>
      <View style={styles.row}>
        <Button {...shared} {...button('reject')} label="Odrzuć" variant="ghost" style={styles.equal} />
        {(isSeries || hasConcreteTerm(proposal)) && (
          <Button {...shared} {...button('accept')} label="Zaakceptuj" variant="primary" style={styles.equal} />
        )}
      </View>
      {!isSeries && canCounter(proposal) && (
        <Button
          {...shared}
          label="Zaproponuj inny termin"
          disabled={write.busy !== null}
          onPress={() => edit({ isCountering: true })}
        />
      )}
    </>
  );
}

function Counter({ proposal, sheet: { lesson, drafts, edit, write, button } }: Props) {
  const sending = useReveal(drafts.term?.startsAt);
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
      <View ref={sending} style={[styles.row, styles.end]}>
        <Button
          label="Wróć"
          variant="ghost"
          size="sm"
          disabled={write.busy !== null}
          onPress={() => edit({ isCountering: false })}
        />
        <Button
          label={write.busy === 'counter' ? 'Wysyłanie…' : 'Wyślij propozycję'}
          variant="primary"
          size="sm"
          {...button('counter')}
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
