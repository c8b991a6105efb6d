import { useState, type ReactNode } from 'react';
import { View } from 'react-native';
import { readState } from '../../api/read';
import { DateTimeField, ErrorState, Labeled, Segmented, Text } from '../../ui';
import { addDays, deviceZone, fmtDayRange, type Instant } from '../../ui/dates';
import { space } from '../../ui/theme';
import { useFreeWindowTerms } from '../availability/queries';
import { ChosenTerm } from './ChosenTerm';
import { RequestTerms } from './RequestTerms';
import { firstCustomStart, SLOT_HORIZON_DAYS, termAt, termsWithout } from './rules';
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
  /** Where a term of one's own begins at first, if that lies ahead. */
  customStart?: Instant | null;
  emptyText: string;
  /** The start of the term to be replaced, which is not offered. */
  excludeStartsAt?: string | null;
  allowCustom?: boolean;
  /** Stands in place of everything when there is nothing to choose. */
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
  const [opened] = useState(() => new Date());
  const [mode, setMode] = useState<'terms' | 'custom'>('terms');
  const [start, setStart] = useState(() => firstCustomStart(customStart, opened));
  const free = useFreeWindowTerms(
    enabled
      ? {
          instructorId,
          durationMinutes: minutes,
          from: opened.toISOString(),
          to: addDays(opened, SLOT_HORIZON_DAYS).toISOString(),
        }
      : null,
  );
  const { isLoading, isError, refetch } = readState(free);
  const terms = termsWithout(free.data?.starts ?? [], excludeStartsAt);
  const isEmpty = !isLoading && !isError && terms.length === 0;

  if (!allowCustom && isEmpty && emptyContent) return emptyContent;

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
            minimumDate={opened}
            onChange={(next) => {
              setStart(next);
              onChoose(termAt(next, minutes));
            }}
          />
        </Labeled>
      ) : (
        <>
          {isLoading && (
            <Text variant="caption" tone="muted">
              Sprawdzanie wolnych godzin…
            </Text>
          )}
          {isError && <ErrorState compact message="Nie udało się pobrać wolnych godzin." onRetry={refetch} />}
          {isEmpty && (
            <Text variant="caption" tone="muted">
              {emptyText}
            </Text>
          )}
          <RequestTerms
            terms={terms}
            recommended={free.data?.recommended ?? []}
            zone={deviceZone()}
            chosenStartsAt={chosen?.startsAt ?? null}
            onChoose={({ startsAt, endsAt }) => onChoose({ startsAt, endsAt })}
            showChosen={false}
          />
        </>
      )}
      {chosen && <ChosenTerm label="nowy termin">{fmtDayRange(chosen.startsAt, chosen.endsAt)}</ChosenTerm>}
    </View>
  );
}
