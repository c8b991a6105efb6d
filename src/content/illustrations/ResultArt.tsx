import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Circle, G, Path, Rect, Svg } from '#/platform/svg';
import { Swing, Twinkle } from '#/ui';
import { useTheme } from '#/ui/theme';

/** The side of the square that everything is drawn in. */
const BOX = 200;

function starPath(x: number, y: number, radius: number): string {
  const corners = Array.from({ length: 10 }, (_, corner) => {
    const away = corner % 2 === 0 ? radius : 0.45 * radius;
    const angle = (corner * Math.PI) / 5;
    return `${(x + away * Math.sin(angle)).toFixed(1)} ${(y - away * Math.cos(angle)).toFixed(1)}`;
  });
  return `M${corners.join('L')}z`;
}

/** Ends a lesson: a trophy for those who passed, a rising curve for the others. */
export function ResultArt({ passed, size = 176 }: { passed: boolean; size?: number }) {
  const { c } = useTheme();
  return (
    <View style={{ alignSelf: 'center', width: size, height: size }} aria-hidden>
      <Svg width={size} height={size} viewBox={`0 0 ${BOX} ${BOX}`} style={StyleSheet.absoluteFill}>
        <Circle cx={100} cy={100} r={86} fill={c.infoBg} stroke={c.infoBd} />
        {passed && (
          <Circle
            cx={100}
            cy={100}
            r={62}
            fill="none"
            stroke={c.flame}
            opacity={0.6}
            strokeDasharray={[3, 9]}
            strokeLinecap="round"
          />
        )}
      </Svg>
      <Swing originY={size / 4}>
        <Svg width={size} height={size} viewBox={`0 0 ${BOX} ${BOX}`}>
          {passed ? <Trophy /> : <Chart />}
        </Svg>
      </Swing>
      {passed ? (
        <>
          <Star x={44} y={62} size={20} box={size} delay={0}>
            <Path d={starPath(44, 62, 10)} fill={c.gold} />
          </Star>
          <Star x={160} y={51} size={16} box={size} delay={700}>
            <Path d={starPath(160, 51, 8)} fill={c.flame} />
          </Star>
          <Star x={156} y={150} size={10} box={size} delay={1200}>
            <Circle cx={156} cy={150} r={4} fill={c.okFg} />
          </Star>
          <Star x={40} y={140} size={8} box={size} delay={300}>
            <Circle cx={40} cy={140} r={3} fill={c.gold} />
          </Star>
        </>
      ) : (
        <>
          <Star x={48} y={62} size={10} box={size} delay={0}>
            <Circle cx={48} cy={62} r={4} fill={c.infoBd} />
          </Star>
          <Star x={158} y={50} size={8} box={size} delay={700}>
            <Circle cx={158} cy={50} r={3} fill={c.gold} />
          </Star>
        </>
      )}
    </View>
  );
}

function Trophy() {
  const { c } = useTheme();
  return (
    <>
      <G fill="none" stroke={c.gold} strokeWidth={7} strokeLinecap="round">
        <Path d="M70 70H60q-6 0-6 6c0 12 8 20 19 22" />
        <Path d="M130 70h10q6 0 6 6c0 12-8 20-19 22" />
      </G>
      <Path d="M70 62h60v26a30 30 0 0 1-60 0z" fill={c.gold} />
      <Rect x={92} y={118} width={16} height={16} fill={c.flame} />
      <Rect x={76} y={134} width={48} height={12} rx={5} fill={c.flame} />
      <Path d={starPath(100, 90.5, 16.5)} fill={c.flameBg} opacity={0.85} />
    </>
  );
}

function Chart() {
  const { c } = useTheme();
  return (
    <>
      <Rect x={46} y={124} width={36} height={24} rx={5} fill={c.infoBd} />
      <Rect x={82} y={104} width={36} height={44} rx={5} fill={c.infoBd} opacity={0.8} />
      <Rect x={118} y={82} width={36} height={66} rx={5} fill={c.infoFg} opacity={0.9} />
      <Path
        d="M56 110l28-22 18 8 44-32M129 62l17 2-3 17"
        fill="none"
        stroke={c.gold}
        strokeWidth={5}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </>
  );
}

type StarProps = { x: number; y: number; size: number; box: number; delay: number; children: ReactNode };

/** Twinkles around its own centre, though its coordinates are those of the whole picture. */
function Star({ x, y, size, box, delay, children }: StarProps) {
  const scale = box / BOX;
  const [left, top] = [x - size / 2, y - size / 2];
  return (
    <Twinkle delay={delay} style={{ position: 'absolute', left: left * scale, top: top * scale }}>
      <Svg width={size * scale} height={size * scale} viewBox={`${left} ${top} ${size} ${size}`}>
        {children}
      </Svg>
    </Twinkle>
  );
}
