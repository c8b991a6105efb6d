import { useState, type ReactNode } from 'react';
import { View } from 'react-native';
import { DateTimeField, Labeled, Segmented } from '#/ui';
import { fmtDayRange, type Instant } from '#/ui/dates';
import { space } from '#/ui/theme';
import { ChosenTerm } from './ChosenTerm';
import { FreeTerms, useFreeTerms } from './FreeTerms';
import { firstCustomStart, SLOT_HORIZON_DAYS, termAt } from './rules';
import type { Term } from './types';

const MODES = [
  { id: 'terms', label: 'Wolne terminy' },
  { id: 'custom', label: 'Własny' },
] as const;

type Props = {
  instructorId: string;
  /** The length of every term. */
  minutes: number;
  /** Asks for free terms only while true. */
  enabled: boolean;
  chosen: Term | null;
  onChoose: (term: Term | null) => void;
  /** The first suggestion for a custom term, if it lies ahead. */
  customStart?: Instant | null;
  emptyText: string;
  /** The start of the term to be replaced, which is not offered. */
  excludeStartsAt?: string | null;
  allowCustom?: boolean;
  /** Replaces the whole picker when there is nothing to choose. */
  emptyContent?: ReactNode;
};

/** Another term for a lesson: a free one of its teacher, or any time. */
export function SlotPicker({
  instructorId,
  minutes,
  enabled,
  chosen,
  onChoose,
  customStart,
  emptyText,
  excludeStartsAt,
  allowCustom = true,
  emptyContent,
}: Props) {
  const free = useFreeTerms({ instructorId, minutes, days: SLOT_HORIZON_DAYS, replaced: excludeStartsAt }, enabled);
  const [mode, setMode] = useState<'terms' | 'custom'>('terms');
  const [start, setStart] = useState(() => firstCustomStart(customStart, free.opened));

  // A custom term counts as chosen at once. Where it was dropped again, the free ones are offered.
  if (mode === 'custom' && !chosen) setMode('terms');

  if (!allowCustom && free.isEmpty && emptyContent) return emptyContent;

  const switchTo = (next: 'terms' | 'custom') => {
    setMode(next);
    onChoose(next === 'custom' ? termAt(start, minutes) : null);
  };

  return (
    <View style={{ gap: space.md }}>
      {allowCustom && <Segmented items={MODES} value={mode} onChange={switchTo} accessibilityLabel="Nowy termin" />}
      {allowCustom && mode === 'custom' ? (
        <Labeled label="Własny termin" hint={`Długość bez zmian (${minutes} min).`}>
          <DateTimeField
            value={start}
            minimumDate={free.opened}
            onChange={(next) => {
              setStart(next);
              onChoose(termAt(next, minutes));
            }}
          />
        </Labeled>
      ) : (
        <FreeTerms free={free} chosen={chosen?.startsAt} onChoose={onChoose} emptyText={emptyText} />
      )}
      {chosen && <ChosenTerm label="nowy termin">{fmtDayRange(chosen.startsAt, chosen.endsAt)}</ChosenTerm>}
    </View>
  );
}
