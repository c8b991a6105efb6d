import { Labeled, Segmented } from '#/ui';
import { AUDIO_MODE_ITEMS, type AudioMode } from './choices';

const LABEL = 'Tryb dźwięku';

export function AudioModeField({ value, onChange }: { value: AudioMode; onChange: (mode: AudioMode) => void }) {
  return (
    <Labeled label={LABEL}>
      <Segmented accessibilityLabel={LABEL} items={AUDIO_MODE_ITEMS} value={value} onChange={onChange} />
    </Labeled>
  );
}
