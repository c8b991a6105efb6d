import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { readState } from '#/api/read';
import { ErrorState, Text } from '#/ui';
import { deviceZone, addDays, type Instant } from '#/ui/dates';
import { useFreeWindowTerms } from '../availability/queries';
import { RequestTerms } from './RequestTerms';
import { termsWithout } from './rules';
import type { Term } from './types';

type Wanted = {
  instructorId: string;
  /** The length of every term. */
  minutes: number;
  /** How far ahead to look. */
  days: number;
  /** The start of the term to be replaced, which is not offered. */
  replaced?: string | null;
};

/** The free terms of a teacher, counted from the moment the form opened. */
export function useFreeTerms({ instructorId, minutes, days, replaced }: Wanted, enabled: boolean) {
  const [opened] = useState(() => new Date());
  const query = {
    instructorId,
    durationMinutes: minutes,
    from: opened.toISOString(),
    to: addDays(opened, days).toISOString(),
  };
  const free = useFreeWindowTerms(query, enabled);
  const state = readState(free);
  const terms = termsWithout(free.data?.starts ?? [], replaced);
  return {
    ...state,
    opened,
    terms,
    recommended: free.data?.recommended ?? [],
    isEmpty: !state.isLoading && !state.isError && terms.length === 0,
  };
}

type Props = {
  free: ReturnType<typeof useFreeTerms>;
  chosen?: Instant;
  onChoose: (term: Term) => void;
  emptyText?: string;
};

/** The free terms of a teacher to choose from, or why there are none. While they load, they have their place. */
export const FreeTerms = (props: Props) => (
  <View style={!props.free.isEmpty && styles.place}>
    <Terms {...props} />
  </View>
);

function Terms({ free, chosen, onChoose, emptyText }: Props) {
  const { terms, recommended, isLoading, isError, isEmpty, refetch } = free;
  if (isError) return <ErrorState compact message="Nie udało się pobrać wolnych godzin." onRetry={refetch} />;
  if (isLoading || isEmpty) {
    const text = isLoading ? 'Sprawdzanie wolnych godzin…' : emptyText;
    return (
      text && (
        <Text variant="caption" tone="muted">
          {text}
        </Text>
      )
    );
  }
  const isChosen = ({ startsAt }: Term) => chosen !== undefined && Date.parse(startsAt) === new Date(chosen).getTime();
  return (
    <RequestTerms
      terms={terms}
      recommended={recommended}
      zone={deviceZone()}
      chosenStartsAt={terms.find(isChosen)?.startsAt ?? null}
      onChoose={({ startsAt, endsAt }) => onChoose({ startsAt, endsAt })}
      showChosen={false}
    />
  );
}

// The recommended terms, the days and the terms of one day.
const styles = StyleSheet.create({ place: { minHeight: 240 } });
