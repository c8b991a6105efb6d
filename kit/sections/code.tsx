import { View } from 'react-native';
import { CodeBlock } from '#/content/code/CodeBlock';
import { Text } from '#/ui';
import { radius, space, useTheme } from '#/ui/theme';
import Part from '../Part';

const SHORT = `#include <stdio.h>

int main(void) {
    int suma = 0; // tu zbieramy wynik
    for (int i = 1; i <= 10; i++) suma += i;
    printf("Suma liczb od 1 do 10 to %d, a średnia %.1f\\n", suma, suma / 10.0);
    return 0;
}`;

const LONG = Array.from(
  { length: 50 },
  (_, index) => `/* Zadanie ${index + 1} */
static double pole_${index + 1}(double bok) {
    return bok * bok * ${(index + 1) / 2}; // w centymetrach kwadratowych
}`,
).join('\n');

export default function Code() {
  const { c } = useTheme();
  return (
    <>
      <Part name="CodeBlock" stack>
        <CodeBlock code={SHORT} />
        <CodeBlock code="x = 1" size={12.5} />
        <CodeBlock code="" />
      </Part>
      <Part name="On a filled ground" stack>
        <View style={{ gap: space.sm, padding: space.md, borderRadius: radius.panel, backgroundColor: c.fill }}>
          <Text>Poprawna kolejność</Text>
          <CodeBlock surface size={12.5} code={SHORT} />
        </View>
      </Part>
      <Part name="200 lines" stack>
        <CodeBlock code={LONG} />
      </Part>
    </>
  );
}
