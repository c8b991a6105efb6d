import { View } from 'react-native';
import { roomPalette } from '#/ui/theme';
import type { Person } from '../media/people';

const COLORS: Partial<Record<Person['quality'], string>> = {
  excellent: roomPalette.qualityExcellent,
  good: roomPalette.qualityGood,
  poor: roomPalette.qualityPoor,
  lost: roomPalette.qualityLost,
};

const WORDS: Record<Person['quality'], string> = {
  excellent: 'świetna',
  good: 'dobra',
  poor: 'słaba',
  lost: 'brak połączenia',
  unknown: 'nieznana',
};

/** How well the person's own connection carries the call. */
export function Quality({ quality }: Pick<Person, 'quality'>) {
  return (
    <View
      role="img"
      aria-label={`Jakość łącza: ${WORDS[quality]}`}
      style={{ width: 8, height: 8, borderRadius: 4, backgroundColor: COLORS[quality] ?? roomPalette.muted2 }}
    />
  );
}
