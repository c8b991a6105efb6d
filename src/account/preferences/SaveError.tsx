import { Text } from '#/ui';

/** Stands by the control whose change was not saved. */
export const SaveError = () => (
  <Text variant="caption" tone="danger" role="alert">
    Nie udało się zapisać zmiany.
  </Text>
);
