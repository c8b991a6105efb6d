import { useRouter } from 'expo-router';
import { Banner } from '#/ui';
import { useCreditAccess, useCreditBalance } from './queries';
import { kr } from './texts';

/** Warns staff who see the balance that the school's AI credits run out. */
export function AiCreditsNotice() {
  const router = useRouter();
  const { data } = useCreditBalance(useCreditAccess());
  if (!data?.alert) return null;
  const action = { label: 'Saldo', onPress: () => router.navigate('/ai-credits') };
  return data.alert === 'DEPLETED' ? (
    <Banner tone="danger" icon="sparkles" title="Kredyty AI się skończyły." action={action}>
      Lekcje idą bez transkrypcji i podsumowań.
    </Banner>
  ) : (
    <Banner tone="warn" icon="sparkles" title={`Zostało ${kr(data.balance)} — zużyto ponad 80 % puli.`} action={action}>
      Gdy się skończą, lekcje pójdą bez AI.
    </Banner>
  );
}
