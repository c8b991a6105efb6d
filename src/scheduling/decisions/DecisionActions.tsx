/*
 * Draws what the viewer can press on one proposal, driven by the `deciding` object that the caller
 * passes in. While no panel is open and no clash is reported, the buttons that `rowActions` offers
 * are shown. Accepting acts at once; the other buttons only call `open`, and the panel named by
 * `deciding.panel` then takes their place until `back` is called or the panel changes otherwise.
 * The chosen slot, the busy and locked flags and the last problem all come from `deciding`, so no
 * `useState` is needed here. A problem is drawn last, below whichever part is showing.
 */
import { StyleSheet, View } from 'react-native';
import { Button, Text, useReveal, Labeled } from '#/ui';
import { space } from '#/ui/theme';
import type { InboxItem, ViewerSide } from '../proposals/types';
import { minutesFor } from '../terms/rules';
import { SlotPicker } from '../terms/SlotPicker';
import { WriteProblem } from '../writing/WriteProblem';
import type { Deciding } from './deciding';
import { rowActions } from './rules';
import { refusalEffect, counterLabels } from './texts';

type Props = {
  item: InboxItem;
  side: ViewerSide;
  /** The other side's name: several proposals stand below each other, with the same buttons. */
  name: string;
  deciding: Deciding;
};

/** What the viewer may do with a proposal: the choices first, then the panel of the chosen one. */
export function DecisionActions(props: Props) {
  const { item, side, deciding } = props;
  const { panel, problem } = deciding;
  // `problem` can be an object with neither field set, so its presence alone doesn't mean there is
  // something to show.
  const hasProblem = Boolean(problem?.error || problem?.clash);
  const why = useReveal(hasProblem);
  return (
    <View style={styles.actions}>
      {panel === 'counter' && <CounterPanel item={item} side={side} deciding={deciding} />}
      {(panel === 'reject' || panel === 'withdraw') && <RefusalPanel kind={panel} {...props} />}
      {!panel && !problem?.clash && <Choices {...props} />}
      {problem && hasProblem && (
        <View ref={why}>
          <WriteProblem write={problem} canForce={side === 'staff'} />
        </View>
      )}
    </View>
  );
}

/**
 * Accept puts its own `disabled` and `style` after the spread, so they replace the shared ones: it
 * follows `canAccept` instead of `isLocked`, and has to name `styles.choice` again. "Pick" and
 * "counter" are two wordings for the same step, and both open the counter panel.
 */
function Choices({ item, side, name, deciding: { isBusy, isLocked, canAccept, open, accept } }: Props) {
  const offered = rowActions(item, side);
  if (offered.length === 0) return null;
  const look = { size: 'sm', disabled: isLocked, style: styles.choice } as const;
  // The visible label stays short and only the accessible name carries the person, so "Odrzuć" on
  // Hania's card is announced as "Odrzuć: Hania".
  const named = (label: string) => ({ ...look, label, accessibilityLabel: `${label}: ${name}` });
  return (
    <View style={styles.row}>
      {offered.includes('withdraw') && (
        <Button {...named('Wycofaj propozycję')} variant="ghost" onPress={() => open('withdraw')} />
      )}
      {offered.includes('reject') && <Button {...named('Odrzuć')} variant="ghost" onPress={() => open('reject')} />}
      {offered.includes('counter') && <Button {...named('Inny termin')} onPress={() => open('counter')} />}
      {offered.includes('pick') && (
        <Button {...named('Wybierz termin')} variant="primary" onPress={() => open('counter')} />
      )}
      {offered.includes('accept') && (
        <Button
          {...named('Zaakceptuj')}
          variant="primary"
          loading={isBusy}
          disabled={!canAccept}
          onPress={accept}
          style={[styles.choice, styles.accept]}
        />
      )}
    </View>
  );
}

/** Another term in answer to a proposal, or the first one where the teacher asked for a choice. */
function CounterPanel({ item, side, deciding }: Omit<Props, 'name'>) {
  // Going back is barred only while something is being sent, whereas sending is barred by
  // `isLocked`, so the two buttons can differ.
  const { chosen, choose, isBusy, isLocked, back, counter } = deciding;
  const { title, hint, send, emptyText } = counterLabels(item, side);
  const sending = useReveal(chosen?.startsAt);
  return (
    <>
      <Labeled label={title} hint={hint}>
        <SlotPicker
          instructorId={item.instructorId}
          minutes={minutesFor(item)}
          enabled
          chosen={chosen}
          onChoose={choose}
          customStart={item.startsAt}
          excludeStartsAt={item.startsAt}
          emptyText={emptyText}
        />
      </Labeled>
      <View ref={sending} style={styles.end}>
        <Button label="Wróć" variant="ghost" size="sm" disabled={isBusy} onPress={back} />
        <Button
          label={isBusy ? 'Wysyłanie…' : send}
          variant="primary"
          size="sm"
          loading={isBusy}
          disabled={isLocked}
          onPress={counter}
        />
      </View>
    </>
  );
}

/**
 * The keys do three jobs: they type `kind`, pick the words, and name the function on `deciding`
 * that sends the refusal. A new key therefore needs a function of that name there, and a condition
 * in DecisionActions that opens the panel.
 */
const REFUSALS = {
  reject: { label: 'Odrzuć', busy: 'Odrzucanie…' },
  withdraw: { label: 'Wycofaj propozycję', busy: 'Wycofywanie…' },
};

/**
 * The confirming button bears the same word as the one that opened the panel, so a refusal takes
 * two presses of "Odrzuć": the first shows what it will lead to, the second sends it.
 */
function RefusalPanel({ kind, item, side, deciding }: Props & { kind: keyof typeof REFUSALS }) {
  const { isBusy, isLocked, back } = deciding;
  const { label, busy } = REFUSALS[kind];
  return (
    <>
      <Text variant="caption">{refusalEffect(kind, side, item)}</Text>
      <View style={styles.end}>
        <Button label="Wróć" variant="ghost" size="sm" disabled={isBusy} onPress={back} />
        <Button
          label={isBusy ? busy : label}
          variant="danger"
          size="sm"
          loading={isBusy}
          disabled={isLocked}
          onPress={deciding[kind]}
        />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  actions: { gap: space.sm, marginTop: space.sm },
  // Where the words don't fit side by side, the last one goes below.
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  choice: { flexGrow: 1, paddingHorizontal: 6 },
  // Has room for its spinner.
  accept: { minWidth: 110 },
  end: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: space.sm },
});
