import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { hasFailed } from '#/api/read';
import { usePeopleSearch, type PersonHit } from '#/scheduling/people/queries';
import { initialsOf } from '#/session/people/initials';
import { Avatar, ErrorState, Labeled, Pressable, SearchField, Text } from '#/ui';
import { useIsSending } from '#/ui/form';
import { radius, space, useTheme } from '#/ui/theme';

const SHOWN_HITS = 8;

type Props = {
  chosenId: string;
  nameOf: (id: string) => string | undefined;
  /** An empty id when the choice is taken back. */
  onChoose: (id: string) => void;
};

export function StudentField({ chosenId, nameOf, onChoose }: Props) {
  const { c } = useTheme();
  const [text, setText] = useState('');
  const search = usePeopleSearch('students', text, true, SHOWN_HITS);
  const { items: hits, isSearching } = search;
  const isAmongHits = !chosenId || hits.some(({ id }) => id === chosenId);
  const shown = isAmongHits ? hits : [{ id: chosenId, name: nameOf(chosenId) ?? 'Uczeń' }, ...hits];

  return (
    <Labeled label="Uczeń">
      <SearchField value={text} onChangeText={setText} placeholder="Szukaj po imieniu lub nazwisku" />
      <ScrollView
        nestedScrollEnabled
        keyboardShouldPersistTaps="handled"
        style={[styles.list, { borderColor: c.line }, (!chosenId || isSearching) && styles.steady]}
      >
        {shown.map((student) => (
          <StudentRow
            key={student.id}
            student={student}
            isChosen={student.id === chosenId}
            onPress={() => onChoose(student.id === chosenId ? '' : student.id)}
          />
        ))}
        {hasFailed(search) ? (
          <View style={styles.note}>
            <ErrorState compact message="Nie udało się pobrać uczniów." onRetry={() => void search.refetch()} />
          </View>
        ) : (
          hits.length === 0 && (
            <Text variant="caption" tone="muted" style={styles.note}>
              {isSearching ? 'Ładowanie…' : 'Brak uczniów pasujących do wyszukiwania.'}
            </Text>
          )
        )}
      </ScrollView>
    </Labeled>
  );
}

type RowProps = { student: PersonHit; isChosen: boolean; onPress: () => void };

function StudentRow({ student: { name }, isChosen, onPress }: RowProps) {
  const { c } = useTheme();
  const isSending = useIsSending();
  return (
    <Pressable
      role="button"
      aria-label={name}
      aria-pressed={isChosen}
      aria-disabled={isSending}
      disabled={isSending}
      onPress={onPress}
      style={({ pressed }) => [
        styles.row,
        isChosen ? { backgroundColor: c.infoBg } : pressed && { backgroundColor: c.hover },
      ]}
    >
      <Avatar initials={initialsOf(name)} size={28} />
      <Text
        variant="row"
        tone={isChosen ? 'info' : 'text'}
        weight={isChosen ? 700 : 500}
        numberOfLines={1}
        style={{ flex: 1 }}
      >
        {name}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  list: { maxHeight: 220, borderWidth: 1, borderRadius: radius.field },
  // Keeps its height during a search, or the sheet would move with every letter typed.
  steady: { height: 220 },
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md, minHeight: 48, paddingHorizontal: space.md },
  note: { padding: space.md },
});
