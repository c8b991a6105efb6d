/*
 * Lays out one proposal as a card: whom and what it concerns, then the terms, where it stands and,
 * at the bottom, the actions. It keeps no state of its own: the texts are worked out from the
 * item, the viewer's side and `now` on each render, and `deciding` is handed on untouched to
 * DecisionActions.
 */
import { StyleSheet } from 'react-native';
import { Card, Chip, Text, WithEnd } from '#/ui';
import { fmtDayTime } from '#/ui/dates';
import { useTheme } from '#/ui/theme';
import type { InboxItem, ViewerSide } from '../proposals/types';
import type { Deciding } from './deciding';
import { DecisionActions } from './DecisionActions';
import { currentTermLabel, inboxItemTitle, isMyDecision } from './rules';
import { statusLine, subjectChip, termLine } from './texts';

type Props = {
  item: InboxItem;
  side: ViewerSide;
  now: Date;
  /** The other side's name. */
  name: string;
  /** The name of the lesson's teacher, where that is not the viewer. */
  teacher?: string;
  deciding: Deciding;
};

export function DecisionCard({ item, side, now, name, teacher, deciding }: Props) {
  const { c } = useTheme();
  // An empty result drops the line. A request to move a lesson gets one such as "Obecny termin:
  // pon 1 mar, 16:00", while a request for a new lesson has no current term to name.
  const currentTerm = currentTermLabel(item, fmtDayTime);
  return (
    <Card kind="panel" accent={isMyDecision(item, side) ? c.lime : undefined} style={styles.card}>
      <WithEnd end={<Chip {...subjectChip(item)} />}>
        <Text variant="row" weight={600} numberOfLines={2}>
          {name}
        </Text>
      </WithEnd>
      <Text variant="caption" weight={600}>
        {inboxItemTitle(item, side)}
      </Text>
      <Text variant="caption">{termLine(item)}</Text>
      {teacher && (
        <Text variant="caption" tone="muted">
          {`Prowadzi: ${teacher}`}
        </Text>
      )}
      {currentTerm && (
        <Text variant="caption" tone="muted">
          {currentTerm}
        </Text>
      )}
      <Text variant="caption" tone="muted">
        {statusLine(item, side, now)}
      </Text>
      <DecisionActions item={item} side={side} name={name} deciding={deciding} />
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: 4 },
});
