import type { ErrorBoundaryProps } from 'expo-router';
import { tryAgain } from '#/platform/try-again';
import { ErrorState } from '#/ui';
import { ThemeProvider } from '#/ui/theme';
import { GateColumn } from '../gates/GateColumn';

/** Stands in for a screen that broke, or whose code did not reach the browser. The rest of the app goes on. */
export const ScreenFailure = ({ retry }: ErrorBoundaryProps) => (
  <GateColumn>
    <ErrorState
      message="Nie udało się otworzyć ekranu. Sprawdź połączenie i spróbuj ponownie."
      onRetry={() => tryAgain(retry)}
    />
  </GateColumn>
);

/** The same for the whole app, whose theme is gone with it. */
export const AppFailure = (props: ErrorBoundaryProps) => (
  <ThemeProvider>
    <ScreenFailure {...props} />
  </ThemeProvider>
);
