import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Labeled } from '#/ui';
import { fmtDayRange } from '#/ui/dates';
import { space } from '#/ui/theme';
import { ChosenTerm } from './ChosenTerm';
import { DayStrip } from './DayStrip';
import { groupTerms, weeklyLabel, zoneDay, type GroupedTerm } from './rules';
import { TermTile } from './TermTile';
import type { Term } from './types';

type Props = {
  terms: readonly Term[];
  /** In the order of preference. */
  recommended: readonly { startsAt: string }[];
  zone: string;
  chosenStartsAt: string | null;
  onChoose: (term: GroupedTerm) => void;
  /** Sums the choice up below the tiles. */
  showChosen?: boolean;
  /** The choice is the first lesson of a weekly series. */
  weekly?: boolean;
};

/** One free term out of several weeks. */
export function RequestTerms({
  terms,
  recommended,
  zone,
  chosenStartsAt,
  onChoose,
  showChosen = true,
  weekly = false,
}: Props) {
  const [selectedDay, setSelectedDay] = useState<string | null>(null);
  const groups = groupTerms(terms, recommended, zone);
  const chosen = terms.find(({ startsAt }) => startsAt === chosenStartsAt);
  const dayOf = (wanted: string | null | undefined) => groups.days.find(({ day }) => day === wanted);
  const shown = dayOf(selectedDay) ?? dayOf(chosen && zoneDay(chosen.startsAt, zone)) ?? groups.days[0];
  if (!shown) return null;

  const tile = (term: GroupedTerm, withDay: boolean) => (
    <TermTile
      key={term.startsAt}
      term={term}
      on={term.startsAt === chosenStartsAt}
      withDay={withDay}
      onPress={() => {
        setSelectedDay(zoneDay(term.startsAt, zone));
        onChoose(term);
      }}
    />
  );

  return (
    <View style={styles.blocks}>
      {groups.recommended.length > 0 && (
        <Labeled label="Polecane">
          <View role="toolbar" aria-label="Polecane terminy" style={styles.tiles}>
            {groups.recommended.map((term) => tile(term, true))}
          </View>
        </Labeled>
      )}
      <Labeled label={groups.recommended.length > 0 ? 'Wszystkie terminy' : 'Terminy'}>
        <DayStrip days={groups.days.map(({ day }) => day)} shown={shown.day} onShow={setSelectedDay} />
        <View role="toolbar" aria-label="Terminy" style={styles.tiles}>
          {shown.terms.map((term) => tile(term, false))}
        </View>
      </Labeled>
      {showChosen && chosen && (
        <ChosenTerm label={weekly ? 'co tydzień' : 'wybrany termin'}>
          {weekly ? weeklyLabel(chosen, zone) : fmtDayRange(chosen.startsAt, chosen.endsAt)}
        </ChosenTerm>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  blocks: { gap: space.md },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
});
