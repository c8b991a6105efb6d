import { StyleSheet, View } from 'react-native';
import { Button, Labeled } from '../../../ui';
import { durationMin } from '../../../ui/dates';
import { space } from '../../../ui/theme';
import type { InboxItem, ViewerSide } from '../../proposals/types';
import { SlotPicker } from '../../terms/SlotPicker';
import type { Deciding } from './deciding';
import { counterLabels } from './labels';

const MIN_LESSON_MINUTES = 15;

type Props = { item: InboxItem; side: ViewerSide; deciding: Deciding };

/** Another term in answer to a proposal, or the first one where the teacher asked for a choice. */
export function CounterPanel({ item, side, deciding }: Props) {
  const { chosen, choose, isBusy, isLocked, back, counter } = deciding;
  const { title, hint, send, emptyText } = counterLabels(item, side);
  return (
    <>
      <Labeled label={title} hint={hint}>
        <SlotPicker
          instructorId={item.instructorId}
          minutes={Math.max(MIN_LESSON_MINUTES, durationMin(item))}
          enabled
          chosen={chosen}
          onChoose={choose}
          customStart={item.startsAt}
          excludeStartsAt={item.startsAt}
          emptyText={emptyText}
        />
      </Labeled>
      <View style={styles.end}>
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
