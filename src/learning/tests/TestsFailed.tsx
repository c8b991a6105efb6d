import { ErrorState } from '#/ui';

/** Stands where a test would: one may be running. */
export const TestsFailed = ({ retry }: { retry: () => void }) => (
  <ErrorState compact message="Nie udało się pobrać sprawdzianów." onRetry={retry} />
);
