import { useOnline } from '../../api/online';
import { Banner } from '../../ui';

export function OfflineBar() {
  if (useOnline()) return null;
  return (
    <Banner edge tone="warn" icon="bolt" live="polite">
      Brak połączenia — pokazujemy ostatnie dane
    </Banner>
  );
}
