import { expect, test } from 'vitest';
import { texToText, withMath } from './formulas';

test.each([
  ['\\frac{1}{2}', '1/2'],
  ['\\frac{a+b}{2}', '(a+b)/2'],
  ['\\frac{}{2}', '()/2'],
  ['\\frac{\\frac{1}{2}}{3}', '(1/2)/3'],
  ['\\frac{1}{x^{2}}', '1/x²'],
  ['\\frac{\\text{km}}{h}', 'km/h'],
  ['\\dfrac{\\sqrt{a_{1}^{2}}}{2}', '(√(a₁²))/2'],
  ['2\\frac{1}{2}', '2 1/2'],
  ['\\frac{1}{2}x + \\frac{1}{2}(a+b)', '1/2 x + 1/2 (a+b)'],
  ['\\frac{1}{2}\\frac{3}{4}', '1/2 3/4'],
  ['\\pi\\frac{1}{2}', 'π 1/2'],
  ['a\\cdot\\frac{1}{2}', 'a·1/2'],
  ['\\left(\\frac{1}{2}\\right)^2', '(1/2)²'],
  ['e^\\frac{x}{2}', 'e^(x/2)'],
  ['\\sqrt{2}', '√2'],
  ['\\sqrt{x+1}', '√(x+1)'],
  ['\\sqrt[3]{8}', '³√(8)'],
  ['\\sqrt[a]{x}', '^(a)√(x)'],
  ['x^2', 'x²'],
  ['x^{n+1}', 'xⁿ⁺¹'],
  ['x^{ab}', 'x^(ab)'],
  ['x^{}', 'x'],
  ['x^10', 'x¹0'],
  ['a_{i}', 'aᵢ'],
  ['a_b', 'a_(b)'],
  ['\\alpha_1', 'α₁'],
  ['\\int_0^1', '∫₀¹'],
  ['90^\\circ', '90°'],
  ['90^{\\circ}', '90°'],
  ['90\\degree', '90°'],
  ['5\\%', '5%'],
  ['a\\,b', 'a b'],
  ['a\\;b', 'a b'],
  ['a;b', 'a;b'],
  ['\\{1,2\\}', '{1,2}'],
  ['\\left( x \\right)', '( x )'],
  ['\\text{km}/h', 'km/h'],
  ['\\operatorname{sin} x', 'sin x'],
  ['\\infty, \\in, \\int', '∞, ∈, ∫'],
  ['\\cdots', '\\cdots'],
  ['\\pmod', '\\pmod'],
  ['\\mathbb{R}', '\\mathbbR'],
  ['\\constructor{x}', '\\constructorx'],
])('%s → %s', (tex, text) => {
  expect(texToText(tex)).toBe(text);
});

test.each([
  ['Pole koła to $\\pi r^2$.', 'Pole koła to π r².'],
  ['$x_1$ i $x_2$', 'x₁ i x₂'],
  ['$$a\n+ b$$', 'a + b'],
  ['3$\\frac{1}{2}$ kg', '3 1/2 kg'],
  ['Kosztuje 5$.', 'Kosztuje 5$.'],
  ['$suma = $a + $b;', '$suma = $a + $b;'],
  ['echo "$a.$b", ${a}-${b}, $tab[$i]', 'echo "$a.$b", ${a}-${b}, $tab[$i]'],
  ['$O(n^2)$, gdy $n = $m to $x^2$', 'O(n²), gdy $n = $m to x²'],
  ['Bok $a$cm, H$_2$O, 20$^\\circ $C i 2$\\pi $r', 'Bok acm, H₂O, 20°C i 2πr'],
])('in a text: %s', (text, read) => {
  expect(withMath(text)).toBe(read);
});
