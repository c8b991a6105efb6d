import { use, type ReactNode } from 'react';
import { Card, Text } from '#/ui';
import { FormContext, useFormScope } from '#/ui/form';
import { space } from '#/ui/theme';

/** What is sent from within a card locks that card alone. The save, below the cards, locks them all. */
export function FormCard({ title, children }: { title: string; children: ReactNode }) {
  const form = use(FormContext);
  const { scope, isSending } = useFormScope();
  return (
    <FormContext value={form && { ...scope, hold: form.hold, isSending: isSending || form.isSending }}>
      <Card style={{ gap: space.md }}>
        <Text variant="label" tone="muted" upper>
          {title}
        </Text>
        {children}
      </Card>
    </FormContext>
  );
}
