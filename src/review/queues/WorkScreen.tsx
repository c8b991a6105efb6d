import { useLocalSearchParams } from 'expo-router';
import { useState } from 'react';
import { View } from 'react-native';
import { isWaiting } from '#/api/read';
import { ToTab } from '#/platform/window/go-back';
import { useSetParams } from '#/platform/window/own-params';
import { useCurrentUser } from '#/session/auth';
import { Screen, Segmented, Skeleton, type SegmentItem } from '#/ui';
import { useFirstLoad } from '#/ui/first-load';
import { space } from '#/ui/theme';
import { useClosedGrades } from '../submission/drafts';
import { useReviewBadge } from './badge';
import { HomeworkTab } from './HomeworkTab';
import { defaultScope, effectiveScope, scopeOptions, useHasMyStudents } from './queries';
import { ReportsTab } from './ReportsTab';

type Kind = 'homework' | 'reports';

const KINDS: readonly SegmentItem<Kind>[] = [
  { id: 'homework', label: 'Zadania' },
  { id: 'reports', label: 'Raporty' },
];
const SCOPE_LABEL = { mine: 'Moi uczniowie', all: 'Wszyscy' };

export function WorkScreen() {
  return useCurrentUser().isStaff ? <Work /> : <ToTab />;
}

/** What students have handed in, and how their days went. */
function Work() {
  const setParams = useSetParams();
  const { isAdmin } = useCurrentUser();
  const asked = useLocalSearchParams<{ kind?: string }>().kind;
  const [kind, setKind] = useState<Kind>('homework');
  const [lastAsked, setLastAsked] = useState<string>();
  // A notification may ask for the reports while the screen is open already.
  if (asked !== lastAsked) {
    setLastAsked(asked);
    if (asked === 'reports') setKind('reports');
  }
  const choose = (next: Kind) => {
    setKind(next);
    // Otherwise the next notification would ask for what the address says already.
    setParams({ kind: next });
  };
  const [chosen, setChosen] = useState(() => defaultScope(isAdmin));
  const myStudents = useHasMyStudents(true);
  const isFirstLoad = useFirstLoad(isWaiting(myStudents));
  const hasStudents = myStudents.data === true;
  const scopes = scopeOptions(hasStudents);
  const scope = effectiveScope(chosen, hasStudents);
  const waiting = useReviewBadge(true);
  useClosedGrades();
  const Tab = kind === 'homework' ? HomeworkTab : ReportsTab;
  return (
    <Screen title="Prace" subtitle={waiting > 0 ? `${waiting} czeka` : ''} layout="fixed" maxWidth={760}>
      <View style={{ gap: space.sm, paddingBottom: space.sm }}>
        <Segmented items={KINDS} value={kind} onChange={choose} accessibilityLabel="Zadania czy raporty" />
        {scopes.length > 0 && (
          <Segmented
            items={scopes.map((id) => ({ id, label: SCOPE_LABEL[id] }))}
            value={scope}
            onChange={setChosen}
            accessibilityLabel="Czyje prace"
          />
        )}
      </View>
      {/* The choice of students above would push it away. */}
      {isFirstLoad ? <Skeleton rows={5} /> : <Tab scope={scope} />}
    </Screen>
  );
}
