import { useCurrentUser } from '../../session/auth';
import { EmptyState, Screen } from '../../ui';
import { StaffLearnNotice } from '../StaffLearnNotice';

export function LearnTab() {
  if (useCurrentUser().isStaff) return <StaffLearnNotice />;
  return (
    <Screen title="Nauka">
      <EmptyState title="Tu będzie Twoja ścieżka nauki." />
    </Screen>
  );
}
