import { openAppSettings } from '#/platform/links';
import { Banner } from '#/ui';

/** The system keeps the app from the camera or the microphone, and only its settings can change that. */
export function PermissionNotice({ text }: { text: string }) {
  return (
    <Banner
      tone="warn"
      icon="lock"
      live="alert"
      action={openAppSettings && { label: 'Ustawienia', onPress: openAppSettings }}
    >
      {text}
    </Banner>
  );
}
