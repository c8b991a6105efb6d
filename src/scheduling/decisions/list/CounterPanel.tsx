import { StyleSheet, View } from 'react-native';
import type { InboxItem, ViewerSide } from '#/scheduling/proposals/types';
import { minutesFor } from '#/scheduling/terms/rules';
import { SlotPicker } from '#/scheduling/terms/SlotPicker';
import { Button, Labeled, useReveal } from '#/ui';
import { space } from '#/ui/theme';
import type { Deciding } from './deciding';
import { counterLabels } from './labels';

type Props = { item: InboxItem; side: ViewerSide; deciding: Deciding };

/** Another term in answer to a proposal, or the first one where the teacher asked for a choice. */
export function CounterPanel({ item, side, deciding }: Props) {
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

const styles = StyleSheet.create({
  end: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: space.sm },
});
