import { confirm } from '#/platform/dialogs';
import { shareText } from '#/platform/files/share';
import { openLink } from '#/platform/links';
import { env } from '#/session/env';
import { Button, Input, Text } from '#/ui';
import { fmtDigits, fmtSeconds } from '#/ui/dates';
import { showNotice } from '#/ui/notices';
import type { CalendarFeed, useCalendarFeed } from './queries';

/** The page of a web calendar that subscribes to the feed. */
const googleCalendarUrl = (feed: string) =>
  `${env.webCalendar}/calendar/render?cid=${encodeURIComponent(feed.replace(/^https?:/, 'webcal:'))}`;

const LABEL = 'Link do subskrypcji';

type Props = Pick<CalendarFeed, 'lastAccessedAt'> &
  Pick<ReturnType<typeof useCalendarFeed>, 'busy' | 'rotate' | 'revoke'> & { url: string };

/** The link, and what can be done with it. */
export function FeedLink({ url, lastAccessedAt, busy, rotate, revoke }: Props) {
  const share = async () => {
    const { isCopied } = await shareText(url);
    if (isCopied) showNotice({ title: 'Link skopiowany' });
  };
  const replace = async () => {
    const isSure = await confirm({
      title: 'Wygenerować nowy link?',
      message: 'Dotychczasowy link przestanie działać.',
      confirm: 'Wygeneruj nowy',
    });
    if (isSure) rotate();
  };
  const stop = async () => {
    const isSure = await confirm({
      title: 'Wyłączyć link?',
      message: 'Aplikacje kalendarza przestaną pobierać lekcje.',
      confirm: 'Wyłącz',
      destructive: true,
    });
    if (isSure) revoke();
  };

  return (
    <>
      <Text variant="label" upper tone="muted2">
        {LABEL}
      </Text>
      <Input value={url} readOnly selectTextOnFocus aria-label={LABEL} />
      <Text variant="caption" tone="muted">
        {lastAccessedAt
          ? `Ostatnie pobranie: ${fmtDigits(lastAccessedAt)}, ${fmtSeconds(lastAccessedAt)}`
          : 'Żaden kalendarz jeszcze go nie pobrał'}
      </Text>
      <Button
        block
        variant="primary"
        label="Dodaj do Kalendarza Google"
        onPress={() => void openLink(googleCalendarUrl(url))}
      />
      <Button block label="Kopiuj link" onPress={() => void share().catch(() => {})} />
      <Button
        block
        label="Wygeneruj nowy"
        loading={busy === 'rotate'}
        disabled={busy !== null}
        onPress={() => void replace()}
      />
      <Button
        block
        variant="danger"
        label="Wyłącz"
        loading={busy === 'revoke'}
        disabled={busy !== null}
        onPress={() => void stop()}
      />
    </>
  );
}
