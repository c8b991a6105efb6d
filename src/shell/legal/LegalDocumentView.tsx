import { View } from 'react-native';
import { openWebPage } from '#/platform/links';
import { DocumentPage } from '#/platform/system/web-view';
import type { PendingLegalDocument } from '#/session/user';
import { ErrorState, Skeleton, Text } from '#/ui';
import { space, useTheme } from '#/ui/theme';
import { legalPage } from './page';
import { useLegalDocument } from './queries';

export function LegalDocumentView({ pending }: { pending: PendingLegalDocument }) {
  const { c } = useTheme();
  const { data, isError, refetch } = useLegalDocument(pending);
  if (!data && isError)
    return <ErrorState compact message="Nie udało się wczytać dokumentu." onRetry={() => void refetch()} />;
  if (!data) return <Skeleton rows={3} height={20} />;
  return (
    <View style={{ gap: space.sm }}>
      <Text variant="section" tone="hi" role="heading" aria-level={2}>
        {data.title}
      </Text>
      <Text variant="caption" tone="muted3">
        {`Wersja ${data.version}${data.draft ? ' · projekt' : ''}`}
      </Text>
      <View style={{ height: 360 }}>
        <DocumentPage
          title={data.title}
          html={legalPage(data.contentHtml, c)}
          onLink={(url) => void openWebPage(url)}
        />
      </View>
    </View>
  );
}
