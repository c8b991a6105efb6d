import { useEffect, useState } from 'react';
import { onForeground } from '#/platform/app-state';
import { openAppSettings } from '#/platform/links';
import { pushPermissionGranted } from '#/session/push';
import { Button, ListRow } from '#/ui';

/** Whether this phone lets the app notify. Asked again after each look at the settings. */
export function PushRow() {
  const [isGranted, setGranted] = useState<boolean | null>(null);
  useEffect(() => {
    const ask = () => void pushPermissionGranted().then(setGranted);
    ask();
    return onForeground(ask);
  }, []);
  // A browser has neither.
  if (isGranted === null && !openAppSettings) return null;
  return (
    <ListRow
      title="Powiadomienia na tym telefonie"
      // Its place is kept while the system is asked.
      subtitle={isGranted === null ? '…' : isGranted ? 'włączone' : 'wyłączone'}
      right={
        isGranted === false &&
        openAppSettings && <Button size="sm" label="Otwórz ustawienia" onPress={() => void openAppSettings?.()} />
      }
    />
  );
}
