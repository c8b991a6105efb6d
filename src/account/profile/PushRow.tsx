import { useEffect, useState } from 'react';
import { onForeground } from '#/platform/app-state';
import { openAppSettings } from '#/platform/links';
import { pushPermissionGranted } from '#/session/push';
import { Button, ListRow } from '#/ui';

/** Whether this phone lets the app notify. Asked again after each look at the settings. */
export function PushRow() {
  // Undefined while the system is asked, null if it can't be.
  const [isGranted, setGranted] = useState<boolean | null | undefined>(openAppSettings ? undefined : null);
  useEffect(() => {
    const ask = () => void pushPermissionGranted().then(setGranted);
    ask();
    return onForeground(ask);
  }, []);
  if (isGranted === null) return null;
  return (
    <ListRow
      title="Powiadomienia na tym telefonie"
      subtitle={isGranted === undefined ? '…' : isGranted ? 'włączone' : 'wyłączone'}
      right={
        isGranted === false &&
        openAppSettings && <Button size="sm" label="Otwórz ustawienia" onPress={() => void openAppSettings?.()} />
      }
    />
  );
}
