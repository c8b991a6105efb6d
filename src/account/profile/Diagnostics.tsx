import { useAuth, useCurrentUser } from '#/session/auth';
import { ListRow, Section } from '#/ui';
import { useWindowClass } from '#/ui/theme';
import { Calls } from './diagnostics/Calls';
import { Connection } from './diagnostics/Connection';
import { Devices } from './diagnostics/Devices';

/** How this phone stands with the service, for support. */
export function Diagnostics() {
  const { uid } = useCurrentUser();
  const { memberships, apiBaseUrl } = useAuth();
  const { cls, width } = useWindowClass();
  return (
    <>
      <Section title="Push">
        <Devices />
      </Section>
      <Section title="Diagnostyka">
        <ListRow title="Klasa okna" subtitle={`${cls} · ${Math.round(width)} dp`} />
        <ListRow title="Baza API" subtitle={apiBaseUrl} />
        <ListRow title="Członkostwa" subtitle={`${memberships.length} · uid ${uid.slice(0, 8)}…`} />
        <Connection />
        <Calls />
      </Section>
    </>
  );
}
