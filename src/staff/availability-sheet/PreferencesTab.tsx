import { Button, Chip, Labeled, Stepper } from '#/ui';
import type { Preferences, PreferenceValues } from './preferences';

type Setting = { field: keyof PreferenceValues; label: string; hint?: string; min: number; max: number; step: number };

const SETTINGS: Setting[] = [
  { field: 'defaultLessonDurationMinutes', label: 'Domyślna długość lekcji', min: 15, max: 240, step: 15 },
  { field: 'breakMinutes', label: 'Przerwa między lekcjami', min: 0, max: 60, step: 5 },
  {
    field: 'slotGranularityMinutes',
    label: 'Początek lekcji co',
    hint: 'Np. 60 = uczeń widzi tylko pełne godziny.',
    min: 15,
    max: 60,
    step: 15,
  },
];

export function PreferencesTab({ preferences: { values, edit, isSaved } }: { preferences: Preferences }) {
  return (
    <>
      {SETTINGS.map(({ field, label, hint, ...range }) => (
        <Labeled key={field} label={label} hint={hint}>
          <Stepper
            {...range}
            label={label}
            suffix="min"
            value={values[field]}
            onChange={(value) => edit({ [field]: value })}
          />
        </Labeled>
      ))}
      {isSaved && <Chip label="zapisano" tone="positive" />}
    </>
  );
}

export function PreferencesFooter({ preferences: { isKnown, isSaving, save } }: { preferences: Preferences }) {
  return <Button label="Zapisz ustawienia" variant="primary" disabled={!isKnown} loading={isSaving} onPress={save} />;
}
