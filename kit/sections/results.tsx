import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Confetti } from '#/player/parts/Confetti';
import { CountUp } from '#/player/parts/CountUp';
import { Bolt, FlagGlyph, Repeat, ResultMark, Target } from '#/player/parts/glyphs';
import { IgnitingStreak } from '#/player/practice/summary/Gains';
import { MasteryBar } from '#/player/practice/summary/Mastery';
import { Button } from '#/ui';
import { fontSize, useTheme, useWindowClass } from '#/ui/theme';
import Part from '../Part';

export default function Results() {
  const { c } = useTheme();
  const { height } = useWindowClass();
  const [round, again] = useState(0);
  const [party, celebrate] = useState(false);
  return (
    <>
      <Part name="Glyphs">
        <Bolt size={24} />
        <Repeat size={24} />
        <Target size={24} />
        <FlagGlyph size={24} />
        <FlagGlyph size={24} filled color={c.warnFg} />
        <ResultMark kind="ok" bg={c.okBd} fg={c.okFg} />
        <ResultMark kind="bad" bg={c.dangerBd} fg={c.dangerFg} />
        <ResultMark kind="neutral" bg={c.fill} fg={c.text2} />
      </Part>
      <Part name="CountUp, IgnitingStreak, MasteryBar" stack>
        <View key={round} style={styles.figures}>
          <CountUp value={87} prefix="+" style={{ color: c.gold, fontSize: fontSize.displayLg, lineHeight: 40 }} />
          <IgnitingStreak days={5} extendedToday />
          <MasteryBar title="Pętle i warunki w programach, które coś liczą" before={40} after={65} />
          <MasteryBar title="Listy" before={70} after={55} />
        </View>
        <Button size="sm" label="Jeszcze raz" onPress={() => again(round + 1)} />
      </Part>
      <Part name="Confetti" stack>
        <View style={{ height }}>
          <Button size="sm" label="Świętuj" onPress={() => celebrate(!party)} />
          <Confetti run={party} colors={[c.lime, c.flame, c.gold, c.infoFg, c.okFg, c.lesBd]} />
        </View>
      </Part>
    </>
  );
}

const styles = StyleSheet.create({ figures: { gap: 16 } });
