import { confirm } from '../platform/dialogs';
import { useAuth } from '../session/auth';

/** Signs out after a question. */
export function useSignOut() {
  const { signOut } = useAuth();
  return async () => {
    const isSure = await confirm({
      title: 'Wylogować się?',
      confirm: 'Wyloguj',
      cancel: 'Zostań',
      destructive: true,
    });
    if (isSure) await signOut();
  };
}
