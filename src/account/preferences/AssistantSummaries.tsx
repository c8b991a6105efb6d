import { Section, Switch } from '#/ui';
import { useAssistantSettings } from './queries';
import { SaveError } from './SaveError';
import { useRecordEdits } from './saving';
import type { AssistantSettings } from './types';

const NONE: AssistantSettings = { digestInApp: false, digestEmail: false };

export function AssistantSummaries() {
  const { settings, saves } = useAssistantSettings();
  const edit = useRecordEdits(settings ?? NONE, saves.isSaving, saves.save);
  if (!settings) return null;
  return (
    <Section title="Podsumowania">
      <Switch
        label="Podsumowanie asystenta w aplikacji"
        value={settings.digestInApp}
        onChange={(digestInApp) => edit({ digestInApp })}
      />
      <Switch
        label="Podsumowanie asystenta e-mailem"
        value={settings.digestEmail}
        onChange={(digestEmail) => edit({ digestEmail })}
      />
      {saves.failed && <SaveError />}
    </Section>
  );
}
