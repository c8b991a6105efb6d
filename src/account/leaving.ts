// The ways out of a school. Both ask first when something would be lost.
import { unsentWarning } from '../messaging/outbox/unsent';
import { confirm } from '../platform/dialogs';
import { useAuth } from '../session/auth';

/** Signs out after a question. */
export function useSignOut() {
  const { signOut } = useAuth();
  return async () => {
    const isSure = await confirm({
      title: 'Wylogować się?',
      message: unsentWarning(),
      confirm: 'Wyloguj',
      cancel: 'Zostań',
      destructive: true,
    });
    if (isSure) await signOut();
  };
}

/** Leads to the choice of a school. */
export function useChangeSchool() {
  const { clearTenant } = useAuth();
  return async () => {
    const message = unsentWarning();
    const isSure =
      !message || (await confirm({ title: 'Zmienić szkołę?', message, confirm: 'Zmień', destructive: true }));
    if (isSure) await clearTenant();
  };
}
