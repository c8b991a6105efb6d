import { useRouter } from 'expo-router';
import { useState } from 'react';
import { View } from 'react-native';
import { hasFailed } from '#/api/read';
import { ToTab, useGoBack } from '#/platform/window/go-back';
import { usePeopleSearch, type PeopleKind } from '#/scheduling/people/queries';
import { useAuth } from '#/session/auth';
import { initialsOf } from '#/session/people/initials';
import { roleLabel } from '#/session/roles';
import {
  Avatar,
  EmptyState,
  ErrorState,
  ListRow,
  PagedList,
  Screen,
  SearchField,
  Segmented,
  Skeleton,
  type SegmentItem,
} from '#/ui';
import { space } from '#/ui/theme';

const KINDS: readonly SegmentItem<PeopleKind>[] = [
  { id: 'students', label: 'Uczniowie' },
  { id: 'team', label: 'Zespół' },
];

const NOBODY = { students: 'Brak uczniów z aktywnym zapisem.', team: 'Brak osób w zespole.' };

export function PeopleRoute() {
  return useAuth().user?.isStaff ? <PeopleScreen /> : <ToTab />;
}

function PeopleScreen() {
  const router = useRouter();
  const isAdmin = useAuth().user?.isAdmin ?? false;
  const [chosen, setKind] = useState<PeopleKind>('students');
  const [text, setText] = useState('');
  const kind = isAdmin ? chosen : 'students';
  const search = usePeopleSearch(kind, text);
  const { items, shownKind, isSearching } = search;

  return (
    <Screen
      title={isAdmin ? 'Uczniowie i zespół' : 'Uczniowie'}
      layout="fixed"
      maxWidth={760}
      onBack={useGoBack('/profile')}
    >
      <View style={{ gap: space.md, paddingBottom: space.sm }}>
        {isAdmin && <Segmented items={KINDS} value={kind} onChange={setKind} accessibilityLabel="Kogo pokazać" />}
        <SearchField value={text} onChangeText={setText} placeholder="Szukaj po imieniu lub nazwisku" />
      </View>
      {items.length > 0 ? (
        <PagedList
          pages={search}
          data={items}
          // Those of the other list stay until the chosen ones are there.
          style={{ opacity: shownKind === kind ? 1 : 0.5 }}
          keyExtractor={({ id }) => id}
          renderItem={({ item: { id, name, roles } }) => (
            <ListRow
              title={name}
              subtitle={shownKind === 'team' && roles?.map(roleLabel).join(', ')}
              left={<Avatar initials={initialsOf(name)} />}
              chevron
              onPress={() => router.navigate({ pathname: '/people/[id]', params: { id, kind: shownKind } })}
            />
          )}
        />
      ) : hasFailed(search) ? (
        <ErrorState message="Nie udało się pobrać listy." onRetry={() => void search.refetch()} />
      ) : isSearching ? (
        <Skeleton rows={6} />
      ) : (
        <EmptyState title={text.trim() ? 'Nikt nie pasuje do wyszukiwania.' : NOBODY[kind]} />
      )}
    </Screen>
  );
}
