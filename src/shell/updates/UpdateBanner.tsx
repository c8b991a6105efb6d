import { useOnline } from '#/api/online';
import { openLink } from '#/platform/links';
import { Banner } from '#/ui';

type UpdateBannerProps =
  | { kind: 'available'; version: string; storeUrl: string | null; onDismiss: () => void }
  | { kind: 'deferred' };

/** Offline there is nothing to install, so it stays away. */
export function UpdateBanner(props: UpdateBannerProps) {
  if (!useOnline()) return null;
  if (props.kind === 'deferred') {
    return (
      <Banner edge tone="warn" icon="download" live="polite">
        Wymagana aktualizacja — po zakończeniu lekcji
      </Banner>
    );
  }
  const { version, storeUrl, onDismiss } = props;
  return (
    <Banner
      edge
      icon="download"
      action={storeUrl ? { label: 'Aktualizuj', onPress: () => void openLink(storeUrl) } : undefined}
      onDismiss={onDismiss}
      dismissLabel="Zamknij informację o nowej wersji"
    >
      Dostępna nowa wersja {version}
    </Banner>
  );
}
