import { View } from 'react-native';
import { Pulse } from '../motion';
import { radius, space, useTheme } from '../theme';

/** Placeholder rows while data loads. */
export function Skeleton({ rows = 3, height = 56 }: { rows?: number; height?: number }) {
  const { c } = useTheme();
  return (
    <View accessible role="progressbar" aria-label="Ładowanie" aria-busy>
      <Pulse style={{ gap: space.sm }}>
        {Array.from({ length: rows }, (_, index) => (
          <View
            key={index}
            style={{
              height,
              // On a light page the fill alone can hardly be seen.
              borderWidth: 1,
              borderColor: c.line,
              borderRadius: radius.panel,
              backgroundColor: c.fill,
              opacity: Math.max(0.1, 1 - 0.18 * index),
            }}
          />
        ))}
      </Pulse>
    </View>
  );
}
