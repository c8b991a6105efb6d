import { openAppSettings } from '#/platform/links';
import { Banner } from '#/ui';

/** Shown when the camera or the microphone is blocked, which can only be changed in the phone's settings. */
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
