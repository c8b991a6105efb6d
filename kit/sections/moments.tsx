import { useState } from 'react';
import { DateField, DateTimeField, Stepper, TimeField } from '#/ui';
import Part from '../Part';

export default function Moments() {
  const [at, setAt] = useState(() => new Date(2026, 2, 3, 16, 30));
  const [from, setFrom] = useState(480);
  const [length, setLength] = useState(45);
  return (
    <>
      <Part name="DateTimeField" stack>
        <DateTimeField value={at} onChange={setAt} />
      </Part>
      <Part name="DateField">
        <DateField value={at} onChange={setAt} />
      </Part>
      <Part name="TimeField">
        <TimeField minutes={from} onChange={setFrom} accessibilityLabel="Od" />
        <TimeField minutes={1440} onChange={() => {}} accessibilityLabel="Do" />
        <TimeField minutes={600} onChange={() => {}} accessibilityLabel="Przerwa" disabled />
      </Part>
      <Part name="Stepper">
        <Stepper label="Długość" value={length} onChange={setLength} min={15} max={90} step={15} suffix="min" />
        <Stepper label="Liczba lekcji" value={1} onChange={() => {}} min={1} max={30} />
      </Part>
    </>
  );
}
