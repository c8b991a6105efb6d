import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  Button,
  Enter,
  Flame,
  Float,
  pairColors,
  ProgressRing,
  Rise,
  Spin,
  StreakBadge,
  Swing,
  Text,
  tileColors,
  Twinkle,
  useReducedMotion,
} from '#/ui';
import { radius, useTheme } from '#/ui/theme';
import Part from '../Part';

const STATES = ['selected', 'correct', 'near', 'wrong', 'dim', ''];

export default function Learning() {
  const { c } = useTheme();
  const reduced = useReducedMotion();
  const [value, setValue] = useState(0.25);
  const [round, setRound] = useState(0);
  const art = <View style={[styles.art, { backgroundColor: c.lime }]} />;

  return (
    <>
      <Part name="StreakBadge, Flame">
        <StreakBadge size="sm" days={0} todayDone={false} />
        <StreakBadge days={3} todayDone={false} />
        <StreakBadge size="lg" days={12} todayDone />
        <Flame size={48} />
        <Flame size={48} lit={false} />
      </Part>
      <Part name="ProgressRing">
        <ProgressRing value={value} duration={reduced ? 0 : undefined}>
          <Text variant="label">{Math.round(value * 100)}%</Text>
        </ProgressRing>
        <ProgressRing value={1} size={88} stroke={10} color={c.okFg} />
        <Button size="sm" label="Dalej" onPress={() => setValue(value < 1 ? value + 0.25 : 0)} />
      </Part>
      <Part name="Rise, Enter" stack>
        <View key={round} style={styles.row}>
          {[0, 1, 2, 3].map((index) => (
            <Rise key={index} index={index}>
              {art}
            </Rise>
          ))}
          <Enter direction="next">{art}</Enter>
          <Enter direction="prev">{art}</Enter>
        </View>
        <Button size="sm" label="Jeszcze raz" onPress={() => setRound(round + 1)} />
      </Part>
      <Part name="Float, Spin, Twinkle, Swing">
        <Float period={3000}>{art}</Float>
        <Spin period={6000}>{art}</Spin>
        <Twinkle>{art}</Twinkle>
        <Swing originY={44}>{art}</Swing>
      </Part>
      <Part name="tileColors, pairColors">
        {STATES.map((state) => {
          const { bg, border, lip, fg } = tileColors(c, state);
          const colors = { backgroundColor: bg, borderColor: border, borderBottomColor: lip };
          return (
            <View key={state} style={[styles.tile, colors]}>
              <Text tone="inherit" style={{ color: fg }}>
                {state || 'plain'}
              </Text>
            </View>
          );
        })}
        {pairColors(c).map((color) => (
          <View key={color} style={[styles.art, { backgroundColor: color }]} />
        ))}
      </Part>
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12 },
  art: { width: 32, height: 32, borderRadius: radius.inpill },
  tile: {
    paddingVertical: 10,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderBottomWidth: 3,
    borderRadius: radius.panel,
  },
});
