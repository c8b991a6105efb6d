import { useQuery } from '@tanstack/react-query';
import { View } from 'react-native';
import { appClient, call } from '#/api/client';
import { ROOT } from '#/api/keys';
import { withDefaults } from '#/api/requests/http';
import { openWebPage } from '#/platform/links';
import { DocumentPage } from '#/platform/system/web-view';
import type { PendingLegalDocument } from '#/session/user';
import { ErrorState, Skeleton, Text } from '#/ui';
import { space, useTheme, type Palette } from '#/ui/theme';

type LegalDocument = { title: string; version: string; draft: boolean; contentHtml: string };

const getLegalDocument = async ({ kind, version }: PendingLegalDocument) =>
  withDefaults(
    await call<LegalDocument>(
      appClient().GET('/public/legal/{kind}/{version}', { params: { path: { kind, version } } }),
    ),
    { title: '', contentHtml: '' },
  );

const KEEP_MS = 10 * 60_000;

const useLegalDocument = (pending: PendingLegalDocument) =>
  useQuery({
    queryKey: [ROOT.legal, pending.kind, pending.version],
    queryFn: () => getLegalDocument(pending),
    staleTime: KEEP_MS,
    gcTime: KEEP_MS,
    retry: false,
  });

/** The text of a document as a page of its own, in the colours of the app. */
const legalPage = (contentHtml: string, c: Palette) => `<!doctype html>
<html lang="pl">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<style>
  body { margin: 0; color: ${c.text}; background: transparent; font: 15px/1.5 system-ui, sans-serif; overflow-wrap: anywhere }
  h1, h2, h3, h4 { color: ${c.textHi}; font-size: 15px; line-height: 1.25 }
  h1 { font-size: 20px }
  h2 { font-size: 17px }
  a { color: ${c.accentFg} }
  table { width: 100%; border-collapse: collapse }
  th, td { padding: 6px; border: 1px solid ${c.border}; text-align: left; font-size: 13px }
</style>
</head>
<body>${contentHtml}</body>
</html>`;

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
